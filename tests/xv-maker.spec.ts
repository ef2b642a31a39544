import { readFileSync } from "node:fs"
import { join } from "node:path"
import { launchWith } from "../playwright.config.ts"
import { bookFile, sampleBook, sound } from "../src/xv/fixtures.testing.ts"
import type { BookData } from "../src/xv/model/description.ts"
import { expect, expectFits, fastClock, type Page, test, turn } from "./page.ts"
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

// a made-up camera, and a microphone that hears one word twice a second
test.use({
  launchOptions: launchWith(
    "--use-fake-ui-for-media-stream",
    "--use-fake-device-for-media-stream=fps=10",
    `--use-file-for-fake-audio-capture=${join(import.meta.dirname, "xv-maker-voice.wav")}`,
  ),
})

declare global {
  /** What the page has had of the device: seconds of sound since the first word, wake locks, and microphones. */
  var device: { heard: number; locks: number; microphones: number; hearMore?: (seconds: number) => void }
}

test.beforeEach(({ page }) =>
  page.addInitScript(() => {
    globalThis.device = { heard: 0, locks: 0, microphones: 0 }
    // a camera of half the wished width and height is far less work
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
    const halved = (key: string, value: number) => (key === "ideal" && value > 0 ? value / 2 : value)
    navigator.mediaDevices.getUserMedia = wishes => open(JSON.parse(JSON.stringify(wishes), halved))
    globalThis.AudioWorkletNode = class extends AudioWorkletNode {
      constructor(context: BaseAudioContext, name: string, options?: AudioWorkletNodeOptions) {
        super(context, name, options)
        device.microphones++
        let begun = false
        device.hearMore = seconds => {
          const data = new Float32Array(seconds * context.sampleRate)
          this.port.dispatchEvent(new MessageEvent("message", { data }))
        }
        this.port.addEventListener("message", ({ data }: MessageEvent<Float32Array>) => {
          begun ||= data.some(sample => sample > 0.02)
          if (begun) device.heard += data.length / context.sampleRate
        })
      }
    }
    navigator.wakeLock.request = async () => {
      device.locks++
      return Object.assign(new EventTarget(), {
        release: async () => void device.locks--,
      }) as WakeLockSentinel
    }
  }),
)

const press = (page: Page, name: string) => page.getByRole("button", { name }).tap()
const tap = (page: Page, id: string) => page.locator(`#${id}`).tap()
const thumbs = (page: Page) => page.locator(".xvmpages .tile")
const told = (page: Page, text: string) => expect(page.locator("#xvmMsg")).toContainText(text)

async function onPage(page: Page, n: number, action: string): Promise<void> {
  await thumbs(page)
    .nth(n - 1)
    .tap()
  await press(page, action)
}

/** The one stored book, with a digest in place of each file. */
const stored = (page: Page) =>
  page.evaluate(async () => {
    const answer = <T>(request: IDBRequest<T>) =>
      new Promise<T>(done => request.addEventListener("success", () => done(request.result)))
    const database = await answer(indexedDB.open("playnook"))
    const [record] = await answer(database.transaction("xvels").objectStore("xvels").getAll())
    database.close()
    const files: Record<string, string> = {}
    for (const [path, file] of Object.entries<Blob>(record?.files ?? {}))
      files[path] = new Uint8Array(await crypto.subtle.digest("SHA-1", await file.arrayBuffer())).join()
    return { data: record?.data as BookData, files }
  })

const recorded = async (page: Page, track = "plain") =>
  Object.keys((await stored(page)).data.media.audio![track])

/** What waits by itself until its book is stored, as "voice p01"; as "voice" while it has fewer pieces. */
const onItsWay = (page: Page, pieces = 1) =>
  page.evaluate(async pieces => {
    const root = await navigator.storage.getDirectory()
    const found: string[] = []
    for await (const one of (await root.getDirectoryHandle("recordings")).values()) {
      // it may go, or not be there yet, at this very moment
      const read = (name: string) =>
        (one as FileSystemDirectoryHandle)
          .getFileHandle(name)
          .then(file => file.getFile())
          .then(file => file.text())
          .catch(() => "")
      const { kind, page } = JSON.parse((await read("about")) || "{}")
      found.push((await read(`${pieces - 1}`)) ? `${kind} ${page}` : kind)
    }
    return found.sort()
  }, pieces)

async function newBook(page: Page, settings = {}): Promise<void> {
  await openShelf(page, { settings })
  await tap(page, "xvMake")
  await page.getByLabel("Name of the book").fill("Åsa's <b>cat</b>")
  await page.locator(".xvmstart .start").tap()
  await expect(page.locator(".xvmbook")).toBeVisible()
}

async function editSample(page: Page, book = sampleBook()): Promise<void> {
  await openShelf(page)
  await addFiles(page, { "cat.xvel": bookFile(book) })
  await closeSheet(page, "The cat")
  await bookTile(page, "cat").locator("[data-do=edit]").tap()
  await expect(thumbs(page)).toHaveCount(book.pages.length)
}

/** Picks JPEGs of these sizes; a sideways one carries the mark of a phone that was held upright. */
async function pickPictures(page: Page, ...pictures: ([number, number, "sideways"?] | "no picture")[]) {
  const mark = Buffer.from("ffe100224578696600004d4d002a00000008000101120003000000010006000000000000", "hex")
  const files = []
  for (const picture of pictures) {
    let buffer = Buffer.from("no picture")
    if (picture !== "no picture") {
      const address = await page.evaluate(([width, height]) => {
        return Object.assign(document.createElement("canvas"), { width, height }).toDataURL("image/jpeg")
      }, picture)
      buffer = Buffer.from(address.split(",")[1], "base64")
      if (picture[2]) buffer = Buffer.concat([buffer.subarray(0, 2), mark, buffer.subarray(2)])
    }
    files.push({ name: `${files.length}.jpg`, mimeType: "image/jpeg", buffer })
  }
  const picker = page.waitForEvent("filechooser")
  await press(page, "From the gallery")
  await (await picker).setFiles(files)
}

const hasPicture = (page: Page, player = "#xvmVideo") =>
  page.waitForFunction(player => document.querySelector<HTMLVideoElement>(player)!.readyState > 1, player)

async function shoot(page: Page, shutter: string, pages: number): Promise<void> {
  await hasPicture(page)
  await tap(page, shutter)
  await expect(page.locator("#xvmCamCount")).toHaveText(`${pages} page${pages === 1 ? "" : "s"}`)
}

/** Waits for some words, by the samples that have come and not by the clock. No page is read in less. */
async function talk(page: Page): Promise<void> {
  await page.waitForFunction(until => device.heard > until, await page.evaluate(() => device.heard + 0.9))
}

const filmedUntil = (page: Page, time: string) =>
  page.waitForFunction(time => document.querySelector("#xvvTime")!.textContent >= time, time)

const keptAwake = (page: Page, awake: boolean) =>
  expect.poll(() => page.evaluate(() => device.locks)).toBe(Number(awake))

const inBackground = (page: Page, hidden: boolean) =>
  page.evaluate(value => {
    Object.defineProperty(document, "hidden", { value, configurable: true })
    document.dispatchEvent(new Event("visibilitychange"))
  }, hidden)

/** From now on the store of books refuses every write, or takes them again. */
const fillStore = (page: Page, full: boolean) =>
  page.evaluate(full => {
    const stores = IDBObjectStore.prototype as IDBObjectStore & { realPut?: IDBObjectStore["put"] }
    stores.realPut ??= stores.put
    const { realPut } = stores
    stores.put = function (...record) {
      if (full && this.name === "xvels") throw new DOMException("", "QuotaExceededError")
      return realPut.apply(this, record)
    }
  }, full)

/** From now on nothing more fits on the disk, or there is room again. */
const fillDisk = (page: Page, full: boolean) =>
  page.evaluate(full => {
    const workers = Worker.prototype as Worker & { realPost?: (message: unknown) => void }
    workers.realPost ??= workers.postMessage
    const { realPost } = workers
    workers.postMessage = function (message: unknown) {
      if (full && Array.isArray(message)) this.onmessage!(new MessageEvent("message", { data: false }))
      else realPost.call(this, message)
    }
  }, full)

/**
 * On a busy machine an encoder needs seconds for its first picture, so no film ends before it has given some.
 * Only WebM tells that as it goes; it is also the harder format for the reader, having no duration.
 */
const awaitEncoder = (page: Page) =>
  page.evaluate(() => {
    MediaRecorder.isTypeSupported = type => type.includes("vp8")
    const { start, stop } = MediaRecorder.prototype
    MediaRecorder.prototype.start = function () {
      const begun = new Promise(done =>
        this.addEventListener("dataavailable", ({ data }) => data.size > 500 && done(data)),
      )
      begun.then(() => Object.assign(this, { begun: true }))
      let filmed = 0
      this.addEventListener("dataavailable", ({ data }) =>
        Object.assign(this, { filmed: (filmed += data.size) }),
      )
      this.stop = () => void begun.then(() => stop.call(this))
      Object.assign(window, { recorder: this })
      start.call(this, 100)
    }
  })

async function startFilming(page: Page): Promise<void> {
  await hasPicture(page, "#xvvLive")
  await tap(page, "xvvRec")
}

async function filmScene(page: Page): Promise<void> {
  await awaitEncoder(page)
  await startFilming(page)
  await filmedUntil(page, "0:01")
  await page.locator("#xvvRec").evaluate((stop: HTMLElement) => [stop.click(), stop.click()])
  await expect(page.locator("#xvvKeep")).toBeVisible()
}

async function downloaded(page: Page, button: string) {
  const download = page.waitForEvent("download")
  await press(page, button)
  return { name: (await download).suggestedFilename(), bytes: readFileSync(await (await download).path()) }
}

test("a book is photographed, read in two languages, exported, and heard on an empty phone", async ({
  page,
  browser,
  baseURL,
}) => {
  await newBook(page)
  await press(page, "Photograph pages")
  await shoot(page, "xvmShutter", 1)
  await tap(page, "xvmDoneCam")
  await pickPictures(page, "no picture", [400, 300, "sideways"])
  await told(page, "1 picture added.")

  await onPage(page, 2, "Crop the picture")
  await press(page, "Cut away")
  const stage = (await page.locator("#xvmCropCv").boundingBox())!
  await page.mouse.move(stage.x + stage.width / 2, stage.y + 14)
  await page.mouse.down()
  await page.mouse.move(stage.x + stage.width / 2, stage.y + stage.height / 2)
  await page.mouse.up()
  await tap(page, "xvmCropOk")
  await told(page, "The picture was cropped.")

  const nextStep = page.locator(".xvmsteps .go")
  await expect(nextStep).toContainText("Read the pages")
  await nextStep.tap()
  await tap(page, "xvmRecBtn")
  await talk(page)
  await keptAwake(page, true)
  await press(page, "Page done")
  await expect(page.locator("#xvmReadHint")).toContainText("Page 1 saved")
  await talk(page)
  await press(page, "Last page done")
  await told(page, "Done! All pages are saved.")
  await expect(nextStep).toContainText("Play the book")

  await press(page, "New language")
  await press(page, "Русский")
  await onPage(page, 2, "Read from this page")
  await tap(page, "xvmRecBtn")
  await talk(page)
  await page.goBack()
  await expect(thumbs(page).nth(1)).toContainText("🔊")
  await keptAwake(page, false)

  await press(page, "Play the book")
  await expect(page.locator("#xvTrackBtn")).toHaveText("Русский")
  await page.goBack()
  expect((await storedSettings(page)).tracks ?? {}).toEqual({})
  await press(page, "Export the book")
  const file = await downloaded(page, "Download the file")
  const made = await stored(page)
  expect(file.name).toMatch(/^asa-s-b-cat-b-\w{5}\.xvel$/)
  expect(made.data.pages.map(one => one.ar)).toEqual([1.77778, expect.closeTo(1.5, 1)])
  expect(Object.keys(made.files).sort().join(" ")).toBe(
    "a/plain/p01.wav a/plain/p02.wav a/t-ru/p02.wav orig/p02.jpg pages/p01.jpg pages/p02.jpg",
  )
  expect([file.bytes.toString("latin1", 30, 39), file.bytes.readUInt16LE(8)]).toEqual(["book.json", 8])

  const other = await (await browser.newContext({ baseURL })).newPage()
  await openShelf(other)
  await addFiles(other, { [file.name]: file.bytes })
  await closeSheet(other, "Åsa's <b>cat</b>")
  delete made.data.pages[1].orig
  delete made.files["orig/p02.jpg"]
  expect(await stored(other)).toEqual(made)
  await other.evaluate(() => {
    const { start } = AudioBufferSourceNode.prototype
    AudioBufferSourceNode.prototype.start = function (...when) {
      if (this.buffer?.getChannelData(0).some(sample => sample > 0.1)) document.title = "heard"
      start.apply(this, when)
    }
  })
  await bookTile(other, made.data.id).locator("[data-do=open]").tap()
  await tap(other, "xvPlay")
  await expect(other).toHaveTitle("heard")
  await other.context().close()
})

test("talk goes to the photo that it is about, in both orders", async ({ page }) => {
  await fastClock(page)
  await newBook(page, { make_talk: true, make_shape: "square" })
  await press(page, "Photograph pages")
  await shoot(page, "xvmShutterV", 1)
  await talk(page)
  await keptAwake(page, true)
  await shoot(page, "xvmShutter", 2)
  await tap(page, "xvmOrderBefore")
  await talk(page)
  await inBackground(page, true)
  await inBackground(page, false)
  await shoot(page, "xvmShutter", 3)
  await shoot(page, "xvmShutterV", 4)
  await expectFits(page, "#xvmShutterV")
  // on a small iPad the last picture doesn't cover the shutter beside it
  await turn(page, { width: 1024, height: 690 })
  await page.locator("#xvmShutter").tap({ trial: true, position: { x: 4, y: 40 } })
  await tap(page, "xvmOrderAfter")
  await shoot(page, "xvmShutterV", 5)
  await talk(page)
  await tap(page, "xvmDoneCam")
  await expect(thumbs(page)).toHaveText([/🔊/, /🔇/, /🔇/, /🔊/, /🔊/])
  await expect.poll(() => recorded(page)).toEqual(["p01", "p04", "p05"])
  expect((await stored(page)).data.pages[0].ar).toBe(1)
  await keptAwake(page, false)
  await expect.poll(() => onItsWay(page)).toEqual([])
  // a page that was meant to be silent lacks nothing
  await onPage(page, 5, "Read from this page")
  await tap(page, "xvmRecBtn")
  await talk(page)
  await press(page, "Last page done")
  await told(page, "Done! All pages are saved.")
})

test("the torch and a tap to focus reach the camera, and its refusals show", async ({ page }) => {
  await editSample(page)
  const camera = await page.evaluateHandle(() => {
    const camera = { refuses: false, asked: [] as object[] }
    const tracks = MediaStreamTrack.prototype
    tracks.getCapabilities = () => ({ torch: true, focusMode: ["continuous", "single-shot"] }) as object
    tracks.applyConstraints = async wishes => {
      if (camera.refuses) throw new DOMException("", "OverconstrainedError")
      camera.asked.push(...wishes!.advanced!)
    }
    return camera
  })
  await press(page, "Photograph pages")
  await hasPicture(page)
  await tap(page, "xvmTorch")
  await expect(page.locator("#xvmTorch")).toHaveAttribute("aria-pressed", "true")
  const stage = (await page.locator("#xvmVideo").boundingBox())!
  // first beside the picture, then on it: a quarter from its left and from its top
  await page.touchscreen.tap(stage.x + 20, stage.y + stage.height - 20)
  const quarter = [stage.x + stage.width / 4, stage.y + stage.height / 2 - (stage.width * 9) / 64] as const
  await page.touchscreen.tap(...quarter)
  const pointsOfInterest = [{ x: expect.closeTo(0.25, 1), y: expect.closeTo(0.25, 1) }]
  await expect
    .poll(() => camera.evaluate(({ asked }) => asked))
    .toEqual([
      { torch: true },
      { pointsOfInterest, focusMode: "single-shot" },
      { pointsOfInterest, exposureMode: "continuous" },
    ])
  await tap(page, "xvmFlip")
  await camera.evaluate(camera => Object.assign(camera, { refuses: true }))
  await tap(page, "xvmTorch")
  await page.touchscreen.tap(...quarter)
  await expect(page.locator("#xvmCamMsg")).toHaveText("This camera cannot focus on a point.")
  await expect(page.locator("#xvmTorch")).toHaveAttribute("aria-pressed", "false")
})

test("marks turn and split with their photo, and undo brings all back after a trip to the reader", async ({
  page,
}) => {
  await fastClock(page)
  await editSample(page)
  const before = await stored(page)
  await onPage(page, 1, "Turn right")
  await expect.poll(async () => (await stored(page)).data.pages[0].ar).toBe(1.33333)
  await onPage(page, 1, "Split the page in two")
  await expectFits(page)
  await press(page, "Split this page")
  await told(page, "The book now has 5 pages (+1).")
  const [first, second] = (await stored(page)).data.pages
  expect([first.hotspots, first.megaphones]).toMatchObject([[{ box: [0, 0, 1, 0.5] }], []])
  expect(first.former).toMatchObject([{ ar: 1.33333 }])
  expect(second).toMatchObject({ id: "p05", ar: 0.66667, megaphones: [{ x: 0.6, y: 0.8, size: 0.15 }] })

  await press(page, "Play the book")
  await expect(page.locator("#xvPg")).toContainText("5")
  await page.goBack()
  await onPage(page, 1, "Undo picture change (2)")
  await expect(thumbs(page)).toHaveCount(4)
  await onPage(page, 1, "Undo picture change (1)")
  await expect.poll(async () => (await stored(page)).files).toEqual(before.files)
  expect((await stored(page)).data.pages).toEqual(before.data.pages)
  await expectFits(page)
})

test("pages without a picture are passed over when all are turned or split", async ({ page }) => {
  const pages = sampleBook().pages.map((one, i) => (i === 1 ? { ...one, img: "" } : one))
  const shapes = async () => (await stored(page)).data.pages.map(one => one.ar)
  await editSample(page, sampleBook({ pages }))
  await thumbs(page).nth(1).tap()
  for (const name of ["Crop the picture", "Turn right", "Turn left", "Split the page in two"])
    await expect(page.getByRole("button", { name })).toBeDisabled()
  await press(page, "Turn all pages")
  await press(page, "Turn right")
  await told(page, "All pictures were turned.")
  expect(await shapes()).toEqual([1.33333, 0.75, 1.33333, 1.33333])
  await onPage(page, 1, "Split the page in two")
  await press(page, "Split all pages")
  await told(page, "The book now has 7 pages (+3).")
  await onPage(page, 3, "Undo picture change (2)")
  await expect(thumbs(page)).toHaveCount(4)
  await onPage(page, 2, "Undo picture change (1)")
  await expect.poll(shapes).toEqual([0.75, 0.75, 0.75, 0.75])
})

test("a screen that opens later than its tap has its step in the history at once", async ({ page }) => {
  await editSample(page)
  await page.evaluate(() => {
    // an iPad's back key passes over a step that is made later, and over the screen before it
    let tapped = false
    const tap = () => {
      tapped = true
      setTimeout(() => (tapped = false))
    }
    addEventListener("click", tap, true)
    const { pushState } = history
    history.pushState = function (...step) {
      if (!tapped) console.error("This step comes too late.")
      pushState.apply(this, step)
    }
  })
  await press(page, "Play the book")
  await expect(page.locator("#xvgame")).toBeVisible()
  await page.goBack()
  await onPage(page, 1, "Crop the picture")
  await expect(page.locator("#xvmcrop")).toBeVisible()
  await page.goBack()
  // it doesn't take the place of a sheet that was opened meanwhile
  await page.evaluate(() => {
    const { createImageBitmap } = window
    window.createImageBitmap = async (picture: ImageBitmapSource) => {
      const decoded = await createImageBitmap(picture)
      while (!document.querySelector("#xvDlg:not(.hidden)")) await new Promise(done => setTimeout(done, 20))
      setTimeout(() => (document.title = "decoded"))
      return decoded
    }
  })
  await onPage(page, 1, "Crop the picture")
  await tap(page, "xvmHelp")
  await expect(page).toHaveTitle("decoded")
  await closeSheet(page)
  await page.goBack()
  await tap(page, "xvMake")
  await page.getByLabel("Name of the book").fill("The dog")
  await press(page, "Make a video book")
  await expect(page.locator("#xvmvid")).toBeVisible()
})

test("a photo that an iPad takes in comes upright, and turns", async ({ page }) => {
  await page.addInitScript(() =>
    Object.defineProperty(navigator, "vendor", { value: "Apple Computer, Inc." }),
  )
  const shape = async () => (await stored(page)).data.pages[0].ar
  await newBook(page)
  await pickPictures(page, "no picture", [2600, 1300, "sideways"])
  await told(page, "1 picture added.")
  expect(await shape()).toBe(0.5)
  await onPage(page, 1, "Turn right")
  await expect.poll(shape).toBe(2)
})

test("a page that two taps removed is there after the next start, with all that it had", async ({ page }) => {
  const removed = page.getByRole("button", { name: "Removed pages" })
  const removePages = async (...pages: number[]) => {
    for (const n of pages) {
      await onPage(page, n, "Remove the page")
      await expect(page.locator("#askDlg")).toContainText('for 30 days, under "Removed pages"')
      await page.locator("#askDlg .no").tap()
      await told(page, `Page ${n} was removed.`)
    }
  }
  const bringBack = async (n: number) => {
    await removed.tap()
    await sheet(page)
      .getByRole("button", { name: `Page ${n}` })
      .tap()
    await told(page, `Page ${n} is back.`)
  }
  await editSample(page)
  await onPage(page, 1, "Turn right")
  await expect.poll(async () => (await stored(page)).data.pages[0].ar).toBe(1.33333)
  const before = await stored(page)
  await expect(removed).toHaveCount(0)
  await removePages(1, 1)
  await page.goBack()
  await expect(page.locator(".xvbook")).toContainText("2 pages")
  await page.reload()
  await tap(page, "tileXv")
  await page.locator("[data-do=edit]").tap()
  await removePages(1, 1)
  await expect(removed).toContainText("(4)")
  await removed.tap()
  await expectFits(page)
  await closeSheet(page)
  for (const n of [1, 2, 3, 4]) await bringBack(n)
  await expect(removed).toHaveCount(0)
  expect(await stored(page)).toEqual(before)
})

test("a full store loses nothing, and a scene that is kept at the second try is there once", async ({
  page,
}) => {
  await newBook(page, { vid_count: 0, vid_q: "small" })
  await press(page, "Film scenes")
  await filmScene(page)
  await fillStore(page, true)
  await tap(page, "xvvKeep")
  await expect(page.locator("#xvvHint")).toContainText("There is no room")
  await fillStore(page, false)
  await tap(page, "xvvKeep")
  await expect(page.locator("#xvvHint")).toHaveText("Scene 1 is kept.")
  const { data } = await stored(page)
  expect(data.pages).toHaveLength(1)
  expect(data.pages[0].video).toEqual({
    f: expect.any(String),
    ms: expect.any(Number),
    w: 427,
    h: 240,
    track: "plain",
  })
  expect(Object.values(data.media.audio!.plain)[0].span).toBeDefined()

  await tap(page, "xvvDone")
  await thumbs(page).tap()
  await expect(page.getByRole("button", { name: "Turn all pages" })).toBeDisabled()
  await press(page, "Remove the reading")
  await onPage(page, 1, "Use the sound of the film")
  await told(page, "Scene 1 has the sound of the film again.")
  await press(page, "Play the book")
  const film = page.locator("#xvStage video")
  const playedFor = () => film.evaluate((video: HTMLVideoElement) => (video.paused ? -1 : video.currentTime))
  await tap(page, "xvPlay")
  await expect.poll(playedFor, { intervals: [50] }).toBeGreaterThan(0.3)
})

test("a scene ends by itself after ten minutes, and one that is left is asked about", async ({ page }) => {
  const scenes = async () => (await stored(page)).data.pages.map(one => one.video?.f)
  await newBook(page, { vid_count: 0, vid_q: "small" })
  await press(page, "Film scenes")
  await awaitEncoder(page)
  await startFilming(page)
  await keptAwake(page, true)
  await page.evaluate(() => {
    const now = performance.now.bind(performance)
    performance.now = () => now() + 600_000
  })
  await expect(page.locator("#xvvKeep")).toBeVisible()
  await keptAwake(page, false)
  await fillStore(page, true)
  await tap(page, "xvvDone")
  await press(page, "Keep this scene")
  await told(page, "There is no room")
  await expect(thumbs(page)).toHaveCount(1)
  await fillStore(page, false)

  // left while it runs, and the question left as well
  await press(page, "Film scenes")
  await startFilming(page)
  await filmedUntil(page, "0:01")
  await expect.poll(() => page.evaluate("recorder.begun")).toBe(true)
  await page.goBack()
  await closeSheet(page, "not in the book yet")
  await page.goBack()
  await expect(page.locator(".xvbook")).toContainText("2 pages")
  expect(await scenes()).toEqual(["v/p01.webm", "v/p02.webm"])

  const before = await stored(page)
  await page.locator("[data-do=edit]").tap()
  const film = async () => {
    await startFilming(page)
    await tap(page, "xvvRec")
    await expect(page.locator("#xvvKeep")).toBeVisible()
  }
  await onPage(page, 1, "Film this scene over again")
  await expect(page.locator("#xvvHint")).toContainText("film scene 1 over again")
  await film()
  await tap(page, "xvvBack")
  await closeSheet(page, "a scene of its own after scene 1")
  await told(page, "Scene 2 is kept.")
  await press(page, "Film scenes")
  await film()
  await tap(page, "xvvBack")
  await press(page, "Throw it away")
  await press(page, "Play the book")
  await expect(page.locator("#xvgame")).toBeVisible()
  const after = await stored(page)
  expect(after.files).toMatchObject(before.files)
  expect(after.data.pages.toSpliced(1, 1)).toEqual(before.data.pages)
  await expect.poll(() => onItsWay(page)).toEqual([])
})

test("a film whose format holds one size of picture ends where the phone is turned", async ({ page }) => {
  await newBook(page, { vid_count: 0 })
  await awaitEncoder(page)
  await page.evaluate(() => {
    const picture = Object.assign(document.createElement("canvas"), { width: 180, height: 320 })
    const pen = picture.getContext("2d")!
    setInterval(() => {
      pen.fillStyle = `hsl(${Math.random()}turn 90% 50%)`
      pen.fillRect(Math.random() * 150, Math.random() * 150, 90, 90)
    }, 50)
    const open = navigator.mediaDevices.getUserMedia
    navigator.mediaDevices.getUserMedia = async () => {
      const sound = await open({ audio: true })
      return new MediaStream([...picture.captureStream().getTracks(), ...sound.getTracks()])
    }
    // not every Chromium has the encoder for it; another's pictures come in the same groups
    MediaRecorder.isTypeSupported = type => type.includes("avc1")
    globalThis.MediaRecorder = class extends MediaRecorder {
      constructor(stream: MediaStream, options?: MediaRecorderOptions) {
        super(stream, { ...options, mimeType: "video/mp4;codecs=vp9,opus" })
      }
    }
    Object.assign(globalThis, { turn: () => Object.assign(picture, { width: 320, height: 180 }) })
  })
  await press(page, "Film scenes")
  await startFilming(page)
  await expect.poll(() => page.evaluate("recorder.filmed")).toBeGreaterThan(5000)
  await page.evaluate("turn()")
  await expect(page.locator("#xvvKeep")).toBeVisible()
  const end = () =>
    page.locator("#xvvReview").evaluate((film: HTMLVideoElement) => film.ended && film.videoWidth)
  await expect.poll(end).toBe(180)
})

test("going to the background keeps what was read, told and filmed so far", async ({ page }) => {
  await page.addInitScript(() => {
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
    const streams: MediaStream[] = []
    navigator.mediaDevices.getUserMedia = async wishes => streams[streams.push(await open(wishes)) - 1]
    const switchOff = () => streams.flatMap(stream => stream.getTracks()).map(track => track.stop())
    Object.assign(window, { streams, switchOff })
  })
  await newBook(page, { make_talk: true, vid_count: 0, vid_q: "small" })
  await press(page, "Photograph pages")
  await shoot(page, "xvmShutterV", 1)
  for (let i = 0; i < 4; i++) await talk(page)
  await inBackground(page, true)
  await expect.poll(() => onItsWay(page)).toEqual(["voice p01"])
  // meanwhile the device takes camera and microphone away
  await page.evaluate("switchOff()")
  await inBackground(page, false)
  await expect(page.locator("#xvmShutterV")).toBeVisible()
  // the talk goes on where it was, as soon as the new microphone is open
  await page.waitForFunction(() => device.microphones > 1)
  for (let i = 0; i < 4; i++) await talk(page)
  await shoot(page, "xvmShutterV", 2)
  await talk(page)
  await shoot(page, "xvmShutter", 3)
  await tap(page, "xvmDoneCam")
  await expect.poll(() => recorded(page)).toEqual(["p01", "p02"])
  // on each side of the trip, the talk takes 3.6 seconds or a little more
  expect((await stored(page)).data.media.audio!.plain.p01.ms).toBeGreaterThan(5400)

  // a new microphone that is open only after the camera was left is closed
  await press(page, "Photograph pages")
  await expect(page.locator("#xvmShutterV")).toBeVisible()
  await inBackground(page, true)
  await page.evaluate("switchOff(); streams.length = 0")
  await inBackground(page, false)
  await page.goBack()
  await page.waitForFunction(() => (window as unknown as { streams: [] }).streams.length > 1)
  await expect.poll(() => page.evaluate("streams.some(stream => stream.active)")).toBe(false)

  await onPage(page, 3, "Read from this page")
  await tap(page, "xvmRecBtn")
  await talk(page)
  await inBackground(page, true)
  await expect.poll(() => recorded(page)).toEqual(["p01", "p02", "p03"])
  await inBackground(page, false)
  await expect(page.locator("#xvmRecBtn")).toBeVisible()

  // right after the device's question a page may still count as hidden
  await inBackground(page, true)
  await page.evaluate(async () => {
    const { microphones } = device
    document.getElementById("xvmRecBtn")!.click()
    while (device.microphones === microphones) await new Promise(done => setTimeout(done, 50))
    Object.defineProperty(document, "hidden", { value: false })
    document.dispatchEvent(new Event("visibilitychange"))
  })
  await expect(page.locator("#xvmDoneBtn")).toBeVisible()
  await page.goBack()

  await press(page, "Film scenes")
  await awaitEncoder(page)
  await startFilming(page)
  await inBackground(page, true)
  await expect(page.locator("#xvvKeep")).toBeVisible()
  await inBackground(page, false)
  await tap(page, "xvvKeep")
  await expect(page.locator("#xvvHint")).toHaveText("Scene 4 is kept.")
})

test("a page that is loaded anew in the middle of something asks first, and keeps what there is", async ({
  page,
}) => {
  const asked: string[] = []
  page.on("dialog", dialog => {
    asked.push(dialog.type())
    void dialog.accept()
  })
  const open = async () => {
    await page.reload()
    await tap(page, "tileXv")
    await page.locator("[data-do=edit]").tap()
    await expect(page.locator(".xvmbook")).toBeVisible()
  }
  await newBook(page, { vid_count: 0, vid_q: "small" })
  await pickPictures(page, [80, 60], [80, 60])
  await expect(thumbs(page)).toHaveCount(2)
  await told(page, "2 picture")
  await open()
  expect(asked).toEqual([])
  await page.getByLabel("Name of the book").fill("Grandma's cat")
  await open()
  await expect(page.getByLabel("Name of the book")).toHaveValue("Grandma's cat")

  await onPage(page, 1, "Read from this page")
  await tap(page, "xvmRecBtn")
  await talk(page)
  await tap(page, "xvmDoneBtn")
  await talk(page)
  await open()
  expect(await recorded(page)).toEqual(["p01", "p02"])

  await press(page, "Film scenes")
  await awaitEncoder(page)
  await startFilming(page)
  await filmedUntil(page, "0:01")
  await expect.poll(() => page.evaluate("recorder.filmed")).toBeGreaterThan(5000)
  await open()
  await expect(thumbs(page)).toHaveCount(3)
  expect(asked).toHaveLength(3)
})

test("what was written last arrives when the page is closed, however slow the store is", async ({ page }) => {
  page.on("dialog", dialog => void dialog.accept())
  await newBook(page)
  await pickPictures(page, [80, 60])
  await told(page, "1 picture")
  // no reading ends any more, and nobody hears that something is written
  await page.evaluate(() => {
    const { get } = IDBObjectStore.prototype
    IDBObjectStore.prototype.get = function (key) {
      const request = get.call(this, key)
      const again = () => get.call(this, key).addEventListener("success", again)
      if (this.transaction.mode === "readonly") request.addEventListener("success", again)
      return request
    }
    Object.defineProperty(IDBTransaction.prototype, "oncomplete", { set() {} })
  })
  const name = page.getByLabel("Name of the book")
  await name.fill("Grandma's cat")
  await name.blur()
  await expect.poll(async () => (await stored(page)).data.title).toBe("Grandma's cat")
  await name.fill("Grandma's cats")
  await page.reload()
  await tap(page, "tileXv")
  await expect(page.locator(".xvbook")).toContainText("Grandma's cats")

  // a save that still waits to hear whether there is room
  await page.evaluate(() => {
    Worker.prototype.postMessage = () => {}
  })
  await page.locator("[data-do=edit]").tap()
  await name.fill("Grandma's dogs")
  await name.blur()
  await page.reload()
  await tap(page, "tileXv")
  await expect(page.locator(".xvbook")).toContainText("Grandma's dogs")
})

test("what a full store refused outlasts the way to the shelf, and is stored once there is room", async ({
  page,
}) => {
  await editSample(page)
  await fillStore(page, true)
  await pickPictures(page, [80, 60], [80, 60])
  await told(page, "There is no room")
  await page.goBack()
  await closeSheet(page, "There is no room")
  await bookTile(page, "cat").locator("[data-do=edit]").tap()
  await expect(thumbs(page)).toHaveCount(6)
  await page.goBack()
  await closeSheet(page, "There is no room")
  await tap(page, "xvMake")
  await page.getByLabel("Name of the book").fill("Grandma")
  await page.locator(".xvmstart .start").tap()
  await told(page, "There is no room")
  await page.goBack()
  await closeSheet(page, "There is no room")
  await expect(page.locator(".xvbook .name")).toHaveText(["The cat", "Grandma"])
  await fillStore(page, false)
  await inBackground(page, false)
  await expect.poll(async () => (await stored(page)).data.pages).toHaveLength(6)
})

test("on a disk that is nearly full a reading goes on, says so in time, and is stored once there is room", async ({
  page,
}) => {
  await editSample(page)
  await onPage(page, 1, "Read from this page")
  const hint = page.locator("#xvmReadHint")
  await fillDisk(page, true)
  await tap(page, "xvmRecBtn")
  await expect(hint).toContainText("nearly full")
  await talk(page)
  const before = await stored(page)
  await tap(page, "xvmStopBtn")
  await expect(hint).toContainText("There is no room")
  expect(await stored(page)).toEqual(before)
  await fillDisk(page, false)
  await inBackground(page, false)
  await expect.poll(() => stored(page)).not.toEqual(before)
})

test("no slip takes a reading away: a call, an arrow, the way back or a second press", async ({ page }) => {
  const readings = async () => {
    const { data, files } = await stored(page)
    return data.pages.map(({ id }) => files[data.media.audio!.plain[id]?.f])
  }
  const start = async () => {
    await tap(page, "xvmRecBtn")
    await expect(page.locator("#xvmDoneBtn")).toBeVisible()
  }
  const says = (text: string) => expect(page.locator("#xvmReadHint")).toContainText(text)
  await newBook(page)
  await pickPictures(page, [80, 60], [80, 60])
  await expect(thumbs(page)).toHaveCount(2)
  await press(page, "Read the pages")
  await start()
  // twice as long as what a busy machine makes of a few words below
  for (let i = 0; i < 12; i++) await talk(page)
  await page.locator("#xvmDoneBtn").evaluate((done: HTMLElement) => [done.click(), done.click()])
  await says("Page 1 saved")
  for (let i = 0; i < 12; i++) await talk(page)
  await tap(page, "xvmPrev")
  await says("Page 2 saved")
  // the first page listens again
  await talk(page)
  await tap(page, "xvmSkip")
  await says("Page 1 keeps its longer reading")
  const before = await readings()
  await talk(page)
  await inBackground(page, true)
  await says("Page 2 keeps its longer reading")
  await inBackground(page, false)
  expect(await readings()).toEqual(before)
  // whoever presses the red button means it
  await start()
  await talk(page)
  await page.goBack()
  await told(page, "The earlier reading is still in the page's menu")
  expect((await readings())[1]).not.toBe(before[1])
  await onPage(page, 2, "Use another reading")
  await told(page, "Page 2 has changed its reading")

  await onPage(page, 1, "Use another reading")
  await told(page, "Page 1 has changed its reading")
  expect((await readings())[0]).not.toBe(before[0])
  await onPage(page, 1, "Remove the page")
  await expect(page.locator("#askDlg")).toContainText(/English\s0:[01]\d/)
  await press(page, "Keep")
  await onPage(page, 1, "Remove the reading")
  await told(page, "Page 1 is silent now")
  await page.reload()
  await tap(page, "tileXv")
  await page.locator("[data-do=edit]").tap()
  for (let i = 0; i < 2; i++) await onPage(page, 1, "Use another reading")
  await told(page, "Page 1 has changed its reading")
  await expect.poll(readings).toEqual(before)
  expect(await onItsWay(page)).toEqual([])
})

test("a reading that was started over or read over is there after the next start, however many tried since", async ({
  page,
}) => {
  await newBook(page)
  await pickPictures(page, [80, 60])
  await press(page, "Read the pages")
  const hint = page.locator("#xvmReadHint")
  const read = async (words: number, end: string, says: string) => {
    for (let i = 0; i < words; i++) await talk(page)
    await tap(page, end)
    await expect(hint).toContainText(says)
  }
  await tap(page, "xvmRecBtn")
  await read(3, "xvmAgain", "What you just read is in the page's menu")
  await read(4, "xvmStopBtn", "Page 1 saved")
  for (let again = 0; again < 2; again++) {
    await tap(page, "xvmRecBtn")
    await read(1, "xvmStopBtn", "Page 1 saved")
  }
  const before = await stored(page)
  expect(before.data.pages[0].kept!.plain).toHaveLength(3)
  await page.goBack()
  await page.goBack()
  await expect(page.locator(".xvbook")).toContainText("1 page")
  await page.reload()
  await tap(page, "tileXv")
  await page.locator("[data-do=edit]").tap()
  await expect(thumbs(page)).toHaveCount(1)
  expect(await stored(page)).toEqual(before)
})

test("an app that is ended loses neither photo nor talk, reading nor film", async ({ page, context }) => {
  const digests = async (open: Page) => Object.values((await stored(open)).files)
  const talkOf = async (open: Page) => (await stored(open)).data.media.audio!.plain
  /** Ends it in the middle of what it does, before the store has taken its book. Gives the next start. */
  const end = async (open: Page) => {
    const session = await context.newCDPSession(open)
    const gone = open.waitForEvent("crash")
    session.send("Page.crash").catch(() => {})
    await gone
    const next = await context.newPage()
    await openShelf(next)
    return next
  }
  // as in Safari before 26
  await page.addInitScript(() => {
    delete (FileSystemFileHandle.prototype as Partial<FileSystemFileHandle>).createWritable
  })
  await newBook(page, { make_talk: true, vid_count: 0, vid_q: "small" })
  await press(page, "Photograph pages")
  await expect(page.locator("#xvmShutterV")).toBeVisible()
  await fillStore(page, true)
  await shoot(page, "xvmShutterV", 1)
  await talk(page)
  await shoot(page, "xvmShutterV", 2)
  for (let i = 0; i < 2; i++) await talk(page)
  await expect.poll(() => onItsWay(page)).toEqual(["photo p01", "photo p02", "voice p01", "voice p02"])

  let next = await end(page)
  await expect(next.locator(".xvbook")).toContainText("2 pages")
  await expect.poll(() => onItsWay(next)).toEqual([])
  expect(Object.keys(await talkOf(next))).toEqual(["p01", "p02"])
  const before = await digests(next)
  await next.locator("[data-do=edit]").tap()
  await press(next, "Film scenes")
  await awaitEncoder(next)
  await startFilming(next)
  await filmedUntil(next, "0:02")
  // the first piece of a film has no picture
  await expect.poll(() => onItsWay(next, 2)).toEqual([expect.stringContaining("film ")])

  next = await end(next)
  await expect(next.locator(".xvbook")).toContainText("3 pages")
  const { data } = await stored(next)
  expect(data.pages[2].video).toMatchObject({ w: 854, track: "plain" })
  expect(await digests(next)).toEqual(expect.arrayContaining(before))
  await next.locator("[data-do=edit]").tap()
  await onPage(next, 3, "Watch the scene")
  await hasPicture(next, ".xvmwatch")
})

test("a phone that ends the browser's store beside the page loses no book, and the next change is stored", async ({
  page,
}) => {
  // as WebKit does it: connections close, no other opens, no file that the page holds can be read, and nobody is asked
  // before a page goes
  await page.addInitScript(() => {
    addEventListener("beforeunload", event => event.stopImmediatePropagation())
    const connections: IDBDatabase[] = []
    const { open } = IDBFactory.prototype
    IDBFactory.prototype.open = function (...args) {
      const request = open.apply(this, args)
      request.addEventListener("success", () => connections.push(request.result))
      return request
    }
    addEventListener("storeends", () => {
      Blob.prototype.arrayBuffer = async () => {
        throw new DOMException("", "NotFoundError")
      }
      IDBFactory.prototype.open = () => {
        throw new DOMException("Connection to Indexed Database server lost", "UnknownError")
      }
      for (const one of connections) {
        one.close()
        one.dispatchEvent(new Event("close"))
      }
    })
  })
  /** The page notices, and asks whether it could be loaded anew. */
  const storeEnds = async () => {
    const asked = page.waitForRequest("**/variant.json")
    await page.evaluate(() => void dispatchEvent(new Event("storeends")))
    await asked
  }
  await newBook(page)
  await pickPictures(page, [80, 60])
  await onPage(page, 1, "Read from this page")
  await tap(page, "xvmRecBtn")
  await talk(page)
  await expect.poll(() => onItsWay(page)).toEqual(["voice p01"])
  // without a network it has to stay
  let reach = () => {}
  const reached = new Promise<void>(done => (reach = done))
  await page.route("**/variant.json", route => reached.then(() => route.continue()))
  await storeEnds()
  await expect(page.locator("#xvmread")).toBeVisible()
  reach()
  await tap(page, "tileXv")
  await expect.poll(() => recorded(page)).toEqual(["p01"])
  await page.locator("[data-do=edit]").tap()
  await page.getByLabel("Name of the book").fill("Grandma's cat")
  await page.goBack()
  await expect.poll(async () => (await stored(page)).data.title).toBe("Grandma's cat")

  // a game goes on until it's left
  await page.goBack()
  await tap(page, "tileMemory")
  await storeEnds()
  await page.locator("#themePanel .tile").nth(1).tap()
  await expect(page.locator("#board .mcard").first()).toBeVisible()
  await page.goBack()
  const anew = page.waitForEvent("load")
  await page.goBack()
  await anew
})

test("a book that is still being stored keeps no other one shut, and on an iPad opens as it becomes", async ({
  page,
}) => {
  await page.addInitScript(() =>
    Object.defineProperty(navigator, "vendor", { value: "Apple Computer, Inc." }),
  )
  const read = (id: string) => bookTile(page, id).locator("[data-do=open]").tap()
  const reader = page.locator("#xvgame")
  await openShelf(page)
  await addFiles(page, { "cat.xvel": bookFile(), "other.xvel": bookFile(sampleBook({ id: "other" })) })
  await closeSheet(page, "The cat")
  // another tab is storing something large
  await page.evaluate(() => {
    const stored = new Promise(done => addEventListener("stored", done))
    void navigator.locks.request("playnook-room", () => stored)
  })
  await bookTile(page, "cat").locator("[data-do=edit]").tap()
  await page.getByLabel("Name of the book").fill("Grandma's cat")
  await page.goBack()
  await read("other")
  await expect(reader).toBeVisible()
  await page.goBack()
  await read("cat")
  await expect(bookTile(page, "cat").locator("[aria-busy]")).toBeVisible()
  await page.evaluate(() => void dispatchEvent(new Event("stored")))
  await expect(reader).toBeVisible()
  await page.goBack()
  await expect(bookTile(page, "cat")).toContainText("Grandma's cat")
})

test("a book that takes long to open doesn't take the place of the new one that is wanted meanwhile", async ({
  page,
}) => {
  await openShelf(page)
  await addFiles(page, { "cat.xvel": bookFile() })
  await closeSheet(page, "The cat")
  await page.evaluate(async () => {
    const opening = indexedDB.open("playnook")
    await new Promise(done => opening.addEventListener("success", done))
    const store = opening.result.transaction("xvels", "readwrite").objectStore("xvels")
    const keepBusy = () => {
      store.count().onsuccess = keepBusy
    }
    keepBusy()
    addEventListener("free", () => store.transaction.abort())
  })
  await bookTile(page, "cat").locator("[data-do=edit]").tap()
  await page.goBack()
  await tap(page, "xvMake")
  await page.getByLabel("Name of the book").fill("The dog")
  await page.evaluate(() => void dispatchEvent(new Event("free")))
  await expect(page.locator(".xvmmine")).toContainText("The cat")
  await expect(page.getByLabel("Name of the book")).toHaveValue("The dog")
})

test("a microphone that dies, or never starts, is told of at once", async ({ page }) => {
  await editSample(page)
  await page.evaluate(() => {
    const open = navigator.mediaDevices.getUserMedia.bind(navigator.mediaDevices)
    navigator.mediaDevices.getUserMedia = async wishes => {
      const stream = await open(wishes)
      return Object.assign(window, { stream }).stream
    }
  })
  const hint = page.locator("#xvmReadHint")
  await onPage(page, 1, "Read from this page")
  await tap(page, "xvmRecBtn")
  for (let i = 0; i < 2; i++) await talk(page)
  await page.evaluate("stream.getTracks()[0].dispatchEvent(new Event('ended'))")
  await expect(hint).toContainText("The microphone stopped working.")
  await expect.poll(async () => (await stored(page)).data.pages[0].kept).toBeDefined()
  // so does one that was forgotten
  await tap(page, "xvmRecBtn")
  await talk(page)
  await page.evaluate(() => device.hearMore?.(600))
  await expect(hint).toContainText("The microphone stopped working.")
  // as on a computer without a sound output
  await page.evaluate(() => {
    const { port1 } = new MessageChannel()
    Object.defineProperty(AudioWorkletNode.prototype, "port", { get: () => port1 })
  })
  await tap(page, "xvmRecBtn")
  await expect(hint).toHaveText("The microphone cannot be started.")
  await expect(page.locator("#xvmRecBtn")).toBeVisible()
  await page.goBack()
  await press(page, "Film scenes")
  await awaitEncoder(page)
  await startFilming(page)
  await filmedUntil(page, "0:01")
  await page.evaluate("stream.getAudioTracks()[0].stop()")
  await expect(page.locator("#xvvHint")).toContainText("The microphone stopped working")
  await expect(page.locator("#xvvKeep")).toBeVisible()
})

test("after a locked screen the next press records again, in whichever way an iPad's sound comes back", async ({
  page,
}) => {
  await page.addInitScript(() => {
    let lost = ""
    globalThis.AudioContext = class extends AudioContext {
      constructor() {
        super()
        const lock = async (way: string) => {
          await super.suspend()
          lost = way
        }
        Object.assign(globalThis, { lock })
      }
      override get state() {
        return lost === "stands still" ? "running" : lost ? "interrupted" : super.state
      }
      override suspend() {
        lost = ""
        return super.suspend()
      }
      override async resume() {
        if (lost === "stands still") return
        const refuses = lost === "refuses once"
        lost = ""
        if (refuses) throw new DOMException("", "InvalidStateError")
        await super.resume()
      }
    }
  })
  await editSample(page)
  await onPage(page, 1, "Read from this page")
  await tap(page, "xvmRecBtn")
  for (const way of ["is interrupted", "refuses once", "stands still"]) {
    await talk(page)
    await inBackground(page, true)
    await page.evaluate(`lock("${way}")`)
    await inBackground(page, false)
    await tap(page, "xvmRecBtn")
    await talk(page)
    await tap(page, "xvmDoneBtn")
  }
  await expect(page.locator("#xvmReadPage")).toContainText("Page 4 of 4")
})

test("in an iPad's silent mode readings are heard, and the microphone opens before and after them", async ({
  page,
}) => {
  await page.addInitScript(() => {
    const { audioSession } = Object.assign(navigator, { audioSession: { type: "auto" } })
    const open = navigator.mediaDevices.getUserMedia
    navigator.mediaDevices.getUserMedia = async wishes => {
      if (audioSession.type === "playback") throw new DOMException("", "InvalidStateError")
      return open(wishes)
    }
    const { start } = AudioBufferSourceNode.prototype
    AudioBufferSourceNode.prototype.start = function (...when) {
      // "auto" is muted
      document.title = audioSession.type
      start.apply(this, when)
    }
  })
  await editSample(page)
  await press(page, "Play the book")
  await tap(page, "xvPlay")
  await expect(page).toHaveTitle("playback")
  await page.goBack()
  await onPage(page, 1, "Read from this page")
  await tap(page, "xvmRecBtn")
  await talk(page)
  await press(page, "Stop")
  await press(page, "Listen")
  await expect(page).toHaveTitle("play-and-record")
  await tap(page, "xvmRecBtn")
  await talk(page)
})

test("a new book is sent from the maker, and its older file never replaces it unasked", async ({ page }) => {
  await page.addInitScript(installNative, { without: ["feedAvailable", "packsAvailable"] })
  await newBook(page)
  await pickPictures(page, [80, 60])
  await press(page, "Export the book")
  await press(page, "Send books to the owner")
  await sheet(page).locator("input").fill("an invitation")
  await press(page, "Check")
  await press(page, 'Send "Åsa')
  await closeSheet(page, "The book is now with the receiver.")

  await pickPictures(page, [80, 60])
  await expect(thumbs(page)).toHaveCount(2)
  await page.evaluate(() => {
    standIn.incoming = { "old.xvel": standIn.exported[0].data }
  })
  await inBackground(page, false)
  await answerReplace(page, "Keep mine", "In the app: 2 pages, made on the phone. The new file: 1 page.")
  await closeSheet(page, "was kept as it was")
  await page.goBack()
  await tap(page, "xvMake")
  await press(page, "Send books to the owner")
  await expect(sheet(page)).toContainText(/\(2 pages\).*pick books first/s)
})

test("the book becomes a film with sound, unless it is cancelled or gets no picture", async ({ page }) => {
  await page.addInitScript(installNative)
  const media = { audio: { plain: { p1: sound("short", 200) } } }
  await editSample(page, sampleBook({ pages: sampleBook().pages.slice(0, 1), media }))
  await press(page, "Save as video")
  await awaitEncoder(page)
  // while the clock stands still, no film is done before it is stopped
  await page.evaluate(() => {
    const now = performance.now()
    performance.now = () => now
  })
  await press(page, "Make the video")
  await closeSheet(page, "Recording page")
  await expect.poll(() => page.evaluate("recorder.state")).toBe("inactive")
  await expect(page.getByText("Cancelled. No video was saved.")).toBeAttached()

  await press(page, "Save as video")
  await press(page, "Make the video")
  await expect(sheet(page)).toContainText("Recording page")
  await inBackground(page, true)
  await expect(sheet(page)).toContainText("The film could not be made.")
  await inBackground(page, false)
  await closeSheet(page)
  await page.evaluate(() => Reflect.deleteProperty(performance, "now"))
  await press(page, "Save as video")
  // this once the recorder gets the sound alone
  await page.evaluate(() => {
    const { getVideoTracks } = MediaStream.prototype
    MediaStream.prototype.getVideoTracks = () => {
      MediaStream.prototype.getVideoTracks = getVideoTracks
      return []
    }
  })
  await press(page, "Make the video")
  await expect(sheet(page)).toContainText("The film could not be made.")
  await press(page, "Make the video")
  await press(page, "Save in Downloads")
  await expect(sheet(page)).toContainText("Saved: Downloads/the-cat-english.webm")
  const film = await page.evaluate(async () => {
    const blob = new Blob([Uint8Array.from(atob(standIn.exported[0].data), sign => sign.charCodeAt(0))])
    const sound = await new AudioContext().decodeAudioData(await blob.arrayBuffer())
    const video = Object.assign(document.createElement("video"), {
      src: URL.createObjectURL(blob),
      muted: true,
    })
    await video.play()
    const loudAt = sound.getChannelData(0).findIndex(sample => sample > 0.1) / sound.sampleRate
    return { size: [video.videoWidth, video.videoHeight], loudAt }
  })
  expect(film.size).toEqual([720, 1280])
  expect(film.loudAt).toBeGreaterThan(0.2)
  await closeSheet(page)

  await press(page, "Export the book")
  const toOwner = page.getByRole("button", { name: "Send to Kelm" })
  await expect(toOwner).toBeDisabled()
  await page.getByRole("checkbox").check()
  await toOwner.tap()
  await expect(sheet(page)).toContainText("Send the e-mail")
})

test("a refused camera or microphone is told, and a silent page keeps its old reading", async ({ page }) => {
  await fastClock(page)
  await editSample(page)
  const before = await stored(page)
  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = () => Promise.reject(new DOMException("", "NotAllowedError"))
  })
  await press(page, "Photograph pages")
  await expect(page.locator("#xvmCamMsg")).toContainText("The camera is not allowed")
  await expect(page.locator("#xvmShutter")).toBeDisabled()
  await page.goBack()
  await press(page, "Film scenes")
  await expect(page.locator("#xvvMsg")).toContainText("The camera or the microphone is not allowed")
  await page.goBack()
  await onPage(page, 4, "Read from this page")
  await tap(page, "xvmRecBtn")
  await expect(page.locator("#xvmReadHint")).toContainText("The microphone is not allowed")

  await page.evaluate(() => {
    navigator.mediaDevices.getUserMedia = async () => new AudioContext().createMediaStreamDestination().stream
  })
  // a phone that is locked meanwhile doesn't record
  await inBackground(page, true)
  await tap(page, "xvmRecBtn")
  await expect(page.locator("#xvmReadHint")).toContainText("tap the red button")
  await inBackground(page, false)
  await tap(page, "xvmRecBtn")
  await expectFits(page, "#xvmStopBtn")
  await press(page, "Last page done")
  await told(page, "No sound was heard on page 4.")
  expect(await stored(page)).toEqual(before)

  // a camera that arrives after its screen was left
  await page.evaluate(() => {
    const late = document.createElement("canvas").captureStream()
    navigator.mediaDevices.getUserMedia = () =>
      new Promise(done => Object.assign(window, { late, arrive: () => done(late) }))
  })
  await press(page, "Photograph pages")
  await page.goBack()
  await expect(thumbs(page).first()).toBeVisible()
  await page.evaluate("arrive()")
  await expect.poll(() => page.evaluate("late.active")).toBe(false)
})

test("while photos are taken in, their book opens and the next one can be begun", async ({ page }) => {
  await newBook(page)
  await page.goBack()
  await page.locator("[data-do=edit]").tap()
  await pickPictures(page, ...Array<[number, number]>(10).fill([4800, 3600]))
  await told(page, "/10")
  await expect(thumbs(page).first()).toBeVisible()
  await page.goBack()
  await page.locator("[data-do=edit]").tap()
  await expect(page.locator(".xvmbook")).toBeVisible()
  expect(await thumbs(page).count()).toBeLessThan(10)
  await page.goBack()
  await tap(page, "xvMake")
  const title = page.getByLabel("Name of the book")
  await title.fill("Grandpa")
  expect(await page.locator(".xvmstart .histrow").count()).toBe(0)
  // taking in ten large photos is much work for a busy machine
  await expect(page.locator(".xvmstart .histrow")).toContainText("10 pages", { timeout: 0 })
  await expect(title).toHaveValue("Grandpa")
})

test("leaving at once keeps a title and pictures in their own book; a deleted book stays deleted", async ({
  page,
}) => {
  await newBook(page)
  const title = page.getByLabel("Name of the book")
  await title.fill("كتاب")
  // there only the field's own caret stands beside the letter that was written last
  await expect(title).toHaveCSS("direction", "rtl")
  await expect(page.locator(".xvmcaret:not([hidden])")).toHaveCount(0)
  await title.fill("Grandma")
  await pickPictures(page, [2400, 1800], [2400, 1800, "sideways"], [800, 600])
  await title.pressSequentially("!")
  await page.goBack()
  await expect(page.locator(".xvbook")).toContainText(/Grandma.*3 pages/s)
  const { data } = await stored(page)
  expect([data.title.length, ...data.pages.map(one => one.ar)]).toEqual([8, 1.33333, 0.75, 1.33333])

  await page.locator("[data-do=remove]").tap()
  await expect(page.locator("#askDlg")).toContainText("You can get it back for 30 days")
  await page.locator("#askDlg").getByText("Keep").tap()

  await tap(page, "xvMake")
  await press(page, "Grandma")
  await pickPictures(page, [2400, 1800], [2400, 1800])
  await press(page, "Remove the whole book")
  await page.locator("#askDlg .no").tap()
  await expect(page.locator(".xvmstart")).toBeVisible()
  await page.goBack()
  await expect(page.locator(".xvbook")).toHaveCount(0)
  await page.reload()
  await tap(page, "tileXv")
  await expect(page.locator("#xvShelf")).toContainText("There are no books")
  await tap(page, "xvMake")
  await expect(page.locator(".xvmstart .histrow")).toHaveText(/5 pages · Removed/)
})
