import { expect, test } from "vitest"
import type { Animal, WrPrim } from "./data.ts"
import { openWardrobe } from "./fixture.testing.ts"
import { wrHitPrim, wrWornAt } from "./hit.ts"
import { pointsOf, wrAnchor, wrBBox, wrLayers, wrPlace } from "./place.ts"

const { animals, slots } = openWardrobe()

const line: WrPrim = {
  kind: "line",
  pts: [
    [1, 0],
    [101, 0],
    [101, 100],
  ],
  w: 2,
}
const oval: WrPrim = { kind: "oval", box: [0, 0, 40, 20], fill: "#fff" }

test("right is the mirror image of left, the turn included", () => {
  const animal: Animal = { ...animals.bear, anchors: { hand_l: [250, 300, 80, 15], hand_r: [1, 1, 1] } }
  const right = wrAnchor(animal, "hand_r")!
  expect(right).toEqual([350, 300, 80, -15])
  const [x, y] = pointsOf(wrPlace([line], ...right, true)[0])[0]
  expect(x).toBeCloseTo(350 - 80 * Math.cos(Math.PI / 12))
  expect(y).toBeCloseTo(300 + 80 * Math.sin(Math.PI / 12))
  expect(wrAnchor(animal, "ring_l")).toBeUndefined()
})

test("an oval stays one until it is turned", () => {
  expect(wrPlace([oval], 100, 0, 2, 0, true)).toEqual([{ ...oval, box: [20, 0, 100, 40] }])
  const turned = wrPlace([oval], 0, 0, 1, 90)
  expect(turned).toMatchObject([{ kind: "poly", pts: { length: 24 }, w: 3, fill: "#fff" }])
  expect(wrBBox(turned)).toEqual([-20, 0, 0, 40].map(n => expect.closeTo(n)))
  expect(wrBBox([])).toEqual([0, 0, 1, 1])
})

test("layers go by z, then by name, and the back lies behind the body whatever its z", () => {
  slots.back[0] = 999
  const outfit = { top: "jumper", shoe_r: "wellie", back: "angel-wings", shoe_l: "wellie", bottom: "jeans" }
  expect(
    wrLayers("fox", outfit)
      .map(([name]) => name)
      .join(" "),
  ).toBe("animal_back back animal shoe_l shoe_r bottom top")
})

test.each<[string, WrPrim, number, number, boolean]>([
  ["near a line", line, 50, 3, true],
  ["further from it", line, 50, 5, false],
  ["between a line's ends", line, 51, 50, false],
  ["on the closing edge", { ...line, kind: "poly" }, 51, 50, true],
  ["in an unfilled shape", { ...line, kind: "poly" }, 80, 20, false],
  ["in a filled shape", { ...line, kind: "poly", fill: "#fff" }, 80, 20, true],
  ["just outside an oval", oval, 42, 10, true],
  ["in an unfilled oval", { ...oval, fill: null }, 20, 10, false],
])("a tap %s", (_, prim, x, y, hit) => expect(wrHitPrim(prim, x, y, 8)).toBe(hit))

test("a tap finds the topmost worn thing, and wings through the body", () => {
  const outfit = { back: "ladybird-wings", waist: "belt", bottom: "jeans" }
  const view = { k: 0.5, ox: 20, oy: 4, layers: wrLayers("bear", outfit) }
  const at = (x: number, y: number) => wrWornAt(view, outfit, 20 + x / 2, 4 + y / 2)
  expect([at(250, 590), at(250, 700), at(240, 450), at(300, 250)]).toEqual(["waist", "bottom", "back", ""])
})
