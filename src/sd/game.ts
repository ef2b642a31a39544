import { $ } from "../kit/page.ts"
import { below } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { drawBar } from "../table/bar.ts"
import { sdKey } from "./defaults.ts"
import { sdMake } from "./levels.ts"
import { type SdHint, sdBit, sdHint, sdSolved, sdUnitKind, sdUnits } from "./rules.ts"
import { type SdGame, sdCheckedSave } from "./saved.ts"
import { SD, sdBlank, sdClearTick, sdElapsed, sdPlaying } from "./state.ts"
import { sdColorName, sdFmtTime, sdt } from "./texts.ts"
import { sdBuildBoard, sdDrawPalette, sdLayout, sdPaint, sdTopText } from "./view.ts"

const UNDO_DEPTH = 200

export const sdRandomLevel = (): number => 1000 + below(99000)

/** The level that is next in line. */
export const sdLevelOf = (size = S.sd.size, diff = S.sd.diff): number => S.sd.lvl[sdKey(size, diff)] ?? 1

export function sdNewGame(level: number, random: boolean, size = S.sd.size, diff = S.sd.diff): void {
  const { puzzle, solution } = sdMake(size, diff, level)
  const board = { puzzle, solution, grid: [...puzzle], notes: puzzle.map(() => 0) }
  SD.g = { size, diff, level, random, ...board, mistakes: 0, hints: 0, moves: 0 }
  sdBegin(sdt("sd_msg_start"))
}

export function sdResume(): void {
  const saved = sdCheckedSave(S.sd.saved)
  if (saved) {
    SD.g = saved.g
    sdBegin(sdt("sd_msg_back"), saved.acc)
  } else sdNewGame(sdLevelOf(), false)
}

export function sdBegin(msg: string, acc = 0): void {
  sdClearTick()
  change(SD, { ...sdBlank(), msg, acc, t0: performance.now() })
  hideWin()
  sdBuildBoard()
  sdDrawAll()
  sdLayout()
  SD.timers.every(500, sdTopText)
}

export function sdSave(): void {
  const g = sdPlaying()
  if (!g?.moves) return
  S.sd.saved = { size: g.size, diff: g.diff, level: g.level, acc: sdElapsed(), g: structuredClone(g) }
  saveSettings()
}

export function sdStop(): void {
  sdClearTick()
  sdSave()
  SD.g = null
}

function holdClock(): void {
  SD.acc = sdElapsed()
  SD.t0 = 0
}

export function sdPause(hidden: boolean): void {
  if (!sdPlaying()) return
  if (hidden) {
    holdClock()
    sdSave()
  } else SD.t0 ||= performance.now()
}

/** Begins a move: it is counted and can be undone. */
export function sdPush(): void {
  const g = SD.g!
  SD.undo.push({ grid: [...g.grid], notes: [...g.notes] })
  if (SD.undo.length > UNDO_DEPTH) SD.undo.shift()
  g.moves++
}

export function sdClearPeerNotes(i: number, colour: number): void {
  const { notes, size } = SD.g!
  for (const peer of sdUnits(size).peers[i]) notes[peer] &= ~sdBit(colour)
}

function fill(g: SdGame, i: number, colour: number): void {
  g.grid[i] = colour
  g.notes[i] = 0
  sdClearPeerNotes(i, colour)
}

export function sdUnitDone(i: number): boolean {
  const { grid, solution, size } = SD.g!
  const { units, of } = sdUnits(size)
  return of[i].some(unit => units[unit].every(square => grid[square] === solution[square]))
}

export function sdPlace(i: number, colour: number): void {
  const g = sdPlaying()
  if (!g || g.puzzle[i]) return
  if (SD.notes && g.grid[i]) {
    SD.msg = sdt("sd_msg_notefull")
    sdDrawAll()
    return
  }
  sdPush()
  if (SD.notes) g.notes[i] ^= sdBit(colour)
  else if (g.grid[i] === colour) g.grid[i] = 0
  else fill(g, i, colour)
  if (g.grid[i] && colour !== g.solution[i]) {
    g.mistakes++
    SFX.miss()
  } else if (sdUnitDone(i)) SFX.match()
  else SFX.flip()
  sdAfterMove()
}

function canErase(): boolean {
  const g = sdPlaying()
  return !!g && SD.sel >= 0 && !g.puzzle[SD.sel] && g.grid[SD.sel] + g.notes[SD.sel] > 0
}

export function sdErase(): void {
  if (!canErase()) return
  sdPush()
  SD.g!.grid[SD.sel] = 0
  SD.g!.notes[SD.sel] = 0
  sdAfterMove()
}

export function sdUndo(): void {
  const g = sdPlaying()
  const before = g && SD.undo.pop()
  if (!before) return
  change(g, before)
  sdAfterMove(true)
}

export function sdFlipNotes(): void {
  SD.notes = !SD.notes
  // it may tell what the brush did until now
  if (SD.brush) SD.msg = ""
  sdDrawAll()
}

export function sdAfterMove(quiet = false): void {
  const { grid, solution } = SD.g!
  SD.hint = null
  SD.msg = ""
  if (sdSolved(grid, solution)) {
    sdWon()
    return
  }
  if (!quiet && !grid.includes(0)) SD.msg = sdt("sd_msg_fullwrong")
  sdSave()
  sdDrawAll()
}

function hintText(hint: SdHint, { size }: SdGame): string {
  const color = sdColorName(hint.val - 1)
  if (hint.type !== "single") return sdt(`sd_hint_${hint.type}`, { color })
  return sdt(`sd_hint_${hint.kind}`, { color, unit: sdt(`unit_${sdUnitKind(size, hint.unit ?? 0)}`) })
}

/** The first press explains, the second fills in. */
export function sdHintPress(): void {
  const g = sdPlaying()
  if (!g) return
  if (SD.hint) {
    sdPush()
    g.hints++
    fill(g, SD.hint.cell, SD.hint.val)
    SFX.match()
    sdAfterMove()
    return
  }
  const hint = sdHint(g.grid, g.solution, g.size)
  if (!hint) return
  change(SD, { hint, sel: hint.cell, brush: 0, msg: `${hintText(hint, g)} ${sdt("sd_hint_again")}` })
  SFX.tick()
  sdDrawAll()
}

export function sdWon(): void {
  const { size, diff, level, random, mistakes, hints } = SD.g!
  const key = sdKey(size, diff)
  const { solved, best, lvl } = S.sd
  holdClock()
  sdClearTick()
  change(SD, { over: true, sel: -1, brush: 0 })
  S.sd.saved = null
  solved[key] = (solved[key] ?? 0) + 1
  if (!hints) best[key] = Math.min(best[key] ?? SD.acc, SD.acc)
  if (!random && level >= sdLevelOf(size, diff)) lvl[key] = level + 1
  saveSettings()
  sdDrawAll()
  SFX.win()
  const slips = mistakes + hints
  SD.timers.later(600, () =>
    showWin({
      stars: slips === 0 ? "★★★" : slips <= 3 ? "★★☆" : "★☆☆",
      text: sdt("sd_win", { time: sdFmtTime(SD.acc), m: mistakes, h: hints }),
      again: () => sdNewGame(random ? sdRandomLevel() : sdLevelOf(size, diff), random, size, diff),
    }),
  )
}

export function sdDrawControls(): void {
  sdDrawPalette()
  drawBar("sdBtns", [
    { label: `↶ ${sdt("sd_undo")}`, act: sdUndo, off: SD.over || !SD.undo.length },
    { label: `⌫ ${sdt("sd_erase")}`, act: sdErase, off: !canErase() },
    { label: `✎ ${sdt("sd_notes")}`, act: sdFlipNotes, go: SD.notes, off: SD.over },
    { label: `💡 ${sdt("sd_hint")}`, act: sdHintPress, off: SD.over, taps: "once" },
  ])
}

export function sdDrawAll(): void {
  if (!SD.g) return
  sdPaint()
  sdDrawControls()
  sdTopText()
  $("sdMsg").textContent = SD.msg
}
