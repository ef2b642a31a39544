import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import { argmaxBy, argminBy, type Card, CardSet, sumOf } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { ginMeldsOf } from "../gin/melds.ts"
import type { MeldSource } from "../meld/round.ts"
import { type RummyRound, rmCanExtend, rmPoints, rmRank, rmValue } from "./rules.ts"

/** The most valuable meld, of those with one of the required cards. */
export function rmBestMeld(
  cards: readonly Card[],
  required?: CardSet | null,
): [value: number, Card[]] | null {
  const melds = ginMeldsOf(cards)
    .map(places => places.map(i => cards[i]))
    .filter(meld => !required || meld.some(card => required.has(card)))
  const best = argmaxBy(melds, rmPoints)
  return best ? [rmPoints(best), best] : null
}

export function rmAiDraw(round: RummyRound, seat: number, difficulty: Difficulty): MeldSource {
  const { pile, stock, hands } = round
  const best = rmBestMeld([...hands[seat], ...pile], new CardSet(pile))
  if (!best) return "stock"
  if (stock.length === 0) return "pile"
  if (difficulty === "easy") return "stock"
  // against a single opponent a long pile costs more in the hand than it brings
  const greedy = difficulty === "hard" && round.P > 2
  const bearable = greedy ? pile.length <= 10 || rmPoints(pile) >= 40 : pile.length <= 6
  return best[0] >= 30 || (best[0] >= 15 && bearable) ? "pile" : "stock"
}

/**
 * The card with the fewest links to the rest of the hand. A hard computer also thinks of the next seat, which may
 * take the pile or add to the melds.
 */
export function rmAiDiscard(round: RummyRound, seat: number, difficulty: Difficulty): Card {
  const hand = round.hands[seat]
  const [pile, melds] = difficulty === "hard" ? [round.pile, round.melds] : [[], []]
  const link = (a: Card, b: Card) => {
    if (a[0] === b[0]) return a === b ? 0 : 2
    return a[1] === b[1] && Math.abs(rmRank(a) - rmRank(b)) <= 2 ? 1 : 0
  }
  const links = (card: Card) =>
    sumOf(hand.map(other => link(card, other))) +
    sumOf(pile.map(other => link(card, other))) / 2 +
    3 * melds.filter(meld => rmCanExtend(meld.cards, card)).length
  return argminBy(hand, card => [links(card), -rmValue(card)])!
}

function rmAiAct(round: RummyRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  const hand = round.hands[seat]
  const best = rmBestMeld(hand, round.forced)
  if (best && (round.forced || difficulty !== "easy" || rng.random() < 0.6)) {
    round.layMeld(seat, best[1])
    return
  }
  if (!round.forced && round.opened[seat])
    for (const card of sortBy(hand, one => -rmValue(one))) {
      const index = round.melds.findIndex(meld => rmCanExtend(meld.cards, card))
      if (index < 0) continue
      round.extend(seat, index, card)
      return
    }
  round.discardCard(seat, rmAiDiscard(round, seat, difficulty))
}

export function rmAiDecide(round: RummyRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  if (round.need?.[0] === "draw") round.resolveDraw(seat, rmAiDraw(round, seat, difficulty))
  else rmAiAct(round, seat, difficulty, rng)
}
