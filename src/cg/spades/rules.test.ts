import { describe, expect, it } from "vitest"
import { range } from "../../kit/lists.ts"
import { cardLabel, cardLabels, cardsOf, cdiff, makeDeck, newRng } from "../cards.ts"
import { CG_DEFAULTS, type CgSettings } from "../defaults.ts"
import { teamsOf } from "../match.ts"
import { spAiBid, spEstimate, spPolicy } from "./ai.ts"
import { SpadesMatch, SpadesRound, spadesTeamResults } from "./rules.ts"

const HANDS = "2S 2H 3H / 3S 4S 4H / 5H 2C 3C / 5S 6S 7S"

/** A deal in partnerships in which seat 0 speaks first; then these bids and cards. */
function deal(
  hands = HANDS,
  bids: number[] = [],
  played = "",
  settings: Partial<CgSettings> = {},
): SpadesRound {
  const cards = hands.split("/").map(cardsOf)
  const round = new SpadesRound(
    4,
    3,
    cards,
    newRng(1),
    { ...CG_DEFAULTS, ...settings },
    teamsOf(4, true),
    [0, 0],
  )
  for (const [seat, bid] of bids.entries()) round.resolveBid(seat, bid)
  for (const card of cardsOf(played)) round.play(round.need![1], card)
  return round
}

describe("the rules", () => {
  it.each<[Partial<CgSettings>, number[], number[]]>([
    [{}, [], [0, 1, 2, 3]],
    [{ sp_nil: false }, [], [1, 2, 3]],
    [{ sp_nil: false, sp_mode: "suicide" }, [], [0, 1, 2, 3]],
    [{ sp_mode: "suicide" }, [3, 1], [0]],
    [{ sp_mode: "suicide" }, [0, 1], [1, 2, 3]],
    [{ sp_mode: "mirror" }, [1], [2]],
    [{ sp_mode: "mirror", sp_nil: false }, [1, 2], [0]],
  ])("with %o, after the bids %j, one may bid %j", (settings, bids, legal) => {
    expect(deal(HANDS, bids, "", settings).legalBids(bids.length)).toEqual(legal)
  })

  it("refuses a wrong bid without a trace", () => {
    const round = deal(HANDS, [], "", { sp_mode: "mirror", sp_blind: true })
    expect(() => round.resolveBid(1, 2)).toThrow("not this player's bid")
    expect(() => round.resolveBid(0, 2)).toThrow("illegal bid")
    expect(() => round.resolveBid(0, 1, true)).toThrow("blind bid not allowed")
    expect([round.bids[0], round.need, round.log_events]).toEqual([null, ["bid", 0], []])
  })

  it("lets spades be led once they are broken, or from a hand of nothing else", () => {
    const round = deal(HANDS, [1, 1, 1, 1])
    expect([0, 3].map(seat => cardLabels(round.legalFor(seat)))).toEqual(["2♥ 3♥", "5♠ 6♠ 7♠"])
    const trumped = deal(HANDS, [1, 1, 1, 1], "2H 4H 5H 5S")
    expect([trumped.tricks_won, cardLabels(trumped.legalFor(0))]).toEqual([[0, 0, 0, 1], "2♠ 3♥"])
  })

  it.each([
    ["made with two over", [4, 3], [5, 4], false, 72, 2],
    ["missed, with a blind bid", [4, 3], [3, 3], true, -110, 0],
    ["a failed Nil's tricks help the partner", [0, 4], [2, 3], false, -59, 1],
    ["a blind Nil", [0, 4], [0, 4], true, 240, 0],
    ["blind doubles only that bidder's share", [4, 3], [5, 3], true, 111, 1],
    ["two Nils have no bags", [0, 0], [0, 1], false, 0, 0],
  ])("scores: %s", (_, bids, tricks, blind, pts, bags) => {
    const round = Object.assign(deal(), {
      bids: [bids[0], 1, bids[1], 1],
      tricks_won: [tricks[0], 0, tricks[1], 0],
      blind_bid: [blind, false, false, false],
    })
    expect(spadesTeamResults(round)[0]).toMatchObject({ pts, bags })
  })

  it("takes 100 for the tenth bag, in that deal only", () => {
    const match = new SpadesMatch(4, CG_DEFAULTS, newRng(1))
    match.bags[0] = 8
    const round = Object.assign(deal(), { bids: [2, 3, 1, 2], tricks_won: [4, 3, 4, 2] })
    round.finishRound()
    match.finishRound(round)
    expect([match.scores, match.bags, match.last_bag_penalty]).toEqual([
      [-65, 50],
      [3, 0],
      [-100, 0],
    ])
    match.finishRound(round)
    expect(match.last_bag_penalty).toEqual([0, 0])
  })

  it("plays on after a tie at the top", () => {
    const match = new SpadesMatch(4, { ...CG_DEFAULTS, sp_cutthroat: true }, newRng(1))
    match.book([0, 0, 520, 520])
    expect(match.isOver()).toBe(false)
    match.book([0, 0, -10, -20])
    expect([match.isOver(), match.winners()]).toEqual([true, [2]])
  })
})

describe("the computer", () => {
  it.each([
    ["AS KS QS 2H 3H 4H 2C 3C 4C 2D 3D 4D", 2.6],
    ["KS KH 2C QC 2D", 0.85],
    ["JS 2S 3S 4S 5H 2C 3C", 2.55],
    ["AH KC 2C QD 2D 3D", 1.9],
  ])("counts %s as %d tricks", (hand, tricks) => {
    expect(spEstimate(cardsOf(hand))).toBe(tricks)
  })

  /** The share of the bids that are this one. */
  const share = (bid: (seed: number) => unknown, wanted: string, tries = 200) =>
    range(0, tries).filter(seed => String(bid(seed)) === wanted).length / tries

  it("bids Nil on three weak hands of four, where it may", () => {
    const weak = (sp_nil: boolean) => (seed: number) =>
      spAiBid(deal("KS 2H 2C 2D / 3H / 4H / 5H", [], "", { sp_nil }), 0, "normal", newRng(seed))
    expect(share(weak(true), "0,false", 2000)).toBeCloseTo(0.75, 1)
    expect(share(weak(false), "1,false")).toBe(1)
  })

  it.each([
    ["5S 3H 4H 6H 2C 5C 6C 10C JC 2D 6D 7D QD", 1],
    ["8S QS 5H 7H 10H QH AH 3C 4C 5C 6C JC 3D", 0],
  ])("when hard, bids Nil only on a hand that the others can't break: %s, %i", (hand, nils) => {
    const own = cardsOf(hand)
    const rest = cdiff(makeDeck(), own)
    const hands = [own, ...range(0, 3).map(i => rest.slice(13 * i, 13 * i + 13))]
    const round = () => new SpadesRound(4, 3, hands, newRng(1), CG_DEFAULTS, teamsOf(4, true), [0, 0])
    expect(share(seed => spAiBid(round(), 0, "hard", newRng(seed)), "0,false", 4)).toBe(nils)
  })

  it("risks a blind Nil half the time, far behind near the end and with a partner", () => {
    const behind = (scores_before: number[], partners: boolean) => (seed: number) => {
      const round = deal("AS / 3H / 4H / 5H", [], "", { sp_blind: true })
      Object.assign(
        round,
        { scores_before },
        partners ? {} : { teams: teamsOf(4, false), team_of: [0, 1, 2, 3] },
      )
      return spAiBid(round, 0, "hard", newRng(seed))
    }
    expect(share(behind([150, 400], true), "0,true")).toBeCloseTo(0.5, 1)
    expect(share(behind([100, 340], true), "0,true")).toBe(0)
    expect(share(behind([150, 400, 0, 0], false), "0,true")).toBe(0)
  })

  it.each([
    ["leads a sure side card", [1, 1, 1, 1], "AS KH 2C / 2H / 3C / 4C", "", "KH"],
    ["saves its cards under a partner's ace", [1, 1, 1, 1], "AH 2C / 2H 3C / 3H KH / 4C 5C", "AH 2H", "3H"],
    ["overtakes a partner who may be beaten", [1, 1, 1, 1], "9H 2C / 2H 3C / 3H KH / 4C 5C", "9H 2H", "KH"],
    ["covers a partner's Nil", [0, 1, 1, 1], "KH 2C / 2H 3C / 3H AH / 4C 5C", "KH 2H", "AH"],
    ["trumps low", [1, 1, 1, 1], "9H 2C 3C / 2S 9S 4D / 3H / 4C", "9H", "2S"],
    ["with Nil, throws its highest loser", [1, 0, 1, 1], "9H 2C 3C / 2H 8H KH / 3H / 4C", "9H", "8H"],
    ["with Nil and only winners, wins low", [1, 0, 1, 1], "2H 2C / 8H KH / 3H / 4C", "2H", "8H"],
  ])("%s", (_, bids, hands, played, card) => {
    const round = deal(hands, bids, played)
    expect(cardLabel(spPolicy(round, round.need![1]))).toBe(cardLabels(cardsOf(card)))
  })

  it("sheds its highest loser once the contract is made", () => {
    const round = deal("AH 2C / 2H 3C / 3H KH / 4C 5C", [1, 1, 1, 1], "AH 2H")
    round.tricks_won[0] = 2
    expect(cardLabel(spPolicy(round, 2))).toBe("K♥")
  })
})
