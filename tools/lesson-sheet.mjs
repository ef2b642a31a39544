/**
 * Draws the steps of lessons as a screen shows them, and names labels and words that don't fit:
 *
 *     node tools/lesson-sheet.mjs FILE[:ID,ID] ... [--lang sv,en,ru] [--size 360x640,800x1280] [--pictures] [--out FOLDER]
 *
 * FILE is a name in src/ld/lessons, or "all". `--pictures` leaves out the steps that show tiles.
 */
import { mkdirSync } from "node:fs"
import { basename, join } from "node:path"
import { parseArgs } from "node:util"
import { chromium } from "@playwright/test"
import { createServer } from "vite"
import { browser, root } from "./setup.mjs"

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    lang: { type: "string", default: "sv,en,ru" },
    size: { type: "string", default: "360x640" },
    pictures: { type: "boolean" },
    out: { type: "string", default: "test-results/lessons" },
  },
})

/** Runs in the page: plays the lessons, and gives each step's column as markup with what doesn't fit in it. */
async function playSteps({ file, ids, pictures }) {
  const load = name => import(`/src/ld/${name}.ts`)
  const [{ LD_LESSONS }, { entered }, { ldBegin, ldShow }, { LD }] = await Promise.all(
    ["registry", "enter", "player", "state"].map(load),
  )
  let lessons = LD_LESSONS
  if (file !== "all") {
    const source = await (await fetch(`/src/ld/lessons/${file}.ts?raw`)).text()
    lessons = entered.filter(({ id }) => source.includes(`\\"${id}\\"`))
  }
  const column = document.getElementById("ldColumn")
  const [{ parentElement: screen }, stage] = [column, document.getElementById("ldStage")]

  function faults() {
    const found = []
    if (column.scrollHeight > column.clientHeight + 1) found.push("the column scrolls")
    const board = stage.getBoundingClientRect()
    for (const tile of stage.querySelectorAll(".ldtile, .ldit, .ldslot, .ldplate")) {
      const { left, right, top, bottom } = tile.getBoundingClientRect()
      if (left < board.left || right > board.right || top < board.top || bottom > board.bottom)
        found.push(`"${tile.textContent.trim()}" leaves the board`)
    }
    const picture = stage.querySelector(".art, .blocks")?.getBoundingClientRect()
    const labels = [...stage.querySelectorAll(":is(.art, .blocks) text")].map(text => {
      // a line's box is higher than its letters
      const { left, right, top, bottom, height } = text.getBoundingClientRect()
      return { text: text.textContent, left, right, top: top + 0.2 * height, bottom: bottom - 0.15 * height }
    })
    labels.forEach((a, i) => {
      if (
        a.left < picture.left ||
        a.right > picture.right ||
        a.top < picture.top ||
        a.bottom > picture.bottom
      )
        found.push(`"${a.text}" leaves the picture`)
      for (const b of labels.slice(0, i))
        if (a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom)
          found.push(`"${a.text}" touches "${b.text}"`)
    })
    for (const { firstChild: words } of stage.querySelectorAll(".tx"))
      for (const { 0: word, index } of words?.data?.matchAll(/\p{L}+[:;,.!?]*/gu) ?? []) {
        const range = new Range()
        // the hyphen of an intended break is drawn on the line before, and counts as the next letter's
        range.setStart(words, words.data[index - 1] === "\u00AD" ? index + 1 : index)
        range.setEnd(words, index + word.length)
        if (range.getClientRects().length > 1) found.push(`"${word}" breaks in its tile`)
      }
    return found
  }

  const steps = []
  for (const lesson of lessons.filter(({ id }) => !ids || ids.includes(id))) {
    ldBegin(lesson, true)
    LD.steps.forEach(({ scene }, i) => {
      if (pictures && scene.k === "tiles") return
      ldShow(i)
      const name = `${lesson.id} ${i + 1}`
      steps.push({ name, markup: column.outerHTML, faults: faults().map(fault => `${name}: ${fault}`) })
    })
  }
  const { width, height } = column.getBoundingClientRect()
  return {
    steps,
    width,
    height,
    words: getComputedStyle(document.getElementById("ldCap")).width,
    head: [...document.querySelectorAll("style")].map(style => style.outerHTML).join(""),
    classes: document.body.className,
    screen: screen.className,
  }
}

/** Runs in the sheet: stops every motion where it shows most. */
function freeze() {
  for (const motion of document.getAnimations()) {
    motion.pause()
    motion.currentTime = 700
  }
}

mkdirSync(values.out, { recursive: true })
process.env.PLAYNOOK_ONLY = "ld"
const server = await createServer({
  root,
  logLevel: "error",
  optimizeDeps: { noDiscovery: true },
  server: { port: 0, hmr: false, watch: null },
})
await server.listen()
const chrome = await chromium.launch({ executablePath: await browser() })
const address = server.resolvedUrls.local[0]
try {
  for (const size of values.size.split(","))
    for (const language of values.lang.split(",")) {
      const [width, height] = size.split("x").map(Number)
      const context = await chrome.newContext({ viewport: { width, height } })
      const page = await context.newPage()
      await page.addInitScript(
        settings => localStorage.setItem("pn_memory_settings", settings),
        JSON.stringify({ ui: language, sfx: false, ld: { talk: false } }),
      )
      await page.goto(address)
      await page.locator("#tileLd").click()
      await page.locator("#ldhome").waitFor()
      await page.evaluate(() => document.fonts.load('700 14px "Nunito Variable"', "aя"))

      // a wide sheet for a wide screen, or its styles would change
      const wide = width > height
      const [columns, rows] = wide ? [4, 5] : [8, 3]
      const sheet = await context.newPage()
      await sheet.route(`${address}sheet`, route => route.fulfill({ contentType: "text/html", body: "" }))
      await sheet.goto(`${address}sheet`)
      for (const chosen of positionals) {
        const [path, ids] = chosen.split(":")
        const file = basename(path, ".ts")
        const played = await page.evaluate(playSteps, {
          file,
          ids: ids?.split(","),
          pictures: values.pictures,
        })
        const box = {
          width: Math.ceil(columns * (played.width + 10)),
          height: Math.ceil(rows * (played.height + 30)),
        }
        await sheet.setViewportSize({
          width: box.width,
          height: wide ? Math.min(box.height, box.width - 1) : Math.max(box.height, box.width + 1),
        })
        for (let n = 0; n * columns * rows < played.steps.length; n++) {
          const steps = played.steps.slice(n * columns * rows, (n + 1) * columns * rows)
          const cards = steps.map(
            ({ name, markup }) =>
              `<div><b>${name}</b><div id="ldlesson" style="--words:${played.words};width:${played.width}px;height:${played.height}px;display:flex;flex-direction:column">${markup}</div></div>`,
          )
          await sheet.setContent(
            `<!doctype html><base href="${address}">${played.head}<style>html,body{height:auto;overflow:visible}</style>
            <body class="${played.classes}"><div id="sheet" style="display:flex;flex-wrap:wrap;gap:4px 10px;width:${box.width}px">${cards.join("")}</div>`,
          )
          await sheet.evaluate(freeze)
          const picture = join(values.out, `${file}-${language}-${size}-${n + 1}.png`)
          await sheet.locator("#sheet").screenshot({ path: picture })
          console.log([picture, ...steps.flatMap(({ faults }) => faults)].join("\n  "))
        }
      }
      await context.close()
    }
} finally {
  await chrome.close()
  await server.close()
}
