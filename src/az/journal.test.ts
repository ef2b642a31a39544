import { expect, test, vi } from "vitest"
import type { DrawRecord } from "../journal/source.ts"
import { azComputerDecide } from "./ai.ts"
import {
  type AzJournal,
  azBuild,
  azCheckedJournal,
  azClearSave,
  azLoadSave,
  azMakeRng,
  azSaveRound,
  azStoreSave,
} from "./journal.ts"
import { azApplyAction } from "./rules.ts"
import { AZ } from "./state.ts"

const stored = new Map<string, string>()
vi.stubGlobal("localStorage", {
  getItem: (key: string) => stored.get(key) ?? null,
  setItem: (key: string, text: string) => stored.set(key, text),
  removeItem: (key: string) => stored.delete(key),
})

/** A game with special displays, left after so many decisions, and its journal as it is stored. */
function left(decisions: number): AzJournal {
  const journal: AzJournal = {
    settings: {
      names: ["Åsa", "<b>"],
      types: ["human", "computer"],
      skills: ["easy", "easy"],
      starter: 1,
      mode: "grey",
      special: true,
      look: "chocolate",
    },
    rng: [],
    acts: [],
  }
  const rng = azMakeRng()
  const game = azBuild(journal, rng)
  for (let i = 0; i < decisions; i++) {
    const act = azComputerDecide(game)!
    azApplyAction(game, act)
    journal.acts.push(act)
  }
  journal.rng = rng.log
  return JSON.parse(JSON.stringify(journal))
}

test("a stored game is offered with its round, and goes on where it was", () => {
  const journal = left(30)
  const rng = azMakeRng(journal.rng)
  Object.assign(AZ, { g: azBuild(journal, rng), journal, rng })
  azStoreSave()
  const saved = azLoadSave()!
  expect(saved).toEqual(journal)
  expect(azSaveRound(saved)).toBe(AZ.g!.round)
  expect({ ...azBuild(saved).clone(), rng: null }).toEqual({ ...AZ.g!.clone(), rng: null })
  azClearSave()
  expect(azLoadSave()).toBeNull()
})

test("what can't be rebuilt is removed and not offered", () => {
  const refused = left(3)
  refused.acts.push(["wall", 0])
  for (const text of ["{", "3", "{}", JSON.stringify(refused)]) {
    stored.set("pn_az_save", text)
    expect(azLoadSave()).toBeNull()
    expect(stored.has("pn_az_save")).toBe(false)
  }
})

test("a replay may come from a stranger: anything out of range is refused", () => {
  const sound = left(25)
  expect(azCheckedJournal(sound)).toBe(sound)
  // a replay ends before a decision that the rules refuse
  expect(azCheckedJournal({ ...sound, acts: [...sound.acts, ["wall", 0]] })).not.toBeNull()

  const settings = [
    { names: ["A"] },
    { names: ["A", "B", "C"] },
    { names: [1, 2] },
    { names: ["A", "B".repeat(100)] },
    { types: ["human", "robot"] },
    { skills: ["hard"] },
    { starter: 2 },
    { starter: "0" },
    { mode: "__proto__" },
    { special: 1 },
    { look: "x" },
    { look: undefined },
  ]
  const acts = [
    null,
    ["take", 0, 0],
    ["take", 0, 5, 0],
    ["take", "0", 0, 0],
    ["wall", 5],
    ["split", [1]],
    ["go"],
  ]
  const draws: [number, DrawRecord][] = [
    [0, ["s", [0, 1, 2, 3, 99]]],
    [0, ["s", "01234"]],
    [1, ["s", [1, 1, 2, 2, 3, 3, 4, 4, 6]]],
    [sound.rng.findLastIndex(([tag]) => tag === "rr"), ["rr", 100]],
  ]
  const wrong: unknown[] = [
    null,
    [],
    { settings: sound.settings, acts: [] },
    { ...sound, rng: [] },
    ...settings.map(change => ({ ...sound, settings: { ...sound.settings, ...change } })),
    ...acts.map(act => ({ ...sound, acts: [...sound.acts, act] })),
    ...draws.map(([at, record]) => ({ ...sound, rng: sound.rng.with(at, record) })),
  ]
  for (const data of wrong) expect(azCheckedJournal(data), JSON.stringify(data)?.slice(0, 300)).toBeNull()
})
