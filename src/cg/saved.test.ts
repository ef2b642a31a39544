import { beforeAll, beforeEach, describe, expect, it, vi } from "vitest"
import { replayLoad, replaySave } from "../shell/replay.ts"
import { S } from "../shell/settings.ts"
import { CG_DEFAULTS, type CgSettings } from "./defaults.ts"
import "./games.ts"
import type { HeartsWindow } from "./hearts/window.ts"
import { loadTexts } from "./matches.testing.ts"
import { openWindow } from "./play-match.testing.ts"
import { savedKey, storeMatch } from "./record.ts"
import { dealOn } from "./replay.ts"
import { HUMAN } from "./round.ts"
import { savedMatch } from "./saved.ts"
import type { SpadesWindow } from "./spades/window.ts"
import { TUNING } from "./tuning.ts"
import { CGW, type TrickWindow } from "./window.ts"

const store = new Map<string, string>()
/** So many letters go into it. */
let room = Number.POSITIVE_INFINITY
const used = (but?: string) =>
  [...store].reduce((sum, [key, text]) => (key === but ? sum : sum + text.length), 0)

beforeAll(() => {
  TUNING.ROLLOUT_BUDGET_SCALE = 0
  loadTexts()
})
beforeEach(() => {
  store.clear()
  room = Number.POSITIVE_INFINITY
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => store.get(key) ?? null,
    setItem(key: string, text: string) {
      if (used(key) + text.length > room) throw new Error("full")
      store.set(key, text)
    },
    removeItem: (key: string) => store.delete(key),
  })
})

/** The shortest matches, and rules that are not the usual ones. */
const SETTINGS: Partial<CgSettings> = {
  difficulty: "hard",
  // what the computer players remark is no part of the match
  evil_ai: false,
  sp_target: 250,
  sp_blind: true,
  hr_limit: 50,
  hr_jd: true,
  vira_cycles: 1,
  skat_cycles: 1,
  ch_target: 32,
  dam_rounds: 1,
  gin_target: 50,
  jw_target: 10,
  rm_target: 300,
  cn_target: 1500,
  cn_draw: 2,
  fb_target: 300,
}

/** Plays on by itself until that many decisions are made, or to the end. */
function playTo(win: TrickWindow, decisions: number): void {
  while (win.journal.length < decisions) {
    if (!win.rnd!.need) {
      win.closeDeal()
      if (win.match!.isOver()) return
      win.openDeal()
    }
    win.aiDecide(...win.rnd!.need!)
    win.flushLog()
  }
}

const picture = ({ match, rnd, names, roundNo, journal, seed, difficulty, logLines }: TrickWindow) =>
  structuredClone(
    JSON.parse(JSON.stringify({ match, rnd, names, roundNo, journal, seed, difficulty, logLines })),
  )

describe("a match that breaks off", () => {
  it.each(CGW.games.map(game => [game.gid, game] as const))(
    "%s: goes on as if nothing had been",
    (_, game) => {
      const begin = () => {
        const win = openWindow(game, game.cls.PLAYER_CHOICES.at(-1)!, 4711, SETTINGS)
        win.openDeal()
        return win
      }
      const whole = begin()
      playTo(whole, Number.POSITIVE_INFINITY)
      const { length } = whole.journal
      const firstDeal = whole.journal.filter(({ ri }) => ri === 1).length
      let win = begin()
      const breakOff = () => {
        storeMatch(win)
        S.cg = { ...CG_DEFAULTS }
        const saved = savedMatch(game)!
        expect(picture(saved)).toEqual(picture(win))
        win = saved
      }
      for (const at of [1, 2, firstDeal >> 1, firstDeal, (firstDeal + length) >> 1, length - 1]) {
        playTo(win, at)
        breakOff()
        if (at !== firstDeal || at === length) continue
        dealOn(win)
        breakOff()
      }
      playTo(win, Number.POSITIVE_INFINITY)
      expect(picture(win)).toEqual(picture(whole))
    },
  )

  const gurka = CGW.games.find(({ gid }) => gid === "gurka")!
  const begun = (decisions: number) => {
    const win = openWindow(gurka, 3, 5)
    win.openDeal()
    playTo(win, decisions)
    return win
  }
  const history = () => replayLoad().map(({ summary: { steps, over } }) => [steps, over])

  it("stands in the history once, however often it is left", () => {
    begun(12).stop()
    savedMatch(gurka)!.stop()
    expect(history()).toEqual([[12, false]])
    const win = savedMatch(gurka)!
    playTo(win, 15)
    win.stop()
    expect(history()).toEqual([[15, false]])
    const last = savedMatch(gurka)!
    playTo(last, Number.POSITIVE_INFINITY)
    last.saveReplay()
    expect(history()).toEqual([[35, true]])
    expect(savedMatch(gurka)).toBeNull()
  })

  it("is there again, whole and once, when it's left in a full store", () => {
    for (let free = 0; free < 3000; free += 100) {
      store.clear()
      room = Number.POSITIVE_INFINITY
      replaySave({ game: "c4", when: "", title: "", summary: {}, data: "x".repeat(2000) })
      room = used() + free
      const win = begun(12)
      storeMatch(win)
      win.stop()
      const left = savedMatch(gurka)
      expect(left?.journal.length, `${free} free`).toBe(12)
      left!.stop()
      expect(replayLoad().filter(({ game }) => game === "cg").length).toBeLessThan(2)
    }
  })

  it("keeps the person who has looked at his cards from bidding blind", () => {
    const spades = CGW.games.find(({ gid }) => gid === "spades")!
    const win = openWindow(spades, 4, 4, { sp_blind: true }) as SpadesWindow
    win.openDeal()
    while (win.rnd!.need![1] !== HUMAN) playTo(win, win.journal.length + 1)
    const hidden = () => (savedMatch(spades) as SpadesWindow).handHidden
    storeMatch(win)
    expect([win.journal.length > 0, hidden()]).toEqual([true, true])
    win.looked = 1
    storeMatch(win)
    expect(hidden()).toBe(false)
  })

  it("lets a computer go on that tries for all the hearts", () => {
    const hearts = CGW.games.find(({ gid }) => gid === "hearts")!
    const win = openWindow(hearts, 4, 1) as HeartsWindow
    win.openDeal()
    playTo(win, 14)
    win.rnd!.shoot[2] = true
    win.rnd!.shoot_checked = new Set([1, 2])
    storeMatch(win)
    const { rnd } = savedMatch(hearts) as HeartsWindow
    expect([rnd!.shoot, rnd!.shoot_checked]).toEqual([win.rnd!.shoot, win.rnd!.shoot_checked])
  })

  it("is offered only when all of it can be played again", () => {
    storeMatch(begun(12))
    const key = savedKey("gurka")
    const text = store.get(key)!
    const { journal, ...rest } = JSON.parse(text)
    for (const wrong of [
      { ...rest, journal, gid: "hearts" },
      { ...rest, journal, players: 9 },
      { ...rest, journal, seed: { toString: 1, valueOf: 1 } },
      { ...rest, journal: [] },
      { ...rest, journal: journal.toSpliced(5, 1) },
      { ...rest, journal: [...journal, journal[11]] },
    ]) {
      store.set(key, JSON.stringify(wrong))
      expect(savedMatch(gurka), store.get(key)).toBeNull()
    }
    store.set(key, text.replace(/"savedAs".*/, '"savedAs":{},"savedAt":1e9,"looked":"x","plans":7}'))
    expect(savedMatch(gurka)).toMatchObject({ journal, savedAs: "", savedAt: 0, looked: 0, recorded: false })
  })
})
