/*
 * Tests the rules, the computer's choice of moves and the check of journals. Whole games are
 * played on each stove and rebuilt from their journals, while counting follows the tiles from one
 * decision to the next. The other tests set up small tables by hand with tableOf and compare
 * preview or take with results worked out beforehand. Seeded sources make the games and tables
 * that matter repeatable.
 */
import { expect, test } from "vitest"
import { LoggedRng, PlainSource } from "../journal/source.ts"
import { playAndRebuild } from "../journal/whole-games.ts"
import { seeded } from "../kit/random.ts"
import { chooseMove, decide, gradeTake, moves } from "./ai.ts"
import { isKlJournal, RULES } from "./journal.ts"
import {
  apply,
  BRUSH,
  begin,
  COIN,
  GOLD,
  HAMMER,
  type KlAct,
  type KlGame,
  type KlSettings,
  patch,
  preview,
  type Table,
  take,
  winners,
} from "./rules.ts"
import { BERRY, EMPTY, LEAF, STOVE_NAMES, STOVES, SUN, WAVE } from "./stoves.ts"

/**
 * The skills leave out "hard", whose search depends on time.
 */
const settings = (seats: number, more: Partial<KlSettings> = {}): KlSettings => ({
  names: Array(seats).fill("") as string[],
  types: Array(seats).fill("computer"),
  skills: ["normal", "easy", "normal", "easy"].slice(0, seats) as KlSettings["skills"],
  starter: 0,
  mode: "garden",
  special: false,
  look: "glaze",
  ...more,
})

const laidTiles = (table: Table) => table.walls.flat().filter(motif => motif !== EMPTY).length

/** Counts the tiles of the whole table after every decision: out of the kiln, onto a stove, or broken. */
function counting() {
  // Holds the counts of the decision before, so every game needs a counting() of its own.
  let before: { kiln: number; laid: number; broken: number } | null = null
  return (game: KlGame) => {
    const { table } = game
    const kiln = table.kiln.filter(motif => motif !== EMPTY).length
    const now = { kiln, laid: laidTiles(table), broken: table.broken.reduce((a, b) => a + b, 0) }
    if (before && table.last) {
      const { cells, knocked } = table.last
      // After a firing the kiln is full again, so its new count says nothing about the take.
      const refilled = game.log.at(-1)?.kind === "firing"
      // A tile knocked out leaves the wall without counting as broken, so it is added back. With
      // 10 laid and 1 broken, taking 3 and knocking out 1 gives 12 + 1 + 1 = 11 + 3.
      expect(now.laid + now.broken + (knocked >= 0 ? 1 : 0)).toBe(before.laid + before.broken + cells.length)
      // A refill may come just when the take has emptied the kiln; otherwise the kiln shrinks by
      // exactly the tiles taken.
      expect(refilled ? before.kiln - cells.length : now.kiln).toBe(refilled ? 0 : before.kiln - cells.length)
    }
    expect(Math.min(...table.score)).toBeGreaterThanOrEqual(0)
    before = now
  }
}

/**
 * Six cases for each stove: with and without helpers, for two, three and four seats.
 */
const cases = STOVE_NAMES.flatMap(mode =>
  [false, true].flatMap(special => [2, 3, 4].map(seats => [mode, special, seats] as const)),
)

test.each(cases)("whole games on %s, helpers %s, %i seats", (mode, special, seats) => {
  // The seed also moves the starter: with three seats the four games begin at 1, 2, 0 and 1.
  for (let seed = 1; seed <= 4; seed++) {
    const played = playAndRebuild<KlGame, KlSettings, KlAct>(
      {
        ...RULES,
        decide: (game, source) => decide(game, 0, source),
        check: counting(),
        state: ({ table, log, firing }) => ({ table, log, firing }),
      },
      settings(seats, { mode, special, starter: seed % seats }),
      seed,
    )
    // Replaying the recorded draws and acts must lead to the same table, log and firing.
    expect(played.rebuiltState).toEqual(played.state)
    expect(isKlJournal(played.journal)).toBe(true)
    const { table } = played.game
    // The game ends with a full stove, and lit is the seat it belongs to.
    expect(table.walls[table.lit]).not.toContain(EMPTY)
    // everybody has had equally many turns
    expect(played.journal.acts.length % seats).toBe(0)
  }
})

/** A table with the kiln's columns given bottom up and an empty stove. */
function tableOf(kiln: string[], more: Partial<Table> = {}): Table {
  const { table } = begin(settings(2), new LoggedRng([], new PlainSource(seeded(1))))
  // Each text is one column of four, filled up with empty spaces: "3" becomes 3 and three times
  // EMPTY. The helpers are cleared, so a test that wants one passes it in more, which is spread
  // last.
  const cells = kiln.flatMap(column =>
    [...column.padEnd(4)].map(sign => (sign === " " ? EMPTY : Number(sign))),
  )
  return { ...table, kiln: cells, helpers: cells.map(() => 0), ...more }
}

test("a patch is connected by its sides, never round the kiln's edge, and what lay above slides down", () => {
  const table = tableOf(["1021", "1102", "3  ", ""])
  // Spaces 3 and 4 both hold motif 1 and have neighbouring numbers, but 3 is the top of the first
  // column and 4 the bottom of the second, so they don't touch.
  expect(patch(table.kiln, 4, 0)).toEqual([0, 4, 5])
  expect(patch(table.kiln, 4, 3)).toEqual([3])
  // The first column 1, 0, 2, 1 loses its bottom tile and becomes 0, 2, 1; the second loses two
  // and becomes 0, 2. The third isn't touched.
  expect(take(table, [0, 4, 5], 0).kiln.slice(0, 9)).toEqual([0, 2, 1, EMPTY, 0, 2, EMPTY, EMPTY, 3])
})

test("tiles count on their own picture, and what finds no room breaks", () => {
  // the garden's first column wishes for three leaves and two suns
  const leaves = tableOf(["3333", "33", ""])
  // Six leaves go to a column of five: three lie right for 2 points each, two lie wrong for
  // nothing, and the sixth breaks for -1, which makes 5.
  expect(preview(leaves, 0, 0)).toMatchObject({ spaces: [0, 1, 2, 3, 4], right: 3, broken: 1, points: 5 })
  expect(preview(leaves, 0, 1)).toMatchObject({ right: 0, points: -1 })
  // The preview may be negative, but the score itself stops at 0.
  expect(take(leaves, patch(leaves.kiln, 4, 0), 1).score[0]).toBe(0)
})

test("a whole course, a whole part and the fire pay when their last tile is laid right", () => {
  const { picture, places } = STOVES.garden
  const last = places.length - 1
  // The wall is the finished picture without its last tile, so a single take completes everything
  // at once.
  const wall = picture.map((motif, space) => (space === last ? EMPTY : motif))
  const table = tableOf([String(picture[last])], { walls: [wall, wall] })
  // The 2 is for the tile itself; the other three numbers are the extra pay for course, part and
  // fire.
  expect(preview(table, 0, 4)).toMatchObject({ courses: 1, parts: 1, fire: true, points: 2 + 3 + 5 + 4 })
  // A wrong tile five spaces earlier lies in the same course but not in the same part, so just the
  // course goes unpaid.
  const wrong = wall.map((motif, space) => (space === last - 5 ? (motif + 1) % 5 : motif))
  expect(preview({ ...table, walls: [wrong, wall] }, 0, 4)).toMatchObject({ courses: 0, parts: 1 })
})

test.each([
  ["the coin", COIN, { points: 4 }],
  ["gold on each right tile", GOLD, { points: 3 }],
  ["nothing to knock out or repaint", HAMMER | BRUSH, { points: 2, knocked: -1, painted: -1 }],
])("helpers: %s", (_, helper, result) => {
  // The tile is right and brings 2 points by itself, as the last case shows; the coin makes that 4
  // and the gold 3. Helpers are bits and can be joined with |.
  expect(preview(tableOf(["3"], { helpers: [helper, ...Array(27).fill(0)] }), 0, 0)).toMatchObject(result)
})

test("the brush repaints the first wrong tile; the hammer first knocks out a wrong one on top", () => {
  const helpers = [HAMMER | BRUSH, ...Array(27).fill(0)]
  const table = tableOf(["11"], { helpers })
  const wall = [LEAF, WAVE, ...Array(23).fill(EMPTY)]
  const after = take({ ...table, walls: [wall, wall] }, [0, 1], 0)
  // The wave on space 1 goes first, so the two suns land on 1 and 2. Both are wrong there; the
  // brush turns the lower one into a leaf, which leaves one right tile.
  expect(after.last).toMatchObject({ knocked: 1, painted: 1, right: 1 })
  expect(after.walls[0].slice(0, 4)).toEqual([LEAF, LEAF, SUN, EMPTY])
})

test("on the mirror stove a tile pays for itself and its twin when both are alike", () => {
  const stove = STOVES.mirror
  const bare = Array(24).fill(EMPTY)
  const table = { ...tableOf(["22"]), stove, walls: [bare, bare] }
  // The first two berries have no laid twins yet, so they are neither right nor wrong and pay
  // nothing.
  expect(preview(table, 0, 0)).toMatchObject({ right: 0, points: 0 })
  const half = take(table, [0, 1], 0).walls[0]
  expect(half.slice(0, 3)).toEqual([BERRY, BERRY, EMPTY])
  // The two berries laid here match the two from before, so four tiles become right at 2 points
  // each.
  expect(preview({ ...table, walls: [half, bare] }, 0, 3)).toMatchObject({ right: 4, points: 8 })
})

test("a refused take changes nothing", () => {
  const game = begin(settings(2), new LoggedRng())
  const before = game.table
  // In order: a space beyond the kiln, one below it, a column too many, a fraction, no column, an
  // unknown kind of act, and no act.
  const bad = [
    ["take", 99, 0],
    ["take", -1, 0],
    ["take", 0, 5],
    ["take", 0.5, 0],
    ["take", 0],
    ["lay", 0, 0],
    null,
  ]
  for (const act of bad) expect(apply(game, act as KlAct)).toBe(false)
  // Asks for the very same object, not just an equal one; the one log entry is from begin.
  expect(game.table).toBe(before)
  expect(game.log).toHaveLength(1)
})

test("equal scores go to whoever broke fewer tiles, else they share", () => {
  const table = tableOf([])
  expect(winners({ ...table, score: [30, 30], broken: [2, 1] })).toEqual([1])
  expect(winners({ ...table, score: [30, 30], broken: [1, 1] })).toEqual([0, 1])
})

test("the hard computer keeps its time and plays on when there is none", () => {
  const { table } = begin(settings(2), new LoggedRng([], new PlainSource(seeded(4))))
  let time = 0
  // Moves on by 0.01 at each reading, so the result doesn't depend on the machine's speed. A limit
  // of 1 lasts about 100 readings, and the bound leaves room for a few more.
  const clock = () => (time += 0.01)
  expect(chooseMove(table, "hard", 1, new PlainSource(), clock)).not.toBeNull()
  expect(time).toBeLessThan(1.05)
  // With no time to search, hard must choose just as normal does.
  expect(chooseMove(table, "hard", 0, new PlainSource())).toEqual(
    chooseMove(table, "normal", 0, new PlainSource()),
  )
})

test("the normal computer's own move is graded as good", () => {
  const game = begin(settings(2), new LoggedRng([], new PlainSource(seeded(9))))
  const best = decide(game, 0, new PlainSource())!
  expect(gradeTake(game.table, best)?.kind).toBe("good")
  // Any space of a patch stands for the whole patch, so its first one is enough for the act. The
  // largest "more" marks the take that gives away the most.
  const worst = moves(game.table)
    .map(move => gradeTake(game.table, ["take", move.cells[0], move.column])!)
    .reduce((a, b) => (a.more > b.more ? a : b))
  expect(worst.kind).toBe("better")
})

test("a journal from outside is checked", () => {
  // 28 equal motifs pass, as the check looks at length and range and not at how the motifs are
  // mixed.
  const good = { settings: settings(2), rng: [["s", Array(28).fill(0)]], acts: [] }
  expect(isKlJournal(good)).toBe(true)
  // Each entry spoils one thing. "constructor" is there because every plain object inherits that
  // name, and starter 2 because two seats end at 1.
  const broken = [
    null,
    {},
    { ...good, acts: {} },
    { ...good, rng: [["s", [7]]] },
    { ...good, rng: [["s", Array(28).fill("<img>")]] },
    ...[
      { names: ["a"] },
      { mode: "constructor" },
      { look: "x" },
      { starter: 2 },
      { types: ["human", 1] },
    ].map(bad => ({
      ...good,
      settings: { ...good.settings, ...bad },
    })),
  ]
  for (const value of broken) expect(isKlJournal(value)).toBe(false)
})
