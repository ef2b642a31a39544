import { expect, it } from "vitest"
import { fillFormats } from "./texts.ts"

it("fills numbers with their formats and leaves what it has no value for", () => {
  for (const [text, n, filled] of [
    ["{n:+d}", 3, "+3"],
    ["{n:+d}", -2, "-2"],
    ["{n:+d}", 0, "+0"],
    ["{n:d}", -2.7, "-2"],
    ["{n:.1f}", 2, "2.0"],
    ["{n:x} {n}", "a", "a a"],
    ["{who} {constructor}", 1, "{who} {constructor}"],
  ] as const)
    expect(fillFormats(text, { n })).toBe(filled)
})
