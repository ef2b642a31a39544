/** What a computer player thinks of a hand. Sums are whole hundredths, since they meet thresholds exactly. */
import { combos, sortBy } from "../../kit/tuples.ts"
import { argmaxBy, type Card, cdiff, chas, SUITS, type Suit, sortCards } from "../cards.ts"
import { cardPoints, estValue, JACK, type SkatKind, skCandidates, skIsTrump, skPower } from "./values.ts"

const KEEP: Record<number, number> = { 14: 10, 10: 7.5, 13: 4, 12: 2.2, 9: 0.6, 8: 0.3, 7: 0.1 }

/** An empty suit's worth in card points. */
const VOID = 8

/** A low value marks a card to put away. */
export function cardKeep(hand: readonly Card[], card: Card, kind: SkatKind, suit: Suit | null): number {
  if (kind === "null") return -skPower(card, kind)
  if (skIsTrump(card, kind, suit)) return 20 + skPower(card, kind)
  const bareTen = card[0] === 10 && hand.filter(other => other[1] === card[1] && other[0] !== JACK).length < 2
  return KEEP[card[0]] - (bareTen ? 4 : 0)
}

/** Points in cards that take no trick are safe when put away, and an empty suit can be ruffed. */
export function choosePress(twelve: readonly Card[], kind: SkatKind, suit: Suit | null): Card[] {
  const cards = sortCards(twelve)
  const plain = kind === "null" ? [] : cards.filter(card => !skIsTrump(card, kind, suit))
  const spare = plain.filter(([rank, of]) => rank !== 14 && (rank !== 10 || !chas(plain, [14, of])))
  const voids = (pair: readonly Card[]) => {
    const left = cdiff(plain, pair)
    return new Set(pair.map(card => card[1]).filter(of => left.every(card => card[1] !== of))).size
  }
  const best = argmaxBy(combos(spare, 2), pair => cardPoints(pair) + VOID * voids(pair))
  return best ?? sortBy(cards, card => cardKeep(twelve, card, kind, suit)).slice(0, 2)
}

function nullRisks(hand: readonly Card[]): number {
  let risks = 0
  for (const suit of SUITS) {
    const cards = sortCards(hand.filter(card => card[1] === suit))
    const first = cards.findIndex((card, i) => card[0] > 7 + 2 * i)
    if (first >= 0) risks += cards.length - first
  }
  return risks
}

function strength(hand: readonly Card[], kind: SkatKind, trump: Suit | null): number {
  if (kind === "null") return 900 - 300 * nullRisks(hand)
  const jacks = hand.filter(card => card[0] === JACK)
  let sum = 0
  for (const [, suit] of jacks) sum += suit === "C" || suit === "S" ? 240 : 190
  for (const suit of SUITS) {
    const ranks = hand.filter(card => card[1] === suit && card[0] !== JACK).map(card => card[0])
    const [ace, ten] = [ranks.includes(14), ranks.includes(10)]
    if (suit === trump) sum += 110 * ranks.length + (ace ? 120 : 0) + (ten ? 80 : 0)
    else if (ace) sum += ten ? 220 : 140
    else if (ten && ranks.length >= 3) sum += 30
  }
  return kind === "grand" ? (sum * 4) / 5 + (jacks.length >= 3 ? 100 : 0) : sum
}

/** About 9 or more means that the game is likely won. */
export const handEst = (hand: readonly Card[], kind: SkatKind, suit: Suit | null): number =>
  strength(hand, kind, suit) / 100

export interface Plan {
  kind: SkatKind
  suit: Suit | null
  press: Card[]
}

export function planGame(twelve: readonly Card[], bid: number): Plan {
  const plans = skCandidates.map(([kind, suit]) => ({ kind, suit, press: choosePress(twelve, kind, suit) }))
  return argmaxBy(plans, ({ kind, suit, press }) => {
    const short = bid - estValue(twelve, kind, suit)
    return strength(cdiff(twelve, press), kind, suit) + (short <= 0 ? 600 : -40 * short)
  })!
}

export function heurMaxbid(hand: readonly Card[]): number {
  const good = skCandidates.filter(([kind, suit]) => handEst(hand, kind, suit) >= (kind === "null" ? 6 : 9))
  return Math.max(0, ...good.map(game => estValue(hand, ...game)))
}
