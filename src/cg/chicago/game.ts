import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as rules from "./rules.ts"
import { ChicagoWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: ChicagoWindow,
    name: "Chicago",
    group: "tricks",
    felt: "#3b2f4a",
    preview: cardsOf("AS AH 2C"),
    engine: [rules, ai],
  },
]
