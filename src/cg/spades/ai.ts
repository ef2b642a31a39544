import type { PkRng } from "../../kit/rng.ts"
import { argmaxBy, argminBy, beats, type Card, highest, sumOf } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { bossCards, copyInWorld, playOut, rolloutChoose, sampleHands, winningPlay } from "../playout.ts"
import { NIL, type SpadesRound, spadesTeamResults } from "./rules.ts"

/** What a bag counts against a player in a playout. */
export const SP_BAG_COST = 3.0
const BID_DEALS = 40
/** A failed Nil costs as much as a good one brings, so it must be nearly sure. */
const NIL_DEALS = 100
const NIL_SHARE = 0.85
const BID_WOBBLE = { easy: [-1, 0, 0, 1], normal: [-1, 0, 0, 0, 1] }

/** An honour by rank, in hundredths of a trick: with the cards its suit needs to guard it, and without. */
type Honours = Record<number, readonly [guarded: number, length: number, bare: number]>
const TRUMP_HONOURS: Honours = { 14: [100, 1, 100], 13: [90, 2, 50], 12: [70, 3, 35], 11: [40, 4, 10] }
const SIDE_HONOURS: Honours = { 14: [90, 1, 90], 13: [65, 2, 25], 12: [35, 3, 10] }

function worth(honours: Honours, rank: number, held: number): number {
  const [guarded, length, bare] = honours[rank] ?? [0, 0, 0]
  return held >= length ? guarded : bare
}

/** The tricks a hand should take. Counted in hundredths, since the sums meet the bids' thresholds exactly. */
export function spEstimate(hand: readonly Card[], _cards?: number): number {
  const spades = hand.filter(card => card[1] === "S")
  const ruffs = spades.length >= 3
  let sum =
    sumOf(spades.map(card => worth(TRUMP_HONOURS, card[0], spades.length))) +
    90 * Math.max(0, spades.length - 3)
  for (const suit of ["H", "C", "D"]) {
    const cards = hand.filter(card => card[1] === suit)
    const top = highest(cards)?.[0]
    if (top === undefined) sum += ruffs ? 60 : 30
    else {
      sum += worth(SIDE_HONOURS, top, cards.length)
      if (ruffs && top < 13) sum += cards.length === 1 ? 45 : cards.length === 2 ? 20 : 0
    }
  }
  return sum / 100
}

export function spWant(round: SpadesRound, seat: number): "take" | "duck" | "nil" | "cover" {
  const { bids, tricks_won } = round
  if (bids[seat] === null) return "take"
  if (bids[seat] === NIL) return "nil"
  let missing = 0
  for (const member of round.teams[round.team_of[seat]]) {
    if (bids[member] === NIL && tricks_won[member] === 0) return "cover"
    missing += (bids[member] ?? 0) - tricks_won[member]
  }
  return missing > 0 ? "take" : "duck"
}

export const spBeats = (card: Card, best: Card): boolean => beats(card, best, "S")

/** The lowest card, a spade only when there is no other. */
const cheapest = (cards: readonly Card[]) => argminBy(cards, card => card[0] + (card[1] === "S" ? 20 : 0))

/** The highest card, a spade only when there is no other. */
const toDump = (cards: readonly Card[]) => argmaxBy(cards, card => card[0] + (card[1] === "S" ? 0 : 20))

/** The quick player, who also plays every seat of a playout. */
export function spPolicy(round: SpadesRound, seat: number, _rng?: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  const want = spWant(round, seat)
  if (round.trick_plays.length === 0)
    return (want === "take" && toDump(bossCards(round, legal))) || cheapest(legal)!
  const [holder, best] = winningPlay(round)
  const winner = cheapest(legal.filter(card => spBeats(card, best)))
  const losers = legal.filter(card => !spBeats(card, best))
  if (want === "nil" || want === "duck") return toDump(losers) ?? winner!
  if (want !== "cover" && round.team_of[holder] === round.team_of[seat]) {
    const last = round.trick_plays.length === round.P - 1
    if (last || best[0] >= (best[1] === "S" ? 12 : 13)) return cheapest(losers) ?? winner!
  }
  return winner ?? cheapest(losers)!
}

export function spEval(round: SpadesRound, seat: number): number {
  const results = round.results ?? spadesTeamResults(round)
  const own = results[round.team_of[seat]]
  const others = results.filter(result => result !== own).map(result => result.pts)
  return own.pts - SP_BAG_COST * own.bags - (others.length > 0 ? (0.4 * sumOf(others)) / others.length : 0)
}

const whole = (n: number) => Math.floor(n + 1e-9)

/** Plays so many random deals of the unseen cards: the seat's average tricks, and its share of deals without one. */
export function spBidSim(
  round: SpadesRound,
  seat: number,
  rng: PkRng,
  nilTest: boolean,
  deals: number,
): [tricks: number, clean: number] {
  let [tricks, clean] = [0, 0]
  for (let deal = 0; deal < deals; deal++) {
    const copy = copyInWorld(round, sampleHands(round, seat, rng))
    // a Nil fails to seats that already have their tricks, so they need a bid
    copy.bids = copy.bids.map((bid, other) => {
      if (!nilTest) return null
      return other === seat ? NIL : (bid ?? Math.max(1, whole(spEstimate(copy.hands[other]) + 0.3)))
    })
    copy.startPlay(round.bid_order[0])
    const won = playOut(copy, spPolicy, rng).tricks_won[seat]
    tricks += won
    if (won === 0) clean++
  }
  return [tricks / deals, clean / deals]
}

/** A partnership far behind near the end has little to lose. */
function desperate(round: SpadesRound, seat: number): boolean {
  const best = Math.max(...round.scores_before)
  const mates = round.mateOf(seat)
  return (
    best - round.scores_before[round.team_of[seat]] >= 200 &&
    best >= round.settings.sp_target - 150 &&
    mates.length === 1 &&
    round.bids[mates[0]] !== NIL
  )
}

export function spAiBid(
  round: SpadesRound,
  seat: number,
  difficulty: Difficulty,
  rng: PkRng,
): [bid: number, blind: boolean] {
  const legal = round.legalBids(seat)
  const mayNil = legal.includes(NIL)
  const gambles = difficulty === "hard" && mayNil && round.blindAllowed(seat) && desperate(round, seat)
  if (gambles && rng.random() < 0.5) return [NIL, true]
  if (legal.length === 1) return [legal[0], false]
  const estimate = spEstimate(round.hands[seat])
  let bid: number
  if (difficulty === "hard") {
    const weak = mayNil && estimate < 1.6
    if (weak && spBidSim(round, seat, rng, true, NIL_DEALS)[1] >= NIL_SHARE) return [NIL, false]
    const [mean] = spBidSim(round, seat, rng, false, BID_DEALS)
    bid = whole(0.5 * estimate + 0.5 * 0.85 * mean + 0.35)
  } else {
    bid = whole(estimate + 0.3) + rng.choice(BID_WOBBLE[difficulty])
    if (mayNil && estimate < 0.9 && rng.random() < 0.75) return [NIL, false]
  }
  // with a choice at all, every bid from 1 up is legal
  return [Math.max(1, Math.min(round.total_tricks, bid)), false]
}

export function spAiPlay(round: SpadesRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < 0.35) return rng.choice(legal)
  if (difficulty !== "hard") return spPolicy(round, seat, rng)
  const worlds = round.total_tricks - round.tricks_played > 4 ? 30 : 60
  return rolloutChoose(round, seat, rng, legal, spPolicy, spEval, worlds, 0.5)
}
