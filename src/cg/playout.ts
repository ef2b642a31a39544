import type { PkRng } from "../kit/rng.ts"
import { cmp, sortBy } from "../kit/tuples.ts"
import {
  type Card,
  chas,
  nowMs,
  type Play,
  rankRow,
  type Suit,
  sortCards,
  suitPlace,
  trickWinner,
} from "./cards.ts"
import type { TrickRoundBase } from "./round.ts"
import { TUNING } from "./tuning.ts"

/** The cards of every other seat, as they might lie. */
export type World = Record<number, Card[]>

export type Policy<R> = (round: R, seat: number, rng: PkRng) => Card
export type Prior<R> = (round: R, seat: number, card: Card) => number

type Seen = Pick<TrickRoundBase, "deck_cards" | "played">

/** One bit for each rank of a suit that is neither played nor in the hand. */
function unseenRanks({ deck_cards, played }: Seen, suit: Suit, hand: readonly Card[]): number {
  let found = 0
  for (let row = suitPlace(suit); row < deck_cards.ranks.length; row += 5) {
    let bits = deck_cards.ranks[row] & ~(played.ranks[row] ?? 0)
    for (const card of hand) if (card[1] === suit && rankRow(card) === row) bits &= ~(1 << card[0])
    found |= bits
  }
  return found
}

/** The cards of the hand that no card still out can beat in their own suit. */
export function bossCards(round: Seen, hand: readonly Card[]): Card[] {
  const bosses: Card[] = []
  let suit: Suit | null = null
  let unseen = 0
  for (const card of hand) {
    if (card[1] !== suit) {
      suit = card[1]
      unseen = unseenRanks(round, suit, hand)
    }
    if (unseen >> (card[0] + 1) === 0) bosses.push(card)
  }
  return bosses
}

type Sampled = Pick<
  TrickRoundBase,
  "P" | "hands" | "deck_cards" | "played" | "void" | "effSuit" | "privateOut"
>

/**
 * Deals the cards that the seat can't see, in agreement with what it knows. It reads of the other hands only
 * how many cards they hold.
 */
export function sampleHands(round: Sampled, seat: number, rng: PkRng, known?: World | null): World {
  const own = round.hands[seat]
  const out = round.privateOut(seat)
  const others: number[] = []
  for (let other = 0; other < round.hands.length; other++) if (other !== seat) others.push(other)
  const hidden = (card: Card) => !round.played.has(card) && !chas(own, card)
  const fixed: World = {}
  const used: Card[] = []
  for (const other of others) {
    fixed[other] = (known?.[other] ?? []).filter(card => hidden(card) && round.deck_cards.has(card))
    used.push(...fixed[other])
  }
  const free: Card[] = []
  for (const card of round.deck_cards.cards)
    if (hidden(card) && !chas(used, card) && !chas(out, card)) free.push(card)
  const served =
    others.length > 1 ? [...others].sort((a, b) => round.void[b].size - round.void[a].size) : others

  for (let attempt = 0; attempt < 40; attempt++) {
    const world = deal(round, rng, free, fixed, served, attempt < 30)
    if (world) return world
  }
  const pool = free.slice()
  rng.shuffle(pool)
  const world: World = {}
  for (const other of others) world[other] = pool.splice(0, round.hands[other].length)
  return world
}

function deal(
  round: Sampled,
  rng: PkRng,
  free: readonly Card[],
  fixed: World,
  served: readonly number[],
  honourVoids: boolean,
): World | null {
  let pool = free.slice()
  rng.shuffle(pool)
  const world: World = {}
  for (const seat of served) {
    const count = round.hands[seat].length
    const cards = fixed[seat].slice(0, count)
    const voids = honourVoids && round.void[seat].size > 0 ? round.void[seat] : null
    let needs = count - cards.length
    const rest: Card[] = []
    for (const card of pool)
      if (needs > 0 && !voids?.has(round.effSuit(card))) {
        cards.push(card)
        needs--
      } else rest.push(card)
    if (needs > 0) return null
    pool = rest
    world[seat] = cards
  }
  return world
}

/** One card of each run of interchangeable cards: its lowest. The cards on the table keep others apart. */
export function pruneEquivalent(
  round: Pick<TrickRoundBase, "no_prune" | "hands" | "tag" | "trick_plays"> & Seen,
  seat: number,
  legal: readonly Card[],
): Card[] {
  if (legal.length <= 2 || round.no_prune) return [...legal]
  const kept: Card[] = []
  for (const suit of new Set(legal.map(card => card[1]))) {
    const run = legal.filter(card => card[1] === suit).sort(cmp)
    let apart = unseenRanks(round, suit, round.hands[seat])
    for (const [, card] of round.trick_plays) if (card[1] === suit) apart |= 1 << card[0]
    run.forEach((card, i) => {
      const before = run[i - 1]
      const between = before ? (apart & ((1 << card[0]) - 1)) >> (before[0] + 1) : 1
      if (between > 0 || round.tag(before) !== round.tag(card)) kept.push(card)
    })
  }
  return kept
}

/** What the card is worth for the rest of the deal: 0 the lowest of its suit still out, 1 the highest. */
export function cardCost(round: Seen & { trump: Suit | null }, card: Card): number {
  let n = 0
  let low = 0
  for (const other of round.deck_cards.cards) {
    if (other[1] !== card[1] || round.played.has(other)) continue
    n++
    if (other[0] < card[0]) low++
  }
  return (n > 1 ? low / (n - 1) : 1) + (card[1] === round.trump ? 1 : 0)
}

type InTrick = Seen & Pick<TrickRoundBase, "trick_plays" | "led_suit" | "trump">

/** A prior for a seat that wants (more than 0) or shuns tricks: it favours winning and sparing good cards. */
export const trickPrior =
  <R extends InTrick>(want: (round: R, seat: number) => number, win = 0, cheap = 0): Prior<R> =>
  (round, seat, card) => {
    const w = want(round, seat)
    if (w === 0) return 0
    let prior = -w * cheap * cardCost(round, card)
    if (round.trick_plays.length > 0 && win !== 0) {
      const plays = [...round.trick_plays, [seat, card] as const]
      if (trickWinner(plays, round.led_suit, round.trump) === seat) prior += w * win
    }
    return prior
  }

/** What playouts need of a deal. */
export type Playable = Sampled &
  Pick<TrickRoundBase, "no_prune" | "tag" | "need" | "play" | "trick_plays"> & { cloneSim(): unknown }

/** The play that wins the trick in progress so far, by the deal's own rule. */
export function winningPlay(round: Pick<TrickRoundBase, "trick_plays" | "pickWinner">): Play {
  const winner = round.pickWinner()
  return round.trick_plays.find(play => play[0] === winner)!
}

/** A playout copy in which the other seats hold that world's cards. */
export function copyInWorld<R extends Playable>(round: R, world: World): R {
  const copy = round.cloneSim() as R
  for (const other of Object.keys(world)) copy.hands[Number(other)] = sortCards(world[Number(other)])
  return copy
}

/** Plays a copy to the end of the deal, every seat by the policy, and returns it. */
export function playOut<R extends Playable>(copy: R, policy: Policy<R>, rng: PkRng, most = 200): R {
  for (let plays = 0; copy.need !== null && plays < most; plays++) {
    const next = copy.need[1]
    copy.play(next, policy(copy, next, rng))
  }
  return copy
}

/**
 * Chooses a card by playing each candidate in the same sampled worlds to the end of the deal. The rest of the
 * deal must be card play. Larger evaluations are better for the seat.
 */
export function rolloutChoose<R extends Playable>(
  round: R,
  seat: number,
  rng: PkRng,
  legal: readonly Card[],
  policy: Policy<R>,
  evaluate: (round: R, seat: number) => number,
  worlds: number,
  budget = 1.0,
  known?: World | null,
  prep?: ((copy: R, world: World, seat: number, rng: PkRng) => void) | null,
  prior?: Prior<R> | null,
  halve = false,
): Card {
  const cards = pruneEquivalent(round, seat, legal)
  if (cards.length === 1) return cards[0]
  let alive = cards.map(card => ({ card, prior: prior?.(round, seat, card) ?? 0, total: 0, count: 0 }))
  const worth = (one: (typeof alive)[number]) => (one.count ? one.total / one.count : 0) + one.prior
  const start = nowMs()
  for (let done = 1; done <= worlds; done++) {
    const world = sampleHands(round, seat, rng, known)
    const sorted = Object.keys(world).map(other => [Number(other), sortCards(world[Number(other)])] as const)
    for (const one of alive) {
      const copy = round.cloneSim() as R
      for (const [other, hand] of sorted) copy.hands[other] = hand.slice()
      prep?.(copy, world, seat, rng)
      copy.play(seat, one.card)
      one.total += evaluate(playOut(copy, policy, rng), seat)
      one.count++
    }
    if (done >= 3 && nowMs() - start > budget * TUNING.ROLLOUT_BUDGET_SCALE * 1000) break
    if (halve && alive.length > 2 && done % TUNING.ROLLOUT_HALVE === 0)
      alive = sortBy(alive, worth, true).slice(0, Math.max(2, Math.floor((alive.length + 1) / 2)))
  }
  return alive.reduce((best, one) => {
    const better = worth(one) - worth(best)
    return better > 0 || (better === 0 && one.card[0] < best.card[0]) ? one : best
  }).card
}
