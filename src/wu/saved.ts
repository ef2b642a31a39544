import { between, eachOf, isRecord, shaped } from "../kit/records.ts"
import { gameKey, readStored, removeStored } from "../kit/stored.ts"
import { isName, SEAT_TYPES } from "../table/seats.ts"
import { WU_SKILLS } from "./defaults.ts"
import { WU_KEYS, WU_PER_COLOUR, WU_STEP, WU_TOKENS } from "./pieces.ts"
import { WU_DEFAULTS, type WuRecord, type WuSettings, wholeRecord } from "./record.ts"
import type { WuEvent } from "./rules.ts"

export const WU_SAVE_KEY = gameKey("wu")
const MOST_EVENTS = 2000

export interface WuSave {
  game: Partial<WuRecord>
  events?: WuEvent[]
  settings?: WuSettings
  savedAt?: number
  savedAs?: string
}

export interface WuReplayData {
  settings: Partial<WuSettings>
  events: WuEvent[]
}

const FLAG = [true, false]

/** The fields that the settings and the game's record have in common. */
const RULES = {
  tunnel_cm: between(1, 200),
  daisy_cm: between(1, 200),
  straw_cm: between(1, 200),
  extra_cm: between(0, 50),
  bonus_cm: between(0, 20),
  first_bonus_cm: between(0, 20),
  substitute: ["any", "skip"],
  bet_own: FLAG,
  tie_round: FLAG,
  bonus_for_first: FLAG,
  must_lay_close: FLAG,
}

/** The number of worms that settings from outside tell of, or 0. */
function wormsOf(settings: unknown): number {
  if (!isRecord(settings)) return 0
  const all = { ...WU_DEFAULTS, ...settings }
  if (!between(2, 4)(all.num_players)) return 0
  const sound = shaped({
    ...RULES,
    first_player: between(0, all.num_players - 1),
    player_names: eachOf(isName),
    player_types: eachOf(SEAT_TYPES),
    player_skills: eachOf(WU_SKILLS),
  })
  return sound(all) ? all.num_players : 0
}

function soundEvents(events: unknown, n: number): boolean {
  const seat = between(0, n - 1)
  const bet = shaped({ t: ["bet"], p: seat, which: WU_TOKENS, lane: seat })
  const turn = shaped({ t: ["turn"], p: seat, rolled: WU_KEYS, colour: [null, ...WU_KEYS] })
  return eachOf(event => bet(event) || turn(event))(events) && (events as WuEvent[]).length <= MOST_EVENTS
}

export const isReplayData = (data: unknown): data is WuReplayData =>
  isRecord(data) && wormsOf(data.settings) > 0 && soundEvents(data.events, wormsOf(data.settings))

function soundRecord(record: WuRecord): boolean {
  const { n } = record
  const worm = between(0, n - 1)
  const bets = eachOf(bet => bet === null || worm(bet), n)
  const results = eachOf([null, "won", "lost", "missed"], n)
  const running = shaped({
    ...RULES,
    names: eachOf(isName, 4),
    types: eachOf(SEAT_TYPES, 4),
    skills: eachOf(WU_SKILLS, 4),
    parts: eachOf(eachOf([...WU_KEYS, ...WU_TOKENS, WU_STEP]), n),
    dug: eachOf(between(0, 300), n),
    turn: worm,
    first_seat: worm,
    turns_played: Number.isInteger,
    rolled: [null, ...WU_KEYS],
    daisy_bet: bets,
    straw_bet: bets,
    daisy_result: results,
    straw_result: results,
    daisy_crossed: eachOf(worm),
    straw_crossed: eachOf(worm),
    goal_reached: eachOf(worm),
    finished: [false],
    winners: eachOf(worm, 0),
    log: Array.isArray,
  })
  const used = (key: string) => record.parts.flat().filter(part => part === key).length
  return running(record) && WU_KEYS.every(key => record.supply[key] === WU_PER_COLOUR - used(key))
}

export function isSave(save: unknown): save is WuSave {
  if (!isRecord(save) || !isRecord(save.game) || !between(2, 4)(save.game.n ?? 3)) return false
  // these are reckoned with while the record is completed
  const { turn, first_seat, supply } = save.game
  if ([turn, first_seat, ...Object.values(supply ?? {})].some(one => one && typeof one === "object"))
    return false
  const record = wholeRecord(save.game)
  const fits = save.settings === undefined || wormsOf(save.settings) === record.n
  return fits && soundRecord(record) && soundEvents(save.events ?? [], record.n)
}

/** The game that waits to be carried on. A save that is no game is thrown away. */
export function wuSaved(): WuSave | null {
  const save = readStored(WU_SAVE_KEY)
  if (isSave(save)) return save
  removeStored(WU_SAVE_KEY)
  return null
}
