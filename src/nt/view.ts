import { html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { S } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { ntEvaluate } from "./ai.ts"
import { ntBoardHtml, ntStateOf, scrollToSeat } from "./draw.ts"
import { type NtGame, ntStartTokens } from "./rules.ts"
import { NT, ntHumanTurn } from "./state.ts"
import { ntt } from "./texts.ts"

const LOG_LINES = 4

function infoParts(g: NtGame): string[] {
  const unseen = g.players.reduce((sum, { isAi, tokens }) => sum + (isAi ? tokens : 0), 0)
  return [
    ntt("round_of", { r: g.roundNo, n: g.rounds }),
    `${ntt("deck_left")}: ${g.deck.length}`,
    `${ntt("chips_total")}: ${g.players.length * ntStartTokens(g.players.length)} (${unseen})`,
  ]
}

export function ntRefresh(): void {
  const { g } = NT
  if (!g) return
  const mover = g.current()
  const asked = ntHumanTurn()
  redraw(
    $("ntInfo"),
    infoParts(g).map((part, i) => html`${i > 0 && "   ·   "}<span>${part}</span>`),
  )
  redraw(
    $("ntBoard"),
    ntBoardHtml(ntStateOf(g), { extra: asked ? ntt("nt_net", { n: ntEvaluate(g, mover).rawMarginal }) : "" }),
  )
  writeText(
    $("ntTurn"),
    ntt(g.roundOver ? "log_round_end" : asked ? "turn_of" : "ai_thinking", {
      r: g.roundNo,
      name: mover.name,
    }),
  )
  writeText($("ntTake"), ntt("btn_take"))
  writeText($("ntPass"), ntt("btn_pass"))
  $<HTMLButtonElement>("ntTake").disabled = !asked
  $<HTMLButtonElement>("ntPass").disabled = !asked || !mover.tokens
  show("ntLog", S.nt.log)
  writeText($("ntLog"), NT.log.slice(-LOG_LINES).join("\n"))
  scrollToSeat($("ntBoard"), g.turnIndex)
}
