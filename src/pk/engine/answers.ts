import type { PkCard } from "../card.ts"
import type { Cards } from "../hands/high.ts"
import type { Player } from "./player.ts"
import type { SelectRequest } from "./records.ts"
import type { Table } from "./table.ts"
import type { Step } from "./variant.ts"

/**
 * Runs one step: first without an answer, then with each answer to the requests it sets. True when the step is
 * done. An answer may be anything but undefined, and one that doesn't fit becomes the step's default.
 */
export type Operation<Name extends Step[0]> = (
  g: Table,
  step: Extract<Step, readonly [Name, ...unknown[]]>,
  answer: unknown,
) => boolean

/** The allowed cards of an answer, each once and in its order; null when their number doesn't fit. */
export function pickCards(answer: unknown, allowed: Cards, least: number, most: number): PkCard[] | null {
  if (!Array.isArray(answer)) return null
  const cards = answer.filter((card, i) => allowed.includes(card) && answer.indexOf(card) === i)
  return cards.length >= least && cards.length <= most ? cards : null
}

export const exactlyOrFirst = (answer: unknown, allowed: Cards, k: number): PkCard[] =>
  pickCards(answer, allowed, k, k) ?? allowed.slice(0, k)

export const wordOf = (answer: unknown): unknown => (Array.isArray(answer) ? answer[0] : answer)

export const without = (cards: Cards, gone: Cards): PkCard[] => cards.filter(card => !gone.includes(card))

/** Asks for n cards out of the hand, unless `more` says otherwise. */
export const selection = (
  player: Player,
  op: string,
  cards: Cards,
  n: number,
  more?: Partial<SelectRequest>,
): SelectRequest => ({
  kind: "select",
  p: player.idx,
  op,
  cards: cards.slice(),
  min: n,
  max: n,
  ordered: false,
  zone: "hand",
  prompt: `pr_${op}`,
  n,
  ...more,
})

/** Own cards go to the discard pile, where only their seat knows them. */
export function throwAway(g: Table, player: Player, cards: Cards): void {
  player.hole = without(player.hole, cards)
  player.up = without(player.up, cards)
  g.dead.push(...cards)
  player.mydead.push(...cards)
}

export function throwOpenly(g: Table, card: PkCard): void {
  g.dead.push(card)
  g.dead_pub.push(card)
}
