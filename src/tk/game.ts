import { html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { redraw } from "../kit/redraw.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { drawBar } from "../table/bar.ts"
import { replayEntry } from "../table/replay.ts"
import { tkBoardHtml } from "./draw.ts"
import { tkHofRecord } from "./hall.ts"
import {
  type TkMove,
  type TkSide,
  tkApply,
  tkBest,
  tkCheckSide,
  tkNewHoles,
  tkNextEmpty,
  tkRoll,
  tkScore,
} from "./rules.ts"
import { tkDlgClose, tkShowHof } from "./sheets.ts"
import { TK, TK_SECONDS, tkBlank, tkCancelBuf, tkClearTimers, tkElapsed, tkLater } from "./state.ts"
import { tkFmt, tkt } from "./texts.ts"

const scoreNow = () => (TK.holes ? tkScore(TK.holes, TK.pool) : 0)
const secondsPlayed = () => tkElapsed() / 1000

export const tkRunning = (): boolean => TK.active && !TK.paused

export function tkNewGame(): void {
  tkClearTimers()
  const pool0 = tkRoll()
  change(TK, { ...tkBlank(), holes: tkNewHoles(), pool: [...pool0], pool0, msg: tkt("tk_ready") })
  hideWin()
  tkRefresh()
}

export function tkStart(): void {
  if (!TK.holes || TK.active || TK.over) return
  TK.active = true
  TK.since = performance.now()
  TK.msg = tkt("tk_pick_hole")
  TK.ticker.every(100, tkTick)
  tkSetSel("top", 0)
  tkRefresh()
}

export function tkTick(): void {
  if (!tkRunning()) return
  if (S.tk.mode === "countdown" && secondsPlayed() >= TK_SECONDS) tkFinish()
  else tkTopText()
}

export function tkPause(): void {
  if (!TK.active) return
  TK.paused = !TK.paused
  TK.acc = tkElapsed()
  TK.since = TK.paused ? 0 : performance.now()
  tkCancelBuf()
  tkRefresh()
}

export function tkSetSel(side: TkSide, idx: number): void {
  TK.sel = { side, idx }
  tkCancelBuf()
}

function play(move: TkMove): boolean {
  const done = !!TK.holes && tkApply({ holes: TK.holes, pool: TK.pool }, move)
  if (done) TK.events.push(move)
  return done
}

export function tkPlace(side: TkSide, idx: number, v: number): void {
  const { holes } = TK
  if (!holes) return
  const wasSolved = tkCheckSide(side, holes[side]).ok
  if (!play({ t: "p", s: side, i: idx, v, old: holes[side][idx] })) {
    tkFlash(side, idx)
    return
  }
  TK.sel = tkNextEmpty(holes, { side, idx })
  TK.msg = ""
  tkCancelBuf()
  if (!wasSolved && tkCheckSide(side, holes[side]).ok) SFX.match()
  else SFX.flip()
  tkRefresh()
}

export function tkRemove(side: TkSide, idx: number): void {
  const v = TK.holes?.[side][idx]
  if (!tkRunning() || !v) return
  play({ t: "r", s: side, i: idx, v })
  tkSetSel(side, idx)
  SFX.tick()
  tkRefresh()
}

export function tkFlash(side: TkSide, idx: number): void {
  TK.flash = { side, idx }
  SFX.miss()
  tkRefresh()
  tkLater(() => {
    TK.flash = null
    tkRefresh()
  }, 350)
}

export function tkEntry(over: boolean): ReplayEntry {
  const { mode } = S.tk
  return replayEntry(
    "tk",
    `${tkt("tk_title")} · ${tkt(`mode_${mode}`)}${over ? "" : " ..."}`,
    { score: scoreNow(), steps: TK.events.length, mode },
    { mode, pool0: TK.pool0, events: TK.events, seconds: Math.round(secondsPlayed()) },
  )
}

export function tkFinish(): void {
  const { holes, pool } = TK
  if (!TK.active || !holes) return
  tkClearTimers()
  const ended = { active: false, paused: false, over: true, sel: null, buf: "", flash: null, msg: "" }
  const { mode } = S.tk
  // an app that was put aside notices late that the time is up
  const most = mode === "countdown" ? 1000 * TK_SECONDS : Number.POSITIVE_INFINITY
  change(TK, { ...ended, acc: Math.min(tkElapsed(), most), since: 0 })
  const score = scoreNow()
  const time = mode === "timeless" ? null : Math.round(secondsPlayed())
  const date = new Date().toISOString()
  const place = secondsPlayed() > 0.5 ? tkHofRecord(mode, { score, time, date, holes, pool }) : 0
  if (TK.events.length) {
    TK.last = tkEntry(true)
    replaySave(TK.last)
  }
  tkRefresh()
  SFX.win()
  const lines = [tkt("tk_final", { n: score }), tkt("tk_best_line", { n: tkBest(TK.pool0).score })]
  if (place) lines.push(tkt("tk_rank", { n: place, mode: tkt(`mode_${mode}`) }))
  const { last } = TK
  const replay = last && (() => openReplay(last))
  tkLater(() => {
    // a second tap on Stop lands on the Hall of Fame, which would hide the card
    tkDlgClose()
    showWin({ stars: "🎲", text: lines.join("\n"), again: tkNewGame, replay })
  }, 500)
}

export function tkStop(): void {
  tkClearTimers()
  if (TK.active && TK.events.length >= 3) replaySave(tkEntry(false))
  change(TK, { holes: null, active: false, paused: false })
}

export function tkTopText(): void {
  const left = Math.max(0, TK_SECONDS - secondsPlayed())
  const time = { countdown: tkFmt(left), stopwatch: tkFmt(secondsPlayed()), timeless: "∞" }[S.tk.mode]
  writeText($("tkTurn"), `⏱ ${time}   ·   ${tkt("tk_score")}: ${scoreNow()}`)
}

export function tkRenderBar(): void {
  const { sel, holes, paused } = TK
  const start = { label: `▶ ${tkt("tk_start")}`, act: tkStart, go: true }
  drawBar(
    "tkBtns",
    TK.active
      ? [
          { label: paused ? `▶ ${tkt("tk_resume")}` : `⏸ ${tkt("tk_pause")}`, act: tkPause, go: paused },
          { label: `⏹ ${tkt("tk_stop")}`, act: tkFinish },
          {
            label: `⌫ ${tkt("tk_remove")}`,
            act: () => sel && tkRemove(sel.side, sel.idx),
            off: paused || !sel || !holes?.[sel.side][sel.idx],
          },
        ]
      : [
          ...(TK.over ? [] : [start]),
          { label: `🎲 ${tkt("tk_reroll")}`, act: tkNewGame, off: TK.over },
          { label: `🏆 ${tkt("tk_hof")}`, act: () => tkShowHof(S.tk.mode) },
        ],
  )
}

export function tkRefresh(): void {
  const { holes, pool, sel, buf, flash } = TK
  if (!holes) return
  const board = tkBoardHtml(holes, pool, { sel: tkRunning() ? sel : null, buf, flash })
  redraw($("tkBoard"), html`${board}${TK.paused && html`<div class="tkcover">${tkt("tk_paused")}</div>`}`)
  writeText($("tkMsg"), TK.msg)
  tkTopText()
  tkRenderBar()
}
