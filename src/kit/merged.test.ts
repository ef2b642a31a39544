import { expect, test } from "vitest"
import { merged } from "./merged.ts"

const [a, b, c, d] = ["a", "b", "c", "d"].map(name => ({ name, items: [{ x: 1 }] }))

test.each([
  // [what happened, base, mine, theirs, joined]
  ["nothing", { n: 1 }, { n: 1 }, { n: 1 }, { n: 1 }],
  ["each changed a field of its own", { x: 1, y: 1 }, { x: 2, y: 1 }, { x: 1, y: 2 }, { x: 2, y: 2 }],
  ["both changed the same", { x: 1 }, { x: 2 }, { x: 3 }, { x: 2 }],
  ["each added a field", {}, { x: 1 }, { y: 1 }, { x: 1, y: 1 }],
  ["deep inside", { s: { x: 1 } }, { s: { x: 1, mine: 1 } }, { s: { x: 2 } }, { s: { x: 2, mine: 1 } }],
  ["I deleted, they deleted another", { x: 1, y: 1, z: 1 }, { x: 1, z: 1 }, { y: 1, z: 1 }, { z: 1 }],
  ["one deleted what the other changed", { x: 1, y: 1 }, { y: 2 }, { x: 2 }, { x: 2, y: 2 }],
  ["I emptied what they filled anew", { game: a }, { game: null }, { game: b }, { game: b }],
  ["plain lists are never mixed", { l: [1, 2] }, { l: [3, 2] }, { l: [1, 4] }, { l: [3, 2] }],
  ["they added, I hold the old list", [a, b], [a, b], [c, a, b], [c, a, b]],
  ["both added in front", [a], [c, a], [d, a], [c, d, a]],
  ["both added at the end", [a], [a, c], [a, d], [a, c, d]],
  ["I took out, they added", [a, b], [b], [c, a, b], [c, b]],
  ["they took out, I added", [a, b], [c, a, b], [b], [c, b]],
  ["the first items of both", undefined, [a], [b], [a, b]],
])("%s", (_, base, mine, theirs, joined) => {
  expect(merged(base, mine, structuredClone(theirs))).toEqual(joined)
})

test("what is on show keeps its own object", () => {
  const mine = [a, b]
  expect((merged([a, b], mine, structuredClone([c, a, b])) as object[])[1]).toBe(a)
})
