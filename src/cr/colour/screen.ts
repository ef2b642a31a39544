import { sizeCanvas } from "../../kit/canvas.ts"
import { onDrag } from "../../kit/drag.ts"
import { element, html } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import type { Point } from "../../shell/prims.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import { crCanvas, type Pen, pointOn } from "../canvas.ts"
import { crSeed } from "../chance.ts"
import { WIDTH_ORDER } from "../defaults.ts"
import { boxWith, choose, crBoardSize, crStatus, freshPage, place, stageOf, toolChip } from "../page.ts"
import { begin, type CraftorySession, crEntry, running, saveWork, type Work } from "../session.ts"
import { CR, type ScenePicture } from "../store.ts"
import { crLabel, crt } from "../texts.ts"
import { actText, crColDraw, crColLayout, crStrokeDraw, type SheetLayout } from "./draw.ts"
import {
  applyAct,
  type ColourAct,
  CR_CRAYONS,
  CR_WIDTHS,
  type CrayonStroke,
  crPartAt,
  crStrokeNear,
  emptySheet,
  type Sheet,
} from "./rules.ts"

const TOOLS = ["fill", "crayon", "eraser"] as const

export interface ColourSession extends CraftorySession, Sheet, Work {
  kind: "colour"
  pic: ScenePicture
  acts: ColourAct[]
  peek: boolean
  tool: (typeof TOOLS)[number]
  drawing: CrayonStroke | null
  /** The rubber has taken a line away since it was put down. */
  rubbed: boolean
  L: SheetLayout
  W: number
  H: number
  cv: HTMLCanvasElement
  ctx: Pen
  /** A clear surface above the page, for the line in progress: a move repaints nothing else. */
  glass: Pen
}

const current = () => running<ColourSession>("colour")

export function crColStart(key: string): void {
  const pic = CR.picByKey.get(key) ?? CR.pics[0]
  if (!pic) return
  const board = freshPage("colour", crLabel(pic.name), crt("status.colour.ready"))
  const first = { tool: "fill", peek: false } as const
  crColTools(first)
  const [W, H] = crBoardSize()
  const [page, glass] = [crCanvas(W, H), crCanvas(W, H)]
  const stage = stageOf(W, H, [page.cv, glass.cv])
  board.append(stage)
  const s: ColourSession = begin<ColourSession>({
    kind: "colour",
    pic,
    ...emptySheet(),
    ...first,
    ...page,
    glass: glass.ctx,
    acts: [],
    drawing: null,
    rubbed: false,
    L: crColLayout(pic, W, H),
    W,
    H,
    refit: crColRefit,
    savedAt: 0,
    draft: null,
    keep() {
      const steps = s.acts.length
      if (steps === s.savedAt || s.acts.filter(act => act.t !== "undo").length < 3) return
      saveWork(s, steps, crEntry("colour", crLabel(pic.name), { steps }, { pic: pic.key, acts: s.acts }))
    },
  })
  onDrag(stage, { start: crColDown, move: crColMove, end: crColUp })
  crColRedraw()
}

/** On a turned device the sheet takes the new room. */
function crColRefit(): void {
  const s = current()
  const [W, H] = crBoardSize()
  if (!s || !W || !H) return
  place(s.cv.parentElement!, 0, 0, W, H)
  for (const surface of [s.cv, s.glass.canvas]) sizeCanvas(surface, W, H)
  change(s, { W, H, L: crColLayout(s.pic, W, H) })
  crColRedraw()
  drawLine(s)
}

function drawLine(s: ColourSession): void {
  s.glass.clearRect(0, 0, s.W + 1, s.H + 1)
  if (s.drawing) crStrokeDraw(s.glass, s.drawing, s.L)
}

export function crColRedraw(): void {
  const s = current()
  if (s) crColDraw(s.ctx, s.W, s.H, s.pic, s.fills, s.strokes, s.peek, s.L)
}

/** Does an act, and records and shows it if it changed anything. */
function act(what: ColourAct): boolean {
  const s = current()
  if (!s || !applyAct(s, what)) return false
  s.acts.push(what)
  crStatus(actText(s.pic, what))
  if (what.t === "stroke") crStrokeDraw(s.ctx, what.s, s.L)
  else crColRedraw()
  return true
}

/** Two decimals are finer than any screen, and keep a saved drawing small. */
export function crColPoint(event: PointerEvent): Point {
  const { cv, L } = current()!
  const [x, y] = pointOn(cv, event)
  const units = (pixels: number) => Math.round((pixels / L.scale) * 100) / 100
  return [units(x - L.ox), units(y - L.oy)]
}

export function crColDown(event: PointerEvent): boolean {
  const s = current()
  if (!s) return false
  const point = crColPoint(event)
  if (s.tool === "fill") {
    const id = crPartAt(s.pic, ...point)
    if (id === null) crStatus(crt("status.colour.nopart"))
    else if (act({ t: "fill", id, c: S.cr.colour })) SFX.flip()
    return false
  }
  const w = CR_WIDTHS[S.cr.width]
  s.drawing = s.tool === "crayon" ? { colour: S.cr.colour, w, pts: [point], seed: crSeed() } : null
  s.rubbed = false
  if (s.tool === "eraser") crColErase(point)
  drawLine(s)
  return true
}

export function crColMove(event: PointerEvent): void {
  const s = current()
  if (!s) return
  const [x, y] = crColPoint(event)
  if (s.drawing) {
    const [lastX, lastY] = s.drawing.pts.at(-1)!
    if (Math.hypot(x - lastX, y - lastY) <= 3) return
    s.drawing.pts.push([x, y])
    drawLine(s)
  } else if (s.tool === "eraser") crColErase([x, y])
}

export function crColUp(): void {
  const s = current()
  if (!s?.drawing) return
  act({ t: "stroke", s: s.drawing })
  s.drawing = null
  drawLine(s)
}

export function crColErase(point: Point): void {
  const s = current()
  if (!s) return
  const idx = crStrokeNear(s.strokes, ...point)
  const id = crPartAt(s.pic, ...point)
  // a finger never lies quite still: the colour below a line waits for the next touch
  if (idx >= 0) s.rubbed = act({ t: "unstroke", idx })
  else if (id !== null && !s.rubbed) act({ t: "unfill", id })
}

export const crColUndo = () => act({ t: "undo" })

export const crColClear = () => act({ t: "clear" })

export function crColTools({ tool, peek }: Pick<ColourSession, "tool" | "peek"> = current()!): void {
  const then = (change: (s: ColourSession) => void) => () => {
    const s = current()
    if (!s) return
    change(s)
    crColTools()
  }
  const swatches = CR_CRAYONS.map((colour, i) => {
    const on = colour === S.cr.colour
    const swatch = element(
      html`<button type="button" class="${on ? "crswatch on" : "crswatch"}" aria-pressed="${String(on)}" aria-label="${crt("lbl.crayon", i + 1)}"></button>`,
    )
    swatch.style.color = colour
    swatch.onclick = then(() => choose("colour", colour))
    return swatch
  })
  const tools = TOOLS.map(one => {
    const take = then(s => {
      s.tool = one
      crStatus(crt(`status.colour.${one}`))
    })
    return toolChip(one, crt(`btn.${one}`), take, one === tool)
  })
  const widths = (tool === "crayon" ? WIDTH_ORDER : []).map(one => {
    const take = then(() => choose("width", one))
    return toolChip(one, crt(`thick.${one}`), take, one === S.cr.width)
  })
  const flipPeek = then(s => {
    s.peek = !s.peek
    crColRedraw()
    crStatus(crt(`status.colour.${s.peek ? "peek" : s.tool}`))
  })
  $("crTools").replaceChildren(
    boxWith("crpal", swatches),
    boxWith("crrow", [
      ...tools,
      ...widths,
      toolChip("undo", crt("btn.undo"), crColUndo),
      toolChip("peek", crt("btn.peek"), flipPeek, peek),
      toolChip("clear", crt("btn.clearpage"), crColClear),
    ]),
  )
}
