import type { SeatType } from "../table/seats.ts"
import type { WuSkill } from "./defaults.ts"
import { WU_KEYS } from "./pieces.ts"

export const WU_DEFAULTS = {
  num_players: 3,
  player_names: ["", "", "", ""],
  player_types: ["human", "computer", "computer", "computer"],
  player_skills: ["clever", "clever", "clever", "clever"],
  /** Any other number than a seat's has one drawn. */
  first_player: 0,
  tunnel_cm: 42,
  daisy_cm: 14,
  straw_cm: 28,
  variant_edge: false,
  extra_cm: 8,
  bonus_cm: 3,
  /** When the rolled colour is used up: "any" takes another, "skip" loses the turn. */
  substitute: "any",
  bet_own: true,
  place_after_roll: false,
  /** All who arrive in the same round count as first. */
  tie_round: true,
  bonus_for_first: false,
  first_bonus_cm: 1,
  must_lay_close: true,
}

export type WuSettings = typeof WU_DEFAULTS

/** A number, or a seat, a worm, a colour or a list of worms, which the screens put into words. */
export type WuLogArg = number | { k: "p" | "w"; v: number } | { k: "c"; v: string } | { k: "wl"; v: number[] }
export type WuLogEntry = [key: string, args: WuLogArg[]]
type WuResult = "won" | "lost" | "missed" | null

const times = <T>(n: number, value: T): T[] => Array.from({ length: n }, () => structuredClone(value))

/** All that is saved of a game, in the order of the record, with what a missing field reads as. */
export class WuRecord {
  v = 2
  n = 3
  names = times(4, "")
  types = times<SeatType>(4, "human")
  skills = times<WuSkill>(4, "clever")
  tunnel_cm = 42
  variant = false
  extra_cm = 8
  daisy_cm = 14
  straw_cm = 28
  bonus_cm = 3
  substitute = "any"
  bet_own = true
  place_after_roll = false
  tie_round = true
  bonus_for_first = false
  first_bonus_cm = 1
  must_lay_close = true
  supply: Record<string, number> = {}
  /** By worm, oldest first. */
  parts: string[][] = []
  dug: number[] = []
  turn = 0
  first_seat = 0
  turns_played = 0
  rolled: string | null = null
  pushed_this_turn = false
  daisy_bet: (number | null)[] = []
  straw_bet: (number | null)[] = []
  daisy_result: WuResult[] = []
  straw_result: WuResult[] = []
  /** The worms that reached the slot before its token was settled. */
  daisy_crossed: number[] = []
  straw_crossed: number[] = []
  goal_reached: number[] = []
  daisy_done = false
  straw_done = false
  finished = false
  winners: number[] = []
  win_reason = "compost"
  log: WuLogEntry[] = []
}

/** A whole record that shares nothing with the given one. */
export function wholeRecord(given: Partial<WuRecord>): WuRecord {
  const n = given.n ?? 3
  const blank = { ...new WuRecord(), parts: times(n, []), dug: times(n, 0) }
  for (const list of ["daisy_bet", "straw_bet", "daisy_result", "straw_result"] as const)
    blank[list] = times(n, null)
  const fields = Object.entries(blank).map(([key, standard]) => [
    key,
    given[key as keyof WuRecord] ?? standard,
  ])
  const record: WuRecord = structuredClone(Object.fromEntries(fields))
  record.v = blank.v
  record.substitute ||= "any"
  record.supply = Object.fromEntries(WU_KEYS.map(key => [key, Math.trunc(record.supply[key]) || 0]))
  record.turn %= n
  record.first_seat %= n
  return record
}
