import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as melds from "./melds.ts"
import * as rules from "./rules.ts"
import { CanastaWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: CanastaWindow,
    name: "Canasta",
    group: "other",
    felt: "#2f3d50",
    preview: cardsOf("JkX 7H 7S"),
    engine: [melds, rules, ai],
  },
]
