import { afterEach, describe, expect, test, vi } from "vitest"
import { LoggedRng, PlainSource } from "../journal/source.ts"
import { seeded } from "../kit/random.ts"
import type { Level } from "../table/seats.ts"
import {
  AZ_HARD_BEAM,
  type AzSnapshot,
  azApply,
  azChooseTake,
  azComputerDecide,
  azDeepen,
  azFromGame,
  azGradeTake,
  azMeasure,
  azMoves,
  azPotential,
  azProject,
  azProjectedScore,
  azQuick,
  azRelative,
  azSearch,
  azSplitChoice,
  azValues,
} from "./ai.ts"
import { AZ_MODE_ORDER, AZ_MODES, AzGame, type AzMode, azApplyAction, azSum } from "./rules.ts"

afterEach(() => vi.restoreAllMocks())

function newGame(n: number, mode: AzMode, seed: number, special = false, skill: Level = "normal"): AzGame {
  const list = <T>(value: T) => Array<T>(n).fill(value)
  const rng = new LoggedRng([], new PlainSource(seeded(seed)))
  const game = new AzGame(list(""), list("computer"), list(skill), seed % n, mode, special, false, rng)
  game.aiRng = new PlainSource(seeded(seed + 1000))
  return game
}

/** The game after so many decisions of easy computers. */
function played(n: number, mode: AzMode, seed: number, decisions: number, special = false): AzGame {
  const game = newGame(n, mode, seed, special, "easy")
  for (let i = 0; i < decisions; i++) azApplyAction(game, azComputerDecide(game)!)
  return game
}

/** A snapshot without what it has worked out so far. */
const position = (s: AzSnapshot) => ({ ...s, standings: null, sf: null })

test.each(AZ_MODE_ORDER)("the computer foresees each take as the rules carry it out: %s", mode => {
  for (let seed = 1; seed <= 12; seed++) {
    const game = newGame(2 + (seed % 3), mode, seed, true, "easy")
    for (let act = azComputerDecide(game); act; act = azComputerDecide(game)) {
      if (act[0] !== "take") {
        azApplyAction(game, act)
        continue
      }
      const foreseen = azApply(azFromGame(game), [act[1], act[2], act[3]])
      azApplyAction(game, act)
      if (game.phase === "split") azApplyAction(game, azComputerDecide(game)!)
      const real = azFromGame(game)
      // after the last take nobody is to move
      if (game.phase === "tile") real.cur = foreseen.cur
      expect(position(foreseen)).toEqual(position(real))
      expect(azValues(foreseen)).toEqual(azValues(real))
    }
  }
})

test("on the coloured wall the projection is what the tiling brings", () => {
  for (let seed = 1; seed <= 40; seed++) {
    const game = newGame(2 + (seed % 3), "base", seed)
    while (game.phase !== "over") {
      if (game.phase !== "tile") {
        azApplyAction(game, azComputerDecide(game)!)
        continue
      }
      const projected = game.names.map((_, seat) => azProjectedScore(game, seat))
      game.advance()
      expect(projected).toEqual(game.score.map((score, seat) => score - (game.final?.[seat][3] ?? 0)))
    }
  }
})

describe("the measure", () => {
  const none: [number, number] = [-1, 0]

  test("a tile goes where it brings most, twice as much on a pre-printed space", () => {
    const wall = Array<number>(25).fill(-1)
    wall[0] = 0
    const { variant, fixed, doubles, floorPen } = AZ_MODES.crystal1
    const lines: [number, number][] = [[3, 1], none, none, none, none]
    const [after, score] = azProject(wall, lines, 3, 9, variant, fixed, doubles, floorPen)
    // beside the blue tile it brings 2, on its own printed space 1 x 2: the first of the equal ones
    expect([after.indexOf(3), score]).toEqual([1, 9 + 2 - 2])
    // a full line without a space falls as well
    expect(azProject(wall, [[0, 1], none, none, none, none], 2, 9, true, {}, false, [1, 1, 2])[1]).toBe(5)
  })

  test("half-built lines count their share, lines without a space cost their tiles", () => {
    const wall = Array<number>(25).fill(-1)
    const value = (lines: [number, number][], mode: AzMode) =>
      azPotential([...wall], lines, AZ_MODES[mode].variant, {}, false, AZ_MODES[mode].bonus)
    expect(value([none, none, none, [2, 2], none], "base")).toBeCloseTo((0.55 * 2) / 4 - 0.35 * 2)
    wall[3 * 5] = 2
    expect(value([none, none, none, [2, 2], none], "grey")).toBeCloseTo(-2 + 0.2 + 0.2)
    expect(value([none, none, none, none, none], "crystal2")).toBeCloseTo((0.2 * 10) / 7 + 0.2 * 1.2)
  })

  test("a row that is about to be completed makes every seat count its end bonus", () => {
    const game = newGame(2, "base", 3)
    game.wall[0].splice(0, 5, 0, 1, 2, 3, -1)
    game.wall[1].splice(0, 25, ...[5, 10, 15, 20, 0].reduce((wall, at) => wall.with(at, 1), game.wall[1]))
    game.lines[0][0] = [4, 1]
    expect(azValues(azFromGame(game))).toEqual([5 + 2, 7 + 10])
  })
})

test("of two displays with the same tiles only the first is looked at", () => {
  const game = newGame(2, "base", 1, true)
  game.displays = game.displays.map((_, at) => (at % 2 ? [0, 0, 4, 0, 0] : [0, 0, 0, 0, 0]))
  game.sf = [0, 0, 0, 3, 0]
  expect(azMoves(azFromGame(game)).map(([source]) => source)).toEqual(Array(6).fill(1))
  expect(azGradeTake(game, [3, 2, 3])).toBeNull()
  expect(azGradeTake(game, [1, 2, 3])?.kind).toBe("good")
})

test("a rest is divided biggest group first, to the side with fewer tiles", () => {
  const groups: [number, number][] = [
    [0, 1],
    [1, 2],
    [4, 1],
  ]
  expect(azSplitChoice(groups, [4, 0, 4], 0, 2)).toEqual({ 1: 0, 0: 2, 4: 2 })
  expect(azSplitChoice(groups, [5, 0, 0], 0, 2)).toEqual({ 1: 2, 0: 2, 4: 2 })
})

describe("hard", () => {
  /** The same search without cutting anything off. */
  function plain(s: AzSnapshot, depth: number, root: number): number {
    const moves = azMoves(s)
    if (!depth || !moves.length) return azRelative(azValues(s), root)
    const values = moves
      .sort((a, b) => azQuick(s, b) - azQuick(s, a))
      .slice(0, AZ_HARD_BEAM)
      .map(move => plain(azApply(s, move), depth - 1, root))
    return s.cur === root ? Math.max(...values) : Math.min(...values)
  }

  test.each([
    ["base", 2, 3, false],
    ["base", 4, 12, true],
    ["crystal1", 3, 20, true],
    ["grey", 2, 9, false],
  ] as const)("cutting off branches never changes the value: %s, %i seats", (mode, n, decisions, special) => {
    for (let seed = 1; seed <= 5; seed++) {
      const game = played(n, mode, seed, decisions, special)
      if (game.phase !== "offer") continue
      const s = azFromGame(game)
      const counter = { nodes: 0, depth: 0 }
      const value = azSearch(s, 3, -1e9, 1e9, s.cur, Number.POSITIVE_INFINITY, counter)
      expect(value).toBeCloseTo(plain(s, 3, s.cur), 9)
    }
  })

  test("a search cut off by the clock counts only the depths it finished", () => {
    const s = azFromGame(newGame(2, "base", 5))
    const ranked = azMoves(s)
      .map(move => ({ move, value: azMeasure(s, move) }))
      .sort((a, b) => b.value - a.value)
      .map(({ move }) => move)
    const search = (looks: number) => {
      // the clock is looked at every 256 positions
      let left = looks
      vi.spyOn(performance, "now").mockImplementation(() => (left-- > 0 ? 0 : 2000))
      const counter = { nodes: 0, depth: 1 }
      return { move: azDeepen(s, ranked, 1, counter), ...counter }
    }
    const moves = new Map<number, unknown>()
    for (let looks = 0; looks < 60; looks++) {
      const { move, depth, nodes } = search(looks)
      expect(nodes).toBe((looks + 1) * 256)
      if (moves.has(depth)) expect(move).toEqual(moves.get(depth))
      moves.set(depth, move)
    }
    expect(moves.size).toBeGreaterThan(2)
  })

  test("stops when the whole round has been searched", () => {
    const game = newGame(2, "base", 5)
    game.displays = game.displays.map((_, at) => (at ? [0, 0, 0, 0, 0] : [1, 1, 0, 0, 0]))
    const counter = { nodes: 0, depth: 1 }
    const s = azFromGame(game)
    azDeepen(s, azMoves(s), Number.POSITIVE_INFINITY, counter)
    expect(counter.depth).toBe(4)
  })
})

describe("easy", () => {
  const dice = (...numbers: number[]) => new PlainSource({ next: () => numbers.shift() ?? Number.NaN })

  test("now and then plays anything that doesn't fall, and the floor when all falls", () => {
    const game = newGame(2, "base", 1)
    expect(azChooseTake(game, "easy", 1, dice(0.19, 0.999))?.[2]).toBe(4)
    game.lines[game.current] = Array.from({ length: 5 }, (_, r) => [0, r + 1])
    expect(azChooseTake(game, "easy", 1, dice(0.19, 0))?.[2]).toBe(5)
  })

  test("now and then takes any column of the wall", () => {
    const game = newGame(2, "grey", 1, false, "easy")
    game.displays = game.displays.map(() => [0, 0, 0, 0, 0])
    game.phase = "tile"
    game.wall[0][5] = 3
    game.lines[0][0] = [1, 1]
    game.advance()
    game.aiRng = dice(0.29, 0.999)
    expect(azComputerDecide(game)).toEqual(["wall", 4])
    game.aiRng = dice(0.3)
    expect(azComputerDecide(game)).toEqual(["wall", 0])
  })
})

test("every kind of request is answered", () => {
  const game = newGame(2, "base", 1)
  game.displays = game.displays.map((_, at) => (at ? [0, 0, 0, 0, 0] : [0, 2, 0, 1, 1]))
  game.sf[0] = 4
  game.current = 0
  game.doTake(0, 1, 1)
  expect(azComputerDecide(game)).toEqual(["split", { 3: 4, 4: 1 }])
  azApplyAction(game, ["split", { 3: 4, 4: 1 }])
  expect(azSum(game.displays.map(azSum))).toBe(2)
  game.phase = "tile"
  expect(azComputerDecide(game)).toEqual(["tile"])
  game.phase = "over"
  expect(azComputerDecide(game)).toBeNull()
})
