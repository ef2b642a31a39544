import { expect, openHub, type Page, test } from "./page.ts"

const onShow = (page: Page, id: string) => expect(page.locator(`#${id}`)).toBeVisible()

const replay = {
  game: "memory",
  when: "2026-01-02T03:04:05.000Z",
  title: "<img src=x onerror=alert(1)>",
  summary: { tries: 3, pairs: 1, stars: 9 },
  data: {
    deck: [
      { pair: 0, kind: "pic", key: "cat", langs: ["sv"] },
      { pair: 0, kind: "pic", key: "cat", langs: ["sv"] },
    ],
    moves: [0, 1],
    back: "url(x)",
    showWord: true,
  },
}

async function hubWithReplays(page: Page, ...entries: unknown[]) {
  await page.addInitScript(list => localStorage.setItem("pn_replays", JSON.stringify(list)), entries)
  await openHub(page, { ui: "en" })
  await page.locator("#hubHist").tap()
}

test("the back key closes a replay opened on the hub, and the page stays", async ({ page }) => {
  await hubWithReplays(page, replay)
  await expect(page.locator(".histrow .h1")).toHaveText(replay.title)
  await page.locator(".histrow").tap()
  await onShow(page, "replay")
  await page.goBack()
  await expect(page.locator("#replay")).toBeHidden()
  await onShow(page, "hub")

  // closed by its own button, it leaves no step behind
  await page.locator("#hubHist").tap()
  await page.locator(".histrow").tap()
  await page.locator("#rClose").tap()
  await page.locator("#tileMemory").tap()
  await onShow(page, "home")
  await page.goBack()
  await onShow(page, "hub")
})

test("replays of unknown games or of a wrong shape open nothing", async ({ page }) => {
  const bad = [
    { ...replay, game: "constructor" },
    { ...replay, data: { ...replay.data, moves: [0, 7] } },
    { ...replay, data: { ...replay.data, deck: [{ pair: 0 }] } },
    { ...replay, data: null, summary: null, when: "x" },
    {
      ...replay,
      data: {
        ...replay.data,
        deck: replay.data.deck.map(card => ({ ...card, langs: Array(99).fill("sv") })),
      },
    },
  ]
  await hubWithReplays(page, ...bad)
  const rows = page.locator(".histrow")
  await expect(rows.nth(3).locator(".h2")).toHaveText(/^ ?· /)
  for (let i = 0; i < bad.length; i++) {
    await rows.nth(i).tap()
    await expect(page.locator("#replay")).toBeHidden()
  }
})

test("going forward shows no screen that was left, and a double tap on back leaves the page alone", async ({
  page,
}) => {
  await openHub(page, { ui: "en" })
  await page.locator("#tileMemory").tap()
  await page.locator("#themePanel .tile").first().tap()
  await page.locator("#backBtn").tap()
  await onShow(page, "home")
  await page.evaluate(
    () =>
      new Promise(came => {
        addEventListener("popstate", came, { once: true })
        history.forward()
      }),
  )
  await onShow(page, "home")
  await page.evaluate(() => {
    const back = document.getElementById("memBack")!
    back.click()
    back.click()
  })
  await onShow(page, "hub")
  await page.locator("#tileMemory").tap()
  await onShow(page, "home")
})

test("a page loaded anew in the middle starts on the hub and leaves no steps behind", async ({ page }) => {
  await openHub(page)
  await page.locator("#tileMemory").tap()
  await page.locator("#themePanel .tile").first().tap()
  await page.reload()
  await page.locator("#tileMemory").tap()
  await onShow(page, "home")
  await page.goBack()
  await onShow(page, "hub")
})

test("a replay's cards leave the caption its room, also without motion", async ({ page }) => {
  await page.emulateMedia({ reducedMotion: "reduce" })
  await hubWithReplays(page, replay)
  await page.locator(".histrow").tap()
  const card = (await page.locator("#rBoard .mcard").last().boundingBox())!
  const caption = (await page.locator("#rCaption").boundingBox())!
  expect(card.y + card.height).toBeLessThanOrEqual(caption.y)
})

test("a second finger presses a button while the first one rests on the glass", async ({ page }) => {
  await openHub(page)
  const box = (await page.locator("#tileMemory").boundingBox())!
  const client = await page.context().newCDPSession(page)
  const rest = { x: 5, y: 630, id: 0 }
  const tap = { x: box.x + 40, y: box.y + 40, id: 1 }
  await client.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [rest] })
  await client.send("Input.dispatchTouchEvent", { type: "touchStart", touchPoints: [rest, tap] })
  await client.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [tap] })
  await onShow(page, "home")
})

test("a room's sound button switches the sounds on, and leaves the voice as it is", async ({ page }) => {
  await openHub(page, { sfx: false })
  await page.locator("#tileMemory").tap()
  await page.locator("#themePanel .tile").first().tap()
  await expect(page.locator("#sfxBtn")).toHaveClass(/off/)
  await page.locator("#sfxBtn").tap()
  await expect(page.locator(".susfx.off")).toHaveCount(0)
  const stored = await page.evaluate(() => JSON.parse(localStorage.getItem("pn_memory_settings")!))
  expect([stored.sfx, stored.voice]).toEqual([true, true])
})

const INK = [62, 39, 35]
const RED = [255, 0, 0]
const NONE = [0, 0, 0]

test("pictures are drawn as told", async ({ page }) => {
  const prims = [
    {
      kind: "poly",
      pts: [
        [0, 0],
        [0.4, 0],
        [0.4, 0.4],
        [0, 0.4],
      ],
      fill: "#ff0000",
      line: "",
    },
    { kind: "arc", box: [0.5, 0.5, 0.9, 0.9], start: 0, extent: 180, line: "", w: 8 },
    { kind: "nonsense", pts: 7 },
    { kind: "poly", pts: 7 },
    { kind: "oval", box: [0.4, 0.9, 0.1, 0.6], fill: "#ff0000", w: 0 },
    {
      kind: "line",
      pts: [
        [0.6, 0.2],
        [0.9, 0.2],
      ],
      w: 0,
    },
  ]
  const keys = ["t1", "t2", "t3"]
  const cards = Object.fromEntries(keys.map(key => [key, { word: { sv: key }, prims }]))
  await page.route("**/packs/00_builtin.json", route =>
    route.fulfill({ json: { cards, courses: [{ key: "t", name: ["T", "T", "T"], cards: keys }] } }),
  )
  await openHub(page)
  await page.locator("#tileMemory").tap()
  const canvas = page
    .locator("#themePanel .tile", { has: page.getByText("T", { exact: true }) })
    .locator("canvas")
  const pixels = () =>
    canvas.evaluate((canvas: HTMLCanvasElement) => {
      const pen = canvas.getContext("2d")!
      const at = (x: number, y: number) =>
        [...pen.getImageData(x * canvas.width, y * canvas.width, 1, 1).data].slice(0, 3)
      return {
        filled: at(0.2, 0.2),
        noOutline: at(0.2, 0.005),
        arcTop: at(0.7, 0.5),
        arcBottom: at(0.7, 0.9),
        oval: at(0.25, 0.75),
        noLine: at(0.75, 0.2),
      }
    })
  // it is drawn after the page's paint
  await expect.poll(pixels).toEqual({
    filled: RED,
    noOutline: RED,
    arcTop: INK,
    arcBottom: NONE,
    oval: RED,
    noLine: NONE,
  })
})

test("each edition shows its own tiles and title", async ({ page }) => {
  let variant = ""
  await page.route("**/variant.json", route => route.fulfill({ json: { variant } }))
  await page.addInitScript(() => localStorage.setItem("pn_memory_settings", '{"ui":"en"}'))
  for (const [edition, title, memory, azul] of [
    ["all", "Tiloa's Playnook", true, true],
    ["kids", "Tiloa's Playnook", true, false],
    ["kidsweb", "Tiloa's Playnook", true, false],
    ["games", "Tiloa's Games", false, true],
  ] as const) {
    variant = edition
    await page.goto("./")
    await expect(page.locator("#hubTitle")).toHaveText(title)
    await expect(page.locator("#tileMemory")).toBeVisible({ visible: memory })
    await expect(page.locator("#tileAz")).toBeVisible({ visible: azul })
  }
  // the book edition's bottom is its shelf
  variant = "xavel"
  await page.goto("./")
  await onShow(page, "xvhome")
  await expect(page.locator("#hub")).toBeHidden()
})

test("iPads, too, are told that a finger marks no texts", async ({ page }) => {
  await openHub(page)
  // they know it by this name alone
  expect(await page.content()).toContain("-webkit-user-select:none")
})

test("pictures on first pages become smaller with a tablet's window", async ({ page }) => {
  await openHub(page)
  const width = (count: number) => page.setViewportSize({ width: count, height: 1000 })
  for (const tile of ["#tileMemory", "#tileLu", "#tileCr"]) {
    await width(800)
    await page.locator(tile).tap()
    await expect(page.locator("#hub")).toBeHidden()
    const picture = page.locator(".screen:visible .tile canvas").first()
    const size = () => picture.evaluate((one: HTMLElement) => one.offsetWidth)
    const before = await size()
    await width(400)
    await expect.poll(size).toBeLessThan(before)
    await page.goBack()
  }
})
