import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import {
  argmaxBy,
  argminBy,
  type Card,
  ceq,
  chas,
  highest,
  JD,
  lowest,
  QS,
  type Suit,
  sumOf,
} from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import {
  bossCards,
  copyInWorld,
  playOut,
  rolloutChoose,
  sampleHands,
  type World,
  winningPlay,
} from "../playout.ts"
import { type HeartsRound, hrCardPoints, isPointCard, PASSED } from "./rules.ts"

const PASS_NOISE: Record<Difficulty, number> = { easy: 10, normal: 3, hard: 0 }
const HIGH_HEART_DANGER: Record<number, number> = { 14: 62, 13: 58, 12: 55, 11: 45, 10: 38 }
const MOON_TRIALS = 14

const ofSuit = (cards: readonly Card[], suit: Suit | null) => cards.filter(card => card[1] === suit)

/** The number of hearts, and of those from the jack up. */
export function hrPower(hand: readonly Card[]): [hearts: number, high: number] {
  const hearts = ofSuit(hand, "H")
  return [hearts.length, hearts.filter(card => card[0] >= 11).length]
}

/** Are the hearts strong enough to think of the moon? */
function moonGate(hand: readonly Card[]): boolean {
  const [hearts, high] = hrPower(hand)
  return (hearts >= 5 && high >= 3) || hearts >= 7
}

const mastersSpades = (hand: readonly Card[]) => chas(hand, QS) || chas(hand, [14, "S"])

/** How much the card may cost if it is kept. */
function danger(card: Card, hand: readonly Card[]): number {
  const [rank, suit] = card
  const same = ofSuit(hand, suit)
  if (ceq(card, QS)) return same.length <= 5 && same.filter(other => other[0] < 12).length < 3 ? 100 : 35
  if (suit === "S" && rank > 12) return chas(hand, QS) ? 50 : 75
  if (suit === "H") return HIGH_HEART_DANGER[rank] ?? 8 + rank
  const shortness = same.length <= 2 ? (3 - same.length) * 10 : same.length >= 5 ? -5 : 0
  return (rank >= 11 ? 2 * rank : rank) + shortness
}

export function hrAiPass(rnd: HeartsRound, player: number, difficulty: Difficulty, rng: PkRng): Card[] {
  const hand = rnd.hands[player]
  // low hearts go only when there aren't three other cards
  if (difficulty !== "easy" && moonGate(hand) && mastersSpades(hand))
    return sortBy(hand, card => [card[1] === "H", card[0]]).slice(0, PASSED)
  const noise = PASS_NOISE[difficulty]
  return sortBy(hand, card => danger(card, hand) + rng.uniform(-noise, noise), true).slice(0, PASSED)
}

/** The cards the seat passed lie with the seat that got them. */
function knownCards(rnd: HeartsRound, seat: number): World | null {
  const target = rnd.pass_target[seat]
  return target === null ? null : { [target]: rnd.passed_to[seat] }
}

/** Decides, once and during the first trick, whether the seat tries to take every point. */
export function hrMaybeShoot(rnd: HeartsRound, player: number, difficulty: Difficulty, rng: PkRng): void {
  if (difficulty === "easy" || rnd.tricks_played > 0 || rnd.shoot_checked.has(player)) return
  rnd.shoot_checked.add(player)
  const hand = rnd.hands[player]
  if (!moonGate(hand)) return
  if (difficulty === "normal") {
    rnd.shoot[player] = mastersSpades(hand)
    return
  }
  let moons = 0
  for (let trial = 0; trial < MOON_TRIALS; trial++) {
    const copy = copyInWorld(rnd, sampleHands(rnd, player, rng, knownCards(rnd, player)))
    copy.shoot[player] = true
    if (playOut(copy, hrPolicy, rng).moon === player) moons++
  }
  rnd.shoot[player] = moons >= 0.55 * MOON_TRIALS
}

/** Another seat that seems on its way to the moon. */
export function hrThreat(rnd: HeartsRound, p: number): number | null {
  if (rnd.point_seats.size !== 1 || rnd.tricks_played < 3) return null
  const [other] = rnd.point_seats
  return other !== p && rnd.base[other] >= 4 ? other : null
}

const queenIsOut = (rnd: HeartsRound, hand: readonly Card[]) => !rnd.played.has(QS) && !chas(hand, QS)

/** The safest lead. */
export function hrLead(rnd: HeartsRound, p: number, legal: readonly Card[]): Card {
  const hand = rnd.hands[p]
  const spades = ofSuit(hand, "S")
  let spadeRisk = 0
  if (chas(spades, QS)) spadeRisk = spades.length < 5 ? 12 : 0
  else if (queenIsOut(rnd, hand)) spadeRisk = spades.some(card => card[0] > 12) ? 3 : -4
  return argminBy(legal, ([rank, suit]) => {
    const exposed = rank >= 10 && rnd.void.some((suits, seat) => seat !== p && suits.has(suit))
    return rank + (suit === "H" ? 4 : suit === "S" ? spadeRisk : 0) + (exposed ? 6 : 0)
  })!
}

function follow(rnd: HeartsRound, p: number, legal: readonly Card[]): Card {
  const plays = rnd.trick_plays
  const top = winningPlay(rnd)[1][0]
  const lowestWinner = lowest(legal.filter(card => card[0] > top))
  if (rnd.shoot[p]) return lowestWinner ?? lowest(legal)!
  if (lowestWinner && hrThreat(rnd, p) !== null && plays.some(([, card]) => card[1] === "H"))
    return lowestWinner
  const duckers = legal.filter(card => card[0] < top)
  if (duckers.length > 0) return duckers.find(card => ceq(card, QS)) ?? highest(duckers)!
  // at least two cards are legal, so one is left
  const others = legal.filter(card => !ceq(card, QS))
  const harmless =
    plays.length === rnd.P - 1 && sumOf(plays.map(([, card]) => hrCardPoints(card, rnd.jd))) <= 0
  return harmless ? highest(others)! : lowest(others)!
}

function discard(rnd: HeartsRound, p: number, legal: readonly Card[]): Card {
  if (rnd.shoot[p]) return lowest(legal.filter(card => !isPointCard(card))) ?? lowest(legal)!
  const hand = rnd.hands[p]
  const lengths = { S: 0, H: 0, C: 0, D: 0, X: 0 }
  for (const card of hand) lengths[card[1]]++
  return argmaxBy(legal, card => {
    const [rank, suit] = card
    if (ceq(card, QS)) return 100
    if (suit === "H") return 50 + rank
    if (rnd.jd && ceq(card, JD)) return -100
    const catchesQueen = suit === "S" && rank > 12 && queenIsOut(rnd, hand)
    return rank + (6 - lengths[suit]) * 1.5 + (catchesQueen ? 25 : 0)
  })!
}

/** The quick player, who also plays every seat of a playout. */
export function hrPolicy(rnd: HeartsRound, p: number, _rng?: PkRng): Card {
  const legal = rnd.legalFor(p)
  if (legal.length === 1) return legal[0]
  if (rnd.shoot[p] && [...rnd.point_seats].some(seat => seat !== p)) rnd.shoot[p] = false
  if (rnd.trick_plays.length > 0) return (legal[0][1] === rnd.led_suit ? follow : discard)(rnd, p, legal)
  return rnd.shoot[p] ? (highest(bossCards(rnd, legal)) ?? highest(legal)!) : hrLead(rnd, p, legal)
}

export function hrEval({ round_points, P }: HeartsRound, seat: number): number {
  const own = round_points[seat]
  return -own + (0.3 * (sumOf(round_points) - own)) / (P - 1)
}

export function hrAiPlay(rnd: HeartsRound, player: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = rnd.legalFor(player)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < 0.35) return rng.choice(legal)
  hrMaybeShoot(rnd, player, difficulty, rng)
  if (difficulty !== "hard") return hrPolicy(rnd, player, rng)
  const worlds = rnd.total_tricks - rnd.tricks_played > 5 ? 40 : 80
  return rolloutChoose(rnd, player, rng, legal, hrPolicy, hrEval, worlds, 0.45, knownCards(rnd, player))
}
