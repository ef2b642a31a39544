import { launchWith } from "../playwright.config.ts"
import { bookFile, packFile, sampleBook, sound, zip } from "../src/xv/fixtures.testing.ts"
import { expect, expectFits, fastClock, listenLate, openHub, type Page, SIZES, test } from "./page.ts"
import { installNative } from "./xv-native.ts"
import {
  addFiles,
  answerReplace,
  bookTile,
  closeSheet,
  openShelf,
  sheet,
  storedSettings,
} from "./xv-shelf.ts"

// as in Android's web view: sound needs a tap that isn't long past, or a player that one has loaded
test.use({ launchOptions: launchWith("--autoplay-policy=user-gesture-required") })

const dog = sampleBook({ id: "dog", title: "The dog" })
const press = (page: Page, name: string) => page.getByRole("button", { name, exact: true }).tap()
const titles = (page: Page) => page.locator("#xvShelf .name")

async function openBook(page: Page, data: object = sampleBook(), settings = {}) {
  await openShelf(page, { settings })
  await addFiles(page, { "cat.xvel": bookFile(data) })
  await closeSheet(page, "was added")
  await page.locator("#xvShelf .tile").tap()
  await expect(page.locator("#xvgame")).toBeVisible()
}

/** Notes every lit word, page line and sound that starts, so that a journey needn't catch them in the act. */
async function listen(page: Page): Promise<() => Promise<string>> {
  await page.evaluate(() => {
    const heard: string[] = []
    const pageLine = () => document.getElementById("xvPg")!.textContent
    let [lit, line] = [null as Element | null, pageLine()]
    const look = () => {
      const word = document.querySelector(".xvword.lit")
      if (pageLine() !== line) heard.push(`[${pageLine()}]`)
      if (word && word !== lit) heard.push(word.textContent)
      lit = word
      line = pageLine()
    }
    const changes = { subtree: true, attributes: true, childList: true }
    new MutationObserver(look).observe(document.getElementById("xvgame")!, changes)
    const { start } = AudioBufferSourceNode.prototype
    AudioBufferSourceNode.prototype.start = function (...args) {
      look()
      heard.push(`♪${Math.round(this.buffer!.duration * 10)}`)
      start.apply(this, args)
    }
    Object.assign(window, { heard })
  })
  return () => page.evaluate(() => (window as unknown as { heard: string[] }).heard.join(" "))
}

test("a book is heard page by page to its end, and goes back to its start", async ({ page }) => {
  await page.setViewportSize(SIZES["tablet sideways"])
  await openBook(page, JSON.parse(JSON.stringify(sampleBook()).replaceAll("900", "100")), { turn_delay: 0 })
  await expect(page.locator("#xvPg")).toHaveText("Pages 1-2 of 4")
  await expect(page.locator("#xvPrev")).toBeDisabled()
  const heard = await listen(page)
  await page.locator(".xvhot").tap()
  await expect.poll(heard).toBe("♪2")
  await page.locator("#xvPlay").tap()
  await expect.poll(heard, { intervals: [100] }).toBe("♪2 ♪1 ♪1 ♪3 [Pages 3-4 of 4] ♪1 ♪1 [Pages 1-2 of 4]")
  await expectFits(page, ".xvpage, #xvStage .xvwords")
})

test("a filmed scene is heard long after the last tap, and a pause keeps its place", async ({ page }) => {
  const heard = await listenLate(page)
  const scene = sound("film", 30_000)
  const pages = [{ id: "p1", video: { f: scene.f, own_sound: true } }]
  await openBook(page, sampleBook({ pages, media: { audio: { plain: { p1: scene } } } }))
  await page.locator("#xvPlay").tap()
  await expect.poll(heard).toBe(true)
  const place = () => page.locator("#xvStage video").evaluate(film => (film as HTMLVideoElement).currentTime)
  await expect.poll(place).toBeGreaterThan(0)
  await page.locator("#xvPlay").tap()
  await page.locator("#xvBigger").tap()
  expect(await place()).toBeGreaterThan(0)
})

test("word by word, in the chosen track, and the book remembers both its track and its page", async ({
  page,
}) => {
  await fastClock(page, 5)
  await openBook(page, sampleBook(), { auto_turn: false, mega_auto: false, turn_delay: 60_000 })
  await page.locator("#xvLevelBtn").tap()
  await expect(page.locator(".xvhot")).toHaveCount(0)
  const heard = await listen(page)
  await page.locator(".xvword", { hasText: "Look" }).tap()
  // a page that is drawn anew would light it again
  await expect.poll(heard).toBe("Look")
  await expect(page.locator(".xvword.lit")).toHaveCount(0)
  await page.locator("#xvTrackBtn").tap()
  await press(page, "Русский")
  await page.locator("#xvNext").tap()
  await page.locator("#xvPlay").tap()
  await expect.poll(heard).toBe("Look [Page 2 of 4] Кот спит")

  await page.reload()
  await page.locator("#tileXv").tap()
  await bookTile(page, "cat").locator(".tile").tap()
  await expect(page.locator("#xvStage .xvwords")).toHaveText("Кот спит.")
  await expect(page.locator("#xvPlay")).toHaveAttribute("data-kind", "play")
  await page.locator("#xvHome").tap()
  await press(page, "Start this book over from the first page")
  await expect(page.locator("#xvPg")).toHaveText("Page 1 of 4")

  // read to its end, it begins anew
  for (let i = 0; i < 3; i++) await page.locator("#xvNext").tap()
  const end = await listen(page)
  await page.locator("#xvPlay").tap()
  await expect.poll(end).toBe("♪9")
  await expect(page.locator("#xvPlay")).toHaveAttribute("data-kind", "play")
  await page.locator("#xvHome").tap()
  await bookTile(page, "cat").locator(".tile").tap()
  await expect(page.locator("#xvPg")).toHaveText("Page 1 of 4")
})

test("photographed pages that were read in their second language alone are heard in that one", async ({
  page,
}) => {
  const { pages, media } = sampleBook()
  const photos = pages.map(({ id, img }) => ({ id, img }))
  const audio = { plain: {}, "t-ru": media.audio!["t-ru"] }
  // a scene has the sound of its film in every language
  const scene = { ...photos[0], video: { f: audio["t-ru"].p1.f, track: "t-ru" } }
  const book = (id: string, pages: object[]) => bookFile({ ...sampleBook({ id, media: { audio } }), pages })
  await openShelf(page)
  await addFiles(page, { "a.xvel": book("photos", photos), "b.xvel": book("film", photos.with(0, scene)) })
  await closeSheet(page, "was added")
  for (const id of ["photos", "film"]) {
    await expect(bookTile(page, id).locator("small")).toHaveText(/^4 pages +🔊/)
    await bookTile(page, id).locator(".tile").tap()
    await expect(page.locator("#xvTrackBtn")).toHaveText("Русский")
    await page.locator("#xvHome").tap()
  }
})

test("the controls and sheets act on the open book", async ({ page }) => {
  // two pages by the window's shape, one by what the controls leave of it
  await page.setViewportSize({ width: 820, height: 700 })
  await openBook(page)
  await expect(page.locator("#xvPg")).toHaveText("Page 1 of 4")
  await page.locator("#xvView").tap()
  await expect(page.locator(".xvpage")).toHaveCount(2)
  await page.locator("#xvFast").tap()
  await expect(page.locator("#xvSpeed")).toHaveText("1.1×")
  await page.locator("#xvFs").tap()
  await expect(page.locator("#xvStage .xvwords")).toHaveCount(0)
  await page.setViewportSize(SIZES.phone)
  await expect(page.locator("#xvgame button:visible")).toHaveCount(1)
  await page.locator("#xvFsExit").tap()

  await page.locator("#xvMixBtn").tap()
  await page.getByLabel("Music").fill("7")
  expect(await storedSettings(page)).toMatchObject({ vol_music: 7, page_view: "spread" })
  await press(page, "Reset")
  await expect(page.getByLabel("Music")).toHaveValue("50")
  await closeSheet(page)

  await page.locator("#xvGear").tap()
  await sheet(page).locator(".row", { hasText: "Show the megaphones" }).getByText("Off").tap()
  await expect(page.locator(".xvmega")).toHaveCount(0)
  await press(page, "Svenska")
  await expect(page.locator("#xvDlgTitle")).toHaveText("Inställningar")
  await expect(page.locator("#xvLevelBtn")).toHaveText("Barn")
  await expect(page.locator("#xvSpeed")).toHaveText("1,1×")
  await page.goBack()
  await expect(page.locator("#xvDlg")).toBeHidden()
  await page.goBack()
  await page.locator("#xvHelp0").tap()
  await expect(sheet(page).locator("h3")).toHaveCount(11)
})

test("a sentence is whole where it fits a line, and a long text runs on", async ({ page }) => {
  const texts = [
    "Mouse has her red cup. But what is in it? “Oh!” says Mouse. It is a star.",
    "Once upon a time, in a small red house by the woods, there lived a cat. It was grey. ".repeat(12),
  ]
  await openBook(page, sampleBook({ pages: texts.map((text, i) => ({ id: `p${i}`, text })) }))
  const sentences = page.locator("#xvStage .xvsentence")
  const broken = () => sentences.evaluateAll(all => all.filter(one => one.getClientRects().length > 1).length)
  const short = ["Mouse has her red cup.", "But what is in it?", "“Oh!” says Mouse.", "It is a star."]
  await expect(sentences).toHaveText(short)
  expect(await broken()).toBe(0)
  await page.locator("#xvNext").tap()
  await expect(sentences).toHaveCount(24)
  expect(await broken()).toBeGreaterThan(0)
})

test("a long text scrolls with its lit word, and a stranger's markup is text", async ({ page }) => {
  const evil = '<img src=x onerror="alert(1)">'
  const megaphones = [{ id: "m", x: `0"><b>`, y: null, size: 1e9, label: evil }]
  const text = `${evil} ${"unbelievably ".repeat(200)}`
  const pages = [{ id: "p", text, ar: evil, megaphones, hotspots: [null, { box: evil }] }, 7]
  await fastClock(page, 100)
  await openBook(
    page,
    { title: evil, tracks: [], media: {}, pages, default_level: "infant" },
    { auto_turn: false },
  )
  await expect(page.locator("#xvTt")).toHaveText(evil)
  await expect(page.locator("#xvStage")).toContainText("The picture is missing")
  await expect(page.locator("#xvgame img, #xvgame b, #xvShelf img")).toHaveCount(0)
  await expect(page.locator(".xvword").first()).toBeInViewport()
  await page.locator("#xvPlay").tap()
  await expect(page.locator(".xvword").first()).not.toBeInViewport()
})

/** The head of a PNG of 14000 × 14000 pixels. */
const HUGE_PICTURE = Buffer.from("89504e470d0a1a0a0000000d49484452000036b0000036b0080200000000", "hex")

test("book files are added, kept, replaced and removed, and damaged ones get their line", async ({
  page,
}) => {
  await fastClock(page)
  await openShelf(page, { builtIn: [sampleBook({ title: "Built in", cover: "" }), { ...dog, cover: "" }] })
  const lacking = Object.fromEntries([0, 1, 2, 3].map(i => [`img/${i}.png`, null]))
  const batch = {
    "junk.xvel": Buffer.from("no zip"),
    "bare.zip": zip({ "book.json": '{"title":"x","pages":[],"tracks":[],"media":{}}' }),
    "torn.xvel": bookFile(sampleBook(), lacking),
    "deep.xvel": bookFile({ ...sampleBook(), more: JSON.parse("[".repeat(99) + "]".repeat(99)) }),
    "vast.xvel": bookFile({ ...sampleBook(), more: " ".repeat(8 * 1048576) }),
    "huge.xvel": bookFile(sampleBook({ id: "huge" }), { "img/2.png": HUGE_PICTURE }),
    "long.xvel": bookFile({ ...sampleBook(), pages: [{ id: "p1", texts: { sv: "Ja! ".repeat(9999) } }] }),
    "cat.xvel": bookFile(),
  }
  await addFiles(page, batch)
  await answerReplace(page, "Keep mine", 'Replace the book "Built in"?')
  await expect(sheet(page).locator("p")).toHaveText([
    "junk.xvel: this is not a Xavel file.",
    "bare.zip: this is not a Xavel file.",
    "torn.xvel: the file is incomplete (missing img/0.png, img/1.png, img/2.png ...).",
    "deep.xvel: this is not a Xavel file.",
    "vast.xvel: this is not a Xavel file.",
    "huge.xvel: a picture in the book is too large to show.",
    "long.xvel: a page of the book has too much text to show.",
    'The book "Built in" was kept as it was.',
  ])
  await closeSheet(page)
  await addFiles(page, { "cat.xvel": bookFile(), "twin.xvel": bookFile(sampleBook({ title: "Twin" })) })
  await answerReplace(page, "Replace", 'Replace the book "Built in"?')
  await answerReplace(page, "Keep mine", 'Replace the book "The cat"?')
  await closeSheet(page, "was added (4 pages). It replaced an older version.")
  await expect(titles(page)).toHaveText(["The dog", "The cat"])
  await expectFits(page)

  const cover = (await bookTile(page, "cat").locator("img").getAttribute("src"))!
  await press(page, "Replace with an updated version")
  const picker = page.waitForEvent("filechooser")
  await press(page, "Choose a file...")
  const buffer = bookFile(
    sampleBook({ id: "other", title: "New cat", media: { effects: { a: sound("a", 9) } } }),
  )
  await (await picker).setFiles({ name: "new.xvel", mimeType: "application/zip", buffer })
  await closeSheet(page, 'The book "The cat" was replaced (4 pages).')
  await expect(bookTile(page, "cat")).toContainText("no sound yet")
  await expect(bookTile(page, "cat").locator("img")).not.toHaveAttribute("src", cover)

  await press(page, "Remove")
  await page.locator("#askDlg .no").tap()
  await expect(titles(page)).toHaveText(["Built in", "The dog"])
})

test("a long shelf shows the book that was just received or made, for as long as it is new", async ({
  page,
}) => {
  const builtIn = Array.from({ length: 12 }, (_, i) => ({ ...dog, id: `dog${i}`, cover: "" }))
  await openShelf(page, { builtIn, settings: { last_book: "dog1" } })
  await addFiles(page, { "cat.xvel": bookFile() })
  await closeSheet(page, "was added")
  await expect(bookTile(page, "cat")).toBeInViewport({ ratio: 0.99 })
  for (const name of ["", "Grandpa"]) {
    await page.locator("#xvMake").tap()
    await page.getByLabel("Name of the book").fill(name)
    await press(page, "Start")
    await expect(page.locator(".xvmbook")).toBeVisible()
    await page.goBack()
  }
  // without a name there was nothing to keep
  await expect(page.locator(".xvbook")).toHaveCount(14)
  await expect(page.locator(".xvbook").last()).toContainText("Grandpa")
  await expect(page.locator(".xvbook").last()).toBeInViewport({ ratio: 0.99 })
  expect(await storedSettings(page)).toMatchObject({ last_book: "dog1" })
  await page.reload()
  await page.locator("#tileXv").tap()
  await expect(bookTile(page, "dog0")).toBeInViewport()
})

test("a pack's books are told from those on the shelf, and one bad book stops no other", async ({ page }) => {
  const fox = sampleBook({ id: "fox", title: "The fox" })
  await fastClock(page)
  await openShelf(page)
  const first = packFile([[fox], [sampleBook()], [dog]], ["books/fox.xvel"])
  await addFiles(page, { "dog.xvel": bookFile(dog), "all.XVPACK": first })
  await expect(sheet(page).locator("img")).toHaveCount(3)
  await expectFits(page)
  await press(page, "Add ticked books (3)")
  await closeSheet(page, "The fox: not stored")
  await expect(titles(page)).toHaveText(["The cat", "The dog"])

  await addFiles(page, { "all.xvpack": packFile([[fox], [sampleBook()], [dog, { sig: "b" }]]) })
  await expect(page.locator(".xvbadge")).toHaveText(["new", "same", "changed"])
  await press(page, "None")
  await expect(sheet(page).locator(".bigbtn")).toBeDisabled()
  await press(page, "New and changed")
  await press(page, "Add ticked books (2)")
  await closeSheet(page, "It replaced an older version.")
  await expect(titles(page)).toHaveText(["The cat", "The dog", "The fox"])

  await addFiles(page, { "sly.xvpack.zip": packFile([[dog, { id: "harmless" }]]) })
  await press(page, "Add ticked books (1)")
  await answerReplace(page, "Keep mine", 'Replace the book "The dog"?')
  await closeSheet(page, "was kept as it was")
})

test("a bad stored record or cover costs only itself", async ({ page }) => {
  await openShelf(page)
  await page.evaluate(
    () =>
      new Promise(done => {
        indexedDB.open("playnook").onsuccess = event => {
          const write = (event.target as IDBOpenDBRequest).result.transaction("xvels", "readwrite")
          write.objectStore("xvels").put(null, "a")
          write.objectStore("xvels").put({ data: { title: "Empty", pages: [] } }, "b")
          write.oncomplete = done
        }
      }),
  )
  await addFiles(page, { "cat.xvel": bookFile(sampleBook(), { "img/0.png": Buffer.from("no picture") }) })
  await closeSheet(page, "was added")
  await expect(titles(page)).toHaveText(["Empty", "The cat"])
  await expect(bookTile(page, "cat").locator(".xvcover svg")).toBeVisible()
  await bookTile(page, "b").locator(".tile").tap()
  for (const id of ["xvPlay", "xvView", "xvLevelBtn", "xvHome", "xvBack0", "hubGear"])
    await page.locator(`#${id}`).tap()
  await expect(page.locator(".packreport")).toContainText("! added books could not be read (a: ")
})

test("files that were opened with the app arrive without a tap", async ({ page }) => {
  await page.addInitScript(installNative, { incoming: { "cat.xvel": bookFile().toString("base64") } })
  await page.addInitScript(() => localStorage.setItem("pn_memory_settings", '{"ui":"en"}'))
  await page.goto("./")
  await closeSheet(page, 'The book "The cat" was added')
  await expect(page.locator("#hub")).toBeVisible()
  const come = (name: string, file: Buffer) =>
    page.evaluate(
      files => {
        standIn.incoming = files
        Reflect.get(window, "xvCheckIncoming")()
      },
      { [name]: file.toString("base64") },
    )
  await come("cat.xvel", bookFile())
  await expect(page.getByText('Replace the book "The cat"?')).toBeVisible()
  // it waits for the answer
  await come("", Buffer.from("junk"))
  await answerReplace(page, "Keep mine", 'Replace the book "The cat"?')
  await closeSheet(page, "The cat")
  await expect(sheet(page)).toHaveText("book.xvel: this is not a Xavel file.")
})

test("a built-in book is named and read in the menu language", async ({ page }) => {
  await openHub(page, { ui: "ru", xv: { level: "infant" } })
  await page.locator("#tileXv").tap()
  await expect(titles(page).first()).toHaveText("Яйцо идёт гулять")
  await page.locator("#xvGear0").tap()
  await press(page, "English")
  await closeSheet(page)
  await bookTile(page, "playnook-egg").locator(".tile").tap()
  const heard = await listen(page)
  await page.locator("#xvPlay").tap()
  await expect.poll(heard).toMatch(/The ♪\d+ .*Egg ♪/)
})

test("the book edition starts on its shelf, in the device's language", async ({ page }) => {
  await page.route("**/variant.json", route => route.fulfill({ json: { variant: "xavel" } }))
  await page.goto("./")
  await expect(page.locator("#xvShelf")).toContainText("There are no books in the app yet.")
  await expect(page.locator("#xvBack0")).toBeHidden()
  await expect(page).toHaveTitle("Tiloa's Book-player")
})
