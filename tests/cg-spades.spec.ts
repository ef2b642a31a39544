import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, test } from "./page.ts"

test("Spades in partnerships, from a blind bid to its result and replay", async ({ page }) => {
  await startCardGame(page, "spades", { sp_blind: true, sp_target: 250, sp_players: 6, difficulty: "normal" })
  await expect(page.locator("#cgHand .back")).toHaveCount(13)
  await page.getByRole("button", { name: "Bid blind" }).tap()
  await expect(page.locator("#cgHand .back")).toHaveCount(13)
  await page.locator(".cgpick").getByRole("button", { name: "3", exact: true }).tap()
  await expect(page.locator("#cgHand .back")).toHaveCount(0)
  await expect(page.locator("#cgBoard tr").nth(1)).toContainText(/You & AI 2\s*B3 \+/)
  expect(await page.evaluate(() => JSON.parse(localStorage.pn_memory_settings).cg.sp_players)).toBe(6)
  await playWholeMatch(page)
})

test("cutthroat is chosen in the lobby; only the mirrored bid can be made", async ({ page }) => {
  const inLobby = async () => {
    await page.getByRole("button", { name: "Cutthroat" }).tap()
    await page.locator("#cglobby").getByRole("button", { name: "3", exact: true }).tap()
  }
  await startCardGame(page, "spades", { sp_mode: "mirror" }, { inLobby })
  await expect(page.locator("#cgHand .cd")).toHaveCount(17)
  const spades = await page.locator('#cgHand [aria-label$="♠"]').count()
  await expect(page.locator(".cgpick button:enabled")).toHaveText(String(spades || "Nil"))
})
