import { $ } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { replaySave } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin } from "../shell/win.ts"
import { ComputerTurn } from "../table/turn.ts"
import { azComputerDecide } from "./ai.ts"
import { azComputerWanted, azHumanIndex, lastOfPerson } from "./asked.ts"
import { azDlg, azDlgClose } from "./dialog.ts"
import { azFlight, azLand, LANDED_MS } from "./flight.ts"
import { type AzJournal, azBuild, azClearSave, azMakeRng, azStoreSave } from "./journal.ts"
import { azCount, azEntry, azResultSheet } from "./result.ts"
import { type AzAct, azApplyAction, azRng } from "./rules.ts"
import { AZ } from "./state.ts"
import { azSeatName, azt } from "./texts.ts"
import { azRefresh } from "./view.ts"

const OPENING_MS = 40
const LEAST_DELAY_MS = 30
const WARNING_MS = 120
const RESULT_MS = 350
const MOST_UNDO = 300

export const azLater = (work: () => void, ms: number): (() => void) => AZ.timers.later(ms, work)

const azAiTimer = new ComputerTurn("azgame", () => AZ.g)

export const azCancelAi = (): void => azAiTimer.cancel()

/** Draws the table, and lets a computer answer when it is asked. */
export function azSchedule(): void {
  azCancelAi()
  azRefresh()
  const game = AZ.g
  if (!game || !azComputerWanted()) return
  const asked = game.pending()?.player
  // the page stands still while a hard computer thinks, so no tile may be on its way then
  const least = typeof asked === "number" && game.skills[asked] === "hard" ? LANDED_MS : LEAST_DELAY_MS
  azAiTimer.after(Math.max(least, S.az.delay), () => azDo(azComputerDecide(game, S.az.think), false))
}

/** Carries out a decision; a refused one leaves no trace. */
export function azDo(act: AzAct | null, byPerson: boolean): boolean {
  const { g: game, journal, rng } = AZ
  if (!act || !game || !journal || !rng) return false
  const before = { human: byPerson, g: game.clone(), acts: journal.acts.length, rngLen: rng.log.length }
  azLand()
  const fly = act[0] === "take" ? azFlight($("azBody"), game, act[1], act[2], act[3]) : null
  if (!azApplyAction(game, act)) return false
  AZ.undo.push(before)
  if (AZ.undo.length > MOST_UNDO) AZ.undo.shift()
  journal.acts.push(act)
  azStoreSave()
  azAfterChange()
  fly?.()
  return true
}

export function azAfterChange(): void {
  const game = AZ.g!
  azCheckLastRound()
  AZ.sel = null
  AZ.splitPick = {}
  const request = game.pending()
  if (!request) {
    azRefresh()
    azFinish()
    return
  }
  if (game.last) SFX.flip()
  if (request.kind === "tile" && !AZ.msg) SFX.match()
  azSchedule()
}

export function azFinish(): void {
  if (AZ.resultShown || !AZ.g) return
  AZ.resultShown = true
  azClearSave()
  azCount(AZ.g)
  AZ.last = azEntry()
  // a game that was reopened by an undo is already among the replays
  if (!AZ.recorded) replaySave(AZ.last)
  AZ.recorded = true
  SFX.win()
  azLater(azShowResult, RESULT_MS)
}

export function azShowResult(): void {
  if (AZ.g?.final) azResultSheet(AZ.g, () => azNewGame(null))
}

/** Tells once when it is certain that the game ends after this round. */
export function azCheckLastRound(): void {
  const game = AZ.g!
  if (game.lastWarned || !game.pending()) return
  const seats = game.lastRound()
  if (!seats.length) return
  game.lastWarned = true
  for (const seat of seats) game._say("log_last_round", seat)
  if (!S.az.warn_last || azHumanIndex() < 0) return
  const names = seats.map(seat => azSeatName(game.names, seat)).join(", ")
  const warn = () => azDlg(azt("last_round_title"), azt("last_round_text", names), [[azt("ok"), "start"]])
  azLater(warn, WARNING_MS)
}

/** Takes back the last decision of a person and all that followed it. */
export function azUndo(): void {
  const at = lastOfPerson()
  if (at < 0 || !AZ.journal || !AZ.rng) return
  AZ.timers.stop()
  azCancelAi()
  azLand()
  const { g, acts, rngLen } = AZ.undo[at]
  AZ.undo.length = at
  AZ.journal.acts.length = acts
  AZ.rng.cut(rngLen)
  g.aiRng = azRng
  g._say("log_undo", null)
  change(AZ, { g, sel: null, splitPick: {}, msg: null, resultShown: false })
  azStoreSave()
  azSchedule()
}

/** A new game by the choices of the first page. */
function newJournal(): AzJournal {
  const { n, names, types, skills, starter, mode, special, look } = S.az
  const first = starter === "random" ? azRng.randrange(n) : Math.min(Number(starter) || 0, n - 1)
  const seats = { names: names.slice(0, n), types: types.slice(0, n), skills: skills.slice(0, n) }
  return { settings: { ...seats, starter: first, mode, special, look }, rng: [], acts: [] }
}

function build(journal: AzJournal): void {
  const rng = azMakeRng(journal.rng)
  change(AZ, { g: azBuild(journal, rng), rng, journal })
}

export function azNewGame(journal: AzJournal | null): void {
  AZ.timers.stop()
  azCancelAi()
  hideWin()
  azDlgClose()
  change(AZ, {
    undo: [],
    sel: null,
    splitPick: {},
    msg: null,
    resultShown: false,
    recorded: false,
    last: null,
  })
  try {
    build(journal ? structuredClone(journal) : newJournal())
  } catch {
    azClearSave()
    build(newJournal())
  }
  AZ.front = Math.max(0, azHumanIndex())
  // a game may have been left in its last round
  azCheckLastRound()
  azStoreSave()
  // at once, or the table of the game before would show for a moment
  azRefresh()
  azLater(azSchedule, OPENING_MS)
}

/** Leaves the game cleanly; it can be continued. */
export function azStop(): void {
  AZ.timers.stop()
  azCancelAi()
  if (AZ.g) azStoreSave()
  AZ.g = null
}
