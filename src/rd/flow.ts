import { change } from "../kit/records.ts"
import { removeStored, writeStored } from "../kit/stored.ts"
import { numberWord, soundPath } from "../shell/content.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { playWords, SFX, stopWords } from "../shell/sound.ts"
import { t } from "../shell/texts.ts"
import { showWin } from "../shell/win.ts"
import { replayEntry } from "../table/replay.ts"
import { ComputerTurn } from "../table/turn.ts"
import { rdChooseMove } from "./ai.ts"
import type { RdSettings } from "./defaults.ts"
import { RD_WAVE, type RdEvent, type RdFace, RdGame, type RdGuppy } from "./rules.ts"
import { RD_RESCUE, RD_SAVE_KEY, type RdSave, type RdTurn } from "./saved.ts"
import { personOnTurn, RD, RDS } from "./state.ts"
import { rdFill, rdName, rdTurnText } from "./texts.ts"
import { rdRender, rdSetWheel } from "./view.ts"

const HOP_MS = 130
const IDLE_ROUNDS = 10

interface Spin {
  idx: number
  face: RdTurn["face"]
}

const computer = new ComputerTurn("rdgame", () => RD.game)

export const rdLater = (step: () => void, ms: number) => RD.timers.later(ms, step)

export function rdStop(): void {
  if (RD.phase === "idle") return
  RD.timers.stop()
  computer.cancel()
  RD.phase = "idle"
  stopWords()
}

export function rdStart(settings: RdSettings, saved: RdSave | null = null): void {
  rdStop()
  RD.game = saved ? RdGame.fromJSON(saved.game) : new RdGame(settings)
  if (!saved) removeStored(RD_SAVE_KEY)
  change(RD, {
    turns: saved?.turns ?? [],
    view: null,
    movable: null,
    msg: "",
    result: "",
    phase: "spin",
  })
  RDS.rot = 0
  rdRender()
  rdMaybeComputer()
}

export function rdMaybeComputer(): void {
  if (RD.phase === "spin" && !personOnTurn()) computer.after(900, rdDoSpin, false)
}

export function rdSpinTap(): void {
  if (personOnTurn()) rdDoSpin()
}

export function rdDoSpin(): void {
  const { game } = RD
  if (!game || RD.phase !== "spin") return
  change(RD, { phase: "spinning", msg: "", result: "" })
  const sectors = game.sectors()
  const spin: Spin = game.needsRescue(game.current)
    ? { idx: Math.max(0, sectors.indexOf(RD_WAVE)), face: RD_RESCUE }
    : game.spin()
  const target = 360 - ((spin.idx + 0.5) * 360) / sectors.length
  const from = RDS.rot % 360
  for (let tick = 1; tick <= 8; tick++) rdLater(SFX.tick, 110 * tick)
  rdRender()
  rdAnimateWheel(from, from + 4 * 360 + ((target - from + 360) % 360), 1100, () => rdSpun(spin))
}

export function rdAnimateWheel(from: number, to: number, ms: number, done: () => void): void {
  const began = performance.now()
  const stop = RD.timers.every(16, () => {
    const k = Math.min(1, (performance.now() - began) / ms)
    rdSetWheel(from + (to - from) * (1 - (1 - k) ** 3))
    if (k < 1) return
    stop()
    done()
  })
}

export function rdSpeak(face: RdFace): void {
  const languages = S.lang === "both" ? (["sv", "ru"] as const) : [S.lang]
  playWords(
    languages.map(language =>
      face === RD_WAVE
        ? soundPath(language, "wave")
        : soundPath(language, `num_${face}`, numberWord(face, language)),
    ),
  )
}

export function rdRecord(face: RdTurn["face"], gid: number | null): RdTurn {
  const turn = { p: RD.game!.current, face, gid }
  RD.turns.push(turn)
  return turn
}

/** Records and tells the turn, and ends it when there has been time to look. */
function played(face: RdTurn["face"], gid: number | null, events: RdEvent[], ms: number): void {
  RD.msg = rdTurnText(rdRecord(face, gid), events, RD.game!)
  rdRender()
  const winner = RD.game!.checkWinner()
  if (winner !== null) keepRace(winner)
  rdLater(() => rdEndTurn(events.length > 0), ms)
}

export function rdSpun({ face }: Spin): void {
  if (RD.phase !== "spinning") return
  const game = RD.game!
  if (face !== RD_RESCUE) {
    rdSpeak(face)
    RD.result = face === RD_WAVE ? t("rd_wave_big") : String(face)
  }
  if (typeof face === "number") {
    offerMoves(game, face)
    return
  }
  SFX.wave()
  if (face === RD_WAVE) played(face, null, game.advanceWave(), 2000)
  else played(face, null, game.rescue(game.current), 1700)
}

function offerMoves(game: RdGame, value: number): void {
  const seat = game.current
  const moves = game.legalMoves(seat, value)
  RD.value = value
  if (!moves.length) {
    played(value, null, [], 1700)
    return
  }
  RD.phase = "move"
  RD.msg = rdFill("rd_spun", { who: rdName(seat), v: value })
  if (!personOnTurn()) rdLater(() => rdDoMove(rdChooseMove(game, seat, value, game.types[seat])!), 800)
  else if (moves.length === 1) rdLater(() => rdDoMove(moves[0]), 900)
  else RD.movable = new Set(moves.map(g => g.gid))
  rdRender()
}

export function rdDoMove(guppy: RdGuppy): void {
  if (RD.phase !== "move") return
  RD.phase = "busy"
  RD.movable = null
  const to = RD.game!.destination(guppy, RD.value)!
  const hop = (pos: number) => {
    if (pos === to) return rdFinishMove(guppy, RD.value)
    RD.view = new Map([[guppy.gid, pos]])
    if (pos > guppy.pos) SFX.flip()
    rdRender()
    rdLater(() => hop(pos + 1), HOP_MS)
  }
  hop(guppy.pos)
}

export function rdFinishMove(guppy: RdGuppy, value: number): void {
  if (RD.phase !== "busy") return
  RD.view = null
  const events = RD.game!.applyMove(guppy, value)
  const sound = (["gulp", "beach"] as const).find(kind => events.some(event => event.t === kind))
  SFX[sound ?? "flip"]()
  played(value, guppy.gid, events, events.length > 1 ? 1800 : 1100)
}

export function rdEndTurn(acted: boolean): void {
  if (RD.phase !== "spinning" && RD.phase !== "busy") return
  const game = RD.game!
  game.idle = acted ? 0 : game.idle + 1
  const winner = game.checkWinner()
  if (winner !== null) {
    rdFinish(winner)
    return
  }
  if (game.idle >= IDLE_ROUNDS * game.n) change(RD, { phase: "over", msg: t("rd_stuck") })
  else {
    game.nextPlayer()
    RD.phase = "spin"
    writeStored(RD_SAVE_KEY, { game: game.toJSON(), turns: RD.turns })
  }
  rdRender()
  rdMaybeComputer()
}

/** The last guppy ashore makes the race: it counts even when the board is left before the card comes. */
function keepRace(winner: number): void {
  const { cfg, n } = RD.game!
  removeStored(RD_SAVE_KEY)
  const title = `${t("rd_title")} · ${rdFill("rd_players_n", { n })}`
  RD.lastReplay = replayEntry("reefdash", title, { turns: RD.turns.length, winner }, { cfg, turns: RD.turns })
  replaySave(RD.lastReplay)
}

export function rdFinish(winner: number): void {
  RD.phase = "over"
  SFX.win()
  rdRender()
  const card = {
    stars: "🏆",
    text: rdFill("rd_win", { who: rdName(winner) }),
    again: () => rdStart(S.rd),
    replay: () => openReplay(RD.lastReplay),
  }
  rdLater(() => showWin(card), 900)
}
