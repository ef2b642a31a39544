import { clamp } from "../../kit/numbers.ts"
import { pyRound } from "../../kit/tuples.ts"
import type { PkCard } from "../card.ts"
import type { Table } from "../engine/table.ts"

// What a seat knows: the cards it has seen, and what the others' betting says of them.

export function knownCards(g: Table, v: number): Set<PkCard> {
  const me = g.players[v]
  const known = new Set(me.ownCards().concat(g.board, me.mydead, g.dead_pub, g.offer))
  for (const player of g.players) for (const card of player.shownCards()) known.add(card)
  if (g.req?.kind === "choice" && g.req.p === v && g.req.card !== null) known.add(g.req.card)
  return known
}

export function unseenCards(g: Table, v: number): PkCard[] {
  const known = knownCards(g, v)
  return g.all_cards.filter(card => !known.has(card))
}

/** How often the seat pays to play a hand. */
export const oppVpip = (g: Table, j: number): number => (g.stats[j].vol + 3) / (g.stats[j].hands + 8)

export const oppAggression = (g: Table, j: number): number =>
  (g.stats[j].raises + 1) / (g.stats[j].calls + g.stats[j].raises + 3)

/** What an action promises: by itself, from a tight seat, and by its size. */
const PROMISE = {
  raise: [0.42, 0.3, 0.15],
  bet: [0.34, 0.26, 0.12],
  call: [0.16, 0.22, 0.08],
  check: [0, 0, 0],
  fold: [0, 0, 0],
}

/** How much a bet or raise of seat j tells: nothing when it raises with anything. */
function honesty(g: Table, j: number): number {
  const { raises, calls, checks, folds } = g.stats[j]
  return clamp(2 - (3 * (raises + 1)) / (raises + calls + checks + folds + 6), 0, 1)
}

/** The weakest strength that seat j plausibly holds now. Each bet and raise adds to what the ones before told. */
export function oppFloor(g: Table, j: number): number {
  const tight = 1 - Math.min(1, 1.3 * oppVpip(g, j))
  const honest = honesty(g, j)
  let called = 0
  let weaker = 1
  for (const [round, action, size] of g.players[j].hist) {
    const [base, byTight, bySize] = PROMISE[action]
    const now = round === g.round_no ? 1 : 0.4
    const floor = now * (base + byTight * tight + bySize * Math.min(1, size))
    if (action === "call") called = Math.max(called, floor)
    else weaker *= 1 - honest * floor
  }
  return Math.min(0.92, Math.max(called, 1 - weaker))
}

export const percent = (share: number): number => pyRound(100 * share)

export const describeOpponent = (g: Table, j: number): number[] =>
  [oppVpip(g, j), oppAggression(g, j), oppFloor(g, j)].map(percent)
