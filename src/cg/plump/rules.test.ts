import { describe, expect, it } from "vitest"
import { range } from "../../kit/lists.ts"
import { cardsOf, newRng } from "../cards.ts"
import { CG_DEFAULTS, type CgSettings } from "../defaults.ts"
import { blindWinChance, estimateTricks, plumpAiBid } from "./ai.ts"
import { heuristicPlay } from "./policy.ts"
import { PlumpMatch, PlumpRound } from "./rules.ts"

/** A deal for three of these hands, or of so many cards, in which seat 0 speaks first; then these bids. */
function deal(hands: string | number, bids: number[] = [], settings: Partial<CgSettings> = {}): PlumpRound {
  const held = typeof hands === "string" ? hands.split("/").map(cardsOf) : null
  const [cards, trump] = [held?.[0].length ?? Number(hands), settings.trump_spades ? ("S" as const) : null]
  const round = new PlumpRound(3, 2, cards, trump, { ...CG_DEFAULTS, ...settings }, newRng(1), [
    true,
    false,
    true,
  ])
  round.hands = held ?? round.hands
  for (const [seat, bid] of bids.entries()) round.resolveBid(seat, bid)
  return round
}

describe("the rules", () => {
  it.each([
    [3, [2], true, [0, 1, 2, 3]],
    [3, [1, 0], false, [0, 1, 3]],
    [3, [3, 1], false, [0, 1, 2, 3]],
    [1, [0, 0], false, [0]],
    [1, [1, 0], false, [1]],
    [3, [], true, [1, 2, 3]],
  ])("with %d cards, after %j and no 0 twice: %s, one may bid %j", (cards, bids, no_zero_twice, legal) => {
    expect(deal(cards, bids, { no_zero_twice }).legalBids(bids.length)).toEqual(legal)
  })

  it("allows a second 0 when nothing else is left", () => {
    const round = deal(1, [0, 0])
    round.settings.no_zero_twice = true
    expect(round.legalBids(2)).toEqual([0])
  })

  it("refuses an even bid without a trace", () => {
    const round = deal(3, [1, 1])
    expect(() => round.resolveBid(2, 1)).toThrow("illegal bid")
    expect([round.bids, round.need]).toEqual([
      [1, 1, null],
      ["bid", 2],
    ])
  })

  it("lets the earliest of the highest bidders lead", () => {
    expect(
      [
        [2, 3, 3],
        [0, 0, 0],
      ].map(bids => deal(5, bids).need![1]),
    ).toEqual([1, 0])
  })

  it.each([
    [[10, 0, 1], [10, 0, 0], false, [110, 10, 0], [false, true, false]],
    [[3, 0, 0], [3, 7, 0], true, [13, 0, 5], [false, false, true]],
  ])(
    "the bids %j and tricks %j (0 worth 5: %s) score %j",
    (bids, tricks_won, zero_worth_5, points, zeros) => {
      const round = Object.assign(deal(10, bids, { zero_worth_5 }), { tricks_won })
      const match = new PlumpMatch(3, CG_DEFAULTS, newRng(1))
      round.finishRound()
      match.finishRound(round)
      expect([match.scores, match.made_zero_last]).toEqual([points, zeros])
    },
  )

  it("goes from ten cards to two blind deals and back", () => {
    const match = new PlumpMatch(5, { ...CG_DEFAULTS, trump_spades: true })
    const dealt: number[] = []
    for (; !match.isOver(); match.finishRound(match.current_round!)) dealt.push(match.startRound().cards)
    expect(dealt.join(" ")).toBe("10 9 8 7 6 5 4 3 2 1 1 2 3 4 5 6 7 8 9 10")
    expect(match.current_round!.trump).toBe("S")
  })
})

describe("the computer", () => {
  it("counts honours, small trumps and long trumps", () => {
    const hand = cardsOf("2S 3S JS AH KC QD")
    expect([estimateTricks(hand, null), estimateTricks(hand, "S")]).toEqual([2.35, 3.1])
  })

  it("bids blind without its own card, and knows that a bid of 1 gives it the lead", () => {
    for (const own of ["AH", "3C"]) {
      const round = deal(`2H / ${own} / 2D`, [0])
      expect([blindWinChance(round, 1, 0), blindWinChance(round, 1, 1)]).toEqual([12 / 50, 1])
      expect(plumpAiBid(round, 1, "hard", newRng(1))).toBe(1)
    }
  })

  it("takes the lower neighbour of a forbidden bid", () => {
    const round = deal("2S 3S 4S / 5S 6S 7S / AH 2H 3H", [1, 1])
    const bids = range(0, 500).map(seed => plumpAiBid(round, 2, "normal", newRng(seed)))
    expect(bids.filter(bid => bid === 0).length / 500).toBeCloseTo(0.8, 1)
  })

  it("at hard, bids all of a sure hand", () => {
    expect(plumpAiBid(deal("AS AH AC / 5S 6S 7S / 2H 3H 4H"), 0, "hard", newRng(1))).toBe(3)
  })

  const HANDS = "3H 9H KH / 4H 10H QH / 2H 8H AH"

  it.each([
    ["leads high for tricks", "normal", [1, 0, 0], "", "KH"],
    ["at an underbid table leads its middle card", "hard", [1, 0, 0], "", "9H"],
    ["leads low for none", "normal", [0, 0, 0], "", "3H"],
    ["wins cheaply", "normal", [2, 1, 1], "9H", "10H"],
    ["at an overbid table wins high", "hard", [2, 1, 1], "9H", "QH"],
    ["sheds its highest loser", "normal", [2, 0, 0], "KH", "QH"],
  ] as const)("%s", (_, level, bids, played, card) => {
    const round = deal(HANDS, [...bids])
    for (const one of cardsOf(played)) round.play(round.need![1], one)
    expect([heuristicPlay(round, round.need![1], level, newRng(1))]).toEqual(cardsOf(card))
  })

  it.each([
    ["grabs a trick that another needs", [3, 1, 0], "9H 4H", true, "AH"],
    ["lets a full seat overshoot", [3, 0, 0], "9H 10H", true, "8H"],
    ["ducks when tricks are to spare", [1, 1, 0], "9H 4H", true, "8H"],
    ["spoils nothing when that is switched off", [3, 1, 0], "9H 4H", false, "8H"],
  ])("with its bid lost, %s", (_, bids, played, evil_ai, card) => {
    const round = deal(HANDS, [], { evil_ai })
    Object.assign(round, { bids, tricks_won: [0, 0, 1] }).startPlay(0)
    for (const one of cardsOf(played)) round.play(round.need![1], one)
    expect([heuristicPlay(round, 2, "normal", newRng(1)), round.evil_noted.has(2)]).toEqual([
      ...cardsOf(card),
      evil_ai,
    ])
  })
})
