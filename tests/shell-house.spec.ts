import { readdirSync, readFileSync } from "node:fs"
import { join } from "node:path"
import { allDoors, doorField } from "../tools/scope.mjs"
import { expect, openHub, type Page, test } from "./page.ts"

test.use({ busy: false })

const TILES = "Ld Sc Memory Fish Cr Wr Su Xv Wu C4 Nt Rk Lv Az Hr Yz Cg Pk Tk Mm Sl Sd Lu Deva Comp"
  .split(" ")
  .map(name => `tile${name}`)

/** Those that have no place in the hub's order come last. */
const NEWER = allDoors()
  .flatMap(code => doorField(code, "id"))
  .filter(id => !TILES.includes(id))

/** The hub, the screens in the rooms' markup, and the first pages of table games. */
function countScreens(): number {
  const src = join(import.meta.dirname, "..", "src")
  const sources = readdirSync(src, { recursive: true, encoding: "utf8" }).filter(name =>
    /\.(html|ts)$/.test(name),
  )
  const screens = /class="screen [\w ]*hidden"|firstPageHtml\("/g
  return 1 + sources.flatMap(name => readFileSync(join(src, name), "utf8").match(screens) ?? []).length
}

/** Lets the page tell which timers and frames it still waits for. */
const watchTimers = (page: Page) =>
  page.addInitScript(() => {
    const pending = new Map<string, string>()
    const scope = window as unknown as Record<string, (...rest: unknown[]) => unknown>
    for (const [start, ...stops] of [
      ["setTimeout", "clearTimeout", "clearInterval"],
      ["setInterval"],
      ["requestAnimationFrame", "cancelAnimationFrame"],
    ]) {
      const key = (id: unknown) => `${start === "requestAnimationFrame"} ${id}`
      const begin = scope[start].bind(window)
      scope[start] = (work, ms) => {
        const id = begin((...rest: unknown[]) => {
          if (start !== "setInterval") pending.delete(key(id))
          ;(work as (...rest: unknown[]) => void)(...rest)
        }, ms)
        pending.set(key(id), `${start} ${ms} ${work}`)
        return id
      }
      for (const stop of stops) {
        const end = scope[stop].bind(window)
        scope[stop] = id => [pending.delete(key(id)), end(id)]
      }
    }
    scope.pendingTimers = () => [...pending.values()]
  })

test("every tile opens, starts and is left again, and then the house is quiet", async ({ page }) => {
  await watchTimers(page)
  await openHub(page, { ui: "en" })
  const ids = await page.locator("#hubTiles .tile").evaluateAll(tiles => tiles.map(tile => tile.id))
  expect(ids).toEqual([...TILES, ...NEWER])

  const screen = () => page.evaluate(() => document.querySelector(".screen:not(.hidden)")!.id)
  for (const id of ids) {
    await expect(page.locator(`#${id} .pics > *`).first()).toBeAttached()
    await expect(page.locator(`#${id}`)).toHaveAccessibleName(await page.locator(`#${id} .name`).innerText())
    await page.click(`#${id}`)
    await expect(page.locator("#hub")).toBeHidden()
    const start = page.locator(".screen:visible :is(.bigbtn.start, .tile):visible").first()
    if (await start.count()) await start.click()
    for (let on = await screen(); on !== "hub"; on = await screen()) {
      await page.evaluate(() => history.back())
      await expect(page.locator(`#${on}`)).toBeHidden()
    }
  }
  await expect(page.locator(".overlay:visible")).toHaveCount(0)
  await expect(page.locator("body > .screen")).toHaveCount(countScreens())
  await expect.poll(() => page.evaluate("pendingTimers()")).toEqual([])
  // a phone lets nobody choose a file by an ending that it doesn't know
  await expect(page.locator('[accept*="."]')).toHaveCount(0)

  await page.click("#hubGear")
  await expect(page.locator("#reportText")).toContainText("OK 00_builtin.json")
  await expect(page.locator("#reportText")).not.toContainText(/^[!?]/m)
})
