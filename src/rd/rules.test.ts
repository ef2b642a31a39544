import { describe, expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { rdChooseMove, rdThreat } from "./ai.ts"
import type { RdSettings } from "./defaults.ts"
import { rdSvg } from "./draw.ts"
import { rdLayout } from "./layout.ts"
import { rdReplayPlayer, rdSimulate } from "./replay.ts"
import { RdGame } from "./rules.ts"
import { isSave, type RdTurn } from "./saved.ts"
import { rdDescribe } from "./texts.ts"
import texts from "./texts.ui.json"

/** Three seats: gids 0-3, 4-7 and 8-11, large first. */
function race(
  places: Record<number, number>,
  holds: Record<number, number[]> = {},
  cfg: Partial<RdSettings> = {},
) {
  const game = new RdGame({ players: 3, ...cfg })
  for (const [gid, pos] of Object.entries(places)) game.guppy(+gid).pos = pos
  for (const [gid, cargo] of Object.entries(holds)) {
    game.guppy(+gid).cargo = cargo
    for (const inside of cargo) game.guppy(inside).capturedBy = +gid
  }
  return game
}

const kinds = (events: { t: string }[]) => events.map(event => event.t).join(" ")

describe("gobbling", () => {
  test.each([
    ["a gobbled holder passes on its cargo", 0, { 5: 3, 10: 3 }, { 5: [11] }, [5, 11, 10]],
    ["a size that is taken stays out", 1, { 6: 3, 11: 3 }, { 6: [3] }, [6, 3]],
    ["of two equals the lower gid goes", 0, { 9: 3, 5: 3 }, {}, [5]],
    ["own, equal and larger ones are safe", 1, { 2: 3, 5: 3, 8: 3 }, {}, []],
  ])("%s", (_, mover, places, holds, cargo) => {
    const game = race(places, holds)
    game.applyMove(game.guppy(mover), 3)
    expect(game.guppy(mover).cargo).toEqual(cargo)
    expect(game.all().filter(g => g.capturedBy === mover)).toHaveLength(cargo.length)
  })

  test("a holder drops its cargo where it stood and gobbles afresh", () => {
    const game = race({ 0: 2, 9: 4 }, { 0: [5] })
    expect(game.previewCapture(game.guppy(0), 4)).toEqual([])
    expect(kinds(game.applyMove(game.guppy(0), 2))).toBe("swimoff move gulp")
    expect(game.guppy(5)).toMatchObject({ pos: 2, capturedBy: null })
  })

  test("the calm game only tells who was spared", () => {
    const game = race({ 5: 1 }, {}, { easy: true })
    expect(kinds(game.applyMove(game.guppy(0), 1))).toBe("move spared")
    expect(game.guppy(5).capturedBy).toBeNull()
  })
})

test.each<[Partial<RdSettings>, number, string, number]>([
  [{}, 5, "waveOver shove shake", 5],
  [{ waveFrees: "at_start" }, 5, "waveOver shove", 5],
  [{ waveFrees: "at_start" }, 1, "waveOver shove shake waveWrap", 10],
  [{ waveWrap: "next" }, 1, "waveOver shove shake", 1],
])("the wave with %o over a holder on %i", (cfg, pos, happened, lies) => {
  const game = race({ 0: pos }, { 0: [5] }, cfg)
  for (let space = 9; space > pos; space--) game.advanceWave()
  expect(kinds(game.advanceWave())).toBe(happened)
  expect([game.wavePos, game.guppy(0).pos]).toEqual([lies, pos - 1])
})

test.each([
  [[5], "Green (medium) wriggles free."],
  [[5, 6], "Green (medium), Green (small) wriggle free."],
])("how the freed %j are told of", (freed, told) => {
  TABLES.ui = inEnglish(texts)
  expect(rdDescribe([{ t: "shake", g: 0, freed, at: 4 }], race({}))).toBe(told)
})

test("a rescue washes back the holder of the largest captive", () => {
  const game = race({ 0: 10, 3: 10, 4: 6, 8: 7, 1: 10 }, { 8: [1, 7], 4: [2] })
  expect([game.checkWinner(), game.needsRescue(0), game.needsRescue(1)]).toEqual([null, true, false])
  game.rescue(0)
  expect([8, 1, 7, 4].map(gid => game.guppy(gid).pos)).toEqual([0, 0, 0, 6])
  expect(game.guppy(2).capturedBy).toBe(4)
})

test("a race is won when the last guppy is on the beach", () => {
  expect([9, 10].map(pos => race({ 0: 10, 1: 10, 2: 10, 3: pos }).checkWinner())).toEqual([null, 0])
})

test("an exact finish refuses a spin past the beach", () => {
  const ends = (exactFinish: boolean) => {
    const game = race({ 0: 8 }, {}, { exactFinish })
    return [2, 4].map(value => game.destination(game.guppy(0), value))
  }
  expect([ends(false), ends(true)]).toEqual([
    [10, 10],
    [10, null],
  ])
})

test("computers: ties to the larger, big spins to the small, a catch before both", () => {
  expect(rdChooseMove(race({}), 0, 4, "calm")?.gid).toBe(0)
  expect(rdChooseMove(race({}), 0, 4, "clever")?.gid).toBe(3)
  expect(rdChooseMove(race({ 0: 2, 5: 6 }), 0, 4, "clever")?.gid).toBe(0)
  const game = race({ 4: 1, 8: 5 })
  expect(rdThreat(game, game.guppy(1), 5)).toBe(0.25)
})

test.each([1, 2, 3, 4, 5, 6])("race %i can be saved after every turn and replays to the same end", seed => {
  const chance = seeded(seed)
  let game = new RdGame({ players: 2 + (seed % 3), track: 6 + 3 * (seed % 2), exactFinish: seed > 4 })
  const turns: RdTurn[] = []
  while (game.checkWinner() === null) {
    const save = JSON.parse(JSON.stringify({ game, turns: turns.slice(-1) }))
    expect(isSave(save)).toBe(true)
    game = RdGame.fromJSON(save.game)
    const p = game.current
    const face = game.needsRescue(p) ? "RESCUE" : game.spin(chance).face
    const pick = typeof face === "number" ? rdChooseMove(game, p, face, p % 2 ? "calm" : "clever") : null
    if (face === "RESCUE") game.rescue(p)
    else if (face === "WAVE") game.advanceWave()
    else if (pick) game.applyMove(pick, face)
    turns.push({ p, face, gid: pick?.gid ?? null })
    game.nextPlayer()
    expect(game.current).toBe(turns.length % game.n)
  }
  expect(rdSimulate({ cfg: game.cfg, turns }, turns.length).game.all()).toEqual(game.all())
})

test("only a person with a choice gets a tip, worked out before the move", () => {
  const turns = [0, 1].map(p => ({ p, face: 4, gid: 4 * p }))
  expect(rdSimulate({ cfg: {}, turns }, 1).tip).toMatchObject({ ok: false, pick: { gid: 3 } })
  expect(rdSimulate({ cfg: {}, turns }, 2).tip).toBeNull()
})

test.each<[string, Partial<RdSettings>, string, boolean]>([
  ["a big spin for a large one", {}, "0:3", true],
  ["a small spin", {}, "0:2", false],
  ["a game in which nobody is gobbled", { easy: true }, "0:3", false],
  ["a larger one that would have been better", {}, "3:4 4:4 3:1", false],
  ["a smaller one that would have swum less", { track: 3, fish: 2 }, "1:1 2:1 0:4", false],
  ["a larger one of the others in the water", { track: 3, fish: 2 }, "0:1 3:4 0:4", true],
  ["all larger ones of the others at home", { track: 3, fish: 2 }, "0:1 2:4 0:4", false],
])("%s: is the tip to move a smaller one true?", (_, cfg, script, tip) => {
  const turns = script.split(" ").map((turn, i) => {
    const [gid, face] = turn.split(":").map(Number)
    return { p: i % 2, face, gid }
  })
  expect(rdSimulate({ cfg, turns }, turns.length).tip?.ok).toBe(tip ? false : undefined)
})

test("all water has one scale, however crowded a space is", () => {
  const board = String(rdSvg(race({ 0: 4, 4: 4, 8: 4, 1: 4, 5: 4, 3: 7, 9: 8 }), 360, 480))
  const drawn = [...board.matchAll(/scale\(-?([\d.]+) /g)].map(([, scale]) => Number(scale).toFixed(4))
  expect([drawn.length, new Set(drawn).size]).toEqual([12, 4])
})

test("what is no game is neither continued nor replayed", () => {
  const lost = race({}).toJSON()
  lost.guppies[3].capturedBy = 4
  for (const save of [null, { game: {} }, { game: lost }]) expect(isSave(save)).toBe(false)
  for (const data of [
    { cfg: { track: 1e9 }, turns: [] },
    { cfg: {}, turns: [{ p: 0, face: "<b>", gid: null }] },
    { cfg: {}, turns: [{ p: 0, face: 1, gid: 8 }] },
  ])
    expect(rdReplayPlayer(data)).toBeNull()
})

test("the track is a snake with the largest cells that fit", () => {
  expect(rdLayout(360, 480, 9).spaces.map(space => space.col)).toEqual([0, 1, 2, 2, 1, 0, 0, 1, 2])
  expect(rdLayout(360, 480, 12)).toMatchObject({ cols: 4, cell: 90 })
})
