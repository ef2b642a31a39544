import { readdirSync } from "node:fs"
import { join } from "node:path"
import type { BrowserContext, Route } from "@playwright/test"
import { expect, OUT, openHub, type Page, test } from "./page.ts"

test.use({ busy: false })

/** Holds back the packs until the returned function is called. */
async function holdContent(page: Page): Promise<() => void> {
  let release = () => {}
  const held = new Promise<void>(done => (release = done))
  await page.route("**/manifest.json", route => held.then(() => route.continue()))
  return release
}

test("the hub shows all its pictures before the content; the latest tap wins when that has come", async ({
  page,
}) => {
  const release = await holdContent(page)
  await openHub(page, { ui: "en" })
  await expect(page.locator("#hubTiles .pics:empty")).toHaveCount(0)
  for (const id of ["#tileMemory", "#hubHist", "#tileLu"]) {
    await page.locator(id).tap()
    await expect(page.locator("[aria-busy]")).toHaveId(id.slice(1))
  }
  release()
  await expect(page.locator("#luhome")).toBeVisible()
  await expect(page.locator("#history")).toBeHidden()
  await page.goBack()
  await expect(page.locator("#tileMemory canvas")).toHaveCount(2)
  await expect(page.locator("[aria-busy]")).toHaveCount(0)
})

test("a room that needs only its own texts opens before the content, and the report waits", async ({
  page,
}) => {
  const release = await holdContent(page)
  await openHub(page, { ui: "en" })
  await page.locator("#tileSc").tap()
  await expect(page.locator("#schome")).toContainText("School training")
  await page.goBack()
  await page.locator("#tileMemory").tap()
  await page.locator("#hubGear").tap()
  release()
  await expect(page.locator("#reportText")).toContainText("OK 00_builtin.json")
  await expect(page.locator("#reportText")).not.toContainText("!")
  // the sheet was opened after the tap, so the tap is forgotten
  await page.locator("#setClose").tap()
  await expect(page.locator("#hub")).toBeVisible()
})

test("going back while a room is on its way gives it up, and the page stays", async ({ page }) => {
  const release = await holdContent(page)
  await openHub(page, { ui: "en" })
  await page.locator("#tileMemory").tap()
  await expect(page.locator("#tileMemory")).toHaveAttribute("aria-busy")
  await page.goBack()
  await expect(page.locator("[aria-busy]")).toHaveCount(0)
  release()
  await expect(page.locator("#tileMemory canvas")).toHaveCount(2)
  await expect(page.locator("#hub")).toBeVisible()
  await page.locator("#tileMemory").tap()
  await expect(page.locator("#home")).toBeVisible()
  await page.goBack()
  await expect(page.locator("#hub")).toBeVisible()
})

/** Memory was tapped and can't be fetched. `reach` ends that; the answer may have to wait for something. */
async function withoutMemory(context: BrowserContext) {
  // a page of its own: the browser reports each failed request as an error
  const page = await context.newPage()
  let answered: Promise<void> | undefined
  const answer = (route: Route) => answered?.then(() => route.continue()) ?? route.abort()
  await page.route("**/room-*.js", answer)
  await openHub(page, { ui: "en" })
  // a browser that remembers failed scripts asks for this one again, and then loads the page anew
  await page.route("**/variant.json", answer)
  await page.locator("#tileMemory").tap()
  await expect(page.locator("#roomDlg")).toContainText("could not be fetched")
  const again = page.getByRole("button", { name: "Try again" })
  return { page, again, reach: (when = Promise.resolve()) => (answered = when) }
}

test("a room that can't be fetched says so, and opens when it can", async ({ context }) => {
  const { page, again, reach } = await withoutMemory(context)
  reach()
  await again.tap()
  const home = page.locator("#home")
  const loadedAnew = page.locator("body:not(:has(#roomDlg)) #tileMemory")
  await home.or(loadedAnew).waitFor()
  if (await loadedAnew.isVisible()) await loadedAnew.tap()
  await expect(home).toBeVisible()
  await expect(page.locator("#roomDlg")).toBeHidden()
})

test("a room that comes late pulls nobody out of what was opened meanwhile", async ({ context }) => {
  const { page, again, reach } = await withoutMemory(context)
  let come = () => {}
  reach(new Promise(done => (come = done)))
  await again.tap()
  await expect(again).toHaveAttribute("aria-busy")
  await page.getByRole("button", { name: "Close" }).tap()
  await page.locator("#hubGear").tap()
  come()
  await expect(page.locator("#roomDlg .start:not([aria-busy])")).toBeAttached()
  await page.locator("#setClose").tap()
  await expect(page.locator("#hub")).toBeVisible()
})

test("a page that has been open for a while needs no network", async ({ page }) => {
  // the rooms come last, one by one
  const coming = new Set(
    readdirSync(join(OUT, "assets")).filter(name => /^(room|zip-library)-.*\.js$/.test(name)),
  )
  page.on("requestfinished", request => coming.delete(request.url().replace(/.*\//, "")))
  await openHub(page)
  await expect.poll(() => [...coming], { timeout: 0 }).toEqual([])
  // but for the books' pictures and the recordings, which come when they are used
  await page.route(
    ({ pathname }) => !/\.(webp|ogg|wav)$/.test(pathname),
    route => route.abort(),
  )
  for (const tile of await page.locator("#hubTiles .tile").all()) {
    await tile.tap()
    await expect(page.locator("#hub")).toBeHidden()
    await page.goBack()
  }
})
