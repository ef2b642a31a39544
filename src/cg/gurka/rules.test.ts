import { expect, it } from "vitest"
import { PkRng } from "../../kit/rng.ts"
import type { Card } from "../cards.ts"
import { CG_DEFAULTS, type Difficulty } from "../defaults.ts"
import { GurkaMatch, GurkaRound, guAiPlay } from "./rules.ts"

const deal = (hands: Card[][], alive = hands.map((_, seat) => seat), dealer = 0) =>
  new GurkaRound(hands.length, dealer, hands, new PkRng(1), CG_DEFAULTS, alive)

it("asks for a higher card, else for any card of the lowest rank", () => {
  const hand: Card[] = [
    [9, "S"],
    [9, "H"],
    [4, "D"],
    [4, "C"],
  ]
  for (const [top, ranks] of [
    [13, [4, 4]],
    [8, [9, 9]],
    [9, [4, 4]],
    [3, [9, 9, 4, 4]],
  ] as const) {
    const round = deal([hand, [[top, "C"], ...hand.slice(1)]])
    round.play(1, [top, "C"])
    expect(
      round
        .legalFor(0)
        .map(card => card[0])
        .sort((a, b) => b - a),
    ).toEqual(ranks)
  }
})

it("lets the first of equal cards take the trick and the last of them be Gurka, past the seats that are out", () => {
  const round = deal([[[9, "S"]], [], [[9, "H"]], [[3, "C"]]], [0, 2, 3])
  round.tricks_played = 6
  expect(round.need).toEqual(["play", 2])
  round.play(2, [9, "H"])
  round.play(3, [3, "C"])
  round.play(0, [9, "S"])
  expect([round.last_trick![0], round.loser, round.need]).toEqual([2, 0, null])
})

it("passes the deal over seats that are out and goes on without the person", () => {
  const match = new GurkaMatch(4, CG_DEFAULTS, new PkRng(3))
  match.dealer = 3
  const first = match.startRound()
  expect(first.need).toEqual(["play", 0])
  first.loser = 0
  match.finishRound(first)
  const second = match.startRound()
  expect([second.dealer, second.need, second.hands.map(hand => hand.length)]).toEqual([
    1,
    ["play", 2],
    [0, 7, 7, 7],
  ])
  expect([match.scores, match.isOver(), match.total_deals]).toEqual([[0, 1, 1, 1], false, 3])
})

it("plays better on each higher level", () => {
  const wins = (levels: readonly Difficulty[]) => {
    let won = 0
    for (let seed = 0; seed < 80; seed++) {
      const match = new GurkaMatch(2, CG_DEFAULTS, new PkRng(seed))
      const chance = new PkRng(seed + 999)
      const round = match.startRound()
      const strong = seed % 2
      while (round.need) {
        const [, seat] = round.need
        round.play(seat, guAiPlay(round, seat, levels[seat === strong ? 0 : 1], chance))
      }
      if (round.loser !== strong) won++
    }
    return won
  }
  expect(wins(["hard", "normal"])).toBeGreaterThan(44)
  expect(wins(["normal", "easy"])).toBeGreaterThan(44)
})
