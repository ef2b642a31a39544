/** npm run bench [-- --page]: the figures of the heavy things, to compare changes by; --page leaves out the engines. */
import { mkdtempSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { browser, buildPage, installPackages, root, run, tool } from "./setup.mjs"

installPackages()
const executablePath = browser()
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

const opened = []
const entered = []
for (let i = 0; i < 5; i++) {
  const page = await phone()
  // timed by the page itself: looking in from outside would take of the slowed processor's time
  const painted = new Promise(done => page.once("console", message => done(Number(message.text()))))
  await page.addInitScript(() => {
    new MutationObserver((_, observer) => {
      if (!document.querySelector("#hubTiles .name:not(:empty)")) return
      observer.disconnect()
      requestAnimationFrame(() => setTimeout(() => console.log(Math.round(performance.now()))))
    }).observe(document, { childList: true, subtree: true })
  })
  await page.goto(server.resolvedUrls.local[0], { waitUntil: "commit" })
  opened.push(await painted)
  await page.waitForSelector("#tileMemory canvas")
  entered.push(
    await page.evaluate(
      () =>
        new Promise(done => {
          const start = performance.now()
          new MutationObserver(() =>
            requestAnimationFrame(() => setTimeout(() => done(Math.round(performance.now() - start)))),
          ).observe(document.getElementById("hub"), { attributes: true })
          document.getElementById("tileAz").click()
        }),
    ),
  )
  await page.context().close()
}
console.log(`\nOpening to a hub that answers, on a slow phone: ${opened.sort((a, b) => a - b)[2]} ms`)
console.log(`The first tap on Azul there, once the content has come: ${entered.sort((a, b) => a - b)[2]} ms`)
await server.close()

// the parts by themselves, at full speed, in modules that can be called one by one
const dev = await createServer({ root, logLevel: "error", server: { port: 0, hmr: false } })
await dev.listen()
const context = await chrome.newContext({ viewport: { width: 800, height: 1280 }, deviceScaleFactor: 3 })
const page = await context.newPage()
await page.goto(dev.resolvedUrls.local[0])
await page.waitForSelector("#hubTiles .tile .name:not(:empty)")
const figures = await page.evaluate(async () => {
  const { renderHub } = await import("/src/shell/hub.ts")
  const { S, saveSettings } = await import("/src/shell/settings.ts")
  const { go } = await import("/src/shell/screens.ts")
  await (await import("/src/shell/rooms.ts")).openRoom("memory")
  const { startGame } = await import("/src/memory/game.ts")
  const median = work => {
    const times = Array.from({ length: 15 }, () => {
      const start = performance.now()
      work()
      return performance.now() - start
    })
    return `${times.sort((a, b) => a - b)[7].toFixed(1)} ms`
  }
  const hub = median(renderHub)
  S.bench = { pictures: "x".repeat(1_000_000), saves: 0 }
  // a browser skips the write of an unchanged text
  const saved = median(() => {
    S.bench.saves++
    saveSettings()
  })
  delete S.bench
  go("game")
  const spec = { mode: "pic", lang: "sv", theme: "*", pairs: 12, numMax: 20, numSet: "dots" }
  return {
    "Drawing the hub": hub,
    "Saving a settings record of 1 MB": saved,
    "Dealing 24 memory cards": median(() => startGame(spec, () => {})),
    ...(await import("/src/ld/globe/figures.testing.ts")).globeFigures(median),
  }
})
Object.assign(
  figures,
  await page.evaluate(async () => (await import("/src/su/figures.testing.ts")).sumfestFigures()),
)
Object.assign(
  figures,
  await page.evaluate(async () => (await import("/src/xv/figures.testing.ts")).bookFigures()),
)
Object.assign(
  figures,
  await page.evaluate(async () => (await import("/src/cr/figures.testing.ts")).craftoryFigures()),
)
Object.assign(
  figures,
  await page.evaluate(async () => (await import("/src/xv/maker/figures.testing.ts")).makerFigures()),
)
Object.assign(
  figures,
  await page.evaluate(async () => (await import("/src/wr/figures.testing.ts")).wardrobeFigures()),
)
Object.assign(
  figures,
  await page.evaluate(async () => (await import("/src/sl/figures.testing.ts")).placingFigures()),
)
const slow = await phone()
await slow.goto(dev.resolvedUrls.local[0], { timeout: 0 })
await slow.waitForSelector("#hubTiles .tile .name:not(:empty)", { timeout: 0 })
Object.assign(
  figures,
  await slow.evaluate(async () => (await import("/src/sl/figures.testing.ts")).drawingFigures()),
)
for (const [what, time] of Object.entries(figures)) console.log(`${what}: ${time}`)
await chrome.close()
await dev.close()
