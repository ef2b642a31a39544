import { expect, test } from "vitest"
import type { ItemKey, SlItem } from "./kinds.ts"
import { slCanPlace, slHit } from "./placing.ts"
import { slStartRun, slStep, slSummary, slSummaryThings } from "./run.ts"
import { type SlWorld, slMakeWorld } from "./world.ts"

/** Ground within a wall; row 5 may hold something else. */
function field(row5 = "#..........#"): SlWorld {
  const g = Array.from({ length: 18 }, (_, y): string => (y % 17 ? "#..........#" : "############"))
  return { ...slMakeWorld("castle", 1, "P"), g: g.with(5, row5) }
}

const item = (t: ItemKey, x: number, y = 5, d = 1): SlItem => ({ t, x, y, d })

function played(items: SlItem[], row5?: string) {
  const run = slStartRun(field(row5), items)
  while (!run.done) slStep(run)
  return run
}

const told = (items: SlItem[], row5?: string) =>
  played(items, row5)
    .events.map(({ tick, e, c }) => `${e}${c ? `(${c})` : ""} ${tick}`)
    .join(", ")

test.each<[string, SlItem[], string]>([
  ["nothing", [], "done 1"],
  ["a rocket", [item("rocket", 5, 9)], "ignite 22, launch 48, gone 116, done 116"],
  ["two rockets", [item("rocket", 5, 9), item("rocket", 8, 9)], "ignite 22, ignite 31, launch 48, launch 57"],
  [
    "a launcher",
    [item("fireworks", 5, 9)],
    "shoot 13, burst 33, shoot 78, burst 98, shoot 143, burst 163, done 208",
  ],
  ["two babies meet", [item("baby", 2, 1), item("baby", 8, 1, -1)], "poof 46, gone 70, gone 70, done 70"],
  ["a wall", [item("trex", 2)], "bonk(#) 157, done 157"],
  ["a stopped one is run into", [item("trex", 8), item("raptor", 2)], "bonk(#) 37, poof 76"],
  [
    "a waiting rocket blocks",
    [item("raptor", 2), item("rocket", 5)],
    "ignite 22, bonk(R) 23, launch 48, gone",
  ],
  ["a launcher doesn't", [item("raptor", 2), item("fireworks", 5)], "shoot 78, bonk(#) 93"],
])("%s", (_, items, events) => expect(told(items)).toContain(events))

test("shells burst at three places", () => {
  const bursts = played([item("fireworks", 5, 9)]).events.filter(({ e }) => e === "burst")
  expect(bursts.map(({ x, y }) => `${x!.toFixed(1)} ${y!.toFixed(1)}`)).toEqual([
    "3.7 5.5",
    "6.4 4.2",
    "4.6 2.9",
  ])
})

test.each([
  ["c", "fall", 28],
  ["w", "sink", 78],
  ["q", "sink", 133],
  ["l", "sink", 97],
])("%s swallows a walker", (c, e, steps) => {
  const [first, gone] = played([item("trex", 2)], `#....${c}${c}....#`).events
  expect([first.e, first.c, gone.e, gone.tick - first.tick]).toEqual([e, c, "gone", steps])
})

test.each<[string, SlItem[], string | undefined, object]>([
  ["the first ending counts", [item("trex", 8), item("raptor", 2)], undefined, { stopped: 1, cloud: 1 }],
  ["a flyer passes a walker", [item("ptero", 2), item("trex", 8, 5, -1)], undefined, { stopped: 1, flew: 1 }],
  ["flyers meet", [item("ptero", 2), item("ptero", 8, 5, -1)], undefined, { cloud: 2 }],
  [
    "one who sinks is out of reach",
    [item("baby", 3), item("plesio", 8, 5, -1)],
    "#...wwwww..#",
    { stopped: 1, sank: 1 },
  ],
  ["a bridge carries", [item("trex", 2)], "#...bb..cc.#", { fell: 1 }],
  [
    "things",
    [{ ...item("rocket", 2), r: "baby" }, item("rocket", 5), item("fireworks", 8)],
    undefined,
    { rockets: 2, riders: 1, fireworks: 1 },
  ],
])("the summary: %s", (_, items, row5, counts) => {
  const run = played(items, row5)
  const all = Object.entries({ ...slSummary(run), ...slSummaryThings(run) })
  expect(Object.fromEntries(all.filter(([, n]) => n))).toEqual(counts)
})

test("a swimmer stops at the shore, and at the edge of the world", () => {
  expect(told([item("plesio", 4)], "#...wwws...#")).toContain("bonk(s)")
  expect(told([item("plesio", 4, 5, -1)], "wwwwwwws...#")).toContain("bonk(#)")
})

test.each<[ItemKey, number, number, boolean]>([
  ["trex", 3, 5, false],
  ["trex", 4, 5, true],
  ["trex", 2, 6, true],
  ["baby", 9, 5, true],
  ["ptero", 2, 5, true],
  ["ptero", 6, 5, true],
  ["ptero", 0, 3, false],
  ["ptero", 3, 17, false],
  ["rocket", 6, 5, false],
  ["trex", 7, 5, false],
  ["plesio", 7, 5, true],
  ["plesio", 7, 6, false],
])("%s on %i, %i: %s", (key, x, y, may) => {
  expect(slCanPlace(field("#.....tw.b.#"), [item("trex", 2), item("baby", 10)], key, x, y, -1)).toBe(may)
})

test("a dragged item doesn't crowd itself", () => {
  expect(slCanPlace(field(), [item("trex", 2)], "trex", 3, 5, 0)).toBe(true)
})

test("a touch takes the foremost picture, and a flyer where it hovers", () => {
  const items = [item("trex", 2, 6), item("trex", 2, 5), item("ptero", 8, 5), item("trex", 5, 5)]
  const hits = [slHit(items, 2.5, 5.2), slHit(items, 2.5, 4), slHit(items, 8.5, 3), slHit(items, 5.5, 3)]
  expect(hits).toEqual([0, 1, 2, -1])
})
