import { expect, expectFits, openHub, type Page, test } from "./page.ts"

const press = (page: Page, name: string) => page.getByRole("button", { name }).locator("visible=true").tap()
const hole = (page: Page, side: string, i: number) =>
  page.locator(`#tkBoard [data-side=${side}][data-i="${i}"]`)
const stored = (page: Page, key: string) =>
  page.evaluate(key => JSON.parse(localStorage.getItem(key) ?? "null"), key)

async function lay(page: Page, ...dice: number[]): Promise<void> {
  for (const die of dice) await page.locator(`#tkBoard [data-v="${die}"]`).first().tap()
}

/** Starts a game whose dice all show the same face of their six. */
async function start(page: Page, mode: string, face: number): Promise<void> {
  await page.clock.install()
  await page.addInitScript(face => (Math.random = () => (face + 0.5) / 6), face)
  await openHub(page, { ui: "en", tk: { mode } })
  await page.locator("#tileTk").tap()
  await press(page, "Start")
  await expect(page.locator("#tkMsg")).toContainText("Tap Start")
  await press(page, "▶ Start")
}

test("a perfect game goes to the win card, the replay and the Hall of Fame", async ({ page }) => {
  await start(page, "stopwatch", 0)
  await expectFits(page, ".tkhole, .tkdie")
  await lay(page, 2, 2, 1, 3, 2, 1, 1, 1, 1, 2, 1, 1, 2, 3)
  await expect(page.locator("#tkBoard .tkeq.ok")).toHaveCount(4)
  await press(page, "Stop")
  await expect(page.locator("#winText")).toHaveText(
    /^23 points\s+Best .* 23 points.\s+Rank\s1 in the list \(Stopwatch\)/,
  )
  await page.locator("#replayBtn").tap()
  await expect(page.locator("#rTitle")).toHaveText("Tickrace 0/14")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rBoard .fresh")).toHaveText("2")
  await page.locator("#rClose").tap()
  await page.locator("#homeBtn").tap()
  await page.locator("#tkSetup").getByRole("button", { name: "Hall of Fame" }).tap()
  await page.locator("#tkDlg .histrow").tap()
  await expect(page.locator("#tkDlg .tkeq.ok")).toHaveCount(4)
  expect(await stored(page, "pn_replays")).toHaveLength(1)
})

test("a pause hides the board and holds the countdown, which then ends the game", async ({ page }) => {
  await start(page, "countdown", 0)
  await page.clock.fastForward(15_000)
  await press(page, "Pause")
  await page.clock.fastForward(90_000)
  await expect(page.locator(".tkcover")).toBeVisible()
  await press(page, "Resume")
  await page.clock.runFor(300)
  // read at once: a clock that was set back would run down to it
  expect(await page.locator("#tkTurn").textContent()).toMatch(/00:[1-4]/)
  // the phone lay aside when the time was up
  await page.clock.fastForward(600_000)
  await expect(page.locator("#winText")).toContainText("-23 points")
  expect(await stored(page, "pn_tk_hof")).toMatchObject({ countdown: [{ time: 60 }] })
  await expect(page.locator("#replayBtn")).toBeHidden()
})

test("keys place dice, a 1 waits for its second digit, and no flash outlasts the game", async ({ page }) => {
  await start(page, "timeless", 4)
  await page.clock.pauseAt(Date.now() + 600_000)
  await page.keyboard.type("1")
  await page.clock.runFor(690)
  await expect(hole(page, "top", 0)).toHaveText("1…")
  await page.keyboard.type("01901")
  await page.clock.runFor(700)
  await expect(page.locator("#tkBoard .tktop .tkhole")).toHaveText(["10", "1", "", ""])
  await page.keyboard.type("L9")
  for (const key of ["ArrowLeft", "Backspace"]) await page.keyboard.press(key)
  await expect(hole(page, "left", 0)).toHaveText("")
  await page.keyboard.type("3")
  await expect(hole(page, "left", 0)).toHaveClass(/err/)
  await press(page, "Stop")
  await expect(page.locator("#tkBoard .err")).toHaveCount(0)
})

test("leaving saves a replay and never a result", async ({ page }) => {
  await start(page, "timeless", 0)
  await lay(page, 1, 2)
  for (const _ of ["select", "take back"]) await hole(page, "top", 0).tap()
  await page.locator("#tkHome").tap()
  await expect(page.locator("#tkhome")).toBeVisible()
  expect(await stored(page, "pn_replays")).toMatchObject([
    { title: "Tickrace · Timeless ...", summary: { steps: 3 } },
  ])
  expect(await stored(page, "pn_tk_hof")).toBeNull()
})
