import { expect, it } from "vitest"
import { Sheets } from "./dialog.ts"

it("keeps a decision under whatever is read above it", () => {
  const sheets = new Sheets<string>()
  sheets.open("bid", "decision")
  sheets.open("settings", "reading")
  sheets.open("rules", "reading")
  expect([sheets.shown, sheets.deciding]).toEqual(["rules", false])
  sheets.close()
  expect([sheets.shown, sheets.deciding]).toEqual(["bid", true])
  sheets.close()
  expect(sheets.shown).toBeUndefined()
})

it("lets what comes up while something is read wait beneath it", () => {
  for (const layer of ["decision", "sheet"] as const) {
    const sheets = new Sheets<string>()
    sheets.open("help", "reading")
    sheets.open("news", layer)
    expect(sheets.shown).toBe("help")
    sheets.close()
    expect([sheets.shown, sheets.deciding]).toEqual(["news", layer === "decision"])
    sheets.clear()
    expect(sheets.shown).toBeUndefined()
  }
})

it("gives a decision back from the table that it opened, closed or asked anew", () => {
  for (const leave of [(s: Sheets<string>) => s.close(), (s: Sheets<string>) => s.open("bid", "decision")]) {
    const sheets = new Sheets<string>()
    sheets.open("bid", "decision")
    sheets.open("table", "sheet")
    expect(sheets.shown).toBe("table")
    leave(sheets)
    expect(sheets.shown).toBe("bid")
  }
})
