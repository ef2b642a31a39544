import { range } from "../../kit/lists.ts"
import type { PkRng } from "../../kit/rng.ts"
import { argmaxBy, beats, type Card, CardSet, ceq, chas, nowMs, SUITS, type Suit, sumOf } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { pruneEquivalent } from "../playout.ts"
import { TUNING } from "../tuning.ts"
import { JW_CHOICES, JW_TRICKS, type JWhistRound, type JwChoice, type Stack } from "./rules.ts"
import {
  firstBest,
  JW_SOLVE_TRICKS,
  type JWFast,
  jwFast,
  jwPlayout,
  jwPol,
  newTables,
  TIE,
} from "./solver.ts"

/** Tricks left from which the hard player searches all the rest. */
export const JW_EXACT_TRICKS = 6
/** Worlds between two halvings of the candidates. */
export const JW_HALVE = 6
export const JW_BID_WORLDS = 30

// The weights of the prior: keeping the hand secret, a card's rank, a trump's, taking the trick, leading trumps
export const JW_HIDE = 0.08
export const JW_CHEAP = 0.3
export const JW_CHEAP_TRUMP = 0
export const JW_WIN = 2
export const JW_DRAW = 0

const LEAST_WORLDS = 6
const MOST_WORLDS = 80
const VOTES = 5
const EASY_RANDOM = 0.3
const HONOURS: Record<number, number> = { 14: 4, 13: 3, 12: 2, 11: 1.5, 10: 1 }
const SPEL_STRENGTH = 6.5

/** The cards that are neither played nor seen, shuffled. */
export function jwDealPool(round: JWhistRound, seen: readonly Card[], rng: PkRng): Card[] {
  const known = new CardSet(seen)
  const pool = round.deck_cards.cards.filter(card => !round.played.has(card) && !known.has(card))
  rng.shuffle(pool)
  return pool
}

/** Deals anew every card that the seat can't see: the stacks, then the hands, each in that order of seats. */
function redeal(round: JWhistRound, seat: number, order: number[], rng: PkRng): [Stack[][], Card[][]] {
  const knows = round.handSeen(seat)
  const pool = jwDealPool(
    round,
    [...(knows ? round.hand_cards[seat] : []), ...round.visibleTops().flat()],
    rng,
  )
  const next = () => pool.pop()!
  const stacks: Stack[][] = []
  const hands = [...round.hand_cards]
  for (const owner of order)
    stacks[owner] = round.stacks[owner].map((stack, i) =>
      stack.length === 2 ? [next(), stack[1]] : round.isFresh(owner, i) ? [next()] : stack,
    )
  for (const owner of order) if (owner !== seat || !knows) hands[owner] = hands[owner].map(next)
  return [stacks, hands]
}

export const jwWorld = (round: JWhistRound, seat: number, rng: PkRng): JWFast =>
  jwFast(round, ...redeal(round, seat, [seat, 1 - seat], rng))

function byVotes(round: JWhistRound, seat: number, legal: readonly Card[], rng: PkRng): Card {
  const votes = range(0, VOTES)
    .map(() => jwPol(jwWorld(round, seat, rng), seat))
    .filter(card => chas(legal, card))
  const count = (card: Card) => votes.filter(vote => ceq(vote, card)).length
  return argmaxBy(votes, card => [count(card), !chas(round.hand_cards[seat], card), -card[0]]) ?? legal[0]
}

function priorOf(round: JWhistRound, seat: number, card: Card): number {
  const hand = round.hand_cards[seat]
  const wish = round.mode === "low" ? -1 : 1
  const isTrump = card[1] === round.trump
  const led = round.trick_plays[0]?.[1]
  let prior = hand.length > 0 && !chas(hand, card) ? JW_HIDE : 0
  prior -= wish * JW_CHEAP * ((card[0] - 2) / 12 + (isTrump ? JW_CHEAP_TRUMP : 0))
  if (led) return prior + (beats(card, led, round.trump) ? wish * JW_WIN : 0)
  return prior + (isTrump ? JW_DRAW : 0)
}

function byPlayouts(
  round: JWhistRound,
  seat: number,
  cards: readonly Card[],
  rng: PkRng,
  seconds: number,
  worlds?: number | null,
): Card {
  const left = JW_TRICKS - round.tricks_played
  const exact = left <= JW_EXACT_TRICKS
  const tables = newTables()
  let alive = cards.map(card => ({
    card,
    prior: priorOf(round, seat, card),
    total: 0,
    count: 0,
    /** Its value in each world that was searched to the end. */
    memory: new Map<string, number>(),
  }))
  type Candidate = (typeof alive)[number]
  const lead = (a: Candidate, b: Candidate) => {
    const by = a.total / a.count + a.prior - (b.total / b.count + b.prior)
    return Math.abs(by) < TIE ? 0 : by
  }
  // half a second's worth of worlds, or as many times more as there is time
  const times = worlds ? 1 : 2 * seconds
  const end = nowMs() + seconds * TUNING.ROLLOUT_BUDGET_SCALE * 1000
  for (let done = 1; done <= (worlds ?? MOST_WORLDS * times); done++) {
    const world = jwWorld(round, seat, rng)
    const key = world.key()
    for (const one of alive) {
      const value =
        one.memory.get(key) ?? jwPlayout(world.after(one.card), seat, exact ? left : JW_SOLVE_TRICKS, tables)
      if (exact) one.memory.set(key, value)
      one.total += value
      one.count++
    }
    if (!worlds && done >= LEAST_WORLDS && nowMs() > end) break
    if (alive.length > 2 && done % (JW_HALVE * times) === 0)
      alive = alive.sort((a, b) => lead(b, a)).slice(0, Math.max(2, Math.floor((alive.length + 1) / 2)))
  }
  return alive.reduce((best, one) => ((lead(one, best) || best.card[0] - one.card[0]) > 0 ? one : best)).card
}

/** Without a number of `worlds` the hard player goes by the clock. */
export function jwAiPlay(
  round: JWhistRound,
  seat: number,
  difficulty: Difficulty,
  rng: PkRng,
  budget = 0.9,
  worlds?: number | null,
): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (round.handBlind(seat) || (difficulty === "easy" && rng.random() < EASY_RANDOM)) return rng.choice(legal)
  if (difficulty !== "hard") return byVotes(round, seat, legal, rng)
  const cards = pruneEquivalent(round, seat, legal)
  if (cards.length === 1) return cards[0]
  const think = Number(round.settings.jw_think)
  return byPlayouts(round, seat, cards, rng, Number.isNaN(think) ? budget : think, worlds)
}

function bidByStrength(round: JWhistRound, seat: number): JwChoice {
  const tops = round.visibleTops()
  const held = (owner: number, suit: Suit) =>
    sumOf(tops[owner].filter(card => card[1] === suit).map(card => 2 + (HONOURS[card[0]] ?? 0)))
  const strength = (suit: Suit) => held(seat, suit) - held(1 - seat, suit) / 2
  const best = firstBest(SUITS, strength)
  return strength(best) > SPEL_STRENGTH ? best : "pass"
}

export function jwAiBid(round: JWhistRound, seat: number, difficulty: Difficulty, rng: PkRng): JwChoice {
  if (difficulty !== "hard") return bidByStrength(round, seat)
  const options = JW_CHOICES.map(choice => ({ choice, total: 0 }))
  for (let world = 0; world < JW_BID_WORLDS; world++) {
    const [stacks, hands] = redeal(round, seat, [0, 1], rng)
    for (const option of options) {
      const { choice } = option
      const trump = choice === "pass" || choice === "nt" ? null : choice
      const state = jwFast(round, stacks, hands, trump ? "suit" : choice === "nt" ? "nt" : "low", trump)
      state.turn = choice === "pass" ? round.fh : 1 - seat
      option.total += jwPlayout(state, seat)
    }
  }
  if (seat === round.fh) {
    // the dealer may answer a pass with a Spel, taken to be as good for him as the best one is for forehand
    const pass = options.at(-1)!
    pass.total = (pass.total - Math.max(...options.slice(0, -1).map(option => option.total))) / 2
  }
  return firstBest(options, option => option.total).choice
}

export function jwAiDecide(round: JWhistRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  if (round.need?.[0] === "bid") round.resolveBid(seat, jwAiBid(round, seat, difficulty, rng))
  else round.play(seat, jwAiPlay(round, seat, difficulty, rng))
}
