import { expect, test } from "vitest"
import { range } from "../../kit/lists.ts"
import { crRng } from "../chance.ts"
import { samplePack, square } from "../fixture.testing.ts"
import { crColourGap, crCovered, crPrimsBBox } from "../geometry.ts"
import { crMerge } from "../packs.ts"
import { CR, type SpotDifference } from "../store.ts"
import {
  crBoxOverlap,
  crSpotApply,
  crSpotOk,
  crSpotParts,
  crSpotRegions,
  crVaryOne,
  SpotRound,
} from "./rules.ts"

crMerge("sample", samplePack())
const puzzle = CR.spots[0]
const parts = crSpotParts(CR.pics[0])
const roundOf = (diffs: unknown[], seed = 1) =>
  new SpotRound({ ...puzzle, diffs: diffs as SpotDifference[] }, seed)

test.each([
  [1, [1, 2, 3, 7, 8], false],
  [42, [0, 2, 3, 5, 7], true],
])("seed %d picks its differences and its side", (seed, picked, swap) => {
  const round = new SpotRound(puzzle, seed)
  expect(round.diffs).toEqual(picked.map(i => puzzle.diffs[i]))
  expect([round.left.length, round.right.length]).toEqual(swap ? [6, 11] : [11, 6])
})

test("a moved part is found in both places, and a tap on what lies above a part finds nothing", () => {
  const round = roundOf([
    { change: "hide", part: "b0" },
    { change: "move", part: "b7", dx: 0, dy: -200 },
  ])
  const [x0, y0] = crPrimsBBox(round.partsB.find(part => part.id === "b7")!.prims)
  const taps = [
    [140, 190],
    [163, 150],
    [165, 150],
    [60, 110],
    [500, 500],
    [x0 + 50, y0 + 50],
  ]
  expect(taps.map(([x, y]) => round.hit(x, y))).toEqual([0, 0, null, null, 1, 1])
})

test("an added thing lies above all, and crowded rings run out of tries", () => {
  const round = roundOf([
    { change: "hide", part: "b1" },
    { change: "add", name: "dot", prims: square(280, 130, 40) },
  ])
  expect([round.hit(300, 150), round.hit(255, 195), round.outOfTries]).toEqual([1, 0, true])
  expect(crBoxOverlap([0, 0, 10, 10], [5, 0, 100, 100])).toBe(0.5)
})

test("the ring goes round what can be seen", () => {
  const cover = { id: "cover", fillable: false, prims: square(298, 0, 300) }
  const [region] = crSpotRegions([...parts, cover], [{ change: "hide", part: "b1" }])
  expect(region.seen).toEqual([250, 100, 298, 196])
  expect(crCovered(region.occ, 320, 150)).toBe(true)
})

test("changes to one part: a colour joins a move, a later size replaces the move, hiding wins", () => {
  const changed = crSpotApply(parts, [
    { change: "move", part: "b1", dx: 99, dy: 0 },
    { change: "colour", part: "b1", to: "#000000" },
    { change: "scale", part: "b1", factor: 2 },
    { change: "hide", part: "b0" },
    { change: "colour", part: "b0", to: "#000000" },
  ])
  expect([changed[0].id, changed[0].hint, crPrimsBBox(changed[0].prims)]).toEqual([
    "b1",
    "#000000",
    [200, 50, 400, 250],
  ])
  expect(parts[1].hint).toBe("#43a047")
})

test("a re-rolled difference can be seen and stays in the picture", () => {
  for (const seed of range(0, 100)) {
    const vary = <T extends SpotDifference>(diff: T) => crVaryOne(crRng(seed), diff, parts[0], 1000, 700) as T
    expect(
      crColourGap(vary({ change: "colour", part: "b0", to: "#000000" }).to, "#43a047"),
    ).toBeGreaterThanOrEqual(130)
    const { dx } = vary({ change: "move", part: "b0", dx: 5, dy: 0 })
    expect(dx >= 60 && dx <= 220).toBe(true)
  }
})

test("differences that can't be shown are dropped, and a puzzle of nothing else isn't offered", () => {
  const broken = [
    null,
    { change: "hide", part: "gone" },
    { change: "move", part: "b1" },
    { change: "spin", part: "b2" },
  ]
  const round = roundOf([...broken, { change: "hide", part: "b3" }])
  expect([round.count, round.hit(700, 150)]).toEqual([1, 0])
  expect([crSpotOk(round.spot), crSpotOk(roundOf(broken).spot)]).toEqual([true, false])
})

test.each([
  [3, 0, false, 3],
  [0, 2, false, 2],
  [8, 0, false, 2],
  [9, 0, false, 1],
  [0, 0, true, 1],
])("%d misses, %d hints, answer %s: %d stars", (misses, hints, answer, stars) =>
  expect(SpotRound.stars(misses, hints, answer)).toBe(stars),
)
