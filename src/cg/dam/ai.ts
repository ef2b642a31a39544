import type { PkRng } from "../../pk/rng.ts"
import { cdiff, sumOf } from "../cards.ts"
import type { Difficulty } from "../defaults.ts"
import { type DamRound, type DamSource, damValue } from "./rules.ts"

/** About what a card is worth when nothing has been counted. */
const USUAL_VALUE = 6.3

/** What a card that the seat hasn't seen is likely to be worth. */
export function damExpect(round: DamRound, seat: number, exact: boolean): number {
  if (!exact) return USUAL_VALUE
  const seen = [...round.discard, ...[...round.known[seat]].map(place => round.rows[seat][place])]
  if (round.held) seen.push(round.held)
  const unseen = cdiff(round.deck_cards.cards, seen)
  return unseen.length > 0 ? sumOf(unseen.map(damValue)) / unseen.length : USUAL_VALUE
}

export function damAiTake(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): DamSource {
  if (!round.canTakeDiscard()) return "pile"
  const top = damValue(round.discard.at(-1)!)
  if (difficulty === "easy" && top <= 4 && rng.random() < 0.7) return "discard"
  return top < damExpect(round, seat, difficulty === "hard") - 0.4 ? "discard" : "pile"
}

export function damAiKeep(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): boolean {
  if (round.mustKeep()) return true
  const held = damValue(round.held!)
  const there = round.valueKnown(seat, round.pos) ?? damExpect(round, seat, difficulty === "hard")
  return difficulty === "easy" ? held < there && rng.random() < 0.75 : held < there - 0.2
}

export function damAiDecide(round: DamRound, seat: number, difficulty: Difficulty, rng: PkRng): void {
  if (round.need?.[0] === "take") round.resolveTake(seat, damAiTake(round, seat, difficulty, rng))
  else round.resolveKeep(seat, damAiKeep(round, seat, difficulty, rng))
}
