import { expect, test } from "vitest"
import { held, namedFigure } from "../kit/figures.ts"
import { withSigns } from "../shell/signs.ts"
import { dieSvg } from "./die.ts"
import { helpText } from "./help.ts"
import { totalsLine } from "./line.ts"
import { ranking } from "./seats.ts"
import { countWin, storedWins, type Wins } from "./wins.ts"

const bold = (text: string) =>
  [...withSigns(text).text.matchAll(/<b [^>]*>(.*?)<\/b>/g)].map(found => found[1])

test("a history line breaks only between its names, and only the figures are bold", () => {
  const line = totalsLine({ steps: 12, names: ["AI 1", "<b>, 2"], totals: [0, -3] })
  expect(line.split(" ")).toHaveLength(4)
  expect(bold(line)).toEqual(["0", "-3"])
  expect(withSigns(line).text).toContain("&lt;b&gt;")
  expect(bold(`${namedFigure("Åsa", "$90,000")}, ${namedFigure("Bo", "80 000 $")}\nnext`)).toEqual([
    "$90,000",
    "80\u00a0000\u00a0$",
  ])
})

test("no line breaks between a name and its number, a number and its unit, or within a range", () => {
  const seen = (text: string) => held(text).replaceAll("\u00a0", "_").replaceAll("\u2060", "|")
  for (const [text, kept] of [
    ["Побеждает Игрок 1!", "Побеждает Игрок_1!"],
    ["Timer (60 s)", "Timer (60_s)"],
    ["Försök 3 / 10", "Försök_3_/_10"],
    ["Två har korten 1–40, tre 1–50", "Två har korten_1–|40, tre_1–|50"],
    ["Take both (row 2)", "Take both (row_2)"],
    ["Red - Green – Blue", "Red_- Green_– Blue"],
    // these may be wider than where they stand
    ["Побеждает Компьютер 2", "Побеждает Компьютер 2"],
    ["You have 3 cards: 4 5 6 7", "You have 3 cards: 4 5 6 7"],
  ])
    expect(seen(text)).toBe(kept)
})

test("a summary of the wrong shape names nobody", () => {
  for (const summary of [{}, { names: ["A"], totals: ["x"] }, { names: "A", totals: [1] }])
    expect(totalsLine(summary)).toBe("0 • ")
})

test("wins are counted under any name, and survive storage", () => {
  const wins: Wins = {}
  for (const name of ["__proto__", "toString", "__proto__"]) countWin(wins, name)
  expect(Object.entries(storedWins(JSON.parse(JSON.stringify({ ...wins, broken: "x" }))))).toEqual([
    ["__proto__", 2],
    ["toString", 1],
  ])
})

test("equal totals keep the order of the seats", () => {
  expect(ranking([3, 7, 3, 7])).toEqual([1, 3, 0, 2])
  expect(ranking([3, 7, 3, 7], "lowest")).toEqual([0, 2, 1, 3])
})

test("a heading ends the text before it", () => {
  expect(helpText("## Goal\nWin.\n\n  Or not ## 1\n\n## End\nStop.").text).toBe(
    '<h3 class="ntsh">Goal</h3><div class="tktext">Win.\n\n  Or not ## 1</div>' +
      '<h3 class="ntsh">End</h3><div class="tktext">Stop.</div>',
  )
})

test("a die shows as many pips as it is worth, and writes what has no pips", () => {
  const pips = (value: number) => new Set(dieSvg(value).text.match(/<circle[^>]*>/g)).size
  expect([0, 1, 2, 3, 4, 5, 6, 12].map(pips)).toEqual([0, 1, 2, 3, 4, 5, 6, 0])
  expect(dieSvg(12).text).toContain(">12</text>")
})
