import { $ } from "../kit/page.ts"
import { below } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { removeStored, writeStored } from "../kit/stored.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { ComputerTurn } from "../table/turn.ts"
import { mComputerChoice } from "./ai.ts"
import { DevaGame, type Move } from "./rules.ts"
import { M_SAVE_KEY } from "./saved.ts"
import { dialog, mHalfTime, mResult } from "./sheets.ts"
import { DV, mComputeOptions, personToPlay, pickTile } from "./state.ts"
import { mt } from "./texts.ts"
import { mRenderBar, mRenderTable } from "./view.ts"

const PAUSE_MS = 900

const computer = new ComputerTurn("devagame", () => DV.game)

export const mStop = (): void => computer.cancel()

export function mNewGame(): void {
  const { players, types, skills, mode, maxOut } = S.deva
  const seats = types.slice(0, players).map((kind, seat) => ({
    name: mt(kind === "computer" ? "computer_n" : "player_n", seat + 1),
    kind,
    skill: skills[seat],
  }))
  const game = new DevaGame(seats, mode, maxOut)
  game.first = game.turn = below(players)
  game.log("log_start", game.current.name)
  mStartWith(game)
}

export function mStartWith(game: DevaGame): void {
  const focus = game.players.find(player => !player.isComputer)?.seat ?? 0
  change(DV, { game, focus, halfShown: !!game.halfTime })
  pickTile(null)
  dialog.close()
  mRefresh(true)
}

export function serveComputer(): void {
  if (DV.game && !DV.game.over && DV.game.current.isComputer) computer.after(PAUSE_MS, mComputerStep)
}

export function mRefresh(newTurn = false): void {
  const { game } = DV
  if (!game) return
  mStop()
  if (personToPlay(game) || game.players.every(player => player.isComputer)) DV.focus = game.turn
  mComputeOptions(game)
  mRenderTable()
  mRenderBar(game)
  if (newTurn) $("mTable").scrollTop = 0
  if (game.halfTime && !DV.halfShown) {
    DV.halfShown = true
    mHalfTime(game, () => mRefresh(true))
  } else if (game.over) {
    removeStored(M_SAVE_KEY)
    SFX.win()
    mShowResult()
  } else {
    writeStored(M_SAVE_KEY, game)
    serveComputer()
  }
}

export function mShowResult(): void {
  if (DV.game?.over) mResult(DV.game, mNewGame)
}

export function mPlay(move: Move): void {
  const game = DV.game!
  try {
    game.apply(move)
  } catch {
    SFX.miss()
    return
  }
  if (game.last!.kind !== "dollars" && game.last!.gained > 0) SFX.match()
  else SFX.flip()
  pickTile(null)
  mRefresh(true)
}

export function mComputerStep(): void {
  const game = DV.game!
  const move = mComputerChoice(game)
  if (move) mPlay(move)
  else {
    game.over = true
    mRefresh()
  }
}
