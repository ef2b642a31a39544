import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name })

async function start(page: Page, nt: Record<string, unknown>): Promise<void> {
  await fastClock(page, 100)
  await openHub(page, { ui: "en", nt })
  await page.locator("#tileNt").tap()
  await button(page, "New game").tap()
}

test("people play a round, come back to its result, and find it counted and replayed", async ({ page }) => {
  await start(page, { players: 3, humans: 3, rounds: 1, scoring: "simple" })
  // Enter takes the card, but not from a button that Tab has led to; held down, it plays once there, too
  await page.locator("#ntTake").focus()
  for (const key of ["Tab", "Enter", "Enter"]) await page.keyboard.down(key)
  await page.keyboard.up("Enter")
  await expect(page.locator(".ntcoins i")).toHaveCount(1)
  await page.locator("#ntTake").tap()
  for (let card = 1; card < 24; card++) await page.keyboard.press("t")
  await expect(page.locator("#ntDlg")).toContainText("Round 1 result")
  await page.reload()
  await page.locator("#tileNt").tap()
  await button(page, "Continue (Round 1 of 1)").tap()
  await button(page, "Final result").tap()
  await expect(page.locator("#winText")).toContainText(/1\. Player\s\d\s-11/)
  await page.locator("#replayBtn").tap()
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("(now 1)")
  await expect(page.locator("#rTitle")).toHaveText("No Thanks! 1/25")
  await page.locator("#rClose").tap()

  // two have taken nothing and win together
  await button(page, "Play again").tap()
  for (let card = 0; card < 24; card++) await page.keyboard.press("t")
  await button(page, "Final result").tap()
  await expect(page.locator("#winText")).toHaveText(
    /^Shared victory: (Player\s\d), (Player\s\d)\s*1\. \1\s-11\s+1\. \2\s-11\s+3\. /,
  )
  await expect(page.locator("#win .won")).toHaveCount(2)
  await page.locator("#homeBtn").tap()
  await button(page, "Statistics").tap()
  await expect(page.locator("#ntDlg")).toContainText("2 / 2")
  await expect(page.locator("#ntDlg td:nth-child(4)")).toHaveText(Array(6).fill("- 3p/1r"))
  await expect(button(page, /^Continue/)).toHaveCount(0)
})

test("six computers hide their tokens and pass the turn to the person", async ({ page }) => {
  await start(page, { players: 7, humans: 1, diff: "hard" })
  await page.locator("#ntPass").tap()
  await expect(page.locator("#ntTurn")).toHaveText("Player 1's turn")
  await expect(page.locator(".ntseat", { hasText: "hidden" })).toHaveCount(6)
  await expect(page.locator(".ntseat.turn")).toBeInViewport()
  await expectFits(page, ".ntcentre")
})
