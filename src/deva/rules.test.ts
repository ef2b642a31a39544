import { expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import type { Level } from "../table/seats.ts"
import { mComputerChoice, mEvaluate } from "./ai.ts"
import { mMarketSvg } from "./draw.ts"
import type { Tokens } from "./placement.ts"
import { type MPlayer, MTile } from "./player.ts"
import { DevaGame, type Move } from "./rules.ts"
import { isSave } from "./saved.ts"
import { DV } from "./state.ts"
import type { Tile } from "./tables.ts"
import texts from "./texts.json"
import { mPreview } from "./view.ts"

const seats = (...skills: Level[]) => skills.map(skill => ({ name: skill, kind: "computer" as const, skill }))

const TILE: Tile = ["waves", "fish", "yellow"]

/** Seat 0's last towel lies at that top, and every market tile has its patterns too. */
function table(top: number, spaces: Record<string, string> = {}, player: Partial<MPlayer> = {}, maxOut = 1) {
  const game = new DevaGame(seats("normal", "normal"), "base", maxOut, seeded(1))
  Object.assign(game.current, {
    tiles: [new MTile(0, top, TILE)],
    spaces: new Map(Object.entries(spaces)),
    ...player,
  })
  game.market = game.market.map(row => row.map(() => TILE))
  return game
}

const lay = (top: number, tokens: Tokens = []): Move => ["place", 0, 0, top, tokens, null]
const track = (positions: object) => ({ lblue: 0, orange: 0, waves: 0, fish: 0, yellow: 0, ...positions })

test("the umbrella steps first, then the matches in cell order, by their rows", () => {
  const game = table(0, { "1,2": "bonus_wy" })
  const outcome = game.placementOutcome(game.current, TILE, 0, [], "yellow")!
  expect(outcome.moves.join(" ")).toBe("yellow,0,1 waves,0,3 fish,0,2 yellow,1,2")
  expect(outcome.points).toBe(13)
  expect(game.placementOutcome(game.current, TILE, 0, [], "fish")).toBeNull()
  expect(
    game
      .placeMoves()
      .map(move => move[5])
      .slice(0, 2),
  ).toEqual(["waves", "yellow"])
  game.current.track.waves = 10
  expect(game.placementOutcome(game.current, TILE, 0)).toMatchObject({ bonus: "yellow", bonusChoices: null })
})

test.each([
  [1, -1, 1],
  [1, -2, undefined],
  [2, 6, 2],
  [2, 7, undefined],
])("with %i rows to hang off, top %i has %s cells outside", (maxOut, top, penalty) => {
  const game = table(top, {}, {}, maxOut)
  expect(game.placementOutcome(game.current, TILE, top)?.penalty).toBe(penalty)
})

test.each<[string, Tokens, boolean]>([
  ["on a free cell", [[1, "lblue"]], true],
  ["outside", [[0, "lblue"]], false],
  ["on a crab", [[2, "lblue"]], false],
  [
    "twice on a cell",
    [
      [1, "lblue"],
      [1, "lblue"],
    ],
    false,
  ],
  ["that isn't owned", [[1, "orange"]], false],
])("a token %s", (_, tokens, legal) => {
  const game = table(-1, { "1,1": "crab:-2" }, { towelTokens: ["lblue", "lblue"] })
  expect(!!game.placementOutcome(game.current, TILE, -1, tokens)).toBe(legal)
})

test("a covered crab costs and deadens its cell, as does the edge; the whole column is cleared", () => {
  const spaces = { "1,6": "crab:-4", "1,1": "crab:-2", "2,3": "pearl_p" }
  const game = table(5, spaces, { pearls: { p: 2, g: 4 } })
  // waves and fish, less the edge
  expect(game.placementOutcome(game.current, TILE, 5)?.points).toBe(4 + 5 - 1)
  game.apply(lay(5))
  const [player] = game.players
  expect([player.crabPoints, [...player.spaces.keys()]]).toEqual([-4, ["2,3"]])
  expect([5, 6, 7].map(row => player.rightmost.activeAt(row))).toEqual(["waves", null, null])
  // waves and fish, the pearls of each colour, a sand dollar, the crab and the edge
  expect(player.score).toBe(4 + 5 + (5 + 9) + 1 - 4 - 1)
})

test("a frame's token is won once, while it lasts", () => {
  const game = table(4, {}, { track: track({ yellow: 4, fish: 5 }) })
  const value = mEvaluate(game, lay(4), "easy")
  const late = game.clone()
  late.frameTokens.yellow = 0
  expect(value - mEvaluate(late, lay(4), "easy")).toBe(2.5)
  DV.sel = [0, 0]
  expect([game, late].map(one => mPreview(one, 4).includes("pv_token"))).toEqual([true, false])
  for (const one of [game, late]) one.apply(lay(4))
  expect([game.players[0].towelTokens, late.players[0].towelTokens]).toEqual([["lblue"], []])
  expect([game.market[0][2] !== null, late.market[0][2]]).toEqual([true, null])
})

test("a spare is the last resort: free, and it takes nothing", () => {
  const game = table(2, { "1,3": "pearl_g" }, { tiles: [new MTile(0, 2, ["lblue", "orange", "lblue"])] })
  expect(() => game.apply(["spare", 0, 2])).toThrow("only for when nothing else")
  game.areas = [0, 0]
  game.apply(["spare", 0, 2])
  expect([game.players[0].score, game.players[0].spaces.size]).toEqual([1, 0])
})

test("a refused move changes nothing; a price goes to its row", () => {
  const game = table(2)
  const before = JSON.stringify(game)
  expect(() => game.apply(["place", 0, 2, 2, [], null])).toThrow("cannot pay")
  expect(() => game.apply(lay(3))).toThrow("illegal placement")
  expect(JSON.stringify(game)).toBe(before)
  game.apply(["place", 1, 1, 2, [], null])
  expect([game.areas, game.players[0].dollars]).toEqual([[1, 2], 0])
})

test("ties go to fewer towels, more sand dollars, then the later seat", () => {
  const game = new DevaGame(seats("normal", "normal", "normal", "normal"))
  game.first = 1
  Object.assign(game.players[2], { dollars: 2, penalties: 1 })
  game.players[3].tiles.push(new MTile(1, 2, TILE))
  expect(game.standings().map(({ seat }) => seat)).toEqual([2, 0, 1, 3])
})

test.each([
  ["base", 1, ["easy", "hard"]],
  ["crab", 2, ["hard", "normal", "easy"]],
  ["both", 1, ["hard", "normal", "easy", "hard"]],
] as const)("a whole %s game is saved at every turn, and nobody peeks", (mode, maxOut, skills) => {
  const game = new DevaGame(seats(...skills), mode, maxOut, seeded(5))
  for (let turn = 0; !game.over; turn++) {
    const save = JSON.stringify(game)
    expect(isSave(JSON.parse(save))).toBe(true)
    expect(JSON.stringify(DevaGame.fromJSON(JSON.parse(save)))).toBe(save)
    const other = DevaGame.fromJSON(JSON.parse(save.replace(/crab:-\d/g, "crab:-4")))
    other.bag.reverse()
    const move = mComputerChoice(game, seeded(turn))!
    expect(mComputerChoice(other, seeded(turn))).toEqual(move)
    game.apply(move)
    const laid = game.players.flatMap(player => player.tiles.map(towel => towel.orig))
    expect(new Set([...laid, ...game.bag, ...game.market.flat()].filter(Boolean).map(String)).size).toBe(60)
    expect([...game.areas, ...game.players.map(p => p.dollars)].reduce((a, b) => a + b)).toBe(
      2 + skills.length,
    )
  }
  expect([game.turn, Math.max(...game.players.map(player => player.placed))]).toEqual([game.first, 12])
  expect(game.standings()[0].score).toBe(Math.max(...game.players.map(player => player.score)))
  if (mode !== "both") return
  expect(game.players[game.first].firstHalf).toBe(Math.min(...game.halfTime!.map(([, score]) => score)))
  // ten spaces of each track are for one half
  expect(Math.max(...game.players.flatMap(({ track }) => Object.values(track)))).toBeGreaterThan(10)
})

test("a finished table still names its last round", () => {
  TABLES.deva = inEnglish(texts)
  const game = table(0)
  game.endTriggered = true
  for (const row of [0, 1]) game.apply(["dollars", row])
  expect(game.over).toBe(true)
  expect(String(mMarketSvg(game, DV).markup)).toContain("Round 1 ")
})

test("what is no game is not continued", () => {
  const save = JSON.stringify(table(2))
  for (const text of [
    "{}",
    save.replace('"turn":0', '"turn":2'),
    save.replace(/"maxOut":\d/, '"maxOut":{"toString":1}'),
    save.replace(/"trackLen":\d+/, '"trackLen":{"toString":1}'),
    save.replace('"waves","fish"', '"<b>","fish"'),
  ])
    expect(isSave(JSON.parse(text))).toBe(false)
})
