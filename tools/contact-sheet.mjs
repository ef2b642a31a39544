/**
 * Draws every picture card at 44, 120 and 220 pixels, just as the page does, so that somebody can look at them:
 *
 *     node tools/contact-sheet.mjs [folder for the pictures]
 */
import { mkdirSync } from "node:fs"
import { join } from "node:path"
import { chromium } from "@playwright/test"
import { createServer, runnerImport } from "vite"
import { browser } from "./setup.mjs"

const folder = process.argv[2] ?? "test-results/cards"
mkdirSync(folder, { recursive: true })

const { module } = await runnerImport("./tools/packs.ts", { configFile: false })
const server = await createServer({
  configFile: false,
  appType: "custom",
  logLevel: "error",
  optimizeDeps: { noDiscovery: true },
  server: { port: 0 },
})
await server.listen()
const chrome = await chromium.launch({ executablePath: await browser() })
const page = await chrome.newPage({ viewport: { width: 1240, height: 800 } })
const address = `${server.resolvedUrls.local[0]}sheet`
await page.route(address, route => route.fulfill({ contentType: "text/html", body: "<!doctype html><body>" }))
await page.goto(address)

for (const { path, json } of module.cardPacks()) {
  await page.evaluate(async cards => {
    const { pictureCanvas } = await import("/src/shell/prims.ts")
    document.body.style.cssText =
      "margin:8px;display:flex;flex-wrap:wrap;gap:8px;font:15px sans-serif;background:#fff8ec"
    document.body.replaceChildren(
      ...Object.entries(cards).map(([key, { word, prims }]) => {
        const box = document.createElement("div")
        box.style.cssText = "width:396px;text-align:center;background:white;border-radius:12px;padding:4px 0"
        box.append(...[44, 120, 220].map(size => pictureCanvas(prims, size, size)))
        box.append(document.createElement("br"), `${key}: ${Object.values(word).join(" · ")}`)
        return box
      }),
    )
  }, json.cards)
  const name = path.replace(/^.*\/|\.json$/g, "")
  await page.screenshot({ path: join(folder, `${name}.png`), fullPage: true })
}
await chrome.close()
await server.close()
console.log(`Look at the pictures in ${folder}`)
