import { clamp } from "../kit/numbers.ts"
import { onClick } from "../kit/page.ts"
import { change, own } from "../kit/records.ts"
import { onKeys, onResize } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { sdDrawAll, sdErase, sdFlipNotes, sdHintPress, sdPause, sdPlace, sdUndo } from "./game.ts"
import { SD, sdPlaying } from "./state.ts"
import { sdColorName, sdt } from "./texts.ts"
import { sdLayout } from "./view.ts"

export function sdCellTap(i: number): void {
  const g = sdPlaying()
  if (!g) return
  if (!SD.brush) {
    change(SD, { sel: SD.sel === i ? -1 : i, hint: null, msg: "" })
    SFX.tick()
    sdDrawAll()
  } else if (g.puzzle[i]) SFX.miss()
  else sdPlace(i, SD.brush)
}

export function sdPaletteTap(colour: number): void {
  const g = sdPlaying()
  if (!g) return
  if (SD.sel >= 0 && !g.puzzle[SD.sel]) {
    sdPlace(SD.sel, colour)
    return
  }
  const brush = SD.brush === colour ? 0 : colour
  const key = SD.notes ? "sd_msg_notebrush" : "sd_msg_brush"
  const msg = brush ? sdt(key, { color: sdColorName(brush - 1) }) : ""
  change(SD, { brush, sel: -1, hint: null, msg })
  SFX.click()
  sdDrawAll()
}

function moveSelection(down: number, right: number): void {
  const n = SD.g!.size
  const inside = (line: number) => clamp(line, 0, n - 1)
  SD.sel = SD.sel < 0 ? 0 : inside(Math.floor(SD.sel / n) + down) * n + inside((SD.sel % n) + right)
  // a hint speaks of the square that was marked
  if (SD.brush || SD.hint) change(SD, { brush: 0, hint: null, msg: "" })
  sdDrawAll()
}

const KEYS: Record<string, () => void> = {
  Backspace: sdErase,
  Delete: sdErase,
  z: sdUndo,
  u: sdUndo,
  n: sdFlipNotes,
  h: sdHintPress,
  ArrowUp: () => moveSelection(-1, 0),
  ArrowDown: () => moveSelection(1, 0),
  ArrowLeft: () => moveSelection(0, -1),
  ArrowRight: () => moveSelection(0, 1),
}

export function sdWire(): void {
  for (const id of ["sdBoard", "sdPalette"])
    onClick(id, event => {
      const { i, colour } = (event.target as Element).closest("button")?.dataset ?? {}
      if (i) sdCellTap(Number(i))
      else if (colour) sdPaletteTap(Number(colour))
    })
  onResize("sdgame", sdLayout)
  document.addEventListener("visibilitychange", () => sdPause(document.hidden))
  onKeys("sdgame", ({ key }) => {
    const g = sdPlaying()
    if (!g) return false
    const act = own(KEYS, key)
    if (act) act()
    else if (Number(key) >= 1 && Number(key) <= g.size && SD.sel >= 0) sdPaletteTap(Number(key))
    else return false
    return true
  })
}
