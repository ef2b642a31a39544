import { beforeEach, expect, test } from "vitest"
import { below, seeded } from "../kit/random.ts"
import { wuAiPickBet, wuAiPickColour } from "./ai.ts"
import { WU_RNG } from "./chances.ts"
import type { WuSkill } from "./defaults.ts"
import { playTurn } from "./games.testing.ts"
import type { WuRecord, WuSettings } from "./record.ts"
import { wuReplayCaption, wuReplayPlayer, wuReplayState } from "./replay.ts"
import { type WuEvent, WuGame, wuApplyEvent } from "./rules.ts"
import { isSave } from "./saved.ts"

beforeEach(() => {
  const chance = seeded(7)
  WU_RNG.int = n => below(n, chance)
})

const garden = (state: Partial<WuRecord>): WuGame => Object.assign(new WuGame(), state)

const turn = (p: number, colour: string): WuEvent => ({ t: "turn", p, rolled: colour, colour })

function push(game: WuGame, ...colours: string[]): void {
  for (const colour of colours) wuApplyEvent(game, turn(game.turn, colour))
}

const box = (left: Record<string, number>) => new WuGame(null, { supply: left }).supply

test("a token closes at the first arrival and is settled when the round ends", () => {
  const game = garden({ dug: [0, 10, 13], daisy_bet: [2, 0, null] })
  push(game, "blue", "green")
  expect([game.placeBet(2, "daisy", 1), game.daisy_done]).toEqual([false, false])
  push(game, "blue")
  expect(game.daisy_result).toEqual(["won", "lost", "missed"])
  expect([game.dug, game.parts[0]]).toEqual([
    [4, 14, 14],
    ["blue", "daisy"],
  ])
})

test("without shared rounds only the very first counts, at once", () => {
  const game = garden({ dug: [13, 13, 0], daisy_bet: [1, 0, null], tie_round: false })
  game.push(0, "blue")
  expect(game.daisy_result).toEqual(["lost", "won", "missed"])
})

test("feeds open the next slot and reach the goal inside one settling", () => {
  const game = garden({
    dug: [24, 0, 26],
    daisy_cm: 25,
    tunnel_cm: 31,
    daisy_bet: [0, 1, 1],
    straw_bet: [0, 2, 1],
  })
  push(game, "blue", "blue", "blue")
  expect(game).toMatchObject({ straw_result: ["won", "lost", "lost"], finished: true, winners: [0] })
})

test.each([
  [{ dug: [40, 39, 41] }, [0, 2], "compost", "lg_draw"],
  [{ dug: [47, 48, 0], variant: true }, [1], "edge", "lg_win_edge"],
  [{ dug: [3, 5, 5], supply: box({ yellow: 3 }) }, [1, 2], "supply", "lg_supply_end"],
])("the end of %o", (state, winners, reason, line) => {
  const game = garden(state)
  push(game, "yellow", "yellow", "yellow")
  expect([game.winners, game.win_reason, game.log.at(-1)![0]]).toEqual([winners, reason, line])
})

test("one throw is the longest part left, and the daisy comes first", () => {
  const obliged = (dug: number, token: "daisy" | "straw") =>
    garden({ dug: [0, dug, 0], supply: box({ orange: 1 }), straw_cm: 14 }).mustLay(0, token)
  expect([obliged(9, "daisy"), obliged(8, "daisy"), obliged(9, "straw")]).toEqual([true, false, false])
})

test.each([
  ["is at the daisy", 26, 1, 8],
  ["may still get there in this round", 26, 2, 9],
  ["won't get there with its throw", 23, 2, 8],
  ["has had its throw", 23, 0, 9],
])("a worm whose guess %s is one throw away from %i cm", (_, reach, guess, third) => {
  const game = garden({ dug: [4, 13, third], supply: box({ orange: 9 }), daisy_bet: [null, guess, null] })
  push(game, "orange", "orange")
  const obliged = (straw_cm: number) => Object.assign(game, { straw_cm }).mustLay(2, "straw")
  expect([obliged(reach), obliged(reach + 1)]).toEqual([true, false])
})

test.each<[WuSkill, number[], boolean, number | null]>([
  ["calm", [0, 4, 0], true, 1],
  ["calm", [0, 3, 0], true, null],
  ["calm", [7, 4, 0], false, null],
  ["clever", [0, 7, 0], true, null],
  ["clever", [0, 2, 12], true, 2],
])("a %s computer with worms at %j", (skill, dug, bet_own, lane) => {
  const game = garden({ dug, bet_own, skills: [skill] })
  expect([wuAiPickBet(game, 0, "daisy"), wuAiPickBet(game, 0, "straw")]).toEqual([lane, null])
})

test("a clever computer keeps short of a slot where it bet on another worm", () => {
  const state = { dug: [12, 0, 0], supply: box({ blue: 1, yellow: 1, red: 1 }), daisy_bet: [1, null, null] }
  expect([42, 18].map(tunnel_cm => wuAiPickColour(garden({ ...state, tunnel_cm }), 0))).toEqual([
    "blue",
    "red",
  ])
})

test("chances count all of one round as first; the risk looks one round ahead", () => {
  expect(garden({ dug: [13, 13, 0] }).chances(14)).toEqual([1, 1, 0])
  expect(garden({ dug: [13, 13, 0], tie_round: false }).chances(14)).toEqual([1, 0, 0])
  expect(garden({ dug: [0, 0, 13], supply: box({ blue: 2 }) }).chances(14)).toEqual([0, 0, 0])
  expect(garden({ dug: [0, 10, 0] }).riskSlotGone(0, 14, 2000)).toBeCloseTo(0.5, 1)
})

test.each<Partial<WuSettings>>([
  { num_players: 2 },
  { num_players: 4, variant_edge: true, player_skills: ["calm", "calm"], first_player: 2 },
  { tie_round: false, bonus_for_first: true, must_lay_close: false },
  { tunnel_cm: 150, substitute: "skip" },
  { tunnel_cm: 150 },
])("a whole game with %o is rebuilt by its events and its saves", settings => {
  let game = new WuGame(settings)
  const events: WuEvent[] = []
  while (!game.finished) {
    const save = JSON.parse(JSON.stringify({ game: game.toDict(), events, settings }))
    expect(isSave(save)).toBe(true)
    game = new WuGame(null, save.game)
    events.push(...playTurn(game))
  }
  expect(wuReplayState({ settings, events }, events.length).game.toDict()).toEqual(game.toDict())
  expect(game.parts.map(parts => parts.reduce((cm, kind) => cm + game.partCm(kind), 0))).toEqual(game.dug)
})

test("a person's guess is remarked on when the round ends", () => {
  /** The first round ends with one worm ahead, the second with a worm at the daisy. */
  const kinds = (ahead: number, lane: number) => {
    const bet: WuEvent = { t: "bet", p: 0, which: "daisy", lane }
    const first = [0, 1].map(p => turn(p, p === ahead ? "yellow" : "blue"))
    const events = [...first, bet, turn(0, "red"), turn(1, "blue")]
    const settings = { num_players: 2, daisy_cm: 7, player_types: ["human"] }
    return [4, 5].map(n => wuReplayCaption({ settings, events }, n).kind)
  }
  expect([kinds(0, 0), kinds(0, 1), kinds(1, 1)]).toEqual([
    ["", "memory"],
    ["", "tip"],
    // the one that was ahead: bad luck
    ["", ""],
  ])
  const two = { num_players: 2, daisy_cm: 6, player_types: ["human", "human"] }
  const events: WuEvent[] = [{ t: "bet", p: 0, which: "daisy", lane: 0 }, turn(0, "red"), turn(1, "blue")]
  expect(wuReplayCaption({ settings: two, events }, 3).text).toContain("·  worm_sandy: wu_tip_missed")
})

test("what is no game is neither carried on nor replayed", () => {
  for (const game of [{}, { n: 1e9 }, { ...new WuGame().toDict(), parts: 3 }])
    expect(isSave({ game })).toBe(false)
  const [game, noNumber] = [new WuGame().toDict(), { toString: 1 }]
  for (const harm of [
    { turn: noNumber },
    { first_seat: noNumber },
    { supply: { red: noNumber } },
    { turns_played: noNumber },
  ])
    expect(isSave({ game: { ...game, ...harm } })).toBe(false)
  expect(isSave({ game, settings: { num_players: noNumber } })).toBe(false)
  for (const data of [
    { events: [] },
    { settings: { tunnel_cm: 1e9 }, events: [] },
    { settings: { player_names: [{}] }, events: [] },
    { settings: {}, events: [turn(0, "constructor")] },
    { settings: {}, events: [turn(3, "red")] },
  ])
    expect(wuReplayPlayer(data)).toBeNull()
})
