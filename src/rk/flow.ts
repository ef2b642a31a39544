import { change } from "../kit/records.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { replayEntry } from "../table/replay.ts"
import { seatName } from "../table/seats.ts"
import { ComputerTurn } from "../table/turn.ts"
import type { RkKind } from "./defaults.ts"
import type { RkGame } from "./game.ts"
import {
  type RkJournal,
  rkAllowed,
  rkApply,
  rkClearSave,
  rkComputerTurn,
  rkGameFromJournal,
  rkStoreSave,
} from "./journal.ts"
import { rkDlgClose, rkShowRoundResult } from "./sheets.ts"
import { rkMakeRng } from "./shuffles.ts"
import { RK, rkDrawingGame, rkPersonsGame, rkSolo } from "./state.ts"
import { rkSides, rkt, rkWinnerText } from "./texts.ts"
import { rkRender } from "./view.ts"

const THINKING_MS = 650
const AFTER_SOLO_MS = 350
const AFTER_COVERED_MS = 900
const SHEET_MS = 600

/** The one thing that is to happen next by itself: a computer's step, or the turn after it. */
const pending = new ComputerTurn("rkgame", () => RK.g)

function store(): void {
  if (RK.g && !RK.ended) rkStoreSave(RK.journal!, RK.rng!)
}

function record(g: RkGame, code: string): void {
  rkApply(g, code)
  RK.journal!.acts.push(code)
  store()
}

/** Begins the mover's turn. */
export function rkProceed(): void {
  const { g } = RK
  if (!g || g.roundScores) return
  pending.cancel()
  RK.thinking = g.isAi(g.current)
  RK.cover = rkSolo(g) ? "" : RK.thinking ? "ai" : "pass"
  RK.coverSeat = g.current
  if (RK.thinking) pending.after(THINKING_MS, rkAiStep)
  rkRender()
  passIfStuck()
}

function passIfStuck(): void {
  const g = rkPersonsGame()
  if (!g || !rkAllowed(g, "N")) return
  record(g, "N")
  pending.after(AFTER_COVERED_MS, rkProceed)
}

export function rkAiStep(): void {
  const { g } = RK
  if (!g || g.roundScores || !g.isAi(g.current)) return
  const codes = rkComputerTurn(g)
  RK.journal!.acts.push(...codes)
  store()
  SFX[codes[0] === "DX" || codes[0] === "N" ? "flip" : "tick"]()
  RK.thinking = false
  if (g.roundScores) rkRoundOver()
  else {
    rkRender()
    pending.after(rkSolo(g) ? AFTER_SOLO_MS : AFTER_COVERED_MS, rkProceed, !rkSolo(g))
  }
}

/** The mover has the phone now. */
export function rkUncover(): void {
  if (!RK.g || RK.cover !== "pass") return
  RK.cover = ""
  rkRender()
  passIfStuck()
}

export function rkDrawPile(): void {
  if (!rkDrawingGame()?.drawFromDrawPile()) return
  SFX.flip()
  store()
  rkRender()
}

export function rkDrawDiscard(): void {
  const g = rkDrawingGame()
  if (!g?.discardPile.length) return
  g.drawFromDiscardPile()
  SFX.flip()
  rkRender()
}

/** Carries out a person's code, if it is allowed now. */
function act(code: string, sound?: () => void): void {
  const g = rkPersonsGame()
  if (!g || !rkAllowed(g, code)) return
  record(g, code)
  sound?.()
  if (g.roundScores) rkRoundOver()
  else if (g.actedThisTurn) rkRender()
  else rkProceed()
}

export function rkSlot(slot: number): void {
  if (RK.g?.drawnFrom) act(`${RK.g.drawnFrom === "draw" ? "D" : "S"}${slot}`, SFX.tick)
}

export function rkDiscardDrawn(): void {
  if (RK.g?.drawnFrom) act("DX", SFX.miss)
}

export const rkEndTurn = (): void => act("E")

export const rkGoRacko = (): void => act("R")

export function rkRoundOver(): void {
  const g = RK.g!
  pending.cancel()
  change(RK, { dlgOpen: true, thinking: false, cover: "" })
  rkRender()
  SFX.win()
  const goOn = () => {
    RK.dlgOpen = false
    if (g.gameOver) return rkFinish()
    record(g, "+")
    rkProceed()
  }
  RK.timers.later(SHEET_MS, () => rkShowRoundResult(g, goOn))
}

function rkEntry(g: RkGame): ReplayEntry {
  const journal = { ...RK.journal!, shuffles: RK.rng!.log }
  const summary = {
    steps: journal.acts.length,
    rounds: g.roundNo,
    names: rkSides(g),
    totals: g.scoringTotals(),
    over: true,
  }
  return replayEntry("rk", `${rkt("rk_title")} · ${g.n}`, summary, journal)
}

export function rkFinish(): void {
  const g = RK.g!
  RK.ended = true
  rkClearSave()
  RK.last = rkEntry(g)
  replaySave(RK.last)
  SFX.win()
  showWin({
    stars: "🏆",
    text: rkWinnerText(g),
    again: () => rkNewGame(null),
    replay: () => openReplay(RK.last),
  })
}

/** The seats' kinds as the first page has them. */
export const rkKinds = (): RkKind[] => ["human", ...S.rk.kinds.slice(1, S.rk.n)]

function newJournal(): RkJournal {
  const { bonus, two, blitz, partners, markers, mrounds } = S.rk
  const kinds = rkKinds()
  let computers = 0
  const names = kinds.map((kind, seat) => {
    const standard =
      kind === "ai" ? rkt("rk_ai_name", { n: ++computers }) : rkt("rk_player_name", { n: seat + 1 })
    return seatName(S.rk.names, seat, standard)
  })
  const opt = { bonus, twoPlayerRule: two, blitz, partners, markers, markerRounds: mrounds }
  return { names, kinds, opt, acts: [], shuffles: [] }
}

/** Continues the saved game, or begins one by the choices of the first page. */
export function rkNewGame(save: RkJournal | null): void {
  RK.timers.stop()
  hideWin()
  rkDlgClose()
  const journal = save ? structuredClone(save) : newJournal()
  const rng = rkMakeRng(journal.shuffles)
  const g = rkGameFromJournal(journal, rng)
  change(RK, { g, journal, rng, ended: false, dlgOpen: false, last: null })
  store()
  // at once, so that the cover is there before anything is painted
  if (g.roundScores) rkRoundOver()
  else rkProceed()
}

/** Leaves the game cleanly; it can be continued. */
export function rkStop(): void {
  RK.timers.stop()
  pending.cancel()
  store()
  RK.g = null
}
