import { beforeEach, expect, test } from "vitest"
import { DATA } from "../shell/content.ts"
import { crRng } from "./chance.ts"
import { samplePack, square } from "./fixture.testing.ts"
import { crPrimsBBox, crShapeHit, crShapes } from "./geometry.ts"
import { type CraftoryPack, crFreeName, crHolds, crIsPack, crMerge } from "./packs.ts"
import { crArtPrims } from "./pictures.ts"
import { CR, crReset } from "./store.ts"

beforeEach(() => {
  crReset()
  crMerge("first", samplePack())
})

test("a pack that clashes keeps everything under new keys, and its references follow", () => {
  const pack = samplePack()
  delete pack.drawings.bone
  pack.drawings.dog_2 = { prims: [] }
  crMerge("second", pack)
  expect(DATA.report.at(-1)).toBe("OK second: 5 drawings, 1 stories, 1 pictures, 1 puzzles, 1 sets")
  expect(CR.themes.get("walk_2")).toEqual({ hero: "dog_3", goal: "bone", decoys: ["cat_2", "wall_2"] })
  expect(CR.themeName.get("walk_2")).toEqual(["The walk (2)", "The walk sv (2)", "The walk ru (2)"])
  expect(CR.artName.get("dog_3")).toEqual(CR.artName.get("dog"))
  expect(CR.spotByKey.get("boxes_2")?.picture).toBe("boxes_2")
  expect(CR.matchByKey.get("food_2")?.pairs[0]).toEqual(["dog_3", "bone"])
  expect(pack.stories.walk.hero).toBe("dog")
  expect(crFreeName("x".repeat(30), new Set()).key).toBe(`${"x".repeat(22)}_2`)
})

test("what a pack leaves out takes its default, and what is broken is passed over", () => {
  const pack = `{
    "drawings": { "__proto__": { "prims": [null, { "kind": "poly", "pts": 3 }] }, "none": {}, "gone": null },
    "stories": { "bare": { "hero": "dog", "goal": "cat" }, "alone": { "hero": "dog", "goal": "cat", "decoys": [] } },
    "pictures": [null, { "parts": [] }, { "key": "p", "w": "500", "h": 0, "parts": [{ "id": "a" }] }],
    "spots": { "s": { "picture": "p" } },
    "matches": { "m": { "shadows": ["dog"] } } }`
  crMerge("odd", JSON.parse(pack))
  expect(DATA.report.at(-1)).toBe("OK odd: 1 drawings, 2 stories, 1 pictures, 0 puzzles, 1 sets")
  expect(CR.art.get("__proto__")).toEqual([])
  expect(["bare", "alone"].map(key => CR.themes.get(key)?.decoys)).toEqual([["wall"], []])
  const part = { id: "a", label: ["a", "a", "a"], hint: "#cccccc", fillable: true, prims: [] }
  expect(CR.picByKey.get("p")).toMatchObject({ w: 500, h: 700, parts: [part] })
  expect(CR.matchByKey.get("m")).toMatchObject({ kind: "shadows", pairs: [["dog", "dog"]] })
})

test("a section of the wrong shape ends the merge, and what came before stays", () => {
  const pack = { drawings: { fox: { prims: [] } }, pictures: {} } as unknown as CraftoryPack
  expect(() => crMerge("bad", pack)).toThrow()
  expect(CR.art.has("fox")).toBe(true)
  expect([{ pictures: [] }, { pictures: 0 }, {}, null].map(crIsPack)).toEqual([true, false, false, false])
})

test("only entries that can be used make a pack worth installing", () => {
  const junk = [
    { drawings: { visa: "1234", none: {} }, spots: [null] },
    { pictures: { a: { key: "a", parts: [] } }, stories: { walk: { hero: "dog" } }, matches: { m: {} } },
  ]
  expect(junk.map(crHolds)).toEqual([false, false])
  for (const [section, entries] of Object.entries(samplePack()))
    expect(crHolds({ [section]: entries }), section).toBe(true)
})

test("a replaced drawing gets a new shadow", () => {
  crArtPrims("dog", true)
  crReset()
  crMerge("other", { drawings: { dog: { prims: square(0, 0, 0.5) } } })
  expect(crPrimsBBox(crArtPrims("dog", true)!)).toEqual([0, 0, 0.5, 0.5])
})

test("the generator gives the numbers that saved games count on", () => {
  const rnd = crRng(0)
  expect([rnd(), rnd(), rnd()]).toEqual([0.6270739405881613, 0.002735721180215478, 0.5274470399599522])
  expect(crRng(42)()).toBe(0.6011037519201636)
})

const [line, oval, poly] = crShapes([
  {
    kind: "line",
    pts: [
      [0, 0],
      [100, 0],
    ],
  },
  { kind: "oval", box: [50, 50, -50, -50] },
  ...square(0, 0, 100),
])

test.each([
  ["a line within half its width", line, 50, 1, 0, true],
  ["a line beyond it", line, 50, 1.1, 0, false],
  ["an oval within the margin", oval, 60, 0, 10, true],
  ["an oval's corner", oval, 45, 45, 10, false],
  ["a polygon beside its closing side", poly, -13, 50, 14, true],
  ["a polygon without a margin", poly, -1, 50, 0, false],
])("hitting %s", (_, shape, x, y, margin, hit) => {
  expect(crShapeHit(shape, x, y, margin)).toBe(hit)
})
