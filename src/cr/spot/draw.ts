import { append, svg } from "../../kit/markup.ts"
import { centreOf } from "../geometry.ts"
import { boxWith, sizeOf } from "../page.ts"
import { CR_RING, scene } from "../pictures.ts"
import type { ScenePicture } from "../store.ts"
import { crCap, crLabel, crt } from "../texts.ts"
import { SPOT_PAD, type SpotRound } from "./rules.ts"

export type SpotEvent =
  | { r: "found"; k: number; side: number }
  | { r: "miss"; side: number; x: number; y: number }
  | { r: "hint"; k: number }
  | { r: "answer" }

interface SpotState {
  found: ReadonlySet<number>
  answer: boolean
  hint: number
}

export function crSpotLayout(W: number, H: number, pic: ScenePicture) {
  const stacked = Math.min((W - 8) / pic.w, (H - 16) / (2 * pic.h))
  const sideways = Math.min((W - 24) / (2 * pic.w), (H - 12) / pic.h)
  const scale = Math.max(stacked, sideways, 0)
  return {
    scale,
    w: Math.round(pic.w * scale),
    h: Math.round(pic.h * scale),
    gap: 8,
    beside: sideways > stacked,
  }
}

export interface SpotDrawing {
  L: ReturnType<typeof crSpotLayout>
  cans: HTMLCanvasElement[]
}

/** A round's pictures never change; only the rings above them do. */
const painted = new WeakMap<SpotRound, SpotDrawing>()

export function crSpotDraw(box: HTMLElement, round: SpotRound, st: SpotState, live: boolean): SpotDrawing {
  const L = crSpotLayout(...sizeOf(box), round.pic)
  const before = painted.get(round)
  const cans =
    before?.L.scale === L.scale
      ? before.cans
      : [round.left, round.right].map(parts => scene(parts, L.w, L.h, L.scale).cv)
  painted.set(round, { L, cans })

  const rings = round.regions.map(({ seen }, k) => {
    const hinted = st.hint === k && !st.found.has(k)
    const colour = st.found.has(k) ? CR_RING : hinted ? "#1e88e5" : st.answer && "#fb8c00"
    if (!colour) return null
    const [cx, cy] = centreOf(seen)
    const [x, y, rx, ry] = [cx, cy, seen[2] - cx + SPOT_PAD, seen[3] - cy + SPOT_PAD].map(n => n * L.scale)
    const ring = (look: string) => svg`<ellipse class="${look}" cx="${x}" cy="${y}" rx="${rx}" ry="${ry}"/>`
    return svg`<g class="${hinted ? "crblink" : ""}" stroke="${colour}">${ring("crhalo")}${ring("")}</g>`
  })
  const pictures = cans.map((cv, side) => {
    const picture = boxWith("crspot", [cv])
    append(picture, svg`<svg class="crrings" width="${L.w}" height="${L.h}">${rings}</svg>`)
    // a second tap of the same finger is no second miss
    if (live) Object.assign(picture.dataset, { side, taps: "once" })
    return picture
  })
  box.replaceChildren(boxWith(L.beside ? "crspots beside" : "crspots", pictures))
  return { L, cans }
}

/** Says what a difference is. */
export function differenceText({ diffs, pic }: SpotRound, k: number): string {
  const diff = diffs[k]
  const name = diff.change === "add" ? diff.name : pic.parts.find(part => part.id === diff.part)?.label
  return crCap(crt(`spot.${diff.change}`, crLabel(name)))
}
