import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as rules from "./rules.ts"
import { HeartsWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: HeartsWindow,
    name: "Hearts",
    group: "tricks",
    felt: "#14452d",
    preview: cardsOf("QS AH 2C"),
    engine: [rules, ai],
  },
]
