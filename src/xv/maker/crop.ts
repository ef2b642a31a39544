import { sizeCanvas } from "../../kit/canvas.ts"
import { onDrag } from "../../kit/drag.ts"
import { $ } from "../../kit/page.ts"
import { covered } from "../../shell/layers.ts"
import { awaitScreen, back, go, onTop } from "../../shell/screens.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { fillChips, onPress } from "../../shell/widgets.ts"
import { xvt } from "../texts.ts"
import { boxPixels, dragged, squareAround, WHOLE, xvmCropHit } from "./crop-box.ts"
import { fileOf } from "./files.ts"
import { pageNumber, pageOf } from "./pages.ts"
import { cutPhoto, decodePicture, drawPhoto, type Rect } from "./photo.ts"
import { storeCrop } from "./photo-tools.ts"
import { showTrouble, tell, troubleText } from "./queue.ts"
import { type Box, type CropState, type Draft, type Photo, XVM } from "./state.ts"
import { setControls } from "./widgets.ts"

/* The crop screen always starts from the whole uncropped photo, so a box can be made bigger again. */

const MARGIN = 14
const HANDLE = 14
const MOST_STEPS = 50

const canvas = () => $<HTMLCanvasElement>("xvmCropCv")

export async function xvmCropOpen(book: Draft, id: string): Promise<void> {
  awaitScreen()
  await XVM.q
  const page = pageOf(book, id)
  const bmp =
    page && (await decodePicture(fileOf(book, page.orig) ?? fileOf(book, page.img)).catch(showTrouble))
  if (!bmp) return
  if (XVM.rec !== book || !onTop("xvmake") || covered()) return bmp.close()
  const mode = S.xv.make_cropmode === "cut" ? "cut" : "black"
  XVM.crop = {
    book,
    page: id,
    bmp,
    box: WHOLE,
    mode,
    drag: null,
    scale: 1,
    ox: 0,
    oy: 0,
    hist: [],
    busy: false,
  }
  go("xvmcrop")
}

export function xvmCropEnter(): void {
  if (XVM.crop) xvmCropUi(XVM.crop)
  else back()
}

export function xvmCropLeave(): void {
  XVM.crop?.bmp.close()
  XVM.crop = null
}

function onScreen({ bmp, scale, ox, oy }: CropState, { x0, y0, x1, y1 }: Box): Rect {
  const [w, h] = [bmp.width * scale, bmp.height * scale]
  return { x: ox + x0 * w, y: oy + y0 * h, w: (x1 - x0) * w, h: (y1 - y0) * h }
}

export function xvmCropDraw(): void {
  const { crop } = XVM
  const { clientWidth: W, clientHeight: H } = $("xvmCropStage")
  if (!crop || W < 20 || H < 20) return
  const { bmp } = crop
  crop.scale = Math.min((W - 2 * MARGIN) / bmp.width, (H - 2 * MARGIN) / bmp.height)
  crop.ox = (W - bmp.width * crop.scale) / 2
  crop.oy = (H - bmp.height * crop.scale) / 2
  const pen = sizeCanvas(canvas(), W, H, 2)
  const all = onScreen(crop, WHOLE)
  const { x, y, w, h } = onScreen(crop, crop.box)
  pen.drawImage(bmp, all.x, all.y, all.w, all.h)
  pen.rect(all.x, all.y, all.w, all.h)
  pen.rect(x, y, w, h)
  pen.fillStyle = `rgb(0 0 0 / ${crop.mode === "black" ? 0.92 : 0.6})`
  pen.fill("evenodd")
  pen.fillStyle = pen.strokeStyle = "#ffd45e"
  pen.lineWidth = 2
  pen.strokeRect(x, y, w, h)
  for (const across of [0, 0.5, 1])
    for (const down of across === 0.5 ? [0, 1] : [0, 0.5, 1])
      pen.fillRect(x + across * w - HANDLE / 2, y + down * h - HANDLE / 2, HANDLE, HANDLE)
}

export const xvmCropUndoBtn = (crop: CropState): void =>
  setControls({ xvmCropUndo: { text: `↶ ${xvt("crop.undo")}`, enabled: crop.hist.length > 0 } })

export function xvmCropUi(crop: CropState): void {
  const { book, page } = crop
  setControls({
    xvmCropTitle: { text: xvt("crop.title", { n: pageNumber(book, page) }) },
    xvmCropHint: { text: xvt("crop.hint") },
    xvmCropOk: { text: xvt("crop.ok") },
    xvmCropOutside: { text: xvt("crop.outside") },
    xvmCropSq: { text: `◻ ${xvt("crop.square")}` },
    xvmCropAll: { text: xvt("crop.all") },
    xvmCropOrig: { text: xvt("crop.orig"), shown: !!fileOf(book, pageOf(book, page)?.orig) },
  })
  xvmCropUndoBtn(crop)
  const modes = (["black", "cut"] as const).map(mode => [mode, xvt(`crop.${mode}`)] as const)
  fillChips($("xvmCropMode"), modes, crop.mode, mode => {
    S.xv.make_cropmode = crop.mode = mode
    saveSettings()
    xvmCropUi(crop)
  })
  xvmCropDraw()
}

/** Remembers the box for Undo, and goes on with the next. A finger that still holds the old one lets go. */
export function xvmCropPush(crop: CropState, next = crop.box): void {
  crop.hist = [...crop.hist, crop.box].slice(-MOST_STEPS)
  crop.box = next
  crop.drag = null
  xvmCropUi(crop)
}

export const xvmCropSquare = (crop: CropState): void =>
  xvmCropPush(crop, squareAround(crop.box, crop.bmp.width, crop.bmp.height))

export const xvmCropAll = (crop: CropState): void => xvmCropPush(crop, WHOLE)

export function xvmCropUndoStep(crop: CropState): void {
  crop.box = crop.hist.pop() ?? crop.box
  crop.drag = null
  xvmCropUi(crop)
}

/** Tells whether the pointer holds the box. */
export function xvmCropPointer(event: PointerEvent | undefined, kind: "down" | "move" | "up"): boolean {
  const { crop } = XVM
  if (!crop) return false
  if (!event || kind === "up") {
    crop.drag = null
    return false
  }
  const { left, top } = canvas().getBoundingClientRect()
  const [x, y] = [event.clientX - left, event.clientY - top]
  const all = onScreen(crop, WHOLE)
  const [nx, ny] = [(x - all.x) / all.w, (y - all.y) / all.h]
  if (kind === "down") {
    const what = xvmCropHit(onScreen(crop, crop.box), x, y)
    if (what) xvmCropPush(crop)
    crop.drag = what && { what, nx, ny, box: crop.box }
  } else if (crop.drag) {
    crop.box = dragged(crop.drag.box, crop.drag.what, nx - crop.drag.nx, ny - crop.drag.ny)
    xvmCropDraw()
  }
  return !!crop.drag
}

/** Nothing when the box is the whole picture. */
function croppedPhoto({ bmp, box, mode }: CropState): Promise<Photo> | null {
  const part = boxPixels(box, bmp.width, bmp.height)
  const { x, y, w, h } = part
  if (w >= bmp.width - 1 && h >= bmp.height - 1) return null
  if (mode === "cut") return cutPhoto(bmp, part)
  return drawPhoto(bmp.width, bmp.height, pen => {
    pen.fillStyle = "#000"
    pen.fillRect(0, 0, bmp.width, bmp.height)
    pen.drawImage(bmp, x, y, w, h, x, y, w, h)
  })
}

async function finish(crop: CropState, photo: Promise<Photo> | null, line: string): Promise<void> {
  if (crop.busy) return
  crop.busy = true
  const trouble = await storeCrop(crop.book, crop.page, photo).catch(troubleText)
  if (!trouble) tell(crop.book, xvt(line))
  if (XVM.crop !== crop) return
  if (!trouble) return back()
  crop.busy = false
  setControls({ xvmCropHint: { text: trouble } })
}

export const xvmCropApply = (crop: CropState) => finish(crop, croppedPhoto(crop), "crop.done")

export const xvmCropRestore = (crop: CropState) => finish(crop, null, "crop.restored")

export function wireCrop(): void {
  const presses = {
    xvmCropOk: xvmCropApply,
    xvmCropSq: xvmCropSquare,
    xvmCropAll,
    xvmCropUndo: xvmCropUndoStep,
    xvmCropOrig: xvmCropRestore,
  }
  for (const [id, action] of Object.entries(presses)) onPress($(id), () => XVM.crop && action(XVM.crop))
  onDrag(canvas(), {
    start: event => xvmCropPointer(event, "down"),
    move: event => xvmCropPointer(event, "move"),
    end: lift => xvmCropPointer(lift, "up"),
  })
  new ResizeObserver(xvmCropDraw).observe($("xvmCropStage"))
}
