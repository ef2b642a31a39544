import { expect, openHub, type Page, SIZES, test } from "./page.ts"

async function startGurka(page: Page, choices: Record<string, unknown> = {}): Promise<void> {
  await openHub(page, { ui: "en", cg: { speed: 0, difficulty: "easy", ...choices } })
  await page.locator("#tileCg").tap()
  await page.locator(".cgtile", { hasText: "Gurka" }).tap()
  await page.locator("#cgLobby .start").tap()
}

const playable = (page: Page) => page.locator("#cgHand .cgslot:has(.pick)")

/** Plays any legal card whenever it is the person's turn, deal after deal. */
async function playToTheEnd(page: Page): Promise<void> {
  const final = page.locator(".cgfinal")
  const sheet = page.locator("#cgDlgBtns .start")
  const next = page.locator("#cgBtns .go")
  const card = playable(page).first()
  while (true) {
    await final.or(sheet).or(next).or(card).first().waitFor()
    if (await final.isVisible()) return
    // what is seen here may be gone or covered by now: the only card left plays itself, a summary opens
    for (const one of [sheet, next, card])
      if (await one.isVisible()) {
        await one.tap({ timeout: 200 }).catch(() => {})
        break
      }
  }
}

test("a match by taps from the hub to its result, and its replay", async ({ page }) => {
  await startGurka(page, { gu_players: 3, player_name: "<i>Åsa</i>" })
  await expect(page.locator("#cgMe")).toContainText("<i>Åsa</i>")
  await playToTheEnd(page)
  await expect(page.locator("#cgDlgTitle")).toHaveText("Game over")
  await expect(page.locator("#cgBoard .bad")).toHaveCount(2)
  const result = await page.locator("#cgBoard table").innerText()

  await page.getByRole("button", { name: "Replay" }).tap()
  await expect(page.locator("#rTitle")).toHaveText("Gurka 0/35")
  await expect(page.locator("#rBoard .cgopp .cd:not(.back)")).toHaveCount(21)
  await expect(page.locator("#rCaption")).toHaveText("The cards are dealt. Every hand lies open.")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rBoard .cgplay")).toHaveCount(1)
  await expect(page.locator("#rCaption")).toContainText("led")
  while (await page.locator("#rNext").isEnabled()) await page.locator("#rNext").tap()
  expect(await page.locator("#rBoard table").innerText()).toBe(result)
  await expect(page.locator("#rCaption")).toContainText("Gurka:")
  await page.locator("#rClose").tap()

  await page.locator("#cgHome").tap()
  await page.locator("#cgLobbyBack").tap()
  await page.locator("#cgHubBack").tap()
  await page.locator("#hubHist").tap()
  await expect(page.locator(".histrow")).toHaveCount(1)
  await expect(page.locator(".histrow")).toContainText("35 • <i>Åsa</i>")
})

test("settings, help and rules leave a pending turn as it was", async ({ page }) => {
  // with this choice an only legal card doesn't play itself
  await startGurka(page, { gu_players: 2, confirm_tricks: true })
  await playable(page).first().waitFor()
  const hand = await page.locator("#cgHand").innerText()

  await page.locator("#cgMenuBtn").tap()
  await page.getByRole("button", { name: "Slow" }).tap()
  await expect(page.getByRole("button", { name: "Slow" })).toHaveClass("chip on")
  await page.getByRole("button", { name: "Close" }).tap()

  await page.locator("#cgHelpBtn").tap()
  await page.getByRole("button", { name: "Full rules" }).tap()
  await expect(page.locator("#cgDlgTitle")).toHaveText("Full rules - Gurka")
  await expect(page.locator(".mdvisual")).toContainText("Gurka in brief")
  await expect(page.locator(".mdbody table")).toBeVisible()
  await page.getByRole("button", { name: "Close" }).tap()
  await expect(page.locator("#cgDlg")).toBeHidden()

  expect(await page.locator("#cgHand").innerText()).toBe(hand)
  await playable(page).first().tap()
  await expect(page.locator("#cgHand .cgslot")).toHaveCount(6)
  await page.getByRole("button", { name: "Continue" }).tap()
  await expect(page.getByRole("button", { name: "Continue" })).toBeHidden()
})

test("a slow click counts while the computers play", async ({ page }) => {
  await startGurka(page, { gu_players: 7 })
  await playable(page).first().waitFor()
  const button = await page.locator("#cgBtns .mbtn").boundingBox()
  await playable(page).first().tap()
  await page.mouse.move(button!.x + 20, button!.y + 20)
  await page.mouse.down()
  await page.waitForTimeout(150)
  await page.mouse.up()
  await expect(page.locator("#cglobby")).toBeVisible()
})

for (const [size, viewport] of Object.entries(SIZES))
  test(`seven players and the whole hand are in sight: ${size}`, async ({ page }) => {
    await page.setViewportSize(viewport)
    await startGurka(page, { gu_players: 7 })
    await playable(page).first().waitFor()
    for (const part of [
      "#cgStatus",
      "#cgOpps .cgopp:last-child",
      "#cgHand .cgslot:last-child",
      "#cgBtns .mbtn",
    ])
      await expect(page.locator(part).first()).toBeInViewport({ ratio: 1 })
  })
