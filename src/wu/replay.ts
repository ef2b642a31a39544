import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { framePlayer } from "../table/replay.ts"
import { WU_TOKENS, type WuToken } from "./pieces.ts"
import { WuGame, wuApplyEvent } from "./rules.ts"
import { isReplayData, type WuReplayData } from "./saved.ts"
import { wuName, wuRenderLog, wut } from "./texts.ts"
import { drawGarden } from "./view.ts"

const REMARKS = { lost: "wu_tip_lost", missed: "wu_tip_missed", won: "wu_good_feed" }
const BAD_LUCK = "wu_bad_luck"
const WINS = ["lg_win", "lg_win_edge", "lg_draw"]

/** The game after n events, and its record before the last of them. */
export function wuReplayState({ settings, events }: WuReplayData, n: number) {
  const game = new WuGame(settings)
  for (const event of events.slice(0, Math.max(0, n - 1))) wuApplyEvent(game, event)
  const before = game.toDict()
  if (n) wuApplyEvent(game, events[n - 1])
  return { game, before }
}

/** Had no other worm that the seat could choose dug further than its guess? */
function guessedWell(data: WuReplayData, seat: number, token: WuToken): boolean {
  const at = data.events.findIndex(event => event.t === "bet" && event.p === seat && event.which === token)
  const { game } = wuReplayState(data, at)
  const guess = (data.events[at] as { lane: number }).lane
  return game.legalLanes(seat).every(worm => game.dug[worm] <= game.dug[guess])
}

export function wuReplayCaption(data: WuReplayData, n: number): Caption {
  if (!n) return { text: wut("wu_start"), kind: "" }
  const { game, before } = wuReplayState(data, n)
  const lines = game.log.slice(before.log.length)
  /** By remark: whom it is for. Where several play, each is named. */
  const remarks = new Map<string, string[]>()
  for (const seat of game.dug.keys())
    for (const token of WU_TOKENS) {
      const result = game[`${token}_result`][seat]
      if (!result || before[`${token}_result`][seat] || game.isComputer(seat)) continue
      const unlucky = result === "lost" && guessedWell(data, seat, token)
      const key = unlucky ? BAD_LUCK : REMARKS[result]
      remarks.set(key, [...new Set([...(remarks.get(key) ?? []), wuName(game, seat)])])
    }
  if (lines.some(([key]) => WINS.includes(key))) remarks.set("wu_good_win", [])
  const several = game.dug.length > 2 || !game.types.slice(0, 2).includes("computer")
  const praised = remarks.size > Number(remarks.has(BAD_LUCK))
  // the log names everybody who guessed right
  if (several) remarks.delete(REMARKS.won)
  const parts = [
    lines.map(line => wuRenderLog(game, line)).join(" "),
    [...remarks]
      .map(([key, names]) => (several && names.length ? `${names.join(", ")}: ${wut(key)}` : wut(key)))
      .join(" "),
    n === data.events.length && wut("wu_sum", n),
  ]
  const advice = remarks.has(REMARKS.lost) || remarks.has(REMARKS.missed)
  return { text: parts.filter(Boolean).join("  ·  "), kind: advice ? "tip" : praised ? "memory" : "" }
}

export function wuReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isReplayData(data)) return null
  return framePlayer(wut("wu_title"), "wuboard", [null, ...data.events], (board, _, n) => {
    drawGarden(board, wuReplayState(data, n).game)
    return wuReplayCaption(data, n)
  })
}
