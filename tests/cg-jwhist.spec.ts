import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, expectFits, test } from "./page.ts"

test("Japanese whist from the declaring to its result and replay", async ({ page }) => {
  await startCardGame(page, "jwhist", { jw_target: 10 })
  await page.locator("#cgDlg.top:visible, #cgHand .pick").first().waitFor()
  await expect(page.locator(".jwhand .back")).toHaveCount(6)
  await expect(page.locator(".jwhand button")).toHaveCount(0)
  await expectFits(page, ".jwstack")
  const pass = page.getByRole("button", { name: "Pass", exact: true })
  if (await pass.isVisible()) await pass.tap()
  await page.getByRole("button", { name: "Highest cards" }).tap()
  await expect(page.locator("#cgCenter .jwhighest > :not(b)")).toHaveCount(4)
  // a blind hand has no marked card
  await playWholeMatch(page, { prefer: [".playing .jwhand button:has(.back)"] })
  const hidden = await page.locator("#rCaption").evaluate(words => words.scrollHeight - words.clientHeight)
  expect(hidden, "of the last caption").toBe(0)
})
