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

const press = (page: Page, name: string | RegExp) => page.getByRole("button", { name }).first().tap()

async function openSection(page: Page, name: string): Promise<void> {
  await openHub(page, { ui: "en" })
  await page.locator("#tileLd").tap()
  await press(page, name)
}

async function finish(page: Page): Promise<void> {
  await expect(page.locator("#ldNext")).toBeVisible()
  while (await page.locator("#ldNext").isVisible()) await page.locator("#ldNext").tap()
}

test("a child counts, finishes, practises and finds the way back, on a device without a voice", async ({
  page,
}) => {
  await fastClock(page)
  await page.addInitScript(() => Object.defineProperty(window, "speechSynthesis", { value: undefined }))
  await openSection(page, "Count with me")
  await press(page, "Count and point")
  await expect(page.locator("#ldLTalk")).toBeHidden()
  await expect(page.locator("#ldPrev")).toBeDisabled()
  for (const i of [2, 0, 2, 1, 3]) await page.locator(".ldcell").nth(i).tap()
  await expect(page.locator(".ldnum")).toHaveText(["2", "3", "1", "4"])
  await expectFits(page, "#ldStage, #ldCap")
  await finish(page)
  await expectFits(page, "#ldEnd")

  await press(page, "Practise this")
  await expect(page.locator("#scTurn")).toContainText("Year 1")
  await page.goBack()
  await expect(page.locator("#ldCount")).toHaveText("4 of 4")
  await finish(page)
  await press(page, "Another example")
  await expect(page.locator("#ldCount")).toHaveText("1 of 4")
  await finish(page)
  await press(page, "More lessons")
  await expect(page.locator("[data-lesson=count]")).toBeVisible()

  await page.reload()
  await page.locator("#tileLd").tap()
  await press(page, "Count with me")
  await expect(page.locator(".ldlesson", { hasText: "Seen" })).toHaveText(/Count and point/)
})

test("things slide from where they are seen, also in the middle of a slide", async ({ page }) => {
  await openSection(page, "Count with me")
  await press(page, "Make a ten first")
  await page.locator("#ldNext").tap()
  const seen = await page.evaluate(() => {
    const apple = () => document.querySelector('[data-id="a6"]')!
    /** Turns the page and tells where the apple is at these times of its slide. */
    const turn = (button: string, ...times: number[]) => {
      document.getElementById(button)!.click()
      const slide = apple()
        .getAnimations()
        .find(motion => !(motion instanceof CSSAnimation))!
      return times.map(time => {
        slide.currentTime = time
        return middle()
      })
    }
    const middle = () => {
      const { top, height } = apple().getBoundingClientRect()
      return Math.round(top + height / 2)
    }
    return [middle(), ...turn("ldNext", 0, 699, 350), ...turn("ldPrev", 0)]
  })
  const [before, start, end, halfway, turned] = seen
  expect(start).toBe(before)
  expect(end - halfway).toBeGreaterThan(20)
  expect(halfway - start).toBeGreaterThan(20)
  expect(turned).toBe(halfway)
})

test("the voice reads each step, and falls silent at once when it is switched off", async ({ page }) => {
  const said: string[] = []
  await page.exposeFunction("heard", (text: string) => said.push(text))
  await page.addInitScript("speechSynthesis.speak = words => heard(words.text)")
  await page.clock.install()
  await openSection(page, "Count with me")
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
  await press(page, "Tens and ones")
  await page.clock.runFor(200)
  for (const button of ["#ldNext", "#ldLTalk"]) await page.locator(button).tap()
  await page.clock.runFor(200)
  for (const button of ["#ldNext", "#ldLSay"]) await page.locator(button).tap()
  await page.clock.runFor(200)
  await expect
    .poll(() => said)
    .toEqual([expect.stringMatching(/^Big numbers/), expect.stringMatching(/^This is what 34/)])
})

test("the body map opens lessons by name and by organ, and is found again", async ({ page }) => {
  await fastClock(page)
  await openSection(page, "The body")
  await press(page, "The body inside")
  await expect(page.locator(".ldlab")).toHaveCount(11)
  await press(page, "Girl")
  await expect(page.locator(".ldlab")).toHaveCount(13)
  await page.locator(".ldlab text", { hasText: "The liver" }).tap()
  await expect(page.locator("#ldLTitle")).toHaveText(/liver/i)
  await page.locator("#ldLHome").tap()
  const kidney = (await page.locator("[data-k=kidneys] ellipse").first().boundingBox())!
  await page.touchscreen.tap(kidney.x + kidney.width / 2, kidney.y + kidney.height / 2)
  await expect(page.locator("#ldLTitle")).toHaveText(/kidney/i)
  await page.locator("#ldLHome").tap()
  await page.locator("[data-k=heart]").tap({ position: { x: 9, y: 6 } })
  await expect(page.locator("#ldLTitle")).toHaveText(/heart/i)
  await finish(page)
  await press(page, "Advanced:")
  await finish(page)
  await press(page, "More lessons")
  await expect(page.locator(".ldlab")).toHaveCount(13)

  await page.goBack()
  await page.locator("#tileLd").tap()
  await page.locator("#ldBack0").tap()
  await expect(page.locator("#hub")).toBeVisible()
})

for (const ui of ["sv", "en", "ru"])
  test(`the body map is seen whole, with names to read and to hit (${ui})`, async ({ page }) => {
    await openHub(page, { ui })
    for (const place of ["#tileLd", ".ldsec:nth-child(3)", ".ldsec", ".ldlevel .chip:last-child"])
      await page.locator(place).tap()
    for (const size of Object.values(SIZES)) {
      await turn(page, size)
      const faults = await page.locator(".ldlab").evaluateAll(names => {
        const board = document.querySelector(".ldmap")!.getBoundingClientRect()
        return names.flatMap(name => {
          const [text] = name.querySelectorAll("text")
          const letters = text.getScreenCTM()!.a * Number.parseFloat(getComputedStyle(text).fontSize)
          const { left, right, top, bottom } = text.getBoundingClientRect()
          const inside = left > board.left && right < board.right && top > board.top && bottom < board.bottom
          const { width, height } = name.querySelector("rect")!.getBoundingClientRect()
          return inside && letters >= 14 && width >= 48 && height >= 48 ? [] : [name.textContent]
        })
      })
      expect(faults).toEqual([])
      await expect(page.locator("#ldSetup > .bigbtn")).toBeInViewport({ ratio: 1 })
    }
  })

for (const ui of ["sv", "en", "ru"])
  test(`every step of every lesson is seen whole on a phone (${ui})`, async ({ page }) => {
    await page.setViewportSize(ui === "en" ? SIZES["phone sideways"] : SIZES.phone)
    await openHub(page, { ui, sfx: false, ld: { talk: false } })
    await page.locator("#tileLd").tap()
    await expect(page.locator("#ldhome")).toBeVisible()
    const { lessons, cut, strips } = await page.evaluate(async () => {
      await document.fonts.ready
      const all = (selector: string) => [...document.querySelectorAll<HTMLElement>(selector)]
      const [[column], [next], [count]] = ["#ldColumn", "#ldNext", "#ldCount"].map(all)
      // a lesson that is started while another is on show takes its place, so the lists can be gathered first
      const buttons = all(".ldsec").flatMap((button, section) => {
        if (button.textContent!.match(/Jorden|The Earth|Земля/)) return []
        all(".ldsec")[section].click()
        const easy = all(".ldlesson")
        all(".ldlevel .chip")[1]?.click()
        const both = new Set([...easy, ...all(".ldlesson")])
        all("#ldBack0")[0].click()
        return [...both]
      })
      const cut: string[] = []
      const strips: string[] = []
      for (const button of buttons)
        for (button.click(); next.offsetParent; next.click()) {
          const step = `${button.dataset.lesson} ${count.textContent}`
          if (column.scrollHeight > column.clientHeight + 1 || column.scrollWidth > column.clientWidth + 1)
            cut.push(step)
          const [tiles] = all("#ldStage .ldtiles")
          if (tiles && tiles.parentElement!.clientHeight > 2 * tiles.offsetHeight) strips.push(step)
        }
      return { lessons: buttons.length, cut, strips }
    })
    expect({ cut, strips }).toEqual({ cut: [], strips: [] })
    expect(lessons).toBe(90)
  })

test.describe("on a screen of three pixels to one", () => {
  test.use({ deviceScaleFactor: 3 })

  test("a tap on the globe finds the country under the finger", async ({ page }) => {
    await page.clock.install()
    await openHub(page, { ui: "en" })
    await page.locator("#tileLd").tap()
    await expect(page.locator("#ldhome")).toBeVisible()
    // without frames the globe stays where it begins, at 12° east and 30° north
    await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
    await press(page, "The Earth")
    const card = page.locator("#ldCard")
    const box = (await page.locator("#ldCanvas").boundingBox())!
    const [x, y, radius] = [box.x + box.width / 2, box.y + box.height / 2, 0.475 * box.height]
    const degree = radius / 57.3

    await page.touchscreen.tap(x + 1.5 * degree, y - 0.53 * radius)
    await expect(card).toContainText(/Sweden.*Stockholm.*About 11 million people.*Our own country/)
    await press(page, "Tell me more")
    await expect(page.locator(".ldadv .ldfact:visible")).toHaveCount(4)
    await page.touchscreen.tap(x - 0.7 * radius, y)
    await expect(card).toContainText("Tap a country")

    const third: [number, number][] = [0, 1, 2].map(i => [x - 2.7 * i * degree, y + 80 - 9.93 * i * degree])
    await dragBesideHand(page, [x - 0.7 * radius, y], [third, third, third])
    for (let i = 0; i < 5; i++) await page.locator("#ldZoomIn").tap()
    await page.touchscreen.tap(x, y)
    await expect(card).toContainText(/Lesotho.*Maseru.*Sweden is 15 times as big/)
    await press(page, "Compare size")
    await press(page, "Russia")
    await expect(card).toContainText(/Moscow.*this is the biggest/s)
    await page.clock.runFor(900)
    await page.touchscreen.tap(x, y)
    await expect(page.locator(".ldcardname")).toHaveText("Russia")

    await page.clock.resume()
    await expectFits(page, "#ldCanvas")
  })
})
