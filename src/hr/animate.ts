import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { HR_ON_PODIUM, type HrEvent } from "./race.ts"
import { HR } from "./state.ts"
import { hrEventText } from "./texts.ts"
import { hrRefresh } from "./view.ts"

function showFor(ms: number): Promise<void> {
  hrRefresh()
  return HR.timers.pause(ms)
}

/** Lets the pawns of `HR.disp` hop through the events. Stopping the game's timers ends it. */
export async function hrAnimate(events: readonly HrEvent[], then: () => void): Promise<void> {
  const [pos, podium] = HR.disp!
  for (const event of events) {
    const [a, tiles, start, end, note, place] = event
    if (note !== "howl" || !HR.howlLogged) HR.feed.push(hrEventText(event))
    if (note === "howl") HR.howlLogged = true
    if (!tiles) {
      await showFor(note === "howl" ? 90 : 380)
      continue
    }
    for (pos[a] = start; pos[a] < end; ) {
      pos[a]++
      await showFor(Math.max(60, S.hr.speed / 4))
    }
    if (place) {
      pos[a] = HR_ON_PODIUM
      podium.push(a)
    }
    SFX.tick()
    await showFor(260)
  }
  await HR.timers.pause(200)
  then()
}
