import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, test } from "./page.ts"

test("Dam shows only the places that the person filled, to its result and replay", async ({ page }) => {
  await startCardGame(page, "dam", { dam_rounds: 1, dam_players: 6 })
  await expect(page.locator("#cgHand .back")).toHaveCount(7)
  await page.locator('.tap[data-hot="pile"]').tap()
  await page.getByRole("button", { name: "Keep" }).tap()
  await page.getByRole("button", { name: "Throw" }).tap()
  await expect(page.locator("#cgHand .back")).toHaveCount(6)
  await expect(page.locator("#cgOpps .back")).toHaveCount(35)
  await playWholeMatch(page)
})
