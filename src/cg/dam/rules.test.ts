import { expect, it } from "vitest"
import { cardLabel, cardLabels, cardsOf, cdiff, makeDeck, newRng, sumOf } from "../cards.ts"
import { CG_DEFAULTS } from "../defaults.ts"
import { damAiDecide, damAiKeep, damAiTake, damExpect } from "./ai.ts"
import { DamMatch, DamRound, damValue } from "./rules.ts"

/** Two seats; seat 0 begins with the row 2♣ to 8♣, and the pile starts with these cards. */
function deal(pile: string): DamRound {
  const first = cardsOf(`2C 3C 4C 5C 6C 7C 8C 2D 3D 4D 5D 6D 7D 8D ${pile}`)
  return new DamRound(2, 1, [...first, ...cdiff(makeDeck(), first)], newRng(1), CG_DEFAULTS)
}

const drawing = (value: number) => Object.assign(newRng(1), { random: () => value })

it("counts queens and the king of hearts as nothing", () => {
  expect(sumOf(cardsOf("QS QH QC QD KH AS 2S").map(damValue))).toBe(3)
  expect(cardsOf("10S JS KS KD").map(damValue)).toEqual([10, 11, 13, 13])
})

it("pushes cards along the row, and a seat knows only the places it filled", () => {
  const round = deal("AS")
  round.resolveTake(0, "pile")
  round.resolveKeep(0, true)
  expect([round.valueKnown(0, 0), round.valueKnown(0, 1), round.valueKnown(1, 0)]).toEqual([1, null, null])
  for (let place = 2; place <= 7; place++) round.resolveKeep(0, true)
  expect([cardLabels(round.rows[0]), cardLabels(round.discard)]).toEqual(["A♠ 2♣ 3♣ 4♣ 5♣ 6♣ 7♣", "8♣"])
  expect(round.need).toEqual(["take", 1])
  expect(round.log_events[0][1].card).toBe("")
})

it("a discard must be kept, and after a round of such takes the pile must be used", () => {
  const round = Object.assign(deal("AS 2S"), { discard_streak: 1 })
  expect(() => round.resolveTake(0, "discard")).toThrow("the discard pile is empty")
  for (const seat of [0, 1]) {
    round.resolveTake(seat, "pile")
    round.resolveKeep(seat, false)
  }
  for (const seat of [0, 1]) {
    expect(round.canTakeDiscard()).toBe(true)
    round.resolveTake(seat, "discard")
    expect(() => round.resolveKeep(seat, false)).toThrow("must be kept")
    round.resolveKeep(seat, true)
    round.resolveKeep(seat, false)
  }
  expect(cardLabel(round.rows[0][0])).toBe("2♠")
  expect([round.canTakeDiscard(), damAiTake(round, 0, "normal", newRng(1))]).toEqual([false, "pile"])
})

it("ends with the turn that empties the pile, and the lowest rows win", () => {
  const round = deal("AS")
  round.pile.length = 1
  round.resolveTake(0, "pile")
  round.resolveKeep(0, true)
  round.resolveKeep(0, false)
  const match = new DamMatch(2, { ...CG_DEFAULTS, dam_rounds: 1 }, newRng(1))
  match.finishRound(round)
  expect([round.need, match.scores, match.isOver(), match.winners()]).toEqual([null, [34, 35], true, [0]])
})

it("an easy computer whose draw fails still takes a low discard, but may throw a good card", () => {
  const round = deal("AS")
  round.discard = cardsOf("4S")
  expect(damAiTake(round, 0, "easy", drawing(0.9))).toBe("discard")
  round.resolveTake(0, "pile")
  expect([0.7, 0.8].map(value => damAiKeep(round, 0, "easy", drawing(value)))).toEqual([true, false])
})

it("expects of an unseen card what the unseen cards are worth, counting no others", () => {
  const round = deal("AS")
  expect(damExpect(round, 0, true)).toBeCloseTo(303 / 52)
  round.discard = cardsOf("QS QH QC QD KH AH AC AD 2H 2S 6S")
  expect(damExpect(round, 0, true)).toBeCloseTo(290 / 41)
})

it("normal and hard computers leave a discard that would push out a better card", () => {
  const round = deal("AS")
  round.rows[0] = cardsOf("QS QH 9C 10C JC KC KS")
  round.known[0] = new Set([0, 1])
  round.discard = cardsOf("2S")
  const sources = () => (["normal", "hard"] as const).map(level => damAiTake(round, 0, level, newRng(1)))
  expect(sources()).toEqual(["pile", "pile"])
  // a hard one pushes its queens on, and throws the king
  round.rows[0] = cardsOf("QS QH KC 9C 10C JC KS")
  round.known[0].add(2)
  expect(sources()).toEqual(["pile", "discard"])
})

it("a hard computer goes on to a dearer card that it knows at the next place, and no further", () => {
  const thrown = (row: string) => {
    const round = deal("4S")
    round.rows[0] = cardsOf(row)
    round.known[0] = new Set([0, 1, 2, 3, 4, 5, 6])
    round.resolveTake(0, "pile")
    while (round.need?.[1] === 0) damAiDecide(round, 0, "hard", newRng(1))
    return cardLabels(round.discard)
  }
  expect(["AC KC 3C QH 2C QD AD", "AC 5C 3C QH 2C QD AD", "AC 2C KC QH 3C QD AD"].map(thrown)).toEqual([
    "K♣",
    "4♠",
    "4♠",
  ])
})
