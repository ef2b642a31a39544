import type { SL_DEFAULTS } from "../src/sl/defaults.ts"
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
import { installNative } from "./xv-native.ts"

type Cell = [x: number, y: number]

/** Rows 13 and 14 are open grass; the moat runs through row 12, and a tree stands on (2, 15). */
const CASTLE = { theme: "castle", seed: 69, shape: "P" }
const BABIES = [
  { t: "baby", x: 2, y: 13, d: 1 },
  { t: "baby", x: 6, y: 13, d: -1 },
]

const stored = (page: Page): Promise<typeof SL_DEFAULTS> =>
  page.evaluate(() => JSON.parse(localStorage.getItem("pn_memory_settings")!).sl)

const items = async (page: Page) =>
  (await stored(page)).cur!.dinos.map(({ t, x, y, d, r }) => `${t}${r ? `+${r}` : ""} ${x} ${y} ${d}`)

const press = (page: Page, name: string) =>
  page.locator("#slDlgBtns, #askDlg").getByRole("button", { name }).tap()

async function enter(page: Page, dinos: object[] = [], more = {}) {
  await openHub(page, { ui: "en", sl: { theme: "castle", cur: { ...CASTLE, dinos }, ...more } })
  await page.locator("#tileSl").tap()
  await expect(page.locator("#slCanvas")).toBeVisible()
  const box = (await page.locator("#slCanvas").boundingBox())!
  const cell = Math.floor(Math.min(box.width / 12, box.height / 18))
  const inPage = ([x, y]: Cell): Cell => [
    box.x + box.width / 2 + (x - 5.5) * cell,
    box.y + box.height / 2 + (y - 8.5) * cell,
  ]
  const client = await page.context().newCDPSession(page)
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", one: Cell) => {
    const [x, y] = inPage(one)
    return client.send("Input.dispatchTouchEvent", { type, touchPoints: [{ x, y }] })
  }
  /** A tap on one cell, or a drag over several. */
  const finger = async (...cells: Cell[]) => {
    for (const [i, one] of cells.entries()) await touch(i ? "touchMove" : "touchStart", one)
    await touch("touchEnd", cells.at(-1)!)
  }
  return Object.assign(finger, { inPage })
}

test("items are put out, dragged, turned and removed, and all is remembered", async ({ page }) => {
  const finger = await enter(page)
  await finger([8, 14])
  await finger([2, 15])
  await expect(page.locator("#slHint")).toHaveText("It cannot stand there.")
  await page.locator("#slFlip").tap()
  await finger([8, 14], [6, 14], [5, 13], [5, 12])
  await expect.poll(() => items(page)).toEqual(["trex 5 13 -1"])

  await page.locator('.sldino[data-key="rocketdino"]').tap()
  await page.locator('.sldino[data-key="baby"]').tap()
  await finger([1, 6])
  await page.locator('.sldino[data-key="fw"]').tap()
  await finger([9, 16])
  await expect(page.locator("#slFlip")).toBeDisabled()
  await finger([5, 13])
  await page.locator("#slRemove").tap()
  await page.reload()
  await page.locator("#tileSl").tap()
  await expectFits(page, "#slCanvas")
  expect(await items(page)).toEqual(["rocket+baby 1 6 -1", "fireworks 9 16 -1"])

  await page.locator('.sltheme[data-key="desert"]').tap()
  await press(page, "No")
  expect((await stored(page)).cur).toMatchObject(CASTLE)
  await page.locator("#slClear").tap()
  await press(page, "Remove")
  await expect.poll(() => items(page)).toEqual([])
  await page.locator("#slRun").tap()
  await page.locator(".slbb .go", { hasText: "Edit" }).tap()
  await page.setViewportSize(SIZES["tablet sideways"])
  await expect(page.locator("#slgame")).toHaveClass(/slside/)
  await page.locator('.sltheme[data-key="desert"]').tap()
  await expect.poll(async () => (await stored(page)).cur).toMatchObject({ theme: "desert", shape: "L" })
})

test("all worlds and figures have their names, whole on their buttons", async ({ page }) => {
  await openHub(page, { ui: "sv" })
  await page.locator("#tileSl").tap()
  await expect(page.locator(".sldino")).toHaveCount(13)
  const nameless = () =>
    [...document.querySelectorAll(".sltheme, .sldino")].flatMap(button => {
      const name = document.createRange()
      name.selectNodeContents(button.lastChild!)
      const [text, box] = [name, button].map(one => one.getBoundingClientRect())
      return text.width && text.left >= box.left && text.right <= box.right ? [] : button.textContent
    })
  for (const [shape, size] of Object.entries(SIZES)) {
    await turn(page, size)
    await expect.poll(() => page.evaluate(nameless), { message: shape }).toEqual([])
  }
})

test("a dinosaur follows its finger while the other hand rests on a tree", async ({ page }) => {
  const { inPage } = await enter(page, BABIES.slice(0, 1))
  const ways: Cell[][] = [2, 4, 6].map(x => [0, 1, 2].map(dx => [x + dx, 13]))
  await dragBesideHand(
    page,
    inPage([2, 15]),
    ways.map(way => way.map(inPage)),
  )
  await expect.poll(() => items(page)).toEqual(["baby 8 13 1"])
})

test("a seventeenth item finds no room", async ({ page }) => {
  const finger = await enter(page, Array(16).fill(BABIES[0]))
  await finger([8, 14])
  await expect(page.locator("#slHint")).toHaveText("There is no room for more.")
  expect(await items(page)).toHaveLength(16)
})

test("a run ends with its banner, and leaves the items where they were put", async ({ page }) => {
  await fastClock(page, 6)
  await enter(page, [...BABIES, { t: "rocket", x: 9, y: 1, d: 1, r: "trex" }])
  const before = await page.locator("#slCanvas").screenshot()
  await page.locator("#slRun").tap()
  await expect(page.locator("#slPal")).toBeHidden()
  const lines = ["💥 2 crashed", "🚀 Rockets lifted off: 1", "🦖 Dinosaurs went along: 1"]
  await expect(page.locator(".slbl p")).toHaveText(lines)
  await page.locator(".slbb button:not(.go)", { hasText: "Edit" }).tap()
  expect((await page.locator("#slCanvas").screenshot()).equals(before)).toBe(true)
  await page.locator("#slRun").tap()
  await expect(page.locator("#slBanner")).toBeVisible()
  await expectFits(page, "#slBanner")
  await page.locator("#slHome").tap()
  await page.locator("#tileSl").tap()
  await expect(page.locator("#slBanner")).toBeHidden()
  await expect(page.locator("#slRun")).toBeVisible()
})

test("worlds are saved, opened and deleted; a full store saves nothing and says so", async ({ page }) => {
  const old = Array.from({ length: 30 }, (_, i) => ({ ...CASTLE, theme: "island", name: `Island ${30 - i}` }))
  const finger = await enter(page, BABIES, { n: 30, saved: old })
  for (const answer of ["No", "Remove"]) {
    await page.locator("#slSaveBtn").tap()
    await expect(page.locator("#askDlg")).toContainText("Remove Island 1 to make room")
    expect((await stored(page)).saved.at(-1)!.name).toBe("Island 1")
    await press(page, answer)
  }
  await page.reload()
  await page.locator("#tileSl").tap()
  await page.locator("#slLoadBtn").tap()
  await expect(page.locator(".slname").first()).toHaveText("Castle 31 · 2")
  const there = page.locator(".slsv")
  await expect(there.locator(".slname").last()).toHaveText("Island 2 · 0")
  await expect(there.locator("img")).toHaveJSProperty("naturalHeight", 324)
  for (const answer of ["No", "Remove"]) {
    await page.locator(".slsvx").nth(1).tap()
    await expect(page.locator("#askDlg")).toContainText("Remove Island 30?")
    await press(page, answer)
    await expect(there).toHaveCount(answer === "No" ? 30 : 29)
  }
  await there.nth(2).tap()
  await expect(page.locator(".sltheme.on")).toContainText("Island")
  // what is saved isn't saved again
  await page.locator("#slSaveBtn").tap()
  await expect(page.locator("#slHint")).toHaveText("Saved!")
  await page.locator('.sldino[data-key="fw"]').tap()
  await finger([5, 9])

  await page.evaluate(() => {
    Storage.prototype.setItem = () => {
      throw new Error("full")
    }
  })
  await page.locator("#slSaveBtn").tap()
  await expect(page.locator("#slHint")).toHaveText("There is no room for more.")
  await page.locator("#slLoadBtn").tap()
  await expect(there).toHaveCount(29)
})

test("opening a saved world asks before it wipes one that isn't saved", async ({ page }) => {
  await enter(page, BABIES, {
    n: 1,
    saved: [{ ...CASTLE, theme: "island", dinos: BABIES, name: "Island 1" }],
  })
  const list = page.locator("#slLoadBtn")
  const world = page.locator(".slopen").last()
  await list.tap()
  for (const [answer, theme] of [
    ["No", "castle"],
    ["Open", "island"],
  ]) {
    await world.tap()
    await press(page, answer)
    await expect.poll(async () => (await stored(page)).cur).toMatchObject({ theme, dinos: BABIES })
  }
  await page.locator("#slSaveBtn").tap()
  await list.tap()
  await world.tap()
  await expect(page.locator("#slDlg")).toBeHidden()
})

test("a run is filmed; the film plays, shows the world, and is handed to the app", async ({ page }) => {
  await page.addInitScript(installNative, { answers: { canSave: true, exportEnd: "!no space" } })
  await enter(page, BABIES)
  await page.locator("#slRun").tap()
  await page.locator("#slFilm").tap()
  const player = page.locator("#slDlg video")
  await expect(player).toBeVisible()
  await expect.poll(() => player.evaluate((video: HTMLVideoElement) => video.currentTime)).toBeGreaterThan(0)
  const [r, g, b] = await player.evaluate((video: HTMLVideoElement) => {
    const pen = document.createElement("canvas").getContext("2d")!
    pen.drawImage(video, 0, 0, 120, 180)
    return [...pen.getImageData(95, 140, 1, 1).data]
  })
  expect(g, "grass").toBeGreaterThan(Math.max(150, r, b))

  await press(page, "Save")
  await expect(page.locator(".slstatus")).toHaveText("It did not work: no space")
  await page.evaluate(() => delete standIn.answers.exportEnd)
  await press(page, "Share")
  await expect(page.locator(".slstatus")).toHaveText("Done! Pick where to share it.")
  expect(await page.evaluate(() => standIn.exported.at(-1))).toMatchObject({
    name: expect.stringMatching(/^saurland-castle-\d{8}\.(mp4|webm)$/),
    mode: "share",
  })
})

test("Again, Edit and opening a world each drop a film under way", async ({ page }) => {
  await page.clock.install()
  await enter(page, BABIES, { saved: [{ ...CASTLE, name: "Castle 1", dinos: BABIES }] })
  await page.clock.pauseAt(Date.now() + 3_600_000)
  const ways = [["#slAgain"], ["#slEdit", "#slRun"], ["#slLoadBtn", ".slopen", "#slRun"]]
  await page.locator("#slRun").tap()
  for (const way of ways) {
    await page.locator("#slFilm").tap()
    await expect(page.locator("#slHint")).toHaveText("● Recording…")
    await expect(page.locator("#slFast")).toBeDisabled()
    for (const button of way) await page.locator(button).tap()
    await expect(page.locator("#slHint")).toHaveText("Look!")
  }
  await page.clock.runFor(5000)
  await expect(page.locator("#slBanner")).toBeVisible()
  await expect(page.locator("#slDlg")).toBeHidden()
})
