import { playUntil, playWholeMatch, startCardGame } from "./cards.ts"
import { expect, expectFits, test } from "./page.ts"

test("Skat for four, from the auction and the skat to its result and replay", async ({ page }) => {
  // with this luck the person is forehand
  await page.addInitScript(() => {
    Math.random = () => 0.1
  })
  await startCardGame(page, "skat", { skat_players: 4, skat_cycles: 1 })
  const yes = page.locator("#cgDlg .start:visible")
  while ((await yes.textContent()) !== "Pick up the skat") await yes.dispatchEvent("click")
  await yes.tap()
  await expect(page.locator("#cgHand .cd")).toHaveCount(12)
  for (const i of [10, 11]) await page.locator(`#cgHand [data-i="${i}"]`).tap({ position: { x: 9, y: 18 } })
  await page.getByRole("button", { name: "Put away" }).tap()
  await expect(page.locator("#cgDlg .cgnoted")).toHaveCount(6)
  await expectFits(page, "#cgDlg .cgnoted")
  await page.getByRole("button", { name: "Grand" }).tap()
  await playUntil(page, "deal")
  await expect(page.locator(".cgsum")).toContainText("You played Grand")
  const [, points] = /Card points: (\d+)/.exec(await page.locator(".cgsum").innerText())!
  await expect(page.locator("#cgBoard tr:nth-child(2) td").first()).toHaveText(points)
  await page.getByRole("button", { name: "Continue" }).tap()
  await playWholeMatch(page, { clicks: true })
})
