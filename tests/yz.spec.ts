import { expect, expectFits, fastClock, openHub, type Page, SIZES, test, turn } from "./page.ts"

/** Every die shows six. */
async function firstPage(page: Page): Promise<void> {
  await page.evaluate(() => Object.assign(Math, { random: () => 0.9 }))
  await page.locator("#tileYz").tap()
}

async function start(page: Page, yz: Record<string, unknown>): Promise<void> {
  await fastClock(page)
  await openHub(page, { ui: "en", yz })
  await firstPage(page)
  await page.getByRole("button", { name: "Start" }).tap()
}

const open = (page: Page) => page.locator("#yzCard button:enabled")
const answer = (page: Page, name: string) => page.locator("#yzDlg").getByRole("button", { name }).tap()

test("one player fills the card from the top, and steps through the replay", async ({ page }) => {
  await start(page, { variant: "topdown" })
  for (let line = 0; line < 15; line++) {
    await page.locator("#yzRoll").tap()
    const zero = await open(page).locator(".zero").count()
    await open(page).tap()
    if (zero) await answer(page, "Yes")
  }
  await expect(page.locator("#winText")).toHaveText("Done! 164 points.")
  await page.locator("#replayBtn").tap()
  await expect(page.locator("#rTitle")).toHaveText("Yatzy 0/30")
  await page.locator("#rNext").tap()
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toHaveText("Player 1 writes 0 in Ones.")
  await expect(page.locator("#rBoard .fresh")).toContainText("Ones")
  await expect(page.locator("#rBoard").getByRole("img", { name: "6" })).toHaveCount(5)
})

for (const variant of ["standard", "maxi", "american"])
  test(`the ${variant} card's lines are high enough for a finger on a crowded phone`, async ({ page }) => {
    await start(page, { variant, n: 6, saveMode: true })
    for (const size of [SIZES.phone, SIZES["phone sideways"]]) {
      await turn(page, size)
      const heights = await page
        .locator("button.yzline")
        .evaluateAll(all => all.map(one => one.getBoundingClientRect().height))
      expect(Math.min(...heights)).toBeGreaterThanOrEqual(44)
    }
  })

test("six share Maxi's card and bank rolls; a game that is left stays as a replay", async ({ page }) => {
  await start(page, { variant: "maxi", n: 6, saveMode: true, names: ["<b>", "", "", "", "", ""] })
  await expect(page.locator("#yzSave")).toBeDisabled()
  await page.locator("#yzRoll").tap()
  await page.locator(".yzdie").first().tap()
  await expect(page.locator(".yzdie.held")).toContainText("held")
  await expectFits(page, ".yzline, .yzdie, #yzMsg")
  await expect(page.locator("#yzSave")).toBeDisabled()
  await page.locator("#yzRoll").tap()
  await page.locator("#yzSave").tap()
  await expect(page.locator("#yzRoll")).toBeDisabled()
  await page.locator("#yzUse").tap()
  await page.locator("#yzRoll").tap()
  await page.getByRole("button", { name: "Castle" }).tap()
  await answer(page, "No")
  for (let player = 0; player < 2; player++) {
    await page.getByRole("button", { name: "Maxi Yatzy" }).tap()
    await page.locator("#yzRoll").tap()
  }
  await expect(page.locator("#yzStrip")).toContainText("<b>: 100Player 2: 100Player 3: 0")

  await page.getByRole("button", { name: "Castle" }).tap()
  await page.goBack()
  await expect(page.locator("#yzDlg")).toBeHidden()
  await page.goBack()
  await page.locator("#yzBack0").tap()
  await page.locator("#hubHist").tap()
  await expect(page.locator(".histrow .h1")).toHaveText("Yatzy · Maxi Yatzy (6 dice) ...")
})

test("a game that the device drops goes on where it was, and stands in the history once", async ({
  page,
}) => {
  const write = async (lines: number) => {
    for (let line = 0; line < lines; line++) {
      if (await page.locator("#yzRoll").isEnabled()) await page.locator("#yzRoll").tap()
      const zero = await open(page).locator(".zero").count()
      await open(page).tap()
      if (zero) await answer(page, "Yes")
    }
  }
  const table = () => page.locator("#yzgame").innerHTML()
  await start(page, { variant: "topdown", saveMode: true, names: ["Åsa", "", "", "", "", ""] })
  await write(5)
  await page.locator("#yzHome").tap()
  await page.getByRole("button", { name: "Continue (Round 6 of 15)" }).tap()
  await write(2)
  await page.locator("#yzRoll").tap()
  for (const die of [1, 3]) await page.locator(".yzdie").nth(die).tap()
  await page.locator("#yzUse").tap()
  const before = await table()

  await page.reload()
  await firstPage(page)
  await page.getByRole("button", { name: "Maxi Yatzy" }).tap()
  await expect(page.getByRole("button", { name: "Yatzy scores" })).toHaveText([
    "Yatzy scores 100",
    "Yatzy scores 100 + the dice",
  ])
  await page.getByRole("button", { name: "American Yahtzee" }).tap()
  await expect(page.getByRole("button", { name: "Yatzy scores" })).toHaveCount(0)
  await page.getByRole("button", { name: "Continue (Round 8 of 15)" }).tap()
  expect(await table()).toBe(before)
  await write(8)
  await expect(page.locator("#winText")).toHaveText("Done! 164 points.")
  await page.locator("#homeBtn").tap()
  await expect(page.getByRole("button", { name: /^Continue/ })).toHaveCount(0)
  await page.locator("#yzBack0").tap()
  await page.locator("#hubHist").tap()
  await expect(page.locator(".histrow .h1")).toHaveText("Yatzy · Top-down")
})

test.describe("a quick finger", () => {
  test.use({ quickFinger: true })

  test("writes a 0 with its next tap, also where the line lay under the answer", async ({ page }) => {
    await openHub(page, { ui: "en" })
    await firstPage(page)
    await page.getByRole("button", { name: "Start" }).tap()
    await page.locator("#yzRoll").tap()
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
    await page.getByRole("button", { name: "Threes" }).tap()
    await page.clock.runFor(500)
    await answer(page, "Yes")
    await expect(page.locator("#yzMsg")).toHaveText("Player 1 wrote 0 in Threes.")
  })
})
