import { onDrag } from "../kit/drag.ts"
import { onHidden } from "../kit/page.ts"
import { own } from "../kit/records.ts"
import type { Room } from "../shell/activity.ts"
import { onKeys, onResize, onTop } from "../shell/screens.ts"
import { crGoOn } from "./answer.ts"
import { crColUndo } from "./colour/screen.ts"
import { crRenderHome, crRenderPick } from "./home.ts"
import { matchDrag } from "./match/screen.ts"
import { ARROWS, crMazeArrow } from "./maze/screen.ts"
import { crReplayPlayer } from "./modes.ts"
import { crBoard, sizeTools } from "./page.ts"
import markup from "./screens.html?raw"
import { CRS, crStop, running } from "./session.ts"
import { crSpotTap } from "./spot/screen.ts"
import "./style.css"

function takeKey({ key }: KeyboardEvent): boolean {
  const arrow = own<readonly [number, number]>(ARROWS, key.replace("Arrow", "").toLowerCase())
  if (arrow && running("maze")) crMazeArrow(...arrow)
  else if (key === "Delete" && running("colour")) crColUndo()
  else return false
  return true
}

export function crWire(): void {
  let goesOn = false
  onDrag(crBoard(), {
    ...matchDrag,
    start(press) {
      const picture = (press.target as Element).closest<HTMLElement>(".crspot")
      if (picture) crSpotTap(Number(picture.dataset.side), press)
      goesOn = !!CRS.sess?.goOn
      return goesOn || matchDrag.start(press)
    },
    end(lift) {
      matchDrag.end(lift)
      if (goesOn && lift) crGoOn()
    },
  })
  onHidden(() => CRS.sess?.keep?.())
  document.addEventListener("visibilitychange", () => {
    const { sess, leftAt } = CRS
    const now = performance.now()
    CRS.leftAt = document.hidden ? now : 0
    // a round may have begun just after
    if (leftAt && sess?.t0) sess.t0 += now - Math.max(leftAt, sess.t0)
  })
  onKeys("crgame", takeKey)
  onResize("crhome", crRenderHome)
  onResize("crpick", crRenderPick)
  onResize("crgame", () => {
    sizeTools()
    CRS.sess?.refit?.()
  })
}

export const room: Room = {
  markup,
  wire: crWire,
  stop: crStop,
  screens: { crhome: crRenderHome, crpick: crRenderPick },
  contentChanged() {
    if (onTop("crhome")) crRenderHome()
    if (onTop("crpick")) crRenderPick()
  },
  players: { cr: crReplayPlayer },
}
