import type { PkRng } from "../../kit/rng.ts"
import { argminBy, type Card, cdiff } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { ginBest, ginRank, ginValue } from "./melds.ts"
import { type GinRound, type GinSource, KNOCK_LIMIT } from "./rules.ts"

/** The least deadwood after taking the discard pile's top card and discarding another. */
export function bestAfterTake(round: GinRound, seat: number): number {
  const hand = round.hands[seat]
  const top = round.discard.at(-1)!
  return Math.min(...hand.map(card => ginBest([...cdiff(hand, [card]), top])[0]))
}

const gainOfTop = (round: GinRound, seat: number) =>
  ginBest(round.hands[seat])[0] - bestAfterTake(round, seat)

export const ginAiOffer = (round: GinRound, seat: number, _difficulty?: Difficulty, _rng?: PkRng): boolean =>
  gainOfTop(round, seat) > 1

export function ginAiDraw(round: GinRound, seat: number, difficulty: Difficulty, rng: PkRng): GinSource {
  if (difficulty === "easy") return rng.random() < 0.3 ? "discard" : "stock"
  return gainOfTop(round, seat) > 1 ? "discard" : "stock"
}

const goesWith = (a: Card, b: Card) =>
  a[0] === b[0] || (a[1] === b[1] && Math.abs(ginRank(a) - ginRank(b)) <= 2)

export function ginChooseDiscard(
  round: GinRound,
  seat: number,
  difficulty: Difficulty,
  _rng?: PkRng,
): [Card, knock: boolean] {
  const hand = round.hands[seat]
  const choices = hand
    .filter(card => !round.justTook(card))
    .map(card => ({ card, deadwood: round.deadwoodIfDiscard(seat, card) }))
  const { card, deadwood } = argminBy(choices, one => [one.deadwood, -ginValue(one.card)])!
  if (difficulty !== "hard") return [card, deadwood <= (round.stock.length <= 8 ? KNOCK_LIMIT : 6)]
  if (deadwood <= KNOCK_LIMIT) return [card, true]
  // a card may still help this hand, or the one that took others like it
  const wanted = [...hand, ...round.taken[1 - seat]]
  const use = (one: Card) => 1.5 * wanted.filter(other => goesWith(one, other)).length
  const thrown = argminBy(choices, one => [one.deadwood + use(one.card), -ginValue(one.card)])!
  return [thrown.card, false]
}

export function ginAiDecide(round: GinRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  const kind = round.need?.[0]
  if (kind === "offer") round.resolveOffer(seat, ginAiOffer(round, seat))
  else if (kind === "draw") round.resolveDraw(seat, ginAiDraw(round, seat, difficulty, rng))
  else round.resolveDiscard(seat, ...ginChooseDiscard(round, seat, difficulty))
}
