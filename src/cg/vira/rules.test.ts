import { describe, expect, it } from "vitest"
import { TABLES } from "../../shell/content.ts"
import { cardLabels, cardsOf, makeDeck, newRng, type Suit, sortCards } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { loadTexts } from "../matches.testing.ts"
import { openWindow } from "../play-match.testing.ts"
import { viRun } from "./ai.ts"
import { VIRA_BY_NR, VIRA_ROWS, type ViraBid, viraBidLabel, viraTableText } from "./contracts.ts"
import { answer, bidding, contract, deal } from "./deal.testing.ts"
import { games } from "./game.ts"
import { ViraMatch } from "./match.ts"
import { settlement } from "./payments.ts"
import type { ViraRound } from "./rules.ts"

describe("the auction", () => {
  it("opens with 80 bids; only an earlier seat may claim a bid, and only once", () => {
    expect(deal().legalBids(0)).toHaveLength(80)
    expect(bidding([[1, 0, 0]]).legalBids(1)[0]).toEqual([1, 1, 0])
    const round = bidding([[1, 0, 0], [40, 2, 0], null])
    expect(round.legalBids(0)).toEqual([[40, 2, 1]])
    expect(bidding([[40, 2, 1]], round).legalBids(1)).toEqual([])
    expect(bidding([null], round)).toMatchObject({ declarer: 0, bid_suit: 2, opp: [1, 2] })
  })

  it("skips a seat that has passed, and gives forehand the lead", () => {
    const round = bidding([[1, 0, 0], null, [3, 0, 0], [3, 0, 1]])
    expect(round.need).toEqual(["bid", 2])
    expect(bidding([[10, 0, 0], null], round)).toMatchObject({ declarer: 2, opp: [0, 1] })
    answer(round, "S 0 play 0 0")
    expect(round.need).toEqual(["play", 0])
  })

  it.each<[ViraBid, string]>([
    [[10, 1, 1], "8-spel i färg och i förhand"],
    [[29, 0, 1], "Vira i förhand"],
    [[1, 2, 0], "Begär i högsta färg"],
  ])("calls %j %s", (bid, label) => expect(viraBidLabel(bid)).toBe(label))

  it("lists the contracts in columns", () => {
    const lines = viraTableText().split("\n")
    expect(lines[18]).toBe("18  Gask på 3                          10 (or 0) open, 12       0 / 1 / 2")
    expect(lines[38]).toBe("38  Solo grande misär ouverte royale   -         open royale, 13 32")
  })
})

describe("a contract", () => {
  // biome-ignore format: a table
  it.each([
    // number, answers, what was asked, trump, tricks, open
    [1, "S 0 play 2 0", "trump buy0:0-13 decide buy1:0-13 buy2:0-11", "S", 13, false],
    [3, "S 4 rebuy 9 play", "trump buy0:0-13 decide buy0:1-9 decide", "S", 13, false],
    [2, "1 rebuy 1 play 11", "buy0:1-13 decide buy0:1-12 decide buy1:0-11", "C", 13, false],
    [4, "C 2 rebuy D 2 play 0 0", "trump buy0:2-13 decide trump buy0:2-11 decide buy1:0-9 buy2:0-9", "D", 13, false],
    [22, "S 3 rebuy H 10 play", "trump buy0:3-13 decide trump buy0:3-10 decide", "H", 13, false],
    [8, "1 rebuy 1 play 2 3 0", "buy0:1-1 decide buy0:1-1 decide discard buy1:0-11 buy2:0-8", null, 11, false],
    [26, "6 play 1 0 0", "buy0:6-6 decide discard buy1:0-7 buy2:0-7", null, 12, false],
    [5, "play misery", "decide choose", null, 11, false],
    [18, "3 play misery", "keep decide choose", null, 12, true],
    [18, "3 play D", "keep decide choose", "D", 13, false],
    [6, "play misery", "decide choose", null, 13, true],
    [29, "play S", "decide choose", "S", 13, false],
    [15, "C play 0 0", "trump decide buy1:0-13 buy2:0-13", "C", 13, false],
    [40, "C play 13", "trump decide buy1:0-13", "C", 13, false],
    [32, "play 0 0", "decide buy1:0-13 buy2:0-13", null, 13, false],
    [34, "play 1 0 0", "decide discard buy1:0-13 buy2:0-13", null, 12, true],
  ])("number %i goes by %s to its last trick", (nr, words, asked, trump, tricks, open) => {
    const round = contract(nr)
    expect(answer(round, words).join(" ")).toBe(asked)
    expect([round.need, round.trump, round.open_seats.has(0)]).toEqual([["play", 0], trump, open])
    expect(viRun(round, newRng(1))).toMatchObject({ need: null, tricks_played: tricks, result: { game: nr } })
    expect(sortCards(round.allCards())).toEqual(makeDeck())
  })

  it.each([
    [1, "S 12", true],
    [1, "S 13", false],
    [1, "S 1 rebuy 1", false],
    [2, "12", false],
    [4, "H 10", true],
    [4, "H 11", false],
    [22, "H 10", false],
    [15, "S", false],
  ])("number %i after %s offers a re-buy: %s", (nr, words, offered) => {
    const round = contract(nr)
    answer(round, words)
    expect(round.decideOptions().includes("rebuy")).toBe(offered)
  })

  it("shows the defenders a royale before they buy, and a turned card while it is held", () => {
    const [ouverte, royale, turne] = [34, 35, 2].map(nr => contract(nr))
    for (const round of [ouverte, royale]) answer(round, "play 1")
    expect([ouverte.knownFor(1), royale.knownFor(1)]).toEqual([{}, { 0: royale.hands[0] }])
    answer(turne, "1 play 0 0")
    expect([turne.knownFor(2), turne.knownFor(0)]).toEqual([{ 0: cardsOf("9H") }, {}])
    turne.play(0, [9, "H"])
    expect(turne.knownFor(2)).toEqual({})
  })

  it("counts four aces as ones in a Gök, whatever the call says", () => {
    const round = contract(6)
    const dealt = deal().hands[0]
    answer(round, "play")
    round.resolveChoose(0, dealt, "S", false)
    expect(round.hands[0][0]).toEqual([1, "S"])
    expect(viRun(round, newRng(1)).result).toMatchObject({ misery: true, outcome: "hem" })
    expect(sortCards(round.allCards())).toEqual(makeDeck())
  })

  // biome-ignore format: a table
  it.each<[number, number, string, (round: ViraRound) => void, string]>([
    [0, 0, "", round => round.resolveBid(0, null), "forehand may not open with a pass"],
    [0, 0, "", round => round.resolveBid(0, [2, 1, 0]), "illegal bid"],
    [1, 1, "", round => round.resolveTrump(0, "S"), "trump not allowed for this bid"],
    [4, 0, "", round => round.resolveTrump(0, "S"), "trump must be one of the turned cards"],
    [2, 0, "", round => round.resolveBuy(0, []), "wrong number of cards to buy"],
    [2, 0, "", round => round.resolveBuy(0, cardsOf("2S 2S")), "wrong number of cards to buy"],
    [2, 0, "", round => round.resolveBuy(0, cardsOf("2S KS")), "card not in hand"],
    [15, 0, "S", round => round.resolveDecide(0, "rebuy"), "option not available"],
    [8, 0, "1 play", round => round.resolveDiscard(0, cardsOf("3S 3S")), "bad discard"],
    [14, 0, "", round => round.resolveKeep(0, cardsOf("2S")), "bad keep"],
    [14, 1, "2 play", round => answer(round, "misery"), "misery not allowed here"],
    [14, 1, "2 play", round => answer(round, "S"), "trump not allowed"],
    [29, 0, "play", round => round.resolveChoose(0, cardsOf("2S ".repeat(13)), "S", false), "duplicate cards"],
  ])("refuses a wrong decision without any change (%#)", (nr, mode, words, act, text) => {
    const round = nr ? contract(nr, mode) : deal()
    if (words) answer(round, words)
    const before = JSON.stringify(round)
    expect(() => act(round)).toThrow(text)
    expect(JSON.stringify(round)).toBe(before)
  })
})

describe("the payment", () => {
  it.each([
    // contract, suit mode, trumps named, tricks, outcome, bets, sticks; hearts are high
    ["Begär", 0, "H", 7, "hem", 1, 1],
    ["Begär", 0, "S", 4, "kod", -2, 0],
    ["8-spel", 0, "D", 7, "bet", -1, -1],
    ["Turné 8", 0, "SH", 8, "hem", 1, 2],
    ["Turné 8", 0, "SH", 6, "kod", -5, -4],
    ["Turné 8", 0, "HS", "laid", "bet", -3, -6],
    ["Tringel 9", 0, "D", 9, "hem", 3, 5],
    ["Solo 9", 1, "H", "laid", "kod", -2, -4],
    ["Vira", 2, "", "laid", "bet", -1, -8],
    ["Gök", 0, "", "laid", "bet", -2, 0],
    ["Köpmisär på 4", 0, "", "laid", "bet", -1, -1],
    ["Gask på 4", 0, "", 0, "hem", 1, 1],
    ["Solo grande misär", 0, "", 1, "bet", -1, -4],
    ["Solo grande misär", 0, "", 2, "kod", -2, -4],
  ])(
    "%s in mode %i with %s and %s tricks is %s",
    (name, bid_suit, trumps, tricks, outcome, betar, sticks_each) => {
      const played = {
        high: "H" as const,
        bid_suit,
        trump_first: (trumps[0] ?? null) as Suit | null,
        trump: (trumps.at(-1) ?? null) as Suit | null,
        folded: tricks === "laid",
        rebought: trumps.length > 1,
        misery: trumps === "" && name !== "Vira",
      }
      const row = VIRA_ROWS.find(row => row.name === name)!
      expect(settlement(played, row, 0, Number(tricks) || 0)).toMatchObject({ outcome, betar, sticks_each })
    },
  )

  it("fills an empty pulla, and shares it out in the end", () => {
    const match = new ViraMatch(3, { ...CG_DEFAULTS, vira_cycles: 1 }, newRng(1))
    const book = (nr: number, tricks: number) => {
      const round = contract(nr)
      round.result = settlement({ ...round, trump: "H" }, VIRA_BY_NR[nr], 0, tricks)
      match.finishRound(round)
      return [match.net, match.pulla]
    }
    expect(book(1, 7)).toEqual([[2, -9, -9], 2])
    expect(book(22, 9)).toEqual([[40, -28, -28], 2])
    expect(book(1, 6)).toEqual([[50, -29, -29], 1])
    expect([match.scores, match.winners()]).toEqual([[52, -25, -27], [0]])
  })

  it("is logged with the sign of a made contract's sticks, and the choice in the reader's words", () => {
    loadTexts()
    const win = openWindow(games[0], 3, 1)
    const round = contract(1)
    answer(round, "H 1 rebuy 1")
    Object.assign(round, { trump: "S", tricks_won: [6, 7, 0] }).settle()
    expect(win.eventText(...round.log_events.at(-1)!)).toContain("sticks -1")
    const values = { misery: "trump" }
    TABLES.cg = { en: { label_trump: "Trumf" } }
    win.logExtraNames(values)
    expect(values.misery).toBe("trumf")
  })
})

it("deals from forehand on, and nothing to the seat before the dealer of four", () => {
  const twin = newRng(5)
  const [dealer, deck] = [twin.randrange(4), makeDeck()]
  twin.shuffle(deck)
  const match = new ViraMatch(4, CG_DEFAULTS, newRng(5))
  const round = match.startRound()
  expect(round.hands[dealer]).toEqual(sortCards(deck.slice(26, 39)))
  expect([round.sitting, round.hands[round.sitting!], match.total_deals]).toEqual([(dealer + 3) % 4, [], 12])
  expect([cardLabels(round.talong), round.high]).toEqual([
    cardLabels(deck.slice(39)),
    twin.choice([..."SHCD"]),
  ])
})
