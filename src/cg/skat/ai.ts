import type { PkRng } from "../../kit/rng.ts"
import { type Card, cdiff, rngOfHand, type Suit } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { copyInWorld, rolloutChoose, sampleHands, type World } from "../playout.ts"
import { choosePress, handEst, heurMaxbid, planGame } from "./estimates.ts"
import { skPolicy } from "./policy.ts"
import type { SkatRound } from "./rules.ts"
import { estValue, type SkatKind, skCandidates } from "./values.ts"

export const SK_SAMPLES_BID = 10
const MOST_STEPS = 200

/** Each seat's highest bid, which takes long to find. It lies beside the deal, so that no playout copy shares it. */
const MAX_BIDS = new WeakMap<SkatRound, number[]>()

/** The cards that lie in no hand and aren't played. */
const leftOver = (round: SkatRound): Card[] =>
  cdiff(round.deck_cards.cards, [...round.hands.flat(), ...round.played])

export function makeWorld(round: SkatRound, seat: number, rng: PkRng): SkatRound {
  const world = copyInWorld(round, sampleHands(round, seat, rng))
  const unseen = cdiff(leftOver(world), round.privateOut(seat))
  rng.shuffle(unseen)
  world.skat = unseen.slice(0, 2)
  return world
}

/** Answers whatever follows the auction. */
function botStep(round: SkatRound, rng: PkRng): void {
  const [kind, seat] = round.need!
  if (kind === "play") round.play(seat, skPolicy(round, seat, rng))
  else if (kind === "skat") round.resolveSkat(seat, true)
  else {
    const plan = planGame(round.full12, round.bid)
    if (kind === "press") round.resolvePress(seat, plan.press)
    else round.resolveGame(seat, plan.kind, plan.suit)
  }
}

function skRun(world: SkatRound, rng: PkRng): void {
  for (let step = 0; world.need && step < MOST_STEPS; step++) botStep(world, rng)
}

/** Plays the game in n deals of the unseen cards. */
export function gameEv(
  round: SkatRound,
  seat: number,
  kind: SkatKind,
  suit: Suit | null,
  bid: number,
  rng: PkRng,
  n: number,
): [mean: number, shareWon: number] {
  let [sum, won] = [0, 0]
  for (let deal = 0; deal < n; deal++) {
    const world = makeWorld(round, seat, rng)
    world.cur_bid = bid
    world.declarerIs(seat)
    world.resolveSkat(seat, true)
    world.resolvePress(seat, choosePress(world.hands[seat], kind, suit))
    world.resolveGame(seat, kind, suit)
    skRun(world, rng)
    sum += world.result!.delta
    if (world.result!.won) won++
  }
  return [sum / n, won / n]
}

function simulatedMaxbid(round: SkatRound, seat: number): number {
  const hand = round.hands[seat]
  const rng = rngOfHand(hand)
  // samples reject close hands too often: without this floor three deals of ten would be passed out
  let most = heurMaxbid(hand)
  for (const [kind, suit] of skCandidates) {
    if (handEst(hand, kind, suit) < (kind === "null" ? -4 : 3)) continue
    const value = estValue(hand, kind, suit)
    const [mean, won] = gameEv(round, seat, kind, suit, value, rng, SK_SAMPLES_BID)
    if (mean > 0 && won >= 0.55) most = Math.max(most, value)
  }
  return most
}

/** Worked out once in a deal, so that a seat's bids and holds rest on one number. */
export function aiMaxbid(round: SkatRound, seat: number, difficulty: Difficulty): number {
  const known = MAX_BIDS.get(round) ?? []
  MAX_BIDS.set(round, known)
  known[seat] ??= difficulty === "hard" ? simulatedMaxbid(round, seat) : heurMaxbid(round.hands[seat])
  return known[seat]
}

/** Makes the seat's decision, which is not a card. */
export function skAiDecide(round: SkatRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  const kind = round.need![0]
  if (kind === "bid") {
    const [lowest] = round.legalBids(seat)
    round.resolveBid(seat, lowest <= aiMaxbid(round, seat, difficulty) ? lowest : null)
  } else if (kind === "hold") round.resolveHold(seat, round.cur_bid <= aiMaxbid(round, seat, difficulty))
  else botStep(round, rng)
}

/** A defender knows neither the cards put away nor the declarer's matadors: both follow from the world. */
export function skPrep(copy: SkatRound, world: World, seat: number): void {
  if (seat === copy.declarer) return
  const shown = copy.full12.filter(card => copy.played.has(card))
  copy.discards = leftOver(copy)
  copy.full12 = [...world[copy.declarer!], ...shown, ...copy.discards]
}

export function skEval({ result }: SkatRound, seat: number): number {
  if (!result) return 0
  const points = result.kind !== "null" ? result.points : result.won ? 0 : 30
  return seat === result.declarer ? result.delta + 0.02 * points : -result.delta / 2 - 0.02 * points
}

export function skAiPlay(round: SkatRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < 0.3) return rng.choice(legal)
  if (difficulty !== "hard") return skPolicy(round, seat, rng)
  const worlds = round.total_tricks - round.tricks_played > 5 ? 20 : 40
  return rolloutChoose(round, seat, rng, legal, skPolicy, skEval, worlds, 0.7, null, skPrep)
}
