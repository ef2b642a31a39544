import { expect, openHub, type Page, test } from "./page.ts"
import { installNative } from "./xv-native.ts"

const card = { pair: 0, kind: "pic", key: "cat", langs: ["sv"] }
const entry = {
  game: "memory",
  when: "2026-03-05T14:07:33.000Z",
  title: "Pets",
  summary: { tries: 1, pairs: 1, stars: 3 },
  data: { deck: [card, card], moves: [0, 1], showWord: true },
}

const openFile = (page: Page, buffer: Buffer) =>
  page.locator(".sbbar input").setInputFiles({ name: "a.pnreplay", mimeType: "application/json", buffer })

test("a replay leaves with a grown-up's consent, after a failure too, and opens again", async ({ page }) => {
  await page.addInitScript(installNative, { answers: { exportEnd: "!no mail" } })
  await page.addInitScript(list => localStorage.setItem("pn_replays", JSON.stringify(list)), [entry])
  await openHub(page, { ui: "en" })
  await page.locator("#hubHist").tap()
  await page.getByLabel("E-mail it to Kelm").tap()
  const [consent, send] = [page.locator("#xvDlgBody input"), page.locator("#xvDlgBody button")]
  await expect(send).toBeDisabled()
  await consent.tap()
  await send.tap()
  await expect(page.locator("#xvDlgBody")).toContainText("Something went wrong: no mail")
  await page.evaluate(() => (standIn.answers = {}))
  await send.tap()
  await expect(page.locator("#xvDlgBody")).toContainText("Done.")
  await consent.tap()
  await consent.tap()
  await expect(send).toBeDisabled()
  const [sent] = await page.evaluate(() => standIn.exported)
  expect(sent).toMatchObject({ name: "memory-202603051407.pnreplay", mode: "owner" })
  await page.locator("#xvDlgBtns button").tap()
  await openFile(page, Buffer.from(sent.data, "base64"))
  await expect(page.locator("#rBoard .mcard")).toHaveCount(2)
})

test("a browser with an empty history opens a sent file, refuses bad ones and stores nothing", async ({
  page,
}) => {
  await openHub(page, { ui: "en" })
  await page.locator("#hubHist").tap()
  const fileOf = (more: object) => Buffer.from(JSON.stringify({ pnreplay: 1, entry: { ...entry, ...more } }))
  for (const bad of [{ game: "constructor" }, { data: { deck: 1 } }]) {
    await openFile(page, fileOf(bad))
    await expect(page.locator(".sbbar p")).toHaveText("This is not a file from Playnook.")
    await page.locator("#histClose").tap()
    await page.locator("#hubHist").tap()
  }
  await openFile(page, fileOf({}))
  await expect(page.locator("#rBoard .mcard")).toHaveCount(2)
  expect(await page.evaluate(() => localStorage.getItem("pn_replays"))).toBeNull()
})
