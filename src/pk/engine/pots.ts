import { sortBy } from "../../kit/tuples.ts"
import type { Player } from "./player.ts"
import type { Award, Pot, Result } from "./records.ts"
import { halves, type Shows, sharesOf, shownValues, weightOf } from "./showdown.ts"
import type { Table } from "./table.ts"
import type { Showdown } from "./variant.ts"

// The end of a hand: the pot is cut up and paid out.

export const staked = (player: Player): number => player.total - player.fees

/** The chips that a showdown gives back to a seat, since nobody matched them. */
export function unmatched({ players, result }: Table): { p: number; amt: number } | null {
  const [most, next] = sortBy(players, staked, true)
  const amt = staked(most) - staked(next)
  return amt > 0 && !most.folded && !result?.uncontested ? { p: most.idx, amt } : null
}

/** What a hand brought a seat. Its own chips that came back are no win. */
export function gained(g: Table, seat: number): number {
  if (!g.result) return 0
  const back = unmatched(g)
  return (g.result.won[seat] ?? 0) - (back?.p === seat ? back.amt : 0)
}

/** The pots without the chips that came back, which the last one holds. */
export function wonPots(g: Table): Pot[] {
  const { pots } = g.result!
  const back = unmatched(g)
  if (!back) return pots
  const amount = pots.at(-1)!.amount - back.amt
  const last: Pot[] = amount ? [{ amount, eligible: [back.p], awards: [[back.p, amount, "all"]] }] : []
  return [...pots.slice(0, -1), ...last]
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
    uncontested: eligible.length > 0,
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
  const back = unmatched(g)
  if (back) g.emit("e_back", back)
  g.emit("e_showdown")
  payOut(g, pots, { uncontested: false, shows, kind })
}
