import type { PkRng } from "../../kit/rng.ts"
import { argmaxBy, type Card, CardSet, rngOfHand } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { copyInWorld, rolloutChoose, sampleHands } from "../playout.ts"
import { botStep, firstGoodBid, heurBid, heurValue, viPolicy } from "./bot.ts"
import type { ViraBid, ViraContract } from "./contracts.ts"
import { declarerGain, VIRA_STICKS_PER_BET } from "./payments.ts"
import type { ViraRound } from "./rules.ts"

export const VI_SAMPLES_BID = 10
/** The least mean payment, in sticks, for which the hard player bids. */
export const VI_THETA = 1.0
const SAMPLES_DECIDE = 8
const HOPELESS = -3.0
const MOST_STEPS = 400

/** The contracts already valued, which takes long. They lie beside the deal, so that no playout copy shares them. */
const VALUED = new WeakMap<ViraRound, Map<string, number>>()

/** What a finished deal is worth to the seat, in sticks. */
export function viValue({ result }: ViraRound, seat: number): number {
  if (!result) return 0
  if (seat === result.declarer) return declarerGain(result)
  return -(result.sticks_each + (VIRA_STICKS_PER_BET * result.betar) / 3)
}

/** A playout copy in which the other hands and the talon are dealt anew from what the seat can't see. */
export function makeWorld(round: ViraRound, seat: number, rng: PkRng): ViraRound {
  const world = copyInWorld(round, sampleHands(round, seat, rng, round.knownFor(seat)))
  const placed = new CardSet([
    ...world.hands.flat(),
    ...round.played,
    ...round.private[seat],
    ...round.flipped,
  ])
  const unseen = round.deck_cards.cards.filter(card => !placed.has(card))
  rng.shuffle(unseen)
  world.talong = [...round.flipped, ...unseen].slice(0, round.talong.length)
  return world
}

export function viRun(world: ViraRound, rng: PkRng): ViraRound {
  for (let step = 0; world.need && step < MOST_STEPS; step++) botStep(world, rng)
  return world
}

/** The seat's mean value in n worlds, each begun that way and finished by the bot. */
function meanValue(round: ViraRound, seat: number, rng: PkRng, n: number, begin: (world: ViraRound) => void) {
  let sum = 0
  for (let i = 0; i < n; i++) {
    const world = makeWorld(round, seat, rng)
    begin(world)
    sum += viValue(viRun(world, rng), seat)
  }
  return sum / n
}

export const contractValue = (
  round: ViraRound,
  seat: number,
  row: ViraContract,
  mode: number,
  rng: PkRng,
  n: number,
): number =>
  meanValue(round, seat, rng, n, world => {
    world.high_bid = [[row.nr, mode, 0], seat]
    world.passed = new Set(world.order.filter(other => other !== seat))
    world.startContract()
  })

export function viAiBid(
  round: ViraRound,
  seat: number,
  difficulty: Difficulty,
  _rng?: PkRng,
): ViraBid | null {
  if (difficulty !== "hard") return heurBid(round, seat)
  const valued = VALUED.get(round) ?? new Map<string, number>()
  VALUED.set(round, valued)
  return firstGoodBid(round, seat, (row, mode) => {
    const key = `${seat} ${row.nr} ${mode}`
    if (!valued.has(key)) {
      const hopeless = heurValue(round, seat, row, mode) < HOPELESS
      const rng = rngOfHand(round.hands[seat], 10 * row.nr + mode)
      valued.set(key, hopeless ? -99 : contractValue(round, seat, row, mode, rng, VI_SAMPLES_BID))
    }
    return valued.get(key)! >= VI_THETA
  })
}

/** Makes the seat's decision, which is neither a bid nor a card. */
export function viAiAct(round: ViraRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  if (difficulty !== "hard" || round.need![0] !== "decide" || round.row!.kind === "solomis") {
    botStep(round, rng)
    return
  }
  const best = argmaxBy(round.decideOptions(), option =>
    meanValue(round, seat, rng, option === "lay" ? 1 : SAMPLES_DECIDE, world =>
      world.resolveDecide(seat, option),
    ),
  )
  round.resolveDecide(seat, best!)
}

export function viAiPlay(round: ViraRound, seat: number, difficulty: Difficulty, rng: PkRng): Card {
  const legal = round.legalFor(seat)
  if (legal.length === 1) return legal[0]
  if (difficulty === "easy" && rng.random() < 0.3) return rng.choice(legal)
  if (difficulty !== "hard") return viPolicy(round, seat, rng)
  const early = Math.max(...round.hands.map(hand => hand.length)) - round.tricks_played > 6
  return rolloutChoose(round, seat, rng, legal, viPolicy, viValue, early ? 24 : 48, 0.6, round.knownFor(seat))
}
