import { cardsInReach, playUntil, playWholeMatch, startCardGame } from "./cards.ts"
import { expect, type Page, SIZES, test } from "./page.ts"

// both have a deal in which the person deals: he names the trump, takes the kitty
for (const gid of ["tribello", "358"])
  test(`${gid} to its result and replay`, async ({ page }) => {
    await startCardGame(page, gid)
    await playWholeMatch(page)
  })

test("Trebello: a swap is paid into the pot", async ({ page }) => {
  await startCardGame(page, "trebello")
  await playUntil(page, "deal", { clicks: true })
  await expect(page.locator(".cgsum")).toContainText("paid 2 points for the exchange")
  await expect(page.locator("#cgBoard .foot")).toHaveText(/Pot\s*([2-9]|1\d)/)
})

const hand = (page: Page) => page.locator("#cgHand .cd").allTextContents()

test("7-5-1: the cards that aren't kept are exchanged", async ({ page }) => {
  await startCardGame(page, "tremans751")
  await page.locator("#cgDlg.top").waitFor()
  const nullo = page.getByRole("button", { name: "Nullo" })
  if (await nullo.isVisible()) await nullo.tap()
  const choose = page.getByRole("button", { name: "Choose cards to keep" })
  const keep = page.getByRole("button", { name: "Keep these" })
  await choose.tap()
  // opened by mistake
  await keep.tap()
  await choose.tap()
  expect(await cardsInReach(page, 20)).toBe(13)
  const before = await hand(page)
  for (let i = 2; i < 13; i++) await page.locator(`[data-i="${i}"]`).tap({ position: { x: 10, y: 20 } })
  await keep.tap()
  await expect(page.locator("#cgMe")).toContainText("Swapped 2")
  expect((await hand(page)).filter(card => before.slice(0, 2).includes(card))).toEqual([])
  await playUntil(page, "deal", { clicks: true })
})

test("the computers' cards turn as soon as the settings say so", async ({ page }) => {
  await startCardGame(page, "tribello")
  await page.locator("#cgDlg.top").waitFor()
  const open = page.locator("#cgOpps .cd:not(.back)")
  for (const cards of [26, 0]) {
    await page.locator("#cgMenuBtn").tap()
    await page.getByRole("button", { name: "Show the computers' cards" }).tap()
    await expect(open).toHaveCount(cards)
    await page.getByRole("button", { name: "Close" }).tap()
  }
})

test("Tribello: on an upright tablet the question covers neither seats nor stock", async ({ page }) => {
  await page.setViewportSize(SIZES.tablet)
  await startCardGame(page, "tribello")
  const sheet = page.locator("#cgDlg.top .sheet")
  await expect(sheet).toContainText("Exchange")
  const place = async (selector: string) => (await page.locator(selector).first().boundingBox())!
  const { y, height } = (await sheet.boundingBox())!
  const seats = await place("#cgOpps")
  expect(y).toBeGreaterThanOrEqual(seats.y + seats.height - 1)
  expect(y + height).toBeLessThanOrEqual((await place("#cgCenter .cgplace")).y + 1)
})
