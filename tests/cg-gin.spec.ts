import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, test } from "./page.ts"

test("Gin Rummy from a knock to its result and replay", async ({ page }) => {
  // in this match the upcard 9♥ lets the person knock with J♦
  await page.addInitScript(() => {
    Math.random = () => 973.5 / 2147483647
  })
  await startCardGame(page, "gin", { gin_target: 50, difficulty: "normal" })
  const press = (name: string) =>
    page.getByRole("button", { name, exact: true }).tap({ position: { x: 12, y: 20 } })
  // the hand keeps its two rows through every turn
  await expect(page.locator("#cgHand .cgrow")).toHaveCount(2)
  await press("Take it")
  await expect(page.locator("#cgHand .cgrow")).toHaveCount(2)
  await expect(page.locator("#cgHand .recv")).toHaveCount(1)
  await expect(page.locator("#cgHand .inmeld")).toHaveCount(7)
  for (const way of ["Escape", "Close", "9♥"]) {
    await press("J♦")
    await expect(page.locator("#cgDlg")).toContainText("your deadwood is then 9")
    await (way === "Escape" ? page.keyboard.press(way) : press(way))
    await expect(page.locator("#cgDlg")).toBeHidden()
    await expect(page.locator("#cgHand .cd")).toHaveCount(11)
  }
  await expect(page.locator("#cgStatus")).toContainText("the card you just took")
  await press("J♦")
  await press("Knock")
  await expect(page.locator(".cgsum")).toContainText("You knocked with 9")
  await expect(page.locator(".ginmelds")).toContainText("7♥ 8♥ 9♥ 10♥")
  await press("Continue")
  await playWholeMatch(page, { prefer: ["#cgHand button:has(.pick:not(.inmeld))"] })
})
