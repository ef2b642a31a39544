import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as rules from "./rules.ts"
import { GurkaWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: GurkaWindow,
    name: "Gurka",
    group: "other",
    felt: "#2f4a2a",
    preview: cardsOf("AH 8S 2D"),
    engine: [rules],
  },
]
