import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as melds from "./melds.ts"
import * as rules from "./rules.ts"
import { GinWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: GinWindow,
    name: "Gin",
    group: "other",
    felt: "#4a2f3a",
    preview: cardsOf("10S 10H 10D"),
    engine: [melds, rules, ai],
  },
]
