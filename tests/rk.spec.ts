import { expect, expectFits, fastClock, hearLate, openHub, type Page, test } from "./page.ts"

const OPT = {
  bonus: true,
  twoPlayerRule: true,
  blitz: false,
  partners: false,
  markers: true,
  markerRounds: 1,
}

/** A saved game of two: Åsa lacks only the 10, which lies second in the draw pile. */
function nearlyDone(kind: string, acts: string[] = []) {
  const top = [1, 2, 3, 4, 5, 6, 7, 8, 40, 11, 39, 38, 37, 36, 35, 34, 33, 32, 31, 30, 29, 28, 10]
  const rest = Array.from({ length: 40 }, (_, i) => i + 1).filter(card => !top.includes(card))
  return {
    names: ["Åsa", "<b>"],
    kinds: ["human", kind],
    opt: OPT,
    acts,
    shuffles: [[...rest, ...top.toReversed()]],
  }
}

async function resume(page: Page, save: unknown): Promise<void> {
  await openHub(page, { ui: "en" })
  await page.evaluate(text => localStorage.setItem("pn_rk_save", text), JSON.stringify(save))
  await page.locator("#tileRk").tap()
  await page.getByRole("button", { name: "Continue (Round 1)" }).tap()
}

const press = (page: Page, act: string) => page.locator(`#rkgame [data-act="${act}"]`).tap()
const acts = (page: Page) => page.evaluate(() => JSON.parse(localStorage.getItem("pn_rk_save")!).acts)

test("two people pass the phone, go out, and step through the replay", async ({ page }) => {
  await fastClock(page)
  await resume(page, nearlyDone("human"))
  await expect(page.locator("#rkCover")).toContainText("Pass the phone to <b>")
  await page.keyboard.press("d")
  await expect(page.locator(".rkslot")).toHaveCount(0)
  await press(page, "show")
  await press(page, "draw")
  await expectFits(page, ".rkslot, #rkHand, #rkPiles")
  await press(page, "throw")
  await expect(page.locator(".rkslot")).toHaveCount(0)
  await press(page, "show")
  await press(page, "draw")
  await page.getByRole("button", { name: "Slot 9: 40" }).tap()
  await expectFits(page, "#rkBtns button")
  // markers are paid for the run alone, and this one can't bring more
  await expect(page.locator("#rkScoreNow")).toBeEmpty()
  await expect(page.locator("#rkBtns")).not.toContainText("keep playing")
  // Enter goes out, but not from a button that Tab has led to
  await page.locator("[data-act=out]").focus()
  for (const key of ["Tab", "Enter"]) await page.keyboard.press(key)
  await press(page, "show")
  await page.keyboard.type("tx0")
  await press(page, "show")
  await press(page, "out")
  await expect(page.locator("#rkDlg")).toContainText("markers: +9")
  expect(await acts(page)).toEqual(["DX", "D8", "E", "S9", "R"])

  await page.reload()
  await page.locator("#tileRk").tap()
  await page.getByRole("button", { name: "Continue (Round 1)" }).tap()
  await page.locator("#rkDlg").getByRole("button", { name: "Show the result" }).tap()
  await expect(page.locator("#winText")).toHaveText("Åsa wins with 9 markers!")
  await page.locator("#replayBtn").tap()
  await expect(page.locator("#rTitle")).toHaveText("Rack-O 0/5")
  await page.locator("#rNext").tap()
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("the rising row grew from 9 to 10")
  await page.locator("#rClose").tap()
  await page.locator("#homeBtn").tap()
  await expect(page.getByRole("button", { name: "Rules" })).toBeVisible()
  await expect(page.getByRole("button", { name: /^Continue/ })).toHaveCount(0)
})

/** Åsa throws a card away, and the computer has just made its move: time stands still before her next turn. */
async function playToAnswer(page: Page): Promise<void> {
  await resume(page, nearlyDone("ai", ["DX"]))
  await page.clock.install()
  await page.clock.pauseAt(Date.now() + 600_000)
  await page.keyboard.type("dx")
  await page.clock.runFor(750)
  expect(await acts(page)).toHaveLength(3)
}

test("a person who is quicker than the pause keeps the next turn", async ({ page }) => {
  await playToAnswer(page)
  await page.keyboard.type("dx")
  await page.clock.runFor(5000)
  expect(await acts(page)).toHaveLength(5)
  await expect(page.locator("#rkTurn")).toHaveText("Åsa's turn")
})

test("what is touched before the turn is handed over counts, however late the page hears of it", async ({
  page,
}) => {
  await playToAnswer(page)
  await hearLate(page, await page.evaluate(() => new Event("now").timeStamp))
  await page.clock.runFor(600)
  await page.keyboard.type("dx")
  expect(await acts(page)).toHaveLength(4)
})

test("in Blitz with partners a kept card goes into an empty slot, and the game is continued", async ({
  page,
}) => {
  await fastClock(page)
  await openHub(page, { ui: "en", rk: { n: 4, blitz: true, partners: true } })
  await page.locator("#tileRk").tap()
  await expectFits(page)
  await page.getByRole("button", { name: "New game" }).tap()
  await expect(page.locator("#rkStatus")).toContainText("Team 1 (Player 1+Computer 2): 0")
  await press(page, "draw")
  await page.locator('[data-slot="4"]').tap()
  await press(page, "draw")
  await expect(page.locator(".rkslot:enabled")).toHaveCount(9)
  const table = await page.locator("#rkBody").innerText()
  await page.reload()
  await page.locator("#tileRk").tap()
  await page.getByRole("button", { name: "Continue (Round 1)" }).tap()
  await press(page, "draw")
  expect(await page.locator("#rkBody").innerText()).toBe(table)
})
