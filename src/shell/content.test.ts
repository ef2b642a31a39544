import { beforeEach, expect, test, vi } from "vitest"
import { type Activity, activities } from "./activity.ts"
import { DATA, numberWord, readAll, readFile, readTable, soundPath, TABLES, wordOf } from "./content.ts"
import { contentRead, loadAll } from "./loading.ts"

vi.mock("./bundles/installed.ts", () => ({ readInstalled: async () => () => {} }))

const files: Record<string, unknown> = {}

beforeEach(() => {
  activities.read = []
  for (const path of Object.keys(files)) delete files[path]
  vi.stubGlobal("fetch", async (path: string) => ({
    ok: path in files,
    status: 404,
    json: async () => files[path],
  }))
})

const card = (sv: string, ru = "") => ({ word: { sv, ru }, prims: [] })

test("packs are merged in their order, and the report tells what came of each", async () => {
  files["manifest.json"] = {
    packs: ["packs/a.json", "packs/gone.json", "packs/b.json", "packs/list.json"],
    sounds: { sv: ["Dog.OGG", "dog.wav", "sju.mp3", "note.txt", "plain"], xx: ["a.wav"] },
  }
  files["packs/a.json"] = {
    cards: { dog: card(" hund ", "  "), num_7: card("sju"), bad: { word: {} } },
    courses: [{ key: "pets", name: ["Pets", "Husdjur", ""], cards: ["dog", "dog"] }, { key: "none" }],
  }
  files["packs/b.json"] = {
    cards: { dog: card("byracka"), constructor: card("bygge") },
    courses: [{ key: "pets", name: ["Other"], cards: ["cat", "dog"] }],
  }
  files["packs/list.json"] = [1]
  files["variant.json"] = { variant: "" }
  files["lang/ui.json"] = { en: {} }
  const busy = vi.spyOn(globalThis, "fetch").mockResolvedValue({ ok: false, status: 503 } as Response)
  await contentRead()
  busy.mockRestore()
  await contentRead()
  expect(DATA.report).toEqual([
    "? a.json: card bad is broken, skipped",
    "OK a.json: 2 cards, 1 new courses",
    "! packs/gone.json could not be read (packs/gone.json -> 404)",
    "OK b.json: 1 cards, 0 new courses, 1 cards already known",
    "! packs/list.json could not be read (not a pack)",
    "sounds: sv 2, ru 0, en 0, xx 1",
  ])
  expect(DATA.cards.get("dog")?.word).toEqual({ sv: "HUND" })
  expect(DATA.courses.get("pets")).toEqual({ name: ["Pets", "Husdjur", ""], cards: ["dog", "cat"] })
  expect(DATA.variant).toBe("all")
  expect([wordOf("constructor", "sv"), wordOf("toString", "sv"), numberWord(7, "sv")]).toEqual([
    "BYGGE",
    "",
    "SJU",
  ])
  expect(soundPath("sv", "DOG")).toBe("sounds/sv/Dog.OGG")
  expect(soundPath("sv", "num_7", "SJU")).toBe("sounds/sv/sju.mp3")
  expect(soundPath("de", "dog")).toBeNull()
})

test("without any file the page still starts", async () => {
  await loadAll()
  expect(DATA.report).toEqual([
    "! manifest.json is missing (manifest.json -> 404)",
    "sounds: sv 0, ru 0, en 0",
    "! lang/ui.json missing",
  ])
  expect(DATA.order).toEqual([])
})

test("the cards stay on the table while they are read anew, and two loads never mix", async () => {
  files["manifest.json"] = { packs: ["packs/a.json"] }
  files["packs/a.json"] = { cards: { dog: card("hund") } }
  await loadAll()
  const report = [...DATA.report]
  const ask = fetch
  const seen: string[] = []
  vi.stubGlobal("fetch", (path: string) => {
    if (!path.startsWith("lang/") && path !== "variant.json") seen.push(`${path} ${wordOf("dog", "sv")}`)
    return ask(path)
  })
  await Promise.all([loadAll(), loadAll()])
  const load = ["manifest.json HUND", "packs/a.json HUND"]
  expect(seen).toEqual([...load, ...load])
  expect(DATA.report).toEqual(report)
})

test("a door gets its own packs anew at every load, and its missing files are reported in order", async () => {
  let kept: string[] = []
  const toy: Partial<Activity> = {
    packs: {
      reset: () => (kept = []),
      claims: pack => "kites" in pack,
      holds: () => true,
      merge: name => kept.push(name),
    },
    read: readAll(
      readTable("toy"),
      readFile("shapes.json", () => {}),
    ),
  }
  activities.read = [toy, { readFirst: readFile("dolls.json", () => {}) }] as Activity[]
  files["manifest.json"] = { packs: ["packs/kites.json", "packs/both.json"] }
  files["packs/kites.json"] = { kites: {} }
  files["packs/both.json"] = { kites: {}, cards: { dog: card("hund") } }
  await loadAll()
  await loadAll()
  expect(kept).toEqual(["kites.json"])
  expect(DATA.order).toEqual(["dog"])
  expect(DATA.report.slice(2)).toEqual(
    ["dolls", "lang/toy", "shapes", "lang/ui"].map(file => `! ${file}.json missing`),
  )
})

test("a room that got its texts keeps them when a load ends that had lost them", async () => {
  const read = readTable("toy")
  const busy = vi.spyOn(globalThis, "fetch").mockResolvedValue({ ok: false, status: 503 } as Response)
  const late = await read()
  busy.mockRestore()
  files["lang/toy.json"] = { en: { kite: "Kite" } }
  const ofRoom = await read(true)
  ofRoom()
  late()
  expect(TABLES.toy).toEqual({ en: { kite: "Kite" } })
})
