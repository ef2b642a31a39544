import { dropAndContinue, playUntil, playWholeMatch, startCardGame } from "./cards.ts"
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

test("Hearts goes on after a reload and from its lobby, and stands in the history once", async ({ page }) => {
  await startCardGame(page, "hearts", { hr_limit: 50, confirm_tricks: true })
  const prefer = ["#cgHand button:has(.pick)"]
  await playUntil(page, "deal", { prefer, clicks: true })
  await dropAndContinue(page, "hearts")
  await page.locator("#cgDlg .start").tap()
  await page.locator("#cgHome").tap()
  await page.getByRole("button", { name: "Continue (Deal 1)" }).tap()
  await playUntil(page, "match", { prefer, clicks: true })
  await page.getByRole("button", { name: "New game" }).last().tap()
  await expect(page.getByRole("button", { name: "Start" })).toHaveClass(/start/)
  await page.locator("#cgLobbyBack").tap()
  await page.locator("#cgHubBack").tap()
  await page.locator("#hubHist").tap()
  await expect(page.locator(".histrow")).toHaveCount(1)
})
