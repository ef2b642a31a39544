import { describe, expect, it } from "vitest"
import { type Card, cardLabel, cardLabels, cardsOf, cdiff, makeDeck, newRng, sumOf } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { ginAiDraw, ginAiOffer, ginChooseDiscard } from "./ai.ts"
import { ginBest, ginLayoff, ginMeldsOf, ginValue } from "./melds.ts"
import { GinRound } from "./rules.ts"

const card = (text: string) => cardsOf(text)[0]

/** Seat 0 is offered the upcard first. */
function deal(own: string, other: string, upcard: string, gin_layoff = false): GinRound {
  const first = cardsOf(`${own} ${other} ${upcard}`)
  return new GinRound(2, 1, [...first, ...cdiff(makeDeck(), first)], newRng(1), {
    ...CG_DEFAULTS,
    gin_layoff,
  })
}

describe("melds", () => {
  it("are listed with all their parts, sets first", () => {
    const cards = cardsOf("5S 6S 7S 8S 9S 7H 7D 7C")
    expect(ginMeldsOf(cards).map(meld => meld.length)).toEqual([3, 3, 3, 3, 4, 3, 4, 5, 3, 4, 3])
  })

  it.each([
    ["7S 7H 7D 7C 5S 6S", 0],
    ["AS 2S 3S", 0],
    ["QH KH AH", 21],
    ["8S 9S 10S JS JH JD 2C", 2],
  ])("%s leaves %i", (hand, deadwood) => expect(ginBest(cardsOf(hand))[0]).toBe(deadwood))

  it("leave what trying every choice leaves", () => {
    const least = (cards: Card[]): number =>
      Math.min(
        sumOf(cards.map(ginValue)),
        ...ginMeldsOf(cards).map(meld => least(cards.filter((_, i) => !meld.includes(i)))),
      )
    const rng = newRng(5)
    const close = makeDeck().filter(([rank]) => rank >= 7 && rank <= 11)
    for (let i = 0; i < 100; i++) {
      const hand = rng.sample(close, 11)
      expect(ginBest(hand)[0]).toBe(least(hand))
    }
    expect(ginBest(makeDeck().slice(0, 31))[1]).toEqual([])
  })

  it("take a layoff that fits only after another", () => {
    const [left] = ginLayoff(cardsOf("2D 3D 9S AS"), ["4D 5D 6D", "9H 9C 9D", "JS QS KS"].map(cardsOf))
    expect(cardLabels(left)).toBe("A♠")
  })
})

describe("a deal", () => {
  const MELDS = "4D 5D 6D 9S 9H 9C JS QS KS"
  const OTHER = "5H 6H 7H 8H 10S 10H 10C 10D"

  it.each([
    ["QC", "8S 3D", false, "knock", [1, 0]],
    ["5C", "2D 3D", false, "undercut", [0, 20]],
    ["AC", "2D 3D", true, "undercut", [0, 21]],
    ["7D", "2D 3D", true, "gin", [30, 0]],
  ])("a knock with %s against %s, layoff %s, is a %s", (upcard, loose, layoff, outcome, delta) => {
    const round = deal(`${MELDS} KC`, `${OTHER} ${loose}`, upcard, layoff)
    round.resolveOffer(0, true)
    round.resolveDiscard(0, card("KC"), true)
    expect(round.result).toMatchObject({ outcome, delta })
  })

  it("refuses the card just taken and a knock with too much, and changes nothing", () => {
    const round = deal("4D 5D 6D 7D 9S 9H 9C 9D KC QC", `${OTHER} 2D 3D`, "AC")
    round.resolveOffer(0, false)
    round.resolveOffer(1, false)
    // only the last one can be taken
    round.discard = cardsOf("8D AC")
    round.resolveDraw(0, "discard")
    const before = JSON.stringify(round)
    expect(() => round.resolveDiscard(0, card("AC"))).toThrow("cannot discard that card")
    expect(() => round.resolveDiscard(0, card("QC"), true)).toThrow("deadwood is more than 10")
    expect(JSON.stringify(round)).toBe(before)
  })

  it("is drawn when a discard leaves two cards in the stock", () => {
    const round = deal(`${MELDS} KC`, `${OTHER} 2D 3D`, "AC")
    round.need = ["draw", 0]
    round.stock = cardsOf("2C 3C 4C 5C")
    round.resolveDraw(0, "stock")
    round.resolveDiscard(0, card("2C"))
    expect(round.need).toEqual(["draw", 1])
    round.resolveDraw(1, "stock")
    round.resolveDiscard(1, card("3C"))
    expect([round.need, round.result]).toEqual([null, { drawn: true, delta: [0, 0] }])
  })

  it.each([
    ["8C", "normal", 9, false],
    ["8C", "normal", 8, true],
    ["8C", "hard", 30, true],
    ["6C", "easy", 30, true],
  ] as const)("with %s left a %s computer at %i stock cards knocks: %s", (upcard, level, stock, knocks) => {
    const round = deal(`${MELDS} KC`, `${OTHER} 2D 3D`, upcard)
    round.resolveOffer(0, true)
    round.stock.length = stock
    expect(ginChooseDiscard(round, 0, level)).toEqual([card("KC"), knocks])
  })

  it("a computer takes the upcard for a gain of more than one", () => {
    const round = deal(`${MELDS} 8C`, `${OTHER} 2D 3D`, "6S")
    const levels = ["normal", "hard"] as const
    const answers = () => [
      ginAiOffer(round, 0),
      ...levels.map(level => ginAiDraw(round, 0, level, newRng(1))),
    ]
    expect(answers()).toEqual([true, "discard", "discard"])
    round.hands[0] = cardsOf(`${MELDS} 7C`)
    expect(answers()).toEqual([false, "stock", "stock"])
  })

  it("a hard computer keeps a pair, and what the other seat collects", () => {
    const round = deal(`${MELDS} 8C`, `${OTHER} 2D 3D`, "6S")
    round.hands[0] = cardsOf("4D 5D 6D 9S 9H 9C KC KD QH 2C 7S")
    const thrown = () =>
      (["normal", "hard"] as const).map(level => cardLabel(ginChooseDiscard(round, 0, level)[0]))
    expect(thrown()).toEqual(["K♣", "Q♥"])
    round.taken[1] = cardsOf("QC QD")
    expect(thrown()).toEqual(["K♣", "K♣"])
  })
})
