import { startCardGame } from "./cards.ts"
import { expect, fastClock, openHub, type Page, test, winConnectFour } from "./page.ts"

const visible = (page: Page, id: string) => expect(page.locator(`#${id}`)).toBeVisible()
const hidden = (page: Page, id: string) => expect(page.locator(`#${id}`)).toBeHidden()

/** The number of steps that the device's back key can take before it leaves the page. */
const stepsLeft = (page: Page) => expect.poll(() => page.evaluate(() => (history.state?.n ?? 1) - 1))

test("the back key closes what lies on top before it leaves a match", async ({ page }) => {
  await startCardGame(page, "hearts")
  await page.locator("#cgHelpBtn").tap()
  await page.getByRole("button", { name: "Full rules" }).tap()
  await expect(page.locator("#cgDlgTitle")).toHaveText("Full rules - Hearts")
  await page.goBack()
  await hidden(page, "cgDlg")
  await visible(page, "cgwin")
  await page.goBack()
  await visible(page, "cglobby")
  await stepsLeft(page).toBe(2)
})

test("the key closes a replay, then the win card that it was opened from", async ({ page }) => {
  await fastClock(page)
  await openHub(page, { ui: "en", c4: { mode: "2p" } })
  await winConnectFour(page)
  await page.locator("#replayBtn").tap()
  await visible(page, "replay")
  await page.goBack()
  await hidden(page, "replay")
  await visible(page, "win")
  await stepsLeft(page).toBe(3)
  await page.goBack()
  await visible(page, "c4home")
  await stepsLeft(page).toBe(1)
})

test("the key leaves a full screen before the maze, and a decision together with its game", async ({
  page,
}) => {
  await openHub(page, { ui: "en", sfx: false, cr: { mazeFull: true } })
  await page.locator("#tileCr").tap()
  await page.locator('#crModes [data-key="maze"]').tap()
  await page.locator("#crList .theme").first().tap()
  await expect(page.locator("#crHome")).toBeHidden()
  await page.goBack()
  await visible(page, "crHome")
  for (const before of ["crpick", "crhome", "hub"]) {
    await page.goBack()
    await visible(page, before)
  }
  await page.locator("#tileHr").tap()
  await page.locator("#hrhome .start").tap()
  await visible(page, "hrDlg")
  await page.goBack()
  await visible(page, "hrhome")
  await page.getByRole("button", { name: "Continue" }).tap()
  await expect(page.locator("#hrDlg .hrcard").first()).toBeVisible()
})

test("the key leaves a question without an answer, and the sheet below it open", async ({ page }) => {
  const stats = { games: 3, wins: { Anna: 2 }, best_score: 70, best_name: "Anna" }
  await openHub(page, { ui: "en", az: { stats } })
  await page.locator("#tileAz").tap()
  await page.getByRole("button", { name: "Statistics" }).tap()
  const reset = page.locator("#azDlg").getByRole("button", { name: "Reset" })
  await reset.tap()
  await page.goBack()
  await hidden(page, "askDlg")
  await expect(page.locator("#azDlg")).toContainText("Anna")
  await reset.tap()
  await page.locator("#askDlg .no").tap()
  await expect(page.locator("#azDlg")).not.toContainText("Anna")
  await expect(reset).toHaveCount(0)
  await stepsLeft(page).toBe(2)
})

test("sheets opened and closed, and a page loaded anew, leave no steps behind", async ({ page }) => {
  await openHub(page, { ui: "en" })
  for (let i = 0; i < 5; i++)
    for (const [open, close] of [
      ["hubGear", "setClose"],
      ["hubHist", "histClose"],
    ]) {
      await page.locator(`#${open}`).tap()
      await page.locator(`#${close}`).tap()
    }
  await stepsLeft(page).toBe(0)
  await page.locator("#tileMemory").tap()
  await page.locator("#gearBtn").tap()
  await stepsLeft(page).toBe(2)
  await page.reload()
  await stepsLeft(page).toBe(0)
  await page.locator("#hubGear").tap()
  await page.goBack()
  await hidden(page, "settings")
  await visible(page, "hub")
})

test("a sheet has the focus, keeps Tab inside, and gives the focus back", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await page.locator("#hubGear").focus()
  await page.keyboard.press("Enter")
  await expect(page.locator("#settings")).toBeFocused()
  for (let i = 0; i < 30; i++) {
    await page.keyboard.press("Tab")
    expect(
      await page.evaluate(() => !!document.activeElement?.closest("#settings, html:not(:focus-within)")),
    ).toBe(true)
  }
  await page.keyboard.press("Escape")
  await hidden(page, "settings")
  await expect(page.locator("#hubGear")).toBeFocused()
  await stepsLeft(page).toBe(0)
})
