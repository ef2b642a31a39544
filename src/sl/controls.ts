import { sizeCanvas } from "../kit/canvas.ts"
import { $, light, show } from "../kit/page.ts"
import { isWideScreen } from "../shell/device.ts"
import { S } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { slDrawPrims } from "./draw/sprites.ts"
import { type Dino, isDino } from "./kinds.ts"
import { SL_ART } from "./pictures.ts"
import { SLF, slFilmOk } from "./recorder.ts"
import { SL } from "./state.ts"
import { slt } from "./texts.ts"

const LABELLED = ["Flip", "Remove", "Clear", "Run", "Edit", "Again", "Fast", "Film"]

const PUT_HINTS = { dino: "hint_pick", rocket: "hint_rocket", rocketdino: "hint_rocketdino", fw: "hint_fw" }

const disable = (id: string, off: boolean) => $(id).toggleAttribute("disabled", off)

function standingHint(): string {
  if (SL.mode === "run") return SLF.rec ? "film_rec" : "hint_run"
  return SL.sel >= 0 ? "hint_sel" : PUT_HINTS[S.sl.put]
}

/** The dinosaur on the turning button looks the way that it will stand: an arrow would look like Start's. */
function paintFacing(dino: Dino, direction: number): void {
  const pen = sizeCanvas($("slFlipIcon") as HTMLCanvasElement, 28, 28)
  if (direction < 0) pen.transform(-1, 0, 0, 1, 28, 0)
  slDrawPrims(pen, SL_ART.dino[dino], 0, 0, 28, 28)
}

export function slControls(): void {
  const running = SL.mode === "run"
  const item = SL.dinos[SL.sel]
  $("slgame").classList.toggle("slside", isWideScreen())
  $("slgame").dataset.shape = SL.world?.shape ?? "P"
  show("slBarEdit", !running)
  show("slBarRun", running)
  show("slFilm", slFilmOk())
  for (const id of ["slPal", "slThemes"]) $(id).classList.toggle("sloff", running)
  disable("slRemove", !item)
  disable("slFlip", item ? item.t === "fireworks" : S.sl.put === "fw")
  for (const id of ["slFilm", "slFast"]) disable(id, !!SLF.rec)
  light($("slFast"), SL.speed > 1)
  for (const chip of $("slThemes").children) light(chip, chip.getAttribute("data-key") === SL.themeKey)

  paintFacing(item && isDino(item.t) ? item.t : S.sl.type, item?.d ?? S.sl.dir)
  for (const name of LABELLED) writeText($(`sl${name}Text`), slt(`sl_${name.toLowerCase()}`))
  writeText($("slTitle"), slt("sl_title"))
  writeText($("slHint"), slt(standingHint()))
  $("slHint").classList.remove("passing")
}

/** Stands in place of the standing hint for a while. */
export function slHint(text: string, ms = 2200): void {
  writeText($("slHint"), text)
  $("slHint").classList.add("passing")
  SL.hintTimer.stop()
  SL.hintTimer.later(ms, slControls)
}
