import { sdMake } from "../src/sd/levels.ts"
import { expect, expectFits, openHub, type Page, test } from "./page.ts"

const press = (page: Page, name: string) => page.getByRole("button", { name }).tap()
const square = (page: Page, i: number) => page.locator(`#sdBoard [data-i="${i}"]`)
const colour = (page: Page, value: number) => page.locator(`#sdPalette [data-colour="${value}"]`)

const { puzzle, solution } = sdMake(4, "easy", 1)
const empty = [...puzzle.keys()].filter(i => !puzzle[i])
const wrongFor = (i: number) => (solution[i] % 4) + 1

async function paint(page: Page, i: number, value: number): Promise<void> {
  await square(page, i).tap()
  await colour(page, value).tap()
}

async function start(page: Page, sd: Record<string, unknown> = {}): Promise<void> {
  await openHub(page, { ui: "en", sd })
  await page.locator("#tileSd").tap()
  await press(page, "Start level")
}

test("a game is continued after a reload, solved, and followed by the next of its own size", async ({
  page,
}) => {
  await start(page)
  await paint(page, empty[0], solution[empty[0]])
  await page.reload()
  await page.locator("#tileSd").tap()
  await press(page, "9×9")
  await press(page, "Continue · 4×4 Easy #1")
  for (const i of empty.slice(1)) await paint(page, i, solution[i])
  await expect(page.locator("#winStars")).toHaveText("★★★")
  await expect(page.locator("#replayBtn")).toBeHidden()
  await page.locator("#againBtn").tap()
  await expect(page.locator("#sdTurn")).toHaveText("Level 2 · 4×4 · Easy")
  await page.locator("#sdHome").tap()
  await press(page, "4×4")
  await expect(page.locator("#sdSetup")).toContainText(/Solved: 1 · Best time: 0:\d\d/)
  await expect(page.getByRole("button", { name: "Continue" })).toHaveCount(0)
  await press(page, "Reset solved levels")
  await page.locator("#askDlg .no").tap()
  await expect(page.locator(".sdlevel")).toHaveText("1")
  await expect(page.getByRole("button", { name: "Reset solved levels" })).toHaveCount(0)
})

test("a new game asks before it takes the place of one that had got somewhere", async ({ page }) => {
  const grid = Object.assign([...puzzle], { [empty[0]]: solution[empty[0]] })
  const left = { size: 4, diff: "easy", level: 1, puzzle, solution, grid, notes: puzzle.map(() => 0) }
  const g = { ...left, random: false, mistakes: 0, hints: 0, moves: 8 }
  await openHub(page, { ui: "en", sd: { saved: { acc: 1000, g } } })
  await page.locator("#tileSd").tap()
  await press(page, "Start level")
  await page.goBack()
  await expect(page.locator("#askDlg")).toBeHidden()
  await expect(page.locator("#sdhome")).toBeVisible()
  for (const [answer, said] of [
    ["Continue", /^Welcome back!/],
    ["Start level", /^Tap a square/],
  ] as const) {
    await press(page, "Start level")
    await page.locator("#askDlg").getByRole("button", { name: answer }).tap()
    await expect(page.locator("#sdMsg")).toHaveText(said)
    await page.locator("#sdHome").tap()
  }
})

test("undo keeps the counts, a hint takes two presses, and hints give no best time", async ({ page }) => {
  const [first] = empty
  await start(page)
  await colour(page, wrongFor(first)).tap()
  await square(page, first).tap()
  await expect(page.locator("#sdBoard .bad")).toHaveAttribute("data-i", String(first))
  await colour(page, solution[first]).tap()
  await square(page, first).tap()
  await expect(page.locator("#sdBoard .bad")).toHaveCount(0)
  await press(page, "Undo")
  await press(page, "Undo")
  await colour(page, wrongFor(first)).tap()
  await expect(page.locator("#sdMsg")).toContainText("Tap squares to colour them.")
  await press(page, "Notes")
  await expect(page.locator("#sdMsg")).toBeEmpty()
  await colour(page, solution[first]).tap()
  await expect(page.locator("#sdMsg")).toContainText("Tap squares to take notes.")
  await square(page, first).tap()
  await expect(square(page, first)).toHaveAccessibleName(/empty, Notes: (red|blue|green|yellow)$/)
  await press(page, "Hint")
  await square(page, first).tap()
  await press(page, "Hint")
  await expect(page.locator("#sdStatus")).toHaveText(/Mistakes: 1\s+·\s+Hints: 0/)
  await page.keyboard.type("h".repeat(empty.length * 2 - 1))
  await expect(page.locator("#winText")).toContainText("Mistakes: 1 · Hints: 5")
  await expect(page.locator("#winStars")).toHaveText("★☆☆")
  await page.locator("#homeBtn").tap()
  await expect(page.locator("#sdSetup")).toContainText("Best time: –")
  // a level at random leaves the next one in line as it is
  await press(page, "Random level")
  await page.keyboard.type("h".repeat(32))
  await page.locator("#homeBtn").tap()
  await expect(page.locator(".sdlevel")).toHaveText("2")
})

test("the clock stands while the page is hidden, and heeds no date", async ({ page }) => {
  await page.clock.install({ time: 0 })
  await start(page)
  await page.clock.setSystemTime("2026-12-24")
  for (const hidden of [true, false]) {
    await page.evaluate(value => {
      Object.defineProperty(document, "hidden", { value, configurable: true })
      document.dispatchEvent(new Event("visibilitychange"))
    }, hidden)
    await page.clock.fastForward(hidden ? 600_000 : 60_000)
  }
  await expect(page.locator("#sdStatus")).toContainText("⏱ 1:")
})

test("the largest board fits, and its squares stay equal when one is full of notes", async ({ page }) => {
  await start(page, { size: 9, diff: "hard", marks: true })
  await square(page, sdMake(9, "hard", 1).puzzle.indexOf(0)).tap()
  await page.keyboard.type("n123456789")
  await expect(page.locator(".sdnotes i")).toHaveCount(9)
  const sides = await page
    .locator(".sdc")
    .evaluateAll(all => all.flatMap(one => [one.clientWidth, one.clientHeight]))
  expect(Math.max(...sides) - Math.min(...sides)).toBeLessThanOrEqual(1)
  await expectFits(page, ".sdc, .sdcolour, #sdMsg")
})
