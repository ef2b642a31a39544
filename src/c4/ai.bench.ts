import { bench, describe } from "vitest"
import { c4AiColumn } from "./ai.ts"
import { c4BoardAfter } from "./rules.ts"

describe("Connect Four", () => {
  const board = c4BoardAfter([4, 2, 3, 3, 5])
  bench("a hard move after the columns 42335", () => {
    c4AiColumn(board, "hard")
  })
})
