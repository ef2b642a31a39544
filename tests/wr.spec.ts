import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

const tap = (page: Page, key: string) => page.locator(`.screen:visible [data-key="${key}"]`).tap()

const stored = (page: Page, key: string) =>
  page.evaluate(key => JSON.parse(localStorage.getItem(key) ?? "null"), key)

const outfits = (page: Page) => stored(page, "pn_wr_outfits")

async function dress(page: Page, animal: string, settings = {}): Promise<void> {
  await fastClock(page, 5)
  await openHub(page, { ui: "en", ...settings })
  await expect(page.locator("#picWr canvas")).toBeAttached()
  await page.locator("#tileWr").tap()
  await tap(page, animal)
}

test("an animal is dressed, keeps its outfit, and the replay tells it", async ({ page }) => {
  await dress(page, "fox")
  await expect(page.locator("#wrReplay")).toBeDisabled()
  await expect(page.locator("#wrSide")).toBeHidden()
  for (const key of ["crown", "sun-hat"]) await tap(page, key)
  await expect(page.locator("#wrToast")).toHaveText("Put on: Sun hat - replaced Crown")
  await page.locator("#wrUndo").tap()
  for (const key of ["shoes", "wellie", "hats"]) await tap(page, key)
  await expect(page.locator("#wrCats .dot")).toHaveCount(2)

  const stage = page.locator("#wrBoard canvas")
  const { width, height } = (await stage.boundingBox())!
  await stage.tap({ position: { x: width / 2 + 0.06 * height, y: 0.92 * height } })
  await expect(page.locator("#wrToast")).toHaveText("This is: Wellies")
  await expect(page.locator("#wrSide .on")).toHaveText("Right")
  await tap(page, "wellie")
  await expect(page.locator("#wrItems .lr")).toHaveText(["L"])

  await page.locator("#wrReplay").tap()
  await expect(page.locator("#rTitle")).toHaveText("Wardrobix 0/5")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("Put on: Crown (Hats).")
  await page.locator("#rClose").tap()
  expect(await stored(page, "pn_replays")).toBeNull()

  await page.locator("#wrHome").tap()
  for (const key of ["pig", "slipper", "trainer"]) await tap(page, key)
  await page.locator("#wrHome").tap()
  await expect(page.locator("#wrhome")).toBeVisible()
  expect(await stored(page, "pn_replays")).toMatchObject([
    { title: "Wardrobix · Fox", summary: { steps: 5 } },
  ])
  expect(await outfits(page)).toEqual({
    fox: { head: "crown", shoe_l: "wellie" },
    pig: { shoe_r: "trainer" },
  })

  await page.reload()
  await page.locator("#tileWr").tap()
  await tap(page, "fox")
  await expect(page.locator("#wrItems .on")).toHaveAttribute("data-key", "wellie")
  await expect(page.locator("#wrUndo")).toBeDisabled()
  await page.locator("#wrClear").tap()
  expect((await outfits(page)).fox).toEqual({})
})

test("an app put aside keeps the dressing, as one replay for each sitting", async ({ page }) => {
  const putAside = () => page.evaluate(() => dispatchEvent(new Event("pagehide")))
  const lengths = async () =>
    (await stored(page, "pn_replays")).map((one: { summary: { steps: number } }) => one.summary.steps)
  await dress(page, "cat")
  for (const key of ["crown", "sun-hat", "pirate-hat"]) await tap(page, key)
  await putAside()
  expect(await lengths()).toEqual([3])
  await tap(page, "crown")
  await page.locator("#wrHome").tap()
  for (const key of ["cat", "sun-hat", "crown", "wizard-hat"]) await tap(page, key)
  await page.reload()
  expect(await lengths()).toEqual([3, 4])
  expect(await outfits(page)).toEqual({ cat: { head: "wizard-hat" } })
})

test("damaged outfits count as none, and undo reaches sixty changes back", async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem("pn_wr_outfits", '["crown"]'))
  await dress(page, "bear", { wr: { cat: "lost", side: "up" } })
  await page.locator("#wrClear").tap()
  await expect(page.locator("#wrToast")).toHaveText("Bear is not wearing anything.")
  await expect(page.locator("#wrUndo")).toBeDisabled()
  const press = (what: string) =>
    page.locator(what).evaluate((button: HTMLElement) => {
      for (let i = 0; i < 60; i++) button.click()
    })
  await tap(page, "sun-hat")
  await press('[data-key="crown"]')
  await press("#wrUndo")
  await expect(page.locator("#wrUndo")).toBeDisabled()
  expect(await outfits(page)).toEqual({ bear: { head: "sun-hat" } })
})

test("both screens fit at every size, and fade where a phone has room for a part", async ({ page }) => {
  await dress(page, "rabbit", { ui: "ru", wr: { cat: "gloves" } })
  await expect(page.locator("#wrCats")).toHaveCSS("mask-image", /gradient/)
  await expectFits(page, "#wrBoard canvas, .wrstrip")
  await page.locator("#wrHome").tap()
  await expect(page.locator("#wrhome")).toBeVisible()
  await expectFits(page, "#wrAnimals .tile")
})
