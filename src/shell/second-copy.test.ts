import { beforeEach, expect, test, vi } from "vitest"
import { below, pick, seeded } from "../kit/random.ts"

type Texts = Record<string, string>

/** What the second copy holds, and whether the browser gives it. */
const copy = { texts: new Map<string, string>(), answers: true }

vi.mock("./dialog.ts", () => ({}))
vi.mock("./layers.ts", () => ({}))
vi.mock("./objects.ts", () => ({
  TEXTS: { database: {} },
  idbGetAll: async () => (copy.answers ? [...copy.texts] : Promise.reject(new Error("no answer"))),
  idbDo: async (_store: string, _mode: string, work: (store: object) => unknown) =>
    work({
      get: (key: string) => copy.texts.get(key),
      put: (text: string, key: string) => copy.texts.set(key, text),
      delete: (key: string) => copy.texts.delete(key),
    }),
}))

/** All that the quick store has been since the page was opened: the disk may have any of it. */
let states: Texts[]

/** Its keys are what it holds, as in the browser. */
const Quick = {
  getItem(this: Texts, key: string) {
    return Object.hasOwn(this, key) ? this[key] : null
  },
  setItem(this: Texts, key: string, text: string) {
    this[key] = text
    states.push({ ...this })
  },
  removeItem(this: Texts, key: string) {
    delete this[key]
    states.push({ ...this })
  },
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal("addEventListener", () => {})
  vi.stubGlobal("dispatchEvent", () => {})
  vi.stubGlobal("StorageEvent", class {})
  vi.spyOn(console, "warn").mockImplementation(() => {})
  copy.texts.clear()
  copy.answers = true
})

/** Opens the page on what the disk has of the quick store, and lets it begin its copying. */
async function open(onDisk: Texts) {
  states = [onDisk]
  const quick: Texts = Object.assign(Object.create(Quick), onDisk)
  vi.stubGlobal("localStorage", quick)
  vi.resetModules()
  const { checkStore, keepSecondCopy } = await import("./second-copy.ts")
  checkStore()
  await vi.advanceTimersByTimeAsync(10)
  keepSecondCopy()
  return { ...(await import("../kit/stored.ts")), quick }
}

const copied = () => vi.advanceTimersByTimeAsync(600)

const withoutMarks = ({ pn_copied, pn_written, ...texts }: Texts) => texts

test("what was copied is there again, whatever the disk has of the quick store", async () => {
  const chance = seeded(1)
  let onDisk: Texts = {}
  for (let round = 0; round < 25; round++) {
    const { quick, writeText, removeStored } = await open(onDisk)
    for (let i = below(6, chance); i >= 0; i--) {
      const key = `pn_${below(4, chance)}_save`
      if (below(3, chance)) writeText(key, `${round} ${i}`)
      else removeStored(key)
      await vi.advanceTimersByTimeAsync(below(900, chance))
    }
    await copied()
    onDisk = below(5, chance) ? pick(states, chance) : {}
    // the app may be ended again while all is put back
    for (let times = below(3, chance); times >= 0; times--) {
      const again = await open(onDisk)
      expect(withoutMarks(again.quick)).toEqual(withoutMarks(quick))
      onDisk = pick(states, chance)
    }
  }
})

test("what was made on a day without the copy joins what the day before had lost", async () => {
  const first = await open({})
  first.writeStored("pn_list", [{ day: 0 }])
  for (const game of ["pn_a_save", "pn_b_save", "pn_c_save"]) first.writeText(game, "old")
  await copied()
  const late = { ...first.quick }
  first.writeStored("pn_list", [{ day: 1 }, { day: 0 }])
  for (const game of ["pn_a_save", "pn_b_save", "pn_c_save"]) first.writeText(game, "newer")
  await copied()

  copy.answers = false
  const second = await open(late)
  second.writeStored("pn_list", [{ day: 2 }, { day: 0 }])
  second.writeText("pn_a_save", "newest")
  second.removeStored("pn_b_save")
  await copied()

  copy.answers = true
  const third = await open({ ...second.quick })
  expect(withoutMarks(third.quick)).toEqual({
    pn_list: JSON.stringify([{ day: 2 }, { day: 1 }, { day: 0 }]),
    pn_a_save: "newest",
    pn_c_save: "newer",
  })
})
