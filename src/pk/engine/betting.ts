import { sortBy } from "../../kit/tuples.ts"
import { card_rank, card_suit } from "../card.ts"
import { lowOf } from "../hands/low.ts"
import { type Operation, wordOf } from "./answers.ts"
import type { Action, Player } from "./player.ts"
import type { BetRequest, BettingRound } from "./records.ts"
import type { Table } from "./table.ts"
import type { First } from "./variant.ts"

const canAct = (player: Player) => !player.folded && !player.allin

const actingAfter = (g: Table, seat: number) => g.orderFrom(seat).filter(other => canAct(g.players[other]))

/** The worst first face-up card: the lowest, or in a low game the highest. */
function bringsItIn(g: Table): Player | undefined {
  const { low, rule } = g.v
  const rankOf = low && rule !== "low_27" ? lowOf : card_rank
  const showing = g.live().filter(player => player.up.length)
  return sortBy(showing, ({ up: [door] }) => [rankOf(door), card_suit(door)], low)[0]
}

function bestShowing(g: Table): number {
  const board = g.v.family === "stud7" ? g.board : []
  const worth = (player: Player) => g.value(player, [], player.shownCards(), board)
  return sortBy(g.orderFrom(g.button), seat => worth(g.players[seat]), true)[0]
}

/** Nobody is left to bet against. */
function settled(g: Table, cur: number): boolean {
  const acting = g.players.filter(canAct)
  return acting.length === 0 || (acting.length === 1 && acting[0].bet >= cur)
}

/** Opens a betting round and tells whether it is needed. */
export function betBegin(g: Table, first: First, big: boolean): boolean {
  g.round_no++
  if (first !== "blinds") for (const player of g.players) player.bet = 0
  let lastToAct = first === "blinds" ? g.bb_idx : first === "high_up" ? bestShowing(g) - 1 : g.button
  const bringer = first === "bringin" ? bringsItIn(g) : undefined
  if (bringer) {
    g.post(bringer, Math.floor(g.unit() / 2), "bringin", true)
    lastToAct = bringer.idx
  }
  const cur = Math.max(...g.players.map(player => player.bet))
  if (settled(g, cur)) return false
  const size = g.betSize(big)
  g.br = {
    cur,
    queue: actingAfter(g, lastToAct),
    raises: cur > 0 || bringer ? 1 : 0,
    size,
    last: size,
    first,
  }
  g.emit("e_round", { n: g.round_no })
  return true
}

/** The least and the most that a seat may raise to; zeros when it may not. */
function raiseRange(g: Table, { cur, size, last, raises }: BettingRound, player: Player): [number, number] {
  const top = player.chips + player.bet
  if (top <= cur || !g.players.some(other => other !== player && canAct(other))) return [0, 0]
  if (g.cfg.structure === "limit") {
    if (g.liveCount() > 2 && raises >= g.cfg.raise_cap) return [0, 0]
    const target = Math.min(top, cur < size ? size : cur + size)
    return [target, target]
  }
  const most = g.cfg.structure === "pot" ? Math.min(top, cur + g.pot() + cur - player.bet) : top
  return [Math.min(most, cur === 0 ? g.unit() : cur + Math.max(last, g.unit())), most]
}

/** Asks the next seat, or closes the round and returns true. */
export function betNext(g: Table): boolean {
  const round = g.br!
  const { queue, cur } = round
  while (queue.length && !canAct(g.players[queue[0]])) queue.shift()
  if (!queue.length || g.liveCount() <= 1 || settled(g, cur)) {
    g.br = null
    return true
  }
  const player = g.players[queue[0]]
  const [min_to, max_to] = raiseRange(g, round, player)
  g.req = {
    kind: "bet",
    p: player.idx,
    to_call: Math.min(cur - player.bet, player.chips),
    can_check: player.bet >= cur,
    can_raise: min_to > cur,
    min_to,
    max_to,
    pot: g.pot(),
    chips: player.chips,
    bet: player.bet,
    cur,
    round: g.round_no,
    structure: g.cfg.structure,
  }
  return false
}

const COUNTED = { fold: "folds", check: "checks", call: "calls", bet: "raises", raise: "raises" } as const

function act(g: Table, player: Player, action: Action, chips = 0): void {
  const stats = g.stats[player.idx]
  stats[COUNTED[action]]++
  player.hist.push([g.round_no, action, chips / Math.max(1, g.pot())])
  player.last_act = action
  if (!chips) return
  g.putIn(player, chips, true)
  if (g.round_no === 1 && !player.vol) {
    player.vol = true
    stats.vol++
  }
}

function raise(g: Table, round: BettingRound, player: Player, to: number): void {
  const increase = to - round.cur
  const full = increase >= round.last
  const action = round.cur > 0 ? "raise" : "bet"
  act(g, player, action, to - player.bet)
  round.cur = to
  round.raises++
  if (full && g.cfg.structure !== "limit") round.last = increase
  round.queue = actingAfter(g, player.idx).filter(seat => full || seat !== player.idx)
  g.emit(`e_${action}`, { p: player.idx, to, allin: player.allin })
}

/** Applies the answer of the seat at the head of the queue; what isn't allowed becomes a call. */
export function betApply(g: Table, answer: unknown): void {
  const round = g.br!
  const { p, can_raise, can_check, min_to, max_to, to_call } = g.req_last as BetRequest
  const player = g.players[p]
  const word = wordOf(answer)
  round.queue.shift()
  if (word === "raise" && can_raise) {
    const wish = Array.isArray(answer) && Number.isFinite(answer[1]) ? Math.trunc(answer[1]) : min_to
    raise(g, round, player, Math.max(min_to, Math.min(max_to, wish)))
  } else if (can_check) {
    act(g, player, "check")
    g.emit("e_check", { p })
  } else if (word === "fold") {
    player.folded = true
    act(g, player, "fold")
    g.emit("e_fold", { p })
  } else {
    act(g, player, "call", to_call)
    g.emit("e_call", { p, amt: to_call, allin: player.allin })
  }
}

export const bet: Operation<"bet"> = (g, [, first, big], answer) => {
  if (g.sim) return true
  if (answer !== undefined) betApply(g, answer)
  else if (!betBegin(g, first, big)) return true
  return betNext(g)
}

/**
 * After a full raise that was only called, the engine asks the raiser once more, and stored journals hold that
 * answer. It is no decision, since nobody may raise his own bet: whoever drives the game answers it with a call.
 */
export function asksRaiserAgain({ req, players }: Table): boolean {
  if (req?.kind !== "bet" || req.to_call > 0) return false
  const [round, action] = players[req.p].hist.at(-1) ?? []
  return round === req.round && (action === "bet" || action === "raise")
}
