import { expect, expectFits, fastClock, openHub, type Page, SIZES, test, turn } from "./page.ts"

const PEOPLE = Array(8).fill("human")

async function openPoker(page: Page, pk: Record<string, unknown> = {}): Promise<void> {
  await page.setViewportSize(SIZES.phone)
  await fastClock(page)
  // the match's seed
  await page.addInitScript(() => Object.assign(Math, { random: () => 0.2 }))
  await openHub(page, { ui: "en", pk: { speed: 0, difficulty: "normal", ...pk } })
  await page.locator("#tilePk").tap()
}

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name, exact: true })
const deed = (page: Page, name: string) => page.locator(`#pkBtns [data-do=${name}]`)
const dialog = (page: Page) => page.locator("#pkDlg")
const faces = (page: Page) => page.locator("#pkgame .cd:not(.back)")

async function startGame(page: Page, pk: Record<string, unknown> = {}): Promise<void> {
  await openPoker(page, pk)
  await button(page, "Start").tap()
}

async function callToTheEnd(page: Page): Promise<void> {
  for (;;) {
    await deed(page, "call").or(deed(page, "result")).waitFor()
    if (await deed(page, "result").count()) return
    await deed(page, "call").tap()
  }
}

test("a person plays a hand against computers, sees the chances and steps through its replay", async ({
  page,
}) => {
  const games = Array(12).fill({ game: "c4", when: "", title: "Connect Four" })
  await page.addInitScript(list => localStorage.setItem("pn_replays", JSON.stringify(list)), games)
  await openPoker(page, { n: 8 })
  await button(page, "7-card stud family").tap()
  await expect(page.locator("#pkAbout")).toContainText("two cards face down and one face up")
  await expect(page.locator(".seatcard")).toHaveCount(7)
  await button(page, "Hold'em family").tap()
  await page.getByText("All games: 10").tap()
  await button(page, "3").tap()
  await expect(page.locator("#pkVariants")).toBeHidden()
  await page.getByPlaceholder("Player 1").fill(" <b>Åsa ")
  await button(page, "Start").tap()
  await expect(page.locator("#pkStatus")).toHaveText("<b>Åsa: your turn. Pot 30, 20 to call.")
  await expect(page.locator("#pkChances")).toContainText("If all call: 20 to win 60 - you need 33%")
  await expect(faces(page)).toHaveCount(2)
  await callToTheEnd(page)
  await expect(dialog(page)).toContainText(/wins\s\d+/)
  await button(page, "Close").tap()

  await page.locator("#pkHome").tap()
  await page.locator("#pkBack0").tap()
  await page.locator("#hub .i-play").tap()
  // the hand has taken no game's place
  await expect(page.locator(".histrow")).toHaveCount(13)
  await page.locator(".histrow", { hasText: "Poker · Texas Hold'em · Hand 1" }).tap()
  await expect(page.locator("#rBoard .cd:not(.back)")).toHaveCount(6)
  await expect(page.locator("#rCaption")).toContainText(/up\.\s+Hand\s1\s- .* has the button\s+·/)
  const told: string[] = []
  while (await page.locator("#rNext").isEnabled()) {
    await page.locator("#rNext").tap()
    told.push((await page.locator("#rCaption").innerText()).replaceAll("\u00a0", " "))
  }
  expect(told[0]).toMatch(/^<b>Åsa calls 20\.( Tip: [^·]+)?$/)
  expect(told.join("\n")).toMatch(/<b>Åsa calls \d+\..* (Tip: you called|Good call: a chance)/)
  await expect(page.locator("#rCaption")).toContainText("| Chips:")
})

test("a game goes on after the app was killed before anybody had answered", async ({ page }) => {
  await startGame(page, { n: 3 })
  await expect(page.locator("#pkStatus")).toContainText("your turn")
  const hand = await faces(page).allTextContents()
  await page.reload()
  await page.locator("#tilePk").tap()
  await page.getByRole("button", { name: "Continue" }).tap()
  await expect(faces(page)).toHaveText(hand)
})

test("people who share the device see their cards only when they ask, and a folded hand never", async ({
  page,
}) => {
  await startGame(page, { n: 2, seats: PEOPLE, structure: "nolimit" })
  await expect(page.locator("#pkStatus")).toContainText("Player 1: it is your turn")
  await page.keyboard.press("c")
  await expect(faces(page)).toHaveCount(0)
  await deed(page, "show").tap()
  await expect(faces(page)).toHaveCount(2)
  await button(page, "Pot").tap()
  await expect(deed(page, "raise")).toHaveText("Raise to 60")
  await page.locator("#pkRaise input").fill("75")
  await page.keyboard.press("r")
  await expect(faces(page)).toHaveCount(0)
  await expect(page.locator("#pkChances")).toBeEmpty()

  await deed(page, "show").tap()
  await page.keyboard.press("Control+c")
  await button(page, "Call 55").tap()
  // the raiser isn't asked again
  await expect(faces(page)).toHaveCount(3)
  await button(page, "Show Player 2's cards").tap()
  await page.keyboard.press("f")
  await page.keyboard.press("r")
  await deed(page, "show").tap()
  await page.keyboard.press("f")
  await expect(dialog(page)).toContainText("Player 2 wins 170: everybody else folded.")
  await expect(faces(page)).toHaveCount(3)
})

test("ten cards are arranged by taps or by suggestion, and the fullest tables fit", async ({ page }) => {
  await startGame(page, { variant: "fast10", structure: "nolimit", pause_ai: true })
  const cards = page.locator("#pkMe button")
  for (const i of [9, 0, 1, 2, 3, 4]) await cards.nth(i).tap({ position: { x: 8, y: 24 } })
  await expect(page.locator("#pkMe .tag")).toHaveText(["2", "3", "4", "5", "1"])
  const first = await cards.last().locator("b").textContent()
  await deed(page, "confirm").tap()
  await expect(deed(page, "confirm")).toBeDisabled()
  await expect(page.locator("#pkMe .dim")).toHaveCount(5)
  await deed(page, "suggest").tap()
  await deed(page, "confirm").tap()
  await expect(page.locator("#pkMe .cd b").first()).toHaveText(first!)
  for (let computer = 0; computer < 4; computer++) await deed(page, "continue").tap()
  await expect(deed(page, "call")).toBeVisible()
  await expectFits(page, ".pkseat, #pkMe, #pkControls")
})

for (const size of ["phone", "tablet", "tablet sideways"] as const)
  test(`${size}: the buttons stand right below the hand, which stays where it is`, async ({ page }) => {
    await startGame(page, { n: 2, seats: PEOPLE, structure: "nolimit", show_feed: true })
    await turn(page, SIZES[size])
    const place = async (selector: string) => (await page.locator(selector).boundingBox())!
    const { y, height } = await place("#pkMe")
    await deed(page, "show").tap()
    await expect(page.locator("#pkRaise input")).toBeVisible()
    expect((await place("#pkMe")).y).toBe(y)
    expect((await place("#pkBtns")).y - y - height).toBeLessThan(70)
  })

test("a game goes on from Continue and from a slot; what can't be saved says so, and what can't be restored is gone", async ({
  page,
}) => {
  await startGame(page, { n: 2, seats: PEOPLE, show_feed: true })
  await expect(page.locator("#pkFeed")).toContainText("Player 1 has the button")
  await deed(page, "show").tap()
  const dealtCards = await page.locator("#pkMe").innerText()
  const slots = async (name: string, slot: number) => {
    await page.locator("#pkSlotBtn").tap()
    await dialog(page).getByRole("button", { name }).nth(slot).tap()
  }
  await slots("Save", 1)
  await deed(page, "fold").tap()
  await dialog(page).getByRole("button", { name: "Next hand" }).tap()
  await page.reload()
  await page.locator("#tilePk").tap()
  await button(page, "Continue").tap()
  await expect(page.locator("#pkTurn")).toHaveText("Hand 2")
  await slots("Load", 1)
  await page.locator("#askDlg .no").tap()
  await deed(page, "show").tap()
  await expect(page.locator("#pkMe")).toHaveText(dealtCards, { useInnerText: true })

  await page.evaluate(() => {
    localStorage.setItem("pn_pk_save", '{"snap":{"vid":"texas"}}')
    Storage.prototype.setItem = () => {
      throw new Error("full")
    }
  })
  await slots("Save", 0)
  await expect(dialog(page)).toContainText("The game could not be saved.")
  await button(page, "Cancel").tap()
  await page.locator("#pkHome").tap()
  await button(page, "Continue").tap()
  await expect(button(page, "Start")).toBeVisible()
  await expect(button(page, "Continue")).toHaveCount(0)
})

test("the rules show the hands as cards", async ({ page }) => {
  await openPoker(page)
  await button(page, "Full rules").tap()
  await expect(dialog(page).locator(".pkrank .cd")).toHaveCount(45)
  await expect(dialog(page)).toContainText("Check - stay in for nothing")
})

test("without rebuys the match ends when one seat has all; its result and the table lead to a new game", async ({
  page,
}) => {
  await startGame(page, { n: 2, seats: PEOPLE, structure: "nolimit", rebuy: false })
  await deed(page, "show").tap()
  await button(page, "All-in").tap()
  await deed(page, "raise").tap()
  await deed(page, "show").tap()
  await deed(page, "call").tap()
  await expect(dialog(page)).toContainText("2,000 (+1000)")
  await button(page, "Close").tap()
  await expect(page.locator("#pkStatus")).toHaveText("The game is over.")
  await button(page, "New game").tap()
  await button(page, "Continue").tap()
  await expect(dialog(page)).toContainText("2,000 (+1000)")
  await dialog(page).getByText("New game").tap()
  await button(page, "Start").tap()
  await expect(page.locator("#pkStatus")).toContainText("Player 1: it is your turn")
})

/** Opens Poker with a saved game, in which Åsa has so many chips and a hand has just begun. */
async function openSaved(page: Page, vid: string, chips: number, hand_seed: number): Promise<void> {
  const stats = { hands: 0, vol: 0, raises: 0, calls: 0, folds: 0, checks: 0 }
  const snap = {
    ...{ vid, n: 3, names: ["Åsa", "AI 1", "AI 2"], ais: [false, true, true], hand_seed },
    ...{
      levels: Array(3).fill("normal"),
      cfg: { rebuy: false },
      journal: [],
      button: 0,
      hand_no: 9,
      seed: 1,
    },
    ...{ chips: [chips, 1000, 995], buyin: Array(3).fill(1000), stats: Array(3).fill(stats) },
  }
  await page.addInitScript(snap => localStorage.setItem("pn_pk_save", JSON.stringify({ snap })), snap)
  await openPoker(page)
}

test("nobody is asked to swap cards without a neighbour, or offered a card that he can't pay", async ({
  page,
}) => {
  await openSaved(page, "newyork", 15, 7)
  await button(page, "Continue").tap()
  await deed(page, "call").tap()
  await expect(page.locator("#pkStatus")).toHaveText("Åsa: take one of the cards in the middle. (0/1)")
  await page.locator("#pkHome").tap()
  await button(page, "Special games").tap()
  await page.locator("#pkVariants").getByRole("button", { name: "Anaconda (swap)" }).tap()
  await button(page, "3").tap()
  await button(page, "Start").tap()
  await page.locator("#askDlg .no").tap()
  await expect(page.locator("#pkStatus")).toContainText("Player 1: your turn. Pot")
})

test("a hand in which the first open cards knock everybody out has a result, too", async ({ page }) => {
  await openSaved(page, "baseballnl", 1000, 1168)
  await button(page, "Continue").tap()
  await deed(page, "result").tap()
  await expect(dialog(page)).toContainText("Nobody qualified: 15 rolls over")
})

test("how low hands are counted is offered once they share the pot", async ({ page }) => {
  await openPoker(page, { variant: "omaha" })
  await expect(button(page, /Low hands/)).toBeDisabled()
  await button(page, /Split the pot/).tap()
  await expect(button(page, /Low hands/)).toBeEnabled()
})

test("a match that ends without a person says so, and leaves Start green", async ({ page }) => {
  // the ante takes her last chips, and these cards lose whatever the computers do
  await openSaved(page, "stud5", 5, 2)
  await expect(button(page, "Continue")).toHaveClass(/start/)
  await button(page, "Continue").tap()
  await expect(dialog(page)).toContainText("The game is over: only computers have chips left.")
  await button(page, "Close").tap()
  await page.locator("#pkHome").tap()
  await expect(button(page, "Start")).toHaveClass(/start/)
  await expect(button(page, "Continue")).not.toHaveClass(/start/)
  await button(page, "Continue").tap()
  await expect(dialog(page)).toContainText("only computers have chips left")
})
