import type { Locator } from "@playwright/test"
import { expect, openHub, type Page, test } from "./page.ts"

const stored = (page: Page): Promise<Record<string, string>> => page.evaluate(() => ({ ...localStorage }))

const outfits = async (page: Page) => Object.keys(JSON.parse((await stored(page)).pn_wr_outfits))

/** What the second copy holds. */
const copy = (page: Page): Promise<Record<string, string>> =>
  page.evaluate(async () => {
    const answer = <T>(request: IDBRequest<T>) =>
      new Promise<T>(done => Object.assign(request, { onsuccess: () => done(request.result) }))
    // to open it before the page does would leave it without its store
    if (!(await indexedDB.databases()).some(({ name }) => name === "playnook-texts")) return {}
    const database = await answer(indexedDB.open("playnook-texts", 1))
    const texts = database.transaction("texts").objectStore("texts")
    const [keys, rows] = await Promise.all([answer(texts.getAllKeys()), answer(texts.getAll())])
    database.close()
    return Object.fromEntries(keys.map((key, i) => [key, rows[i].text]))
  })

/** How often the second copy has been written. */
const copied = async (page: Page) => Number((await copy(page)).pn_copied)

/** Does it, and waits until what it has changed is in the copy. */
async function copyAfter(page: Page, change: () => Promise<unknown>): Promise<void> {
  await change()
  // what was written just before or since is in it too
  await expect(async () => expect(await copy(page)).toEqual(await stored(page))).toPass()
}

/** The click may come a moment after the tap. */
async function choose(chip: Locator): Promise<void> {
  await chip.tap()
  await expect(chip).toHaveClass(/on/)
}

/** Opens the page again as if the browser had written no more than this of its quick store to the disk. */
async function reopen(page: Page, left: Record<string, string>): Promise<void> {
  await page.evaluate(left => {
    localStorage.clear()
    Object.assign(localStorage, left)
  }, left)
  await page.reload()
}

/** A hub whose first copy is written, and its chip for Russian words. */
async function hub(page: Page) {
  await openHub(page, { ui: "en", sl: { n: 7 } })
  await expect.poll(() => copied(page)).toBe(1)
  return page.locator("#hubLangChips .chip").nth(1)
}

test("what the browser's quick store has lost is there again", async ({ page }) => {
  const russian = await hub(page)
  const early = await stored(page)
  await copyAfter(page, () => choose(russian))

  // written too late: the last choice is missing, and a game that has ended since is still there
  await reopen(page, { ...early, pn_rk_save: "{}" })
  await expect(russian).toHaveClass(/on/)
  expect(await stored(page)).not.toHaveProperty("pn_rk_save")

  await reopen(page, {})
  await expect(russian).toHaveClass(/on/)
  expect(JSON.parse((await stored(page)).pn_memory_settings)).toMatchObject({ lang: "ru", sl: { n: 7 } })
})

test("what an earlier version of the app has written since the last copy holds", async ({ page }) => {
  const russian = await hub(page)
  const { pn_memory_settings, ...others } = await stored(page)
  const left = { ...others, pn_memory_settings: JSON.stringify({ ui: "en", lang: "ru" }), pn_lu_stats: "{}" }
  await copyAfter(page, () => reopen(page, left))
  await expect(russian).toHaveClass(/on/)
  await reopen(page, {})
  await expect(russian).toHaveClass(/on/)
  expect(await stored(page)).toHaveProperty("pn_lu_stats", "{}")
})

test("a full phone is told of, and what was lost joins what was made meanwhile once there is room", async ({
  page,
}) => {
  const russian = await hub(page)
  const dress = async (animal: number) => {
    await page.locator("#tileWr").tap()
    await page.locator("#wrAnimals button").nth(animal).tap()
    await page.locator("#wrItems button").first().tap()
  }
  await copyAfter(page, () => choose(russian))
  await copyAfter(page, () => dress(0))

  await page.addInitScript(() => {
    const { open } = indexedDB
    indexedDB.open = (name, version) => {
      if (name === "playnook-texts" && !("room" in window)) throw new DOMException("", "QuotaExceededError")
      return open.call(indexedDB, name, version)
    }
  })
  await reopen(page, {})
  await page.locator("#fullDlg").getByRole("button").tap()
  await dress(1)
  await page.evaluate(() => Object.assign(window, { room: true }))
  await expect.poll(() => outfits(page)).toHaveLength(2)
  // past the choice of animals
  await page.goBack()
  await page.goBack()
  await expect(russian).toHaveClass(/on/)
})

/** A hub whose copy holds an outfit. */
async function hubWithOutfit(page: Page) {
  await page.addInitScript(() => {
    if (!localStorage.pn_memory_settings) localStorage.pn_wr_outfits = '{"older":{}}'
  })
  return hub(page)
}

test("a store that is emptied while the page is open takes nothing from the copy", async ({ page }) => {
  const russian = await hubWithOutfit(page)
  await page.evaluate(() => localStorage.clear())
  await copyAfter(page, () => choose(russian))
  await reopen(page, {})
  await expect(russian).toHaveClass(/on/)
  expect(await outfits(page)).toHaveLength(1)

  // a list that is added to in that moment was read as empty
  await page.locator("#tileWr").tap()
  await page.locator("#wrAnimals button").first().tap()
  await expect(page.locator("#wrItems button").first()).toBeVisible()
  await page.evaluate(() => {
    localStorage.clear()
    document.querySelector<HTMLElement>("#wrItems button")!.click()
  })
  await expect.poll(() => outfits(page)).toHaveLength(2)
})

test("what was made in an emptied store before the page was closed joins the copy", async ({ page }) => {
  const russian = await hubWithOutfit(page)
  await copyAfter(page, () => choose(russian))
  await reopen(page, { pn_memory_settings: '{"ui":"en","pairs":12}', pn_wr_outfits: '{"newer":{}}' })
  await expect(russian).toHaveClass(/on/)
  expect(await outfits(page)).toEqual(["older", "newer"])
  expect(JSON.parse((await stored(page)).pn_memory_settings).pairs).toBe(12)
})

test("a copy that the browser has deleted is written anew as a whole", async ({ page }) => {
  const russian = await hubWithOutfit(page)
  const early = await stored(page)
  await page.evaluate(async () => {
    const deleting = indexedDB.deleteDatabase("playnook-texts")
    await new Promise(done => Object.assign(deleting, { onsuccess: done }))
  })
  await russian.tap()
  await expect.poll(async () => (await stored(page)).pn_copied).toBe("2")
  await expect.poll(() => copied(page)).toBe(2)
  await reopen(page, early)
  await expect(russian).toHaveClass(/on/)
  expect(await stored(page)).toHaveProperty("pn_wr_outfits")
})

test("of two tabs the later one's text is copied", async ({ page, context }) => {
  const russian = await hub(page)
  const other = await context.newPage()
  await openHub(other)
  await copyAfter(page, () => choose(russian))
  await other.bringToFront()
  await copyAfter(other, () => choose(other.locator("#hubLangChips .chip").nth(2)))
  await copyAfter(page, () => other.close())
  await page.bringToFront()
  await reopen(page, {})
  await expect(page.locator("#hubLangChips .chip").nth(2)).toHaveClass(/on/)
})

test("what a tab wrote just before it was ended is copied by another one", async ({ page, context }) => {
  const russian = await hub(page)
  const other = await context.newPage()
  await other.addInitScript(() => {
    IDBFactory.prototype.open = () => ({}) as IDBOpenDBRequest
  })
  await openHub(other)
  await choose(other.locator("#hubLangChips .chip").nth(1))
  await expect.poll(async () => (await copy(page)).pn_memory_settings).toContain('"lang":"ru"')
  await other.close()
  await reopen(page, {})
  await expect(russian).toHaveClass(/on/)
})

test("what an app that was ended while it looked for room has left takes none at the next start", async ({
  page,
}) => {
  /** Gives the sizes of the files in which the page looks for room, after making them that long, if it is said. */
  const trials = (length = 0) =>
    page.evaluate(async length => {
      const root = await navigator.storage.getDirectory()
      const size = async (name: string) => {
        const file = await root.getFileHandle(name, { create: true })
        if (length) {
          const out = await file.createWritable()
          await out.write(new Uint8Array(length))
          await out.close()
        }
        return (await file.getFile()).size
      }
      return Promise.all(["trial", "trial-soon"].map(size))
    }, length)
  // the page may be using them at this very moment
  const become = (size: number) =>
    expect(async () => expect(await trials(size)).toEqual([size, size])).toPass({ timeout: 60_000 })
  await hub(page)
  await become(9)
  await page.reload()
  await become(0)
})
