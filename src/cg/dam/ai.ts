import type { PkRng } from "../../kit/rng.ts"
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
 * What a card must stay below to go to that place. A hard player also goes on for a much dearer card that it
 * knows at the next one; to look further would leave nobody a chance.
 */
function limitAt(round: DamRound, seat: number, place: number, difficulty: Difficulty): number {
  const there = round.valueKnown(seat, place) ?? damExpect(round, seat, false)
  const next = difficulty === "hard" ? round.valueKnown(seat, place + 1) : null
  return Math.max(there, (next ?? 0) - 2)
}

/** The card that a take pushes out in the end. */
function pushedOut(round: DamRound, seat: number, difficulty: Difficulty): number {
  const worth = (place: number) => round.valueKnown(seat, place) ?? damExpect(round, seat, false)
  const goesOn = (held: number, place: number) =>
    place < DAM_ROW && held < limitAt(round, seat, place, difficulty) - LEAST_GAIN
  let held = worth(0)
  for (let place = 1; goesOn(held, place); place++) held = worth(place)
  return held
}

export function damAiTake(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): DamSource {
  if (!round.canTakeDiscard()) return "pile"
  const top = damValue(round.discard.at(-1)!)
  if (difficulty === "easy" && top <= 4 && rng.random() < 0.7) return "discard"
  return top < pushedOut(round, seat, difficulty) - 0.4 ? "discard" : "pile"
}

export function damAiKeep(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): boolean {
  if (round.mustKeep()) return true
  const held = damValue(round.held!)
  const limit = limitAt(round, seat, round.pos, difficulty)
  return difficulty === "easy" ? held < limit && rng.random() < 0.75 : held < limit - LEAST_GAIN
}

export function damAiDecide(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  if (round.need?.[0] === "take") round.resolveTake(seat, damAiTake(round, seat, difficulty, rng))
  else round.resolveKeep(seat, damAiKeep(round, seat, difficulty, rng))
}
