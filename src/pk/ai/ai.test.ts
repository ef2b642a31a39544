import { describe, expect, it } from "vitest"
import { PkRng } from "../../kit/rng.ts"
import { cardsOf } from "../codes.ts"
import { wordOf } from "../engine/answers.ts"
import { Game } from "../engine/game.ts"
import type { BetRequest } from "../engine/records.ts"
import { callDown, dealt, seated } from "../engine/tables.testing.ts"
import { VARIANTS } from "../engine/variants.ts"
import { cowpieBestSplit } from "../hands/special.ts"
import { autoAnswer } from "./auto.ts"
import { aiAnswer, raiseTo } from "./bets.ts"
import { estimateEquity } from "./chances.ts"
import { lowDrawDiscards, passCards, psychoDiscards } from "./choosers.ts"
import { computeOuts, outsToCome } from "./outs.ts"
import { fast10Split } from "./piles.ts"
import { promisedShares } from "./promises.testing.ts"
import { describeOpponent, unseenCards } from "./reads.ts"

/** The same game with every card that seat v can't see exchanged for another such card. */
function exchanged(g: Game, v: number): Game {
  const other = Game.restore(g.snapshot())
  const unseen = unseenCards(g, v)
  const swap = (card: number) =>
    unseen.includes(card) ? unseen[(unseen.indexOf(card) + 5) % unseen.length] : card
  for (const player of other.players) {
    player.hole = player.hole.map(swap)
    player.mydead = player.mydead.map(swap)
    player.piles &&= [player.piles[0].map(swap), player.piles[1].map(swap)]
    if (player.idx !== v) player.split &&= cowpieBestSplit(player.ownCards())
  }
  other.deck = other.deck.map(swap)
  other.dead = other.dead.map(swap)
  if (other.req?.kind === "select") other.req.cards = other.req.cards.map(swap)
  if (other.req?.kind === "choice" && other.req.card !== null)
    other.st.offer = other.req.card = swap(other.req.card)
  return other
}

it.each(VARIANTS)("nobody looks at hidden cards in $id", ({ id }) => {
  const g = seated(id, 4)
  const rng = new PkRng(3)
  g.newHand()
  while (g.req) {
    const v = g.live()[g.journal.length % g.liveCount()].idx
    if (g.req.kind !== "bet" || g.journal.length % 2) {
      const other = exchanged(g, v)
      expect(estimateEquity(other, v, 4, 9, true, true)).toEqual(estimateEquity(g, v, 4, 9, true, true))
      expect(computeOuts(other, v)).toEqual(computeOuts(g, v))
    }
    const answer = autoAnswer(g, g.req, rng)
    if (g.req.kind === "select" && Array.isArray(answer)) {
      expect(g.req.cards).toEqual(expect.arrayContaining<unknown>(answer))
      expect(answer.length >= g.req.min && answer.length <= g.req.max).toBe(true)
    }
    g.respond(g.req.kind === "bet" && g.liveCount() === 4 ? ["fold"] : answer)
  }
})

describe("chances", () => {
  it("of two aces against a random hand are about 85 %", () => {
    expect(estimateEquity(dealt("texas", 2, "As Ah"), 1, 4000, 1, false).equity).toBeCloseTo(0.85, 1)
  })

  it("count a board that plays for all as a split", () => {
    const g = dealt("texas", 2, "2c 3d 2d 3c As Ks Qs Js Ts")
    while (g.board.length < 5) g.respond("call")
    expect(estimateEquity(g, 1, 20, 1, true, true)).toEqual({
      n: 20,
      win: 0,
      split: 1,
      equity: 0.5,
      classes: { 8: 1 },
    })
  })

  it.each(["fast10", "badugi", "draw5t", "turbo", "anaconda", "push", "psycho", "socialist", "irish"])(
    "of all seats in %s add up to one pot",
    id => {
      for (const sum of promisedShares(id, 60, 5)) {
        expect(sum).toBeLessThan(1.4)
        expect(sum).toBeGreaterThan(0.65)
      }
    },
  )

  it("know that the last of three had nobody to swap with", () => {
    expect(promisedShares("anaconda_swap", 60, 5, 3).at(-1)).toBeGreaterThan(0.8)
  })

  it("fall when the opponent has raised", () => {
    const g = dealt("texas", 2, "9s 8h")
    g.respond("raise")
    expect(describeOpponent(g, 0)).toEqual([44, 50, 70])
    expect(estimateEquity(g, 1, 1500, 1).equity).toBeLessThan(
      estimateEquity(g, 1, 1500, 1, false).equity - 0.04,
    )
  })

  it.each(["texas", "psycho", "manhattan", "cowpie", "fast10b"])(
    "in the last round of %s fall when the opponent raises, but for one that always does",
    id => {
      const falls = { 0: 0, 50: 0 }
      for (let hand = 1; hand <= 24; hand++) {
        const g = seated(id, 2, {}, hand)
        g.newHand()
        const last = g.v.script.findLastIndex(([name]) => name === "bet")
        while (g.pc < last) g.respond(autoAnswer(g, g.req!))
        g.respond("raise")
        const { p } = g.req!
        Object.assign(g.players[p], { ai: false })
        for (const raises of [0, 50] as const) {
          g.stats[1 - p].raises = raises
          const [blind, reading] = [false, true].map(useRanges => estimateEquity(g, p, 40, hand, useRanges))
          falls[raises] += (blind.equity - reading.equity) / 24
        }
      }
      expect(falls[0]).toBeGreaterThan(0.07)
      expect(falls[50]).toBeLessThan(0.03)
    },
  )
})

it("useful cards are listed once, under the best class that they reach", () => {
  const g = dealt("texas", 2, "9h 8h 2c 2d 7h 6h Kc")
  expect(computeOuts(g, 1)).toBeNull()
  while (!g.board.length) g.respond("call")
  const { by_class, unseen } = computeOuts(g, 1)!
  expect([unseen, by_class[8], by_class[5].length, by_class[4].length]).toEqual([47, cardsOf("5h Th"), 7, 6])
  expect(computeOuts(dealt("razz", 2), 1)).toBeNull()
})

it.each([
  // puts its seat out
  ["baseballnl", "3s 8h Kd", 1, 1, "3h"],
  // ends the sevens' time as wild cards
  ["ftq", "5s 5h Qd 9c 8c 7s", 0, 3, "Qs"],
  // makes a fifth hidden heart, of which one must go
  ["turbo", "2h 5h 9h Jh Kd", 1, 5, "Kh"],
])("in %s with %s on the deck, seat %i reaches no class %i by %s", (id, top, seat, reached, card) => {
  const { by_class } = computeOuts(dealt(id, 2, top), seat)!
  expect(by_class[reached] ?? []).not.toContain(cardsOf(card)[0])
})

it("no unseen card is useful while the next one is picked from the middle", () => {
  expect(computeOuts(callDown(dealt("socialist", 2)), 1)).toBeNull()
})

it("two pair improve a Canadian four-card straight, not the other way round", () => {
  const g = dealt("canadian", 2)
  Object.assign(g.players[1], { hole: cardsOf("5s"), up: cardsOf("6h 7d 8c") })
  expect(Object.keys(computeOuts(g, 1)!.by_class)).toEqual(["4"])
})

it.each([
  ["5s 6h 7d 8c 9s", 5, ""],
  ["9s 9h Ad 4c 2s", 3, "2s 4c Ad"],
  ["9s 9h Ad 4c 2s", 2, "2s 4c"],
  ["Ks 9s 5s 2s Ah", 3, "Ah"],
  ["Ks 9h 5d 2s Ah", 5, "2s 5d 9h"],
])("drawing to %s with up to %i throws %s", (hand, k, thrown) => {
  expect(psychoDiscards(cardsOf(hand), k)).toEqual(cardsOf(thrown))
})

it("useful cards are promised only when they will be counted", () => {
  for (const { id } of VARIANTS) {
    const g = seated(id, 3)
    let promised = false
    for (g.newHand(); g.req; g.respond(autoAnswer(g, g.req)))
      promised = !computeOuts(g, g.req.p) && (promised || outsToCome(g))
    expect(promised, id).toBe(false)
  }
  expect(outsToCome(dealt("texas", 2))).toBe(true)
})

it.each([
  ["a5", "5s 4h 3d 2c As", ""],
  ["a6", "5s 4h 3d 2c As", "5s"],
  ["a6", "7s 5s 4s 2s As", "7s"],
  ["27", "7s 6h 5d 4c 3s", "7s"],
  ["27", "7s 5h 4d 3c 2s", ""],
] as const)("drawing low in %s, %s is no good with: %s", (mode, hand, thrown) => {
  expect(lowDrawDiscards(cardsOf(hand), 5, mode)).toEqual(cardsOf(thrown))
})

it.each([
  [true, "Ac 6d 4d 3h 2s"],
  [false, "Ac 5c 4d 3h 2s"],
])(
  "with straights and flushes counting against a low hand (%s), the best low pile is %s",
  (low_straights, low) => {
    const g = dealt("fast10", 2, "Ks Kh Kd Qs 6d 5c 4d 3h 2s Ac", { low_straights })
    g.respond(autoAnswer(g, g.req!))
    expect(autoAnswer(g, g.req!)).toEqual(cardsOf(low))
  },
)

it("draws low, passes and splits ten cards sensibly", () => {
  expect(lowDrawDiscards(cardsOf("7s 7h 5d 3c As"), 5, "a5")).toEqual(cardsOf("7h"))
  expect(lowDrawDiscards(cardsOf("7s 7h 5d 3c As"), 5, "27")).toEqual(cardsOf("As 7h"))
  expect(passCards(cardsOf("Ks Kh Kd 9c 9s 4d 2h"), 2)).toEqual(cardsOf("4d 2h"))
  expect(fast10Split(cardsOf("Ks 2h Kd 3c Kc 4d Qs 5s Qh 7h"))).toEqual(
    ["Qs Qh Ks Kd Kc", "7h 5s 4d 3c 2h"].map(cardsOf),
  )
})

describe("a computer's bets", () => {
  it.each(["normal", "hard"])("at level %s fold rubbish to an all-in, and never aces", level => {
    const facing = (hand: string) => {
      const g = dealt("texas", 2, hand, { structure: "nolimit" })
      Object.assign(g.players[1], { level })
      g.respond(["raise", 1000])
      return aiAnswer(g, g.req!, new PkRng(1))
    }
    expect([facing("7s 2h"), facing("As Ah")]).toEqual([["fold"], ["call"]])
  })

  it("count no pair that lies on the board", () => {
    const g = dealt("texas", 2, "Qh 6h As Jc 9s 4d 7h Kd 7s", { structure: "nolimit" })
    Object.assign(g.players[1], { level: "normal" })
    while (g.board.length < 5) g.respond("call")
    g.respond("call")
    g.respond(["raise", 440])
    expect(aiAnswer(g, g.req!, new PkRng(1))).toEqual(["fold"])
  })

  it.each(["texas", "razz", "badugi", "fast10", "anaconda", "lowhole"])(
    "in %s are folded with the worst hands only",
    id => {
      const rng = new PkRng(1)
      const answers: unknown[] = []
      for (let hand = 1; hand <= 60; hand++) {
        const g = seated(id, 4, {}, hand)
        for (const player of g.players) Object.assign(player, { level: "normal" })
        g.newHand()
        while (g.req) {
          const answer = aiAnswer(g, g.req, rng)
          if (g.req.kind === "bet" && g.req.to_call > 0) answers.push(wordOf(answer))
          g.respond(answer)
        }
      }
      const folds = answers.filter(answer => answer === "fold").length / answers.length
      expect(folds).toBeGreaterThan(0.1)
      expect(folds).toBeLessThan(0.6)
    },
  )

  it("are round figures, but for all its chips", () => {
    const g = dealt("texas", [77, 1000, 1000], "", { structure: "nolimit" })
    expect([0.1, 0.5, 0.7, 2].map(frac => raiseTo(g, g.req as BetRequest, frac))).toEqual([40, 40, 60, 77])
  })
})
