import { beforeEach, expect, test, vi } from "vitest"
import { between, eachOf, isText } from "../kit/records.ts"
import { type Activity, activities } from "./activity.ts"
import { loadSettings, refreshSettings, S, SETTINGS_KEY, saveSettings } from "./settings.ts"

const store = new Map<string, string>()
const DEFAULTS = { names: ["", ""], stats: { games: 0 }, level: 2, world: null }
const allowed = { names: eachOf(isText, 2), level: between(1, 3) }

beforeEach(() => {
  store.clear()
  vi.stubGlobal("localStorage", {
    getItem: (key: string) => store.get(key) ?? null,
    setItem: (key: string, text: string) => store.set(key, text),
  })
  activities.complete = [
    { code: "toy", defaults: DEFAULTS, allowed, gathers: ["stats"] } as unknown as Activity,
  ]
})

const toy = () => (S as unknown as { toy: typeof DEFAULTS & { extra?: number } }).toy

function load(stored: unknown) {
  store.set(SETTINGS_KEY, typeof stored === "string" ? stored : JSON.stringify(stored))
  loadSettings()
}

test.each(["", "{", "null", "[1]", '"text"'])("a damaged record (%s) gives the defaults", text => {
  load(text)
  expect(S).toMatchObject({ ui: "sv", pairs: 4, sfx: true })
  expect(toy()).toEqual(DEFAULTS)
})

test("stored fields win, unknown ones survive, and a list that is no list is dropped", () => {
  load({ ui: "ru", later: 7, toy: { level: 3, extra: 1, names: "Ada" } })
  expect(S).toMatchObject({ ui: "ru", later: 7 })
  expect(toy()).toEqual({ ...DEFAULTS, level: 3, extra: 1 })
})

test.each([
  { sfx: { toString: 1 } },
  { ui: "de" },
  { pairs: 0 },
  { numMax: 1e9 },
  { voice: null },
  { toy: { names: [] } },
  { toy: { names: ["Ada", 7] } },
  { toy: { level: 1e6 } },
  { toy: { stats: { games: "many" } } },
])("a value of the wrong kind, or one that isn't allowed, takes the default: %j", stored => {
  load({})
  const untouched = structuredClone(S)
  load(stored)
  expect(S).toEqual(untouched)
})

test("a default of null accepts any kind", () => {
  load({ toy: { world: { seed: 1 } } })
  expect(toy().world).toEqual({ seed: 1 })
})

test("changing the settings never changes the defaults", () => {
  load({})
  toy().names[0] = "Ada"
  toy().stats.games = 5
  load({})
  expect(toy()).toEqual({ names: ["", ""], stats: { games: 0 }, level: 2, world: null })
})

test("the old single sound switch becomes two", () => {
  load({ sound: false })
  expect([S.sfx, S.voice, "sound" in S]).toEqual([false, false, false])
  load({ sound: false, sfx: true })
  expect([S.sfx, S.voice]).toEqual([true, true])
})

test("saving tells whether it worked", () => {
  load({})
  expect(saveSettings()).toBe(true)
  vi.stubGlobal("localStorage", {
    setItem() {
      throw new Error("full")
    },
  })
  expect(saveSettings()).toBe(false)
})

/** What the store holds; with a change, as another tab stores it. */
function stored(change?: { ui?: string; toy?: object }) {
  const now = JSON.parse(store.get(SETTINGS_KEY)!)
  if (change)
    store.set(SETTINGS_KEY, JSON.stringify({ ...now, ...change, toy: { ...now.toy, ...change.toy } }))
  return now
}

test("two tabs keep each other's work, and a game on show its choices", () => {
  load({ ui: "sv", toy: { names: ["Ada", ""] } })
  saveSettings()
  const mine = toy()
  stored({ ui: "en", toy: { level: 3, world: { seed: 1 }, stats: { games: 4 }, later: 7 } })
  mine.names[1] = "Bo"
  Object.assign(mine.stats, { won: 1 })
  saveSettings()
  refreshSettings(false)
  const joined = { ui: "en", toy: { names: ["Ada", "Bo"], level: 3, stats: { games: 4, won: 1 }, later: 7 } }
  expect(stored()).toMatchObject(joined)
  expect(S).toMatchObject({ ui: "sv", toy: { level: 2, world: null, stats: { games: 4 } } })

  // counted on from what the other tab had counted
  mine.stats.games++
  S.ui = "ru"
  saveSettings()
  S.ui = "sv"
  saveSettings()
  expect(stored()).toMatchObject({ ui: "sv", toy: { level: 3, stats: { games: 5 } } })

  expect(refreshSettings(true)).toBe(true)
  expect(toy()).toBe(mine)
  expect(S).toEqual(stored())
  expect(refreshSettings(true)).toBe(false)
})

test("what found no room in the store is not forgotten when another tab writes", () => {
  load({ toy: { level: 2 } })
  toy().level = 1
  stored({ toy: { stats: { games: 1 } } })
  refreshSettings(true)
  expect(toy()).toMatchObject({ level: 1, stats: { games: 1 } })
  saveSettings()
  expect(stored().toy).toMatchObject({ level: 1, stats: { games: 1 } })
})

test.each(["", "{"])("a store that another tab left empty or damaged (%s) is written anew", text => {
  load({ ui: "ru", toy: { stats: { games: 3 } } })
  store.set(SETTINGS_KEY, text)
  saveSettings()
  expect(stored()).toMatchObject({ ui: "ru", toy: { stats: { games: 3 } } })
})
