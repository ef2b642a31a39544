import { expect, openHub, type Page, SIZES, test, turn } from "./page.ts"

/** The clock stands still from here on, so two cards turn back only when they have been looked at. */
const stopClock = async (page: Page) => page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)

/** Plays like a child with a perfect memory until the last pair is found. Tells the tries, and the lucky ones. */
async function playToTheEnd(page: Page): Promise<[tries: number, lucky: number]> {
  const cards = page.locator("#board .mcard")
  await expect(cards.first()).toBeVisible()
  const count = await cards.count()
  await stopClock(page)
  const seen = new Map<string, number>()
  let [tries, lucky] = [0, 0]
  const turn = async (i: number) => {
    await cards.nth(i).tap()
    return (await cards.nth(i).getAttribute("aria-label"))!
  }
  const settled = async () => {
    while (await page.locator("#board .mcard.up:not(.found)").count()) await page.clock.runFor(100)
  }
  let next = 0
  const isFound = async (i: number) => (await cards.nth(i).getAttribute("class"))!.includes("found")
  while (next < count) {
    if (await isFound(next)) {
      next++
      continue
    }
    tries++
    const first = next++
    const label = await turn(first)
    const known = seen.get(label)
    seen.set(label, first)
    if (known !== undefined) await turn(known)
    else {
      const second = next++
      const other = await turn(second)
      const partner = seen.get(other)
      seen.set(other, second)
      await settled()
      if (partner === first) lucky++
      else if (partner !== undefined) {
        tries++
        await turn(partner)
        await turn(second)
      }
    }
    await settled()
  }
  return [tries, lucky]
}

test("a child plays from the hub to the stars, and a parent steps through the replay", async ({ page }) => {
  await page.clock.install()
  await openHub(page, { ui: "en", pairs: 3 })
  await page.locator("#tileMemory").tap()
  await page.locator("#themePanel .tile").nth(1).tap()
  const [tries, lucky] = await playToTheEnd(page)
  await page.clock.resume()
  await expect(page.locator("#win")).toBeVisible()
  await expect(page.locator("#winText")).toHaveText("Well done!")
  await expect(page.locator("#winStars")).toHaveText(tries <= 4 ? "★★★" : "★★☆")

  await page.locator("#replayBtn").tap()
  await expect(page.locator("#rTitle")).toHaveText("Start")
  await expect(page.locator("#rBoard .mcard")).toHaveCount(6)
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("Try 1: the first card is turned")
  for (let step = 1; step < 2 * tries; step++) await page.locator("#rNext").tap()
  await expect(page.locator("#rNext")).toBeDisabled()
  await expect(page.locator("#rTitle")).toHaveText(`Try ${tries} of ${tries}`)
  await expect(page.locator("#rCaption")).toContainText(`${tries} tries, pairs from memory: ${3 - lucky}.`)
  await expect(page.locator("#rBoard .mcard.found")).toHaveCount(6)

  // the device's back key closes the replay and nothing else
  await page.goBack()
  await expect(page.locator("#replay")).toBeHidden()
  await expect(page.locator("#win")).toBeVisible()
  await page.locator("#againBtn").tap()
  await expect(page.locator("#win")).toBeHidden()
  await expect(page.locator("#board .mcard.up")).toHaveCount(0)
})

test("a card really turns over, a third one is refused, and turning the device keeps the try", async ({
  page,
}) => {
  await page.clock.install()
  await openHub(page, { ui: "sv", mode: "num", numMax: 5, pairs: 4, numSet: "one" })
  await page.locator("#tileMemory").tap()
  await page.locator("#numStart").tap()
  const cards = page.locator("#board .mcard")
  const up = page.locator("#board .mcard.up")
  await cards.nth(3).click({ button: "right" })
  const turned = page.locator("#board").evaluate(
    board =>
      new Promise(done => {
        board.addEventListener("transitionrun", ({ target }) => {
          if ((target as Element).className === "mface") done(true)
        })
      }),
  )
  await cards.nth(0).tap()
  expect(await turned).toBe(true)
  await turn(page, SIZES["phone sideways"])
  await expect(up).toHaveCount(1)
  await stopClock(page)
  await cards.nth(1).tap()
  await cards.nth(2).tap()
  await expect(up).toHaveCount(2)
})

test("a game whose last pair was found is kept when the board is left", async ({ page }) => {
  await page.clock.install()
  await openHub(page, { ui: "en", pairs: 3, mode: "num", numMax: 5, numSet: "one" })
  await page.locator("#tileMemory").tap()
  await page.locator("#numStart").tap()
  await playToTheEnd(page)
  await page.locator("#backBtn").tap()
  await expect(page.locator("#home")).toBeVisible()
  await page.clock.runFor(3000)
  await page.clock.resume()
  await expect(page.locator("#win")).toBeHidden()
  await page.locator("#histBtn").tap()
  await expect(page.locator("#histList .histrow")).toHaveCount(1)
  await expect(page.locator("#histList .h1")).toHaveText("Numbers · SV")
})
