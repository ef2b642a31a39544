import { contentRead, expect, expectFits, openHub, test, turn } from "./page.ts"

test.use({ busy: false })

const TABLET = { width: 800, height: 1280 }

test("the sheet has Memory's rows only in Memory, and its choices stay", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await page.locator("#hubGear").tap()
  await expect(page.locator("#pairsChips")).toBeHidden()
  await page.locator("#uiChips .chip", { hasText: "Русский" }).tap()
  await expect(page.locator("#setTitle")).toHaveText("Настройки")
  await page.locator("#screenChips .chip").nth(2).tap()
  await expect(page.locator("body")).toHaveClass(/tablet/)
  await page.locator("#setClose").tap()
  await expect(page.locator("#tileMemory .name")).toHaveText("Мемори")

  await page.locator("#tileMemory").tap()
  await page.locator("#gearBtn").tap()
  await expect(page.locator("#applesChips")).toBeHidden()
  await page.locator("#pairsChips .chip", { hasText: "6" }).tap()
  await page.locator("#voiceChips .chip").nth(1).press("Enter")
  await expect(page.locator("#voiceChips .chip").nth(1)).toBeFocused()
  await expect(page.locator("#voiceBtn")).toHaveClass(/off/)
  await page.locator("#setClose").tap()
  const stored = await page.evaluate(() => JSON.parse(localStorage.getItem("pn_memory_settings")!))
  expect(stored).toMatchObject({ ui: "ru", device: "tablet", pairs: 6, voice: false, sfx: true })
  // Learn and School training fall silent with the rest
  expect([stored.ld.talk, stored.sc.talk]).toEqual([false, false])
})

test("Tablet, chosen on a phone, makes the hub larger and cuts off no board", async ({ page }) => {
  await openHub(page, { ui: "sv" })
  const width = async () => (await page.locator("#tileSu").boundingBox())!.width
  const before = await width()
  await page.locator("#hubGear").tap()
  await page.locator("#screenChips .chip").nth(2).tap()
  await page.locator("#setClose").tap()
  expect(await width()).toBeGreaterThan(before)

  await page.locator("#tileSu").tap()
  await page.locator("[data-place=calc]").tap()
  await expectFits(page, "#sucalc .title, #sukKeys button")
})

test("a keyboard changes neither a tablet's layout nor an unfolded phone's", async ({ page }) => {
  await page.setViewportSize(TABLET)
  await openHub(page)
  await page.locator("#tileRk").tap()
  await page.locator("#rkhome input").first().tap()
  await turn(page, { width: 800, height: 840 })
  await expect(page.locator("body")).toHaveClass("tablet")
  // the back key closes it, and the field keeps the focus
  for (const height of [790, 450, 790]) await turn(page, { width: 690, height })
  await expect(page.locator("body")).toHaveClass("tablet cramped")
})

test("the app's own windows are offered only where the app has them", async ({ page }) => {
  await page.setViewportSize(TABLET)
  await openHub(page, { ui: "en" })
  await page.locator("#hubGear").tap()
  await expect(page.locator("#tavBox")).toBeEmpty()

  await page.addInitScript(() => {
    const calls: string[] = []
    let asked = 0
    const note = (name: string) => () => {
      calls.push(name)
      throw new Error("no window")
    }
    const info = () => (asked++ ? { updates: true } : null)
    Object.assign(window, {
      calls,
      Plugins: { Tavrin: { autoCheck: note("autoCheck"), terms: note("terms"), info } },
    })
  })
  await page.reload()
  // content that came later would fill the sheet a second time
  await contentRead(page)
  await page.locator("#hubGear").tap()
  const rows = page.locator("#tavBox .chip:visible")
  await expect(rows).toHaveText(["About", "Terms of use"])
  await rows.nth(0).tap()
  await rows.nth(1).tap()
  // the next filling of the sheet asks again and gets an answer
  await page.locator("#sfxChips .chip").nth(1).tap()
  await expect(rows).toHaveText(["About", "Terms of use", "Updates of this app"])
  expect(await page.evaluate(() => (window as unknown as { calls: string[] }).calls)).toEqual([
    "autoCheck",
    "terms",
  ])
})
