import { WuGame } from "../src/wu/rules.ts"
import { startCardGame } from "./cards.ts"
import { expect, fastClock, hearLate, openHub, type Page, test } from "./page.ts"

test.use({ quickFinger: true })

/** Opens a game, whose time then stands still between the taps. */
async function open(page: Page, tile: string, button = "Start"): Promise<void> {
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
  await page.locator(tile).tap()
  await page.getByRole("button", { name: button }).tap()
  await page.clock.runFor(400)
}

/** As a small child taps. */
async function tapTwice(page: Page, button: string): Promise<void> {
  const { x, y, width, height } = (await page.locator(button).boundingBox())!
  await page.touchscreen.tap(x + width / 2, y + height / 2)
  await page.clock.runFor(300)
  await page.touchscreen.tap(x + width / 2 + 9, y + height / 2)
}

test("two taps throw Yatzy's dice once", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await open(page, "#tileYz")
  await tapTwice(page, "#yzRoll")
  await expect(page.locator("#yzRolls")).toHaveText("Rolls left: 2")
  await page.clock.runFor(400)
  await page.locator("#yzRoll").tap()
  await expect(page.locator("#yzRolls")).toHaveText("Rolls left: 1")
  // dice that lie close together are still two
  const [one, other] = await Promise.all([0, 1].map(i => page.locator(".yzdie").nth(i).boundingBox()))
  await page.touchscreen.tap(one!.x + one!.width - 5, one!.y + 20)
  await page.touchscreen.tap(other!.x + 5, one!.y + 20)
  await expect(page.locator(".yzdie.held")).toHaveCount(2)
})

test("a key that is held down throws Yatzy's dice once", async ({ page }) => {
  await page.emulateMedia({ reducedMotion: "reduce" })
  await openHub(page, { ui: "en" })
  await open(page, "#tileYz")
  await page.locator("#yzRoll").focus()
  for (let repeats = 0; repeats < 3; repeats++) {
    await page.keyboard.down("Enter")
    await page.clock.runFor(1000)
  }
  await expect(page.locator("#yzRolls")).toHaveText("Rolls left: 2")
})

test.describe("two small hands", () => {
  test.use({ isMobile: true, quickFinger: false })
  test("enlarge nothing, and one presses a drawing beside the other", async ({ page }) => {
    await openHub(page, { ui: "en" })
    const hands = await page.context().newCDPSession(page)
    const touch = (type: "touchStart" | "touchMove" | "touchEnd", ...at: [number, number][]) =>
      hands.send("Input.dispatchTouchEvent", { type, touchPoints: at.map(([x, y], id) => ({ x, y, id })) })
    await touch("touchStart", [170, 300], [190, 300])
    for (let way = 0; way < 150; way += 10) await touch("touchMove", [170 - way, 300], [190 + way, 300])
    await touch("touchEnd")
    expect(await page.evaluate(() => visualViewport!.scale)).toBe(1)
    await page.locator("#tileDeva").tap()
    await page.locator("#devahome .start").tap()
    const { x, y } = (await page.locator("[data-act=mt]").first().boundingBox())!
    await touch("touchStart", [180, 9])
    await touch("touchStart", [180, 9], [x + 9, y + 9])
    await touch("touchEnd")
    await expect(page.locator("[data-act=spot]").first()).toBeVisible()
  })
})

test("who taps on and on gets on", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await open(page, "#tileYz")
  for (let taps = 0; taps < 5; taps++) {
    await page.locator("#yzRoll").tap()
    await page.clock.runFor(300)
  }
  await expect(page.locator("#yzRolls")).toHaveText("Rolls left: 0")
})

test("two taps neither play the next child's worm nor hide who has won", async ({ page }) => {
  const people = { num_players: 2, player_types: ["human", "human"] }
  const game = new WuGame({ ...people, tunnel_cm: 7, tie_round: false })
  await openHub(page, { ui: "en" })
  await page.evaluate(
    save => localStorage.setItem("pn_wu_save", save),
    JSON.stringify({ game: game.toDict() }),
  )
  await page.evaluate(() => (Math.random = () => 0.9))
  await open(page, "#tileWu", "Continue")
  await tapTwice(page, "#wuDie")
  await expect(page.locator("#wuTurn")).toHaveText("Sandy Kid - your turn")
  for (const winner of [1, 0]) {
    await page.clock.runFor(400)
    await tapTwice(page, "#wuRoll")
    await expect(page.locator("#wuTurn")).toContainText(winner ? "Red Rudi - your turn" : "Red Rudi wins!")
  }
  // nor does one who taps on and on begin anew before the card is seen
  const { x, y } = (await page.locator("#wuRoll").boundingBox())!
  await page.clock.runFor(200)
  await page.touchscreen.tap(x + 30, y + 20)
  await page.clock.runFor(500)
  await expect(page.locator("#winText")).toHaveText("Red Rudi wins!")
  const again = page.locator("#againBtn")
  await again.tap()
  await page.clock.runFor(800)
  await expect(page.locator("#win")).toBeVisible()
  await again.tap()
  await expect(page.locator("#win")).toBeHidden()
})

test("two taps on Sudoku's hint tell where to look, and fill in nothing", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await open(page, "#tileSd")
  await tapTwice(page, "#sdBtns button:has-text('Hint')")
  await expect(page.locator("#sdMsg")).toContainText("Tap Hint again to fill it in.")
})

test("what counts may be tapped fast", async ({ page }) => {
  await openHub(page, { ui: "en", c4: { mode: "2p" } })
  await open(page, "#tileC4")
  for (const column of [1, 2, 3]) {
    await page.getByRole("button", { name: `Column ${column}` }).tap()
    await page.clock.runFor(1000)
  }
  await tapTwice(page, "#c4Undo")
  await expect(page.locator("#c4Turn")).toContainText("Player 2's turn")
})

test("a neighbour counts, also when the first tap drew its row anew", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await page.locator("#tileAz").tap()
  const chips = page.locator("#azhome .chips").first().locator(".chip:not(.on)")
  await expect(chips.first()).toBeVisible()
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
  const [one, other] = await Promise.all([0, 1].map(i => chips.nth(i).boundingBox()))
  const name = (await chips.nth(1).textContent())!
  await page.touchscreen.tap(one!.x + one!.width - 5, one!.y + 20)
  await page.touchscreen.tap(other!.x + 5, one!.y + 20)
  await expect(page.locator("#azhome .chips").first().locator(".on")).toHaveText(name)
})

test("the time runs from finger down to finger down", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await open(page, "#tileYz")
  const { x, y } = (await page.locator("#yzRoll").boundingBox())!
  const client = await page.context().newCDPSession(page)
  for (let taps = 0; taps < 3; taps++) {
    await client.send("Input.dispatchTouchEvent", {
      type: "touchStart",
      touchPoints: [{ x: x + 20, y: y + 20 }],
    })
    await page.clock.runFor(250)
    await client.send("Input.dispatchTouchEvent", { type: "touchEnd", touchPoints: [] })
    await page.clock.runFor(250)
  }
  await expect(page.locator("#yzRolls")).toHaveText("Rolls left: 0")
})

test("where going on can be taken back, each tap counts", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await page.locator("#tileLd").tap()
  for (const name of ["Count with me", "Count and point"])
    await page.getByRole("button", { name }).first().dispatchEvent("click")
  await expect(page.locator("#ldCount")).toHaveText("1 of 4")
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
  for (let taps = 0; taps < 4; taps++) await page.locator("#ldNext").tap()
  await expect(page.locator("#ldCount")).toHaveText("4 of 4")
  await expect(page.locator("#ldEnd")).toBeHidden()
})

test("a result that takes a question's place in its sheet is seen before it is answered", async ({
  page,
}) => {
  await openHub(page, { ui: "en" })
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
  await page.evaluate(() => {
    const dialog = document.createElement("div")
    const sheets = [
      "<h2>Keep it?</h2>",
      '<h2>Game over</h2><p class="result" data-result>You won!</p>',
      "<h2>New game</h2>",
    ]
    const next = () => {
      dialog.className = "overlay hidden"
      dialog.innerHTML = `<div class="sheet">${sheets.shift()}<button class="start">Go on</button></div>`
      dialog.className = "overlay"
    }
    dialog.addEventListener("click", next)
    document.body.append(dialog)
    next()
  })
  const go = page.getByRole("button", { name: "Go on" })
  await page.clock.runFor(1000)
  await go.tap()
  await expect(page.locator(".result")).toBeVisible()
  await page.clock.runFor(600)
  await go.tap()
  await expect(page.locator(".result")).toBeVisible()
  await page.clock.runFor(1200)
  await go.tap()
  await expect(page.locator(".result")).toBeHidden()
})

test("who taps on takes nothing away before the question is seen", async ({ page }) => {
  await openHub(page, { ui: "en" })
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 60_000)
  await page.evaluate(() => {
    const place = 'style="position:fixed;inset:40% 0;width:100%"'
    document.querySelector("#hub")!.insertAdjacentHTML("beforeend", `<button ${place}>Cross</button>`)
    const question = document.createElement("div")
    question.className = "overlay hidden"
    question.innerHTML = `<button class="bigbtn no" ${place}>Remove</button>`
    document.body.append(question)
    document.querySelector("#hub > button:last-child")!.addEventListener("click", () => {
      question.className = "overlay"
    })
    question.addEventListener("click", () => {
      question.className = "overlay hidden"
    })
  })
  const remove = page.getByRole("button", { name: "Remove" })
  for (const tapsOn of [6, 0]) {
    await page.clock.runFor(1000)
    await page.getByRole("button", { name: "Cross" }).tap()
    for (let taps = 0; taps < tapsOn; taps++) {
      await page.clock.runFor(500)
      await remove.tap()
      await expect(remove).toBeVisible()
    }
    await page.clock.runFor(1000)
    await remove.tap()
    await expect(remove).toBeHidden()
  }
})

for (const [game, start, move, table, leave] of [
  ["Gurka", (page: Page) => startCardGame(page, "gurka"), "#cgHand .pick", "#cgHand", ".cgleave button"],
  ["No Thanks!", startNoThanks, "#ntPass:enabled", "#ntLog", "#ntHome"],
] as const)
  test(`${game}: what was tapped while a computer thought leads away, but plays nothing`, async ({
    page,
  }) => {
    await start(page)
    const one = page.locator(move).first()
    await one.tap()
    await one.waitFor()
    await hearLate(page)
    const before = await page.locator(table).innerText()
    await one.tap()
    expect(await page.locator(table).innerText()).toBe(before)
    await page.locator(leave).tap()
    await expect(page.locator(table)).toBeHidden()
  })

async function startNoThanks(page: Page): Promise<void> {
  await fastClock(page)
  await openHub(page, { ui: "en" })
  await page.locator("#tileNt").tap()
  await page.locator("#nthome .start").tap()
}
