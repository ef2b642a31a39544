import { AxeBuilder } from "@axe-core/playwright"
import { expect, openHub, type Page, test } from "./page.ts"

/** What would keep somebody with weak eyes, without a mouse or with a screen reader from playing. */
async function barriers(page: Page): Promise<string[]> {
  const axe = new AxeBuilder({ page }).setLegacyMode()
  const { violations } = await axe
    .options({ rules: { "label-content-name-mismatch": { enabled: true }, region: { enabled: false } } })
    .analyze()
  return violations
    .filter(({ impact }) => impact === "serious" || impact === "critical")
    .flatMap(({ id, nodes }) =>
      nodes.map(({ target, failureSummary }) => `${id}: ${target} ${failureSummary}`),
    )
}

const PARTS = 5

for (let part = 0; part < PARTS; part++)
  test(`everybody can read, hear and reach first pages and boards, part ${part + 1}`, async ({ page }) => {
    await page.emulateMedia({ reducedMotion: "reduce" })
    await openHub(page, { ui: "en" })
    if (!part) expect(await barriers(page), "hub").toEqual([])
    const screen = () => page.evaluate(() => document.querySelector(".screen:not(.hidden)")!.id)
    const tiles = await page.locator("#hubTiles .tile").all()
    for (const tile of tiles.filter((_, i) => i % PARTS === part)) {
      await tile.click()
      await expect(page.locator("#hub")).toBeHidden()
      const first = await screen()
      expect.soft(await barriers(page), first).toEqual([])
      const start = page.locator(".screen:visible :is(.bigbtn.start, .tile):visible").first()
      if (await start.count()) {
        await start.click()
        await expect(page.locator(`#${first}`)).toBeHidden()
        expect.soft(await barriers(page), await screen()).toEqual([])
      }
      for (let on = await screen(); on !== "hub"; on = await screen()) {
        await page.evaluate(() => history.back())
        await expect(page.locator(`#${on}`)).toBeHidden()
      }
    }
  })
