import { describe, expect, it, vi } from "vitest"
import { range } from "../../kit/lists.ts"
import { PkRng } from "../../kit/rng.ts"
import { S } from "../../shell/settings.ts"
import { type Card, cardLabel, cardLabels, cardsOf, cdiff, ckey, makeDeck, newRng } from "../cards.ts"
import { CG_DEFAULTS, type CgSettings } from "../defaults.ts"
import { dealBlocks } from "../match.ts"
import { openWindow } from "../play-match.testing.ts"
import { TUNING } from "../tuning.ts"
import { jwAiBid, jwAiDecide, jwAiPlay, jwWorld } from "./ai.ts"
import { games } from "./game.ts"
import { JWhistMatch, JWhistRound, type JwChoice } from "./rules.ts"
import { type JWFast, jwFast, jwPol, jwSolve } from "./solver.ts"
import type { JWhistWindow } from "./window.ts"

const card = (text: string): Card => cardsOf(text)[0]

/** Seat 1 deals. Seat 0 has the spades and hearts, with 3♠ on 2♠ first and 9♥ to A♥ in hand; seat 1 the rest. */
const unshuffled = (settings: Partial<CgSettings> = {}) =>
  new JWhistRound(1, dealBlocks(makeDeck(), 2).hands, newRng(1), { ...CG_DEFAULTS, ...settings })

/** Seat 1 takes every trick until seat 0, which holds a low club among five hearts, has no stack left. */
function stacksGone(settings: Partial<CgSettings> = {}): JWhistRound {
  const [own, other] = dealBlocks(makeDeck(), 2).hands
  ;[own[25], other[0]] = [other[0], own[25]]
  const round = new JWhistRound(1, [own, other], newRng(1), { ...CG_DEFAULTS, ...settings })
  round.resolveBid(0, "nt")
  while (round.tricks_played < 20) {
    const seat = round.need![1]
    round.play(seat, cdiff(round.legalFor(seat), cardsOf("AH AC")).at(-1)!)
  }
  return round
}

/** A random deal after so many cards, played by normal players. */
function midDeal(seed: number, cards: number): JWhistRound {
  const rng = newRng(seed)
  const round = new JWhistMatch(2, CG_DEFAULTS, rng).startRound()
  if (seed % 2) for (const seat of [round.fh, round.dealer]) round.resolveBid(seat, "pass")
  while (round.played.size < cards) jwAiDecide(round, round.need![1], "easy", rng)
  return round
}

describe("the rules", () => {
  it.each([
    ["H", "suit", "H", 0, 1],
    ["nt", "nt", null, 0, 1],
    ["pass D", "suit", "D", 1, 0],
    ["pass pass", "low", null, null, 0],
  ])("declaring %s", (choices, mode, trump, declarer, leader) => {
    const round = unshuffled()
    for (const [seat, choice] of choices.split(" ").entries()) round.resolveBid(seat, choice as JwChoice)
    expect(round).toMatchObject({ mode, trump, declarer, need: ["play", leader] })
  })

  it("refuses the wrong seat and an unknown choice", () => {
    expect(() => unshuffled().resolveBid(1, "pass")).toThrow("not this player's choice")
    expect(() => unshuffled().resolveBid(0, "X")).toThrow("bad choice")
  })

  it("shows a turned card after its trick, and frees the winner's hand", () => {
    const round = unshuffled()
    round.resolveBid(0, "S")
    expect(() => round.play(1, card("AD"))).toThrow("illegal card")
    round.play(1, card("KC"))
    expect(cardLabels(round.visibleTops()[1])).toBe("3♣ 5♣ 7♣ 9♣ J♣ 2♦ 4♦ 6♦ 8♦")
    expect(round.highestOpen()[2]).toEqual(["C", [card("JC"), 1]])
    round.play(0, card("3S"))
    expect(round.highestOpen()[2]).toEqual(["C", [card("QC"), 1]])
    expect(round.hands.map(hand => hand.length)).toEqual([16, 10])
  })

  it.each<[Partial<CgSettings>, boolean, boolean]>([
    [{}, false, true],
    [{ jw_peek: true }, false, false],
    [{ jw_rules: "official" }, true, false],
  ])("with %o the locked hand is seen: %s, the last six cards blind: %s", (settings, seen, blind) => {
    const round = unshuffled(settings)
    expect(round.handSeen(0)).toBe(false)
    round.resolveBid(0, "nt")
    expect(round.handSeen(0)).toBe(seen)
    expect(stacksGone(settings).handBlind(0)).toBe(blind)
  })

  it.each([
    [16, true, false, 3],
    [10, true, true, 0],
    [10, false, false, 3],
    [16, false, true, 0],
    [13, true, true, 1],
    [13, false, true, 1],
    [13, false, false, 0],
  ])("%i tricks (high: %s, dealer: %s) give %i", (tricks, high, deals, points) => {
    const round = unshuffled()
    for (const seat of high ? [0] : [0, 1]) round.resolveBid(seat, high ? "nt" : "pass")
    round.tricks_won = deals ? [26 - tricks, tricks] : [tricks, 26 - tricks]
    round.finishRound()
    expect(round.points[Number(deals)]).toBe(points)
  })

  it("plays a blind card that follows suit in place of one that doesn't", () => {
    const win = openWindow(games[0], 2, 1) as JWhistWindow
    win.rnd = stacksGone()
    win.rnd.play(1, card("AC"))
    const played = vi.spyOn(win, "humanPlay").mockImplementation(() => {})
    win.onCardTouched(card("9H"))
    expect([played.mock.calls, win.status]).toEqual([[[card("2C")]], "jw_blind_forced"])
  })
})

describe("the computer player", () => {
  const minimax = (state: JWFast, me: number): number => {
    if (state.tleft === 0) return state.final(me)
    const values = state.moves(state.turn).map(move => minimax(state.after(move), me))
    return state.turn === me ? Math.max(...values) : Math.min(...values)
  }

  it("searches to the value of plain minimax, whatever its table holds", () => {
    for (const seed of range(1, 13)) {
      const state = jwFast(midDeal(seed, 42))
      const table = new Map<string, number>()
      for (const bound of [-3, 0, 3]) jwSolve(state, 0, bound, bound + 1, table)
      for (const next of state.moves(state.turn).map(move => state.after(move)))
        expect(jwSolve(next, 0, -1e9, 1e9, table)).toBe(minimax(next, 0))
    }
  })

  it("simulates by the same rules as the deal", () => {
    for (const seed of range(1, 7)) {
      const round = midDeal(seed, 1)
      const state = jwFast(round)
      while (round.need) {
        const seat = round.need[1]
        expect(state.moves(state.turn).map(ckey).sort()).toEqual(round.legalFor(seat).map(ckey).sort())
        const move = jwPol(state, seat)
        round.play(seat, move)
        state.play(seat, move)
      }
      expect(state.won).toEqual(round.tricks_won)
      expect(Math.sign(state.final(0))).toBe(Math.sign(round.points[0] - round.points[1]))
    }
  })

  it("knows neither a hidden card, a card turned in this trick, nor its own unseen hand", () => {
    const [round, other] = [unshuffled(), unshuffled()]
    const { stacks, hand_cards } = other
    ;[stacks[1][5][0], hand_cards[0][0]] = [hand_cards[0][0], stacks[1][5][0]]
    ;[stacks[0][0][0], hand_cards[1][0]] = [hand_cards[1][0], stacks[0][0][0]]
    const [one, two] = [round, other].map(deal => {
      deal.resolveBid(0, "S")
      deal.play(1, card("KC"))
      return jwWorld(deal, 0, newRng(5))
    })
    expect(one).toEqual(two)
    expect(new Set([...one.st.flat(2), ...one.hd.flat()].map(ckey)).size).toBe(51)
  })

  it("takes a trick as cheaply as it can in a high game, and ducks high in the low one", () => {
    const answer = (mode: "suit" | "low") => {
      const round = unshuffled()
      const state = jwFast(round, round.stacks, round.hand_cards, mode, mode === "suit" ? "S" : null)
      state.play(1, card("3C"))
      return cardLabel(jwPol(state, 0))
    }
    expect([answer("suit"), answer("low")]).toEqual(["3♠", "K♠"])
  })

  it("declares its strongest suit only above 6.5", () => {
    const bid = (own: string, other: string) => {
      const round = unshuffled()
      round.stacks = [own, other].map(tops => cardsOf(tops).map(top => [top]))
      return jwAiBid(round, 0, "normal", newRng(1))
    }
    expect([bid("JH 10H", "2S"), bid("KH 2H", "2S"), bid("KH 2H", "3H"), bid("KD 2D KC 2C", "")]).toEqual([
      "pass",
      "H",
      "pass",
      "C",
    ])
  })

  it("when hard, looks at more deals the longer it may think, from the next card on", () => {
    TUNING.ROLLOUT_BUDGET_SCALE = 100
    const dealt = vi.spyOn(PkRng.prototype, "shuffle")
    const worlds = (jw_think: 0.5 | 4) => {
      const win = openWindow(games[0], 2, 1, { difficulty: "easy" })
      const round = win.deal()
      while (round.tricks_played < 22) win.aiDecide(...round.need!)
      win.difficulty = "hard"
      S.cg.jw_think = jw_think
      dealt.mockClear()
      win.aiDecide(...round.need!)
      return dealt.mock.calls.length
    }
    expect(worlds(4)).toBeGreaterThan(worlds(0.5))
    TUNING.ROLLOUT_BUDGET_SCALE = 1
    dealt.mockRestore()
  })

  it("when hard, plays a best card of an ending in which it can place every card", () => {
    let tried = 0
    for (const seed of range(1, 30)) {
      const round = midDeal(seed, 46)
      const seat = round.need![1]
      if (round.stacks.flat().some(stack => stack.length === 2)) continue
      const value = (move: Card) => minimax(jwFast(round).after(move), seat)
      const best = Math.max(...round.legalFor(seat).map(value))
      expect(value(jwAiPlay(round, seat, "hard", newRng(seed), 0.9, 3))).toBe(best)
      tried++
    }
    expect(tried).toBeGreaterThan(5)
  })
})
