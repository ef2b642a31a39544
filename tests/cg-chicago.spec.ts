import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, test } from "./page.ts"

test("Chicago, from an exchange to its result and replay", async ({ page }) => {
  await startCardGame(page, "chicago", { ch_target: 32 })
  await expect(page.locator("#cgStatus")).toContainText("Exchange 1 of 2")
  const card = page.locator("#cgHand button").first()
  const thrown = await card.getAttribute("aria-label")
  await card.tap()
  await page.getByRole("button", { name: "Exchange", exact: true }).tap()
  await expect(page.locator("#cgLogBox")).toContainText("You exchanged 1.")
  await expect(page.locator(`#cgHand [aria-label="${thrown}"]`)).toHaveCount(0)
  await playWholeMatch(page, { prefer: ["#cgDlg .cgpick button:not(.start)"] })
})
