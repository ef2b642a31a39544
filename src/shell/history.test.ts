import { expect, test } from "vitest"
import { whenText } from "./history.ts"
import { S } from "./settings.ts"

test.each([
  ["sv", "2026-12-27 23:45"],
  ["en", "27/12/2026 23:45"],
  ["ru", "27.12.2026 23:45"],
] as const)("dates follow the menu's language (%s), not the browser's", (ui, text) => {
  S.ui = ui
  expect(whenText("2026-12-27T23:45")).toBe(text)
  expect(whenText("never")).toBe("")
})
