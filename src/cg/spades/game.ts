import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as rules from "./rules.ts"
import { SpadesWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: SpadesWindow,
    name: "Spades",
    group: "tricks",
    felt: "#2a2f4f",
    preview: cardsOf("AS KS QS"),
    engine: [rules, ai],
  },
]
