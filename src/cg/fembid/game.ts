import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as rules from "./rules.ts"
import { FemBidWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: FemBidWindow,
    name: "FemBid",
    group: "tricks",
    felt: "#2a4a46",
    preview: cardsOf("JkX AS KS"),
    engine: [rules, ai],
  },
]
