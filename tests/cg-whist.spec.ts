import { playWholeMatch, startCardGame } from "./cards.ts"
import { expect, type Page, test } from "./page.ts"

const tapCard = (page: Page, selector: string) =>
  page
    .locator(`#cgHand ${selector}`)
    .first()
    .tap({ position: { x: 9, y: 18 } })

test("four-player whist, from the colour card to its result and replay", async ({ page }) => {
  await startCardGame(page, "fwhist", { fw_mode: "four" })
  await page.getByRole("button", { name: "♥♦" }).tap()
  const black = 'button:is([aria-label$="♠"], [aria-label$="♣"])'
  await tapCard(page, black)
  const put = page.getByRole("button", { name: "Put at the bottom" })
  await expect(put).toHaveClass(/pale/)
  await put.tap()
  await expect(page.locator("#cgStatus")).toHaveText("That card has the wrong colour.")
  await tapCard(page, `button:not(${black})`)
  await expect(page.locator("#cgStatus")).not.toContainText("wrong")
  await expect(page.locator("#cgBoard tr").nth(1)).toContainText("You & AI 2")
  await playWholeMatch(page)
})

test("two-player whist, from a passed card to its result and replay", async ({ page }) => {
  await startCardGame(page, "twhist")
  const card = page.locator("#cgHand .cd").first()
  const { width } = (await card.boundingBox())!
  await page.getByRole("button", { name: "Pass", exact: true }).tap()
  await expect(page.locator("#cgStatus")).toContainText("You must keep this one.")
  expect((await card.boundingBox())!.width).toBe(width)
  await tapCard(page, ".recv")
  await expect(page.locator("#cgStatus")).toContainText("not the new one")
  await expect(page.locator("#cgHand .sel")).toHaveCount(0)
  await playWholeMatch(page)
})
