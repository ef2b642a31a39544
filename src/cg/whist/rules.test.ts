import { describe, expect, it } from "vitest"
import { range } from "../../kit/lists.ts"
import { cardLabel, cardLabels, cardsOf, makeDeck, newRng, sortCards } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { sampleHands } from "../playout.ts"
import { fwAiColor, ntValue, twAiDraw, twAiPlay, twAiSwap } from "./ai.ts"
import { FourWhistMatch, FourWhistRound, TwoWhistRound } from "./rules.ts"

const handsOf = (text: string) => text.split("/").map(cardsOf)
const card = (text: string) => cardsOf(text)[0]

describe("Fyrmanswhist", () => {
  /** Seat 1 deals; then these colour cards, from seat 0 on. */
  function deal(colours = "", hands = "2S 2H / 3S 3H / 4S 4H / 5S 5H"): FourWhistRound {
    const round = new FourWhistRound(4, 1, handsOf(hands), newRng(1), CG_DEFAULTS)
    for (const [seat, colour] of cardsOf(colours).entries()) round.resolveColor(seat, colour)
    return round
  }

  it("is dealt card by card", () => {
    const [rng, deck] = [newRng(5), makeDeck()]
    rng.randrange(4)
    rng.shuffle(deck)
    const { hands } = new FourWhistMatch(4, CG_DEFAULTS, newRng(5)).startRound()
    expect(hands[1]).toEqual(sortCards(deck.filter((_, i) => i % 4 === 1)))
  })

  it.each([
    ["2S 3S 4S 5S", "4♠ 5♠ 2♠ 3♠", null, 2],
    ["2H 3H 4H 5H", "4♥", 2, 1],
    ["2H 3H 4S 5S", "4♠ 5♠ 2♥", 0, 3],
  ])("of the colour cards %s turns %s", (colours, turned, demander, leader) => {
    const round = deal(colours)
    expect(cardLabels(round.revealed.map(([, shown]) => shown))).toBe(turned)
    expect([round.demander, round.black, round.need]).toEqual([demander, demander === null, ["play", leader]])
  })

  it("lets a computer know only the turned cards that are still held", () => {
    const round = deal("2H 3H 4S 5S")
    round.play(3, card("5S"))
    expect(round.knownFor(0)).toEqual({ 2: cardsOf("4S") })
  })

  it("refuses a colour card out of turn or from another hand", () => {
    const round = deal()
    expect(() => round.resolveColor(1, card("3S"))).toThrow("not this player's choice")
    expect(() => round.resolveColor(0, card("3S"))).toThrow("card not in hand")
    expect([round.choice, round.need]).toEqual([{}, ["color", 0]])
  })

  it.each([
    ["2H 3S 4S 5S", [5, 2, 4, 2], [3, 0]],
    ["2H 3S 4S 5S", [2, 5, 2, 4], [0, 6]],
    ["2S 3S 4S 5S", [2, 5, 2, 4], [3, 0]],
    ["2S 3S 4S 5S", [7, 0, 6, 0], [0, 7]],
  ])("after %s, the tricks %j score %j", (colours, tricks_won, points) => {
    const round = Object.assign(deal(colours), { tricks_won })
    round.finishRound()
    expect(round.points).toEqual(points)
  })

  it("may end level after four deals, whatever the points", () => {
    const match = new FourWhistMatch(4, { ...CG_DEFAULTS, fw_mode: "four" }, newRng(1))
    const over = range(0, 4).map(i => {
      match.book(i < 2 ? [7, 0] : [0, 7])
      return match.isOver()
    })
    expect([over, match.winners()]).toEqual([
      [false, false, false, true],
      [0, 1],
    ])
  })

  it.each([
    ["AS AH AC 3S 2D", "3♠"],
    ["AS AH AC AD 3H 2S", "3♥"],
    ["AS AH AC QD 3D 4D", "3♦"],
    ["2H 3D", "2♥"],
    ["AS KS AC KC", "K♠"],
  ])("the computer with %s shows %s", (hand, shown) => {
    expect(cardLabel(fwAiColor(deal("", `${hand} / / /`), 0, "normal", newRng(1)))).toBe(shown)
  })
})

describe("Tvåmanswhist", () => {
  const deal = (stock: string, hands = "2S 3S / 2H 3H") =>
    new TwoWhistRound(2, 1, handsOf(hands), cardsOf(stock), newRng(1), CG_DEFAULTS)

  it("forces the next card after a rejection, and the last one always", () => {
    const round = deal("2C 3C 4C")
    round.resolveDraw(0, false)
    expect([round.drawn, round.forced]).toEqual([card("3C"), true])
    for (const wrong of cardsOf("3C 2H")) expect(() => round.resolveSwap(0, wrong)).toThrow("not the new one")
    round.resolveSwap(0, card("2S"))
    round.resolveDraw(1, false)
    expect([round.drawn, round.forced]).toEqual([card("4C"), false])
    round.resolveSwap(1, card("3H"))
    expect([...round.hands, ...round.private].map(cardLabels)).toEqual(["3♠ 3♣", "2♥ 4♣", "2♣ 2♠", "3♥"])
    expect(round.need).toEqual(["play", 0])
    for (const seed of range(0, 20))
      expect(cardLabels(sampleHands(round, 0, newRng(seed))[1])).not.toMatch(/2♣|2♠/)
  })

  it.each([
    [
      [6, 7],
      [0, 1],
    ],
    [
      [13, 0],
      [7, 0],
    ],
  ])("the tricks %j score %j", (tricks_won, points) => {
    const round = Object.assign(deal("2C"), { tricks_won })
    round.finishRound()
    expect(round.points).toEqual(points)
  })

  it.each([
    ["AS KS QS JS 2S 3S", 3.55],
    ["KS", 0.3],
    ["QS 2S JH 2H 3H", 0.1],
  ])("%s is worth %d tricks", (hand, tricks) => {
    expect(ntValue(cardsOf(hand))).toBe(tricks)
  })

  it.each([
    ["AC 2C", "2S 3S", true, true],
    ["QC 2C", "2S 3S", false, true],
    ["4C 2C", "2S 3S", false, false],
    ["4C", "AS KS", true, true],
    ["JS 2C", "2S 3S 4S QH", false, true],
  ])("with the stock %s and %s, keeping is %s at normal and %s at hard", (stock, hand, normal, hard) => {
    const keeps = (["normal", "hard"] as const).map(level =>
      twAiDraw(deal(stock, `${hand} / 2D`), 0, level, newRng(1)),
    )
    expect(keeps).toEqual([normal, hard])
  })

  it("the computer puts away the first card that it can spare, never the new one", () => {
    const round = deal("2S 2C", "AS 9H 3D / 2D")
    round.resolveDraw(0, true)
    expect(cardLabel(twAiSwap(round, 0))).toBe("9♥")
  })

  it("a hard computer that can't follow suit keeps its high cards", () => {
    const round = deal("", "3S AS 10H 2C 8D / 2H KH AH 10C 7D")
    round.startPlay(0)
    round.play(0, card("3S"))
    expect(cardLabel(twAiPlay(round, 1, "hard", newRng(1)))).toBe("2♥")
  })
})
