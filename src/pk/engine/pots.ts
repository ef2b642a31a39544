import { sortBy } from "../tuples.ts"
import type { Player } from "./player.ts"
import type { Award, Pot, Result } from "./records.ts"
import { halves, type Shows, sharesOf, shownValues, weightOf } from "./showdown.ts"
import type { Table } from "./table.ts"
import type { Showdown } from "./variant.ts"

// The end of a hand: the pot is cut up and paid out.

export const staked = (player: Player): number => player.total - player.fees

/** The chips that a showdown gives back to a seat, since nobody matched them. At most one seat has any. */
export function unmatched({ players }: Table, seat: number): number {
  const matched = Math.max(...players.filter(({ idx }) => idx !== seat).map(staked))
  return players[seat].folded ? 0 : Math.max(0, staked(players[seat]) - matched)
}

/** What a hand brought a seat: its own chips that come back from a showdown are no win. */
export function gained(g: Table, seat: number): number {
  const won = g.result?.won[seat] ?? 0
  return g.result?.uncontested === false ? won - unmatched(g, seat) : won
}

/** The pots without the chips that went back to their owner, which the last one holds. */
export function wonPots(g: Table): Pot[] {
  const { pots, uncontested } = g.result!
  if (uncontested) return pots
  const won = pots.map(pot => {
    const back = pot.eligible.length === 1 ? unmatched(g, pot.eligible[0]) : 0
    const awards = pot.awards.map(([seat, chips, tag]): Award => [seat, chips - back, tag])
    return { ...pot, amount: pot.amount - back, awards }
  })
  return won.filter(({ amount }) => amount > 0)
}

/** The main pot and the side pots, each with the seats that can win it. */
export function sidePots(g: Table): [amount: number, eligible: number[]][] {
  const live = g.live()
  const upTo = (level: number) => g.players.reduce((sum, player) => sum + Math.min(staked(player), level), 0)
  const levels = sortBy([...new Set(live.map(staked))]).filter(level => level > 0)
  if (!levels.length) return [[g.pot(), live.map(player => player.idx)]]
  const pots = levels.map((level, i): [number, number[]] => [
    // the last pot also takes what folded seats put in above it
    upTo(i === levels.length - 1 ? Number.POSITIVE_INFINITY : level) - upTo(levels[i - 1] ?? 0),
    live.filter(player => staked(player) >= level).map(player => player.idx),
  ])
  pots[0][0] += g.players.reduce((sum, player) => sum + player.fees, g.dead_money)
  return pots
}

/** Odd chips go to the first winners after the button. */
export function splitChips(
  g: Table,
  amount: number,
  winners: readonly number[],
): [seat: number, chips: number][] {
  const each = Math.floor(amount / winners.length)
  return sortBy(winners, seat => (seat + g.n - g.button - 1) % g.n).map((seat, i) => [
    seat,
    each + (i < amount % winners.length ? 1 : 0),
  ])
}

const tagged = (g: Table, amount: number, winners: readonly number[], tag: string) =>
  splitChips(g, amount, winners).map(([seat, chips]): Award => [seat, chips, tag])

export function award(g: Table, amount: number, eligible: number[], shows: Shows, kind: Showdown): Award[] {
  if (eligible.length === 1) return [[eligible[0], amount, "all"]]
  const parts = halves(eligible, shows, kind)
  const amounts = parts.map(([, , weight]) => Math.floor((amount * weight) / weightOf(parts)))
  const odd = amounts.reduce((left, part) => left - part, amount)
  return parts.flatMap(([tag, winners], i) => tagged(g, amounts[i] + (i === 0 ? odd : 0), winners, tag))
}

const wouldEnd = (g: Table) => !g.cfg.rebuy && !g.canGoOn()

export function afterHand(g: Table): void {
  g.phase = wouldEnd(g) ? "match_over" : "hand_over"
}

function payOut(g: Table, pots: Pot[], rest: Pick<Result, "uncontested" | "shows" | "kind">): void {
  const won: Record<number, number> = {}
  const pay = ({ awards }: Pot) => {
    for (const [seat, chips] of awards) {
      g.players[seat].chips += chips
      won[seat] = (won[seat] ?? 0) + chips
    }
  }
  pots.forEach(pay)
  // without a next hand there is nothing to roll over to
  const shared = wouldEnd(g)
  let rolled = 0
  for (const pot of pots.filter(({ awards }) => !awards.length)) {
    const seats = pot.eligible.length ? pot.eligible : g.orderFrom(g.button, false)
    if (shared) pot.awards = tagged(g, pot.amount, seats, "shared")
    else rolled += pot.amount
    pay(pot)
  }
  g.carry += rolled
  g.result = { ...rest, pots, won, rolled }
  if (rolled) g.emit("e_rolled", { amt: rolled })
  afterHand(g)
}

/** One seat is left, or none when a trigger knocked out the last ones. */
export function uncontested(g: Table): void {
  const eligible = g.live().map(player => player.idx)
  if (g.sim) {
    g.shares = Object.fromEntries(eligible.map(seat => [seat, 1]))
    g.phase = "hand_over"
    return
  }
  const amount = g.pot()
  for (const p of eligible) g.emit("e_uncontested", { p, amt: amount })
  payOut(g, [{ amount, eligible, awards: tagged(g, amount, eligible, "all") }], {
    uncontested: true,
    shows: {},
  })
}

export function showdown(g: Table): void {
  const kind = g.sd_kind
  const seats = g.live().map(player => player.idx)
  const shows: Shows = {}
  for (const seat of seats) shows[seat] = shownValues(g, g.players[seat])
  if (g.sim) {
    g.shares = sharesOf(seats, shows, kind)
    g.phase = "hand_over"
    return
  }
  const pots = sidePots(g).map(([amount, eligible]) => ({
    amount,
    eligible,
    awards: award(g, amount, eligible, shows, kind),
  }))
  for (const p of seats) if (unmatched(g, p)) g.emit("e_back", { p, amt: unmatched(g, p) })
  g.emit("e_showdown")
  payOut(g, pots, { uncontested: false, shows, kind })
}
