import { change } from "../kit/records.ts"
import { replaySave } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin } from "../shell/win.ts"
import { ComputerTurn } from "../table/turn.ts"
import { answer, type LvAct, lvBegin, lvRunActs, lvWatch } from "./acts.ts"
import { lvComputerStep } from "./ai.ts"
import { lvRng } from "./box.ts"
import { lvClearSave, lvGameSettings, lvMakeRng, lvStoreSave } from "./journal.ts"
import { questionFor } from "./questions.ts"
import type { LvGame } from "./rules.ts"
import { lvDlgClose, lvEntry, lvRemember, resultSheet } from "./sheets.ts"
import { LV, type LvJournal, lvLater, personAsked } from "./state.ts"
import { lvPlayerName, lvt } from "./texts.ts"
import { groupsOf, type LvRequest } from "./turns.ts"
import { lvRefresh } from "./view.ts"

export const LV_PAUSE = { payout: 1100, round: 900, "": 300 }
const TUMBLES = 6
const TUMBLE_MS = 60

const computer = new ComputerTurn("lvgame", () => LV.g)

function cancelTimers(): void {
  LV.timers.stop()
  computer.cancel()
  LV.rolling = null
}

/** Finds the one thing to wait for next. Every step cancels the timers, so there is only one chain of them. */
export function lvStep(): void {
  cancelTimers()
  const { g } = LV
  if (!g) return
  const request = g.pending()
  LV.sub = null
  if (g.finished) lvShowResult()
  else if (!request) {
    if (!lvWaitForContinue(g)) ownStep(g)
  } else if (personAsked()) lvSetupHuman(request)
  else {
    LV.msg = lvt("thinking_of", lvPlayerName(g, request.p))
    computer.after(Math.max(50, S.lv.delay), () => lvAiMove(request))
  }
  lvRefresh()
}

function ownStep(g: LvGame): void {
  const step = g.advance()
  lvStoreSave()
  if (step === "rolled") {
    LV.msg = lvt("the_roll_of", lvPlayerName(g, g.cur))
    lvAnimateRoll(lvStep)
    return
  }
  if (step === "payout") {
    LV.msg = lvt("phase_payout")
    SFX.match()
  }
  lvLater(lvStep, LV_PAUSE[step])
}

export function lvWaitForContinue(g: LvGame): boolean {
  if (g.phase !== "payout" || g.payoutIndex > 0 || !S.lv.payout_wait || LV.payoutOk === g.roundNo)
    return false
  LV.sub = { title: lvt("ask_continue"), items: [[lvt("continue"), "pay", "go"]] }
  LV.msg = lvt("phase_payout")
  return true
}

export function lvAnimateRoll(done: () => void, frames = S.lv.animate ? TUMBLES : 0): void {
  if (!frames) {
    done()
    return
  }
  if (frames === TUMBLES) SFX.flip()
  LV.rolling = groupsOf(LV.g!.roll.map(([, kind]) => [lvRng.randint(1, 6), kind]))
  lvRefresh()
  lvLater(() => lvAnimateRoll(done, frames - 1), TUMBLE_MS)
}

export function lvSetupHuman(request: LvRequest): void {
  LV.msg = lvPlayerName(LV.g!, request.p)
  LV.sub = questionFor(LV.g!, request)
}

export function lvAiMove(request: LvRequest): void {
  if (lvComputerStep(LV.g!, request)) SFX.tick()
  lvStoreSave()
  lvStep()
}

/** A person's answer; a refused one leaves no trace. */
export function lvAct(...act: LvAct): void {
  if (!LV.g || !answer(LV.g, act)) return
  SFX.click()
  lvStoreSave()
  lvStep()
}

export function lvShowResult(): void {
  if (!LV.g || LV.ended) return
  LV.ended = true
  LV.msg = lvt("game_over")
  lvClearSave()
  lvRemember()
  LV.last = lvEntry()
  replaySave(LV.last)
  SFX.win()
  lvOpenResult()
}

export function lvOpenResult(): void {
  if (LV.g?.result) resultSheet(LV.g, () => lvNewGame(null))
}

export function lvNewGame(saved: LvJournal | null): void {
  cancelTimers()
  hideWin()
  lvDlgClose()
  const journal = saved ? structuredClone(saved) : { settings: lvGameSettings(S.lv), rng: [], acts: [] }
  const rng = lvMakeRng(journal.rng)
  const g = lvBegin(journal.settings, rng)
  try {
    if (saved) lvRunActs(g, journal.acts)
  } catch {
    lvNewGame(null)
    return
  }
  lvWatch(g, journal.acts)
  change(LV, { g, journal, rng, ended: false, last: null, sub: null, msg: "", payoutOk: 0 })
  lvStoreSave()
  // at once, or the table of the game before would show for a moment
  lvRefresh()
  lvLater(lvStep, 40)
}

export function lvStop(): void {
  cancelTimers()
  if (LV.g) lvStoreSave()
  LV.g = null
}
