import { expect, openHub, test } from "./page.ts"

test("the hub looks the same without the rooms' styles", async ({ context }) => {
  // a page of its own: the browser reports the failed request as an error
  const page = await context.newPage()
  const look = async () => {
    await expect(page.locator("#hubTiles .pics:empty")).toHaveCount(0)
    return page.evaluate(() =>
      [...document.querySelectorAll("#hub :not(svg *)")].map(one => {
        const style = getComputedStyle(one)
        const values = [...style].map(name => `${name}: ${style.getPropertyValue(name)}`)
        return [one.outerHTML.slice(0, 80), JSON.stringify(one.getBoundingClientRect()), ...values]
      }),
    )
  }
  await page.route("**/rooms-*.css", route => route.abort())
  await openHub(page)
  const without = await look()
  await page.unroute("**/rooms-*.css")
  await page.reload()
  await page.waitForFunction(() => document.querySelector<HTMLLinkElement>("#roomStyles")?.sheet)
  const rule = "What a tile needs stands in a sheet that its door imports, as src/memory/tile.css"
  expect(await look(), rule).toEqual(without)
})
