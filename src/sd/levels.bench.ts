import { bench, describe } from "vitest"
import { sdMake } from "./levels.ts"

describe("Colour Sudoku", () => {
  bench("making the hardest level, 9 × 9 number 13571", () => {
    sdMake(9, "hard", 13571)
  })
})
