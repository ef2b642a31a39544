import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as rules from "./rules.ts"
import { FemhundraWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: FemhundraWindow,
    name: "Femhundra",
    group: "other",
    felt: "#3a3550",
    preview: cardsOf("5H 5S 5D"),
    engine: [rules, ai],
  },
]
