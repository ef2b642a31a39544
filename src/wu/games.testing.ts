import { wuAiPickBet, wuAiPickColour } from "./ai.ts"
import { WU_TOKENS } from "./pieces.ts"
import { playRoll, type WuEvent, type WuGame } from "./rules.ts"

/** Plays one turn as a computer does, and gives its events. */
export function playTurn(game: WuGame): WuEvent[] {
  const p = game.turn
  const events: WuEvent[] = []
  for (const which of WU_TOKENS) {
    const lane = wuAiPickBet(game, p, which)
    if (lane !== null && game.placeBet(p, which, lane)) events.push({ t: "bet", p, which, lane })
  }
  const rolled = game.roll()
  const other = () => (game.substitute === "any" ? wuAiPickColour(game, p) : null)
  const colour = game.needsSubstitute(rolled) ? other() : rolled
  playRoll(game, p, rolled, colour)
  game.endTurn()
  return [...events, { t: "turn", p, rolled, colour }]
}
