import { sum } from "../kit/lists.ts"
import { YZ_VARIANTS } from "./variants.ts"

/** At 1 to 6: how many dice show that face. */
type Counts = readonly number[]

export const yzCounts = (dice: readonly number[]): number[] =>
  Array.from({ length: 7 }, (_, face) => dice.filter(die => die === face).length)

export const yzSum = sum

/** Groups of these sizes, each of a face of its own and the highest that will do; 0 unless all are there. */
function groups(counts: Counts, ...sizes: number[]): number {
  const faces = [6, 5, 4, 3, 2, 1]
  let points = 0
  for (const size of sizes) {
    const at = faces.findIndex(face => counts[face] >= size)
    if (at < 0) return 0
    points += size * faces.splice(at, 1)[0]
  }
  return points
}

export const bestOfKind = (counts: Counts, n: number): number => groups(counts, n)
export const bestPairs = (counts: Counts, k: number): number => groups(counts, ...Array<number>(k).fill(2))
export const fullHouseSum = (counts: Counts): number => groups(counts, 3, 2)
export const yzCastle = (counts: Counts): number => groups(counts, 3, 3)
export const yzTower = (counts: Counts): number => groups(counts, 4, 2)

/** Does every face from a to b show? */
export const has = (counts: Counts, a: number, b: number): boolean => !counts.slice(a, b + 1).includes(0)

/** What a Yatzy of so many dice gives. */
export const yatzyPoints = (dice: number): number => (dice === 6 ? 100 : 50)

export const yzYatzyVal = (counts: Counts, dice: readonly number[], n: number, opt: number): number =>
  counts.includes(n, 1) ? yatzyPoints(n) + (opt === 1 ? yzSum(dice) : 0) : 0

/** Lines in card order, each with what it gives. */
type Lines = Record<string, (counts: Counts, dice: readonly number[], opt: number) => number>

const straight = (length: number, from: number[], points: number) => (counts: Counts) =>
  from.some(first => has(counts, first, first + length - 1)) ? points : 0

const NORDIC: Lines = {
  "One Pair": counts => bestOfKind(counts, 2),
  "Two Pairs": counts => bestPairs(counts, 2),
  "Three of a Kind": counts => bestOfKind(counts, 3),
  "Four of a Kind": counts => bestOfKind(counts, 4),
  "Small Straight": straight(5, [1], 15),
  "Big Straight": straight(5, [2], 20),
  "Full House": fullHouseSum,
  Chance: (_, dice) => yzSum(dice),
}

const LOWER: Record<"standard" | "maxi" | "american", Lines> = {
  standard: { ...NORDIC, Yatzy: (counts, dice, opt) => yzYatzyVal(counts, dice, 5, opt) },
  maxi: {
    ...NORDIC,
    "Three Pairs": counts => bestPairs(counts, 3),
    "Five of a Kind": counts => bestOfKind(counts, 5),
    "Full Straight": straight(6, [1], 21),
    Castle: yzCastle,
    Tower: yzTower,
    "Maxi Yatzy": (counts, dice, opt) => yzYatzyVal(counts, dice, 6, opt),
  },
  american: {
    "Three of a Kind": (counts, dice) => bestOfKind(counts, 3) && yzSum(dice),
    "Four of a Kind": (counts, dice) => bestOfKind(counts, 4) && yzSum(dice),
    "Full House": counts => fullHouseSum(counts) && 25,
    "Small Straight": straight(4, [1, 2, 3], 30),
    "Large Straight": straight(5, [1, 2], 40),
    Yahtzee: (counts, dice) => yzYatzyVal(counts, dice, 5, 0),
    Chance: NORDIC.Chance,
  },
}

export const YZ_UPPER = ["Ones", "Twos", "Threes", "Fours", "Fives", "Sixes"]

export const YZ_LOWER = {
  standard: Object.keys(LOWER.standard),
  maxi: Object.keys(LOWER.maxi),
  american: Object.keys(LOWER.american),
}

function familyOf(variant: string): keyof typeof LOWER {
  const { maxi, american } = YZ_VARIANTS[variant]
  return maxi ? "maxi" : american ? "american" : "standard"
}

export const yzLowerOf = (variant: string): string[] => YZ_LOWER[familyOf(variant)]

export const yzCatsOf = (variant: string): string[] => [...YZ_UPPER, ...yzLowerOf(variant)]

/** What the dice would give in every line, in card order. */
export function yzPossible(variant: string, dice: readonly number[], opt: number): Record<string, number> {
  const counts = yzCounts(dice)
  return Object.fromEntries([
    ...YZ_UPPER.map((cat, i) => [cat, (i + 1) * counts[i + 1]]),
    ...Object.entries(LOWER[familyOf(variant)]).map(([cat, points]) => [cat, points(counts, dice, opt)]),
  ])
}
