/**
 * Draws the steps of lessons as a phone shows them, and names labels and words that don't fit:
 *
 *     node tools/lesson-sheet.mjs FILE[:ID,ID] ... [--lang sv,en,ru] [--pictures] [--out FOLDER]
 *
 * FILE is a name in src/ld/lessons. `--pictures` leaves out the steps that show tiles.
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
    pictures: { type: "boolean" },
    out: { type: "string", default: "test-results/lessons" },
  },
})
const PER_SHEET = 20

const STYLE = `
  html, body { height: auto; overflow: visible }
  body { display: grid; grid-template-columns: repeat(5, 336px); gap: 14px 12px; padding: 10px }
  .eq { text-align: center; font-size: 23px; font-weight: 900 }
  p { font-size: 15px; font-weight: 700 }`

/** Runs in the page: draws one sheet and tells what doesn't fit, or null when the steps are used up. */
async function drawSheet({ file, ids, language, pictures, from, to }) {
  const [{ S }, { readTable }, { loadEmoji, withDrawings }, { entered }, { ldMakeLesson }, { sceneElement }] =
    await Promise.all(
      [
        "shell/settings",
        "shell/content",
        "shell/emoji",
        "ld/enter",
        "ld/words",
        "ld/scenes",
        `ld/lessons/${file}`,
      ].map(name => import(`/src/${name}.ts`)),
    )
  S.ui = language
  const [store] = await Promise.all([
    readTable("ld")(true),
    loadEmoji(),
    document.fonts.load('700 14px "Nunito Variable"', "aя"),
  ])
  store()
  const steps = entered
    .filter(({ id }) => !ids || ids.includes(id))
    .flatMap(lesson =>
      ldMakeLesson(lesson, true).steps.map((step, i) => ({ ...step, name: `${lesson.id} ${i + 1}` })),
    )
    .filter(({ scene }) => !pictures || scene.k !== "tiles")
    .slice(from, to)
  if (!steps.length) return null
  document.body.replaceChildren()
  const faults = []
  for (const { name, say, scene, eq } of steps) {
    const card = document.body.appendChild(document.createElement("div"))
    card.innerHTML = `${name}<div class="ldstage"></div><div class="eq">${withDrawings(eq)}</div><p>${withDrawings(say)}</p>`
    card.firstElementChild.append(sceneElement(scene))
    for (const motion of card.getAnimations({ subtree: true })) {
      motion.pause()
      motion.currentTime = 700
    }
    const field = card.querySelector(".art")?.getBoundingClientRect()
    const labels = [...card.querySelectorAll(".art text")].map(text => {
      // a line's box is higher than its letters
      const { left, right, top, bottom, height } = text.getBoundingClientRect()
      return { text: text.textContent, left, right, top: top + 0.2 * height, bottom: bottom - 0.15 * height }
    })
    labels.forEach((a, i) => {
      if (a.left < field.left || a.right > field.right || a.top < field.top || a.bottom > field.bottom)
        faults.push(`${name}: "${a.text}" leaves the picture`)
      for (const b of labels.slice(0, i))
        if (a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom)
          faults.push(`${name}: "${a.text}" touches "${b.text}"`)
    })
    for (const { firstChild: words } of card.querySelectorAll(".tx"))
      for (const { 0: word, index } of words?.data?.matchAll(/\p{L}+/gu) ?? []) {
        const range = new Range()
        // the hyphen of an intended break is drawn on the line before, and counts as the next letter's
        range.setStart(words, words.data[index - 1] === "\u00AD" ? index + 1 : index)
        range.setEnd(words, index + word.length)
        if (range.getClientRects().length > 1) faults.push(`${name}: "${word}" breaks in its tile`)
      }
  }
  return faults
}

mkdirSync(values.out, { recursive: true })
const server = await createServer({
  root,
  logLevel: "error",
  optimizeDeps: { noDiscovery: true },
  server: { port: 0, hmr: false, watch: null },
})
await server.listen()
const chrome = await chromium.launch({ executablePath: browser() })
try {
  const page = await chrome.newPage({ viewport: { width: 1750, height: 300 } })
  const address = `${server.resolvedUrls.local[0]}sheet`
  const sheets = [
    "node_modules/@fontsource-variable/nunito/index.css",
    "src/shell/style.css",
    "src/ld/scenes.css",
  ]
  const body = `<!doctype html>${sheets.map(path => `<link rel="stylesheet" href="/${path}">`).join("")}<style>${STYLE}</style><body>`
  await page.route(address, route => route.fulfill({ contentType: "text/html", body }))
  for (const chosen of positionals) {
    const [path, ids] = chosen.split(":")
    const file = basename(path, ".ts")
    await page.goto(address)
    for (const language of values.lang.split(","))
      for (let n = 0; ; n++) {
        const range = { from: n * PER_SHEET, to: (n + 1) * PER_SHEET }
        const faults = await page.evaluate(drawSheet, {
          file,
          ids: ids?.split(","),
          language,
          pictures: values.pictures,
          ...range,
        })
        if (!faults) break
        const picture = join(values.out, `${file}-${language}-${n + 1}.png`)
        await page.screenshot({ path: picture, fullPage: true })
        console.log([picture, ...faults].join("\n  "))
      }
  }
} finally {
  await chrome.close()
  await server.close()
}
