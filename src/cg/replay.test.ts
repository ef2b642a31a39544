import { beforeAll, beforeEach, describe, expect, it } from "vitest"
import { clone } from "../kit/tuples.ts"
import { S } from "../shell/settings.ts"
import { CG_DEFAULTS } from "./defaults.ts"
import "./games.ts"
import { loadTexts } from "./matches.testing.ts"
import { openWindow, playMatch } from "./play-match.testing.ts"
import { type CardReplayData, replayData } from "./record.ts"
import { cgReplayPlayer, checked, dealOn, statesOf } from "./replay.ts"
import { cgt } from "./texts.ts"
import { CGW } from "./window.ts"

let match: CardReplayData
let data: CardReplayData

beforeAll(() => {
  S.cg = { ...CG_DEFAULTS }
  const gurka = CGW.games.find(({ gid }) => gid === "gurka")!
  match = JSON.parse(JSON.stringify(replayData(playMatch(gurka, 3, 5, "normal"))))
})
beforeEach(() => {
  data = structuredClone(match)
})

const hands = (n: number) => cgReplayPlayer(data)!.state(n).win.rnd!.hands

describe("a match replay", () => {
  it("gives the same state whatever the order of steps", () => {
    const player = cgReplayPlayer(data)!
    const picture = (n: number) => {
      const { win, events } = player.state(n)
      return JSON.stringify([win.rnd!.hands, win.match!.scores, win.roundNo, events])
    }
    const steps = [0, 20, 21, player.steps]
    const forwards = steps.map(picture)
    expect([...steps].reverse().map(picture).reverse()).toEqual(forwards)
    expect(player.steps).toBe(21 + 14)
    expect(player.title(4)).toBe("Gurka 4/35")
    expect(player.state(0).events).toEqual([])
    // the first deal is settled once a decision of the second one comes
    expect([21, 22].map(n => player.state(n).win.match!.scores.reduce((a, b) => a + b))).toEqual([3, 2])
    expect(player.state(35).win.match!.isOver()).toBe(true)
  })

  it.each(CGW.games.map(game => [game.gid, game] as const))("%s: tells of every decision", (_, game) => {
    loadTexts()
    const win = openWindow(game, game.cls.PLAYER_CHOICES.at(-1)!, 3, { difficulty: "easy" })
    win.openDeal()
    do while (win.rnd!.need) win.aiDecide(...win.rnd!.need)
    while (win.journal.length < 100 && dealOn(win))
    const [, ...states] = statesOf(checked(clone(replayData(win)))!)
    expect(states).toHaveLength(win.journal.length)
    const told = states.flatMap(({ events }) => (events.length > 0 ? events.map(([key]) => key) : "nothing"))
    expect(told.filter(key => cgt(key) === key)).toEqual([])
  })

  it("opens nothing without a known game, a journal and a number of players it allows", () => {
    for (const change of [
      { gid: "chess" },
      { gid: "__proto__" },
      { journal: undefined },
      { journal: [null] },
      { players: 8 },
      { players: "3" },
    ])
      expect(cgReplayPlayer({ ...data, ...change }), JSON.stringify(change)).toBeNull()
    expect(cgReplayPlayer(null)).toBeNull()
  })

  it("stops at the last good state before a record that is no decision, refused or of a far deal", () => {
    const good = hands(5)
    for (const bad of [
      { m: "finishRound", a: [], ri: 1 },
      { m: "constructor", a: [], ri: 1 },
      { m: "play", a: [0, null], ri: 1 },
      { m: "play", a: [9, [2, "S"]], ri: 1 },
      { ...data.journal[5], ri: 2 },
      { ...data.journal[5], ri: 1e9 },
    ]) {
      data.journal[5] = bad
      expect(hands(30), JSON.stringify(bad)).toEqual(good)
    }
  })

  it("plays by the settings the match was made with, and drops those that are not on offer", () => {
    const sent = { gu_players: 1e9, speed: 2, vira_cycles: 1e9, hr_limit: 50, sp_mode: "x", hr_jd: "yes" }
    expect(cgReplayPlayer({ ...data, settings: sent })!.state(0).win.settings).toEqual({
      ...CG_DEFAULTS,
      speed: 2,
      hr_limit: 50,
    })
  })
})
