import { beforeEach, expect, test, vi } from "vitest"
import { seeded } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { YZ_RNG, type YzEvent, YzGame, yzApplyEvent } from "./rules.ts"
import { YZ_SAVE_KEY, yzLoadSave, yzStoreSave } from "./saved.ts"
import { YZ } from "./state.ts"
import { YZ_ORDER } from "./variants.ts"

const store = new Map<string, string>()
let full = false

beforeEach(() => {
  store.clear()
  full = false
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => store.get(key) ?? null,
    setItem(key: string, text: string) {
      if (full) throw new Error("full")
      store.set(key, text)
    },
    removeItem: (key: string) => store.delete(key),
  })
})

function begin(variant: string): YzGame {
  const settings = { variant, names: ["Åsa", "Bo", "Åsa"], saveMode: true, opt: 1 }
  change(YZ, { settings, g: new YzGame(settings), events: [], savedAt: 0, savedAs: "" })
  return YZ.g!
}

/** Does something that the game allows now. */
function step(g: YzGame, next: () => number): void {
  const among = (n: number) => Math.floor(next() * n)
  const does = (event: YzEvent) => yzApplyEvent(g, event) && YZ.events.push(event)
  if (g.rolled() && among(3) > 0) g.toggleHold(among(g.dice.length))
  if (g.rolled() && (!g.canRoll() || among(4) === 0)) {
    const open = Object.keys(g.possible()!).filter(cat => !g.refusal(cat))
    does({ t: "score", p: g.cur, cat: open[among(open.length)] })
  } else if (!g.canRoll() || (g.saved[g.cur] > 0 && among(3) === 0)) does({ t: "use", p: g.cur })
  else if (g.rolled() && among(4) === 0) does({ t: "save", p: g.cur })
  else {
    g.roll()
    YZ.events.push({ t: "roll", p: g.cur, dice: [...g.dice], held: [...g.held] })
  }
}

test.each(YZ_ORDER)("%s: wherever a game breaks off, all of it comes back until it is over", variant => {
  const chance = seeded(7)
  YZ_RNG.die = () => 1 + Math.floor(chance.next() * 6)
  let g = begin(variant)
  yzStoreSave()
  expect(yzLoadSave()).toBeNull()
  while (!g.over) {
    step(g, () => chance.next())
    yzStoreSave()
    const left = yzLoadSave()
    if (g.over) expect(left).toBeNull()
    else {
      expect(left).toEqual({ g, settings: YZ.settings, events: YZ.events, savedAt: 0, savedAs: "" })
      g = change(YZ, left!).g!
    }
  }
  expect(store.has(YZ_SAVE_KEY)).toBe(false)
})

test("a stored game that can't have been one isn't offered, and a full store keeps what it had", () => {
  const g = begin("standard")
  YZ_RNG.die = () => 6
  step(g, () => 0)
  yzStoreSave()
  const text = store.get(YZ_SAVE_KEY)!
  for (const wrong of ["", "{", text.replace('"p":0', '"p":1'), text.replace("standard", "chess")]) {
    store.set(YZ_SAVE_KEY, wrong)
    expect(yzLoadSave(), wrong).toBeNull()
  }
  // what a replay doesn't hold is only taken where it fits
  store.set(YZ_SAVE_KEY, text.replace(/"held":[^"]*,"savedAt":0/, '"held":[true],"savedAt":99'))
  expect(yzLoadSave()).toMatchObject({ g, savedAt: 0 })
  store.set(YZ_SAVE_KEY, text)
  full = true
  yzStoreSave()
  expect(store.get(YZ_SAVE_KEY)).toBe(text)
})
