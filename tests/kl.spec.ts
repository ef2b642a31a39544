import { expect, openHub, type Page, SIZES, test } from "./page.ts"

const settings = (more: Record<string, unknown> = {}) => ({ ui: "en", kl: { delay: 250, ...more } })

async function openGame(page: Page, more: Record<string, unknown> = {}): Promise<void> {
  await openHub(page, settings(more))
  await page.locator("#tileKl").tap()
  await page.getByRole("button", { name: "New game" }).tap()
  await expect(page.locator("#klTurn")).toContainText("pick tiles")
}

const laid = (page: Page) => page.locator("#klBody .laid")
const hint = (page: Page) => page.locator("#klTurn")

/** One turn of a person: the first patch into the first free column. */
async function turn(page: Page): Promise<void> {
  await page.locator("#klBody button[data-cell]").first().tap()
  await page.locator("#klBody .klcol.open").first().tap()
}

test("a family plays from the hub to the result and steps through the replay", async ({ page }) => {
  test.slow()
  await openGame(page, { types: ["human", "human", "computer", "computer"], warn_last: false })
  const result = page.locator("#klDlg .klresult")
  for (let turns = 0; turns < 60 && (await hint(page).textContent()) !== "The game is over"; turns++)
    await turn(page)
  await expect(result).toBeVisible()
  await expect(result.locator("tbody tr")).toHaveCount(2)

  await page.getByRole("button", { name: "▶ Replay" }).tap()
  await expect(page.locator("#rCaption")).toContainText("Every stove is empty.")
  await expect(page.locator("#rBoard .laid")).toHaveCount(0)
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("Player 1:")
  await page.locator("#rClose").tap()

  await page.locator("#klHome").tap()
  await expect(page.getByRole("button", { name: /^Continue/ })).toHaveCount(0)
  await page.getByRole("button", { name: "Statistics" }).tap()
  await expect(page.locator("#klDlg")).toContainText("Games played: 1")
})

test("a game that was left goes on where it was, and its moves can still be taken back", async ({ page }) => {
  await openGame(page)
  await turn(page)
  await expect(hint(page)).toContainText("Player 1: pick tiles")
  const table = await page.locator("#klBody").innerHTML()
  await page.reload()
  await page.locator("#tileKl").tap()
  await page.getByRole("button", { name: "Continue (turn 2)" }).tap()
  await expect(hint(page)).toContainText("Player 1: pick tiles")
  expect(await page.locator("#klBody").innerHTML()).toBe(table)
  await page.locator("#klUndo").tap()
  await expect(laid(page)).toHaveCount(0)
  await expect(page.locator("#klUndo")).toBeDisabled()
})

test("a saved game that can't be rebuilt is not offered", async ({ page }) => {
  await openGame(page)
  await page.locator("#klHome").tap()
  await expect(page.getByRole("button", { name: "Continue (turn 1)" })).toBeVisible()
  await page.evaluate(() => {
    const saved = JSON.parse(localStorage.getItem("pn_kl_save")!)
    saved.acts = [["take", 999, 0]]
    localStorage.setItem("pn_kl_save", JSON.stringify(saved))
  })
  await page.reload()
  await page.locator("#tileKl").tap()
  await expect(page.getByRole("button", { name: "New game" })).toBeVisible()
  await expect(page.getByRole("button", { name: /^Continue/ })).toHaveCount(0)
  expect(await page.evaluate(() => localStorage.getItem("pn_kl_save"))).toBeNull()
})

test("a stranger's replay of a wrong shape opens nothing", async ({ page }) => {
  await openGame(page)
  const saved = await page.evaluate(() => JSON.parse(localStorage.getItem("pn_kl_save")!))
  const entry = (title: string, data: unknown) => ({
    game: "kl",
    when: "2025-01-01T10:00:00.000Z",
    title,
    summary: { steps: 0, names: [], totals: [] },
    data,
  })
  const replays = [
    entry("sound", saved),
    entry("look", { ...saved, settings: { ...saved.settings, look: '"><img src=x>' } }),
    entry("tiles", { ...saved, rng: [["s", [99]]] }),
    entry("empty", {}),
  ]
  await page.evaluate(list => localStorage.setItem("pn_replays", JSON.stringify(list)), replays)
  await page.reload()
  const stepper = page.locator("#replay")
  for (const title of ["look", "tiles", "empty"]) {
    await page.locator("#hubHist").tap()
    await page.locator(".histrow", { hasText: title }).tap()
    await expect(stepper).toBeHidden()
    await page.locator("#histClose").tap()
  }
  await page.locator("#hubHist").tap()
  await page.locator(".histrow", { hasText: "sound" }).tap()
  await expect(stepper).toBeVisible()
})

for (const [size, viewport] of Object.entries(SIZES))
  test(`the kiln and every stove are in sight: ${size}`, async ({ page }) => {
    await page.setViewportSize(viewport)
    await openGame(page, { n: 4, mode: "manor" })
    const parts = page.locator("#klBody .klkiln, #klBody .klstove")
    await expect(parts).toHaveCount(5)
    for (const part of await parts.all()) {
      const box = (await part.boundingBox())!
      expect(Math.min(box.x, box.y)).toBeGreaterThanOrEqual(0)
      expect(box.x + box.width).toBeLessThanOrEqual(viewport.width)
      expect(box.y + box.height).toBeLessThanOrEqual(viewport.height)
    }
  })
