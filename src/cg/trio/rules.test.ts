import { describe, expect, it, vi } from "vitest"
import { cardLabel, cardLabels, cardsOf, ckey, newRng, type Suit, sortCards } from "../cards.ts"
import { CG_DEFAULTS, type CgSettings } from "../defaults.ts"
import { answers } from "../dialog.ts"
import { loadTexts } from "../matches.testing.ts"
import { openWindow } from "../play-match.testing.ts"
import { trioAiBuy, trioAiGame, trioKittyCandidates, trioPolicy, trioWorld } from "./ai.ts"
import { games } from "./game.ts"
import { TrioMatch, TrioRound } from "./rules.ts"
import { type Game751, trioNumDeals, trioScore, trioSpec, type Variant } from "./spec.ts"
import type { TribelloWindow } from "./window.ts"

vi.mock("../dialog.ts", { spy: true })

/** Seat 2 deals, so the seats are forehand, second hand and dealer. */
const deal = (variant: Variant, index = 0, settings: Partial<CgSettings> = {}) =>
  new TrioRound(variant, index, 2, { ...CG_DEFAULTS, ...settings }, newRng(4))

const handOf = (text: string) => sortCards(cardsOf(text))

/** Puts the deal into a trick in which seat 0 holds that hand and plays after those cards. */
function inTrick(round: TrioRound, trump: Suit | null, hand: string, before: string): TrioRound {
  round.trump = trump
  round.hands[0] = handOf(hand)
  round.trick_plays = cardsOf(before).map((card, i) => [i + 1, card])
  round.led_suit = round.trick_plays[0]?.[1][1] ?? null
  return round
}

const snapshot = (round: TrioRound) => JSON.stringify(round)

describe("the deals", () => {
  it.each<[Variant, number, string, number[], number[]]>([
    ["tribello", 0, "flip", [5, 4, 4], [1, 1, -2]],
    ["tribello", 1, "dealer_choice", [4, 3, 6], [0, 0, 0]],
    ["tribello", 2, "none", [5, 3, 5], [1, 0, -1]],
    ["tribello", 3, "none", [6, 4, 3], [-2, -2, 0]],
    ["trebello", 7, "flip", [2, 6, 5], [-2, 2, 1]],
    ["358", 0, "kitty", [4, 2, 10], [-1, -1, 2]],
    ["tremans", 2, "none", [8, 4, 1], [2, -1, -1]],
    ["tremans", 3, "none", [0, 5, 8], [2, 0, -2]],
    ["tremans", 6, "flip", [6, 5, 2], [0, 0, 0]],
    ["tremans751", 0, "forehand_game", [9, 3, 1], [2, -2, 0]],
  ])("%s, deal index %i: trump by %s", (variant, index, rule, tricks, points) => {
    for (const dealer of [0, 1, 2]) {
      const bySeat = (byRole: number[]) => [0, 1, 2].map(seat => byRole[(seat - dealer + 5) % 3])
      const spec = trioSpec(variant, index, dealer)
      expect([spec.trump_rule, trioScore(spec, bySeat(tricks), dealer)]).toEqual([rule, bySeat(points)])
    }
  })

  it("are at least three in 358", () => {
    expect([12, "6", 1].map(setting => trioNumDeals("358", setting))).toEqual([12, 6, 3])
  })

  it("turn the quotas round in nullo", () => {
    const round = deal("tremans751")
    expect(round.parTarget(0)).toEqual([7, "max"])
    round.resolveGame("nullo")
    expect([round.parTarget(0), round.parTarget(2), round.need]).toEqual([
      [1, "min"],
      [7, "min"],
      ["buy", 0],
    ])
  })
})

describe("the exchanges", () => {
  it("draw from the talon's front, at a price in Tribello, and the turned card last", () => {
    const round = deal("tribello")
    const front = round.talon.slice(0, 3)
    round.resolveBuy(0, round.hands[0].slice(0, 3))
    expect(round.hands[0]).toEqual(expect.arrayContaining(front))
    expect(round.privateOut(2)).toEqual([round.flip_card])
    round.resolveBuy(1, round.hands[1])
    expect(round.hands[1]).toContainEqual(round.flip_card)
    expect(round.privateOut(2)).toEqual([])
    round.resolveBuy(2, round.hands[2].slice(0, 1))
    expect(round).toMatchObject({ bought: [3, 10, 0], _buy_cost: [-6, -20, 0], need: ["play", 0] })
  })

  it("change nothing when refused", () => {
    const [buying, kitty, swap] = [deal("tremans"), deal("358"), deal("trebello")]
    kitty.takeKitty()
    const [own, held] = [buying.hands[0], kitty.hands[2]]
    const before = [buying, kitty, swap].map(snapshot)
    for (const [decision, refusal] of [
      [() => buying.resolveBuy(1, []), "not this player's buy"],
      [() => buying.resolveBuy(0, [own[0], buying.talon[0]]), "card not in list"],
      [() => buying.resolveBuy(0, [own[0], own[0]]), "card not in list"],
      [() => buying.resolveSwap(0, true), "not this player's buy"],
      [() => swap.resolveBuy(0, swap.hands[0]), "not this player's buy"],
      [() => kitty.resolveKitty("S", [...held.slice(0, 3), kitty.hands[0][0]]), "card not in list"],
      [() => kitty.resolveKitty("S", held.slice(0, 3)), "exactly 4"],
      [() => kitty.resolveKitty("X", held.slice(0, 4)), "bad suit"],
      [() => kitty.takeKitty(), "not taking the kitty"],
    ] as const)
      expect(decision).toThrow(refusal)
    expect([buying, kitty, swap].map(snapshot)).toEqual(before)
  })

  it("allow one swap in Trebello, paid into the pot with the missing tricks", () => {
    const round = deal("trebello")
    round.resolveSwap(0, true)
    round.resolveSwap(1, true)
    expect(round.hands[0]).toContainEqual(round.flip_card)
    expect(round.log_events.slice(1).map(([key]) => key)).toEqual(["trio_log_swapped", "trio_log_kept"])
    round.tricks_won = [7, 2, 4]
    round.finishRound()
    expect(round.log_events.at(-1)![1]).toMatchObject({ pa: 1, pb: 0, pc: 0 })
    const match = new TrioMatch("trebello", CG_DEFAULTS, newRng(1))
    match.finishRound(round)
    expect([match.scores, match.pot]).toEqual([[1, 0, 0], 4])
  })
})

it.each<[Variant, "default" | "on" | "off", boolean]>([
  ["tribello", "default", true],
  ["trebello", "default", true],
  ["358", "default", true],
  ["tremans", "default", false],
  ["tremans751", "default", false],
  ["tremans", "on", true],
  ["tribello", "off", false],
])("in %s with the obligation %s a void must trump: %s", (variant, trio_obl, must) => {
  const legal = (led: string) =>
    cardLabels(inTrick(deal(variant, 0, { trio_obl }), "S", "2S 9S 4H", led).legalFor(0))
  expect([legal("5D KS"), legal("5H")]).toEqual([must ? "2♠ 9♠" : "2♠ 9♠ 4♥", "4♥"])
})

describe("the computer players", () => {
  it.each<[string, number, Suit | null, string, string, string]>([
    ["lead the lowest top card", 0, null, "AS 3H 7H", "", "7♥"],
    ["of equal tops the last letter, trumps last", 0, "S", "2S 9C 9D", "", "9♦"],
    ["win cheaply", 0, "S", "3H QH AH", "JH", "Q♥"],
    ["throw a plain card when they can't win", 0, "S", "2S KD", "4H 9S", "K♦"],
    ["lead from the shortest suit to lose", 3, null, "2S 3S 4S 9D KD", "", "9♦"],
    ["duck high", 3, null, "3H 10H AH", "JH", "10♥"],
    ["win low when they must", 3, null, "QH AH", "JH", "Q♥"],
  ])("%s", (_, index, trump, hand, before, card) => {
    expect(cardLabel(trioPolicy(inTrick(deal("tremans", index), trump, hand, before), 0))).toBe(card)
  })

  it.each([
    ["2S 2H 3H 4H 5H 9C KC 6D 7D 8D AD", ["2♥ 3♥ 4♥ 5♥", "9♣ K♣ 2♥ 3♥"]],
    ["2S 2H 3H 4C 5C 9C KC", ["2♥ 3♥ 4♣ 5♣"]],
    ["2S 3S 4S KH AH", ["K♥ A♥ 2♠ 3♠"]],
  ])("know the ways to put away from %s", (hand, ways) => {
    expect(trioKittyCandidates(handOf(hand), "S").map(cardLabels)).toEqual(ways)
  })

  it("buy poor cards when they are free", () => {
    const buy = (round: TrioRound, level: "easy" | "normal") =>
      trioAiBuy(inTrick(round, round.trump && "S", "2S 3H 4H 5C 6C 7D JD AD", ""), 0, level, newRng(1))
    expect(buy(deal("tremans", 6), "normal")).toEqual(cardsOf("3H 4H 5C 6C"))
    expect(buy(deal("tremans", 0), "easy")).toEqual(cardsOf("2S 3H 4H"))
    expect(buy(deal("tremans", 3), "normal")).toEqual(cardsOf("AD JD"))
    expect(buy(deal("tribello"), "normal")).toEqual([])
  })

  it("swap only a hand that is worth less than a trick", () => {
    const swaps = (hand: string) =>
      trioAiBuy(inTrick(deal("trebello"), "S", hand, ""), 0, "normal", newRng(1))
    expect([swaps("KH QC 9D"), swaps("KH 2S 3S 4S")]).toEqual([true, false])
  })

  it.each<[string, Game751[], Game751]>([
    ["AS 2H 3H", [], "nullo"],
    ["AS KS 2C 3C 4C 2D 3D 4D", [], "D"],
    ["AS KS AH KH AC KC AD KD", [], "notrump"],
    ["AS KS", ["S", "H", "D", "C"], "notrump"],
  ])("with %s and %j used pick %s", (hand, used, game) => {
    const match = new TrioMatch("tremans751", CG_DEFAULTS, newRng(1))
    match.used_games[0] = new Set(used)
    expect(trioAiGame(inTrick(deal("tremans751"), null, hand, ""), match, 0, "normal", newRng(1))).toBe(game)
  })

  it("try a swap on full hands, and a game without touching the deal", () => {
    const round = deal("trebello")
    const before = snapshot(round)
    const sim = trioWorld(round, 0, newRng(2), [], { draw: 13, out: round.hands[0], game: "nullo" })
    expect(new Set([...sim.hands.flat(), ...round.hands[0]].map(ckey)).size).toBe(52)
    expect(snapshot(round)).toBe(before)
  })
})

it("names the deal whose result shows, not the next one", () => {
  loadTexts()
  const win = openWindow(games[0], 3, 1)
  const round = win.deal()
  const before = win.roundHeadLines(round)[0]
  win.match!.finishRound(round)
  expect(win.roundHeadLines(round)[0]).toBe(before)
})

it("shows no arrow where fewer tricks cost points, too", () => {
  const win = openWindow(games[0], 3, 1) as unknown as TribelloWindow
  expect([2, 3].map(index => win.mark(deal("tribello", index), 1))).toEqual(["Quota 3▲", "Quota 6"])
})

it("offers the person only the games of 7-5-1 that he hasn't played", () => {
  const win = openWindow(games[4], 3, 1) as unknown as TribelloWindow
  win.match!.used_games[0] = new Set(["nullo", "S"])
  vi.spyOn(win, "decision").mockImplementation((_title, _prompt, build) => build(null!))
  const offer = vi.mocked(answers).mockReturnValue(null!)
  win.h_choose_game()
  expect(offer.mock.calls[0][1]).toHaveLength(4)
})
