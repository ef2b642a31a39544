import { expect, it } from "vitest"
import { Sheets } from "./dialog.ts"

it("keeps a decision under whatever is read above it", () => {
  const sheets = new Sheets<string>()
  sheets.open("bid", true)
  sheets.open("settings", false)
  sheets.open("rules", false)
  expect([sheets.shown, sheets.deciding]).toEqual(["rules", false])
  sheets.close()
  expect([sheets.shown, sheets.deciding]).toEqual(["bid", true])
  sheets.close()
  expect(sheets.shown).toBeNull()
})

it("lets a decision that comes up while something is read wait beneath it", () => {
  const sheets = new Sheets<string>()
  sheets.open("help", false)
  sheets.open("bid", true)
  expect(sheets.shown).toBe("help")
  sheets.close()
  expect(sheets.deciding).toBe(true)
  sheets.clear()
  expect(sheets.shown).toBeNull()
})
