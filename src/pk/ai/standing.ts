import { Game } from "../engine/game.ts"
import type { Player } from "../engine/player.ts"
import { range } from "../tuples.ts"
import { autoAnswer, hs } from "./auto.ts"
import { pilesWorth } from "./piles.ts"

const SEATS = 4
const HANDS = 75

/** By game, the strengths of the hands that are held in each betting round, the weakest first. */
const usual = new Map<string, number[][]>()

const strengthOf = (g: Game, player: Player): number =>
  player.piles ? pilesWorth(player.piles) : hs(g, player.ownCards(), player.idx)

function usualStrengths(g: Game): number[][] {
  const rounds: number[][] = []
  const names = range(0, SEATS).map(String)
  const table = new Game(
    g.vid,
    SEATS,
    names,
    names.map(() => true),
    { ...g.cfg, chips: 10000 },
    null,
    1,
  )
  for (let hand = 0; hand < HANDS; hand++) {
    table.newHand()
    for (let round = 0; table.req; table.respond(autoAnswer(table, table.req, undefined, true))) {
      if (table.req.kind !== "bet" || table.round_no === round) continue
      round = table.round_no
      for (const player of table.live()) (rounds[round] ??= []).push(strengthOf(table, player))
    }
  }
  for (const strengths of rounds) strengths?.sort((a, b) => a - b)
  return rounds
}

/** The share of the hands usual in this game and round that are weaker than the seat's. */
export function standing(g: Game, player: Player): number {
  const rounds = usual.get(g.vid) ?? usualStrengths(g)
  usual.set(g.vid, rounds)
  const strengths = rounds[Math.min(g.round_no, rounds.length - 1)]
  const own = strengthOf(g, player)
  const placeOf = (least: (strength: number) => boolean) => {
    let from = 0
    for (let to = strengths.length; from < to; ) {
      const middle = (from + to) >> 1
      if (least(strengths[middle])) to = middle
      else from = middle + 1
    }
    return from
  }
  return (placeOf(strength => strength >= own) + placeOf(strength => strength > own)) / 2 / strengths.length
}
