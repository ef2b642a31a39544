import { expect, test } from "vitest"
import { completeWorlds, slSane } from "./stored.ts"

const at = { x: 3, y: 4, d: -1 }

test("stored items lose what they can't have", () => {
  const items = [
    { t: "trex", ...at, r: "baby" },
    { t: "rocket", ...at, r: "baby" },
    { t: "rocket", ...at, r: "constructor" },
    { t: "toString", ...at },
    { t: "trex", ...at, x: "3" },
    null,
  ]
  expect(slSane(items)).toEqual([
    { t: "trex", ...at },
    { t: "rocket", ...at, r: "baby" },
    { t: "rocket", ...at, r: "" },
  ])
})

test("what is no world is left out, and its neighbours stay", () => {
  const good = { name: "Ö 1", theme: "island", seed: 7, shape: "L", dinos: [], when: 5, thumb: "" }
  const wrong = [{ shape: "X" }, { theme: "random" }, { seed: "7" }, { gone: true }]
  const bad = [null, 3, ...wrong.map(fields => ({ ...good, ...fields }))]
  const sl = { cur: bad[2], saved: [...bad, good, { ...good, dinos: 4, thumb: "https://example.org/a.jpg" }] }
  completeWorlds(sl)
  expect(sl).toEqual({ cur: null, saved: [good, good] })
})
