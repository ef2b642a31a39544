import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, test } from "./page.ts"

test("Hearts from the pass to its result and replay", async ({ page }) => {
  // no card then plays itself, so the first trick waits for the person
  await startCardGame(page, "hearts", { hr_limit: 50, confirm_tricks: true })
  const mark = (i: number) => page.locator(`[data-i="${i}"]`).tap({ position: { x: 10, y: 25 } })
  const pass = page.getByRole("button", { name: "Pass the cards" })
  for (const i of [0, 1]) await mark(i)
  await pass.tap()
  await expect(page.locator("#cgStatus")).toHaveText("Mark exactly three cards.")
  for (const i of [2, 3]) await mark(i)
  await expect(page.locator("#cgHand .sel")).toHaveCount(3)
  await pass.tap()
  await expect(page.locator("#cgBanner")).toHaveText("The cards you received have a blue frame.")
  await expect(page.locator("#cgLogBox")).toContainText("to AI 1 and received")
  await playWholeMatch(page, { prefer: ["#cgHand button:has(.pick)"] })
})
