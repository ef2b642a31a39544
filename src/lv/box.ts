/** What is in the game's box, and the settings that tell which of it is used. */
import { PlainSource } from "../journal/source.ts"
import { clamp } from "../kit/numbers.ts"
import type { Level, SeatType } from "../table/seats.ts"
import type { LvKind } from "./casino.ts"
import type { LvTie } from "./defaults.ts"
import { moneyOf } from "./money.ts"

export const LV_CASINOS = 6
export const LV_SLOT_INDEX = 6
export const LV_DICE_EACH = 8
export const LV_WHITE_TOTAL = 8
export const LV_ROUNDS = 4
export const LV_MIN_CASINO = 50
/** So many notes of such a value. */
export const LV_NOTE_SPREAD = [6, 8, 8, 6, 6, 5, 5, 5, 5].map((count, i) => [count, 10 * (i + 1)])
export const LV_WHITE_EACH: Record<number, number> = { 2: 4, 3: 2, 4: 2, 5: 0 }
export const LV_WHITE_EACH_5 = 2
export const LV_NOTES_100K = 5
export const LV_RAINBOWS = 6
export const LV_RAINBOW = -40
export const LV_MIN_BY_PLAYERS: Record<number, number> = { 2: 30, 3: 40, 4: 50, 5: 60 }
export const LV_BIG_EACH = 1
export const LV_BOUNCERS_EACH = 2
export const LV_BONUS_CARDS = [30, 30, 40, 40, 50, 50, 60, 60, 70, 70]
export const LV_BONUS_EACH = 2
export const LV_BONUS_DIE_MAX = 6
export const LV_BONUS_STEP = 50
export const LV_MAX_SEATS = 5
export { LEVELS as LV_SKILLS } from "../table/seats.ts"
export const LV_SEAT_COLOURS = ["red", "blue", "green", "yellow", "purple"]
export const LV_EXPANSION_KEYS = [
  "exp_slot",
  "exp_100k",
  "exp_rainbow",
  "exp_minmoney",
  "exp_big",
  "exp_bouncer",
  "exp_bonus",
  "exp_white5",
  "exp_action",
  "exp_joker",
] as const
export const LV_ACTION_CARDS = [
  "win_tie",
  "reroll",
  "take_back",
  "skip",
  "doubles",
  "all_in",
  "two_casinos",
  "early_score",
  "three_notes",
  "exchange",
] as const
export const LV_JOKER = "joker"
export const LV_ACTION_EACH = 2
export const FACES = [1, 2, 3, 4, 5, 6]

export type LvCard = (typeof LV_ACTION_CARDS)[number] | typeof LV_JOKER
export type LvExpansions = Record<(typeof LV_EXPANSION_KEYS)[number], boolean>

export interface LvSettings extends Partial<LvExpansions> {
  num_players?: number | string
  player_names?: string[]
  player_types?: SeatType[]
  player_skills?: Level[]
  white_dice?: boolean
  tie_rule?: LvTie
}

/** The order in which the engine draws is part of every saved game. */
export interface LvSource extends Pick<PlainSource, "randrange" | "randint" | "uniform"> {
  shuffle<T>(list: T[]): unknown
}

export const lvRng = new PlainSource()

export function lvClamp(value: unknown, low: number, high: number, fallback: number): number {
  const number = Number.parseInt(String(value), 10)
  return Number.isNaN(number) ? fallback : clamp(number, low, high)
}

export const lvBuildDeck = (with100k: boolean, rainbows: boolean): number[] =>
  [...LV_NOTE_SPREAD, [with100k ? LV_NOTES_100K : 0, 100], [rainbows ? LV_RAINBOWS : 0, LV_RAINBOW]].flatMap(
    ([count, note]) => Array(count).fill(note),
  )

/** By kind, in the order in which dice are rolled: a player's field that counts them. */
export const HAND = {
  n: "diceLeft",
  b: "bigLeft",
  x: "bounceLeft",
  w: "whiteLeft",
} as const satisfies Record<LvKind, string>

export class LvPlayer {
  diceLeft = 0
  bigLeft = 0
  bounceLeft = 0
  whiteLeft = 0
  /** The notes held, in the order taken. */
  money: number[] = []
  roundMoney: number[] = []
  roundNotes: number[] = []
  bonusCards: number[] = []
  bonusDie = 1
  bonusMoney = 0
  actionCards: LvCard[] = []
  winTieOn = false
  /** The laid Early payout card: its casino, and the turn in which it was laid. */
  early: { idx: number; turn: number } | null = null

  constructor(
    readonly index: number,
    public name: string,
    readonly kind: SeatType,
    public skill: Level,
    readonly colour: string,
  ) {}

  total(): number {
    return moneyOf(this.money) + this.bonusMoney
  }
  ownInHand(): number {
    return this.diceLeft + this.bigLeft + this.bounceLeft
  }
  diceInHand(): number {
    return this.ownInHand() + this.whiteLeft
  }
}
