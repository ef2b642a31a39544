import { launchWith } from "../playwright.config.ts"
import { expect, listenLate, openHub, type Page, SIZES, test, turn } from "./page.ts"

// as in Android's web view: sound needs a tap that isn't long past, or a player that one has loaded
test.use({ launchOptions: launchWith("--autoplay-policy=user-gesture-required") })

/** Opens a theme cut down to a few cards, and begins to spell it. */
async function openCourse(
  page: Page,
  settings: Record<string, unknown>,
  cards = ["cat", "dog", "star"],
): Promise<void> {
  const pets = { key: "pets", name: ["Pets", "Husdjur", "Питомцы"], cards }
  await page.route("**/packs/Lumicard_pack_pets.json", route =>
    route.fulfill({ json: { format: 1, pack: "pets", cards: {}, courses: [pets] } }),
  )
  await openHub(page, settings)
  await page.locator("#tileLu").tap()
  await page.locator("#luCourses [data-course=pets]").tap()
}

/** Taps a free tile with each letter; a pulsing tile never stands still, so it is tapped as it moves. */
async function spell(page: Page, letters: string): Promise<void> {
  for (const letter of letters)
    await page.locator("#luBoard .lutile:not(.used)", { hasText: letter }).first().tap({ force: true })
}

const squares = (page: Page) => page.locator("#luBoard .lusquare.full")

test("a child spells a course to its stars, and the replay tells how", async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem("pn_lu_stats", '{"pets|en":{"best":7}}'))
  await openCourse(page, { ui: "en", lu: { lang: "en", helpAfter: 2 } })
  const stars = page.locator("#luBoard .lustars")
  const pulsing = page.locator("#luBoard .lutile.hint")

  await spell(page, "T")
  await expect(page.locator("#luBoard .lutile.wrong")).toHaveText("T")
  await expect(pulsing).toHaveCount(0)
  await spell(page, "A")
  await expect(pulsing).toHaveText("C")
  await spell(page, "CAT")
  await expect(stars).toHaveText("★★☆")

  // the finished word stays whole while the device is turned
  await turn(page, SIZES["phone sideways"])
  await expect(page.locator("#luCount")).toHaveText("Word 1 of 3")
  await expect(squares(page)).toHaveText(["C", "A", "T"])
  await page.locator("#luNext").tap()

  await expect(page.locator("#luCount")).toHaveText("Word 2 of 3")
  await page.locator("#luHint").tap()
  await expect(pulsing).toHaveText("D")
  await spell(page, "DO")
  await page.locator("#luUndo").tap()
  await expect(squares(page)).toHaveText(["D"])
  await spell(page, "OG")
  await expect(stars).toHaveText("★☆☆")

  // the next word comes by itself
  await expect(page.locator("#luCount")).toHaveText("Word 3 of 3")
  await spell(page, "STAR")
  await expect(stars).toHaveText("★★★")
  await page.locator("#luNext").focus()
  await page.keyboard.press("Enter")
  await expect(page.locator("#win")).toBeVisible()
  await expect(page.locator("#winText")).toHaveText("6 stars out of 9")
  await page.keyboard.press("Enter")
  const stats = await page.evaluate(() => localStorage.getItem("pn_lu_stats"))
  expect(JSON.parse(stats!)).toEqual({ "pets|en": { best: 7, runs: 1 } })

  await page.locator("#replayBtn").tap()
  const told: string[] = []
  await expect(page.locator("#rTitle")).toHaveText("Start")
  while (await page.locator("#rNext").isEnabled()) {
    await page.locator("#rNext").tap()
    told.push((await page.locator("#rCaption").textContent())!.replaceAll("\u00a0", " "))
  }
  expect(told).toHaveLength(7 + 8 + 6)
  expect(told.slice(0, 3)).toEqual([
    "Word 1 of 3 - CAT",
    "T - no, not that one. Tip: T is in the word, but it comes later. The next letter is C.",
    "A - no, not that one. Tip: A is in the word, but it comes later. The next letter is C.",
  ])
  expect(told.slice(6, 12)).toEqual([
    "CAT - finished, 2 stars  (2 × ✗)",
    "Word 2 of 3 - DOG",
    "showed the way: D",
    "D - right",
    "O - right",
    "took O back",
  ])
  await expect(page.locator("#rTitle")).toHaveText("Word 3 of 3")
  await expect(page.locator("#rBoard .lusquare.full")).toHaveText(["S", "T", "A", "R"])

  await page.locator("#rClose").tap()
  await page.locator("#homeBtn").tap()
  await expect(page.locator("#luCourses [data-course=pets]")).toContainText("★ 7/9")
})

test("names follow the word language, buttons the menu's, and a faultless course says so", async ({
  page,
}) => {
  await openCourse(page, { ui: "sv", lu: { lang: "ru", case: "lower", decoys: "none" } })
  await expect(page.locator("#luHint")).toHaveText("💡 Visa mig")
  for (const word of ["кошка", "собака", "звезда"]) {
    await spell(page, word)
    await page.locator("#luNext").tap()
  }
  await expect(page.locator("#winText")).toHaveText("9 stjärnor av 9\nVartenda ord utan ett enda fel!")
  await page.locator("#homeBtn").tap()
  await page.locator("#luBack").tap()
  await page.locator("#hubHist").tap()
  await expect(page.locator("#histList .h1")).toHaveText("Lumikort · Питомцы · RU")
  await expect(page.locator("#histList .h2")).toContainText("★ 9/9")
})

test("a pick counts once, by a finger beside a resting one and by a key", async ({ page }) => {
  await openCourse(page, { ui: "en", lu: { lang: "en", helpAfter: 2, decoys: "none" } })
  const tile = page.locator("#luBoard .lutile", { hasText: "T" })
  const middle = async (selector: string) => {
    const box = (await page.locator(selector).boundingBox())!
    return { x: box.x + box.width / 2, y: box.y + box.height / 2 }
  }
  await expect(tile).toBeVisible()
  const resting = { ...(await middle("#luBoard .lupicture")), id: 1 }
  const second = { ...(await middle("#luBoard .lutile:has-text('T')")), id: 2 }
  const hand = await page.context().newCDPSession(page)
  await hand.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [resting] })
  await hand.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [resting, second] })
  await hand.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [resting] })
  await hand.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] })
  await expect(page.locator("#luBoard .lutile.wrong")).toHaveText("T")
  await expect(page.locator("#luBoard .lutile.hint")).toHaveCount(0)
  await tile.focus()
  await page.keyboard.press("Enter")
  await expect(page.locator("#luBoard .lutile.hint")).toHaveText("C")
})

test("a course counts from its last letter on, also when the board is left at once", async ({ page }) => {
  await page.clock.install()
  await openCourse(page, { ui: "en", lu: { lang: "en", decoys: "none" } })
  for (const word of ["CAT", "DOG", "STAR"]) {
    if (word !== "CAT") await page.locator("#luNext").tap()
    await spell(page, word)
  }
  await page.goBack()
  await expect(page.locator("#luCourses [data-course=pets]")).toContainText("★ 9/9")
  await page.clock.fastForward(2500)
  await expect(page.locator("#win")).toBeHidden()
})

test("a letter is heard long after the last tap, too", async ({ page }) => {
  const heard = await listenLate(page)
  await openCourse(page, { lu: { lang: "sv" } }, ["num_2"])
  await page.locator("#luBoard .lusquare").last().tap()
  await expect.poll(heard).toBe(true)
})

test("right tiles and squares say their letter, and a finished number its word", async ({ page }) => {
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype
    const heard: string[] = []
    Object.assign(window, { heard })
    HTMLMediaElement.prototype.play = function () {
      this.onplaying = () => heard.push(decodeURI(this.src).replace(/^.*\/|\.\w+$/g, ""))
      return play.call(this)
    }
  })
  const heard = (...names: string[]) => expect.poll(() => page.evaluate("heard")).toEqual(names)
  await openCourse(page, { lu: { lang: "sv" } }, ["num_2"])
  await page.locator("#luBoard .lusquare").last().tap()
  await heard("Sound-Å")
  await spell(page, "VT")
  await heard("Sound-Å", "Sound-T")
  await spell(page, "V")
  await heard("Sound-Å", "Sound-T", "Sound-V")
  await spell(page, "Å")
  await heard("Sound-Å", "Sound-T", "Sound-V", "num_2")
})

for (const size of ["phone", "phone sideways"] as const)
  test(`a second tap on Next costs the new word nothing: ${size}`, async ({ page }) => {
    await page.setViewportSize(SIZES[size])
    await openCourse(page, { ui: "ru", lu: { lang: "en" } })
    await spell(page, "CAT")
    const { x, y, height } = (await page.locator("#luNext").boundingBox())!
    await page.touchscreen.tap(x + 20, y + height / 2)
    await expect(page.locator("#luCount")).toHaveText("Слово 2 из 3")
    await page.touchscreen.tap(x + 20, y + height / 2)
    await spell(page, "DOG")
    await expect(page.locator("#luBoard .lustars")).toHaveText("★★★")
  })
