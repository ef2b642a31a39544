import type { PkRng } from "../../kit/rng.ts"
import { argmaxBy, argminBy, type Card, chas } from "../cards.ts"
import { winningPlay } from "../playout.ts"
import { type SkatRound, TRUMPS } from "./rules.ts"
import { cardPoints, SK_POINTS } from "./values.ts"

/** No card that is still out beats it in the suit that it counts as. */
export function skBoss(round: SkatRound, card: Card, hand: readonly Card[]): boolean {
  const [suit, power] = [round.effSuit(card), round.power(card)]
  return !round.deck_cards.cards.some(
    other =>
      round.effSuit(other) === suit &&
      round.power(other) > power &&
      !round.played.has(other) &&
      !chas(hand, other),
  )
}

const isTrump = (round: SkatRound, card: Card) => round.effSuit(card) === TRUMPS

/** Non-trumps first, then by power; always below 1000. */
const weight = (round: SkatRound, card: Card) => (isTrump(round, card) ? 200 : 0) + round.power(card)

const weakest = (round: SkatRound, cards: readonly Card[]) => argminBy(cards, card => weight(round, card))

const strongest = (round: SkatRound, cards: readonly Card[]) => argmaxBy(cards, card => round.power(card))

const cheapest = (round: SkatRound, cards: readonly Card[]) =>
  argminBy(cards, card => 1000 * SK_POINTS[card[0]] + weight(round, card))!

function nullCard(round: SkatRound, seat: number, legal: Card[]): Card {
  if (seat !== round.declarer || round.trick_plays.length === 0) return weakest(round, legal)!
  const [, best] = winningPlay(round)
  const under = legal.filter(card => card[1] === best[1] && card[0] < best[0])
  return strongest(round, under) ?? weakest(round, legal)!
}

function lead(round: SkatRound, seat: number, hand: Card[]): Card {
  const declares = seat === round.declarer
  const trumps = hand.filter(card => isTrump(round, card))
  const plain = hand.filter(card => !isTrump(round, card))
  const trumpOut = (card: Card) => isTrump(round, card) && !round.played.has(card) && !chas(hand, card)
  if (declares && trumps.length >= 4 && round.deck_cards.cards.some(trumpOut))
    return strongest(round, trumps)!
  const bosses = plain.filter(card => skBoss(round, card, hand))
  if (bosses.length > 0) return argmaxBy(bosses, card => SK_POINTS[card[0]])!
  if (declares && trumps.length > 0) return strongest(round, trumps)!
  return cheapest(round, plain.length > 0 ? plain : trumps)
}

function follow(round: SkatRound, seat: number, legal: Card[]): Card {
  const hand = round.hands[seat]
  const [holder, best] = winningPlay(round)
  const third = round.trick_plays.length === 2
  const defends = seat !== round.declarer
  const onTable = cardPoints(round.trick_plays.map(play => play[1]))
  const winner = weakest(
    round,
    legal.filter(card => round.beats(card, best)),
  )
  if (defends && holder !== round.declarer) {
    if (third || skBoss(round, best, hand)) {
      const plain = legal.filter(card => !isTrump(round, card))
      return argmaxBy(plain, card => 1000 * SK_POINTS[card[0]] - round.power(card)) ?? weakest(round, legal)!
    }
    return winner && onTable >= 10 ? winner : cheapest(round, legal)
  }
  if (!winner || (defends && !third && onTable === 0 && !skBoss(round, winner, hand)))
    return cheapest(round, legal)
  return winner
}

/** The quick player, who also plays every seat of a playout. */
export function skPolicy(round: SkatRound, seat: number, _rng?: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (round.kind === "null") return nullCard(round, seat, legal)
  return round.trick_plays.length === 0 ? lead(round, seat, legal) : follow(round, seat, legal)
}
