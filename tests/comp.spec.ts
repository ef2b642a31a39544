import { expect, expectFits, openHub, test } from "./page.ts"

test("all nine lists open with the hub's total, and one keeps its grouping", async ({ page }) => {
  await openHub(page, { ui: "sv" })
  await page.locator("#tileComp").tap()
  const games = page.locator("#compHubList button:enabled")
  await expect(games).toHaveCount(9)
  for (const game of await games.all()) {
    const [, title, total] = /^(.*) {3}\((\d+)\)$/.exec((await game.locator(".compname").textContent())!)!
    await game.tap()
    await expect(page.locator("#compViewTitle")).toHaveText(`Komponenter – ${title}`)
    await expect(page.locator(".comptotal")).toHaveText(`Totalt: ${total}`)
    await page.locator("#compViewBack").tap()
  }
  await games.filter({ hasText: "Fyra i rad" }).tap()
  await page.getByRole("button", { name: "Färg" }).tap()
  await page.locator("#compViewBack").tap()
  await games.filter({ hasText: "Fyra i rad" }).tap()
  await expect(page.locator("#compBody .grp")).toHaveText(["Röda – 21", "Gula – 21", "Övrigt – 4"])
  await expectFits(page)
})

test("a list in English only serves every language, and a game without one can't be opened", async ({
  page,
}) => {
  const rows = [{ n: 12, name: "<b>Pegs", note: "", guess: true, tags: {} }]
  const json = { mm: { en: { title: "", sections: [{ title: "Box", rows }] } } }
  await page.route("**/lang/comp.json", route => route.fulfill({ json }))
  await openHub(page, { ui: "ru" })
  await page.locator("#tileComp").tap()
  await page.locator("#compHubList button:enabled").tap()
  await expect(page.locator("#compBody")).toHaveText(/^Box\s— 12\s*12<b>Pegs \(примерно\)\s*Всего: 12$/)
})
