import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

async function start(page: Page, c4: Record<string, unknown>): Promise<void> {
  await openHub(page, { ui: "en", c4 })
  await page.locator("#tileC4").tap()
  await page.getByRole("button", { name: "Start" }).tap()
}

const discs = (page: Page) => page.locator("#c4Board .c4discs > g")
const replays = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem("pn_replays") ?? "[]"))

async function play(page: Page, columns: string): Promise<void> {
  for (const column of columns) {
    const before = await discs(page).count()
    await page.locator(`#c4Board [data-col="${column}"]`).tap({ position: { x: 9, y: 9 } })
    await expect(discs(page)).toHaveCount(before + 1)
  }
}

/** The page's time moves only when the test says so. */
async function holdClock(page: Page): Promise<void> {
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 600_000)
}

test("two people play to the win card and its replay", async ({ page }) => {
  await fastClock(page)
  await start(page, { mode: "2p" })
  await play(page, "303030")
  await expectFits(page, ".c4svg, #c4Score")
  await play(page, "3")
  await expect(page.locator("#winText")).toHaveText("Player 1 wins!")
  await expect(page.locator("#c4Score")).toContainText("Player 1: 1")
  await page.locator("#replayBtn").tap()
  await expect(page.locator("#rTitle")).toHaveText("Connect Four 0/7")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toHaveText("Player 1 drops a disc in column 4.")
  await page.locator("#rClose").tap()
  await page.locator("#againBtn").tap()
  await play(page, "012345")
  await page.locator("#c4New").tap()
  await page.getByRole("button", { name: "Keep" }).tap()
  await page.locator("#c4Home").tap()
  await expect(page.locator("#c4home")).toBeVisible()
  expect(await replays(page)).toMatchObject([
    { title: "Connect Four · Player 1 - Player 2 ..." },
    { summary: { moves: 7, winner: 1 } },
  ])
})

test("no key counts out of turn, and an undo calls off the computer's move", async ({ page }) => {
  await start(page, {})
  await holdClock(page)
  await page.keyboard.type("415")
  await expect(page.locator(".c4fall")).toHaveCount(1)
  await page.clock.runFor(300)
  await expect(discs(page)).toHaveCount(1)
  await page.keyboard.type("1")
  await page.locator("#c4Undo").tap()
  await page.clock.runFor(2000)
  await expect(discs(page)).toHaveCount(0)
  await page.keyboard.type("84")
  await page.clock.runFor(3000)
  await expect(discs(page)).toHaveCount(2)
  await page.locator("#c4Undo").tap()
  await expect(discs(page)).toHaveCount(0)
})

test("an undo of the winning move calls off the win card, and a full board is a draw", async ({ page }) => {
  const type = async (keys: string) => {
    for (const key of keys) {
      await page.keyboard.down(key)
      await page.clock.runFor(250)
      // held down, it drops no second disc
      await page.keyboard.press(key)
    }
  }
  await start(page, { mode: "2p" })
  await holdClock(page)
  await type("1212121")
  await expect(page.locator("#c4Turn")).toHaveText("Player 1 wins!")
  await page.locator("#c4Undo").tap()
  await page.clock.runFor(2000)
  await expect(page.locator("#win")).toBeHidden()
  await expect(page.locator("#c4Turn")).toContainText("Player 1's turn")
  await type("212121343434434343565656656565777777")
  await expect(page.locator("#c4Turn")).toHaveText("It's a draw!")
  await expect(page.locator("#c4Score")).toContainText("Draws: 1")
})
