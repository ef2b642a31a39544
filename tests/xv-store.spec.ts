import { join } from "node:path"
import { launchWith } from "../playwright.config.ts"
import { bookFile, packFile, sampleBook } from "../src/xv/fixtures.testing.ts"
import { expect, expectFits, fastClock, type Page, SIZES, slowStore, test } from "./page.ts"
import { installNative } from "./xv-native.ts"
import { addFiles, answerReplace, bookTile, closeSheet, openShelf, sheet } from "./xv-shelf.ts"

/* Whoever stores a book, what was read into it here is still there afterwards. */

// a microphone that hears one word twice a second
test.use({
  launchOptions: launchWith(
    "--use-fake-ui-for-media-stream",
    "--use-fake-device-for-media-stream=fps=10",
    `--use-file-for-fake-audio-capture=${join(import.meta.dirname, "xv-maker-voice.wav")}`,
  ),
})

const press = (page: Page, name: string | RegExp) => page.getByRole("button", { name }).tap()

/** By id: every stored book's title, and its files with name and digest of each: two readings may sound the same. */
const stored = (page: Page) =>
  page.evaluate(async () => {
    const answer = <T>(request: IDBRequest<T>) =>
      new Promise<T>(done => request.addEventListener("success", () => done(request.result)))
    const database = await answer(indexedDB.open("playnook"))
    const records = await answer(database.transaction("xvels").objectStore("xvels").getAll())
    database.close()
    const books: Record<string, { title: string; files: Record<string, string> }> = {}
    for (const { data, files } of records.filter(one => one.data)) {
      const digests: Record<string, string> = {}
      for (const [path, file] of Object.entries<Blob>(files))
        digests[path] =
          `${path.split("/").at(-1)} ${new Uint8Array(await crypto.subtle.digest("SHA-1", await file.arrayBuffer()))}`
      books[data.id] = { title: data.title, files: digests }
    }
    return books
  })

const GRANDMAS = sampleBook({ id: "grandma", title: "Grandma's book", made: { next: 5 } })
const EARLIER = "Grandma's book (earlier)"

async function edit(page: Page): Promise<void> {
  await bookTile(page, "grandma").locator("[data-do=edit]").tap()
  await expect(page.locator(".xvmgrid .tile")).toHaveCount(4)
}

/** A busy machine may show neither the very second nor each one. */
const readTwoSeconds = (page: Page) =>
  page.waitForFunction(() => document.querySelector("#xvmTime")!.textContent >= "0:02")

/** Reads a page of the book that is open in the maker, and gives the file that its reading became. */
async function readPage(page: Page, n: number): Promise<string> {
  const before = Object.values(await stored(page)).flatMap(({ files }) => Object.values(files))
  await page
    .locator(".xvmgrid .tile")
    .nth(n - 1)
    .tap()
  await press(page, "Read from this page")
  await page.locator("#xvmRecBtn").tap()
  await readTwoSeconds(page)
  await page.locator("#xvmReadBack").tap()
  const fresh = async () => {
    const { files } = (await stored(page)).grandma
    return Object.entries(files).find(([path, one]) => path.endsWith(`p${n}.wav`) && !before.includes(one))
  }
  await expect.poll(fresh).toBeTruthy()
  return (await fresh())![1]
}

test("two windows with one book keep the readings of both, also after a restart", async ({
  page,
  context,
}) => {
  await openShelf(page)
  await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
  await closeSheet(page, "was added")
  const other = await context.newPage()
  await openShelf(other)
  await edit(page)
  await edit(other)
  const mine = [await readPage(page, 1)]
  const others = [await readPage(other, 2)]
  mine.push(await readPage(page, 3))
  await other.close()
  await page.reload()
  await page.locator("#tileXv").tap()
  await expect(page.locator(".xvbook .name")).toHaveText(["Grandma's book", EARLIER])
  await expectFits(page)
  const books = Object.values(await stored(page)).map(({ files }) => Object.values(files))
  expect(books).toHaveLength(2)
  for (const readings of [mine, others])
    expect(books.filter(files => readings.every(one => files.includes(one)))).toHaveLength(1)
})

/** What a browser may lack, taken away before the page opens. */
const LACKS = {
  "locks, without encryption": () => {
    for (const name of ["locks", "storage"]) Object.defineProperty(navigator, name, { value: undefined })
  },
  workers: () => {
    globalThis.Worker = class {
      constructor() {
        throw new DOMException("", "SecurityError")
      }
    } as unknown as typeof Worker
  },
  "an answer about its folder": () => {
    navigator.storage.getDirectory = () => new Promise(() => {})
  },
}

for (const [what, lack] of Object.entries(LACKS))
  test(`a browser that lacks ${what} stores books, too`, async ({ page }) => {
    await page.addInitScript(lack)
    await openShelf(page)
    await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
    await closeSheet(page, "was added")
    await page.reload()
    await page.locator("#tileXv").tap()
    await expect(bookTile(page, "grandma")).toBeVisible()
  })

test("on a phone that is slow to open the store, one's own books come later and move no others", async ({
  page,
}) => {
  const builtIn = ["Ant", "Bee", "Cow", "Dog"].map(title => sampleBook({ id: title, title, cover: "" }))
  const titles = page.locator(".xvbook .name")
  const places = () =>
    page
      .locator(".xvcover")
      .evaluateAll(all => all.slice(0, 4).map(one => JSON.stringify(one.getBoundingClientRect())))
  const coming = page.getByText("Your own books are still coming")
  await page.setViewportSize(SIZES.tablet)
  await openShelf(page, { builtIn })
  const openStore = await slowStore(page)
  const visit = async () => {
    await page.reload()
    await page.locator("#tileXv").tap()
    await expect(coming).toBeVisible()
    await expect(titles).toHaveCount(4)
  }
  await visit()
  const before = await places()
  await openStore()
  await expect(coming).toBeHidden()
  expect(await places()).toEqual(before)
  await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
  await closeSheet(page, "was added")

  await visit()
  await addFiles(page, { "cat.xvel": bookFile() })
  await expect(page.locator("#xvMsg")).toHaveText("Reading...")
  await openStore()
  await closeSheet(page, "was added")
  await expect(titles).toHaveText(["Ant", "Bee", "Cow", "Dog", "The cat", "Grandma's book"])
  expect(await places()).toEqual(before)
})

test("a book begun before a slow phone has opened the store is stored when that opens", async ({ page }) => {
  await openShelf(page)
  const openStore = await slowStore(page)
  await page.reload()
  await page.locator("#tileXv").tap()
  await press(page, /Make a book/)
  await page.getByLabel("Name of the book").fill("Grandma")
  await page.locator(".xvmstart .start").tap()
  await expect(page.locator("#xvmMsg")).toContainText("no answer")
  await openStore()
  await expect.poll(async () => Object.values(await stored(page))).toMatchObject([{ title: "Grandma" }])
})

test("a window with older work neither removes what is newer nor writes over it as it is closed", async ({
  page,
  context,
}) => {
  page.on("dialog", dialog => void dialog.accept())
  await openShelf(page)
  await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
  await closeSheet(page, "was added")
  const [shelf, other] = [await context.newPage(), await context.newPage()]
  await openShelf(shelf)
  await openShelf(other)
  await edit(page)
  await edit(other)
  await other.getByLabel("Name of the book").fill("Newer")
  await other.locator("#xvmBack").tap()
  await expect(bookTile(other, "grandma")).toContainText("Newer")
  await bookTile(shelf, "grandma").locator("[data-do=remove]").tap()
  await shelf.locator("#askDlg .no").tap()
  await closeSheet(shelf, "was changed in another window, so it is still here")
  await expect(bookTile(shelf, "grandma")).toContainText("Newer")

  await page.getByLabel("Name of the book").fill("Older")
  await page.reload()
  await page.locator("#tileXv").tap()
  // which of them is put aside depends on whether the save still gets an answer
  const titles = async () => (await page.locator(".xvbook .name").allTextContents()).sort().join()
  await expect.poll(titles).toMatch(/^(Newer,Older \(earlier\)|Newer \(earlier\),Older)$/)
})

test("a removed book is taken back as it was, whatever took its place meanwhile", async ({ page }) => {
  const remove = async (from: string) => {
    await press(page, from)
    await expect(page.locator("#askDlg")).toContainText("back for 30 days")
    await page.locator("#askDlg .no").tap()
  }
  const takeBack = async () => {
    await page.reload()
    await page.locator("#tileXv").tap()
    await page.locator("#xvMake").tap()
    await press(page, /Removed. Tap to get it back/)
    await expect(page.locator("#xvmMsg")).toHaveText("The book is on the shelf again.")
  }
  await openShelf(page)
  await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
  await closeSheet(page, "was added")
  await edit(page)
  await readPage(page, 1)
  await page.locator("#xvmBack").tap()
  const made = (await stored(page)).grandma
  await remove("Remove")
  await expect(page.locator(".xvbook")).toHaveCount(0)
  await takeBack()
  expect(await stored(page)).toEqual({ grandma: made })

  await remove("Remove the whole book")
  await expect(page.locator(".xvmstart .histrow")).toContainText("Removed")
  await page.locator("#xvmBack").tap()
  await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
  await closeSheet(page, `The book "Grandma's book" was added (4 pages).`)
  await expect(page.locator(".xvbook")).toHaveCount(1)
  await takeBack()
  expect((await stored(page))["grandma-earlier"]).toEqual({ ...made, title: EARLIER })
  await page.locator("#xvmBack").tap()
  await expect(page.locator(".xvbook .name")).toHaveText(["Grandma's book", EARLIER])
})

test("a book from elsewhere is said to come back only once it was changed here", async ({ page }) => {
  const { pages } = sampleBook()
  const question = page.locator("#askDlg")
  const ask = async (from: string) => {
    await press(page, from)
    await expect(question).toContainText("Remove the book")
    const text = await question.textContent()
    await question.getByText("Keep").tap()
    return text!.includes("back for 30 days")
  }
  await openShelf(page)
  await addFiles(page, { "cat.xvel": bookFile(sampleBook({ pages: pages.slice(0, 1) })) })
  await closeSheet(page, "was added")
  expect(await ask("Remove")).toBe(false)
  await bookTile(page, "cat").locator("[data-do=edit]").tap()
  expect(await ask("Remove the whole book")).toBe(false)
  await page.locator(".xvmgrid .tile").tap()
  await press(page, "Remove the page")
  await question.locator(".no").tap()
  await expect.poll(() => ask("Remove the whole book")).toBe(true)
  await page.locator("#xvmBack").tap()
  await expect(page.locator(".xvbook")).toContainText("0 pages")
  expect(await ask("Remove")).toBe(true)
})

test("a restored backup stays, whatever the library, a pack or a wrong file would put in its place", async ({
  page,
}) => {
  const older = sampleBook({ ...GRANDMAS, title: "Older", cover: "" })
  const listed = { id: "grandma", key: "grandma", title: "Older", pages: 4, size: 9, sha256: "1" }
  await fastClock(page)
  await page.addInitScript(installNative, {
    without: ["feedAvailable", "packsAvailable"],
    files: { grandma: bookFile(older).toString("base64") },
    answers: { dropMine: '{"has":true,"owner":false}', dropLibrary: { books: [listed] } },
  })
  await page.addInitScript(() => {
    navigator.storage.persist = async () => !!(document.documentElement.dataset.store = "protected")
  })
  await openShelf(page)
  await expect(page.locator("html")).not.toHaveAttribute("data-store")
  await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
  await closeSheet(page, "was added")
  await expect(page.locator("html")).toHaveAttribute("data-store")
  const { grandma } = await stored(page)

  await page.locator("#xvNews .on").tap()
  await press(page, "Get them all")
  await answerReplace(page, "Keep mine", `Replace the book "Grandma's book"?`)
  await closeSheet(page, "was kept as it was")
  await addFiles(page, { "all.xvpack": packFile([[older]]) })
  await press(page, /^All$/)
  await press(page, "Add ticked books (1)")
  await answerReplace(page, "Keep mine", "In the app: 4 pages. The new file: 4 pages.")
  await closeSheet(page, "was kept as it was")
  expect(await stored(page)).toEqual({ grandma })

  await press(page, "Replace with an updated version")
  await expect(sheet(page)).toContainText("get the old version back for 30 days")
  const picker = page.waitForEvent("filechooser")
  await press(page, "Choose a file...")
  const buffer = bookFile(sampleBook({ id: "troll", title: "The troll" }))
  await (await picker).setFiles({ name: "troll.xvel", mimeType: "application/zip", buffer })
  await closeSheet(page, `The book "Grandma's book" was replaced (4 pages).`)
  await page.reload()
  await page.locator("#tileXv").tap()
  await expect(page.locator(".xvbook .name")).toHaveText(["The troll"])
  await page.locator("#xvMake").tap()
  await press(page, /Removed. Tap to get it back/)
  await page.locator("#xvmBack").tap()
  await expect(page.locator(".xvbook .name")).toHaveText(["The troll", EARLIER])
  expect((await stored(page))["grandma-earlier"]).toEqual({ ...grandma, title: EARLIER })
})

test("a page that is closed while a file takes a book's place loses nothing of the book", async ({
  page,
}) => {
  await openShelf(page)
  await addFiles(page, { "grandma.xvel": bookFile(GRANDMAS) })
  await closeSheet(page, "was added")
  const before = await stored(page)
  await press(page, "Replace with an updated version")
  const picker = page.waitForEvent("filechooser")
  await press(page, "Choose a file...")
  await page.evaluate(() => {
    const { get } = IDBObjectStore.prototype
    IDBObjectStore.prototype.get = function (key) {
      const request = get.call(this, key)
      if (this.transaction.mode === "readwrite") {
        IDBObjectStore.prototype.get = get
        dispatchEvent(new Event("pagehide"))
      }
      return request
    }
  })
  const buffer = bookFile(sampleBook({ id: "troll", title: "The troll" }))
  await (await picker).setFiles({ name: "troll.xvel", mimeType: "application/zip", buffer })
  await expect(sheet(page)).not.toContainText("Choose")
  await page.reload()
  expect(await stored(page)).toEqual(before)
})

test("a scene that was stored while the page was being closed has its sound once its book is opened", async ({
  page,
}) => {
  const video = { f: "v/p1-900.wav", ms: 900, track: "plain", own_sound: true, unheard: true }
  const [first, ...others] = GRANDMAS.pages
  await openShelf(page)
  await addFiles(page, {
    "grandma.xvel": bookFile({ ...GRANDMAS, pages: [{ ...first, video }, ...others] }),
  })
  await closeSheet(page, "was added")
  const { files } = (await stored(page)).grandma
  await edit(page)
  await expect
    .poll(async () => (await stored(page)).grandma.files)
    .toEqual({ ...files, "a/plain/p1.wav": expect.any(String), "sounds/en0-900.wav": undefined })
})

test("an update that comes while its book is read aloud takes no reading away", async ({ page }) => {
  const listed = (sha256: string) => ({
    feedList: { books: [{ id: "grandma", title: "Grandma's book", pages: 4, size: 9, sha256 }] },
  })
  const newer = sampleBook({ ...GRANDMAS, pages: [{ id: "new" }] })
  await page.addInitScript(installNative, {
    without: ["packsAvailable", "dropAvailable"],
    files: { grandma: bookFile(GRANDMAS).toString("base64") },
    answers: listed("1"),
  })
  await openShelf(page)
  await closeSheet(page, "was added")
  await edit(page)
  await page.locator(".xvmgrid .tile").nth(1).tap()
  await press(page, "Read from this page")
  await page.locator("#xvmRecBtn").tap()
  const updated = page.evaluate(
    setup => {
      Object.assign(standIn.files, setup.files)
      Object.assign(standIn.answers, setup.answers)
      const { now } = Date
      Date.now = () => now() + 400_000
      document.dispatchEvent(new Event("visibilitychange"))
    },
    { files: { grandma: bookFile(newer).toString("base64") }, answers: listed("2") },
  )
  await updated
  await expect.poll(async () => Object.keys((await stored(page)).grandma.files)).not.toContain("img/1.png")
  await readTwoSeconds(page)
  await page.locator("#xvmReadBack").tap()
  await expect(page.locator(".xvmgrid .tile")).toHaveCount(4)
  await page.locator("#xvmBack").tap()
  await page.reload()
  const { files } = (await stored(page)).grandma
  expect(Object.keys(files)).toEqual(expect.arrayContaining(["img/1.png", "a/plain/p2.wav"]))
})
