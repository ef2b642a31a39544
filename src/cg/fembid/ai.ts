import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import { argmaxBy, argminBy, beats, type Card, type Suit } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { bossCards, copyInWorld, playOut, rolloutChoose, sampleHands, winningPlay } from "../playout.ts"
import { type Bid, FB_MIN_BID, FB_SUIT_ORDER, FB_TRICK_POINTS, type FemBidRound, fbIsJoker } from "./rules.ts"

/** Deals played out for each suit, and the share of them in which a bid must be made. */
const BIDDING: Record<Difficulty, readonly [samples: number, least: number]> = {
  easy: [2, 0.8],
  normal: [5, 0.7],
  hard: [16, 0.6],
}

export const fbBeats = (card: Card, best: Card, trump: Suit | null): boolean =>
  !fbIsJoker(best) && (fbIsJoker(card) || beats(card, best, trump))

/** Orders cards by what they cost: side cards, trumps, the joker. */
export const fbLow = (card: Card, trump: Suit | null): number[] => [
  fbIsJoker(card) ? 2 : card[1] === trump ? 1 : 0,
  card[0],
]

/** The quick player, who also plays every seat of a playout. */
export function fbPolicy(round: FemBidRound, seat: number, _rng?: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  const { trump } = round
  const cheapest = (cards: readonly Card[]) => argminBy(cards, card => fbLow(card, trump))
  if (round.trick_plays.length > 0) {
    const [, best] = winningPlay(round)
    return cheapest(legal.filter(card => fbBeats(card, best, trump))) ?? cheapest(legal)!
  }
  const bosses = bossCards(round, legal).filter(card => !fbIsJoker(card))
  const boss = argmaxBy(bosses, card => card[0] + (card[1] === trump ? 0 : 20))
  return boss ?? (legal.length <= 3 ? legal.find(fbIsJoker) : undefined) ?? cheapest(legal)!
}

/** The seat's tricks as declarer with that trump, in so many random deals of the unseen cards. */
export function fbTricksSamples(
  round: FemBidRound,
  seat: number,
  suit: Suit,
  rng: PkRng,
  samples: number,
): number[] {
  return range(0, samples).map(() => {
    const copy = copyInWorld(round, sampleHands(round, seat, rng))
    copy.declare(seat, [FB_MIN_BID, suit])
    copy.firstLead()
    return playOut(copy, fbPolicy, rng, 300).tricks_won[seat]
  })
}

/** The bid that promises the most points; none is a pass. */
export function fbAiBid(round: FemBidRound, seat: number, difficulty: Difficulty, rng: PkRng): Bid | null {
  const legal = round.legalBids(seat)
  if (legal.length === 0) return null
  const [samples, least] = BIDDING[difficulty]
  const tricks = new Map(FB_SUIT_ORDER.map(suit => [suit, fbTricksSamples(round, seat, suit, rng, samples)]))
  let best: Bid | null = null
  let most = 0
  for (const bid of legal) {
    const share = tricks.get(bid[1])!.filter(taken => taken >= bid[0]).length / samples
    const value = (2 * share - 1) * FB_TRICK_POINTS * bid[0]
    if (share < least || value <= most + 1e-9) continue
    best = bid
    most = value
  }
  return best
}

export function fbAiDiscard(
  round: FemBidRound,
  seat: number,
  _difficulty?: Difficulty,
  _rng?: PkRng,
): Card[] {
  const worth = (card: Card) =>
    fbIsJoker(card) ? 100 : card[0] + (card[1] === round.trump ? 20 : card[0] >= 13 ? 4 : 0)
  return sortBy(round.hands[seat], worth).slice(0, round.talon.length)
}

export function fbAiPlay(round: FemBidRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < 0.3) return rng.choice(legal)
  if (difficulty !== "hard") return fbPolicy(round, seat, rng)
  const worlds = round.total_tricks - round.tricks_played > 5 ? 20 : 40
  return rolloutChoose(round, seat, rng, legal, fbPolicy, copy => copy.delta[seat], worlds, 0.5)
}

export function fbAiDecide(round: FemBidRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  const kind = round.need?.[0]
  if (kind === "bid") round.resolveBid(seat, fbAiBid(round, seat, difficulty, rng))
  else if (kind === "discard") round.resolveDiscard(seat, fbAiDiscard(round, seat, difficulty, rng))
  else round.play(seat, fbAiPlay(round, seat, difficulty, rng))
}
