import { isRecord, listOf } from "../../kit/records.ts"
import type { ReplayPlayer } from "../../shell/activity.ts"
import { isSeed, isWhole } from "../checks.ts"
import { good, MOST_STEPS, type Stored, stepper, tip } from "../player.ts"
import { CR } from "../store.ts"
import { crt } from "../texts.ts"
import { crSpotDraw, differenceText, type SpotEvent } from "./draw.ts"
import { SPOT_COUNT, SpotRound } from "./rules.ts"

const isEvent = (e: unknown): e is SpotEvent =>
  isRecord(e) &&
  (e.r === "found" || e.r === "hint" ? isWhole(e.k, 0, SPOT_COUNT - 1) : e.r === "miss" || e.r === "answer")

export function crReplaySpot(data: Stored): ReplayPlayer | null {
  const spot = CR.spotByKey.get(data.spot as string)
  const events = listOf(data.events, isEvent, MOST_STEPS)
  if (!spot || !CR.picByKey.has(spot.picture) || !events || !isSeed(data.seed)) return null
  const round = new SpotRound(spot, data.seed)
  // the pack may have lost differences since
  const stillThere = events.filter(e => (e.r !== "found" && e.r !== "hint") || e.k < round.count)
  return stepper(stillThere, (box, done) => {
    const last = done.at(-1)
    const st = {
      found: new Set(done.flatMap(e => (e.r === "found" ? [e.k] : []))),
      answer: done.some(e => e.r === "answer"),
      hint: last?.r === "hint" ? last.k : -1,
    }
    crSpotDraw(box, round, st, false)
    return last?.r === "found"
      ? good(differenceText(round, last.k))
      : last && tip(crt(`status.spot.${last.r}`))
  })
}
