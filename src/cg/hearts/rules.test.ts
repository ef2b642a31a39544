import { describe, expect, it } from "vitest"
import { cardLabel, cardLabels, cardsOf, newRng } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { loadTexts } from "../matches.testing.ts"
import { openWindow } from "../play-match.testing.ts"
import { cgt } from "../texts.ts"
import { TUNING } from "../tuning.ts"
import { hrAiPass, hrAiPlay, hrMaybeShoot, hrPolicy } from "./ai.ts"
import { games } from "./game.ts"
import { HeartsMatch, HeartsRound, type PassDir } from "./rules.ts"
import type { HeartsWindow } from "./window.ts"

/** A deal of these hands, with these cards played in turn. */
function deal(hands: string, played = "", { jd = false, dir = "hold" as PassDir } = {}): HeartsRound {
  const cards = hands.split("/").map(cardsOf)
  const round = new HeartsRound(cards.length, 0, cards, newRng(1), { ...CG_DEFAULTS, hr_jd: jd }, dir, [])
  for (const card of cardsOf(played)) round.play(round.need![1], card)
  return round
}

const labels = (text: string) => cardLabels(cardsOf(text))

describe("the rules", () => {
  it.each([
    // at last each deal's pass, and the seat that gets seat 0's cards
    [3, 17, "2♣", "left 1, right 2, hold, left 1"],
    [4, 13, "2♣", "left 1, right 3, across 2, hold"],
    [5, 10, "3♣", "left 1, right 4, across 2, hold"],
    [6, 8, "4♣", "left 1, right 5, across 3, hold"],
  ])("%i players get %i cards and open with %s", (P, cards, club, directions) => {
    const match = new HeartsMatch(P, CG_DEFAULTS, newRng(3))
    const rounds = [0, 1, 2, 3].map(() => {
      const round = match.startRound()
      for (const [seat, hand] of round.hands.entries())
        if (round.need![0] === "pass") round.resolvePass(seat, hand.slice(0, 3))
      match.finishRound(round)
      return round
    })
    expect(rounds[0].hands.map(hand => hand.length)).toEqual(Array(P).fill(cards))
    expect(cardLabel(rounds[0].lowest_club)).toBe(club)
    const passes = rounds.map(({ pass_dir, pass_target }) => [pass_dir, pass_target[0]].join(" ").trim())
    expect(passes.join(", ")).toBe(directions)
  })

  it("moves all passes at once, after refusing bad ones", () => {
    const round = deal("2C 3C 4C 5S / 2H 3H 4H 6S / 2D 3D 4D 7S", "", { dir: "right" })
    expect(() => round.resolvePass(1, cardsOf("2H 3H 4H"))).toThrow("not this player's pass")
    expect(() => round.resolvePass(0, cardsOf("2C 2C 3C"))).toThrow("pass exactly 3 different cards")
    expect(() => round.resolvePass(0, cardsOf("2C 3C 2H"))).toThrow("card not in hand")
    round.resolvePass(0, cardsOf("2C 3C 4C"))
    round.resolvePass(1, cardsOf("2H 3H 4H"))
    expect(cardLabels(round.hands[0])).toBe(labels("5S 2C 3C 4C"))
    round.resolvePass(2, cardsOf("2D 3D 4D"))
    expect(round.hands.map(cardLabels)).toEqual(["5S 2H 3H 4H", "6S 2D 3D 4D", "7S 2C 3C 4C"].map(labels))
    expect(round.need).toEqual(["play", 2])
  })

  it.each([
    ["the lowest club opens", "2C 9C / 3C 2H", "", "2C"],
    ["no points in the first trick", "2C 9C 3D / QS 2H 5D", "2C", "5D"],
    ["unless there is nothing else", "2C 9C / QS 2H", "2C", "QS 2H"],
    ["the queen doesn't break hearts", "2C 9C 3H 4D / 3D QS 5H 6H", "2C 3D 9C QS", "4D"],
    ["a heart does", "2C 9C 3H 4D / 3D QS 5H 6H", "2C 3D 9C 5H", "3H 4D"],
    ["nothing but hearts may be led", "2C 3H 4H / 3D 4D 5D", "2C 3D", "3H 4H"],
  ])("%s", (_, hands, played, legal) => {
    const round = deal(hands, played)
    expect(cardLabels(round.legalFor(round.need![1]))).toBe(labels(legal))
  })

  it.each([
    [false, "AD", [0, 26, 26]],
    [true, "AD", [-10, 26, 26]],
    [true, "2D", [0, 16, 26]],
  ])("a moon, with the jack counting: %s, and %s led to it", (jd, diamond, points) => {
    const round = deal(`2C ${diamond} / 3S JD / 4S 3D`, "", { jd })
    round.base[0] = 26
    for (const card of cardsOf(`2C 3S 4S ${diamond} JD 3D`)) round.play(round.need![1], card)
    expect([round.moon, round.round_points]).toEqual([0, points])
  })

  it("ends at the limit, and the lowest scores win", () => {
    const match = new HeartsMatch(4, CG_DEFAULTS, newRng(1))
    match.book([99, 20, 20, 30])
    expect(match.isOver()).toBe(false)
    match.book([1, 0, 0, 0])
    expect([match.isOver(), match.winners()]).toEqual([true, [1, 2]])
  })
})

describe("the computer", () => {
  it.each([
    ["a bare queen and high hearts", "QS 2S AH KH 3H 2C 5C 6C 4D 5D 6D", "QS AH KH"],
    ["not a well guarded queen", "QS 2S 3S 4S AH KH JH 2C 5C 6C 4D 5D 6D", "AH KH JH"],
    [
      "its lowest other cards when it hopes for the moon",
      "AS 2H 3H 4H 5H 6H 7H 8H 9C 3C 4D KD 2D",
      "2D 3C 4D",
    ],
    ["low hearts too when those are too few", "AS 2H 3H 4H 5H 6H 7H 8H", "AS 2H 3H"],
  ])("passes %s", (_, hand, passed) => {
    expect(cardLabels(hrAiPass(deal(`${hand} / 7C`, "", { dir: "left" }), 0, "hard", newRng(1)))).toBe(
      labels(passed),
    )
  })

  // in each the first trick is 2C 3C 4C, so the third seat leads
  it.each([
    ["ducks as high as it can", "2C 5D 8D KD / 3C 2S 3S 4S / 4C 9D 5S 6S", "9D", "8D"],
    ["drops the queen under the king", "2C QS 2S JS / 3C 3S 4S 2D / 4C KS 5S 6S", "KS", "QS"],
    ["wins low with a player behind it", "2C 9D KD 2S / 3C 2D 3S 4S / 4C 5D 5S 6S", "5D", "9D"],
    [
      "wins a harmless trick high, but not with the queen",
      "2C 2S 2D 3D / 3C 9S JS QS / 4C 5S 6S 7S",
      "5S 2S",
      "JS",
    ],
    ["throws the queen first", "2C AH QS AS / 3C 2D 3D 4D / 4C 5D 6D 7D", "5D", "QS"],
    ["then its highest heart", "2C 9H 2H AS / 3C 2D 3D 4D / 4C 5D 6D 7D", "5D", "9H"],
    ["keeps the jack of diamonds", "2C JD 2D 3D / 3C 2S 3S 4S / 4C 5S 6S 7S", "5S", "3D"],
    ["leads low spades to draw the queen", "2C 2H 3H 4H / 3C QS 5H 6H / 4C 7S 4D 5D", "", "7S"],
  ])("%s", (_, hands, played, card) => {
    const round = deal(hands, `2C 3C 4C ${played}`, { jd: true })
    expect(cardLabel(hrPolicy(round, round.need![1]))).toBe(labels(card))
  })

  it("takes a heart from a seat that has all the points", () => {
    const round = deal("2C 2H AH / 3C 3D 4D / 4C 9H 8H", "2C 3C 4C 9H")
    expect(cardLabel(hrPolicy(round, 0))).toBe("2♥")
    Object.assign(round, { tricks_played: 3, base: [0, 0, 4], point_seats: new Set([2]) })
    expect(cardLabel(hrPolicy(round, 0))).toBe("A♥")
  })

  it("tries for the moon with strong hearts, until another seat takes a point", () => {
    const round = deal("2C 2D 3D 4D 5D 6D 7D 8D / AC 3C AS AH KH QH JH 2H", "2C")
    hrMaybeShoot(round, 1, "normal", newRng(1))
    expect(cardLabel(hrPolicy(round, 1))).toBe("3♣")
    expect(round.shoot).toEqual([false, true])
    const copy = round.cloneSim()
    copy.point_seats.add(0)
    hrPolicy(copy, 1)
    expect([copy.shoot[1], round.shoot[1]]).toEqual([false, true])
  })

  // thought out whole, since the clock would end one search before the other
  it.each([1, 2, 3, 4, 5, 6, 7, 8])("never looks into the other hands, deal %i", seed => {
    TUNING.ROLLOUT_BUDGET_SCALE = Number.POSITIVE_INFINITY
    const choices = [false, true].map(swapped => {
      const round = new HeartsMatch(4, CG_DEFAULTS, newRng(seed)).startRound()
      const rng = newRng(2)
      while (round.need![0] === "pass")
        round.resolvePass(round.need![1], hrAiPass(round, round.need![1], "hard", rng))
      while (round.tricks_played < 9) round.play(round.need![1], hrPolicy(round, round.need![1]))
      const seat = round.need![1]
      const [a, b] = [(seat + 1) % 4, (seat + 2) % 4]
      if (swapped) [round.hands[a], round.hands[b]] = [round.hands[b], round.hands[a]]
      return hrAiPlay(round, seat, "hard", rng)
    })
    expect(choices[1]).toEqual(choices[0])
  })
})

it("asks for exactly three cards only until one is marked", () => {
  loadTexts()
  const win = openWindow(games[0], 4, 1) as unknown as HeartsWindow
  const hand = win.deal().hands[0]
  win.h_pass()
  win.confirmPass()
  expect(win.status).toBe(cgt("hr_pass_need3"))
  for (const card of hand.slice(0, 3)) win.onHandClick(card)
  expect([win.status, win.handBanner()]).toEqual([
    cgt("hr_pass_status", { to: cgt("hr_to_left") }),
    cgt("sel_count", { n: 3, hi: 3 }),
  ])
})

it("frames a received card in blue, also where it may be played", () => {
  const win = openWindow(games[0], 4, 1) as unknown as HeartsWindow
  const [card] = win.deal().hands[0]
  win.rnd!.received[0] = [card]
  expect(win.cardStyle(card, true, [card])).toEqual({ pick: true, cls: "recv" })
})
