import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { sortBy } from "../../kit/tuples.ts"
import {
  argmaxBy,
  argminBy,
  beats,
  type Card,
  CardSet,
  cdiff,
  chas,
  SUITS,
  type Suit,
  sortCards,
  sumOf,
} from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { playOut, rolloutChoose, trickPrior, winningPlay } from "../playout.ts"
import { KITTY_SIZE, TRIO_PRICE, type TrioMatch, type TrioRound } from "./rules.ts"
import { type Game751, shunsTricks } from "./spec.ts"

/** Simulated deals for an option, for a card, and for a way to put the kitty away. */
export const TRIO_SAMPLES = 24
export const TRIO_SAMPLES_PLAY = 36
export const TRIO_SAMPLES_KITTY = 60
export const TRIO_WIN = 0
export const TRIO_CHEAP = 0
export const TRIO_HALVE = false

/** The tricks below which a hand is swapped. Its player loses a point by it, and so do both the others. */
const POOR_HAND = 1

/** Means that are equal on paper differ by less. */
const TIE = 1e-9
/** In hundredths of a trick, since the sums meet their thresholds exactly. */
const HONOURS: Record<number, number> = { 14: 90, 13: 60, 12: 35, 11: 15 }

function lengthOf(cards: readonly Card[], suit: Suit | null): number {
  let n = 0
  for (const card of cards) if (card[1] === suit) n++
  return n
}

/** Settles ties between suits: C, D, H, S. */
const letter = (suit: Suit) => suit.charCodeAt(0)

const byRank = (cards: readonly Card[]) => sortBy(cards, card => card[0])

/** The first option with the highest value; each is valued once, in order. */
function bestOption<T>(options: readonly T[], value: (option: T) => number): T {
  const values = options.map(value)
  return options[values.reduce((best, one, i) => (one > values[best] + TIE ? i : best), 0)]
}

export const trioEstTricks = (hand: readonly Card[], trump: Suit | null): number =>
  (sumOf(hand.map(card => HONOURS[card[0]] ?? 0)) + 40 * Math.max(0, lengthOf(hand, trump) - 2)) / 100

/** 1 when the seat wants the next trick, else -1. */
export function trioWant(round: TrioRound, seat: number): number {
  if (round.spec.scoring === "diff_abs") return round.tricks_won[seat] < round.targets[seat]! ? 1 : -1
  return shunsTricks(round.spec) ? -1 : 1
}

/** The rule of thumb, which also plays every seat of a playout: so its keys are numbers, not tuples. */
export function trioPolicy(round: TrioRound, seat: number, _rng?: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  const { trump } = round
  const wants = trioWant(round, seat) > 0
  const trumpsLast = (card: Card) => (card[1] === trump ? 10000 : 0)
  if (round.trick_plays.length === 0) {
    if (!wants) return argminBy(legal, card => trumpsLast(card) + 100 * lengthOf(legal, card[1]) + card[0])!
    const tops = legal.filter((card, i) => legal[i + 1]?.[1] !== card[1])
    return argminBy(tops, card => trumpsLast(card) + 100 * card[0] - letter(card[1]))!
  }
  const cheapest = (cards: readonly Card[]) => argminBy(cards, card => trumpsLast(card) + card[0])
  const [, best] = winningPlay(round)
  const fitting = legal.filter(card => beats(card, best, trump) === wants)
  return (
    (wants ? cheapest(fitting) : argmaxBy(fitting, card => card[0] - trumpsLast(card))) ?? cheapest(legal)!
  )
}

export const trioEval = (sim: TrioRound, seat: number): number =>
  sim.gain(seat) + (sim.variant === "trebello" ? 0.05 * sim.tricks_won[seat] : 0)

export const trioPlayout = (sim: TrioRound, rng: PkRng): TrioRound => playOut(sim, trioPolicy, rng, 100)

interface WorldOptions {
  /** Unknown cards that join the hand. */
  draw?: number
  /** Cards put away. */
  out?: readonly Card[]
  game?: Game751
  trump?: Suit
}

/** The deal before its first trick, with that hand for the seat and random ones for the others. */
export function trioWorld(
  round: TrioRound,
  seat: number,
  rng: PkRng,
  hand: readonly Card[],
  { draw = 0, out = [], game, trump }: WorldOptions = {},
): TrioRound {
  const known = new CardSet([...round.privateOut(seat), ...out, ...hand, ...round.played])
  const pool = round.deck_cards.cards.filter(card => !known.has(card))
  const others = [0, 1, 2].filter(other => other !== seat)
  const needed = draw + sumOf(others.map(other => round.hands[other].length))
  const turned = round.flip_card
  // who swaps his whole hand gets the turned card too
  if (pool.length < needed && turned && !chas(hand, turned) && !chas(out, turned)) pool.push(turned)
  rng.shuffle(pool)
  const sim = round.cloneSim()
  sim.hands[seat] = sortCards([...hand, ...pool.splice(0, draw)])
  for (const other of others) sim.hands[other] = sortCards(pool.splice(0, round.hands[other].length))
  sim.talon = []
  if (game) sim.applyGame(game)
  else if (trump) sim.trump = trump
  sim.stage = "play"
  sim.startPlay(sim.spec.leader)
  return sim
}

/** What that hand scores on average. */
export function trioTry(
  round: TrioRound,
  seat: number,
  rng: PkRng,
  hand: readonly Card[],
  samples: number,
  options?: WorldOptions,
): number {
  const once = () => trioEval(trioPlayout(trioWorld(round, seat, rng, hand, options), rng), seat)
  return sumOf(range(0, samples).map(once)) / samples
}

export function trioPickTrump(hand: readonly Card[]): Suit {
  const honours = (suit: Suit) => sumOf(hand.map(card => (card[1] === suit ? Math.max(0, card[0] - 10) : 0)))
  return argmaxBy(SUITS, suit => [lengthOf(hand, suit), honours(suit)])!
}

export function trioAiTrump(round: TrioRound, seat: number, difficulty: Difficulty, rng: PkRng): Suit {
  const hand = round.hands[seat]
  if (difficulty !== "hard") return trioPickTrump(hand)
  return bestOption(SUITS, trump => trioTry(round, seat, rng, hand, TRIO_SAMPLES, { trump }))
}

/** Four cards to put away: the lowest, and if it is another set, one that empties a short suit. */
export function trioKittyCandidates(hand: readonly Card[], trump: Suit): Card[][] {
  const plain = byRank(hand.filter(card => card[1] !== trump))
  const lowest = [...plain, ...byRank(cdiff(hand, plain))].slice(0, KITTY_SIZE)
  const shortest = argminBy(plain, card => [lengthOf(plain, card[1]), letter(card[1])])?.[1]
  const short = plain.filter(card => card[1] === shortest)
  const voiding = [...short, ...cdiff(plain, short)].slice(0, KITTY_SIZE)
  const another = short.length <= 3 && voiding.length === KITTY_SIZE && cdiff(voiding, lowest).length > 0
  return another ? [lowest, voiding] : [lowest]
}

export function trioAiKitty(
  round: TrioRound,
  seat: number,
  difficulty: Difficulty,
  rng: PkRng,
): [trump: Suit, discards: Card[]] {
  const hand = round.hands[seat]
  const ways = (trump: Suit) => trioKittyCandidates(hand, trump).map((out): [Suit, Card[]] => [trump, out])
  if (difficulty !== "hard") return ways(trioPickTrump(hand))[0]
  return bestOption(SUITS.flatMap(ways), ([trump, out]) =>
    trioTry(round, seat, rng, cdiff(hand, out), TRIO_SAMPLES_KITTY, { trump, out }),
  )
}

/** The hand with the cards first that the seat would sooner be rid of. */
export function trioDiscardOrder(round: TrioRound, seat: number, hand: readonly Card[]): Card[] {
  const needsTricks =
    round.spec.scoring === "diff_abs"
      ? round.tricks_won[seat] === 0 && round.targets[seat]! >= 5
      : round.direction !== "min"
  return sortBy(hand, card => (needsTricks ? [card[1] === round.trump, card[0]] : -card[0]))
}

function wantsSwap(round: TrioRound, seat: number, difficulty: Difficulty, rng: PkRng): boolean {
  const hand = round.hands[seat]
  if (!round.canSwap(seat)) return false
  if (difficulty !== "hard") return trioEstTricks(hand, round.trump) < POOR_HAND
  const keep = trioTry(round, seat, rng, hand, TRIO_SAMPLES)
  const swap = trioTry(round, seat, rng, [], TRIO_SAMPLES, { draw: hand.length, out: hand }) - TRIO_PRICE
  return swap > keep + TIE
}

/** The cards to put away; in Trebello, whether to swap the hand. */
export function trioAiBuy(
  round: TrioRound,
  seat: number,
  difficulty: Difficulty,
  rng: PkRng,
): Card[] | boolean {
  if (round.spec.buy_mode === "blind_full_swap") return wantsSwap(round, seat, difficulty, rng)
  const hand = round.hands[seat]
  const order = trioDiscardOrder(round, seat, hand)
  const costed = round.spec.buy_mode === "talon_costed"
  if (difficulty !== "hard") {
    const poor = (card: Card) =>
      round.direction === "min" ? card[0] > 10 : card[0] < 8 && card[1] !== round.trump
    const most = costed ? 0 : difficulty === "easy" ? 3 : 4
    return order.filter(poor).slice(0, Math.min(most, round.talon.length))
  }
  const most = Math.min(round.talon.length, costed ? 3 : 7)
  return bestOption(
    range(0, most + 1).map(k => order.slice(0, k)),
    out =>
      trioTry(round, seat, rng, cdiff(hand, out), TRIO_SAMPLES, { draw: out.length, out }) -
      (costed ? TRIO_PRICE * out.length : 0),
  )
}

export function trioAiGame(
  round: TrioRound,
  match: TrioMatch,
  seat: number,
  difficulty: Difficulty,
  rng: PkRng,
): Game751 {
  const open = match.unusedGamesFor(seat)
  if (open.length === 1) return open[0]
  const hand = round.hands[seat]
  if (difficulty === "hard") {
    // every game must be played once, so it is judged against what an average hand makes of it
    const anyHand = (game: Game751) => {
      const deck = round.deck_cards.toArray()
      rng.shuffle(deck)
      return trioTry(round, seat, rng, deck.slice(0, hand.length), 3, { game })
    }
    const average = (game: Game751) => sumOf(range(0, 8).map(() => anyHand(game))) / 8
    return bestOption(open, game => trioTry(round, seat, rng, hand, TRIO_SAMPLES, { game }) - average(game))
  }
  const estimate = trioEstTricks(hand, null)
  if (open.includes("nullo") && hand.filter(card => card[0] >= 12).length <= 1 && estimate < 3) return "nullo"
  const suits = open.filter(game => game !== "nullo" && game !== "notrump")
  if (estimate < 6 && suits.length > 0) return argmaxBy(suits, suit => lengthOf(hand, suit))!
  return open.includes("notrump") ? "notrump" : rng.choice(open)
}

export function trioAiPlay(round: TrioRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < 0.35) return rng.choice(legal)
  if (difficulty !== "hard") return trioPolicy(round, seat, rng)
  const worlds = TRIO_SAMPLES_PLAY * (round.total_tricks - round.tricks_played > 5 ? 1 : 2)
  const prior = trickPrior(trioWant, TRIO_WIN, TRIO_CHEAP)
  return rolloutChoose(
    round,
    seat,
    rng,
    legal,
    trioPolicy,
    trioEval,
    worlds,
    0.8,
    null,
    null,
    prior,
    TRIO_HALVE,
  )
}

export function trioAiDecide(
  round: TrioRound,
  match: TrioMatch,
  seat: number,
  difficulty: Difficulty,
  rng: PkRng,
): void {
  const kind = round.need?.[0]
  if (kind === "play") round.play(seat, trioAiPlay(round, seat, difficulty, rng))
  else if (kind === "choose_game") round.resolveGame(trioAiGame(round, match, seat, difficulty, rng))
  else if (kind === "choose_trump") round.resolveTrump(trioAiTrump(round, seat, difficulty, rng))
  else if (kind === "buy") {
    const answer = trioAiBuy(round, seat, difficulty, rng)
    if (typeof answer === "boolean") round.resolveSwap(seat, answer)
    else round.resolveBuy(seat, answer)
  } else {
    if (kind === "kitty") round.takeKitty()
    round.resolveKitty(...trioAiKitty(round, seat, difficulty, rng))
  }
}
