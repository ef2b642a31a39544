import { BlobReader, TextReader, Uint8ArrayWriter, ZipWriter } from "@zip.js/zip.js"
import { contentRead, expect, openHub, type Page, slowStore, test } from "./page.ts"

test.use({ busy: false })

const card = (word: string) => ({ word: { sv: word, en: word, ru: word }, prims: [] })
const cards = { t_ant: card("myra"), t_bee: card("bi"), t_cow: card("ko") }
const names = ["Small zoo", "Liten djurpark", "Зоопарк"]
const zoo = { cards, courses: [{ key: "t_zoo", name: names, cards: Object.keys(cards) }] }

/** A bundle as a user would choose it; each recording holds its own text. */
async function bundle(info: Record<string, string>, sounds: Record<string, BlobPart> = {}) {
  const zip = new ZipWriter(new Uint8ArrayWriter())
  await zip.add("bundle.json", new TextReader(JSON.stringify(info)))
  await zip.add("packs/zoo.json", new TextReader(JSON.stringify(zoo)))
  for (const [path, content] of Object.entries(sounds))
    await zip.add(`sounds/${path}`, new BlobReader(new Blob([content])))
  return { name: "bundle.zip", mimeType: "application/zip", buffer: Buffer.from(await zip.close()) }
}

async function openSettings(page: Page) {
  await openHub(page, { ui: "en" })
  await page.locator("#hubGear").tap()
}

async function install(page: Page, file: Awaited<ReturnType<typeof bundle>>) {
  await page.locator("#packFile").setInputFiles(file)
  await page.locator("#instGo").tap()
  await expect(page.locator("#instBody")).toContainText("Done!")
  await page.locator("#instCancel").tap()
}

/** The stored recordings with their texts. */
const stored = (page: Page) =>
  page.evaluate(async () => {
    const ask = <T>(request: IDBRequest<T>) =>
      new Promise<T>(done => {
        request.onsuccess = () => done(request.result)
      })
    const database = await ask(indexedDB.open("playnook"))
    const sounds = database.transaction("sounds").objectStore("sounds")
    const [keys, values] = await Promise.all([ask(sounds.getAllKeys()), ask<Blob[]>(sounds.getAll())])
    database.close()
    return Object.fromEntries(await Promise.all(keys.map(async (key, i) => [key, await values[i].text()])))
  })

test("a bundle is installed, updated and removed by taps, and Memory has its cards", async ({ page }) => {
  await openSettings(page)
  await page.locator("#packFile").setInputFiles(await bundle({ name: "Zoo", version: "1" }))
  await expect(page.locator("#instBody")).toHaveText(
    "This is a pack for “memory”.Name: Zoo (1)3 cards, 1 theme, 0 sounds.",
  )
  await page.locator("#instCancel").tap()
  await expect(page.locator("#installedList")).toBeEmpty()
  await install(page, await bundle({ name: "Zoo", version: "1" }))
  await expect(page.locator(".instrow")).toContainText("Zoo (1) · 3 cards")

  await page.reload()
  await page.locator("#tileMemory").tap()
  const theme = page.locator("#themePanel .tile", { hasText: "Liten djurpark" })
  await expect(theme).toBeVisible()
  await page.locator("#gearBtn").tap()
  await page.locator("#packFile").setInputFiles(await bundle({ name: "Zoo", version: "2" }))
  await expect(page.locator("#instBody")).toContainText("It is already installed")
  await page.locator("#instGo").tap()
  await page.locator("#instCancel").tap()
  await expect(page.locator(".instrow")).toHaveCount(1)
  await expect(page.locator(".instrow")).toContainText("Zoo (2)")

  for (const answer of ["Keep", "Remove"]) {
    await expect(page.locator(".instrow")).toHaveCount(1)
    await page.locator(".instrow .chip").tap()
    await page.locator("#askDlg").getByRole("button", { name: answer }).tap()
  }
  await expect(page.locator("#installedList")).toBeEmpty()
  await page.locator("#setClose").tap()
  await expect(theme).toHaveCount(0)
})

test("on a phone that is slow to open the store, installed packs come later", async ({ page }) => {
  await openSettings(page)
  await install(page, await bundle({ name: "Zoo" }))
  const openStore = await slowStore(page)
  await page.reload()
  await page.locator("#tileMemory").tap()
  await expect(page.locator("#themePanel .tile").first()).toBeVisible()
  const theme = page.locator("#themePanel .tile", { hasText: "Liten djurpark" })
  await expect(theme).toHaveCount(0)
  await openStore()
  await expect(theme).toBeVisible()
})

test("files without content are not installed, and a nameless one has no empty line", async ({ page }) => {
  await openSettings(page)
  const choose = (name: string, text: string) =>
    page.locator("#packFile").setInputFiles({ name, mimeType: "application/json", buffer: Buffer.from(text) })
  await choose("hello.json", '{"hello":"world"}')
  await expect(page.locator("#instBody")).toContainText("Name: hello")
  await expect(page.locator("#instBody")).toContainText("nothing to install")
  await expect(page.locator("#instGo")).toBeHidden()
  await page.locator("#instCancel").tap()
  await choose("broken.zip", "no zip")
  await expect(page.locator("#instBody")).toContainText("not a readable zip")
  await expect(page.locator("#instBody")).not.toContainText("Name")
})

test("the button is busy until the pack is there", async ({ page }) => {
  await openSettings(page)
  await contentRead(page)
  let goOn = () => {}
  const held = new Promise<void>(done => {
    goOn = done
  })
  await page.route("**/manifest.json", route => held.then(() => route.continue()))
  await page.locator("#packFile").setInputFiles(await bundle({ name: "Zoo" }))
  await page.locator("#instGo").tap()
  await expect(page.locator("#instGo")).toHaveAttribute("aria-busy", "true")
  goOn()
  await expect(page.locator("#instBody")).toContainText("Done!")
  await expect(page.locator("#instTitle")).toHaveText("Zoo")
  await expect(page.locator("#instGo")).toBeHidden()
})

test("installing when the network has gone takes none of the shipped content away", async ({ context }) => {
  // a page of its own: the browser reports each failed request as an error
  const page = await context.newPage()
  await openSettings(page)
  await install(page, await bundle({ name: "Zoo" }))
  const report = await page.locator("#reportText").textContent()
  await page.route("**/*.json", route => route.abort())
  await install(page, await bundle({ name: "Zoo", version: "2" }))
  await expect(page.locator("#setTitle")).toHaveText("Settings")
  expect(await page.locator("#reportText").textContent()).toBe(report)
})

test("a recording stays as long as one bundle needs it", async ({ page }) => {
  await openSettings(page)
  await install(page, await bundle({ name: "A" }, { "sv/dog.wav": "a", "sv/cat.wav": "a" }))
  await install(page, await bundle({ name: "B" }, { "sv/dog.wav": "b", "ru/dog.wav": "b" }))
  await expect(page.locator(".instrow")).toHaveCount(2)
  await install(page, await bundle({ name: "A" }, { "sv/fox.wav": "a2" }))
  expect(await stored(page)).toEqual({ "ru/dog.wav": "b", "sv/dog.wav": "b", "sv/fox.wav": "a2" })
  await expect(page.locator("#reportText")).toContainText("installed sounds: 3")
  await page.locator(".instrow", { hasText: "B ·" }).locator(".chip").tap()
  await page.locator("#askDlg .no").tap()
  await expect(page.locator(".instrow")).toHaveCount(1)
  expect(await stored(page)).toEqual({ "sv/fox.wav": "a2" })
})

test("an installed recording is heard when its card is turned", async ({ page }) => {
  await page.addInitScript(() => {
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = function () {
      this.addEventListener("ended", () => {
        document.title = `heard ${this.currentSrc}`
      })
      return play.call(this)
    }
  })
  // 50 ms of silence, 8000 samples a second
  const wave = Buffer.alloc(444, 128)
  wave.write("RIFF....WAVEfmt ")
  wave.writeUInt32LE(436, 4)
  ;[16, 0x10001, 8000, 8000, 0x80001].forEach((value, i) => {
    wave.writeUInt32LE(value, 16 + 4 * i)
  })
  wave.write("data", 36)
  wave.writeUInt32LE(400, 40)
  await openSettings(page)
  const sounds = Object.fromEntries(Object.keys(cards).map(key => [`sv/${key}.wav`, wave]))
  await install(page, await bundle({ name: "Zoo" }, sounds))
  await page.locator("#setClose").tap()
  await page.locator("#tileMemory").tap()
  await page.locator("#themePanel .tile", { hasText: "Liten djurpark" }).tap()
  await page.locator(".mcard").first().tap()
  await expect(page).toHaveTitle(/^heard blob:/)
})

test("when storing an update fails the old bundle stays, and it can be tried again", async ({ page }) => {
  await openSettings(page)
  await install(
    page,
    await bundle({ name: "Zoo", version: "old" }, { "sv/ant.wav": "old", "sv/bee.wav": "old" }),
  )
  await page.evaluate(() => {
    const { put } = IDBObjectStore.prototype
    IDBObjectStore.prototype.put = function (...args) {
      if (this.name !== "bundles") return put.apply(this, args)
      IDBObjectStore.prototype.put = put
      throw new DOMException("full", "QuotaExceededError")
    }
    // before that, the worker finds no room
    const { postMessage } = Worker.prototype
    Worker.prototype.postMessage = function (question: unknown[]) {
      if (question[0] !== "trial") return postMessage.call(this, question)
      Worker.prototype.postMessage = postMessage
      this.onmessage!(new MessageEvent("message", { data: false }))
    }
  })
  await page
    .locator("#packFile")
    .setInputFiles(await bundle({ name: "Zoo", version: "new" }, { "sv/ant.wav": "new" }))
  for (const _ of "12") {
    await page.locator("#instGo").tap()
    await expect(page.locator("#instBody")).toContainText("could not be stored")
    await expect(page.locator("#instGo")).toBeEnabled()
    expect(await stored(page)).toEqual({ "sv/ant.wav": "old", "sv/bee.wav": "old" })
  }
  await page.locator("#instGo").tap()
  await expect(page.locator("#instBody")).toContainText("Done!")
  expect(await stored(page)).toEqual({ "sv/ant.wav": "new" })
  await expect(page.locator(".instrow")).toContainText("Zoo (new)")
})

test("a bundle for another app is refused, and names are shown as they are written", async ({ page }) => {
  await openSettings(page)
  await page.locator("#packFile").setInputFiles(await bundle({ name: "<b>{name}", for: "<i>Other" }))
  await expect(page.locator("#instBody")).toContainText("This pack is for “<i>Other”, not for this game.")
  await expect(page.locator("#instBody")).toContainText("Name: <b>{name}")
  await expect(page.locator("#instGo")).toBeHidden()
})

test("without its object store the app opens and says so in the report", async ({ page }) => {
  await page.addInitScript(() => {
    IDBFactory.prototype.open = () => {
      throw new Error("refused")
    }
    // without cookies, Firefox refuses this, too
    Object.assign(window, { BroadcastChannel: null })
  })
  await openSettings(page)
  await expect(page.locator("#reportText")).toContainText("! installed packs could not be read (refused)")
  await expect(page.locator("#reportText")).toContainText("! installed sounds could not be read (refused)")
  await page.locator("#setClose").tap()
  await page.locator("#tileXv").tap()
  await expect(page.locator(".xvbook").first()).toBeVisible()
})

test("a damaged installed pack hides no other one", async ({ page }) => {
  // the store is made when the content is read
  await openHub(page, { ui: "en" })
  await contentRead(page)
  await page.evaluate(
    packs =>
      new Promise<void>(done => {
        indexedDB.open("playnook").onsuccess = event => {
          const database = (event.target as IDBOpenDBRequest).result
          const change = database.transaction("bundles", "readwrite")
          change.objectStore("bundles").put({ info: { name: "Old" }, packs }, "Old")
          // as the browser gives back what it can't read
          change.objectStore("bundles").put(null, "Deep")
          change.oncomplete = () => {
            database.close()
            done()
          }
        }
      }),
    { "a.json": 5, "b.json": { cards: 7, courses: [null, 1] }, "c.json": zoo },
  )
  await page.reload()
  await page.locator("#hubGear").tap()
  await expect(page.locator("#reportText")).toContainText("! Deep could not be read")
  await expect(page.locator("#reportText")).toContainText("! Old: a.json could not be read")
  await expect(page.locator("#reportText")).toContainText("OK Old: c.json: 3 cards, 1 new courses")
  await expect(page.locator(".instrow")).toHaveCount(2)
  await page.locator(".instrow", { hasText: "Deep" }).locator(".chip").tap()
  await page.locator("#askDlg .no").tap()
  await expect(page.locator(".instrow")).toHaveCount(1)
  await page.locator(".instrow .chip").tap()
  await page.locator("#askDlg .no").tap()
  await expect(page.locator("#installedList")).toBeEmpty()
})
