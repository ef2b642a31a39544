import type { PkCard } from "../card.ts"
import type { PkLevel } from "../defaults.ts"
import type { HighValue } from "../hands/high.ts"
import type { RankedValue } from "../hands/low.ts"
import type { HandValue } from "../hands/value.ts"
import type { First, Showdown } from "./variant.ts"

export const DEFAULT_CFG = {
  /** "limit", "pot", or anything else for no limit. */
  structure: "limit",
  /** The big blind and the small bet. */
  unit: 20,
  ante: 5,
  chips: 1000,
  hilo: false,
  rebuy: true,
  /** The most bets and raises in a limit round, while more than two are in the hand. */
  raise_cap: 4,
  /** Straights and flushes count against a low hand. */
  low_straights: true,
}
export type Config = typeof DEFAULT_CFG

export const NO_STATS = { hands: 0, vol: 0, raises: 0, calls: 0, folds: 0, checks: 0 }
export type Stats = typeof NO_STATS

export type Phase = "idle" | "play" | "hand_over" | "match_over"

export interface BetRequest {
  kind: "bet"
  p: number
  to_call: number
  can_check: boolean
  can_raise: boolean
  /** The least and the most that the seat's bet may be after a raise. */
  min_to: number
  max_to: number
  pot: number
  chips: number
  bet: number
  cur: number
  round: number
  structure: string
}

export interface SelectRequest {
  kind: "select"
  p: number
  op: string
  cards: PkCard[]
  min: number
  max: number
  ordered: boolean
  zone: "hand" | "offer" | "board"
  /** A text key, and the count that the text names. */
  prompt: string
  n: number
  default?: PkCard[]
  /** Answers that may be given in place of cards. */
  extra?: string[]
  price?: number
  last?: boolean
}

export interface ChoiceRequest {
  kind: "choice"
  p: number
  op: string
  options: string[]
  card: PkCard | null
  price: number
  mode?: "push" | "buy"
}

export type Request = BetRequest | SelectRequest | ChoiceRequest

/** A well-formed answer. The engine takes anything and makes a legal answer of it. */
export type Answer = ["fold" | "call"] | ["raise", number] | PkCard[] | string

export interface EventValues {
  /** A seat. */
  p?: number
  /** A seat, or a card of Fast 10's low pile. */
  b?: number
  n?: number
  k?: number
  d?: number | string
  u?: number
  amt?: number
  to?: number
  what?: string
  mode?: string
  allin?: boolean
  a?: PkCard
  c?: PkCard | null
  new?: PkCard | null
  cs?: PkCard[]
}
export type GameEvent = [key: string, values: EventValues]

export interface BettingRound {
  /** What every seat must match. */
  cur: number
  queue: number[]
  raises: number
  size: number
  /** The size of the last full raise. */
  last: number
  first: First
}

/** What the running step remembers between its requests. */
export interface StepState {
  order?: readonly number[]
  i?: number
  resp?: { pi: number; rs: unknown[] }[]
  carry?: PkCard | null
  offer?: PkCard
  mid?: PkCard[]
}

/** What a seat shows down; which fields it has depends on the kind of showdown. */
export interface Shown {
  hi: HandValue
  low?: number[] | RankedValue | null
  two?: HighValue | null
  badu?: RankedValue
  five?: HighValue
  sp_hi?: number | null
  sp_lo?: number | null
  has_js?: boolean
  has_5s?: boolean
}

export type Award = [seat: number, chips: number, tag: string]

export interface Pot {
  amount: number
  eligible: number[]
  /** Empty when the pot rolls over. */
  awards: Award[]
}

export interface Result {
  /** Everybody else folded. */
  uncontested: boolean
  pots: Pot[]
  shows: Record<number, Shown>
  won: Record<number, number>
  kind?: Showdown
  rolled?: number
}

/** A saved game: the state at the start of its hand, that hand's seed, and the answers since. */
export interface Snapshot {
  vid: string
  n: number
  names: string[]
  ais: boolean[]
  levels: PkLevel[]
  cfg: Config
  seed: number
  hand_no: number
  button: number
  chips: number[]
  buyin: number[]
  hand_seed: number
  journal: unknown[]
  stats: Stats[]
  phase: Phase
  carry?: number
}
