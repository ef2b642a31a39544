import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import * as rules from "./rules.ts"
import * as solver from "./solver.ts"
import { JWhistWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: JWhistWindow,
    name: "JWhist",
    group: "tricks",
    felt: "#4a2d2d",
    preview: cardsOf("AS KS QS"),
    engine: [rules, solver, ai],
  },
]
