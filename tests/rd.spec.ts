import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

async function open(page: Page, rd: Record<string, unknown>): Promise<void> {
  await fastClock(page, 60)
  await openHub(page, { ui: "en", rd })
  await page.locator("#tileFish").tap()
}

const saved = (page: Page) => page.evaluate(() => localStorage.getItem("pn_rd_save"))

/** Spins or picks a guppy, whichever is asked for; false once the game is won. */
async function play(page: Page): Promise<boolean> {
  const asked = page.locator("#rdSpinner.ready, #rdBoard [data-gid], #win:not(.hidden)").first()
  const box = (await asked.boundingBox())!
  if (await page.locator("#win").isVisible()) return false
  await page.touchscreen.tap(box.x + box.width / 2, box.y + box.height / 2)
  return true
}

test("a child races a computer to the beach and watches the replay", async ({ page }) => {
  await open(page, { track: 6, fish: 2, easy: true })
  await page.locator("#rdPlay").tap()
  while (await play(page));
  await expect(page.locator("#winText")).toContainText("won!")
  expect(await saved(page)).toBeNull()
  await page.locator("#replayBtn").tap()
  await expect(page.locator("#rCaption")).toContainText("all guppies")
  await page.locator("#rAuto").tap()
  await expect(page.locator("#rCaption")).toContainText("The wave came up")
})

test("the wheel stops on its number, and a game left in mid-turn goes on from the turn before", async ({
  page,
}) => {
  await open(page, { players: 4, types: Array(4).fill("human"), waves: 0, track: 12 })
  await expectFits(page)
  await page.locator("#rdPlay").tap()
  for (let tap = 0; tap < 3; tap++) await play(page)
  await expect(page.locator("#rdHint")).toContainText("Pick a guppy")
  const wheel = (await page.locator("#rdSpinner .wheel").getAttribute("transform"))!
  const face = Math.ceil((360 - (Number.parseFloat(wheel.slice(7)) % 360)) / 90)
  await expect(page.locator("#rdMsg")).toHaveText(`Green spun ${face}.`)
  await expectFits(page, "#rdBoard > svg")
  await page.locator("#rdHome").tap()
  await page.locator("#rdContinue").tap()
  await expect(page.locator("#rdWho")).toHaveText("Green")
  await expect(page.locator("#rdHint")).toHaveText("Tap the wheel!")
})

test("a save that is no game is not offered, and an old calm game is switched off", async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem("pn_rd_save", '{"game":{"cfg":{}}}'))
  await open(page, { v: 1, easy: true })
  await expect(page.locator(".row", { hasText: "Calm game" }).locator(".chip.on")).toHaveText("Off")
  await expect(page.locator("#rdContinue")).toHaveCount(0)
  expect(await saved(page)).toBeNull()
})
