import type { PkRng } from "../../pk/rng.ts"
import { type Card, cdiff, sumOf } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { DAM_ROW, type DamRound, type DamSource, damValue } from "./rules.ts"

/** About what a card is worth when nothing has been counted. */
const USUAL_VALUE = 6.3
const LEAST_GAIN = 0.2

const average = (values: readonly number[]) => sumOf(values) / values.length

function unseen(round: DamRound, seat: number): Card[] {
  const seen = [...round.discard, ...[...round.known[seat]].map(place => round.rows[seat][place])]
  if (round.held) seen.push(round.held)
  return cdiff(round.deck_cards.cards, seen)
}

/** What a card that the seat hasn't seen is likely to be worth. */
export function damExpect(round: DamRound, seat: number, exact: boolean): number {
  const cards = exact ? unseen(round, seat) : []
  return cards.length > 0 ? average(cards.map(damValue)) : USUAL_VALUE
}

/**
 * By place, the most that a card laid there may be worth without making the row dearer. Whoever goes on to the
 * last place can throw the dearest card on the way.
 */
export function damLimits(round: DamRound, seat: number): number[] {
  const cards = unseen(round, seat).map(damValue)
  const limits = [round.valueKnown(seat, DAM_ROW - 1) ?? damExpect(round, seat, true)]
  for (let place = DAM_ROW - 2; place >= 0; place--) {
    const there = round.valueKnown(seat, place)
    const [further] = limits
    limits.unshift(average((there === null ? cards : [there]).map(value => Math.max(value, further))))
  }
  return limits
}

/** The card that a take pushes out in the end, when the seat never looks further than the next place. */
function pushedOut(round: DamRound, seat: number): number {
  const worth = (place: number) => round.valueKnown(seat, place) ?? USUAL_VALUE
  let held = worth(0)
  for (let place = 1; place < DAM_ROW && held < worth(place) - LEAST_GAIN; place++) held = worth(place)
  return held
}

export function damAiTake(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): DamSource {
  if (!round.canTakeDiscard()) return "pile"
  const top = damValue(round.discard.at(-1)!)
  if (difficulty === "easy" && top <= 4 && rng.random() < 0.7) return "discard"
  if (difficulty === "hard") {
    const [limit] = damLimits(round, seat)
    const drawn = average(unseen(round, seat).map(card => Math.max(0, limit - damValue(card))))
    return limit - top > drawn ? "discard" : "pile"
  }
  return top < pushedOut(round, seat) - 0.4 ? "discard" : "pile"
}

export function damAiKeep(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): boolean {
  if (round.mustKeep()) return true
  const held = damValue(round.held!)
  if (difficulty === "hard") return held < damLimits(round, seat)[round.pos]
  const there = round.valueKnown(seat, round.pos) ?? damExpect(round, seat, false)
  return difficulty === "easy" ? held < there && rng.random() < 0.75 : held < there - LEAST_GAIN
}

export function damAiDecide(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  if (round.need?.[0] === "take") round.resolveTake(seat, damAiTake(round, seat, difficulty, rng))
  else round.resolveKeep(seat, damAiKeep(round, seat, difficulty, rng))
}
