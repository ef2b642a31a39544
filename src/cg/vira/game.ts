import { cardsOf } from "../cards.ts"
import type { CardGame } from "../window.ts"
import { viAiAct, viAiBid, viAiPlay } from "./ai.ts"
import * as contracts from "./contracts.ts"
import { ViraMatch } from "./match.ts"
import { VIRA_STICKS_PER_BET } from "./payments.ts"
import { ViraRound } from "./rules.ts"
import { ViraWindow } from "./window.ts"

export const games: CardGame[] = [
  {
    cls: ViraWindow,
    name: "Vira",
    group: "tricks",
    felt: "#1f4a4f",
    preview: cardsOf("AH KS QD"),
    engine: [contracts, { ViraRound, ViraMatch, VIRA_STICKS_PER_BET, viAiAct, viAiBid, viAiPlay }],
  },
]
