import { cardsInReach, playUntil, playWholeMatch, startCardGame } from "./cards.ts"
import { expect, expectFits, type Page, SIZES, test } from "./page.ts"

const button = (page: Page, name: string) => page.getByRole("button", { name, exact: true })

test("Vira is bid, bought and played to its result and replay", async ({ page }) => {
  await startCardGame(page, "vira", { vira_cycles: 1 })
  await playWholeMatch(page, { prefer: [".virabid:has(.viraitem:only-child, .warn) .cgpick :nth-child(2)"] })
})

test("the contract table leads back to the bid; all 26 cards of a Vira can be tapped", async ({ page }) => {
  // with this luck the person is forehand, and no computer outbids Vira
  await page.addInitScript(() => {
    Math.random = () => 0.1
  })
  await startCardGame(page, "vira", { vira_players: 4 })
  const vira = page.locator(".viraitem").filter({ has: page.getByText("Vira", { exact: true }) })
  await vira.tap()
  await button(page, "Bid table").tap()
  await expect(page.locator(".viratable")).toContainText("Solo Vira")
  await button(page, "Close").tap()
  await expect(page.locator(".viraitem").first()).toHaveClass(/\bon\b/)
  await expectFits(page, ".viramodes, .virabid .cgpick")

  const tringel = page.locator(".viraitem", { hasText: "Tringel 9" })
  await tringel.tap()
  await expect(button(page, "In colour")).toBeDisabled()
  await page.locator("#cgHelpBtn").tap()
  await button(page, "Close").tap()
  await expect(tringel).toBeInViewport()
  await vira.tap()
  await button(page, "In colour").tap()
  await button(page, "Bid").tap()
  await expect(page.locator("#cgHead")).toContainText("You: Vira i färg")
  await button(page, "Play").waitFor()
  await expect(page.locator("#cgDlgTitle")).toHaveText("Play or lay down")
  for (const size of [SIZES["phone sideways"], SIZES.phone]) {
    await page.setViewportSize(size)
    await expect.poll(() => cardsInReach(page, 18)).toBe(26)
  }
  await button(page, "Play").tap()
  await expect(page.locator(".suitbtn:enabled")).toHaveCount(2)
  await page.locator(".suitbtn:enabled").first().tap()
  for (let i = 0; i < 26; i += 2)
    await page.locator(`#cgHand [data-i="${i}"]`).tap({ position: { x: 9, y: 18 } })
  await button(page, "Play these").tap()
  await playUntil(page, "deal", { clicks: true })
  await expect(page.locator(".cgsum")).toContainText("needed 13")
})
