import { between, eachOf, isRecord, isText, type Rule, shaped } from "../kit/records.ts"
import { gameKey, readStored, removeStored } from "../kit/stored.ts"
import { isName } from "../table/seats.ts"
import { DevaGame, type DevaRecord } from "./rules.ts"
import {
  M_COLS,
  M_CRAB_VALUES,
  M_PATTERNS,
  M_TRACK_BASE_LEN,
  M_TRACK_EXT_LEN,
  M_UMBRELLA_TOKENS,
  TOKEN_PATTERNS,
} from "./tables.ts"

export const M_SAVE_KEY = gameKey("deva")

const FLAG = [true, false]
const SPACES = [...M_UMBRELLA_TOKENS, ...M_CRAB_VALUES.map(value => `crab:${value}`)]
const count = between(0, 999)
const points = between(-999, 999)
const tile = eachOf(M_PATTERNS, 3)

const orNull = (rule: (value: unknown) => boolean) => (value: unknown) => value === null || rule(value)
const tuple =
  (...rules: Rule[]) =>
  (value: unknown) =>
    Array.isArray(value) && shaped(Object.fromEntries(rules.entries()))({ ...value })

const towel = shaped({
  col: between(0, M_COLS),
  top: between(-2, 6),
  orig: tile,
  cells: tile,
  penalty: eachOf(FLAG, 3),
  crab: eachOf([null, ...M_CRAB_VALUES], 3),
  token: eachOf([null, ...TOKEN_PATTERNS], 3),
  spare: FLAG,
})

const playerOn = (trackLen: number) =>
  shaped({
    name: isName,
    isComputer: FLAG,
    skill: isText,
    track: shaped(Object.fromEntries(M_PATTERNS.map(pattern => [pattern, between(0, trackLen)]))),
    pearls: shaped({ p: between(0, 6), g: between(0, 6) }),
    dollars: count,
    towelTokens: tokens => eachOf(TOKEN_PATTERNS)(tokens) && (tokens as []).length <= 4,
    penalties: count,
    crabPoints: points,
    spaces: eachOf(tuple(key => isText(key) && /^\d\d?,[0-6]$/.test(key), SPACES)),
    bestTurn: points,
    turnPoints: points,
    firstHalf: orNull(points),
    tiles: tiles => eachOf(towel)(tiles) && between(1, M_COLS + 1)((tiles as []).length),
  })

export function isSave(save: unknown): save is DevaRecord {
  if (!isRecord(save) || !Array.isArray(save.players) || !between(2, 4)(save.players.length)) return false
  const seat = between(0, save.players.length - 1)
  const laid = shaped({ kind: ["place", "spare"], moves: eachOf(tuple(M_PATTERNS)) })
  const running = shaped({
    maxOut: out => out == null || Number.isFinite(out),
    trackLen: [M_TRACK_BASE_LEN, M_TRACK_EXT_LEN],
    frameTokens: shaped({ yellow: between(0, 2), fish: between(0, 2) }),
    areas: eachOf(count, 2),
    first: seat,
    turn: seat,
    over: [false],
    endTriggered: FLAG,
    half: [1, 2],
    halfTime: orNull(eachOf(tuple(seat, points))),
    roundNo: count,
    events: eachOf(
      tuple(
        isText,
        eachOf(arg => isName(arg) || points(arg)),
      ),
    ),
    last: orNull(last => laid(last) || shaped({ kind: ["dollars"] })(last)),
    bag: eachOf(tile),
    market: eachOf(eachOf(orNull(tile), 3), 2),
    players: eachOf(playerOn(save.trackLen as number)),
  })
  return running({ events: [], ...save }) && save.players.every((player, i) => player.seat === i)
}

/** The game that can be continued. A save that is no game is thrown away. */
export function mSaved(): DevaGame | null {
  const save = readStored(M_SAVE_KEY)
  if (isSave(save)) return DevaGame.fromJSON(save)
  removeStored(M_SAVE_KEY)
  return null
}
