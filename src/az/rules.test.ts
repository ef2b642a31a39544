import { describe, expect, test } from "vitest"
import { type DrawRecord, LoggedRng, PlainSource } from "../journal/source.ts"
import { playAndRebuild } from "../journal/whole-games.testing.ts"
import { seeded } from "../kit/random.ts"
import { azComputerDecide } from "./ai.ts"
import { AZ_REBUILDER, type AzJournalSettings } from "./journal.ts"
import {
  AZ_MARKER,
  AZ_MODE_ORDER,
  AZ_MODES,
  AZ_SF_EXTRA,
  AZ_SF_KEEP,
  AZ_SF_MAGNET,
  AZ_SF_SHIELD,
  AZ_SF_SPLIT,
  AzGame,
  type AzMode,
  type AzWall,
  azApplyAction,
  azEndBonus,
  azPlacementPoints,
  azSum,
  azWallColsFor,
} from "./rules.ts"

const seats = <T>(n: number, value: T): T[] => Array<T>(n).fill(value)

function newGame({ n = 2, mode = "base" as AzMode, special = false, starter = 0, seed = 1 } = {}): AzGame {
  const rng = new LoggedRng([], new PlainSource(seeded(seed)))
  return new AzGame(seats(n, "A"), seats(n, "human"), seats(n, "normal"), starter, mode, special, false, rng)
}

/** A wall from five texts, "." for a free space. */
const wallOf = (...rows: string[]): AzWall =>
  [...rows.join("")].map(sign => (sign === "." ? -1 : Number(sign)))
const EMPTY_WALL = wallOf(".....", ".....", ".....", ".....", ".....")

/** Puts tiles on the table in place of the deal; what lies there goes to the lid. */
function deal(game: AzGame, displays: number[][], center = [0, 0, 0, 0, 0]): AzGame {
  for (const tiles of game.displays) for (const [k, count] of tiles.entries()) game.lid[k] += count
  game.displays = game.displays.map((_, at) => [...(displays[at] ?? [0, 0, 0, 0, 0])])
  game.center = center
  return game
}

/** Everything but the source of chance. */
const stateOf = (game: AzGame) => ({ ...game.clone(), rng: null, aiRng: null })

/** Tiles of each colour, wherever they are. */
function tiles(game: AzGame): number[] {
  const all = [0, 0, 0, 0, 0]
  const add = (colour: number, count = 1) => {
    if (count) all[colour] += count
  }
  for (const pile of [game.bag, game.lid, game.center, ...game.displays])
    for (const [colour, count] of pile.entries()) add(colour, count)
  for (const [colour, count] of [...game.lines.flat(), ...(game.split?.groups ?? [])]) add(colour, count)
  for (const colour of [...game.wall.flat(), ...game.floor.flat()])
    if (colour >= 0 && colour !== AZ_MARKER) add(colour)
  return all
}

describe("whole games between computers", () => {
  const table = AZ_MODE_ORDER.flatMap(mode =>
    [false, true].flatMap(special => [2, 3, 4].map(n => ({ mode, special, n }))),
  )
  test.each(table)("$mode, $n seats, special displays $special", ({ mode, special, n }) => {
    for (let seed = 1; seed <= 6; seed++) {
      const settings: AzJournalSettings = {
        names: seats(n, ""),
        types: seats(n, "computer"),
        skills: seats(n, seed % 2 ? "easy" : "normal"),
        starter: seed % n,
        mode,
        special,
        look: "azul",
      }
      const { game, journal, state, rebuiltState } = playAndRebuild(
        {
          ...AZ_REBUILDER,
          decide(game, source) {
            game.aiRng = source
            return azComputerDecide(game)
          },
          check(game) {
            expect(tiles(game)).toEqual([20, 20, 20, 20, 20])
            expect(Math.min(...game.score)).toBeGreaterThanOrEqual(0)
          },
          state: stateOf,
        },
        settings,
        seed,
      )
      expect(rebuiltState).toEqual(state)
      expect([game.phase, game.displays.length]).toEqual(["over", 2 * n + 1])
      expect(journal.rng.some(([tag]) => tag === "s")).toBe(special)
    }
  })
})

describe("the deal", () => {
  test.each([
    ["turquoise from the one neighbour that has it", 4, [4, 0, 0, 0, 0], [4, 0, 0, 0, 1], [1, 0, 0, 0, 2]],
    ["blue from both", 0, [3, 0, 0, 0, 0], [6, 0, 0, 0, 0], [0, 0, 0, 0, 3]],
  ])("draws sides, colours, tiles, extra tiles in this order; a magnet pulls %s", (_, magnet, ...pulled) => {
    const queue: DrawRecord[] = [
      ["s", [3, 1, 0, 2, 4]],
      ["s", [AZ_SF_MAGNET, AZ_SF_EXTRA, 1, 2, 3, 3, 4, 4, 5]],
      ["rr", magnet],
      // of 100 tiles of five colours, 0 is blue and the last one turquoise
      ...Array.from({ length: 20 }, (_, i): DrawRecord => ["rr", i < 17 ? 0 : 99 - i]),
      ["rr", 0],
    ]
    const rng = new LoggedRng(queue, new PlainSource({ next: () => Number.NaN }))
    const game = new AzGame(seats(2, ""), seats(2, "human"), seats(2, "normal"), 1, "base", true, false, rng)
    expect(rng.log).toEqual(queue)
    expect(game.sf).toEqual([0, AZ_SF_EXTRA, 0, AZ_SF_MAGNET, 0])
    expect(game.current).toBe(1)
    expect(game.displays).toEqual([[4, 0, 0, 0, 0], [5, 0, 0, 0, 0], ...pulled])
  })

  test("the lid is poured into the empty bag, and displays stay short when both are empty", () => {
    const game = newGame()
    deal(game, [])
    game.bag = [0, 0, 0, 0, 0]
    game.lid = [2, 2, 1, 1, 1]
    game.phase = "tile"
    expect(game.advance()).toBe(true)
    expect(game.displays.map(azSum)).toEqual([4, 3, 0, 0, 0])
    expect(game.log.slice(-3).map(([key]) => key)).toEqual(["log_round", "log_refill", "log_short"])
  })

  test.each([
    ["2", 2],
    [9, 2],
    [-1, 0],
    ["random", 0],
  ])("starter %s is seat %i", (starter, seat) => {
    expect(new AzGame(seats(3, ""), [], [], starter).current).toBe(seat)
  })
})

describe("a take", () => {
  test("leaves the rest to the centre, and what does not fit falls", () => {
    const game = deal(newGame(), [[3, 0, 1, 0, 0]])
    expect(game.doTake(0, 0, 1)).toBe(true)
    expect(game.lines[0][1]).toEqual([0, 2])
    expect(game.floor[0]).toEqual([0])
    expect(game.center).toEqual([0, 0, 1, 0, 0])
    expect(game.current).toBe(1)
  })

  test("the first one from the centre brings the marker, unless the floor line is full", () => {
    const game = deal(newGame({ n: 3 }), [[4, 0, 0, 0, 0]], [1, 2, 0, 0, 0])
    game.starter = 2
    game.floor[0] = [3, 3, 3, 3, 3, 3, 3]
    const lid = [...game.lid]
    game.doTake(-1, 1, 5)
    expect(game.floor[0]).not.toContain(AZ_MARKER)
    expect(game.lid[1]).toBe(lid[1] + 2)
    expect([game.starter, game.markerCenter]).toEqual([0, false])
    game.doTake(-1, 0, 0)
    expect(game.starter).toBe(0)
    expect(game.floor[1]).toEqual([])
  })

  test("refused decisions change nothing", () => {
    const game = deal(newGame(), [[2, 2, 0, 0, 0]])
    game.lines[0][3] = [1, 2]
    game.lines[0][0] = [0, 1]
    game.wall[0][2 * 5 + 2] = 0
    const before = stateOf(game)
    const refused: [number, number, number][] = [
      [0, 2, 1],
      [1, 0, 1],
      [9, 0, 1],
      [-1, 0, 1],
      [0, 0, 0],
      [0, 0, 2],
      [0, 0, 3],
      [0, 0, 6],
      [0, 0, -1],
      [0, 0, 1.5],
      [0, 5, 5],
    ]
    for (const take of refused) expect(game.doTake(...take), String(take)).toBe(false)
    expect([game.doWall(0), game.doSplit({ 0: 1 }), game.advance()]).toEqual([false, false, false])
    expect(azApplyAction(game, ["dance"] as never)).toBe(false)
    expect(stateOf(game)).toEqual(before)
    expect(game.moves()).toEqual([
      [0, 0, 1],
      [0, 0, 4],
      [0, 0, 5],
      [0, 1, 1],
      [0, 1, 2],
      [0, 1, 3],
      [0, 1, 4],
      [0, 1, 5],
    ])
  })
})

describe("special displays", () => {
  const withSide = (side: number, ...displays: number[][]) => {
    const game = deal(newGame(), displays)
    game.sf[0] = side
    return game
  }

  test("a free floor space catches the first falling tile, even in the take that won it, never the marker", () => {
    const game = withSide(AZ_SF_SHIELD, [3, 1, 0, 0, 0], [0, 0, 4, 0, 0])
    const lid = game.lid[0]
    game.doTake(0, 0, 0)
    expect([game.floor[0], game.lid[0] - lid, game.shield[0]]).toEqual([[0], 1, false])
    game.shield[1] = true
    game.doTake(-1, 1, 1)
    expect([game.floor[1], game.shield[1]]).toEqual([[AZ_MARKER], true])
  })

  test("a keeping side can be taken from again", () => {
    const game = withSide(AZ_SF_KEEP, [2, 1, 1, 0, 0])
    game.doTake(0, 0, 1)
    expect([game.displays[0], azSum(game.center)]).toEqual([[0, 1, 1, 0, 0], 0])
    expect(game.doTake(0, 1, 0)).toBe(true)
  })

  test("the taker divides the rest between the two neighbours", () => {
    const game = withSide(AZ_SF_SPLIT, [2, 1, 1, 0, 0])
    game.doTake(0, 0, 1)
    const request = game.pending()
    expect(request).toEqual({
      kind: "split",
      player: 0,
      display: 0,
      groups: [
        [1, 1],
        [2, 1],
      ],
      sides: [4, 1],
    })
    const before = stateOf(game)
    for (const sides of [{ 1: 4 }, { 1: 4, 2: 2 }, { 1: 0, 2: 1 }, null])
      expect(game.doSplit(sides as never)).toBe(false)
    expect(game.doTake(0, 1, 1)).toBe(false)
    expect(stateOf(game)).toEqual(before)
    expect(game.doSplit({ 1: 4, 2: 1 })).toBe(true)
    expect([game.displays[4], game.displays[1], game.current]).toEqual([[0, 1, 0, 0, 0], [0, 0, 1, 0, 0], 1])
  })

  test("a dividing side without a rest asks nothing", () => {
    const game = withSide(AZ_SF_SPLIT, [4, 0, 0, 0, 0])
    game.doTake(0, 0, 3)
    expect(game.phase).toBe("tile")
  })
})

describe("the wall", () => {
  test.each([
    ["alone", [".....", "..0..", "....."], 1, 2, 1],
    ["a row of three", [".....", "012..", "....."], 1, 1, 3],
    ["a gap ends the run", [".....", "0.12.", "....."], 1, 2, 2],
    ["row and column", ["..3..", ".12..", "..4.."], 1, 2, 5],
    ["a row's end does not touch the next row", ["....1", "0....", "....."], 1, 0, 1],
  ])("points of a tile: %s", (_, rows, r, c, points) => {
    expect(azPlacementPoints(wallOf(...rows, ".....", "....."), r, c)).toBe(points)
  })

  test("colours find their columns", () => {
    const wall = wallOf(".....", "0....", ".....", ".....", ".....")
    const { fixed } = AZ_MODES.crystal1
    expect(azWallColsFor(wall, 1, 4, false, {})).toEqual([])
    expect(azWallColsFor(wall, 3, 4, false, {})).toEqual([2])
    expect(azWallColsFor(wall, 0, 0, true, {})).toEqual([1, 2, 3, 4])
    expect(azWallColsFor(wall, 1, 0, true, {})).toEqual([])
    // black is printed at (0, 3): other colours may not go there, black may go elsewhere
    expect(azWallColsFor(wall, 0, 0, true, fixed)).toEqual([1, 2, 4])
    expect(azWallColsFor(wall, 0, 3, true, fixed)).toEqual([0, 1, 2, 3, 4])
  })

  test("end bonus by board", () => {
    const wall = wallOf("01234", "40...", "3.0..", "2..0.", "1...0")
    expect(azEndBonus(wall, AZ_MODES.base.bonus)).toEqual([1, 1, 1, 19])
    expect(azEndBonus(wall, AZ_MODES.crystal2.bonus)).toEqual([1, 1, 1, 25])
  })
})

describe("tiling", () => {
  const tiling = (mode: AzMode, set: (game: AzGame) => void) => {
    const game = deal(newGame({ mode }), [])
    game.phase = "tile"
    set(game)
    game.advance()
    return game
  }

  test("full lines go to the wall from the top, the floor costs, the score never sinks below zero", () => {
    const game = tiling("base", game => {
      game.lines[0] = [
        [0, 1],
        [4, 2],
        [2, 2],
        [-1, 0],
        [-1, 0],
      ]
      game.floor = [
        [3, 3, 3, 3, 3, 3, AZ_MARKER],
        [1, 1, 1],
      ]
      game.score[0] = 20
    })
    // the second tile lies below the first
    expect([game.score, game.roundGain]).toEqual([
      [9, 0],
      [-11, 0],
    ])
    expect(game.lastWall).toEqual([[0, 5], []])
    expect(game.lines[0][2]).toEqual([2, 2])
    expect(game.log.filter(([key]) => key === "log_floor")).toEqual([
      ["log_floor", 0, [14]],
      ["log_floor", 1, [0]],
    ])
  })

  test("stops at each choice of a column, seat by seat, and asks nothing when there is only one", () => {
    const game = tiling("grey", game => {
      game.wall[0] = wallOf("012..", ".....", ".....", "....3", ".....")
      game.lines[0][0] = [3, 1]
      game.lines[0][1] = [1, 2]
      game.lines[0][2] = [1, 3]
      game.lines[1][0] = [2, 1]
      game.floor[0] = [3, 3]
    })
    expect(game.score[0]).toBe(4)
    expect(game.pending()).toEqual({ kind: "wall", player: 0, row: 1, colour: 1, cols: [0, 2, 3, 4] })
    expect([game.doWall(1), game.doTake(0, 0, 0)]).toEqual([false, false])
    expect(game.doWall(3)).toBe(true)
    expect(game.score[0]).toBe(6)
    // the column just taken is closed to that colour in the next line
    expect(game.pending()).toMatchObject({ player: 0, row: 2, cols: [0, 2, 4] })
    game.doWall(0)
    expect(game.pending()).toMatchObject({ player: 1, row: 0 })
    expect(game.score[0]).toBe(5)
    game.doWall(2)
    expect(game.phase).toBe("offer")
  })

  test("a full line without a space falls to the floor, and to the lid when that is full", () => {
    const game = tiling("crystal1", game => {
      // the row lacks red, and its only free space is printed yellow
      game.wall[0] = wallOf(".....", ".....", "01.34", ".....", ".....")
      game.lines[0][2] = [2, 3]
      game.floor[0] = [1, 1, 1, 1, 1]
      game.score[0] = 20
    })
    expect(game.log).toContainEqual(["log_no_space", 0, [3]])
    expect(game.log).toContainEqual(["log_floor", 0, [10]])
    expect(game.lines[0][2]).toEqual([-1, 0])
    expect(azSum(tiles(game))).toBe(100 + 4 + 3 + 5)
  })

  test("pre-printed spaces count twice on the first crystal board only", () => {
    for (const [mode, points] of [
      ["crystal1", 2],
      ["crystal2", 1],
    ] as const) {
      const game = tiling(mode, game => {
        game.lines[0][2] = [mode === "crystal1" ? 1 : 4, 3]
      })
      game.doWall(2)
      expect(game.score[0]).toBe(points)
    }
  })
})

describe("the end", () => {
  const last = (set: (game: AzGame) => void, mode: AzMode = "base") => {
    const game = deal(newGame({ n: 3, mode }), [])
    game.phase = "tile"
    set(game)
    return game
  }

  test("comes after the tiling that completes a row, and is announced before", () => {
    const game = last(game => {
      game.wall[1] = wallOf("0123.", "4....", "3....", "2....", ".....")
      game.lines[1][0] = [4, 1]
      game.lines[1][4] = [1, 5]
    })
    expect(game.lastRound()).toEqual([1])
    game.advance()
    expect(game.final).toEqual([
      [0, 0, 0, 0],
      [1, 1, 0, 9],
      [0, 0, 0, 0],
    ])
    // five in a row, then five in a column, then the bonus; neither is in the last round's gain
    expect([game.score[1], game.roundGain[1]]).toEqual([19, 10])
    expect([game.pending(), game.lastRound(), game.winners()]).toEqual([null, [], [1]])
  })

  test("is no longer announced when the row stays incomplete after all", () => {
    const game = last(game => {
      game.wall[1] = wallOf(".....", "0123.", ".....", ".....", ".....")
      game.lines[1][0] = [4, 1]
      game.lines[1][1] = [4, 2]
    }, "grey")
    expect(game.lastRound()).toEqual([1])
    game.lastWarned = true
    game.advance()
    // the tile above takes the only column that the row has left
    game.doWall(4)
    expect([game.round, game.lastWarned]).toEqual([2, false])
  })

  test("equal scores: more complete rows win, equal rows share", () => {
    const game = last(() => {})
    game.score = [30, 30, 12]
    game.wall = [EMPTY_WALL, wallOf("01234", ".....", ".....", ".....", "....."), EMPTY_WALL]
    expect(game.winners()).toEqual([1])
    game.wall[0] = game.wall[1]
    expect(game.winners()).toEqual([0, 1])
  })

  test("comes when no row of any wall can be completed any more", () => {
    const end = (bottom: string) => {
      const game = last(game => {
        game.wall = seats(3, wallOf("0123.", "1230.", "2301.", "3012.", bottom))
      }, "grey")
      game.advance()
      return game
    }
    expect(end(".....").phase).toBe("offer")
    // now the column of the last free spaces holds the colour that every row lacks
    const game = end("....4")
    expect([game.phase, game.final, game.log.some(([key]) => key === "log_no_rows")]).toEqual([
      "over",
      seats(3, [0, 0, 0, 0]),
      true,
    ])
  })

  test("comes when there is no tile left to deal", () => {
    const game = last(game => {
      game.bag = seats(5, 0)
      game.lid = seats(5, 0)
    })
    game.advance()
    expect([game.phase, game.round]).toEqual(["over", 1])
  })
})
