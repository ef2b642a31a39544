import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, test } from "./page.ts"

test("Femhundra with bidding, from the highest bid and the talon to its result and replay", async ({
  page,
}) => {
  await startCardGame(page, "fembid", { fb_players: 3, fb_target: 300 })
  await expect(page.locator(".fbbids .cglabel")).toHaveCount(12)
  await page.locator(".fbbids button").last().tap()
  await expect(page.locator("#cgMe")).toContainText("[17♠]")
  await expect(page.locator("#cgLogBox")).toContainText("The talon was taken by you (")
  await expect(page.locator("#cgHand .cd")).toHaveCount(19)
  await expect(page.locator("#cgHand .recv")).toHaveCount(2)
  await playWholeMatch(page, { prefer: [".fbbids button"] })
})
