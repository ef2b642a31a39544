import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import * as ai from "./ai.ts"
import { FourWhistWindow } from "./four-window.ts"
import * as rules from "./rules.ts"
import { TwoWhistWindow } from "./two-window.ts"

export const games: CardGame[] = [
  {
    cls: FourWhistWindow,
    name: "FourWhist",
    group: "tricks",
    felt: "#4a3320",
    preview: cardsOf("KH 9S AD"),
    engine: [rules, ai],
  },
  {
    cls: TwoWhistWindow,
    name: "TwoWhist",
    group: "tricks",
    felt: "#3d4a2a",
    preview: cardsOf("AS QH 10C"),
  },
]
