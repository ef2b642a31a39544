import { describe, expect, it } from "vitest"
import { type Card, cardLabel, cardLabels, cardsOf, cdiff, newRng } from "../cards.ts"
import { CG_DEFAULTS, type CgSettings } from "../defaults.ts"
import { atDraw, mark } from "../meld/window.testing.ts"
import { cgt } from "../texts.ts"
import { cnAiDecide, cnAiDraw, cnChooseDiscard, cnPlanMelds } from "./ai.ts"
import { games } from "./game.ts"
import { cnDeck, cnMeldOk, cnMinOpen } from "./melds.ts"
import { CanastaMatch, CanastaRound, CN_REFUSALS } from "./rules.ts"
import type { CanastaWindow } from "./window.ts"

const KINGS = "KS KS KH KH KC KC KD"

interface Laid {
  pile?: string
  stock?: string
  /** The melds of the person's side. */
  melds?: string[]
  frozen?: boolean
  settings?: Partial<CgSettings>
}

/** Four seats, the person to draw; every other seat holds a four. A card named again is of the second pack. */
function table(
  hand: string,
  { pile = "4S", stock = "9C 9D", melds = [], frozen = false, settings }: Laid = {},
) {
  const win = atDraw<CanastaWindow>(games[0], 4, settings)
  const deck = cnDeck()
  const take = (text: string): Card[] =>
    cardsOf(text).map(
      ([rank, suit]) =>
        deck.splice(
          deck.findIndex(card => card[0] === rank && card[1] === suit),
          1,
        )[0],
    )
  const round = Object.assign(win.rnd!, {
    hands: [hand, "4H", "4C", "4D"].map(take),
    pile: take(pile),
    stock: take(stock),
    melds: [new Map(melds.map(take).map(meld => [meld[0][0], meld])), new Map()],
    opened: [melds.length > 0, false],
    red3: [[], []] as Card[][],
    frozen,
  })
  return { win, round }
}

describe("the rules", () => {
  it("know melds and the opening minimum", () => {
    const melds = ["7S 7H 2C", "7S 7H 7C 2C JkX", "7S 7H 7C 7D 2C 2H 2D"]
    const others = ["7S 7H", "7S 7H 2C 2H", "3S 3C 3S", "7S 7H 8H", "7S 7S 7H 7H 7C 2C 2H 2D 2S"]
    expect([...melds, ...others].filter(text => cnMeldOk(cardsOf(text)))).toEqual(melds)
    expect([-5, 0, 1499, 1500, 2999, 3000].map(cnMinOpen)).toEqual([15, 50, 50, 90, 90, 120])
  })

  it.each([
    ["3H", "9♦"],
    ["2D JkX", "2♦ Jk★ 9♦"],
  ])("begin with the red threes laid, and the pile frozen when %s turns up", (special, pile) => {
    // the eight replaces the 3♥ that is dealt
    const turned = cardsOf(`8S ${special} 9D`).map(([rank, suit]): Card => [rank, suit, 1])
    const rest = cdiff(cnDeck(), turned)
    const deck = [...rest.slice(0, 22), ...turned, ...rest.slice(22)]
    const round = new CanastaRound(2, 0, deck, newRng(1), CG_DEFAULTS, [1500, 0])
    expect([round.pile, round.red3.flat()].map(cardLabels)).toEqual([pile, "3♥"])
    expect([round.frozen, round.need, round.openingNeed(0)]).toEqual([true, ["draw", 1], 90])
  })

  it("free a pile that is taken, and freeze it again under a discarded wild card", () => {
    const { round } = table("AS AH 2C 5S", { pile: "4S AD", frozen: true })
    round.resolveDraw(0, "pile", cardsOf("AS AH"))
    expect(round.frozen).toBe(false)
    round.discardCard(0, [2, "C"])
    expect([cardLabels(round.pile), round.frozen, round.need]).toEqual(["2♣", true, ["draw", 1]])
  })

  it("replace drawn red threes", () => {
    const { round } = table("5S", { stock: "3H 3D 8S 9S 10S", settings: { cn_draw: 2 } })
    round.resolveDraw(0, "stock")
    expect([round.hands[0], round.red3[0]].map(cardLabels)).toEqual(["5♠ 8♠ 9♠", "3♥ 3♦"])
  })

  it.each<[string, Laid, string[]]>([
    ["AS AH 2C 5S", { pile: "4S AD" }, ["A♠ A♥", "A♠ 2♣", "A♠ A♥ 2♣"]],
    ["AS AH 2C 5S", { pile: "4S AD", frozen: true }, ["A♠ A♥"]],
    ["KS KH 2C 5S", { pile: "AS KD" }, ["K♠ K♥ 2♣"]],
    ["5S 6S", { pile: "7D", melds: ["7S 7H 7C"] }, [""]],
    ["7D 6S", { pile: "7D", melds: ["7S 7H 7C"], frozen: true }, []],
    ["3S 3C 2S 2H", { pile: "3S", melds: [KINGS] }, []],
    ["2S 2H 5S", { pile: "2C", melds: [KINGS] }, []],
    ["AS AH", { pile: "AD", melds: [KINGS], settings: { cn_out: 2 } }, []],
  ])("let %s take %j with %j", (hand, laid, options) => {
    expect(table(hand, laid).round.pileOptions(0).map(cardLabels)).toEqual(options)
  })

  it("go out with the last card, laid or discarded", () => {
    const { round } = table("", { stock: "KD", melds: [KINGS] })
    round.resolveDraw(0, "stock")
    const other = round.cloneSim()
    round.layMeld(0, round.hands[0])
    other.discardCard(0, other.hands[0][0])
    expect([round.out_player, other.out_player]).toEqual([0, 0])
  })

  it("go out with a pile take that empties the hand, score the side and tell how", () => {
    const { win, round } = table("AS AH", { pile: "AD", melds: [KINGS, "5S 5S 5H 5H 5C 2C JkX"] })
    round.red3 = [cardsOf("3H"), cardsOf("3D 3D")]
    round.resolveDraw(0, "pile", round.hands[0])
    expect(round.result).toEqual({ delta: [570 + 395 + 60 + 100 + 100 - 5, -200 - 10], out: 0 })
    expect(win.dealItems()).toEqual([
      ["Cards laid out", [225, 0]],
      ["Canastas", [800, 0]],
      ["Red threes", [100, -200]],
      ["Went out", [100, 0]],
      ["In the hand", [-5, -10]],
      ["This deal", round.delta],
    ])
  })

  it.each([
    [true, -790],
    [false, 810],
  ])("with negative red threes %s give %i for all four and no canasta", (cn_red3_neg, points) => {
    const { round } = table("", { melds: ["5S 5H 5C"], settings: { cn_red3_neg } })
    round.red3[0] = cardsOf("3H 3H 3D 3D")
    expect(round.sidePoints(0)).toBe(points)
  })

  it("play on after a tie at the top, but not beyond 40 deals", () => {
    const over = (scores: number[], round_index = 0) =>
      Object.assign(new CanastaMatch(4, CG_DEFAULTS, newRng(1)), { scores, round_index }).isOver()
    expect([over([5000, 4995]), over([5000, 5000]), over([5000, 5000], 40)]).toEqual([true, false, true])
  })
})

describe("the computer", () => {
  const levels = ["easy", "normal", "hard"] as const

  it("takes a small frozen pile only when hard", () => {
    const { round } = table("AS AH 5S", { pile: "2C 4S AD", frozen: true })
    expect(levels.map(level => cnAiDraw(round, 0, level)[0])).toEqual(["stock", "stock", "pile"])
  })

  it.each([
    [["AC AC AS"], "9C", "stock pile pile"],
    [[], "9C", "stock stock stock"],
    [[], "", "pile pile pile"],
  ])(
    "with the melds %j and the stock %j doesn't strand itself with one card: %s",
    (melds, stock, sources) => {
      const { round } = table("AS AH", { pile: "4S AD", stock, melds })
      expect(levels.map(level => cnAiDraw(round, 0, level)[0]).join(" ")).toBe(sources)
    },
  )

  it.each<[string, string[], (typeof levels)[number], string[]]>([
    ["2C 5S 6S", ["KS KS KH KH KC KC"], "easy", ["2♣"]],
    ["2C 2H 5S 6S", ["KS KS KH KH KC"], "easy", []],
    ["2C 2H 5S 6S", ["KS KS KH KH KC"], "normal", ["2♣ 2♥"]],
    ["2C 2H 5S 6S", ["KS KS KH KH"], "hard", []],
    ["AS AH 2C 5S 6S", [], "normal", ["A♠ A♥ 2♣"]],
    ["AS AH 2C 5S 6S", [], "easy", []],
    ["KS KH KC 5S 6S", [], "hard", []],
    ["AS AH AC 5S", [], "hard", []],
    ["AS AH AC 4S 5S 6S", ["4H 4D 4C"], "easy", ["4♠", "A♠ A♥ A♣"]],
    ["AS AH AC 4S 5S 6S", ["4H 4D 4C"], "normal", ["4♠"]],
    ["AS AH AC 4S 5S 6S", ["4H 4D 4C", KINGS], "hard", ["4♠", "A♠ A♥ A♣"]],
  ])("plans from %s beside %j at %s: %j", (hand, melds, level, plan) => {
    expect(cnPlanMelds(table(hand, { melds }).round, 0, level).map(([cards]) => cardLabels(cards))).toEqual(
      plan,
    )
  })

  it("when hard, keeps what the other side has melded", () => {
    const { round } = table("2C 5S 8S 8H QD")
    round.melds[1].set(5, cardsOf("5H 5C 5D"))
    expect(levels.map(level => cardLabel(cnChooseDiscard(round, 0, level)))).toEqual(["5♠", "5♠", "Q♦"])
  })

  it("gives the deal up with one card and no canasta", () => {
    const { win, round } = table("AS AH", { pile: "4S AD" })
    round.resolveDraw(0, "pile", round.hands[0])
    cnAiDecide(round, 0, "hard")
    expect([win.journal.at(-1)!.m, round.result]).toEqual(["giveUp", { delta: [50, -10], out: null }])
  })
})

describe("the window", () => {
  it("counts an opening over several lays, which can be taken back", () => {
    const { win, round } = table("8S 8S 8H 7S 7S 7H 7D QS")
    const lay = (labels: string) => {
      mark(win, labels)
      win.actLay()
    }
    win.onHotspot("stock")
    lay("8♠ 8♠ 8♥")
    lay("7♠ 7♠ 7♥")
    expect([round.pendingPoints(0), win.meldGroups().map(group => group.cls)]).toEqual([
      45,
      ["pending", "pending"],
    ])
    mark(win, "Q♠")
    expect(win.status).toBe("Lay out more cards, or take them back.")
    win.actDiscard()
    expect(win.status).toContain(CN_REFUSALS.pending)
    round.undoPending(0)
    expect([round.hands[0].length, round.pendingPoints(0)]).toEqual([9, 0])
    lay("8♠ 8♠ 8♥")
    lay("7♠ 7♠ 7♥")
    lay("7♦")
    expect([round.opened[0], [...round.melds[0].keys()]]).toEqual([true, [8, 7]])
  })

  it("adds a joker by a tap on the own meld, and says why other lays are refused", () => {
    const { win, round } = table("JkX 5S 6S 7D", { melds: ["7S 7H 7C", KINGS] })
    win.onHotspot("stock")
    mark(win, "7♦")
    expect(win.meldGroups().map(meld => win.takesMarked(meld))).toEqual([true, false])
    mark(win, "Jk★")
    win.actLay()
    expect(win.status).toContain(CN_REFUSALS.wild)
    win.onHotspot("meld:0:13")
    expect(win.status).toContain(CN_REFUSALS.natural)
    expect(win.onHotspot("meld:1:7")).toBe(false)
    win.onHotspot("meld:0:7")
    expect(cardLabels(round.melds[0].get(7)!)).toBe("7♠ 7♥ 7♣ Jk★")
    const missing = Object.keys(CN_REFUSALS).filter(reason => cgt(`cn_why_${reason}`).startsWith("cn_why"))
    expect(missing).toEqual([])
  })

  it.each([
    ["3S", "", "The pile is blocked: 3♠ lies on top."],
    ["JkX", "5S 5H", "The pile is blocked: Jk★ lies on top."],
    ["QD", "", "First mark the cards to lay out with Q♦."],
    ["QD", "QS 6S", "You can't take the pile with the cards that are marked."],
  ])("says why a pile with %s on top isn't taken with %s", (pile, marked, refusal) => {
    const { win } = table("5S 5H 6S QS JkX", { pile })
    win.picked = cardsOf(marked)
    win.onHotspot("pile")
    expect([win.status, win.journal]).toEqual([refusal, []])
  })

  it.each<[string, Laid, string]>([
    ["5D 2H 2D 6S", { pile: "9H 5C" }, "the opening value is not reached"],
    ["5D 2H 2D 6S", { pile: "2C 5C", frozen: true }, "a frozen pile needs two cards of the same rank as 5♣"],
    [
      "7D 6S",
      { pile: "7D", melds: ["7S 7H 7C"], frozen: true },
      "a frozen pile needs two cards of the same rank as 7♦",
    ],
    ["5S 5H 6S 8S", { pile: "2C 5C", frozen: true }, "the opening value is not reached"],
    ["8S 8H 8C 5D", { pile: "8D 5C" }, "you can't lay a meld with 5♣"],
    ["2S 2H 6S", { pile: "5C", melds: ["7S 7H 7C"] }, "you can't lay a meld with 5♣"],
    ["5D 5H", { pile: "5C", melds: ["7S 7H 7C"] }, "you cannot go out yet (a canasta is missing)"],
  ])("says what is missing when %s can't take %j", (hand, laid, why) => {
    const { win } = table(hand, laid)
    win.onHotspot("pile")
    expect(win.status).toBe(`Not possible: ${why}.`)
  })

  it.each([
    ["4S 3S", {}, "Draw 1 from the stock.", ""],
    ["4S 8D", {}, "Draw 1 from the stock.", ""],
    ["4S QD", {}, "Draw 1 from the stock, or take the pile.", "To take the pile, mark matching cards first."],
    ["4S KD", { melds: [KINGS] }, "Draw 1 from the stock, or take the pile.", ""],
    [
      "4S QD",
      { stock: "" },
      "The stock is empty: take the pile.",
      "To take the pile, mark matching cards first.",
    ],
  ])("offers of a pile of %s with %j what can be done", (pile, laid, status, banner) => {
    const { win, round } = table("5S 5H 6S QS JkX", { pile, ...laid })
    round.beginTurn(0)
    win.humanDecide("draw")
    expect([win.status, win.handBanner()]).toEqual([status, banner])
  })

  it("tells of the own melds once there are some", () => {
    const banner = (melds: string[]) => {
      const { win } = table("5S 5H 6S", { melds })
      win.onHotspot("stock")
      return win.handBanner()
    }
    expect([[], [KINGS]].map(banner)).toEqual(["", "Tap your meld to add the marked cards."])
  })

  it("ends the deal for a person who has no action left, and says why", () => {
    const { win, round } = table("AS AH", { pile: "4S AD" })
    mark(win, "A♠ A♥")
    win.onHotspot("pile")
    expect(win.journal.map(record => record.m)).toEqual(["resolveDraw", "giveUp"])
    expect(win.roundSummary(round).at(-1)).toMatch(/^You: one card left/)
  })
})
