import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as rules from "./rules.ts"
import { DamWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: DamWindow,
    name: "Dam",
    group: "other",
    felt: "#2e4252",
    preview: cardsOf("QS QH KH"),
    engine: [rules, ai],
  },
]
