import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

const press = (page: Page, name: string) => page.locator("#mmBtns").getByRole("button", { name }).tap()
const replays = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem("pn_replays") ?? "[]"))

async function pick(page: Page, ...colours: number[]): Promise<void> {
  for (const colour of colours) await page.locator(`#mmPalette [data-colour="${colour}"]`).tap()
}

async function guess(page: Page, ...colours: number[]): Promise<void> {
  await pick(page, ...colours)
  await press(page, "Submit")
}

/** Starts a game whose secret is all red. */
async function start(page: Page, mm: Record<string, unknown>): Promise<void> {
  await fastClock(page)
  await page.addInitScript(() => (Math.random = () => 0))
  await openHub(page, { ui: "en", mm })
  await page.locator("#tileMm").tap()
  await page.getByRole("button", { name: "Start game" }).tap()
}

test("the last attempt can win, and the game is counted, saved once and replayed", async ({ page }) => {
  await start(page, { len: 3, tries: 6, timed: true })
  await pick(page, 1, 1, 1, 2)
  await page.keyboard.press("Backspace")
  await page.keyboard.press("Enter")
  await expect(page.locator("#mmGuess .empty")).toHaveCount(1)
  await press(page, "Clear")
  for (const colour of [1, 2, 3, 4, 5, 0]) await guess(page, 0, 0, colour)
  await expect(page.locator("#winText")).toHaveText(/^You cracked the code in\s6 attempts!\s+Time: \d+\ss$/)
  await page.locator("#replayBtn").tap()
  await expect(page.locator("#rTitle")).toHaveText("Mastermind 0/6")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toHaveText("Guess 1: 2 black, 0 white. Still possible: 15 codes.")
  await page.locator("#rClose").tap()
  await page.locator("#homeBtn").tap()
  await expect(page.locator("#mmSetup")).toContainText("Wins: 1   Losses: 0")
  expect(await replays(page)).toMatchObject([{ title: "Mastermind · 3/6", summary: { tries: 6, won: true } }])
})

test("a lost game shows its code; one that is left is saved but not counted", async ({ page }) => {
  await start(page, { len: 3, tries: 6 })
  for (let n = 0; n < 6; n++) await guess(page, 1, 1, 1)
  await expect(page.locator("#winText")).toContainText("Red - Red - Red")
  // the next code is red, red, green: its colours in other places don't win
  await page.evaluate(() => {
    const draws = [0, 0, 0.2]
    Math.random = () => draws.shift() ?? 0
  })
  await page.locator("#againBtn").tap()
  await expect(page.locator("#mmSecret .hid")).toHaveCount(3)
  for (let n = 0; n < 2; n++) await guess(page, 1, 0, 0)
  await press(page, "New game")
  await page.getByRole("button", { name: "Keep" }).tap()
  await page.locator("#mmHome").tap()
  await expect(page.locator("#mmSetup")).toContainText("Losses: 1   (1 played)")
  expect(await replays(page)).toMatchObject([{ title: "Mastermind · 3/6 ..." }, { summary: { won: false } }])
})

test("on a phone the replay's longest words are in sight", async ({ page }) => {
  await start(page, { len: 4, tries: 6 })
  for (let n = 0; n < 6; n++) await guess(page, 1, 0, 2, n && 1)
  await page.locator("#replayBtn").tap()
  for (let n = 0; n < 6; n++) await page.locator("#rNext").tap()
  const words = page.locator("#rCaption")
  await expect(words).toContainText("Red - Red - Red - Red")
  expect(await words.evaluate(box => box.scrollHeight - box.clientHeight)).toBe(0)
  await expect(page.locator("#rBoard .mmline").last()).toBeInViewport({ ratio: 1 })
})

test("a list of guesses that scrolls leaves a long caption its room", async ({ page }) => {
  const guesses = Array(15).fill([0, 4, 8, 9, 2, 5])
  const data = { len: 6, colors: 12, tries: 15, secret: [0, 4, 7, 11, 2, 9], guesses, over: true }
  await page.addInitScript(entry => localStorage.setItem("pn_replays", JSON.stringify([entry])), {
    game: "mm",
    when: new Date().toISOString(),
    title: "Mastermind",
    summary: {},
    data,
  })
  await openHub(page, { ui: "en" })
  await page.locator("#hubHist").tap()
  await page.locator(".histrow").tap()
  for (let n = 0; n < guesses.length; n++) await page.locator("#rNext").tap()
  const words = page.locator("#rCaption")
  await expect(words).toContainText("Out of guesses")
  expect(await words.evaluate(box => box.scrollHeight - box.clientHeight)).toBe(0)
  await expect(page.locator("#rBoard .mmline").last()).toBeInViewport({ ratio: 1 })
})

test("the largest game fits, and the pad's marks reach the palette", async ({ page }) => {
  await start(page, { len: 6, colors: 12, tries: 15, timed: true, nums: true })
  await expectFits(page, "#mmPalette button, #mmBtns button")
  await page.locator("#mmPadBtn").tap()
  const pad = page.locator("#mmDlg")
  for (const name of ["Red ?", "Black ?", "Black ✓", "P6 White"])
    await pad.getByRole("button", { name }).tap()
  await expect(pad.locator(".off")).toHaveCount(1)
  await pad.getByRole("button", { name: "Close" }).tap()
  await expect(page.locator("#mmPalette .in")).toHaveText("1")
  await expect(page.locator("#mmPalette .out")).toHaveText("12")
  await press(page, "Solver pad")
  await pad.getByRole("button", { name: "Clear pad" }).tap()
  await expect(pad.locator(".off, .st1, .st2")).toHaveCount(0)
})
