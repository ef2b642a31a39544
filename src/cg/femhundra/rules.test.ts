import { describe, expect, it } from "vitest"
import { cardLabel, cardLabels, cardsOf, makeDeck, newRng } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { atDraw, mark } from "../meld/window.testing.ts"
import { cgt } from "../texts.ts"
import { rmAiDiscard, rmAiDraw } from "./ai.ts"
import { games } from "./game.ts"
import { RummyRound, rmCanExtend, rmClassify } from "./rules.ts"
import type { FemhundraWindow } from "./window.ts"

/** The person is to draw; the other seat has laid 5♥ 6♥ 7♥ and holds 2♣ K♦. */
function table(hand: string, pile: string, stock = "9C 9D") {
  const win = atDraw<FemhundraWindow>(games[0], 2)
  const round = Object.assign(win.rnd!, {
    hands: [cardsOf(hand), cardsOf("2C KD")],
    pile: cardsOf(pile),
    stock: cardsOf(stock),
    melds: [{ cards: cardsOf("5H 6H 7H"), owners: [1, 1, 1] }],
    opened: [false, true],
  })
  return { win, round }
}

describe("the rules", () => {
  it.each([
    ["5H 6H 7H", "4H 8H", "9H 4S 5S"],
    ["JH QH KH", "10H", "AH"],
    ["2H 3H AH", "4H", "KH"],
    ["7H 7S 7D", "7C", "7H 8H"],
    ["QH KH AH", "", "JH"],
  ])("%s takes %s but not %s", (meld, yes, no) => {
    expect(cardsOf(`${yes} ${no}`).filter(card => rmCanExtend(cardsOf(meld), card))).toEqual(cardsOf(yes))
  })

  it("deals six cards each, and lets the seat after the dealer begin", () => {
    const { hands, need } = new RummyRound(3, 1, makeDeck(), newRng(1), CG_DEFAULTS)
    expect([...hands.map(hand => hand.length), need]).toEqual([6, 6, 6, ["draw", 2]])
  })

  it("refuses what is no meld, and a card named twice", () => {
    expect(["7H 7S", "7H 8H 9S", "7H 8H 10H"].map(cards => rmClassify(cardsOf(cards)))).toEqual([
      null,
      null,
      null,
    ])
    const { round } = table("7S 7D 2S", "KS")
    round.resolveDraw(0, "stock")
    expect(() => round.layMeld(0, cardsOf("7S 7D 7D"))).toThrow("cards not in hand")
  })

  it("tells a run that begins with the ace as it reads, and lets the last card be discarded", () => {
    const { round } = table("2D 3D AD", "KS")
    round.resolveDraw(0, "stock")
    round.layMeld(0, cardsOf("2D 3D AD"))
    expect(round.log_events.at(-1)![1].cards).toBe("A♦ 2♦ 3♦")
    round.discardCard(0, [9, "C"])
    expect([round.need, round.result]).toEqual([null, { delta: [65, 0], out: 0 }])
  })

  it("gives a card's points to the seat that put it down, and 50 for going out", () => {
    const { round } = table("JS QS 4H", "10S")
    round.resolveDraw(0, "pile")
    expect(() => round.extend(0, 0, [4, "H"])).toThrow("lay a meld of your own first")
    round.layMeld(0, cardsOf("10S JS QS"))
    round.extend(0, 0, [4, "H"])
    expect(round.melds[0].owners).toEqual([0, 1, 1, 1])
    expect([round.need, round.result]).toEqual([null, { delta: [85, 0], out: 0 }])
  })

  it("ends with nobody out when the stock is empty and the next seat can't take the pile", () => {
    const { round } = table("JS KH AH", "KS", "9C")
    round.resolveDraw(0, "stock")
    const other = round.cloneSim()
    other.discardCard(0, [13, "H"])
    expect(other.need).toEqual(["draw", 1])
    round.discardCard(0, [11, "S"])
    expect(round.result).toEqual({ delta: [-20, 0], out: null })
  })
})

describe("the computer", () => {
  it.each([
    [2, "2S 3S", "4S", "stock pile pile"],
    [2, "2S 3S", "4S 6C 8C 2D 4D 6D 8D", "stock stock stock"],
    [3, "2S 3S", "4S 6C 8C 2D 4D 6D 8D", "stock stock pile"],
    [2, "JS QS", "KS 6C 8C 2D 4D 6D 8D", "stock pile pile"],
    [2, "JS QS", "2D", "stock stock stock"],
  ])("of %i players with %s and the pile %s draws %s", (players, hand, pile, draws) => {
    const { round } = table(hand, pile)
    round.P = players
    expect((["easy", "normal", "hard"] as const).map(level => rmAiDraw(round, 0, level)).join(" ")).toBe(
      draws,
    )
  })

  it.each([
    ["KS KC 3D JH 9H QD", "2S", "Q♦ Q♦"],
    ["KS KC 3D JH 9H QD", "QS QC", "Q♦ 3♦"],
    ["KS KC 8H 3D", "2S", "8♥ 3♦"],
  ])(
    "with %s on the pile %s discards its dearest lonely card, when hard none that helps the next seat",
    (hand, pile, cards) => {
      const { round } = table(hand, pile)
      expect(
        (["normal", "hard"] as const).map(level => cardLabel(rmAiDiscard(round, 0, level))).join(" "),
      ).toBe(cards)
    },
  )
})

describe("the window", () => {
  it("keeps what a meld accepted and leaves the rest marked", () => {
    const { win, round } = table("8H 9H QH 2S", "KS")
    round.opened[0] = true
    win.onHotspot("pile")
    expect(win.status).toBe(cgt("meld_pile_no"))
    win.onHotspot("stock")
    win.actLay()
    expect(win.status).toBe("Not possible: first mark cards in your hand.")
    mark(win, "9♥ Q♥ 8♥")
    win.actDiscard()
    expect(win.status).toBe(cgt("meld_pick_one"))
    win.onHotspot("meld:0")
    expect([cardLabels(round.melds[0].cards), cardLabels(win.picked)]).toEqual(["5♥ 6♥ 7♥ 8♥ 9♥", "Q♥"])
    expect([win.status, win.journal.length]).toEqual([cgt("meld_cannot_add"), 3])
  })

  it("refuses a lay or an addition that would spoil the meld owed for the pile", () => {
    const { win, round } = table("8H 8S 9S 10S 2D", "8C")
    round.opened[0] = true
    win.onHotspot("pile")
    for (const [marked, tap, refusal] of [
      ["8♠ 9♠ 10♠", () => win.actLay(), "meld_forced_status"],
      ["8♥", () => win.onHotspot("meld:0"), "meld_forced_status"],
      ["2♦", () => win.actDiscard(), "meld_must_first"],
    ] as const) {
      win.setStatus("")
      mark(win, marked)
      tap()
      expect([win.status, round.hands[0].length, win.journal.length]).toEqual([cgt(refusal), 6, 1])
    }
    mark(win, "8♥ 8♠ 8♣")
    win.actLay()
    expect(round.mayDiscard()).toBe(true)
  })

  it("marks the card drawn, and what the others laid, until the person's turn is over", () => {
    const { win, round } = table("8H 8S 9S 10S 2D", "KS")
    const fresh = () => cardLabels(round.melds.flatMap(meld => meld.cards).filter(card => win.isNew(card)))
    const drawn = () => cardLabels(round.hands[0].filter(card => win.cardStyle(card).cls === "recv"))
    win.advance()
    win.onHotspot("stock")
    const stocked = drawn()
    expect([stocked.split(" ").length, fresh()]).toEqual([1, "5♥ 6♥ 7♥"])
    mark(win, "8♠ 9♠ 10♠")
    win.actLay()
    expect([drawn(), fresh()]).toEqual([stocked, "5♥ 6♥ 7♥"])
    mark(win, "2♦")
    win.actDiscard()
    expect([drawn(), fresh()]).toEqual(["", ""])
  })

  it("takes no tap in a replay", () => {
    const { win } = table("8H 9H", "KS")
    win.replaying = true
    expect(win.onHotspot("stock")).toBe(false)
  })
})
