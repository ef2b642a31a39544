import type { Suit } from "../cards.ts"

export const TRIO_ORDER = ["tribello", "trebello", "358", "tremans", "tremans751"] as const
export type Variant = (typeof TRIO_ORDER)[number]

export type Game751 = "notrump" | "nullo" | Suit
export const TRIO_GAMES_751: readonly Game751[] = ["notrump", "nullo", "S", "H", "D", "C"]

export type Scoring =
  "diff" | "diff_abs" | "trebello" | "tremans_plus" | "tremans_minus" | "s751_take" | "s751_nullo"

/** What makes one deal of a quota game. */
export interface TrioDealSpec {
  hand_size: number
  trump_rule: "none" | "flip" | "dealer_choice" | "kitty" | "forehand_game"
  trump: null
  /** By seat; null where the scoring says the quota. */
  targets: (number | null)[]
  direction: "max" | "min" | "target"
  buy_mode: "none" | "talon_costed" | "talon_free" | "blind_full_swap" | "kitty"
  scoring: Scoring
  leader: number
  label: number
}

export const TREBELLO_QUOTA = 4

/** Forehand, second hand, dealer. */
type ByRole = readonly [number, number, number]

const SCORING_QUOTAS: Partial<Record<Scoring, ByRole>> = {
  tremans_plus: [6, 5, 2],
  tremans_minus: [2, 5, 6],
  s751_take: [7, 5, 1],
  s751_nullo: [1, 5, 7],
}

const roleOf = (seat: number, dealer: number) => (seat + 2 - dealer) % 3

/** Null in Trebello, which is played to a score. */
export const trioNumDeals = (variant: Variant, setting: number | string = 3): number | null =>
  ({
    tribello: 4,
    trebello: null,
    358: Math.max(3, Number.parseInt(String(setting), 10) || 0),
    tremans: 9,
    tremans751: 18,
  })[variant]

type Deal = Partial<TrioDealSpec> & { quotas?: ByRole }

const TRIBELLO: Deal[] = [
  { quotas: [4, 3, 6], trump_rule: "flip" },
  { quotas: [4, 3, 6], trump_rule: "dealer_choice" },
  { quotas: [4, 3, 6] },
  { quotas: [4, 6, 3], direction: "min", scoring: "diff_abs" },
]

/** Three deals of each. */
const TREMANS: Deal[] = [
  { scoring: "tremans_plus" },
  { scoring: "tremans_minus", direction: "min" },
  { scoring: "tremans_plus", trump_rule: "flip" },
]

const DEALS: Record<Variant, (index: number) => Deal> = {
  tribello: index => ({ buy_mode: "talon_costed", ...TRIBELLO[Math.min(index, 3)] }),
  trebello: () => ({
    quotas: [4, 4, 4],
    trump_rule: "flip",
    buy_mode: "blind_full_swap",
    scoring: "trebello",
  }),
  358: () => ({
    hand_size: 16,
    quotas: [5, 3, 8],
    direction: "target",
    trump_rule: "kitty",
    buy_mode: "kitty",
  }),
  tremans: index => ({ buy_mode: "talon_free", ...TREMANS[Math.min(Math.floor(index / 3), 2)] }),
  tremans751: () => ({ trump_rule: "forehand_game", buy_mode: "talon_free", scoring: "s751_take" }),
}

export function trioSpec(variant: Variant, dealIndex: number, dealer: number): TrioDealSpec {
  const { quotas, ...deal } = DEALS[variant](dealIndex)
  return {
    hand_size: 13,
    trump_rule: "none",
    trump: null,
    targets: [0, 1, 2].map(seat => quotas?.[roleOf(seat, dealer)] ?? null),
    direction: "max",
    buy_mode: "none",
    scoring: "diff",
    leader: (dealer + 1) % 3,
    label: dealIndex + 1,
    ...deal,
  }
}

/** The tricks at which a seat breaks even. */
export const trioQuota = (spec: TrioDealSpec, seat: number, dealer: number): number | null =>
  SCORING_QUOTAS[spec.scoring]?.[roleOf(seat, dealer)] ?? spec.targets[seat]

/** Every trick costs a point. */
export const shunsTricks = ({ scoring }: TrioDealSpec): boolean =>
  scoring === "tremans_minus" || scoring === "s751_nullo"

/** A deal's points by seat, before the price of exchanged cards. */
export const trioScore = (spec: TrioDealSpec, tricks: readonly number[], dealer: number): number[] =>
  tricks.map((taken, seat) => {
    const quota = trioQuota(spec, seat, dealer) ?? taken
    if (spec.scoring === "diff_abs") return Math.min(taken - quota, quota - taken)
    return shunsTricks(spec) ? quota - taken : taken - quota
  })
