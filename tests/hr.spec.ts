import { expect, expectFits, fastClock, hearLate, openHub, type Page, test, turn } from "./page.ts"

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name })

async function start(page: Page, hr: Record<string, unknown>): Promise<void> {
  await fastClock(page, 50)
  await openHub(page, { ui: "en", hr: { diff: "normal", ...hr } })
  await page.locator("#tileHr").tap()
  await button(page, "New game").tap()
}

async function bet(page: Page): Promise<void> {
  await expect(button(page, /second bet/)).toBeDisabled()
  await page.locator("#hrDlg .sugg").first().tap()
  await button(page, /second bet/).tap()
}

/** Plays the first card and moves the first animal, until that is on show. */
async function playUntil(page: Page, goal: string): Promise<void> {
  const asked = page
    .locator(`${goal}, .hrpicks button, #hrHand .hrcard:not(.dim)`)
    .locator("visible=true")
    .first()
  for (;;) {
    await asked.waitFor()
    if (await page.locator(goal).isVisible()) return
    const picking = await page.locator(".hrpicks").isVisible()
    if (!picking) {
      const [most, laid] = (await page.locator("#hrMsg").textContent())!.match(/\d/g)!.map(Number)
      expect(most + laid).toBeLessThanOrEqual(8)
    }
    await asked.tap()
    if (!picking) await page.locator("#hrPlay").tap()
  }
}

test("a championship's game is played, counted and replayed, and the next one follows", async ({ page }) => {
  await start(page, { n: 5, series: 3 })
  await bet(page)
  await expect(page.locator("#hrMsg")).toContainText("ONE animal")
  await expect(page.locator("#hrPlayers .hid")).toHaveCount(8)
  await expectFits(page, "#hrTrack, #hrHand")
  await turn(page, { width: 600, height: 834 })
  await expect(page.locator("#hrPlay")).toBeInViewport({ ratio: 1 })
  await playUntil(page, "#hrDlg .result")
  await expect(page.locator("#hrDlg")).toContainText("Championship: game 1 of 3")
  await expect(page.locator("#hrPlayers .hid")).toHaveCount(0)
  await button(page, /Replay/).tap()
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("Your second bet")
  await page.locator("#rClose").tap()
  await button(page, "Result").tap()
  await button(page, "Next game").tap()
  await bet(page)
  await expect(page.locator("#hrPlayers")).toContainText(/total [1-9]/)
  // who only looks something up may do so while a computer thinks
  await hearLate(page)
  await page.locator("#hrPlayers button").first().tap()
  await page.locator("#hrDlg [data-closes]").tap()
  await page.locator("#hrHome").tap()
  await expect(page.locator("#hrSetup .c4score")).toContainText("/ 1")
})

test("apprentices go on in the middle of a race, and a changed number of seats starts a new championship", async ({
  page,
}) => {
  await start(page, { n: 3, apprentice: true, series: 3 })
  await playUntil(page, "#hrDlg .hrpicks")
  const table = await page.locator("#hrTrack").innerHTML()
  await page.reload()
  await page.locator("#tileHr").tap()
  await button(page, /^2$/).tap()
  await button(page, /^Continue \(race/).tap()
  await expect(page.locator(".hrpicks")).toBeVisible()
  await expect(page.locator("#hrTrack [data-pawn]")).toHaveCount(table.split("data-pawn").length - 1)
  await playUntil(page, "#hrDlg .result")
  await button(page, "Next game").tap()
  await expect(page.locator("#hrPlayers button")).toHaveText([/total\s0/, /total\s0/])
})
