import { expect, test } from "vitest"
import { convertArt } from "../art/convert.ts"
import { eachCell } from "../grid.ts"
import { SL_THEMES, SL_TYPE_ORDER } from "../kinds.ts"
import { SL_ART, setArt } from "../pictures.ts"
import { idleEntity, type SlEntity } from "../run.ts"
import { slMakeWorld } from "../world.ts"
import { slNightLevel } from "./fireworks.ts"
import { slEff, slHash } from "./ground.ts"
import { slBuildStatics } from "./view.ts"

setArt(convertArt())

test("every dinosaur stands on its foot line, and no picture leaves its sprite", () => {
  const points = (prims: (typeof SL_ART.dino)[string]) =>
    prims.flatMap(shape => ("pts" in shape ? shape.pts : []))
  for (const key of SL_TYPE_ORDER)
    expect(Math.max(...points(SL_ART.dino[key]).map(([, y]) => y)), key).toBeCloseTo(0.95, 1)
  const things = Object.values(SL_ART.thing).map(({ prims }) => prims)
  const all = [...Object.values(SL_ART.dino), ...things, ...Object.values(SL_ART.ground).flat()]
  expect(all).toHaveLength(54)
  expect(
    all
      .flatMap(points)
      .flat()
      .filter(value => !(value >= -0.1 && value <= 1.1)),
  ).toEqual([])
})

test.each(SL_THEMES)("all that stands or lies in a %s world has a picture", theme => {
  const world = slMakeWorld(theme, 5, "P")
  const singles = world.g.join("").replace(/[^tpr#T]/g, "").length
  const depths = slBuildStatics(world, 10).map(({ y }) => y)
  expect(depths).toHaveLength(singles + (theme === "castle" || theme === "volcano" ? 1 : 0))
  expect(depths).toEqual(depths.toSorted((a, b) => a - b))
  for (const [kind] of world.deco) expect(SL_ART.ground[kind], kind).toHaveLength(3)
})

test("a keep is one picture, as tall as its block", () => {
  const keeps = (shape: "P" | "L") =>
    slBuildStatics(slMakeWorld("castle", 69, shape), 10).filter(({ name }) => name.startsWith("keep"))
  expect(keeps("P")).toEqual([{ name: "keep2", y: 9, x: 58.5, top: 60, w: 23, h: 30, extra: 0 }])
  expect(keeps("L")).toMatchObject([{ name: "keep1" }])
})

test.each([
  ["castle", "w"],
  ["nature", "c"],
  ["volcano", "l"],
] as const)("every bridge of a %s world lies over %s", (theme, letter) => {
  const under = new Set<string>()
  for (let seed = 1; seed <= 100; seed++) {
    const world = slMakeWorld(theme, seed, "P")
    eachCell(world.g, (x, y, cell) => cell === "b" && under.add(slEff(world, x, y)))
  }
  expect([...under]).toEqual([letter])
})

test("the cells' pattern", () => {
  expect([slHash(0, 0), slHash(1, 0), slHash(1, 1) % 5]).toEqual([0, 73856093, 4])
})

test("the darkest launcher decides the night", () => {
  const launcher = (st: SlEntity["st"], tm: number) => ({
    ...idleEntity({ t: "fireworks", x: 1, y: 1, d: 1 }, 0),
    st,
    tm,
  })
  expect(slNightLevel([launcher("stop", 0.4), launcher("ready", 0.25)])).toBe(0.5)
  expect(slNightLevel([launcher("stop", 9), launcher("burst", 0)])).toBe(1)
  expect(slNightLevel([launcher("stop", 9), launcher("idle", 0)])).toBe(0)
})
