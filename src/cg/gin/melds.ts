import { combos } from "../../kit/tuples.ts"
import { type Card, chas, SUITS, sumOf } from "../cards.ts"

/** The rank in runs: the ace is low. */
export const ginRank = (card: Card): number => (card[0] === 14 ? 1 : card[0])

export const ginValue = (card: Card): number => Math.min(10, ginRank(card))

/** Every meld in the list, as positions: the sets by rank, then the runs, each with all its parts of three or more. */
export function ginMeldsOf(cards: readonly Card[]): number[][] {
  const melds: number[][] = []
  const byRank: number[][] = Array.from({ length: 15 }, () => [])
  for (const [i, card] of cards.entries()) byRank[ginRank(card)].push(i)
  for (const set of byRank) {
    if (set.length === 4) melds.push(...combos(set, 3))
    if (set.length >= 3) melds.push(set)
  }
  for (const suit of SUITS) {
    const at = byRank.map(set => set.find(i => cards[i][1] === suit) ?? -1)
    for (let low = 1; low <= 11; low++)
      for (let high = low; at[high] >= 0; high++) if (high - low >= 2) melds.push(at.slice(low, high + 1))
  }
  return melds
}

/** A mask holds no more cards. */
const MOST_CARDS = 30

/** The melds that leave the least deadwood. */
export function ginBest(
  cards: readonly Card[],
  val: (card: Card) => number = ginValue,
): [deadwood: number, melds: Card[][], left: Card[]] {
  const all = cards.length > MOST_CARDS ? 0 : 2 ** cards.length - 1
  const melds = ginMeldsOf(cards).map(places => ({ places, bits: sumOf(places.map(i => 1 << i)) }))
  type Choice = { cost: number; meld?: (typeof melds)[number] }
  const known = new Map<number, Choice>([[0, { cost: 0 }]])
  const solve = (mask: number): Choice => {
    let choice = known.get(mask)
    if (choice) return choice
    const first = mask & -mask
    choice = { cost: val(cards[31 - Math.clz32(first)]) + solve(mask ^ first).cost }
    for (const meld of melds) {
      if (!(meld.bits & first) || (meld.bits & mask) !== meld.bits) continue
      const { cost } = solve(mask ^ meld.bits)
      if (cost < choice.cost) choice = { cost, meld }
    }
    known.set(mask, choice)
    return choice
  }
  const chosen: number[][] = []
  for (let mask = all; mask !== 0; ) {
    const { meld } = solve(mask)
    if (meld) chosen.push(meld.places)
    mask ^= meld ? meld.bits : mask & -mask
  }
  const left = cards.filter((_, i) => !chosen.some(places => places.includes(i)))
  return [sumOf(left.map(card => val(card))), chosen.map(places => places.map(i => cards[i])), left]
}

/** Does the card go onto that set or run? */
export function ginFits(meld: readonly Card[], card: Card): boolean {
  if (meld.every(other => other[0] === meld[0][0]))
    return card[0] === meld[0][0] && meld.length < 4 && !chas(meld, card)
  const ranks = meld.map(ginRank)
  const atAnEnd = ginRank(card) === Math.min(...ranks) - 1 || ginRank(card) === Math.max(...ranks) + 1
  return atAnEnd && meld.every(other => other[1] === card[1])
}

/** Lays deadwood off on the melds for as long as a card fits. */
export function ginLayoff(
  deadwood: readonly Card[],
  melds: readonly Card[][],
): [left: Card[], melds: Card[][]] {
  const grown = melds.map(meld => [...meld])
  let left = [...deadwood]
  let before: number
  do {
    before = left.length
    left = left.filter(card => {
      const meld = grown.find(one => ginFits(one, card))
      meld?.push(card)
      return !meld
    })
  } while (left.length < before)
  return [left, grown]
}
