import type { PlayedGame } from "../journal/whole-games.testing.ts"
import { HrView, hrAiApprenticePick, hrAiChoosePlay, hrAiSecondBet } from "./ai.ts"
import { HR_RULES } from "./journal.ts"
import { HrGame } from "./rules.ts"
import type { HrSettings } from "./state.ts"
import type { HrAct, HrFlow } from "./steps.ts"

/** Computers on every seat. */
export const HR_PLAYED: PlayedGame<HrFlow, HrSettings, HrAct> = {
  ...HR_RULES,
  decide(flow, source) {
    const need = flow.need()
    if (!("p" in need) || need.p === null) return null
    const view = new HrView(flow.g, need.p)
    const { difficulty, hand } = flow.g.players[need.p]
    if (need.kind === "pick") return ["pick", hrAiApprenticePick(view, need.movers, source)]
    if (need.kind === "bet") return ["bet", need.p, hrAiSecondBet(view, source, difficulty)]
    const option = hrAiChoosePlay(view, source, difficulty)
    return option ? ["play", need.p, HrGame.cardsFor(hand, option)] : ["skip"]
  },
  state: ({ g }) => ({ ...g, rng: null }),
}
