import { EVERYTHING } from "../src/lv/games.testing.ts"
import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

const button = (page: Page, name: string | RegExp) => page.getByRole("button", { name })

async function start(page: Page, lv: Record<string, unknown>): Promise<void> {
  await fastClock(page, 100)
  await openHub(page, { ui: "en", lv: { animate: false, ...lv } })
  await page.locator("#tileLv").tap()
  await button(page, "New game").tap()
}

/** Gives the plainest answers until that is on show. */
async function playUntil(page: Page, goal: string): Promise<void> {
  const next = page.locator(".lvgrp.live, .lvbtn.go, .lvbtn.warnbtn").first()
  for (;;) {
    await next.or(page.locator(goal)).first().waitFor()
    if (await page.locator(goal).count()) return
    await next.tap()
  }
}

test("two seats play to the result, which is counted and replayed", async ({ page }) => {
  await start(page, { n: 2, white: false, names: ["<b>Åsa", "", "", "", ""] })
  await playUntil(page, "#lvDlg .result")
  await expect(page.locator("#lvDlg .standing", { hasText: "<b>Åsa" })).toContainText(/Round\s4:/)
  await button(page, /Replay/).tap()
  await page.locator("#rNext").tap()
  await expect(page.locator("#rCaption")).toContainText("rolls")
  await page.locator("#rClose").tap()
  await button(page, "Result").tap()
  await page.locator("#lvDlg").getByRole("button", { name: "Close" }).tap()
  await page.locator("#lvHome").tap()
  await expect(button(page, /^Continue/)).toHaveCount(0)
  await button(page, "Statistics").tap()
  await expect(page.locator("#lvDlg .ntsl").first()).toHaveText("Games played1")
})

test("a choice that would do nothing isn't offered, and stays as it was made", async ({ page }) => {
  await openHub(page, { ui: "en", lv: { ...EVERYTHING, n: 4 } })
  await page.locator("#tileLv").tap()
  const row = (text: string) => page.locator("#lvSetup .row", { hasText: text })
  const [money, dice] = [row("Casino money"), row("White dice for five")]
  const helpers = page.locator("#lvSetup .row", { hasText: /white dice('s mark| took)/ })
  await expect(money.or(dice)).toHaveCount(0)
  await row("Number of players").getByRole("button", { name: "5" }).tap()
  await expect(money.or(dice).locator(".on")).toHaveText(["On", "On"])
  await expect(helpers).toHaveCount(2)
  await row("Play with the white dice").getByRole("button", { name: "Off" }).tap()
  await expect(dice.or(helpers)).toHaveCount(0)
})

test("five seats with everything on: a hint, a card's menu, hidden money, and Continue", async ({ page }) => {
  await start(page, { ...EVERYTHING, n: 5, money_open: false, types: Array(5).fill("human") })
  await playUntil(page, ".lvhint:visible")
  await expect(page.locator("#lvAction button").last()).toBeInViewport({ ratio: 1 })
  const menuCard = '.lvcards .cardbtn:has(b:text-matches("Doubles|Joker"))'
  await playUntil(page, menuCard)
  await expect(page.locator(".lvmoney", { hasText: "?" })).toHaveCount(4)
  await expectFits(page)
  const cards = await page.locator(".lvcards").innerText()
  await page.locator(menuCard).first().tap()
  await expect(page.locator("#lvgame .live")).toHaveCount(0)
  await page.locator(".lvbtn.dim").tap()
  expect(await page.locator(".lvcards").innerText()).toBe(cards)
  await page.locator(menuCard).first().tap()
  while (await page.locator(".lvbtn.dim", { hasText: "Back" }).count())
    await page.locator(".lvbtns .cardbtn").first().tap()
  expect(await page.evaluate(() => localStorage.pn_lv_save)).toMatch(/do(Double|Joker)/)
  await playUntil(page, ".lvgrp.live")
  const table = await page.locator("#lvgame").innerText()
  await page.reload()
  await page.locator("#tileLv").tap()
  await button(page, /^Continue \(Round/).tap()
  await expect.poll(() => page.locator("#lvgame").innerText()).toBe(table)
})
