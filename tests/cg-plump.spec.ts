import { cardsInReach, playWholeMatch, startCardGame } from "./cards.ts"
import { expect, expectFits, type Page, test } from "./page.ts"

const NEXT = "#cgDlg:not(.hidden) .bids button:enabled, #cgBtns .go"

test("Plump, through a blind deal to its result and replay", async ({ page }) => {
  await startCardGame(page, "plump", { plump_players: 3 })
  await page.locator(".bids").waitFor()
  expect(await cardsInReach(page, 40)).toBe(10)
  await page.locator(".bids button:enabled").first().tap()
  await expect(page.locator("#cgMe")).toContainText(/Bid: \d/)
  await tapThroughDeal(page)
  await expect(page.locator("#cgBoard .foot")).toContainText("10/10")
  await playToBlindBid(page)
  await expect(page.locator("#cgHand .cd")).toHaveClass(/back/)
  await expect(page.locator("#cgHand button")).toHaveAccessibleName("Face-down card")
  await expect(page.locator("#cgOpps .cd:not(.back)")).toHaveCount(2)
  await expect(page.locator("#cgDlg .cd")).toHaveCount(2)
  await expectFits(page, ".bids button")
  await playWholeMatch(page, { clicks: true })
})

/** An only legal card plays itself, so a tap may come too late; the next one makes up for it. */
async function tapThroughDeal(page: Page): Promise<void> {
  while (true) {
    const found = await page.waitForFunction(() => {
      const box = document.querySelector("#cgHand .pick")?.getBoundingClientRect()
      return document.querySelector("#cgBtns .go") ? "over" : box && { x: box.left + 9, y: box.top + 18 }
    })
    const spot = (await found.jsonValue())!
    if (spot === "over") return
    await page.touchscreen.tap(spot.x, spot.y)
  }
}

/** Plays on until the first blind deal asks for the person's bid. */
async function playToBlindBid(page: Page): Promise<void> {
  await page.waitForFunction(next => {
    if (document.querySelector("#cgDlg .cgshown")) return true
    const target =
      document.querySelector<HTMLElement>(next) ?? document.querySelector<HTMLElement>("#cgHand .pick")
    target?.click()
    return false
  }, NEXT)
}
