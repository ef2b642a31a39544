import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import { skAiDecide, skAiPlay } from "./ai.ts"
import { SkatMatch, SkatRound } from "./rules.ts"
import { SK_BID_VALUES, SK_JACK_ORDER, skGameValue, skMatadors, skPower } from "./values.ts"
import { SkatWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: SkatWindow,
    name: "Skat",
    group: "tricks",
    felt: "#3f3a24",
    preview: cardsOf("JC JS AD"),
    engine: [
      { SkatRound, SkatMatch, skAiPlay, skAiDecide },
      { SK_BID_VALUES, SK_JACK_ORDER, skGameValue, skMatadors, skPower },
    ],
  },
]
