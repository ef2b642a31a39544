/** node tools/suits-font.mjs [FILE]: writes src/shell/suits.otf from the outlines below, our own drawings. */
import { writeFileSync } from "node:fs"

const WIDTH = 800
const ASCENT = 800
const DESCENT = 200

/** By rising code. Steps as in a picture's path (m, l, c), but with y upwards, 1000 to the font size. */
const SHAPES = {
  "▲": "m400 640 l310 -580 -620 0",
  "▼": "m400 60 l-310 580 620 0",
  "★": "m400 715 l91 -244 261 -11 -204 -163 70 -251 -218 144 -218 -144 70 251 -204 163 261 11",
  "♠": `m400 700 c44 -118 333 -266 333 -444 c0 -96 -74 -162 -163 -162 c-59 0 -111 29 -137 74
    c8 -67 41 -119 93 -156 l-252 0 c52 37 85 89 93 156 c-26 -45 -78 -74 -137 -74 c-89 0 -163 66 -163 162
    c0 178 289 326 333 444`,
  "♣": `m400 708 ${disc(163)} m-178 -274 ${disc(163)} m356 0 ${disc(163)}
    m-178 74 l118 -207 -81 -30 c-7 -133 37 -214 89 -259 l-252 0 c52 45 96 126 89 259 l-81 30`,
  "♥": `m400 34 c-30 45 -326 267 -326 467 c0 111 82 185 178 185 c67 0 118 -37 148 -97
    c30 60 81 97 148 97 c96 0 178 -74 178 -185 c0 -200 -296 -422 -326 -467`,
  "♦": `m400 715 c59 -118 148 -244 266 -355 c-118 -111 -207 -237 -266 -355
    c-59 118 -148 244 -266 355 c118 111 207 237 266 355`,
}

/** Clockwise from its top. */
function disc(r) {
  const k = Math.round(r * 0.552)
  return `c${k} 0 ${r} ${k - r} ${r} ${-r} c0 ${-k} ${k - r} ${-r} ${-r} ${-r}
    c${-k} 0 ${-r} ${r - k} ${-r} ${r} c0 ${k} ${r - k} ${r} ${r} ${r}`
}

const words = (...values) => values.flatMap(value => [(value >> 8) & 255, value & 255])
const long = value => words(value >>> 16, value)
const ascii = text => [...Buffer.from(text, "latin1")]
const zeros = count => Array(count).fill(0)

// The outlines, in the compact font format
const operands = (...values) => values.flatMap(value => [28, ...words(value)])

function charString(path) {
  const steps = [...path.matchAll(/([mlc])([^mlc]+)/g)].flatMap(([, kind, text], i) => {
    const n = text.trim().split(/\s+/).map(Number)
    if (kind === "m") return [...operands(...(i === 0 ? [WIDTH] : []), ...n), 21]
    if (kind === "l") return [...operands(...n), 5]
    return [...operands(n[0], n[1], n[2] - n[0], n[3] - n[1], n[4] - n[2], n[5] - n[3]), 8]
  })
  return [...steps, 14]
}

function index(items) {
  let end = 1
  return [...words(items.length), 2, ...words(1, ...items.map(item => (end += item.length))), ...items.flat()]
}

function outlines() {
  const glyphs = index([[...operands(WIDTH), 14], ...Object.values(SHAPES).map(charString)])
  const noHints = [...operands(0), 20]
  const standardNames = [...operands(0), 15]
  const head = start => [
    ...[1, 0, 4, 2],
    ...index([ascii("Suits")]),
    ...index([
      [...standardNames, ...operands(start), 17, ...operands(noHints.length, start + glyphs.length), 18],
    ]),
    ...words(0, 0),
  ]
  return [...head(head(0).length), ...glyphs, ...noHints]
}

// The tables that a browser insists on
const codes = Object.keys(SHAPES).map(sign => sign.codePointAt(0))
const count = codes.length + 1

/** What tells a reader how to search a sorted list of n entries. */
function search(n, size) {
  const level = Math.floor(Math.log2(n))
  return [size << level, level, n * size - (size << level)]
}

function characterMap() {
  const ends = [...codes, 0xffff]
  const deltas = [...codes.map((code, i) => i + 1 - code), 1]
  const body = words(0, 2 * count, ...search(count, 2), ...ends, 0, ...ends, ...deltas, ...zeros(count))
  return [...words(0, 1, 3, 1), ...long(12), ...words(4, body.length + 4), ...body]
}

function names() {
  const ids = [1, 4, 6]
  const text = words(...ascii("Suits"))
  const records = ids.flatMap(id => words(3, 1, 0x409, id, text.length, 0))
  return [...words(0, ids.length, 6 + records.length), ...records, ...text]
}

const TABLES = {
  "CFF ": outlines(),
  "OS/2": [
    ...words(3, WIDTH, 500, 5, 0, 650, 699, 0, 140, 650, 699, 0, 479, 49, 258, 0),
    ...zeros(26),
    ...ascii("NONE"),
    ...words(
      0x40,
      codes[0],
      codes.at(-1),
      ASCENT,
      -DESCENT,
      0,
      ASCENT,
      DESCENT,
      0,
      1,
      0,
      0,
      400,
      715,
      0,
      32,
      0,
    ),
  ],
  cmap: characterMap(),
  head: words(1, 0, 1, 0, 0, 0, 0x5f0f, 0x3cf5, 3, 1000, ...zeros(8), 0, 0, WIDTH, ASCENT, 0, 3, 2, 0, 0),
  hhea: words(1, 0, ASCENT, -DESCENT, 0, WIDTH, 0, 0, WIDTH, 1, ...zeros(7), count),
  hmtx: zeros(count).flatMap(() => words(WIDTH, 0)),
  maxp: words(0, 0x5000, count),
  name: names(),
  post: words(3, ...zeros(15)),
}

function checksum(bytes) {
  return bytes.reduce((sum, byte, i) => (sum + byte * 256 ** (3 - (i % 4))) % 2 ** 32, 0)
}

const tables = Object.entries(TABLES)
const font = [...ascii("OTTO"), ...words(tables.length, ...search(tables.length, 16))]
const body = []
const places = {}
for (const [tag, bytes] of tables) {
  places[tag] = 12 + 16 * tables.length + body.length
  font.push(...ascii(tag), ...long(checksum(bytes)), ...long(places[tag]), ...long(bytes.length))
  body.push(...bytes, ...zeros(-bytes.length & 3))
}
font.push(...body)
font.splice(places.head + 8, 4, ...long(0xb1b0afba - checksum(font)))

writeFileSync(process.argv[2] ?? new URL("../src/shell/suits.otf", import.meta.url), Buffer.from(font))
