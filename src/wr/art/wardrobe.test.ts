import { expect, test } from "vitest"
import { categoryOfItem, wrSlotsOf, wrZoneOf } from "../data.ts"
import { openWardrobe } from "../fixture.testing.ts"
import { wrHitPrim } from "../hit.ts"
import { pointsOf, WR_H, WR_W, wrBBox, wrWornPrims } from "../place.ts"

const { animals, items, categories } = openWardrobe()

test("everything has a name of its own in three languages, and every slot a zone", () => {
  for (const all of [Object.values(animals), Object.values(items), categories])
    for (const language of ["sv", "en", "ru"] as const)
      expect(new Set(all.map(({ name }) => name[language]).filter(Boolean)).size).toBe(all.length)
  expect(categories.filter(({ slot }) => !wrZoneOf(slot))).toEqual([])
})

test("every thing touches every animal and stays on the stage", () => {
  const faults: string[] = []
  for (const [key, { body }] of Object.entries(animals))
    for (const item of Object.keys(items))
      for (const slot of wrSlotsOf(categoryOfItem(item)!)) {
        const prims = wrWornPrims(key, slot, item)
        const [x0, y0, x1, y1] = wrBBox(prims)
        if (x0 < 0 || y0 < 0 || x1 > WR_W || y1 > WR_H) faults.push(`${item} of ${key} leaves the stage`)
        if (!prims.flatMap(pointsOf).some(([x, y]) => body.some(part => wrHitPrim(part, x, y, 0))))
          faults.push(`${item} of ${key} floats`)
      }
  expect(faults).toEqual([])
})
