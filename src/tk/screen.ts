import { onClick } from "../kit/page.ts"
import { own } from "../kit/records.ts"
import { onKeys } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { tkPlace, tkRefresh, tkRemove, tkRunning, tkSetSel } from "./game.ts"
import { TK_HIGHEST, TK_HOLES, type TkSide, tkNextEmpty } from "./rules.ts"
import { TK, tkCancelBuf } from "./state.ts"
import { tkt } from "./texts.ts"

/** How long a typed 1 waits for its second digit. */
const DIGIT_MS = 700

/** The sides' first letters in English and Swedish. */
const SIDE_KEYS: Record<string, TkSide> = {
  t: "top",
  h: "right",
  r: "right",
  b: "bottom",
  v: "left",
  l: "left",
}
const ARROWS: Record<string, number> = { ArrowLeft: -1, ArrowUp: -1, ArrowRight: 1, ArrowDown: 1 }

export const tkFirstEmpty = (side: TkSide): number => TK.holes?.[side].indexOf(null) ?? -1

export function tkTapHole(side: TkSide, idx: number): void {
  if (!tkRunning()) return
  if (TK.sel?.side === side && TK.sel.idx === idx && TK.holes?.[side][idx]) {
    tkRemove(side, idx)
    return
  }
  tkSetSel(side, idx)
  SFX.click()
  tkRefresh()
}

export function tkTapDie(v: number): void {
  if (!tkRunning() || !TK.holes) return
  TK.sel ??= tkNextEmpty(TK.holes, { side: "top", idx: 0 })
  if (TK.sel) tkPlace(TK.sel.side, TK.sel.idx, v)
  else {
    TK.msg = tkt("tk_pick_hole")
    tkRefresh()
  }
}

export function tkCommitBuf(): void {
  const { sel } = TK
  const v = Number(TK.buf)
  tkCancelBuf()
  if (sel && v >= 1 && v <= TK_HIGHEST && v !== TK.holes?.[sel.side][sel.idx]) tkPlace(sel.side, sel.idx, v)
  else tkRefresh()
}

/** Tells whether the key was one of the game's. */
export function tkKey({ key }: KeyboardEvent): boolean {
  if (!tkRunning()) return false
  const side = own(SIDE_KEYS, key.toLowerCase())
  const step = own(ARROWS, key)
  if (side) tkSetSel(side, Math.max(0, tkFirstEmpty(side)))
  else if (!TK.sel) return !!step
  else if (step) {
    tkCommitBuf()
    const holes = TK.sel && TK_HOLES[TK.sel.side]
    if (holes) tkSetSel(TK.sel.side, (TK.sel.idx + step + holes) % holes)
  } else if (key === "Escape") {
    tkCommitBuf()
    TK.sel = null
  } else if (key === "Delete" || key === "Backspace") {
    if (TK.buf) tkCancelBuf()
    else tkRemove(TK.sel.side, TK.sel.idx)
  } else if (key === "Enter") tkCommitBuf()
  else if (/^\d$/.test(key)) {
    TK.buf += key
    if (TK.buf === "1") TK.bufTimer.later(DIGIT_MS, tkCommitBuf)
    else tkCommitBuf()
  } else return false
  tkRefresh()
  return true
}

export function tkWire(): void {
  onClick("tkBoard", event => {
    const { side, i, v } = (event.target as Element).closest("button")?.dataset ?? {}
    if (side) tkTapHole(side as TkSide, Number(i))
    else if (v) tkTapDie(Number(v))
  })
  onKeys("tkgame", tkKey)
}
