/** npm run bench [-- --page]: the figures of the heavy things, to compare changes by; --page leaves out the engines. */
import { mkdtempSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { browser, buildPage, installPackages, root, run, tool } from "./setup.mjs"

installPackages()
const executablePath = await browser()
if (!process.argv.includes("--page")) run(tool("vitest"), ["bench", "--run", ...process.argv.slice(2)])

const out = mkdtempSync(join(tmpdir(), "playnook-"))
process.on("exit", () => rmSync(out, { recursive: true, force: true }))
buildPage(out)

const { createServer, preview } = await import("vite")
const { chromium } = await import("@playwright/test")
const server = await preview({
  root,
  logLevel: "error",
  build: { outDir: out },
  preview: { port: 0, host: "127.0.0.1" },
})
const chrome = await chromium.launch({ executablePath })

/** A phone: 50 ms a request, a processor slowed four times. */
async function phone() {
  const context = await chrome.newContext({
    viewport: { width: 360, height: 640 },
    deviceScaleFactor: 3,
    hasTouch: true,
  })
  const page = await context.newPage()
  const client = await context.newCDPSession(page)
  await client.send("Network.emulateNetworkConditions", {
    offline: false,
    latency: 50,
    downloadThroughput: -1,
    uploadThroughput: -1,
  })
  await client.send("Emulation.setCPUThrottlingRate", { rate: 4 })
  return page
}

const LARGEST = { tileLd: "Learn", tileCg: "the card games", tileXv: "the books" }

const opened = []
const pictured = []
const entered = Object.fromEntries(Object.keys(LARGEST).map(tile => [tile, []]))
for (const tile of Array(5).fill(Object.keys(LARGEST)).flat()) {
  const page = await phone()
  // timed by the page itself: looking in from outside would take of the slowed processor's time
  const told = name =>
    new Promise(done =>
      page.on("console", message => {
        const [what, time] = message.text().split(" ")
        if (what === name) done(Number(time))
      }),
    )
  const [painted, filled] = [told("hub"), told("pictures")]
  await page.addInitScript(() => {
    const once = (what, there) =>
      new MutationObserver((_, observer) => {
        if (!there()) return
        observer.disconnect()
        requestAnimationFrame(() => setTimeout(() => console.log(what, Math.round(performance.now()))))
      }).observe(document, { childList: true, subtree: true })
    const found = selector => document.querySelector(`#hubTiles ${selector}`)
    const inSight = box => box.checkVisibility() && box.getBoundingClientRect().top < innerHeight
    once("hub", () => found(".name:not(:empty)"))
    once(
      "pictures",
      () => found(".name:not(:empty)") && ![...document.querySelectorAll(".pics:empty")].some(inSight),
    )
  })
  await page.goto(server.resolvedUrls.local[0], { waitUntil: "commit" })
  opened.push(await painted)
  pictured.push(await filled)
  // the rooms are fetched right after the content
  await page.waitForFunction(() =>
    performance.getEntriesByType("resource").some(({ name }) => /\/room-/.test(name)),
  )
  entered[tile].push(
    await page.evaluate(
      tile =>
        new Promise(done => {
          const start = performance.now()
          new MutationObserver(() =>
            requestAnimationFrame(() => setTimeout(() => done(Math.round(performance.now() - start)))),
          ).observe(document.getElementById("hub"), { attributes: true })
          document.getElementById(tile).click()
        }),
      tile,
    ),
  )
  await page.context().close()
}
const median = times => times.sort((a, b) => a - b)[times.length >> 1]
console.log(`\nOpening to a hub that answers, on a slow phone: ${median(opened)} ms`)
console.log(`To the last picture in sight there: ${median(pictured)} ms`)
for (const [tile, name] of Object.entries(LARGEST))
  console.log(`The first tap on ${name} there, once the content has come: ${median(entered[tile])} ms`)
await server.close()

// the parts by themselves, at full speed, in modules that can be called one by one
const dev = await createServer({ root, logLevel: "error", server: { port: 0, hmr: false } })
await dev.listen()
const tablet = () => chrome.newPage({ viewport: { width: 800, height: 1280 }, deviceScaleFactor: 3 })

/** For each device, the folders of src/ with the function of their figures.testing.ts that is run on it. */
const PARTS = [
  [
    tablet,
    {
      shell: "shellFigures",
      memory: "memoryFigures",
      "ld/globe": "globeFigures",
      su: "sumfestFigures",
      xv: "bookFigures",
      cr: "craftoryFigures",
      "xv/maker": "makerFigures",
      wr: "wardrobeFigures",
      sl: "placingFigures",
    },
  ],
  [phone, { sl: "drawingFigures", lv: "lasVegasFigures" }],
]
for (const [device, parts] of PARTS) {
  const page = await device()
  await page.goto(dev.resolvedUrls.local[0], { timeout: 0 })
  await page.waitForSelector("#hubTiles .tile .name:not(:empty)", { timeout: 0 })
  for (const part of Object.entries(parts)) {
    const figures = await page.evaluate(
      async ([folder, name]) => (await import(`/src/${folder}/figures.testing.ts`))[name](),
      part,
    )
    for (const [what, time] of Object.entries(figures)) console.log(`${what}: ${time}`)
  }
  await page.context().close()
}
await chrome.close()
await dev.close()
