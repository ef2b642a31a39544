import { below } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { PkRng } from "../kit/rng.ts"
import { Timers } from "../kit/timers.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { ComputerTurn } from "../table/turn.ts"
import { aiAnswer } from "./ai/bets.ts"
import type { PkCard } from "./card.ts"
import { pkCancelJob, pkScheduleChances } from "./chances-work.ts"
import { pkRenderControls } from "./controls.ts"
import { pkDlgClose } from "./dialog.ts"
import { asksRaiserAgain } from "./engine/betting.ts"
import type { Game } from "./engine/game.ts"
import { gained } from "./engine/pots.ts"
import type { Answer } from "./engine/records.ts"
import { asksOddPlayer } from "./engine/together.ts"
import { showResultOf } from "./result.ts"
import { pkSave, pkSaveReplay } from "./saves.ts"
import { PKUI, pkRevKey, pkSelectable } from "./state.ts"
import { pkEventText } from "./texts.ts"
import { pkRender } from "./view.ts"

/** The pause before a computer answers, by the speed setting. */
export const PK_AI_DELAY = [60, 600, 1400]
const FIRST_DRIVE_MS = 150
const FLASH_MS = 2500
const LOG_LINES = 200

const turn = new ComputerTurn("pkgame", () => PKUI.g)
const timer = new Timers()
const flashTimer = new Timers()

export function pkClearTimers(): void {
  turn.cancel()
  timer.stop()
  flashTimer.stop()
  pkCancelJob()
}

function forgetTurn(): void {
  change(PKUI, {
    sel: [],
    rev: null,
    waiting: false,
    waitCb: null,
    chances: null,
    outs: null,
    jobKey: null,
  })
}

/**
 * What is no decision is answered at once. Nobody raises his own bet, and that check stays out of the log; and without
 * a neighbour nobody swaps cards.
 */
function passOver(g: Game): void {
  if (asksOddPlayer(g)) g.respond([])
  if (!asksRaiserAgain(g)) return
  const check = g.events.length
  g.respond(["call"])
  g.events.splice(check, 1)
}

export function pkBegin(g: Game, resumed: boolean): void {
  pkClearTimers()
  forgetTurn()
  change(PKUI, {
    g,
    rng: new PkRng(below(2147483647)),
    gen: PKUI.gen + 1,
    feed: [],
    flash: "",
    rid: "",
    lastRef: 0,
  })
  pkDlgClose()
  if (resumed) g.popEvents()
  passOver(g)
  pkRender()
  timer.later(FIRST_DRIVE_MS, pkDrive)
}

export function pkFlush(): void {
  const g = PKUI.g!
  const events = g.popEvents()
  PKUI.feed = [...PKUI.feed, ...events.map(([key, values]) => pkEventText(g, key, values))].slice(-LOG_LINES)
  // the cards of one deal come at once, and sound as one
  if (events.some(([key]) => key === "e_board" || key === "e_up")) SFX.flip()
  if (events.some(([key]) => key === "e_fold")) SFX.tick()
}

function showTable(): void {
  pkFlush()
  pkScheduleChances()
  pkRender()
}

export function pkDrive(): void {
  const { g, gen } = PKUI
  if (!g || PKUI.waiting) return
  showTable()
  if (!g.req) pkOnHandOver()
  else if (g.ais[g.req.p]) turn.after(PK_AI_DELAY[S.pk.speed], () => pkAiStep(gen))
}

export function pkAiStep(gen: number): void {
  const { g } = PKUI
  if (!g || gen !== PKUI.gen) return
  const { req } = g
  if (req) {
    g.respond(aiAnswer(g, req, PKUI.rng, false))
    passOver(g)
  }
  if (req?.kind === "bet" && g.phase === "play" && S.pk.pause_ai) {
    PKUI.waiting = true
    PKUI.waitCb = pkDrive
    showTable()
  } else pkDrive()
}

export function stopWaiting(): void {
  const goOn = PKUI.waitCb
  PKUI.waiting = false
  PKUI.waitCb = null
  goOn?.()
}

export function pkAnswer(answer: Answer): void {
  const { g } = PKUI
  if (!g?.req) return
  SFX.click()
  PKUI.sel = []
  PKUI.rev = null
  g.respond(answer)
  passOver(g)
  pkSave()
  pkDrive()
}

export function pkNextHand(): void {
  if (PKUI.g?.phase !== "hand_over") return
  pkDlgClose()
  PKUI.g.newHand()
  forgetTurn()
  pkSave()
  pkDrive()
}

export function pkShowResult(): void {
  if (PKUI.g?.result) showResultOf(PKUI.g, pkNextHand)
}

export function pkOnHandOver(): void {
  const g = PKUI.g!
  const end = g.isOver() ? -g.hand_no : g.hand_no
  if (PKUI.shownFinal === end) return
  PKUI.shownFinal = end
  if (g.players.some(({ idx, ai }) => !ai && gained(g, idx) > 0)) SFX.win()
  if (g.phase === "hand_over" && PKUI.recorded !== g.hand_no) {
    PKUI.recorded = g.hand_no
    pkSaveReplay()
  }
  pkSave()
  pkShowResult()
}

export function pkShowHandBtn(): void {
  PKUI.rev = pkRevKey()
  showTable()
}

export function pkToggleCard(card: PkCard): void {
  const req = pkSelectable()
  if (!req?.cards.includes(card)) return
  if (PKUI.sel.includes(card)) PKUI.sel = PKUI.sel.filter(other => other !== card)
  else if (req.max === 1) PKUI.sel = [card]
  else if (PKUI.sel.length < req.max) PKUI.sel.push(card)
  SFX.click()
  pkRender()
}

export function pkFlash(text: string): void {
  PKUI.flash = text
  flashTimer.stop()
  if (text) flashTimer.later(FLASH_MS, () => pkFlash(""))
  pkRenderControls()
}

export function pkStop(): void {
  pkClearTimers()
  pkSave()
  PKUI.g = null
  PKUI.gen++
}
