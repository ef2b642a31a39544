import { range } from "../../kit/lists.ts"
import { cmp, type Value } from "../../kit/tuples.ts"
import { Game } from "../engine/game.ts"
import type { Player } from "../engine/player.ts"
import { PARTS, shownValues } from "../engine/showdown.ts"
import { autoAnswer, hs } from "./auto.ts"
import { pilesWorth } from "./piles.ts"

// What is a good hand differs from game to game and from round to round. So a hand is rated among those that
// are held then, which a few sampled hands tell.

const SEATS = 4
const HANDS = 75

/** What a seat has for each part of the pot; null is nothing. */
function assets(g: Game, player: Player): Value[] {
  if (player.piles) return [pilesWorth(player.piles, g.cfg.low_straights)]
  const high = hs(g, player.ownCards(), player.idx)
  if (g.sd_kind === "hi" || g.sd_kind === "fast10") return [high]
  const shown = shownValues(g, player)
  return Object.values(PARTS[g.sd_kind]).map((field, part) => (part ? (shown[field] ?? null) : high))
}

type Order = (a: Value, b: Value) => number

/** From nothing to the best, for each part of the pot. */
const ordersOf = (g: Game): Order[] =>
  Object.values(PARTS[g.sd_kind]).map((field, part) => {
    const sign = part && (field === "low" || field === "sp_lo") ? -1 : 1
    return (a, b) => (a === null || b === null ? Number(a !== null) - Number(b !== null) : sign * cmp(a, b))
  })

interface Usual {
  orders: Order[]
  /** By betting round and part of the pot, the weakest first. */
  rounds: Value[][][]
}

function sampled({ vid, cfg }: Game): Usual {
  const names = range(0, SEATS).map(String)
  const ais = names.map(() => true)
  const table = new Game(vid, SEATS, names, ais, cfg, null, 1)
  const orders = ordersOf(table)
  const rounds: Value[][][] = []
  for (let hand = 0; hand < HANDS; hand++) {
    for (const player of table.players) player.chips = cfg.chips
    table.newHand()
    for (let round = 0; table.req; table.respond(autoAnswer(table, table.req, undefined, true))) {
      if (table.req.kind !== "bet" || table.round_no === round) continue
      round = table.round_no
      const held = table.live().map(player => assets(table, player))
      const parts = (rounds[round] ??= held[0].map(() => []))
      for (const [part, list] of parts.entries()) list.push(...held.map(hand => hand[part]))
    }
  }
  for (const parts of rounds) for (const [part, list] of parts?.entries() ?? []) list.sort(orders[part])
  return { orders, rounds }
}

const usual = new Map<string, Usual>()

/** The share of the list that is weaker; equals count half. */
function shareBelow(list: Value[], asset: Value, order: Order): number {
  const count = (isBelow: (other: Value) => boolean) => {
    let from = 0
    for (let to = list.length; from < to; ) {
      const middle = (from + to) >> 1
      if (isBelow(list[middle])) from = middle + 1
      else to = middle
    }
    return from
  }
  const weaker = count(other => order(other, asset) < 0)
  return (weaker + count(other => order(other, asset) <= 0)) / 2 / list.length
}

/** How good a seat's hand is among those that are usual now, from 0 to 1. */
export function standing(g: Game, player: Player): number {
  const key = [g.vid, g.sd_kind, g.cfg.low_straights].join()
  const { orders, rounds } = usual.get(key) ?? sampled(g)
  usual.set(key, { orders, rounds })
  const parts = rounds[Math.min(g.round_no, rounds.length - 1)]
  const shares = assets(g, player).map((asset, part) => shareBelow(parts[part], asset, orders[part]))
  // a hand that is good for one part is worth more than one that is fair for all
  return (Math.max(...shares) + shares.reduce((a, b) => a + b) / shares.length) / 2
}
