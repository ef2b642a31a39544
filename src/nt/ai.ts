import { clamp } from "../kit/numbers.ts"
import { own } from "../kit/records.ts"
import {
  NT_CARD_MAX,
  NT_CARD_MIN,
  NT_CARDS,
  type NtGame,
  type NtPlayer,
  ntCardScore,
  ntStartTokens,
} from "./rules.ts"

type ByLevel = Record<string, number>

const levels = (easy: number, normal: number, hard: number): ByLevel => ({ easy, normal, hard })

export const NT_BASE_THRESHOLD = levels(1.5, -1, 0)
export const NT_URGENCY_SCALE = levels(8, 13, 18)
export const NT_RANDOM_SLIP = levels(0.25, 0.1, 0)
export const NT_PILE_PRESSURE = levels(0, 0.3, 0.5)
export const NT_PILE_FREE = levels(99, 12, 12)
export const NT_NEIGHBOUR_VALUE = levels(0, 3, 3)
export const NT_OPTION_STALL_FLOOR = levels(0, 0, 0)
export const NT_SNIPE_BONUS = levels(0, -2, -3)
export const NT_DENY_BONUS = levels(0, 0, 0)
export const NT_PATIENCE_SCALE = levels(0, 4, 6)
export const NT_SQUEEZE_BONUS = levels(0, 2, 3)

export const ntGet = (table: ByLevel, level: string, fallback = 0): number => own(table, level) ?? fallback

export const ntWith = (cards: Iterable<number>, card: number): Set<number> => new Set([...cards, card])

const costOf = ({ scoringMode }: NtGame, { cards }: NtPlayer, card: number) =>
  ntCardScore(ntWith(cards, card), scoringMode) - ntCardScore(cards, scoringMode)

const rivalsOf = (g: NtGame, player: NtPlayer) => g.players.filter(other => other !== player)

export const ntSeenCards = (g: NtGame): Set<number> =>
  ntWith(
    g.players.flatMap(({ cards }) => [...cards]),
    g.activeCard!,
  )

/** The chance that a value nobody has seen is still to come. */
export function ntUnseenOdds(g: NtGame): number {
  const unseen = NT_CARDS - ntSeenCards(g).size
  return unseen > 0 ? g.deck.length / unseen : 0
}

/** The values that would lengthen the run in which the card would stand. */
export function ntRunExtensions(cards: ReadonlySet<number>, card: number): Set<number> {
  let [low, high] = [card - 1, card + 1]
  while (cards.has(low)) low--
  while (cards.has(high)) high++
  return new Set([low, high].filter(value => value >= NT_CARD_MIN && value <= NT_CARD_MAX))
}

export function ntLiveNeighbours(g: NtGame, player: NtPlayer, card: number): number[] {
  const seen = ntSeenCards(g)
  return [...ntRunExtensions(player.cards, card)].filter(value => !seen.has(value))
}

export const ntNeighbourOption = (g: NtGame, player: NtPlayer, card: number, stall = 1): number =>
  g.scoringMode === "official"
    ? ntGet(NT_NEIGHBOUR_VALUE, player.difficulty) *
      ntUnseenOdds(g) *
      ntLiveNeighbours(g, player, card).length *
      stall
    : 0

const spentBy = (g: NtGame, player: NtPlayer) => 1 - player.tokens / ntStartTokens(g.players.length)

/** What a card may cost, by how short the player is of tokens. Having more than at the start is no hardship. */
const plainThreshold = (g: NtGame, player: NtPlayer) =>
  ntGet(NT_BASE_THRESHOLD, player.difficulty, 0.75) +
  ntGet(NT_URGENCY_SCALE, player.difficulty, 13) * Math.max(0, spentBy(g, player)) ** 2 +
  Math.max(0, (8 - g.deck.length) * 0.2)

export const ntSimpleTakeEstimate = (g: NtGame, op: NtPlayer, card: number, pot: number): boolean =>
  !op.tokens || costOf(g, op, card) - pot <= plainThreshold(g, op)

/** Would the card, passed now, go round the table? */
export function ntCardComesBack(g: NtGame, player: NtPlayer): boolean {
  const { players } = g
  const seat = players.indexOf(player)
  if (seat < 0) return true
  for (let step = 1; step < players.length; step++)
    if (
      ntSimpleTakeEstimate(g, players[(seat + step) % players.length], g.activeCard!, g.activeTokens + step)
    )
      return false
  return true
}

export function ntRivalCheapestCost(g: NtGame, player: NtPlayer, card: number): number {
  const costs = rivalsOf(g, player).map(rival => costOf(g, rival, card))
  return costs.length ? Math.min(...costs) : card
}

/** What taking the card would cost now (`marginal`), and the most that this player should pay (`threshold`). */
export function ntEvaluate(g: NtGame, player: NtPlayer) {
  const level = (table: ByLevel, fallback = 0) => ntGet(table, player.difficulty, fallback)
  const card = g.activeCard!
  const rivals = rivalsOf(g, player)
  const theirTokens = rivals.reduce((sum, { tokens }) => sum + tokens, 0)
  const rawMarginal = costOf(g, player, card) - g.activeTokens
  const comesBack = ntCardComesBack(g, player)
  const option = ntNeighbourOption(g, player, card, comesBack ? level(NT_OPTION_STALL_FLOOR) : 1)
  const cushion = clamp(
    (player.tokens - theirTokens / rivals.length) / ntStartTokens(g.players.length),
    -1,
    1,
  )
  const squeeze = !theirTokens && player.tokens > 0
  const rivalCost = ntRivalCheapestCost(g, player, card)
  const deny = rivalCost <= 0
  const pilePressure = level(NT_PILE_PRESSURE) * Math.max(0, g.activeTokens - level(NT_PILE_FREE, 99))
  let threshold = plainThreshold(g, player) - level(NT_PATIENCE_SCALE) * cushion
  if (squeeze) threshold -= level(NT_SQUEEZE_BONUS)
  if (deny) threshold += level(NT_DENY_BONUS)
  if (!comesBack) threshold += level(NT_SNIPE_BONUS)
  threshold = Math.max(0, threshold + pilePressure)
  return {
    marginal: rawMarginal - option,
    pilePressure,
    rawMarginal,
    option,
    comesBack,
    threshold,
    spentFraction: spentBy(g, player),
    cushion,
    rivalCost,
    deny,
    squeeze,
  }
}

export type NtEvaluation = ReturnType<typeof ntEvaluate>

export function ntDecideTake(g: NtGame, player: NtPlayer): boolean {
  if (!player.tokens) return true
  const { marginal, threshold } = ntEvaluate(g, player)
  const take = marginal <= threshold
  const slip = ntGet(NT_RANDOM_SLIP, player.difficulty)
  return slip && g.rng.random() < slip ? !take : take
}
