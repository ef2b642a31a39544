import { expect, openHub, type Page, SIZES, test } from "./page.ts"

/** From the hub to a topic's first question. Time then stands still, so a slow machine misses no verdict. */
async function start(page: Page, year: number, subject: string, topic: string): Promise<void> {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
  await page.locator("#tileSc").tap()
  await page
    .locator(".scgrade")
    .nth(year - 1)
    .tap()
  await page.getByRole("button", { name: subject }).tap()
  await page.getByRole("button", { name: topic }).tap()
}

async function answer(page: Page, typed: number): Promise<void> {
  for (const digit of String(typed)) await page.getByRole("button", { name: digit, exact: true }).tap()
  await page.getByRole("button", { name: "Answer" }).tap()
}

async function sumOnShow(page: Page): Promise<number> {
  const [a, b] = (await page.locator("#scPic").innerText()).match(/\d+/g)!.map(Number)
  return a + b
}

test("a child plays a round to its stars, and again", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await start(page, 3, "Maths", "Addition")
  await expect(page.locator("#scTurn")).toHaveText("Year 3 · Addition")
  const missed = await sumOnShow(page)
  await answer(page, missed + 1)
  await expect(page.locator("#scMsg")).toHaveText(`Not quite. The right answer: ${missed}`)
  await page.locator("#scNext").tap()
  for (let i = 1; i <= 10; i++) {
    await expect(page.locator("#scCount")).toHaveText(
      `Question ${i} of 10${i === 10 ? "  ·  once more" : ""}`,
    )
    const sum = await sumOnShow(page)
    if (i === 10) expect(sum).toBe(missed)
    await answer(page, sum)
    await expect(page.locator("#scMsg")).toHaveClass("good")
    if (i % 2) await page.keyboard.press("Enter")
    else await page.clock.runFor(850)
  }
  await expect(page.locator("#winStars")).toHaveText("★★★")
  await expect(page.locator("#winText")).toHaveText("9 of 10 right at the first try")

  await page.locator("#againBtn").tap()
  await expect(page.locator("#scCount")).toHaveText("Question 1 of 10")
  await page.locator("#scHome").tap()
  await expect(page.locator("#schome")).toBeVisible()
  await expect(page.getByRole("button", { name: "Addition" })).toContainText("90 %")

  // a worse round leaves the best result as it is
  for (const misses of [0, 1]) {
    await page.getByRole("button", { name: "Addition" }).tap()
    for (let i = 1 - misses; i <= 10; i++) {
      await expect(page.locator("#scCount")).toContainText(`Question ${i || 1} of 10`)
      const typed = (await sumOnShow(page)) + (i ? 0 : 1)
      for (const key of [...String(typed), "Enter"]) await page.keyboard.press(key)
      if (i < 10) await page.keyboard.press("Enter")
    }
    // it counts although its card never comes
    await page.locator("#scHome").tap()
    await expect(page.getByRole("button", { name: "Addition" })).toContainText("100 %")
  }
  await page.clock.resume()
  await page.reload()
  await start(page, 3, "Maths", "Addition")
  await page.locator("#scHome").tap()
  await expect(page.getByRole("button", { name: "Addition" })).toContainText("100 %")
})

test("a double tap on Next types nothing into the next question", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await start(page, 3, "Maths", "Addition")
  const place = await page.getByRole("button", { name: "Answer" }).boundingBox()
  await answer(page, (await sumOnShow(page)) + 1)
  expect(await page.locator("#scNext").boundingBox()).toEqual(place)
  await page.locator("#scNext").tap()
  await page.touchscreen.tap(place!.x + place!.width / 2, place!.y + place!.height / 2)
  await expect(page.locator(".scvalue")).toHaveText("?")
})

test("two thumbs type faster than they lift, and a resting one types nothing", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await start(page, 3, "Maths", "Addition")
  const hand = await page.context().newCDPSession(page)
  const touch = (type: "touchStart" | "touchEnd", ...touchPoints: { x: number; y: number; id: number }[]) =>
    hand.send("Input.dispatchTouchEvent", { type, touchPoints })
  const thumb = async (digit: string, id: number) => {
    const { x, y } = (await page.getByRole("button", { name: digit, exact: true }).boundingBox())!
    return { x: x + 20, y: y + 20, id }
  }
  const [four, six] = [await thumb("4", 1), await thumb("6", 2)]
  await touch("touchStart", four)
  await touch("touchStart", four, six)
  await touch("touchEnd", four)
  await touch("touchEnd")
  await expect(page.locator(".scvalue")).toHaveText("46")
  await touch("touchStart", four)
  await page.clock.runFor(500)
  await touch("touchStart", four, six)
  await touch("touchEnd", six)
  await touch("touchEnd")
  await touch("touchStart", four, six)
  await page.clock.runFor(900)
  await touch("touchEnd")
  await expect(page.locator(".scvalue")).toHaveText("466")
})

test("keys answer the question and leave the focused button alone", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await start(page, 3, "Maths", "Addition")
  const sum = String(await sumOnShow(page))
  await page.getByRole("button", { name: "7", exact: true }).focus()
  for (const key of [...sum, "9", "Backspace", "Enter"]) await page.keyboard.press(key)
  await expect(page.locator(".scvalue.right")).toHaveText(sum)

  await page.locator("#scHome").tap()
  await page.getByRole("button", { name: "Greater or smaller" }).tap()
  await expect(page.locator(".scchoice")).toHaveText(["<", "=", ">"])
  const [a, b] = (await page.locator("#scPic").innerText()).match(/\d+/g)!.map(Number)
  await page.locator("#scTalk").focus()
  await page.keyboard.press(String(Math.sign(a - b) + 2))
  await expect(page.locator("#scMsg")).toHaveClass("good")
  await page.keyboard.press("Enter")
  await expect(page.locator("#scCount")).toHaveText("Question 2 of 10")
  await expect(page.locator("#scTalk")).toHaveAttribute("aria-pressed", "true")

  // as a browser that translates the page
  for (const choice of await page.locator(".scchoice").all())
    await choice.evaluate(button => void (button.textContent = "más"))
  await page.keyboard.press("1")
  await expect(page.locator(".scchoice.right")).toHaveCount(1)
})

test("questions are read aloud, each part in its language, until that is switched off", async ({ page }) => {
  await page.addInitScript(() => {
    const said: string[][] = []
    const speech = {
      said,
      getVoices: () => [],
      cancel() {},
      speak: (one: SpeechSynthesisUtterance) => said.push([one.text, one.lang]),
    }
    Object.defineProperty(window, "speechSynthesis", { value: speech })
  })
  const said = () =>
    page.evaluate(() => (window.speechSynthesis as unknown as { said: string[][] }).said.splice(0))
  await openHub(page, { ui: "sv" })
  await start(page, 1, "Engelska", "Vad heter det på engelska?")
  await page.clock.runFor(250)
  const choices = await page.locator(".scchoice").allTextContents()
  expect(await said()).toEqual([
    ["Vad heter det på engelska?", "sv-SE"],
    ...choices.map(word => [word, "en-GB"]),
  ])

  // speech that has not begun is dropped too
  await page.locator("#scSay").tap()
  await page.locator("#scTalk").tap()
  await page.clock.runFor(250)
  expect(await said()).toEqual([])
  await page.locator(".scchoice").first().tap()
  await page.clock.runFor(250)
  expect(await said()).toEqual([])
})

test("long Russian subject names fit their tiles, however the device is held", async ({ page }) => {
  await openHub(page, { ui: "ru" })
  await page.locator("#tileSc").tap()
  await page.locator(".scgrade").first().tap()
  for (const size of [SIZES.phone, SIZES["phone sideways"], { width: 1024, height: 690 }]) {
    await page.setViewportSize(size)
    const cut = await page
      .locator(".scsubjects .tile")
      .evaluateAll(tiles =>
        tiles.filter(tile => tile.scrollWidth > tile.clientWidth).map(tile => tile.textContent),
      )
    expect(cut).toEqual([])
    const last = await page.locator(".scsubjects .tile").last().boundingBox()
    expect(last!.x + last!.width).toBeLessThan(size.width)
  }
})

test("lists of one and of many topics fill a tablet", async ({ page }) => {
  await page.setViewportSize(SIZES.tablet)
  await openHub(page, { ui: "en" })
  await page.locator("#tileSc").tap()
  await page.locator(".scgrade").first().tap()
  for (const subject of ["Geography", "Swedish", "Maths"]) {
    await page.getByRole("button", { name: subject }).tap()
    for (const size of [SIZES.tablet, SIZES["tablet sideways"]]) {
      await page.setViewportSize(size)
      const help = (await page.locator("#scSetup > .bigbtn").boundingBox())!
      expect(size.height - help.y - help.height, subject).toBeLessThan(40)
    }
    await page.locator("#scBack0").tap()
  }
})
