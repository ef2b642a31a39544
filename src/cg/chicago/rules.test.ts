import { describe, expect, it } from "vitest"
import { cardLabels, cardsOf, cdiff, makeDeck, newRng } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { loadTexts } from "../matches.testing.ts"
import { openWindow } from "../play-match.testing.ts"
import { playOut } from "../playout.ts"
import { chAiCall, chChooseDiscards, chPolicy } from "./ai.ts"
import { games } from "./game.ts"
import { CH_CLASSES, ChicagoMatch, ChicagoRound, chEval } from "./rules.ts"

const NOTHING = "2H 4H 7H 9D JD"
const ROYAL = "10S JS QS KS AS"

/** A deal for two in which seat 0 speaks first. */
function deal(text: string, scores = [0, 0], stock?: string): ChicagoRound {
  const hands = text.split("/").map(cardsOf)
  const rest = stock === undefined ? cdiff(makeDeck(), hands.flat()) : cardsOf(stock)
  return new ChicagoRound(2, 1, hands, rest, newRng(1), CG_DEFAULTS, scores)
}

/** The same, after both have kept their cards. */
function kept(text: string): ChicagoRound {
  const round = deal(text)
  while (round.need?.[0] === "exchange") round.resolveExchange(round.need[1], [])
  return round
}

it.each([
  ["AS 9H 7C 4D 2S", "high", [14, 9, 7, 4, 2], "9H 7C 4D 2S"],
  ["AS 9S 8S 7S 6H", "high", [14, 9, 8, 7, 6], "6H"],
  ["KS 9H 8C 6D 5S", "high", [13, 9, 8, 6, 5], "KS"],
  ["QS KH AC 2D 3S", "high", [14, 13, 12, 3, 2], "QS KH 2D 3S"],
  ["3S 3H AS 9S 5S", "pair", [3, 14, 9, 5], "AS 9S 5S"],
  ["3S 3H 9C 9D KS", "twopair", [9, 3, 13], "KS"],
  ["3S 3H 3C 9D KS", "trips", [3, 13, 9], "9D KS"],
  ["AS 2H 3C 4D 5S", "straight", [5], ""],
  ["2S 4S 7S 9S KS", "flush", [13, 9, 7, 4, 2], ""],
  ["3S 3H 3C KD KS", "full", [3, 13], ""],
  ["3S 3H 3C 3D KS", "quads", [3, 13], "KS"],
  ["AS 2S 3S 4S 5S", "sflush", [5], ""],
  [ROYAL, "royal", [14], ""],
])("%s is %s %j, and the computer throws %j", (text, name, ranks, thrown) => {
  const [cls, tie] = chEval(cardsOf(text))
  expect([CH_CLASSES[cls], tie, chChooseDiscards(cardsOf(text))]).toEqual([name, ranks, cardsOf(thrown)])
})

describe("the exchanges", () => {
  it.each([
    [`3S 3C 5S 8C KS / ${NOTHING}`, [1, 0]],
    [`3S 3C 3D 8C KS / ${NOTHING}`, [3, 0]],
    ["3S 3C 5S 8C KS / AH AD 7H 9D JD", [0, 0]],
  ])("of %s score %j at once", (hands, delta) => {
    expect(kept(hands).delta).toEqual(delta)
  })

  it("skip a seat with 41 points, whose hand counts all the same", () => {
    const round = deal(`3S 3C 3D 8C 8S / ${NOTHING}`, [41, 40])
    round.resolveExchange(1, [])
    expect([round.delta, round.need]).toEqual([
      [6, 0],
      ["exchange", 1],
    ])
  })

  it("pass at once when every seat has 41 points", () => {
    const round = deal(`3S 3C 3D 3H KS / ${NOTHING}`, [41, 45])
    expect([round.delta, round.announced.length, round.need]).toEqual([[8, 0], 2, ["call", 0]])
  })

  it("refuse a foreign or repeated card without a trace", () => {
    const round = deal(`${ROYAL} / ${NOTHING}`)
    for (const wrong of ["AS 2H", "AS AS"])
      expect(() => round.resolveExchange(0, cardsOf(wrong))).toThrow("bad exchange")
    expect([round.hands[0], round.dump, round.log_events]).toEqual([cardsOf(ROYAL), [], []])
  })

  it("deal the discards again when the stock runs out; a playout leaves the match's chance alone", () => {
    const round = deal(`${ROYAL} / ${NOTHING}`, [0, 0], "2C")
    const state = round.rng.s
    round.cloneSim().resolveExchange(0, cardsOf("AS KS QS"))
    expect([round.rng.s, round.stock]).toEqual([state, cardsOf("2C")])
    round.resolveExchange(0, cardsOf("AS KS QS"))
    expect(cardLabels(round.hands[0])).toMatch(/^10♠ J♠ [QKA]♠ [QKA]♠ 2♣$/)
    expect([round.stock.length, round.dump]).toEqual([1, []])
  })

  it("end deal and match on a royal straight flush, whatever the scores", () => {
    const round = kept(`${ROYAL} / ${NOTHING}`)
    const match = new ChicagoMatch(2, CG_DEFAULTS, newRng(1))
    match.book([0, 40])
    match.finishRound(round)
    expect([round.need, round.tricks_played, match.scores]).toEqual([null, 0, [20, 40]])
    expect([match.isOver(), match.winners()]).toEqual([true, [0]])
  })
})

it.each([
  ["the last trick with a two, and a flush twice", `2S 5S 8S KS AS / ${NOTHING}`, null, [5 + 2 * 5, 0]],
  ["a Chicago, with nothing for its last trick", `2S 5S 8S KS AC / ${NOTHING}`, 0, [15, 0]],
  ["the second seat's Chicago, and its hand twice", `${NOTHING} / 2S 3S 4S 5S 6S`, 1, [0, 15 + 2 * 11]],
  ["a failed Chicago with two pairs", "2H 8S 8C AS AC / 4H 7H 9H QH JD", 0, [2 * 2 - 15, 2]],
  ["the higher pair at the end", "3S 3C 5S 8C KS / AH AD 7H 9D JD", null, [2, 1]],
  ["equal straights", "5S 6S 7S 8S 9C / 5H 6H 7H 8H 9D", null, [2, 0]],
  ["a straight", `5S 6S 7S 8S 9C / ${NOTHING}`, null, [2 + 2 * 4, 0]],
])("scores %s", (_, hands, caller, delta) => {
  const round = kept(hands)
  for (let seat = 0; round.need![0] === "call"; seat++) round.resolveCall(seat, seat === caller)
  const highFirst = (deal: ChicagoRound, seat: number) =>
    seat === 0 ? deal.legalFor(0).toSorted((a, b) => b[0] - a[0])[0] : chPolicy(deal, seat, newRng(1))
  expect(playOut(round, highFirst, newRng(1)).delta).toEqual(delta)
})

it.each([
  ["AS AH AC AD KS", [false, true, true]],
  ["AS KS QS AC 9S", [false, false, true]],
  ["3S 3C 5D 8C 6S", [false, false, false]],
])("with %s, easy, normal and hard call: %j", (hand, calls) => {
  const levels = ["easy", "normal", "hard"] as const
  expect(levels.map(level => chAiCall(kept(`${hand} / ${NOTHING}`), 0, level, newRng(1)))).toEqual(calls)
})

it("tells the person why he isn't asked for an exchange", () => {
  loadTexts()
  const win = openWindow(games[0], 2, 1)
  const said = () => {
    win.openDeal()
    return [win.handBanner(), ...win.logLines.slice(-1)].map(text => text.includes("41 or more"))
  }
  expect(said()).toEqual([false, false])
  win.match!.scores[0] = 41
  expect(said()).toEqual([true, true])
})
