import { MTile } from "../src/deva/player.ts"
import { DevaGame } from "../src/deva/rules.ts"
import { below } from "../src/kit/random.ts"
import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

async function open(page: Page, deva: Record<string, unknown>, save?: unknown): Promise<void> {
  await fastClock(page, 40)
  await openHub(page, { ui: "en", deva })
  if (save) await page.evaluate(text => localStorage.setItem("pn_deva_save", text), JSON.stringify(save))
  await page.locator("#tileDeva").tap()
}

const TOKEN_CELL = "[data-act=tok]"

/** Plays a person's turns in the simplest way, until the dialog of that title opens. */
async function playUntil(page: Page, title: string): Promise<void> {
  const asked = page.locator("#mDlg:not(.hidden), #mActions button, #mTurn:has-text('your turn')").first()
  const steps = [
    "#mDlg:not(.hidden) button",
    "#mActions .go",
    "[data-act=spot]",
    // the picked tile fits only with a towel token: they are tried until a spot shows
    TOKEN_CELL,
    "#mTable .fits",
    "#mActions .dol",
    "[data-act=mt]",
  ]
  for (
    await asked.waitFor();
    !(await page.locator("#mDlgTitle", { hasText: title }).isVisible());
    await asked.waitFor()
  ) {
    const next = await page.evaluate(all => all.find(one => document.querySelector(one))!, steps)
    await page
      .locator(next)
      .nth(next === TOKEN_CELL ? below(3) : 0)
      .tap()
  }
}

test("a person plays a computer to the result", async ({ page }) => {
  await open(page, { mode: "crab" }, { players: "none" })
  await expect(page.locator("#mPlay")).toBeVisible()
  await expect(page.locator("#mContinue")).toHaveCount(0)
  await page.locator("#mPlay").tap()
  await playUntil(page, "The game is over")
  await expect(page.locator("#mDlg .standing")).toHaveCount(2)
  await page.keyboard.press("Escape")
  await page.locator("#mHome").tap()
  await expect(page.locator("#mPlay.start")).toBeVisible()
})

test("leaving at half time goes on from the move before", async ({ page }) => {
  await open(page, { mode: "both", types: Array(4).fill("computer") })
  await page.locator("#mPlay").tap()
  await expect(page.locator("#mDlgTitle")).toHaveText("Half time")
  await page.reload()
  await page.locator("#tileDeva").tap()
  await page.locator("#mContinue").tap()
  await expect(page.locator("#mDlgTitle")).toHaveText("Half time")
  // what can only go on goes on
  await page.goBack()
  await expect(page.locator("#mTable")).toContainText("Half 2 of 2")
})

test("a token makes a tile fit, a first tap previews, and the umbrella asks for its track", async ({
  page,
}) => {
  const game = new DevaGame(
    ["A", "B", "C", "D"].map(name => ({ name, kind: "human" })),
    "base",
    2,
  )
  const tiles = [new MTile(0, 2, ["lblue", "orange", "yellow"])]
  Object.assign(game.current, { tiles, towelTokens: ["lblue"], spaces: new Map([["1,3", "bonus_wf"]]) })
  game.current.track.waves = 1
  game.market[0][0] = ["orange", "fish", "waves"]
  Object.assign(game.players[1], {
    tiles: [new MTile(0, 2, ["orange", "yellow", "fish"])],
    towelTokens: ["lblue"],
  })
  game.market[1][0] = ["orange", "waves", "lblue"]
  await open(page, { players: 4 }, game)
  await expectFits(page)
  await page.locator("#mContinue").tap()
  const offer = page.locator("[data-act=mt]")
  await offer.nth(2).tap()
  await expect(page.locator("#mStatus")).toContainText("costs 2 - you have 1")
  await offer.first().tap()
  await page.keyboard.press("Escape")
  await expect(page.locator("[data-act=spot]")).toHaveCount(0)
  await offer.first().tap()
  // wherever a token may let the tile lie, the spot will be in sight
  const foot = async (id: string) => page.locator(id).evaluate(one => one.getBoundingClientRect().bottom)
  await expect.poll(async () => (await foot("#mReach")) - (await foot("#mTable"))).toBeLessThan(1)
  await page.locator("[data-act=tok]").first().tap()
  const spot = page.locator('[data-act=spot][data-at="2"]')
  await page.locator("#mTable").evaluate(table => table.scrollTo(0, 150))
  await spot.tap()
  await expect(page.locator("#mStatus")).toHaveText("+6 points · pale blue: 1 step · a step on waves / fish")
  expect(await page.locator("#mTable").evaluate(table => table.scrollTop)).toBeGreaterThan(0)
  await expectFits(page)
  await spot.tap()
  await page.keyboard.press("Escape")
  await page.getByRole("button", { name: "Place here" }).tap()
  await page.locator("#mDlg").getByRole("button", { name: "fish" }).tap()
  await expect(page.locator("#mTurn")).toHaveText("B - your turn")
  await expect(page.locator("#mLast")).toContainText("A laid a towel in column 1")
  const { players } = await page.evaluate(() => JSON.parse(localStorage.getItem("pn_deva_save")!))
  expect(players[0]).toMatchObject({ towelTokens: [], track: { lblue: 1, fish: 1, waves: 1 } })

  // here the token covers the pattern that matches
  await offer.nth(3).press("Enter")
  const status = page.locator("#mStatus")
  await expect(status).toContainText("Tap a green number")
  await page.locator(TOKEN_CELL).first().tap()
  await expect(status).toHaveText("It fits nowhere like this.")
})
