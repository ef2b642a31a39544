import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import { argmaxBy, argminBy, type Card, cdiff } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { CANASTA_SIZE, cnBlack3, cnMeldOk, cnNaturals, cnPoints, cnValue, cnWild } from "./melds.ts"
import { type CanastaRound, CnAssert } from "./rules.ts"

/** Hand cards, each group with the rank of the meld it is meant for. */
export type CnPlan = [cards: Card[], rank: number][]

/** The cards that can start a meld, by rank. */
export function cnGroups(hand: readonly Card[]): Map<number, Card[]> {
  const groups = new Map<number, Card[]>()
  for (const card of cnNaturals(hand))
    if (card[0] !== 3) groups.set(card[0], [...(groups.get(card[0]) ?? []), card])
  return groups
}

export function cnAiDraw(
  round: CanastaRound,
  seat: number,
  difficulty: Difficulty,
  _rng?: PkRng,
): ["stock"] | ["pile", Card[]] {
  const { pile, stock, frozen } = round
  // with one card left and no right to go out the deal would be over for everybody
  const plays = (cards: Card[]) =>
    round.handRuleOk(seat, round.hands[seat].length - cards.length + pile.length - 1)
  const options = round.pileOptions(seat).filter(cards => stock.length === 0 || plays(cards))
  if (options.length === 0) return ["stock"]
  if (difficulty === "easy") return stock.length > 0 ? ["stock"] : ["pile", options[0]]
  const tooSmall = frozen && pile.length < 4 && difficulty !== "hard"
  const worth = !tooSmall && (pile.length >= 3 || !!round.meldOf(seat, pile.at(-1)![0]))
  return worth || stock.length === 0 ? ["pile", argmaxBy(options, cards => cards.length)!] : ["stock"]
}

export function cnPlanMelds(round: CanastaRound, seat: number, difficulty: Difficulty): CnPlan {
  const hand = round.hands[seat]
  const side = round.side(seat)
  const groups = cnGroups(hand)
  const wild = hand.filter(cnWild)
  const plan: CnPlan = []
  for (const [rank, meld] of round.melds[side]) {
    const naturals = groups.get(rank)
    const missing = Math.max(0, CANASTA_SIZE - meld.length)
    const filling = wild.slice(0, difficulty === "easy" ? 1 : missing)
    const completes = missing > 0 && filling.length === missing && cnMeldOk([...meld, ...filling])
    if (naturals) plan.push([naturals, rank])
    else if (completes && round.canastas(side) < 8) plan.push([wild.splice(0, missing), rank])
  }
  // a hand spent on new melds could neither take the pile nor ever go out
  const keepsHand = difficulty !== "easy" && round.opened[side] && !round.canGoOut(seat)
  for (const [rank, cards] of sortBy([...groups], group => -group[1].length)) {
    if (keepsHand || round.meldOf(seat, rank)) continue
    if (cards.length >= 3) plan.push([cards, rank])
    else if (cards.length === 2 && wild.length > 0 && difficulty !== "easy")
      plan.push([[...cards, wild.shift()!], rank])
  }
  const planned = () => plan.flatMap(([cards]) => cards)
  while (plan.length > 0 && !round.handRuleOk(seat, hand.length - planned().length)) plan.pop()
  return cnPoints(planned()) < round.openingNeed(seat) ? [] : plan
}

export function cnChooseDiscard(round: CanastaRound, seat: number, difficulty: Difficulty): Card {
  const hand = round.hands[seat]
  const groups = cnGroups(hand)
  const others = difficulty === "hard" ? round.melds.filter((_, side) => side !== round.side(seat)) : []
  const keep = (card: Card) =>
    (cnWild(card) ? 100 : 0) +
    (round.meldOf(seat, card[0]) ? 50 : 0) +
    12 * ((groups.get(card[0])?.length ?? 1) - 1) -
    (cnBlack3(card) ? 8 : 0) +
    (others.some(melds => melds.has(card[0])) ? 18 : 0) +
    0.15 * cnValue(card)
  return argminBy(hand, keep)!
}

function accepted(action: () => void): boolean {
  try {
    action()
    return true
  } catch (error) {
    if (error instanceof CnAssert) return false
    throw error
  }
}

export function cnAiAct(round: CanastaRound, seat: number, difficulty: Difficulty, _rng?: PkRng): void {
  const plan = cnPlanMelds(round, seat, difficulty)
  if (plan.length > 0) {
    const groups = plan.map(([cards]) => cards)
    const opened = round.opened[round.side(seat)]
    if (accepted(() => (opened ? round.layMeld(seat, ...plan[0]) : round.layMelds(seat, groups)))) return
    round.undoPending(seat)
  }
  const chosen = cnChooseDiscard(round, seat, difficulty)
  const cards = [chosen, ...cdiff(round.hands[seat], [chosen])]
  if (!cards.some(card => accepted(() => round.discardCard(seat, card)))) round.giveUp()
}

/** Canasta's computer players leave nothing to chance. */
export function cnAiDecide(round: CanastaRound, seat: number, difficulty: Difficulty, _rng?: PkRng): void {
  if (round.need?.[0] !== "draw") cnAiAct(round, seat, difficulty)
  else {
    const [source, cards] = cnAiDraw(round, seat, difficulty)
    if (cards) round.resolveDraw(seat, source, cards)
    else round.resolveDraw(seat, source)
  }
}
