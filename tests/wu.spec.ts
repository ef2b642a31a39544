import { WuGame } from "../src/wu/rules.ts"
import { expect, expectFits, fastClock, openHub, type Page, test } from "./page.ts"

const PEOPLE = Array(4).fill("human")

async function open(page: Page, wu: Record<string, unknown>, game?: WuGame): Promise<void> {
  await fastClock(page, 40)
  await openHub(page, { ui: "en", wu })
  if (game)
    await page.evaluate(
      save => localStorage.setItem("pn_wu_save", save),
      JSON.stringify({ game: game.toDict() }),
    )
  await page.locator("#tileWu").tap()
}

const stored = (page: Page, key: string) => page.evaluate(key => JSON.parse(localStorage.getItem(key)!), key)

test("a child plays against a computer, takes a turn back, leaves and comes back, and watches the replay", async ({
  page,
}) => {
  await open(page, { n: 2 })
  await page.locator("#wuStart").tap()
  await page.locator("#wuRoll").tap()
  await page.locator("#wuUndo").tap()
  expect(await stored(page, "pn_wu_save")).toMatchObject({ events: [], game: { dug: [0, 0], turn: 0 } })
  const asked = page.locator("#wuRoll:enabled, .wupick").first()
  let looks = 3
  for (await asked.waitFor(); await stored(page, "pn_wu_save"); await asked.waitFor())
    if (looks && (await stored(page, "pn_wu_save")).events.length > 6) {
      looks--
      await page.goBack()
      await page.locator("#wuContinue").tap()
    } else if (await page.locator("#wuDlg").isVisible()) await page.locator("#wuDlg button").first().tap()
    else if (await page.locator(".wupick").count()) await page.locator('[data-lane="0"]').tap()
    else await page.locator("#wuRoll").tap()
  await page.locator("#replayBtn").tap()
  expect(await stored(page, "pn_replays")).toHaveLength(1)
  await expect(page.locator("#rCaption")).toContainText("Start.")
  await page.locator("#rAuto").tap()
  await expect(page.locator("#rCaption")).toContainText("Finish!")
})

test("a game left while a part slid in goes on with the next worm, who must guess first", async ({
  page,
}) => {
  const game = new WuGame({ num_players: 4, player_types: PEOPLE })
  for (const colour of ["red", "green"]) game.push(0, colour)
  await open(page, { n: 4 }, game)
  await expectFits(page)
  await page.locator("#wuContinue").tap()
  await expect(page.locator("#wuTurn")).toHaveText("Sandy Kid - your turn")
  await page.locator("#wuStraw").tap()
  await page.locator('[data-lane="0"]').tap()
  await expect(page.locator("#wuHint")).toContainText("Tap your daisy first.")
  await page.locator("#wuDaisy").tap()
  await expect(page.locator("#wuHint")).toContainText("Tap the tunnel")
  await expect(page.locator("#wuRoll")).toBeDisabled()
  await page.locator('[data-lane="3"]').tap()
  await expect(page.locator("#wuRoll")).toBeEnabled()
  expect((await stored(page, "pn_wu_save")).game.daisy_bet).toEqual([null, 3, null, null])
  await expectFits(page, "#wuBoard > svg, #wuSupply")
})

test("an app that is killed while a part slides in keeps the part", async ({ page }) => {
  await open(page, { types: PEOPLE })
  await page.locator("#wuStart").tap()
  const killed = await page.locator("#wuRoll").evaluate((roll: HTMLElement) => {
    roll.click()
    dispatchEvent(new Event("pagehide"))
    return JSON.parse(localStorage.getItem("pn_wu_save")!)
  })
  expect(killed.events).toMatchObject([{ t: "turn", p: 0 }])
})

test("a game left during its last slide goes to its end", async ({ page }) => {
  const game = Object.assign(new WuGame({ num_players: 2, tunnel_cm: 6 }), { turn: 1 })
  game.push(1, "red")
  await open(page, {}, game)
  await page.locator("#wuContinue").tap()
  await expect(page.locator("#winText")).toHaveText("Sandy Kid wins!")
})

test("when the rolled colour is gone, a child chooses among those that are left", async ({ page }) => {
  const game = new WuGame({ player_types: PEOPLE })
  for (let i = 0; i < 10; i++) game.push(2, "blue")
  Object.assign(game, { pushed_this_turn: false, must_lay_close: false })
  await open(page, {}, game)
  await page.locator("#wuContinue").tap()
  await page.evaluate(() => (Math.random = () => 0))
  await page.locator("#wuRoll").tap()
  await expect(page.locator("#wuDlg")).toBeVisible()
  await page.goBack()
  await page.locator("#wuContinue").tap()
  await expect(page.locator("#wuDlg button")).toHaveText(["2 cm", "3 cm", "4 cm", "5 cm", "6 cm"])
  await page.getByRole("button", { name: "5 cm" }).tap()
  await expect(page.locator("#wuTurn")).toContainText("Sandy Kid")
  expect((await stored(page, "pn_wu_save")).events).toEqual([
    { t: "turn", p: 0, rolled: "blue", colour: "orange" },
  ])
})
