import { expect, fastClock, openHub, type Page, SIZES, test } from "./page.ts"

const settings = (more: Record<string, unknown> = {}) => ({
  ui: "en",
  az: { delay: 250, warn_last: false, ...more },
})

const PEOPLE = ["human", "human", "human", "human"]

async function openGame(page: Page, more: Record<string, unknown> = {}): Promise<void> {
  await openHub(page, settings(more))
  await page.locator("#tileAz").tap()
  await page.getByRole("button", { name: "New game" }).tap()
  await expect(hint(page)).toContainText("tap a tile")
}

const hint = (page: Page) => page.locator("#azMsg")
const dialog = (page: Page) => page.locator("#azDlg")
const offered = (page: Page) => page.locator("#azDisplays .azpick[data-source]")

/** One decision of a person: whatever the table asks for, in the simplest way. */
async function decide(page: Page): Promise<void> {
  const waits = page.locator(
    "#azContinue, #azBoards button.choice, #azDisplays .choice, #azDisplays.live [data-source]",
  )
  await waits.locator("visible=true").first().waitFor()
  if (await page.locator("#azContinue").isVisible()) return page.locator("#azContinue").tap()
  const choice = page.locator("#azBoards button.choice, #azDisplays .choice")
  if (await choice.count()) return choice.first().tap()
  await offered(page).first().tap()
  await page.locator("#azBoards .legal").first().tap()
}

test("a family plays from the hub to the result and steps through the replay", async ({ page }) => {
  await fastClock(page)
  const names = ["", "Alexandra-Viktoria", "", ""]
  await page.setViewportSize(SIZES.phone)
  await openGame(page, { names, types: PEOPLE, mode: "grey", special: true })
  const head = page.locator("#azTurn")
  for (let turn = 0; turn < 400 && !(await dialog(page).isVisible()); turn++) {
    expect((await head.boundingBox())!.y).toBeGreaterThanOrEqual(0)
    if ((await head.textContent()) === "The game is over") await dialog(page).waitFor()
    else await decide(page)
  }
  await expect(dialog(page)).toContainText("Final score")
  await expect(dialog(page).locator("tbody tr")).toHaveCount(2)
  await expect(dialog(page).getByRole("columnheader", { name: "Score" })).toBeInViewport({ ratio: 1 })

  await page.getByRole("button", { name: "▶ Replay" }).tap()
  await expect(page.locator("#rCaption")).toContainText("The factories are filled for round 1.\n— Round 1 —")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("Player 1 takes")
  await page.locator("#rPrev").tap()
  await expect(page.locator("#rCaption")).toContainText("— Round 1 —")
  await page.locator("#rClose").tap()

  await page.getByRole("button", { name: "Result" }).tap()
  await expect(dialog(page)).toContainText("Final score")
  await dialog(page).getByRole("button", { name: "Close" }).tap()
  await page.locator("#azHome").tap()
  await expect(page.getByRole("button", { name: /^Continue/ })).toHaveCount(0)
  await page.getByRole("button", { name: "Statistics" }).tap()
  await expect(dialog(page)).toContainText("Games played: 1")
})

test("a choice is offered only where it acts", async ({ page }) => {
  await openHub(page, settings())
  await page.locator("#tileAz").tap()
  const row = (label: string) => page.locator("#azSetup .row", { hasText: label })
  await row("Mark the lines that fit").getByRole("button", { name: "Off" }).tap()
  await expect(row("Show where the tiles would land")).toHaveCount(0)
  await expect(row("Thinking time")).toHaveCount(0)
  await page.getByRole("button", { name: "Hard" }).tap()
  await expect(row("Thinking time")).toBeVisible()
})

test("a game that was left goes on where it was, and moves can be taken back", async ({ page }) => {
  await openGame(page)
  const first = await page.locator("#azBody").innerHTML()
  await decide(page)
  await expect(hint(page)).toContainText("Player 1: tap a tile")
  const table = await page.locator("#azBody").innerHTML()
  await page.locator("#azUndo").tap()
  await expect(page.locator("#azUndo")).toBeDisabled()
  expect(await page.locator("#azBody").innerHTML()).toBe(first)
  await decide(page)
  await expect(hint(page)).toContainText("Player 1: tap a tile")
  const later = await page.locator("#azBody").innerHTML()
  expect(later.length).toBe(table.length)

  await page.reload()
  await page.locator("#tileAz").tap()
  await page.getByRole("button", { name: "Continue (Round 1)" }).tap()
  await expect(hint(page)).toContainText("Player 1: tap a tile")
  expect(await page.locator("#azBody").innerHTML()).toBe(later)
})

test("a line that can't take the tiles says so, and they stay picked", async ({ page }) => {
  await openGame(page, { types: PEOPLE })
  const lastLine = page.locator("#azBoards .azboard.active [data-line='4']")
  await offered(page).first().tap()
  const colour = await page.locator("#azDisplays .azpick.on").first().getAttribute("data-colour")
  await lastLine.tap()
  await expect(hint(page)).toContainText("Player 2")
  await offered(page).first().tap()
  await lastLine.tap()
  await expect(hint(page)).toContainText("Player 1")
  await page.locator(`#azDisplays .azpick[data-source]:not([data-colour="${colour}"])`).first().tap()
  await lastLine.tap()
  await expect(hint(page)).toContainText("That line cannot take")
  await expect(page.locator("#azDisplays .azpick.on").first()).toBeVisible()
})

test("tiles on their way catch no tap, and none flies on after an undo", async ({ page }) => {
  await page.emulateMedia({ reducedMotion: "no-preference" })
  await openGame(page, { types: PEOPLE })
  await offered(page).first().tap()
  const picked = await page.locator(".azpick.on").count()
  const seen = await page.evaluate(() => {
    const flying = () =>
      document
        .getAnimations()
        .map(({ effect }) => (effect as KeyframeEffect).target!)
        .filter(target => target.matches(".azplace"))
    document.querySelector<HTMLElement>(".azboard.active [data-line='0']")!.click()
    const under = flying().map(tile => {
      const { x, y, width, height } = tile.getBoundingClientRect()
      return document.elementFromPoint(x + width / 2, y + height / 2)?.closest(".azdisplay") !== null
    })
    document.getElementById("azUndo")!.click()
    return { under, afterUndo: flying().length }
  })
  expect(seen).toEqual({ under: Array(picked).fill(true), afterUndo: 0 })
})

test("on a tablet no tile of a crowded centre lies on another", async ({ page }) => {
  await page.setViewportSize(SIZES["tablet sideways"])
  await openGame(page, { n: 4, types: PEOPLE })
  const onFactories = page.locator(".azdisplay [data-source]")
  while (await onFactories.count()) {
    await onFactories.first().tap()
    await page.locator(".azboard.active .azfloor").tap()
  }
  const centre = (await page.locator(".azcentre").boundingBox())!
  const tiles = await page
    .locator(".azcentre .aztile")
    .evaluateAll(all => all.map(tile => tile.getBoundingClientRect().toJSON()))
  for (const [i, tile] of tiles.entries()) {
    expect(tile.right).toBeLessThan(centre.x + centre.width)
    expect(tile.bottom).toBeLessThan(centre.y + centre.height)
    if (i) expect(tile.left >= tiles[i - 1].right || tile.top >= tiles[i - 1].bottom).toBe(true)
  }
})

test("on a phone a crowded centre tells how many tiles lie on each other", async ({ page }) => {
  await page.setViewportSize(SIZES.phone)
  await openGame(page, { n: 4, types: PEOPLE })
  const onFactories = page.locator(".azdisplay [data-source]")
  while (await onFactories.count()) {
    await onFactories.first().tap()
    await page.locator(".azboard.active .azfloor").tap()
  }
  const piles = page.locator(".azpile.many")
  for (const pile of await piles.all()) {
    const tiles = await pile.locator("[data-source]").count()
    await expect(pile.locator("b")).toHaveText(String(tiles))
    await expect(pile.locator("b")).toHaveCSS("width", tiles > 9 ? "20px" : "14px")
  }
  const { x, y, height } = (await piles.first().boundingBox())!
  expect(height).toBeGreaterThan(30)
  await page.touchscreen.tap(x + 6, y + 2)
  await expect(piles.first().locator("[data-source]").first()).toHaveAttribute("aria-pressed", "true")
})

test("a double tap on Put back takes no move back", async ({ page }) => {
  await openGame(page, { types: PEOPLE })
  await decide(page)
  await offered(page).first().tap()
  const { x, y, height } = (await page.locator("#azPutBack").boundingBox())!
  for (let tap = 0; tap < 2; tap++) await page.touchscreen.tap(x + 40, y + height / 2)
  await expect(hint(page)).toContainText("Player 2: tap a tile")
})

test("what was stored by a stranger or damaged is not played", async ({ page }) => {
  await openGame(page)
  const saved = await page.evaluate(() => JSON.parse(localStorage.getItem("pn_az_save")!))
  const entry = (title: string, data: unknown) => ({
    game: "az",
    when: "2025-01-01T10:00:00.000Z",
    title,
    summary: { steps: 0, names: [], totals: [] },
    data,
  })
  const replays = [
    entry("sound", saved),
    entry("look", { ...saved, settings: { ...saved.settings, look: '"><img src=x>' } }),
    entry("draws", { ...saved, rng: [["rr", "many"]] }),
    entry("empty", {}),
  ]
  await page.evaluate(list => localStorage.setItem("pn_replays", JSON.stringify(list)), replays)
  await page.goto("./")
  await page.evaluate(() => {
    const damaged = JSON.parse(localStorage.getItem("pn_az_save")!)
    damaged.acts = [["take", 7, 0, 0]]
    localStorage.setItem("pn_az_save", JSON.stringify(damaged))
  })
  await page.locator("#tileAz").tap()
  await expect(page.getByRole("button", { name: /^Continue/ })).toHaveCount(0)
  await page.locator("#azBack0").tap()
  for (const title of ["look", "draws", "empty"]) {
    await page.locator("#hubHist").tap()
    await page.locator(".histrow", { hasText: title }).tap()
    await expect(page.locator("#replay")).toBeHidden()
    await page.locator("#histClose").tap()
  }
  await page.locator("#hubHist").tap()
  await page.locator(".histrow", { hasText: "sound" }).tap()
  await expect(page.locator("#replay")).toBeVisible()
})

for (const [size, viewport] of Object.entries(SIZES))
  for (const n of [3, 4])
    test(`boards, factories, buttons and the log are in sight: ${size}, ${n} seats`, async ({ page }) => {
      await page.setViewportSize(viewport)
      await openGame(page, { n, show_log: true })
      // of the other boards an upright phone shows names and points, and scrolls to the rest
      const upright = size === "phone" || size === "phone unfolded"
      const boards = upright ? ".azboard.active, .azboard.small header" : ".azboard"
      const parts = page.locator("#azgame").locator(`.azdisplay, .azcentre, ${boards}, .azbar, #azLog`)
      await expect(parts).toHaveCount(2 * n + 1 + 1 + n + 1 + 1)
      const boxes = await parts.evaluateAll(all => all.map(part => part.getBoundingClientRect().toJSON()))
      for (const [i, box] of boxes.entries()) {
        expect(Math.min(box.left, box.top)).toBeGreaterThanOrEqual(0)
        expect(box.right).toBeLessThanOrEqual(viewport.width)
        expect(box.bottom).toBeLessThanOrEqual(viewport.height)
        const apart = (other: typeof box) =>
          box.right <= other.left ||
          other.right <= box.left ||
          box.bottom <= other.top ||
          other.bottom <= box.top
        expect(boxes.slice(i + 1).every(apart)).toBe(true)
      }
      // the log never costs the tiles a finger's room
      expect(
        (await page.locator(".azdisplay [data-source]").first().boundingBox())!.width,
      ).toBeGreaterThanOrEqual(20)
    })

for (const size of ["phone", "phone sideways"] as const)
  for (const n of [2, 3, 4])
    test(`a small finger hits every tile, row and pile: ${size}, ${n} seats`, async ({ page }) => {
      await page.setViewportSize(SIZES[size])
      await openGame(page, { n, types: PEOPLE })
      await decide(page)
      const hit = page.locator(".azdisplay [data-source], .azpile, .active :is(.azline, .azfloor)")
      for (const part of await hit.all()) {
        await expect(part).toBeInViewport({ ratio: 1 })
        const { width, height } = (await part.boundingBox())!
        expect(Math.min(width, height)).toBeGreaterThanOrEqual(36)
      }
    })

for (const size of ["phone", "phone sideways"] as const)
  test(`the others' names have one line, star or not, and the log scrolls: ${size}`, async ({ page }) => {
    await page.setViewportSize(SIZES[size])
    const names = ["Alexandra-Viktoria", "Åsa", "Константин Широков", "Maximilian-Wilhelm"]
    await openGame(page, { n: 4, names, types: PEOPLE, show_log: true })
    const tops = new Set<number>()
    for (let turn = 0; turn < 11; turn++) {
      await decide(page)
      const firstRows = page.locator(".small .azproj + .azrow")
      for (const top of await firstRows.evaluateAll(all => all.map(row => row.getBoundingClientRect().top)))
        tops.add(top)
    }
    expect(tops.size).toBe(1)
    await expect(page.locator(".small").getByLabel("starts next round")).toBeVisible()
    await expect(hint(page)).toContainText("Maximilian-Wilhelm: tap a tile")
    const heads = page.locator(".small :is(header, .azproj)")
    await expect(heads).toHaveCount(6)
    for (const part of await heads.all()) await expect(part).toBeInViewport({ ratio: 1 })

    const oldest = page.locator("#azLog > div").last()
    await expect(oldest).not.toBeInViewport()
    await page.locator("#azLog").hover()
    await page.mouse.wheel(0, -200)
    await expect(oldest).toBeInViewport({ ratio: 1 })
  })
