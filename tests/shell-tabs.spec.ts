import type { BrowserContext } from "@playwright/test"
import { expect, openHub, type Page, test } from "./page.ts"

const stored = (page: Page, key = "pn_memory_settings") =>
  page.evaluate(key => JSON.parse(localStorage.getItem(key) ?? "{}"), key)

/** A second tab, which isn't told what others store: it was opened long ago, and the phone put it to sleep. */
async function oldTab(context: BrowserContext): Promise<Page> {
  const page = await context.newPage()
  await page.addInitScript(() => {
    for (const kind of ["storage", "visibilitychange"])
      addEventListener(kind, event => event.stopImmediatePropagation(), true)
  })
  await openHub(page)
  return page
}

test("an old tab takes away nothing that was made in another one", async ({ page, context }) => {
  await openHub(page, { ui: "en" })
  const old = await oldTab(context)
  const worlds = async () => (await stored(page)).sl.saved.length
  const saveWorld = async (tab: Page, theme: number) => {
    await tab.bringToFront()
    await tab.locator("#tileSl").tap()
    await tab.locator("#slThemes .sltheme").nth(theme).tap()
    await tab.locator("#slSaveBtn").tap()
  }
  await saveWorld(page, 1)
  await expect.poll(worlds).toBe(1)
  await old.bringToFront()
  await old.locator("#hubLangChips .chip").nth(1).tap()
  expect(await stored(page)).toMatchObject({ lang: "ru", sl: { saved: [{}] } })
  await saveWorld(old, 2)
  await expect.poll(worlds).toBe(2)

  // the first tab has heard of it, and what is taken out there stays out
  await page.bringToFront()
  await page.locator("#slLoadBtn").tap()
  await expect(page.locator(".slsv")).toHaveCount(2)
  await page.locator(".slsvx").first().tap()
  await page.locator("#askDlg").getByText("Remove", { exact: true }).tap()
  await old.bringToFront()
  await old.locator("#slFlip").tap()
  await old.locator("#slHome").tap()
  expect(await worlds()).toBe(1)
})

test("each tab's outfits stay", async ({ page, context }) => {
  await openHub(page, { ui: "en" })
  const old = await oldTab(context)
  const dress = async (tab: Page, animal: number) => {
    await tab.bringToFront()
    await tab.locator("#tileWr").tap()
    await tab.locator("#wrAnimals button").nth(animal).tap()
    await tab.locator("#wrItems button").first().tap()
  }
  await dress(old, 0)
  await dress(page, 1)
  await old.bringToFront()
  await old.locator("#wrItems button").nth(1).tap()
  expect(Object.keys(await stored(page, "pn_wr_outfits"))).toHaveLength(2)
})
