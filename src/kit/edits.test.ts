import { expect, test } from "vitest"
import { edited, editOf } from "./edits.ts"
import { seeded } from "./random.ts"

test("an edit leads from any text to any other, and tells no more than what has changed", () => {
  expect(editOf('{"a":[1,2],"b":3}', '{"a":[0,1,2],"b":3}')).toEqual({ start: 6, end: 11, middle: "0," })
  const chance = seeded(1)
  const word = () =>
    Array.from({ length: chance.next() * 7 }, () => "ab"[Math.floor(chance.next() * 2)]).join("")
  for (let i = 0; i < 5000; i++) {
    const [before, after] = [word(), word()]
    expect(edited(before, editOf(before, after))).toBe(after)
  }
})
