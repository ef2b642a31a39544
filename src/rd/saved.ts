import { between, eachOf, isRecord, shaped } from "../kit/records.ts"
import { gameKey, readStored, removeStored } from "../kit/stored.ts"
import { RD_ALLOWED, RD_DEFAULTS, type RdSettings } from "./defaults.ts"
import { RD_WAVE, type RdFace, RdGame, type RdSavedGame } from "./rules.ts"

export const RD_SAVE_KEY = gameKey("rd")
export const RD_RESCUE = "RESCUE"
const MOST_TURNS = 5000

export interface RdTurn {
  p: number
  face: RdFace | typeof RD_RESCUE
  gid: number | null
}

export interface RdSave {
  game: RdSavedGame
  turns?: RdTurn[]
}

export interface RdReplayData {
  cfg: Partial<RdSettings>
  turns: RdTurn[]
}

const freshGame = (cfg: unknown): RdGame | null =>
  isRecord(cfg) && shaped(RD_ALLOWED)({ ...RD_DEFAULTS, ...cfg }) ? new RdGame(cfg) : null

function soundTurns(turns: unknown, game: RdGame): boolean {
  const turn = shaped({
    p: between(0, game.n - 1),
    face: [...game.sectors(), RD_WAVE, RD_RESCUE],
    gid: [null, ...game.guppies.keys()],
  })
  return eachOf(turn)(turns) && (turns as RdTurn[]).length <= MOST_TURNS
}

export function isReplayData(data: unknown): data is RdReplayData {
  if (!isRecord(data)) return false
  const game = freshGame(data.cfg)
  return !!game && soundTurns(data.turns, game)
}

export function isSave(save: unknown): save is RdSave {
  if (!isRecord(save) || !isRecord(save.game)) return false
  const fresh = freshGame(save.game.cfg)
  if (!fresh || !soundTurns(save.turns ?? [], fresh)) return false
  const count = between(0, 1e6)
  const gids = [...fresh.guppies.keys()]
  const guppy = shaped({ pos: between(0, fresh.finish), capturedBy: [null, ...gids], cargo: eachOf(gids) })
  const running = shaped({
    current: between(0, fresh.n - 1),
    turnNo: count,
    wavePos: between(1, fresh.finish),
    winner: [null],
    captures: eachOf(count, fresh.n),
    waves: eachOf(count, fresh.n),
    idle: count,
    guppies: eachOf(guppy, gids.length),
  })
  if (!running({ idle: 0, ...save.game })) return false
  const { guppies } = save.game as RdSavedGame
  return guppies.every(({ gid, owner, size, capturedBy, cargo }, i) => {
    const piece = fresh.guppy(i)
    const held = capturedBy === null || (!cargo.length && guppies[capturedBy].cargo.includes(i))
    const holds = cargo.length < piece.size && cargo.every(inside => guppies[inside].capturedBy === i)
    return gid === i && owner === piece.owner && size === piece.size && held && holds
  })
}

/** The game that can be continued. A save that is no game is thrown away. */
export function rdSaved(): RdSave | null {
  const save = readStored(RD_SAVE_KEY)
  if (isSave(save)) return save
  removeStored(RD_SAVE_KEY)
  return null
}
