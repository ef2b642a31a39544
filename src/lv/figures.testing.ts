import { $ } from "../kit/page.ts"
import { writeStored } from "../kit/stored.ts"
import { type Figures, inMs, timed } from "../kit/timing.testing.ts"
import { openReplay, replayClose } from "../shell/replay.ts"
import { openRoom } from "../shell/rooms.ts"
import { go } from "../shell/screens.ts"
import { EVERYTHING, playGame } from "./games.testing.ts"
import { LV_SAVE_KEY } from "./journal.ts"

const isDrawn = (box: HTMLElement) =>
  new Promise<void>(done => {
    const watch = new MutationObserver(() => {
      if (!box.children.length) return
      watch.disconnect()
      done()
    })
    watch.observe(box, { childList: true })
  })

/** The figures of a long game with all expansions, for `npm run bench` on its slow phone. */
export async function lasVegasFigures(): Promise<Figures> {
  await openRoom("lv")
  const settings = { ...EVERYTHING, num_players: 5, player_types: Array(5).fill("human") }
  const { journal } = playGame(settings, 4)
  writeStored(LV_SAVE_KEY, { ...journal, acts: journal.acts.slice(0, -8) })
  go("lvhome")
  const tap = timed(round => {
    $("lvSetup").querySelectorAll<HTMLElement>(".row .chip")[round % 2].click()
    $("lvSetup").getBoundingClientRect()
  })
  // the taps are painted by then
  await new Promise(done => setTimeout(done, 1000))
  const entry = { game: "lv", when: "", title: "", summary: {}, data: { ...journal, names: [] } }
  const start = performance.now()
  const drawn = isDrawn($("rBoard"))
  openReplay(entry)
  await drawn
  $("rBoard").getBoundingClientRect()
  const opened = performance.now() - start
  replayClose()
  return {
    "Las Vegas, a tap on the first page with a late game saved, on a slow phone": tap,
    "Las Vegas, the first picture of a replay with all expansions there": inMs(opened),
  }
}
