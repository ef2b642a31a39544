import { createServer } from "vite"
import { cardsInReach, playUntil, replayToEnd, startCardGame } from "./cards.ts"
import { expect, expectFits, openHub, type Page, SIZES, test } from "./page.ts"

const startGurka = (page: Page, choices: Record<string, unknown> = {}) =>
  startCardGame(page, "gurka", choices, { fast: false })

const playable = (page: Page) => page.locator("#cgHand .cgslot:has(.pick)")

test("a match by taps from the hub to its result, and its replay", async ({ page }) => {
  await startCardGame(page, "gurka", { gu_players: 3, player_name: "<i>Åsa</i>" })
  await expect(page.locator("#cgMe")).toContainText("<i>Åsa</i>")
  await playUntil(page, "match")
  await expect(page.locator("#cgDlgTitle")).toHaveText("Game over")
  await expect(page.locator("#cgBoard .bad")).toHaveCount(2)
  const result = await page.locator("#cgBoard table").textContent()

  await page.getByRole("button", { name: "Replay" }).tap()
  await expect(page.locator("#rTitle")).toHaveText("Gurka 0/35")
  await expect(page.locator("#rBoard .cgopp .cd:not(.back)")).toHaveCount(21)
  await expect(page.locator("#rCaption")).toHaveText("The cards are dealt. Every hand lies open.")
  await page.locator("#rNext").tap()
  await expect(page.locator("#rBoard .cgplay")).toHaveCount(1)
  await expect(page.locator("#rCaption")).toContainText("led")
  await replayToEnd(page)
  expect(await page.locator("#rBoard table").textContent()).toBe(result)
  await expect(page.locator("#rCaption")).toContainText("Gurka:")
  await page.locator("#rClose").tap()

  await expect(page.locator(".cgfinal")).toBeVisible()
  await page.getByRole("button", { name: "Close" }).tap()
  await page.getByRole("button", { name: "Result" }).tap()
  await page.getByRole("button", { name: "Close" }).tap()
  await page.locator("#cgHome").tap()
  await page.locator("#cgLobbyBack").tap()
  await page.locator("#cgHubBack").tap()
  await page.locator("#hubHist").tap()
  await expect(page.locator(".histrow")).toHaveCount(1)
  await expect(page.locator(".histrow")).toContainText("35 • <i>Åsa</i>")
})

test("settings, help and rules leave a pending turn as it was", async ({ page }) => {
  // with this choice an only legal card doesn't play itself
  await startGurka(page, { gu_players: 2, confirm_tricks: true })
  await playable(page).first().waitFor()
  const hand = await page.locator("#cgHand").innerText()

  await page.locator("#cgMenuBtn").tap()
  await expect(page.getByText("Rule changes apply")).toHaveCount(1)
  await page.getByRole("button", { name: "Slow" }).tap()
  await expect(page.getByRole("button", { name: "Slow" })).toHaveClass("chip on")
  await page.getByRole("button", { name: "Close" }).tap()

  await page.locator("#cgHelpBtn").tap()
  await page.getByRole("button", { name: "Full rules" }).tap()
  await expect(page.locator("#cgDlgTitle")).toHaveText("Full rules - Gurka")
  await expect(page.locator(".mdvisual")).toContainText("Gurka in brief")
  await expect(page.locator(".mdbody table")).toBeVisible()
  await page.getByRole("button", { name: "Close" }).tap()
  await expect(page.locator("#cgDlg")).toBeHidden()

  expect(await page.locator("#cgHand").innerText()).toBe(hand)
  await playable(page).first().tap()
  await expect(page.locator("#cgHand .cgslot")).toHaveCount(6)
  await page.getByRole("button", { name: "Continue" }).tap()
  await expect(page.getByRole("button", { name: "Continue" })).toBeHidden()
})

test("a match goes on against computers of the strength that the lobby shows", async ({ page }) => {
  await startCardGame(page, "gurka", { gu_players: 2 })
  const strength = () =>
    page.evaluate(() => JSON.parse(localStorage.getItem("pn_cg_save_gurka")!).difficulty as string)
  await playable(page).first().tap()
  await expect.poll(strength).toBe("easy")
  await page.locator("#cgHome").tap()
  await page.getByRole("button", { name: "Settings" }).tap()
  await page.getByRole("button", { name: "Hard" }).tap()
  await page.getByRole("button", { name: "Close" }).tap()
  await page.getByRole("button", { name: "Continue (Deal 1)" }).tap()
  await playable(page).first().tap()
  await expect.poll(strength).toBe("hard")
})

test("a deal that ends while the rules are read waits beneath them", async ({ page }) => {
  await page.clock.install()
  await startGurka(page, { gu_players: 2 })
  const card = playable(page).first()
  const hand = page.locator("#cgHand .cgslot")
  await card.waitFor()
  await page.clock.pauseAt(Date.now() + 60_000)
  // the last card plays itself, once the clock runs again
  while ((await hand.count()) > 1) {
    if (await card.isVisible()) await card.tap()
    if ((await hand.count()) > 1) await page.clock.runFor(60)
  }
  await page.locator("#cgHelpBtn").tap()
  await page.getByRole("button", { name: "Full rules" }).tap()
  await page.locator(".mdbody").waitFor()
  const text = page.locator("#cgDlgBody")
  await text.evaluate(box => box.scrollTo(0, 300))
  await page.clock.resume()
  await expect(page.locator("#cgStatus")).toHaveText("The deal is over.")
  expect(await text.evaluate(box => box.scrollTop)).toBe(300)
  await page.getByRole("button", { name: "Close" }).tap()
  await expect(page.locator("#cgDlgTitle")).toHaveText("Game over")
})

test("the suits come from a font that the browser takes", async ({ page }) => {
  await openHub(page)
  expect(await page.evaluate(async () => (await document.fonts.load("1em Suits", "♠"))[0].status)).toBe(
    "loaded",
  )
})

test("a slow click counts while the computers play", async ({ page }) => {
  await startGurka(page, { gu_players: 7 })
  await playable(page).first().waitFor()
  const button = await page.locator("#cgBtns .mbtn").boundingBox()
  await playable(page).first().tap()
  await page.mouse.move(button!.x + 20, button!.y + 20)
  await page.mouse.down()
  await page.locator("#cgCenter .cd").nth(2).waitFor()
  await page.mouse.up()
  await expect(page.locator("#cglobby")).toBeVisible()
})

test("seven players, their scores, the log and the whole hand are in sight", async ({ page }) => {
  await startGurka(page, { gu_players: 7, confirm_tricks: true, log_enabled: false })
  await playable(page).first().waitFor()
  await expect(page.locator("#cgLog")).toBeHidden()
  await page.locator("#cgLogBtn").tap()
  await expectFits(page, "#cgStatus, .cgopp, #cgHand .cd, #cgBtns .mbtn, #cgBoard tr, #cgLogBox")
})

for (const [gid, size, players] of [
  ["fembid", "phone", { fb_players: 5 }],
  ["plump", "phone", { plump_players: 4 }],
  ["spades", "phone sideways", { sp_players: 6, sp_cutthroat: true }],
] as const)
  test(`a trick that waits for a tap is whole: ${gid}`, async ({ page }) => {
    await page.setViewportSize(SIZES[size])
    await startCardGame(page, gid, { ...players, confirm_tricks: true, player_name: "Alexandra-Viktoria" })
    await page.waitForFunction(() => {
      const one = (selector: string) => document.querySelector<HTMLElement>(selector)
      const go = one("#cgBtns .go")
      if (go && one("#cgCenter .won")) return true
      const target = one("#cgDlg:not(.hidden) button:enabled") ?? go ?? one("#cgHand .pick")
      target?.click()
      return false
    })
    for (const card of await page.locator("#cgCenter .cd").all()) {
      await expect(card).toBeInViewport({ ratio: 1 })
      const uncovered = await card.evaluate(card => {
        const { left, bottom } = card.getBoundingClientRect()
        return card.contains(document.elementFromPoint(left + 9, bottom - 3))
      })
      expect(uncovered).toBe(true)
    }
  })

for (const size of ["tablet sideways", "phone sideways"] as const)
  test(`the question and its button stand by the hand, which stays: ${size}`, async ({ page }) => {
    await page.setViewportSize(SIZES[size])
    await startCardGame(page, "hearts")
    const place = async (selector: string) => (await page.locator(selector).boundingBox())!
    const pass = page.locator("#cgBtns .go")
    await pass.waitFor()
    const hand = await place("#cgHand")
    for (const part of ["#cgStatus", "#cgBtns .go"]) expect(hand.y - (await place(part)).y).toBeLessThan(90)
    for (const i of [0, 4, 8]) await page.locator(`[data-i="${i}"]`).tap({ position: { x: 10, y: 20 } })
    await pass.tap()
    await expect(pass).toBeHidden()
    expect(await place("#cgHand")).toEqual(hand)
  })

/** Serves the modules one by one, so that a journey can add a game to the page. */
const withModules = test.extend({
  // biome-ignore lint/correctness/noEmptyPattern: the runner reads the arguments' names
  baseURL: async ({}, use, { outputDir }) => {
    const server = await createServer({
      logLevel: "error",
      cacheDir: outputDir,
      optimizeDeps: { noDiscovery: true },
      server: { port: 0, host: "127.0.0.1", hmr: false, watch: null },
    })
    await server.listen()
    await use(server.resolvedUrls!.local[0])
    await server.close()
  },
})

async function startTrial(page: Page, gid: string): Promise<void> {
  await openHub(page, { ui: "en" })
  await page.locator("#tileCg").tap()
  await page.locator(".cgtile").first().waitFor()
  await page.evaluate(`import("/src/cg/trial-game.testing.ts").then(() => {})`)
  await page.locator("#cgHubBack").tap()
  await page.locator("#tileCg").tap()
  await page.locator(`.cgtile[data-game="${gid}"]`).tap()
  await page.locator("#cglobby .start").tap()
}

withModules("26 cards stay in reach under a decision; places and melds take taps", async ({ page }) => {
  await startTrial(page, "laden")
  expect(await cardsInReach(page, 20)).toBe(26)
  await expect(page.locator(".cgnoted .bad")).toHaveText("worth 18")
  await page.getByRole("button", { name: "Grand" }).tap()
  await expect(page.locator("#cgDlg")).toBeHidden()
  for (const tag of ["stock", "pile", "meld:3"]) {
    await page.locator(`[data-hot="${tag}"]`).tap()
    await expect(page.locator("#cgStatus")).toHaveText(tag)
  }
  await expectFits(page, "#cgHand .cd")
})

for (const size of ["phone", "phone sideways"] as const)
  withModules(`a bid and a selection leave 13 cards in reach: ${size}`, async ({ page }) => {
    await page.setViewportSize(SIZES[size])
    await startTrial(page, "trial")
    const inReach = () => cardsInReach(page, 40)
    expect(await inReach()).toBe(13)

    await page.locator("#cgMenuBtn").tap()
    await page.getByRole("button", { name: "Close" }).tap()
    const highest = page.locator(".cgpick button").last()
    await expect(highest).toBeInViewport({ ratio: 1 })
    await highest.tap()
    expect(await inReach()).toBe(13)

    const mark = (i: number) => page.locator(`[data-i="${i}"]`).tap({ position: { x: 10, y: 20 } })
    const put = page.getByRole("button", { name: "Put away" })
    await mark(0)
    await expect(put).toHaveClass(/pale/)
    await put.tap()
    await expect(page.locator("#cgStatus")).toHaveText("Mark exactly 2 of your cards.")
    for (const i of [12, 5, 0, 1]) await mark(i)
    await expect(page.locator("#cgHand .sel")).toHaveCount(2)
    await expect(put).not.toHaveClass(/pale/)
    await put.tap()
    await expect(page.locator("#cgStatus")).toHaveText("13 11,D 6,S")
  })
