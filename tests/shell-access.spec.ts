import { AxeBuilder } from "@axe-core/playwright"
import { playUntil, startCardGame } from "./cards.ts"
import { expect, fastClock, openHub, type Page, test, winConnectFour } from "./page.ts"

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
        const motions = () => document.getAnimations().map(({ effect }) => effect!.getTiming().iterations)
        expect.soft(await page.evaluate(motions), "flickers without motion").not.toContain(Infinity)
      }
      for (let on = await screen(); on !== "hub"; on = await screen()) {
        await page.evaluate(() => history.back())
        await expect(page.locator(`#${on}`)).toBeHidden()
      }
    }
  })

test("everybody can read, hear and reach what lies on top", async ({ page }) => {
  await fastClock(page)
  await openHub(page, { ui: "en", sfx: false, c4: { mode: "2p" } })
  const look = async (id: string) => {
    await expect(page.locator(`#${id}`)).toBeVisible()
    expect.soft(await barriers(page), id).toEqual([])
  }
  await winConnectFour(page)
  await look("win")
  await page.locator("#replayBtn").tap()
  await page.locator("#rNext").tap()
  await look("replay")
  for (const place of ["win", "c4home", "hub"]) {
    await page.goBack()
    await expect(page.locator(`#${place}`)).toBeVisible()
  }
  // the shell's sheets, a table game's, a children's room's and the books' own
  for (const [id, ...taps] of [
    ["settings", "#hubGear"],
    ["history", "#hubHist"],
    ["mmDlg", "#tileMm", "#mmhome .start", "#mmPadBtn"],
    ["slDlg", "#tileSl", "#slHelpBtn"],
    ["xvDlg", "#tileXv", "#xvHelp0"],
  ]) {
    for (const tap of taps) await page.locator(tap).tap()
    await look(id)
    await page.reload()
  }
})

test("everybody can read, hear and reach a card game's questions and sheets", async ({ page }) => {
  await startCardGame(page, "plump")
  await expect(page.locator("#cgDlg .bids")).toBeVisible()
  expect.soft(await barriers(page), "decision").toEqual([])
  for (const button of ["#cgMenuBtn", "#cgHelpBtn"]) {
    await page.locator(button).tap()
    await expect(page.locator("#cgDlg [data-closes]")).toBeVisible()
    expect.soft(await barriers(page), button).toEqual([])
    await page.keyboard.press("Escape")
  }
})

test("everybody can read, hear and reach a match's result", async ({ page }) => {
  await startCardGame(page, "gurka", { gu_players: 3 })
  await playUntil(page, "match", { clicks: true })
  await expect(page.locator("#cgDlgTitle")).toHaveText("Game over")
  expect(await barriers(page)).toEqual([])
})
