import {
  dragBesideHand,
  expect,
  expectFits,
  fastClock,
  openHub,
  type Page,
  SIZES,
  test,
  turn,
} from "./page.ts"

async function enter(page: Page, place: string, su: Record<string, unknown> = {}): Promise<void> {
  await openHub(page, { ui: "en", su: { nlang: "en", ...su } })
  await page.locator("#tileSu").tap()
  await page.locator(`[data-place=${place}]`).tap()
}

async function press(page: Page, keys: Iterable<string>): Promise<void> {
  for (const key of keys) await page.locator(`.screen:not(.hidden) [data-key="${key}"]`).tap()
}

/** Leaves for the hub, and opens the one replay that the visit has saved. */
async function replayOfVisit(page: Page, line: string): Promise<void> {
  await page.locator(".screen:not(.hidden) .backbtn").tap()
  await page.locator("#suBack0").tap()
  await page.locator("#hubHist").tap()
  await expect(page.locator(".histrow")).toContainText([line])
  await expect(page.locator(".histrow")).toHaveCount(1)
  await page.locator(".histrow").tap()
  await expect(page.locator("#rCaption")).toContainText("Start.")
}

test("the Swedish voice plays its recordings, and the sum lights word by word", async ({ page }) => {
  await page.addInitScript(() => {
    const seen = { words: 0, lit: [] as string[] }
    Object.assign(window, { seen })
    const { start } = AudioBufferSourceNode.prototype
    AudioBufferSourceNode.prototype.start = function (...args) {
      seen.words++
      start.apply(this, args)
    }
    new MutationObserver(() => {
      const lit = [...document.querySelectorAll("#sucalc .lit")].map(one => one.textContent).join(" ")
      if (lit && lit !== seen.lit.at(-1)) seen.lit.push(lit)
    }).observe(document, { attributeFilter: ["class"], subtree: true })
  })
  await enter(page, "calc", { nlang: "sv" })
  await press(page, "7+2=")
  const seen = () =>
    page.evaluate(() => (window as unknown as { seen: { words: number; lit: string[] } }).seen)
  await expect.poll(async () => (await seen()).lit.length).toBeGreaterThan(1)
  await expect(page.locator("#sucalc .lit")).toHaveCount(0)
  const { words, lit } = await seen()
  expect(words).toBe(5)
  // a busy machine may miss a word, but never mixes them up
  expect(lit).toEqual(["7 sju", "+ plus", "2 två", "= är", "9 nio"].filter(one => lit.includes(one)))
})

test("Count plays a range to its end, takes a vast one, and is saved once", async ({ page }) => {
  await fastClock(page)
  await enter(page, "count", { pause: 0 })
  await page.locator("#sucMore").tap()
  // a tap that leaves a field counts as well
  await page.locator("#sucTo").fill("7")
  await page.getByRole("button", { name: "by 10s" }).tap()
  await expect(page.locator("#sucPos")).toHaveText("10 of 10")
  await expect(page.locator("#sucPlay")).not.toHaveClass(/i-pause/)
  await expect(page.locator("#sucBlocks [data-block]")).toHaveAttribute("data-block", "hundred")
  // "one hundred" is written as it is said
  await expect(page.locator("#sucWritten")).toBeEmpty()
  await page.locator("#sucDigits .sud").first().tap()
  await expectFits(page, "#sucDigits, #sucPlay, #sucPresets")
  // only an upright phone folds anything away
  await turn(page, SIZES["tablet sideways"])
  await expect(page.locator("#sucMore")).toBeHidden()
  await expect(page.locator("#sucRanges .on")).toHaveText("by 10s")
  await turn(page, SIZES.phone)

  await page.locator("#sucFrom").fill("999 999 999 999 999")
  await page.locator("#sucStep").fill("0")
  await page.locator("#sucStep").blur()
  await expect(page.locator("#sucStep")).toHaveValue("10")
  await expect(page.locator("#sucDigits")).toHaveText("999999999999999")
  await expect(page.locator("#sucBlocks")).toContainText("Too many")
  await page.locator("#sucLast").tap()
  await expect(page.locator("#sucDigits")).toHaveText("109")
  await replayOfVisit(page, "11 •")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toHaveText("10 - ten. A whole ten: 10!")
})

test("Say it says what is typed, and judges what was heard", async ({ page }) => {
  await fastClock(page)
  await enter(page, "say", { nlang: "sv" })
  await page.keyboard.type("017345\n")
  await expect(page.locator("#susChips")).toHaveText("10 000+7 000+300+40+5")
  await expectFits(page, "#susDigits, #susKeys")
  await press(page, "<")
  await expect(page.locator("#susDigits")).toHaveText("1734")
  await expect(page.locator("#susWords")).toBeEmpty()

  await page.evaluate(() => {
    Math.random = () => 0.999
  })
  await page.getByRole("button", { name: "Listen and write" }).tap()
  await press(page, ["2", "4", "go"])
  await expect(page.locator("#susMsg")).toContainText("Not quite")
  await press(page, ["0", "1", "0", "0", "go", "7"])
  await expect(page.locator("#susWritten")).toHaveText("etthundra")
  await replayOfVisit(page, "3 • · 1/2")
})

test("a number that can't be heard isn't asked for", async ({ page }) => {
  await enter(page, "say")
  await page.getByRole("button", { name: "Listen and write" }).tap()
  await expect(page.locator("#susMsg")).toContainText("not recorded in EN")
  await expectFits(page, "#susMsg, #susKeys")
  await page.locator("#susay .suvoice").tap()
  await page.getByRole("button", { name: "Next one" }).tap()
  await expect(page.locator("#susMsg")).toContainText("The voice is off")
})

test("the calculator keeps a refused sum, moves its apples, and goes on with long answers", async ({
  page,
}) => {
  await fastClock(page)
  await enter(page, "calc")
  const line = page.locator("#sukExpr")
  await press(page, "8/0=")
  await expect(page.locator("#sukCap")).toHaveText("You cannot divide by zero.")
  await expectFits(page, "#sukKeys, #sukBoard, #sukCap")
  await press(page, "3=")
  await expect(line).toHaveText("8÷3=2r2")
  await expect(page.locator("#sukStep")).toHaveText("step 3 of 3")
  await page.keyboard.press("Enter")
  await expectFits(page, "#sukMore, #sukBoard, #sukCap")

  // put aside, the visit is saved; it goes on afterwards, and stays one entry
  await page.evaluate(() => dispatchEvent(new Event("pagehide")))
  expect(await page.evaluate(() => localStorage.getItem("pn_replays"))).toContain('"nums":[8,3]')
  await page.keyboard.press("Enter")
  await expect(page.locator("#sukStep")).toHaveText("step 3 of 3")

  await page.locator("#sukFirst").tap()
  const apple = (await page.locator("#sukBoard [data-id=a0]").elementHandle())!
  const inPile = (await apple.boundingBox())!.y
  await page.locator("#sukNext").tap()
  await expect.poll(async () => (await apple.boundingBox())?.y).toBeGreaterThan(inPile)

  await page.keyboard.type("+x999999*99999*99999*99999=*")
  await expect(page.locator("#sukKeys")).toBeVisible()
  await page.keyboard.press("Backspace")
  await page.keyboard.type("7+1=")
  await expect(line).toHaveText("199 992 000 119 999 200 002+1=199 992 000 119 999 200 003")
  await replayOfVisit(page, "3 •")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rBoard [data-id^=a]")).toHaveCount(8)
})

test("the clock turns under one hand while the other rests on it", async ({ page }) => {
  await page.clock.setFixedTime(new Date(2030, 0, 1, 9, 50))
  await enter(page, "clock")
  const { x, y, width, height } = (await page.locator("#sulClock").boundingBox())!
  const at = (dx: number, dy: number): [number, number] => [x + width / 2 + dx, y + height / 2 + dy]
  const round = [at(90, 0), at(0, 90), at(-90, 0), at(0, -90), at(90, 0)]
  await dragBesideHand(page, at(-70, -70), [round, round, round])
  await expect(page.locator("#sulDigital")).toHaveText(/^12:50/)
})

test("the clock's long hand carries the hour, and practice hides the time until it is read", async ({
  page,
}) => {
  await page.clock.setFixedTime(new Date(2030, 0, 1, 23, 52))
  await enter(page, "clock")
  const digital = page.locator("#sulDigital")
  await expect(digital).toHaveText("23:5023 − 12 = 11")
  await expect(page.locator("#sulNote")).toContainText("The short hand has passed 11.")
  await expectFits(page, "#sulClock")
  const { x, y, width, height } = (await page.locator("#sulClock").boundingBox())!
  const moveTo = (dx: number, dy: number) =>
    page.mouse.move(x + width / 2 + 90 * dx, y + height / 2 + 90 * dy)
  await moveTo(1, 0)
  await page.mouse.down()
  for (const [dx, dy] of [
    [0, 1],
    [-1, 0],
    [0, -1],
    [1, 0],
  ])
    await moveTo(dx, dy)
  await page.mouse.up()
  await expect(digital).toHaveText("00:500 → 12")
  await expect(page.locator(".suway").first()).toHaveText("tentoone")

  // questions for 13:00 with the dial at 0:00, then for 0:00
  await page.evaluate(() => {
    const draws = [13.5 / 24]
    Math.random = () => draws.shift() ?? 0
  })
  await page.getByRole("button", { name: "Set the clock" }).tap()
  await page.getByRole("button", { name: "+1 h" }).tap()
  await expect(page.locator("#sulQuiz .good")).toHaveText("Right!")
  const hands = page.locator("svg:visible > g[stroke-linecap] > path")
  await page.getByRole("button", { name: "Long hand only" }).tap()
  await expect(hands).toHaveCount(1)
  await expect(page.locator("#sulNote")).toHaveText(/^0 minutes: the long hand points at 12/)
  await page.getByRole("button", { name: "What time is it?" }).tap()
  await expect(hands).toHaveCount(2)
  await expect(digital).toHaveText("--:--")
  await expect(page.locator("#sulModes .on")).toHaveText(["Both hands", "Quarters"])
  await expect(page.getByRole("button", { name: "Long hand only" })).toBeDisabled()
  await expect(page.locator(".suway")).toHaveCount(0)
  // whoever turns the hands is still asked for the same time
  await page.getByRole("button", { name: "+1 h" }).tap()
  await page.getByRole("button", { name: "11:55" }).tap()
  await page.getByRole("button", { name: "12:00" }).tap()
  await expect(digital).toContainText("00:00")
  // the short hand stays while the time is said
  await expect(hands).toHaveCount(2)
  await replayOfVisit(page, "5 • · 2/3")
  await page.locator("#rNext").tap()
  await expect(hands).toHaveCount(1)
  await page.locator("#rNext").tap()
  await expect(hands).toHaveCount(2)
})

test("numbers follow Russian cards, there and back, until their language is picked", async ({ page }) => {
  await openHub(page, { su: { nlang: "ru" } })
  await page.locator("#tileSu").tap()
  await expect(page.locator("#suLangs .on")).toHaveText("SV")
  await page.locator("#suBack0").tap()
  await page.locator("#hubLangChips").getByText("RU", { exact: true }).tap()
  await page.reload()
  await page.locator("#tileSu").tap()
  await expect(page.locator("#suNote")).toContainText("RU")
  await page.locator("#suLangs .chip").first().tap()
  await page.reload()
  await page.locator("#tileSu").tap()
  await expect(page.locator("#suLangs .on")).toHaveText("SV")
  await expect(page.locator("#suNote")).toBeHidden()
})
