/**
 * Makes the built-in books and the word pool in public/xv/:
 *
 *     node src/xv/books/make.mjs
 *
 * A book is a folder with its story and its pictures. Only missing files are made: delete what is to be made anew.
 * What is spoken here is a stand-in for a missing recording, in a plainer voice than the others have
 * (public/licences/voices.txt); any file may give way to a person's recording (Opus in Ogg). Both lists are written
 * from the files as they are. Files that they don't name are told at the end, and stay.
 *
 * Needs Chromium, ImageMagick and what tools/speak.mjs needs.
 */
import { existsSync, mkdirSync, readdirSync, statSync, writeFileSync } from "node:fs"
import { dirname, join } from "node:path"
import { chromium } from "@playwright/test"
import { runnerImport } from "vite"
import { browser } from "../../../tools/setup.mjs"
import { POOL } from "./pool.mjs"
import { EFFECTS, LEVELS } from "./sound/effects.mjs"
import { encode, lengthMs, ROOT, run } from "./sound/files.mjs"
import { MUSIC } from "./sound/music.mjs"
import { listen, sentencesOf, speak } from "./sound/speech.mjs"
import { level, RATE } from "./sound/synth.mjs"
import { typeset } from "./typeset.mjs"

const BOOKS = ["egg", "thread", "moon", "whale"]
const TRACKS = { sv: "Svenska", en: "English", ru: "Русский" }
const LANGUAGES = Object.keys(TRACKS)
const COVER_WIDTH = 420
const SPEAKERS = 4

const { xvTokenize, xvWordStem } = (await runnerImport(join(ROOT, "src/xv/model/words.ts"))).module

const named = new Set(["xv/index.json", "xv/pool.json"])
const onDisk = path => join(ROOT, "public", path)
const missing = path => named.add(path) && !existsSync(onDisk(path))
const soundAt = f => ({ f, ms: lengthMs(onDisk(f)) })
const table = async (keys, make) =>
  Object.fromEntries(await Promise.all([...new Set(keys)].map(async key => [key, await make(key)])))
const stemsOf = text => xvTokenize(text).map(token => xvWordStem(token[3]))

/** Speaks those of the [path, text] that are missing. */
async function record(language, texts) {
  const list = [...new Map(texts)].filter(([path]) => missing(path))
  const shares = Array.from({ length: SPEAKERS }, (_, k) => list.filter((_, i) => i % SPEAKERS === k))
  const job = ([path, text]) => ({ language, text, file: onDisk(path) })
  await Promise.all(shares.filter(share => share.length).map(share => speak(share.map(job))))
}

/** Books and pool share one recording of each word. */
async function wordsOf(language, text) {
  const path = stem => `xv/words/${language}/${stem}.ogg`
  await record(
    language,
    stemsOf(text).map(stem => [path(stem), stem]),
  )
  return table(stemsOf(text), stem => soundAt(path(stem)))
}

async function synthesised(path, make, peak) {
  if (missing(path)) {
    const from = `-f f32le -ar ${RATE} -ac 1 -i -`.split(" ")
    await encode([{ from, file: onDisk(path) }], 28, Buffer.from(level(make(), peak).buffer))
  }
  return soundAt(path)
}

/** A picture taken before the page had its full size ends in white. */
async function refuseBlankEdges(path) {
  for (const [side, strip] of Object.entries({ East: "1x0", South: "0x1" })) {
    const cut = ["-gravity", side, "-crop", `${strip}+0+0`, "+repage", "-format", "%[fx:minima]", "info:"]
    if (Number(await run("convert", [onDisk(path), ...cut])) < 0.99) continue
    throw new Error(`${path} has a blank edge. Delete it, and run this again.`)
  }
}

/** Where a thing is seen. The box of a turned shape, as the browser tells it, would cover its neighbours too. */
async function drawnBox(tab, thing, width, height) {
  await thing.evaluate(one => one.classList.add("alone"))
  const alone = await tab.screenshot({ omitBackground: true, scale: "css", timeout: 0 })
  await thing.evaluate(one => one.classList.remove("alone"))
  const area = "png:- -alpha extract -threshold 50% -format %@ info:".split(" ")
  const [w, h, x, y] = (await run("convert", area, alone)).toString().match(/\d+/g).map(Number)
  return [x / width, y / height, (x + w) / width, (y + h) / height].map(side => +side.toFixed(3))
}

/** Paints a page, and tells its shape and where the things are that sound when tapped. */
async function paint(tab, svg, path) {
  const [width, height] = /viewBox="0 0 (\d+) (\d+)"/.exec(svg).slice(1).map(Number)
  await tab.setViewportSize({ width, height })
  const others =
    "<style>svg:has(.alone) :not(.alone, .alone *, clipPath *) { visibility: hidden } .alone { visibility: visible }</style>"
  await tab.setContent(`${others}<body style="margin:0;overflow:hidden">${svg}`)
  if (missing(path)) {
    mkdirSync(dirname(onDisk(path)), { recursive: true })
    const options = "png:- -quality 80 -define webp:method=6 -define webp:use-sharp-yuv=1".split(" ")
    await run("convert", [...options, onDisk(path)], await tab.screenshot({ timeout: 0 }))
  }
  await refuseBlankEdges(path)
  const hotspots = []
  for (const thing of await tab.$$("[data-tap]"))
    hotspots.push({
      box: await drawnBox(tab, thing, width, height),
      effect: await thing.getAttribute("data-tap"),
    })
  return { img: path, ar: width / height, hotspots }
}

/** A page's recordings, and its effects: `cues` and `after` name them by the sentence that they follow. */
async function voicePage(book, id, page, media) {
  const [cues, word_cues] = [[], []]
  const moments = (page.megaphones ?? []).filter(megaphone => !megaphone.effect)
  const read = async track => {
    const path = name => `xv/${book}/${track}/${name}.ogg`
    await record(track, [
      [path(id), page[track]],
      ...moments.map(one => [path(`${id}_${one.id}`), one[track]]),
    ])
    for (const one of moments) media.moments[track][`${id}_${one.id}`] = soundAt(path(`${id}_${one.id}`))
    const sentences = sentencesOf(page[track])
    const { span, ends } = await listen(onDisk(path(id)), sentences.length)
    media.audio[track][id] = { ...soundAt(path(id)), span }
    return { track, sentences, ends }
  }
  for (const { track, sentences, ends } of await Promise.all(LANGUAGES.map(read))) {
    for (const [n, effect] of Object.entries(page.cues ?? {})) cues.push({ t: ends[n], effect, track })
    for (const [n, effect] of Object.entries(page.after ?? {})) {
      const i = xvTokenize(sentences.slice(0, Number(n) + 1).join(" ")).length - 1
      word_cues.push({ i, effect, after: true, wait: true, ts: { [track]: ends[n] }, track })
    }
  }
  return { cues, word_cues }
}

async function makeBook(tab, name) {
  const { story } = await import(`./${name}/story.mjs`)
  const { pictures } = await import(`./${name}/pictures.mjs`)
  const byTrack = () => table(LANGUAGES, () => ({}))
  const media = { audio: await byTrack(), moments: await byTrack(), words: {} }
  const pages = []
  for (const [i, page] of story.pages.entries()) {
    const id = `p${String(i + 1).padStart(2, "0")}`
    pages.push({
      id,
      text: typeset(page.sv),
      texts: { en: page.en, ru: typeset(page.ru) },
      ...(await paint(tab, pictures[i], `xv/${name}/${id}.webp`)),
      wide: page.wide,
      enter_fx: page.enter,
      end_fx: page.end,
      megaphones: page.megaphones?.map(({ id, at: [x, y], effect }) => ({ id, x, y, size: 0.12, effect })),
      ...(await voicePage(name, id, page, media)),
    })
  }
  const cover = `xv/${name}/cover.webp`
  if (missing(cover))
    await run("convert", [onDisk(pages[0].img), "-resize", `${COVER_WIDTH}`, "-quality", "82", onDisk(cover)])

  const word_effects = Object.fromEntries(
    Object.entries(story.words ?? {}).flatMap(([effect, words]) => words.map(word => [word, { effect }])),
  )
  const effects = [
    story.book.turn_sound,
    ...Object.keys(story.words ?? {}),
    ...pages.flatMap(page => [page.enter_fx, page.end_fx]),
    ...pages
      .flatMap(page => [page.hotspots, page.cues, page.word_cues, page.megaphones].flat())
      .map(one => one?.effect),
  ].filter(Boolean)
  media.effects = await table(effects, one => synthesised(`xv/effects/${one}.ogg`, EFFECTS[one], 0.6))
  const music = await synthesised(`xv/music/${story.music}.ogg`, MUSIC[story.music], 0.22)
  media.music = await table(LANGUAGES, () => music)
  for (const track of LANGUAGES)
    media.words[track] = await wordsOf(track, story.pages.map(page => page[track]).join(" "))
  return {
    xvel: 1,
    id: `playnook-${name}`,
    title: story.pages[0].sv,
    language: "sv",
    tracks: LANGUAGES.map(id => ({ id, name: TRACKS[id], lang: id })),
    ...story.book,
    effect_levels: await table(effects, one => LEVELS[one]),
    word_effects,
    cover,
    pages,
    media,
  }
}

const withoutEmptyLists = (_, value) => (Array.isArray(value) && !value.length ? undefined : value)
const write = (path, value) => writeFileSync(onDisk(path), `${JSON.stringify(value, withoutEmptyLists)}\n`)

const painter = await chromium.launch({ executablePath: await browser() })
try {
  const tab = await painter.newPage({ deviceScaleFactor: 1.2 })
  const books = []
  for (const name of BOOKS) books.push(await makeBook(tab, name))
  write("xv/index.json", { books })
} finally {
  await painter.close()
}
write(
  "xv/pool.json",
  await table(LANGUAGES, async one => ({ plain: await wordsOf(one, POOL[one].join(" ")) })),
)
const unnamed = readdirSync(onDisk("xv"), { recursive: true })
  .map(name => `xv/${name.replaceAll("\\", "/").normalize("NFC")}`)
  .filter(path => !named.has(path) && statSync(onDisk(path)).isFile())
if (unnamed.length) console.log(`The lists don't name these files in public/:\n${unnamed.join("\n")}`)
