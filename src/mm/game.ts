import { $, onClick } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { redraw } from "../kit/redraw.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { askFirst } from "../shell/dialog.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { onKeys, onResize } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"
import { t } from "../shell/texts.ts"
import { onPress } from "../shell/widgets.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { drawBar } from "../table/bar.ts"
import { replayEntry } from "../table/replay.ts"
import { mmGuessHtml, mmHistHtml, mmLegendHtml, mmPaletteHtml, mmScrollActive, mmSecretHtml } from "./draw.ts"
import { mmEvaluate, mmGenerate } from "./rules.ts"
import { mmDlgClose, mmShowPad } from "./sheets.ts"
import { MM, mmBlank, mmNewPad } from "./state.ts"
import { mmCodeText, mmColorName, mmStatsText, mmt } from "./texts.ts"

const running = () => !!MM.cfg && !MM.over
/** Has the running game got somewhere? */
const worthKeeping = () => running() && MM.guesses.length >= 2
const complete = () => MM.cur.length === MM.cfg?.len
const seconds = () => (MM.over ? MM.secs : Math.floor((performance.now() - MM.startMs) / 1000))
const openPad = () => mmShowPad(mmDrawGuess)
const askNew = () => askFirst(t("left_ask"), [mmt("mm_new"), mmNewGame])

/** Stops the clock, and a win card that is still to come. */
export const mmClearTick = (): void => MM.timers.stop()

export function mmNewGame(): void {
  mmClearTick()
  const { len, colors, tries, timed, nums } = S.mm
  change(MM, {
    ...mmBlank(),
    cfg: { len, colors, tries, timed, nums },
    secret: mmGenerate(len, colors),
    startMs: performance.now(),
    pad: mmNewPad(len, colors),
  })
  hideWin()
  $("mmHover").textContent = ""
  writeText($("mmPadBtn"), "🧩")
  $("mmPalette").style.setProperty("--columns", String(colors > 6 ? Math.ceil(colors / 2) : colors))
  $("mmHist").style.setProperty("--rows", String(tries))
  if (timed) MM.timers.every(500, mmTopText)
  mmDrawAll()
}

export function mmAddColor(i: number): void {
  if (!running() || complete()) return
  MM.cur.push(i)
  SFX.flip()
  mmDrawGuess()
}

export function mmUndo(): void {
  MM.cur.pop()
  mmDrawGuess()
}

export function mmClear(): void {
  MM.cur = []
  mmDrawGuess()
}

export function mmSubmit(): void {
  if (!running() || !complete()) return
  const fb = mmEvaluate(MM.secret, MM.cur)
  MM.guesses.push({ guess: MM.cur, fb })
  MM.cur = []
  const won = fb[0] === MM.secret.length
  if (won || MM.guesses.length === MM.cfg?.tries) {
    mmEnd(won)
    return
  }
  if (fb[0] + fb[1]) SFX.tick()
  else SFX.miss()
  mmDrawAll()
}

export function mmEntry(): ReplayEntry {
  const { len, colors, tries, nums } = MM.cfg!
  const { secret, guesses, over, won } = MM
  return replayEntry(
    "mm",
    `${mmt("mm_title")} · ${len}/${colors}${over ? "" : " ..."}`,
    { tries: guesses.length, won, len, colors },
    { len, colors, tries, nums, secret, guesses: guesses.map(({ guess }) => guess), over },
  )
}

export function mmEnd(won: boolean): void {
  change(MM, { secs: seconds(), over: true, won })
  mmClearTick()
  S.mm[won ? "wins" : "losses"]++
  saveSettings()
  mmDrawAll()
  MM.last = mmEntry()
  replaySave(MM.last)
  if (won) SFX.win()
  else SFX.miss()
  // only the first sentence is large, and the code has a line of its own
  const lines = won
    ? [mmt("mm_win", { n: MM.guesses.length })]
    : mmt("mm_lose", { code: mmCodeText(MM.secret) }).split(/(?<=[.!:]) /)
  if (MM.cfg?.timed) lines.push(mmt("mm_secs", { s: MM.secs }))
  MM.timers.later(700, () => {
    // a pad that was opened meanwhile would hide the card
    mmDlgClose()
    showWin({
      stars: won ? "🎯" : "🧩",
      text: lines.join("\n"),
      again: mmNewGame,
      replay: () => openReplay(MM.last),
    })
  })
}

export function mmStop(): void {
  mmClearTick()
  if (worthKeeping()) replaySave(mmEntry())
  MM.cfg = null
}

export function mmTopText(): void {
  if (!MM.cfg) return
  const { tries, timed } = MM.cfg
  $("mmTurn").textContent = mmt("mm_attempt", { n: MM.guesses.length + (MM.over ? 0 : 1), max: tries })
  writeText($("mmStats"), mmStatsText() + (timed ? `   ⏱\u00a0${mmt("mm_clock", { s: seconds() })}` : ""))
}

export function mmDrawGuess(): void {
  const { cfg, cur, over } = MM
  if (!cfg) return
  redraw($("mmGuess"), mmGuessHtml(cfg.len, cur, cfg.nums))
  redraw($("mmPalette"), mmPaletteHtml(MM.pad, cfg.nums, over))
  drawBar("mmBtns", [
    { label: `✔ ${mmt("mm_submit")}`, act: mmSubmit, go: true, off: !complete() },
    { label: `⌫ ${mmt("mm_undo")}`, act: mmUndo, off: !cur.length },
    { label: mmt("mm_clear"), act: mmClear, off: !cur.length },
    { label: `🧩 ${mmt("mm_pad")}`, act: openPad },
    { label: `↻ ${mmt("mm_new")}`, act: worthKeeping() ? askNew : mmNewGame },
  ])
}

export function mmDrawAll(): void {
  const { cfg, secret, guesses, over } = MM
  if (!cfg) return
  redraw($("mmSecret"), mmSecretHtml(cfg.len, secret, over, cfg.nums))
  redraw($("mmHist"), mmHistHtml(cfg.len, cfg.tries, guesses, over ? -1 : guesses.length, cfg.nums))
  redraw($("mmLegend"), mmLegendHtml())
  mmDrawGuess()
  mmTopText()
  mmScrollActive($("mmHist"))
}

export function mmWire(): void {
  onPress($("mmPadBtn"), openPad)
  onClick("mmPalette", event => {
    const colour = (event.target as Element).closest("button")?.dataset.colour
    if (!colour) return
    $("mmHover").textContent = mmColorName(Number(colour))
    mmAddColor(Number(colour))
  })
  onResize("mmgame", () => mmScrollActive($("mmHist")))
  onKeys("mmgame", ({ key }) => {
    if (!running()) return false
    if (key === "Enter") mmSubmit()
    else if (key === "Backspace") mmUndo()
    else return false
    return true
  })
}
