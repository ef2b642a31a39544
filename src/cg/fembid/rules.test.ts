import { describe, expect, it, vi } from "vitest"
import { cardLabels, cardsOf, newRng, type Suit } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { openWindow } from "../play-match.testing.ts"
import { fbAiBid, fbAiDiscard, fbPolicy } from "./ai.ts"
import { games } from "./game.ts"
import { type Bid, FB_JOKER, FemBidMatch, FemBidRound, fbBidText } from "./rules.ts"
import type { FemBidWindow } from "./window.ts"

vi.mock("../../shell/sound.ts")

/** Seat 0 speaks first. */
const deal = (hands: string, talon = "") =>
  new FemBidRound(3, 2, hands.split("/").map(cardsOf), cardsOf(talon), newRng(1), CG_DEFAULTS)

/** Seat 0 plays with spades as trump, and these cards have fallen. */
function playing(hands: string, played = ""): FemBidRound {
  const round = deal(hands)
  round.declare(0, [6, "S"])
  round.firstLead()
  for (const card of cardsOf(played)) round.play(round.need![1], card)
  return round
}

/** A dealt round after these calls; "-" is a pass. */
function bidding(players: number, calls: string, fb_joker = true): FemBidRound {
  const match = new FemBidMatch(players, { ...CG_DEFAULTS, fb_joker }, newRng(1))
  match.dealer = players - 1
  const round = match.startRound()
  for (const call of calls.split(" ").filter(Boolean))
    round.resolveBid(round.need![1], call === "-" ? null : (cardsOf(call)[0] as Bid))
  return round
}

describe("the bidding", () => {
  it.each([
    [3, true, 17, 2],
    [4, false, 13, 0],
    [5, true, 10, 3],
    [6, true, 8, 5],
  ])("%d seats (joker: %s) get %d cards and leave %d", (players, joker, hand, talon) => {
    const round = bidding(players, "", joker)
    expect([round.total_tricks, round.talon.length]).toEqual([hand, talon])
  })

  it("offers only higher bids, up to the hand's size", () => {
    const round = bidding(6, "7H")
    expect(round.legalBids(1).map(fbBidText).join(" ")).toBe("7♠ 8♣ 8♦ 8♥ 8♠")
    expect(() => round.resolveBid(1, [7, "D"])).toThrow("illegal bid")
  })

  it.each([
    [3, 6],
    [4, 6],
    [5, 4],
    [6, 3],
  ])("with %d seats begins at %d tricks", (players, least) => {
    expect(bidding(players, "").legalBids(0)[0]).toEqual([least, "C"])
  })

  it.each([
    ["- 6C 6D 6H", true, ["bid", 1]],
    ["- - -", true, ["bid", 3]],
    ["- - - 6C", true, ["discard", 3]],
    ["6C 6D - - -", false, ["play", 1]],
    ["- - - -", true, null],
  ])("after %s (joker: %s) the deal waits for %j", (calls, joker, need) => {
    expect(bidding(4, calls, joker).need).toEqual(need)
  })

  it("takes back as many different cards of the hand as the talon had", () => {
    const round = bidding(3, "6C - -")
    const [a, b] = round.hands[0]
    expect(() => round.resolveDiscard(0, [a, a])).toThrow("wrong number of cards")
    expect(() => round.resolveDiscard(0, [a, round.hands[1][0]])).toThrow("not in the hand")
    round.resolveDiscard(0, [a, b])
    expect([round.hands[0].length, round.privateOut(0), round.privateOut(1)]).toEqual([17, [a, b], []])
  })

  it.each([
    [
      [8, 6, 3],
      [80, 60, 30],
    ],
    [
      [10, 4, 3],
      [80, 40, 30],
    ],
    [
      [7, 10, 0],
      [-80, 100, 0],
    ],
  ])("a bid of 8 with the tricks %j scores %j", (tricks_won, delta) => {
    const round = Object.assign(bidding(3, "8C - -"), { tricks_won })
    round.finishRound()
    expect(round.delta).toEqual(delta)
  })
})

describe("the joker", () => {
  it("is played only without the suit led, and beats the ace of trumps", () => {
    expect(cardLabels(playing("2H 3C / 3H JkX / AS 2C", "2H").legalFor(1))).toBe("3♥")
    expect(playing("2H 3C / 4C JkX / AS 2C", "2H JkX AS").tricks_won).toEqual([0, 1, 0])
  })

  it.each([
    ["H", "3♥"],
    [null, "3♦"],
    ["X", "3♦"],
  ])("led as %s must be followed with %s", (suit, legal) => {
    const round = playing("2S 3S 2H 4H 2C JkX / 3H 3C 3D / AS")
    round.play(0, FB_JOKER, suit as Suit)
    expect([cardLabels(round.legalFor(1)), round.effSuit(FB_JOKER)]).toEqual([legal, "X"])
  })

  it("as the person's last card still asks for its suit, which is recorded", () => {
    vi.useFakeTimers()
    const win = openWindow(games[0], 3, 1) as unknown as FemBidWindow
    vi.spyOn(win, "running", "get").mockReturnValue(true)
    for (const name of ["render", "setStatus", "done"] as const) vi.spyOn(win, name).mockReturnValue()
    vi.spyOn(win, "suitDialog").mockImplementation((_title, _prompt, pick) => pick("C"))
    win.rnd = playing("JkX / 3H / AS")
    win.instrument(win.rnd)
    win.advance()
    vi.runAllTimers()
    vi.useRealTimers()
    expect(win.journal.map(({ a }) => a)).toEqual([[0, FB_JOKER, "C"]])
  })
})

describe("the computer", () => {
  it.each([
    ["leads a sure side card before a sure trump", "AS KH 2C / 2H 3C / 4C", "", "KH"],
    ["leads the joker late", "2H 2C JkX / 3H 3C / 4C", "", "JkX"],
    ["leads low before that", "2S 4H 3C 5C JkX / 3S 5H 6C / 4C", "", "3C"],
    ["trumps low and spares the joker", "2H 3C / 2S 9S JkX / 4C", "2H", "2S"],
    ["throws its cheapest under the joker", "JkX 2H / 2S 9D KD / 4C", "JkX", "9D"],
  ])("%s", (_, hands, played, card) => {
    const round = playing(hands, played)
    expect([fbPolicy(round, round.need![1])]).toEqual(cardsOf(card))
  })

  it("lays away its lowest side cards", () => {
    const round = Object.assign(deal("2S KH QC 3D JkX / 2H / 2C", "4D 5D"), { trump: "S" })
    expect(cardLabels(fbAiDiscard(round, 0))).toBe("3♦ Q♣")
  })

  it("bids the lowest of its best contracts, and passes with a poor hand", () => {
    const round = deal("AS KS QS JS 10S 9S 8S / 2H 3H 4H 5H 6H 7H 8H / 9H 10H JH QH KH AH 2S")
    expect(fbAiBid(round, 0, "hard", newRng(1))).toEqual([7, "C"])
    expect(fbAiBid(round, 1, "hard", newRng(1))).toBeNull()
  })
})
