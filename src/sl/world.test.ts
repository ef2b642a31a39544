import { createHash } from "node:crypto"
import { expect, test } from "vitest"
import { SlRng } from "./grid.ts"
import { SL_THEMES } from "./kinds.ts"
import { slCell, slMakeWorld } from "./world.ts"

const rows = (text: string) => text.trim().split(/\s+/)

test("the generator's first draws", () => {
  const rng = new SlRng(1)
  expect([rng.ri(100), rng.ri(100), rng.ri(100)]).toEqual([62, 0, 52])
})

test("a castle with both gates in one row, and a rock in one of them", () => {
  const world = slMakeWorld("castle", 69, "P")
  expect(world.g).toEqual(
    rows(`tttttttttttt t..........t t..t.......t t..wwwwwwwwt t..wT####Twt t..w#....#wt
          t..w#....#wt t..w#.KK.#wt t..w#.KK.#wt t..w#....#wt t..b.....rbt t..wT####Twt
          t..wwwwwwwwt t..........t t..........t t.t.....r..t t....t.....t tttttttttttt`),
  )
  expect(world.deco).toHaveLength(47)
  expect(slMakeWorld("castle", 69 + 2 ** 31, "P")).toEqual(world)
  expect([slCell(world, -1, 3), slCell(world, 3, 18), slCell(world, 3, 10)]).toEqual(["#", "#", "b"])
})

test("an island with its pond", () => {
  const world = slMakeWorld("island", 42, "L")
  expect(world.g).toEqual(
    rows(`wwwwwwwwwwwwwwwwww wwwwwwwssssswwwwww wwwwwws.p...swwwww wwwwwsp..p.pswwwww
          wwwwwsrpp..pswwwww wwwwsp.....pswwwww wwwwsp..r.p.swwwww wwwwsww...p.swwwww
          wwwws.p....swwwwww wwwwwsssssswwwwwww wwwwwwwwwwwwwwwwww wwwwwwwwwwwwwwwwww`),
  )
  expect(world.deco).toHaveLength(70)
})

test("the worlds that children have saved stay the same", () => {
  const prints = SL_THEMES.map(theme => {
    const hash = createHash("sha256")
    for (const shape of ["P", "L"] as const)
      for (let seed = 1; seed <= 100; seed++) hash.update(JSON.stringify(slMakeWorld(theme, seed, shape)))
    return `${theme} ${hash.digest("hex").slice(0, 12)}`
  })
  expect(prints).toMatchInlineSnapshot(`
    [
      "castle 4a004b4f932c",
      "nature c83b7a0ce73f",
      "island f032d28294bc",
      "volcano f9e2db383ad4",
      "desert c4cc27d70c26",
    ]
  `)
})
