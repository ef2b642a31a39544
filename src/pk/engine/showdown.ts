import { cmp } from "../../kit/tuples.ts"
import { card_make, card_rank, card_suit } from "../card.ts"
import { evaluate } from "../hands/high.ts"
import { badugiValue, lowballKey, lowValueNeg } from "../hands/low.ts"
import { cowpieBestSplit } from "../hands/special.ts"
import type { Player } from "./player.ts"
import type { Shown } from "./records.ts"
import type { Table } from "./table.ts"
import type { Showdown } from "./variant.ts"

// What is compared at each kind of showdown, and who wins which part of a pot.

export type Shows = Record<number, Shown>

export type PotPart = [tag: string, winners: number[], weight: number]

const SPADES = 3

export function shownValues(g: Table, player: Player): Shown {
  const { hole, piles } = player
  const mode = g.cfg.low_straights ? "a6" : "a5"
  if (g.sd_kind === "hi" || g.sd_kind === "hilo") {
    const [hi, low] = g.values(player)
    return { hi, low }
  }
  const own = player.ownCards()
  switch (g.sd_kind) {
    case "cowpie": {
      const hands = (player.split ??= cowpieBestSplit(own))
      return { hi: evaluate(hands?.[0] ?? own), two: hands && evaluate(hands[1]) }
    }
    case "fast10":
      return { hi: evaluate(piles?.[0] ?? own), low: piles && lowballKey(piles[1], mode) }
    case "hilo_nq":
      return { hi: g.value(player), low: own.length < 5 ? null : lowballKey(own, mode) }
    case "lowbadugi":
      return { hi: lowValueNeg(own, mode), badu: badugiValue(own) }
    case "dramaha":
    case "dramadugi":
      return { hi: g.value(player), five: evaluate(hole), badu: badugiValue(hole) }
    default: {
      const spades = hole.filter(card => card_suit(card) === SPADES).map(card_rank)
      return {
        hi: g.value(player),
        low: null,
        sp_hi: spades.length ? Math.max(...spades) : null,
        sp_lo: spades.length ? Math.min(...spades) : null,
        has_js: own.includes(card_make(11, SPADES)),
        has_5s: own.includes(card_make(5, SPADES)),
      }
    }
  }
}

/** The seats that are best in one field, of those that have it. */
function bestAt(field: keyof Shown, eligible: readonly number[], shows: Shows): number[] {
  const sign = field === "low" || field === "sp_lo" ? -1 : 1
  let best: number[] = []
  for (const seat of eligible) {
    if (!shows[seat][field]) continue
    const order = best.length ? sign * cmp(shows[seat][field], shows[best[0]][field]) : 1
    if (order > 0) best = [seat]
    else if (order === 0) best.push(seat)
  }
  return best
}

/** The parts of a pot by their tags, and the field that wins each. */
export const PARTS: Record<Showdown, Record<string, keyof Shown>> = {
  hi: { high: "hi" },
  hilo: { high: "hi", low: "low" },
  hilo_nq: { high: "hi", low: "low" },
  fast10: { high: "hi", low: "low" },
  lowbadugi: { low: "hi", badugi: "badu" },
  dramaha: { omaha: "hi", draw: "five" },
  dramadugi: { omaha: "hi", badugi: "badu" },
  cowpie: { five: "hi", two: "two" },
  chicago: { high: "hi", spade: "sp_hi" },
  lowchicago: { high: "hi", lowspade: "sp_lo" },
  hlchicago: { high: "hi", spadehigh: "sp_hi", spadelow: "sp_lo" },
  twothirds: { high: "hi", spadehigh: "sp_hi", spadelow: "sp_lo" },
  motown: { high: "hi", jack: "has_js", fives: "has_5s" },
}

/** The parts of a pot that somebody wins; none when it rolls over. */
export function halves(eligible: readonly number[], shows: Shows, kind: Showdown): PotPart[] {
  const parts: PotPart[] = []
  for (const tag in PARTS[kind]) {
    const winners = bestAt(PARTS[kind][tag], eligible, shows)
    if (winners.length) parts.push([tag, winners, 1])
  }
  if (kind === "twothirds") {
    const winners = eligible.filter(seat => parts.filter(([, best]) => best.includes(seat)).length >= 2)
    return winners.length ? [["twothirds", winners, 1]] : []
  }
  if (kind === "motown") {
    const both = eligible.filter(seat => shows[seat].has_js && shows[seat].has_5s)
    if (both.length) return [["all", both, 1]]
    parts[0][2] = 4 - (parts.length - 1)
  }
  return parts
}

export const weightOf = (parts: readonly PotPart[]): number => parts.reduce((sum, part) => sum + part[2], 0)

/** Each seat's share of one undivided pot, from 0 to 1. */
export function sharesOf(seats: readonly number[], shows: Shows, kind: Showdown): Record<number, number> {
  const shares: Record<number, number> = {}
  for (const seat of seats) shares[seat] = 0
  const parts = halves(seats, shows, kind)
  for (const [, winners, weight] of parts)
    for (const seat of winners) shares[seat] += weight / weightOf(parts) / winners.length
  return shares
}
