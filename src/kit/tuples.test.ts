import { describe, expect, it } from "vitest"
import { cmp, combos, maxOf, pyRound, sortBy } from "./tuples.ts"

describe("tuples", () => {
  it("compares item by item, a shorter prefix first", () => {
    expect(cmp([1, 2], [1, 2, 0])).toBeLessThan(0)
    expect(cmp([2], [1, 9, 9])).toBeGreaterThan(0)
    expect(cmp([], [])).toBe(0)
    expect(cmp([1, [3, "b"]], [1, [3, "a"]])).toBeGreaterThan(0)
    expect(cmp(2, [2, 1])).toBeLessThan(0)
  })

  it("keeps the order of equals, also reversed", () => {
    expect(sortBy(["a", "b", "c"], () => 0, true)).toEqual(["a", "b", "c"])
    expect(sortBy([3, 1, 2], undefined, true)).toEqual([3, 2, 1])
    const equal = [[1], [2], [2]]
    expect(maxOf(equal)).toBe(equal[1])
  })

  it("lists combinations by position", () => {
    expect(combos([0, 1, 2, 3, 4], 3).map(c => c.join(""))).toEqual(
      "012 013 014 023 024 034 123 124 134 234".split(" "),
    )
    expect(combos([1, 2, 3, 4, 5], 5)).toHaveLength(1)
    expect(combos([1, 2, 3, 4], 5)).toEqual([])
    expect(combos([1], 0)).toEqual([[]])
  })

  it("rounds halves to the even number", () => {
    expect([0.5, 1.5, 2.5, -2.5, -3.5, 2.4, -0.6].map(pyRound)).toEqual([0, 2, 2, -2, -4, 2, -1])
  })
})
