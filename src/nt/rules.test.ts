import { expect, test } from "vitest"
import { PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import { LEVELS, type Level } from "../table/seats.ts"
import { ntDecideTake, ntEvaluate, ntRunExtensions, ntSimpleTakeEstimate, ntUnseenOdds } from "./ai.ts"
import { ntBegin, ntGameFromJournal } from "./journal.ts"
import { ntFrameCaption, ntFrames } from "./replay.ts"
import { ntCardScore } from "./rules.ts"
import type { NtJournal } from "./state.ts"

const RISING = Array.from({ length: 33 }, (_, i) => i + 3)

const journalOf = (seats: number, diff: Level, more: Partial<NtJournal> = {}): NtJournal => ({
  players: Array.from({ length: seats }, (_, i) => ({ name: `P${i}`, ai: false, diff })),
  rounds: 3,
  scoring: "official",
  rd: [{ order: RISING, moves: "" }],
  ...more,
})

test("a run costs its lowest card, unless the scoring is simple", () => {
  expect(ntCardScore([14, 5, 10, 9, 11], "official")).toBe(28)
  expect(ntCardScore([14, 5, 10, 9, 11], "simple")).toBe(49)
  expect(ntCardScore([], "official")).toBe(0)
})

test("a pass pays and moves on, a take keeps the turn, and without tokens there is no passing", () => {
  const g = ntGameFromJournal(journalOf(3, "hard", { rd: [{ order: RISING, moves: "pt" }] }))
  expect([g.turnIndex, g.activeCard, g.players.map(({ tokens }) => tokens)]).toEqual([2, 34, [11, 10, 12]])
  g.current().tokens = 0
  expect(g.pass()).toBe(false)
  expect(ntDecideTake(g, g.current())).toBe(true)
})

test("a computer with more tokens than at the start is in no hurry, and a hard one draws nothing", () => {
  const g = ntGameFromJournal(journalOf(3, "hard"))
  g.rng = { random: () => expect.unreachable(), shuffle() {} }
  g.current().tokens = 33
  expect(ntUnseenOdds(g)).toBe(23 / 32)
  expect([...ntRunExtensions(new Set([33, 34]), 35)]).toEqual([32])
  expect(ntEvaluate(g, g.current())).toMatchObject({ spentFraction: -2, threshold: 0, rawMarginal: 35 })
  expect(ntDecideTake(g, g.current())).toBe(false)
  expect(ntSimpleTakeEstimate(g, g.current(), 35, 1)).toBe(false)
})

test("whole games keep their cards and tokens, and their journals give the same game", () => {
  for (let seed = 0; seed < 15; seed++) {
    const seats = 3 + (seed % 5)
    const journal = journalOf(seats, LEVELS[seed % 3], { rd: [] })
    const g = ntBegin(journal)
    g.rng = new PlainSource(seeded(seed))
    while (!g.gameOver) {
      g.startRound()
      expect(g.turnIndex).toBe(g.roundNo % seats)
      let moves = ""
      while (!g.roundOver) moves += ntDecideTake(g, g.current()) ? g.take() && "t" : g.pass() && "p"
      journal.rd.push({ order: g.order, moves })
      expect([...g.removed, ...g.players.flatMap(({ cards }) => [...cards])].sort((a, b) => a - b)).toEqual(
        RISING,
      )
      expect(g.players.reduce((sum, { tokens }) => sum + tokens, 0)).toBe(
        seats * [11, 11, 11, 9, 7][seats - 3],
      )
    }
    expect([g.take(), g.pass()]).toEqual([false, false])
    expect(ntGameFromJournal(journal).players).toEqual(g.players)
    expect(ntFrames(journal)).toHaveLength(journal.rd.map(({ moves }) => moves).join("").length + 3)
  }
})

/** The cards come as 34, 32 and 33. */
const NEIGHBOURS = [...RISING.slice(0, 29), 35, 33, 32, 34]

test.each([
  ["t", 1, "costly_back", "tip"],
  ["p", 1, "wise", "memory"],
  ["tptt", 4, "cheap", "memory"],
  ["tptp", 4, "missed", "tip"],
  ["tptpppt", 4, "pass", ""],
  ["tp", 2, "wise", "memory"],
])("after the moves %s the replay says of move %i: %s", (moves, step, key, kind) => {
  const frames = ntFrames(journalOf(3, "normal", { rd: [{ order: NEIGHBOURS, moves }] }))
  expect(ntFrameCaption(frames[step])).toEqual({ text: expect.stringContaining(`nt_rp_${key}`), kind })
})

test("the next round changes nothing in what is said of a round's last card", () => {
  const round = { order: [...RISING.slice(0, 9), 35, ...RISING.slice(9, -1)], moves: `${"t".repeat(23)}pt` }
  const said = ["", "pt"].map(moves => {
    const frames = ntFrames(journalOf(3, "normal", { rd: [round, { order: RISING, moves }] }))
    return ntFrameCaption(frames[25])
  })
  expect(said[1]).toEqual(said[0])
})

test("a card is said to come back only where no whim of a computer is likely to take it", () => {
  const said = (["easy", "hard"] as const).map(diff => {
    const players = journalOf(4, diff).players.map((seat, i) => ({ ...seat, ai: i !== 1 }))
    return ntFrameCaption(ntFrames(journalOf(4, diff, { players, rd: [{ order: RISING, moves: "t" }] }))[1])
      .kind
  })
  expect(said).toEqual(["", "tip"])
})

test("a journal from outside is refused when anything is missing or out of range", () => {
  const rounds = [
    { order: RISING },
    { moves: "" },
    { order: RISING.with(0, 99), moves: "" },
    { order: RISING, moves: "x" },
  ]
  const changes = [
    { rd: [] },
    { players: [] },
    { rounds: 0 },
    { scoring: 1 },
    ...rounds.map(round => ({ rd: [round] })),
  ]
  for (const change of changes) expect(ntFrames({ ...journalOf(3, "easy"), ...change })).toEqual([])
  expect(() =>
    ntGameFromJournal(journalOf(3, "easy", { rd: [{ order: RISING, moves: "t".repeat(25) }] })),
  ).toThrow()
})
