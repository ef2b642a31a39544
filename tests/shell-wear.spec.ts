import { expect, openHub, type Page, test } from "./page.ts"

const CASTLE = { theme: "castle", seed: 69, shape: "P", dinos: [{ t: "baby", x: 2, y: 13, d: 1 }] }

const replays = (page: Page): Promise<string[]> =>
  page.evaluate(() => JSON.parse(localStorage.pn_replays).map(({ title }: { title: string }) => title))

/** Takes what is left of the store, but for a few characters. */
function fillUp(): void {
  for (let size = 1 << 22; size; size >>= 1)
    try {
      localStorage.setItem(`other${size}`, "x".repeat(size))
    } catch {
      // half as much may still fit
    }
}

test("in a full store old replays make way for the thirtieth world, but never in vain", async ({ page }) => {
  const saved = Array.from({ length: 29 }, (_, i) => ({
    ...CASTLE,
    name: `Castle ${29 - i}`,
    thumb: `data:image/jpeg;base64,${"A".repeat(28_000)}`,
  }))
  const keepReplays = (size: number) =>
    page.evaluate(size => {
      for (const key of Object.keys(localStorage)) if (key.startsWith("other")) localStorage.removeItem(key)
      const entry = (title: string) => ({ game: "cg", when: title, title, data: "x".repeat(size) })
      localStorage.setItem("pn_replays", JSON.stringify([..."dcba"].map(entry)))
    }, size)
  await openHub(page, { ui: "en", sl: { theme: "castle", cur: { ...CASTLE, seed: 70 }, saved, n: 29 } })
  await page.locator("#tileSl").tap()
  await expect(page.locator("#slCanvas")).toBeVisible()

  await keepReplays(100)
  await page.evaluate(fillUp)
  await page.locator("#slSaveBtn").tap()
  await expect(page.locator("#slHint")).toHaveText("There is no room for more.")
  expect(await replays(page)).toEqual([..."dcba"])

  await keepReplays(370_000)
  await page.evaluate(fillUp)
  await page.locator("#slSaveBtn").tap()
  await page.reload()
  const { sl } = await page.evaluate(() => JSON.parse(localStorage.pn_memory_settings))
  expect([sl.saved.length, sl.saved[0].name]).toEqual([30, "Castle 30"])
  expect(await replays(page)).toEqual([..."dcb"])
})
