import { beforeEach, expect, test, vi } from "vitest"
import { below, pick, seeded } from "../kit/random.ts"

type Texts = Record<string, string>

/** The second copy's rows, and whether the browser gives them. */
const copy = { rows: new Map<string, unknown>(), answers: true }

const answer = async <T>(give: () => T): Promise<T> => (copy.answers ? give() : new Promise(() => {}))

vi.mock("./dialog.ts", () => ({}))
vi.mock("./layers.ts", () => ({}))
vi.mock("./disk.ts", () => ({
  isFull: () => false,
  writeSoon: (_size: number, write: () => unknown) => write(),
}))
vi.mock("./objects.ts", () => ({
  TEXTS: { database: {} },
  idbGetAll: () => answer(() => structuredClone([...copy.rows])),
  idbDo: (_store: string, _mode: string, work: (store: object) => unknown) =>
    answer(() =>
      work({
        get: (key: string) => copy.rows.get(key),
        put: (row: unknown, key: string) => copy.rows.set(key, row),
        delete: (key: string) => copy.rows.delete(key),
      }),
    ),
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
  vi.stubGlobal("document", { hidden: false })
  vi.stubGlobal("dispatchEvent", () => {})
  vi.stubGlobal("StorageEvent", class {})
  copy.rows.clear()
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

const withoutMarks = ({ pn_copied, pn_alone, ...texts }: Texts) => texts

test("what was written is there again, whatever the disk has of the quick store", async () => {
  const chance = seeded(1)
  const written = new Map<string, string>()
  let onDisk: Texts = {}
  for (let round = 0; round < 80; round++) {
    copy.answers = below(3, chance) > 0
    const { quick, writeText, removeStored } = await open(onDisk)
    for (let i = below(6, chance); i >= 0; i--) {
      const key = `pn_${below(4, chance)}_save`
      if (below(3, chance)) {
        writeText(key, `${round} ${i}`)
        written.set(key, `${round} ${i}`)
      } else if (key in quick) {
        removeStored(key)
        written.delete(key)
      }
      await vi.advanceTimersByTimeAsync(below(900, chance))
    }
    await copied()
    // on a day without the copy nothing else has what was written
    onDisk = copy.answers ? pick([{}, ...states], chance) : { ...quick }
    copy.answers = true
    // the app may be ended again while all is put back
    for (let times = below(3, chance); times >= 0; times--) {
      const again = await open(onDisk)
      expect(withoutMarks(again.quick)).toEqual(Object.fromEntries(written))
      onDisk = pick(states, chance)
    }
  }
})

test("what was made on a day without the copy joins what the day before had lost", async () => {
  const first = await open({})
  first.writeStored("pn_list", [{ day: 0 }])
  first.writeStored("pn_best", { easy: [{ day: 0 }] })
  for (const game of ["pn_a_slot1", "pn_b_save", "pn_c_save"]) first.writeText(game, '{"old":0}')
  await copied()
  const late = { ...first.quick }
  first.writeStored("pn_list", [{ day: 1 }, { day: 0 }])
  first.writeStored("pn_best", { easy: [{ day: 1 }, { day: 0 }] })
  for (const game of ["pn_a_slot1", "pn_b_save", "pn_c_save"]) first.writeText(game, '{"newer":0}')
  await copied()

  copy.answers = false
  const second = await open(late)
  second.writeStored("pn_list", [{ day: 2 }, { day: 0 }])
  second.writeStored("pn_best", { easy: [{ day: 0 }, { day: 2 }] })
  second.writeText("pn_a_slot1", '{"newest":0}')
  second.removeStored("pn_b_save")
  await copied()

  copy.answers = true
  const third = await open({ ...second.quick, other: "page" })
  expect(withoutMarks(third.quick)).toEqual({
    pn_list: JSON.stringify([{ day: 2 }, { day: 1 }, { day: 0 }]),
    pn_best: JSON.stringify({ easy: [{ day: 1 }, { day: 0 }, { day: 2 }] }),
    pn_a_slot1: '{"newest":0}',
    pn_c_save: '{"newer":0}',
    other: "page",
  })
})

test("what finds no room in the quick store stays in the copy", async () => {
  const { writeText } = await open({})
  writeText("pn_a_save", "a long text")
  await copied()
  vi.spyOn(console, "warn").mockReturnValue()
  const { setItem } = Quick
  Quick.setItem = function (key, text) {
    if (text === "a long text") throw new Error("full")
    setItem.call(this, key, text)
  }
  await open({})
  await copied()
  Quick.setItem = setItem
  expect((await open({})).quick).toHaveProperty("pn_a_save")
})

test("the copy of an earlier version of the app is read", async () => {
  copy.rows = new Map<string, unknown>([
    ["pn_a_save", { at: 1.5, text: "a long text" }],
    ["~pn_a_save", { of: 1.5, start: 2, middle: "longer", end: 5 }],
    ["pn_copied", { at: 2.5, text: "12" }],
  ])
  const { quick } = await open({ pn_copied: "11", pn_a_save: "a long text" })
  expect(withoutMarks(quick)).toEqual({ pn_a_save: "a longer text" })
  await copied()
  expect([...copy.rows.keys()]).toEqual(["pn_a_save", "pn_copied"])
})
