/** The drawings of all emoji in the folders of the activities that need them, for "emoji.json". */
import { readdirSync, readFileSync } from "node:fs"
import { createRequire } from "node:module"
import { join } from "node:path"
import { EMOJI, emojiKey } from "../src/kit/emoji.ts"
import { drawingSvg } from "./drawings.ts"
import { allDoors, doorField } from "./scope.mjs"

/** What the set of drawings lacks, drawn to match it. */
const OWN: Record<string, string> = {
  "👉": drawingSvg("backhand-index-pointing-left")
    .replace(">", '><g transform="matrix(-1 0 0 1 32 0)">')
    .replace("</svg>", "</g></svg>"),
  "🇸🇪": flag(
    `<path fill="#1b6fb5" d="M1 6h30v20H1z"/><path fill="#ffcd2e" d="M9.5 6h4v8H31v4H13.5v8h-4v-8H1v-4h8.5z"/>`,
  ),
  "🇬🇧": flag(
    `<path fill="#26408f" d="M1 6h30v20H1z"/><path stroke="#f4f4f4" stroke-width="4" d="m1 6 30 20M31 6 1 26"/>` +
      `<path stroke="#d8313f" stroke-width="1.5" d="m1 6 30 20M31 6 1 26"/>` +
      `<path stroke="#f4f4f4" stroke-width="6.6" d="M16 6v20M1 16h30"/><path stroke="#d8313f" stroke-width="4" d="M16 6v20M1 16h30"/>`,
  ),
}

function flag(field: string): string {
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 32 32"><clipPath id="flag">` +
    `<rect x="1" y="6" width="30" height="20" rx="2.5"/></clipPath><g clip-path="url(#flag)">${field}</g></svg>`
  )
}

function emojiOf(folder: string): string[] {
  try {
    return readdirSync(folder, { recursive: true, encoding: "utf8" })
      .filter(name => /\.(ts|txt|json|svg)$/.test(name) && !name.includes(".test."))
      .flatMap(name => readFileSync(join(folder, name), "utf8").match(EMOJI) ?? [])
  } catch {
    return []
  }
}

/** Emoji -> drawing. Inner ids end in "~", which the page replaces to make each copy's its own. */
export function emojiDrawings(): Record<string, string> {
  const names = createRequire(import.meta.url)("@iconify-json/fluent-emoji-flat/chars.json") as Record<
    string,
    string
  >
  const drawings: Record<string, string> = {}
  const folders = allDoors().filter(code => doorField(code, "needs").includes("emoji"))
  for (const emoji of new Set(folders.flatMap(code => emojiOf(`src/${code}`)).map(emojiKey))) {
    const code = [...emoji].map(sign => sign.codePointAt(0)!.toString(16).padStart(4, "0")).join("-")
    const drawn = OWN[emoji] ?? (names[code] && drawingSvg(names[code]))
    if (drawn)
      drawings[emoji] = drawn
        .replace(/(id="[^"]*|url\(#[^)]*|href="#[^"]*)/g, "$1~")
        .replace("<svg ", '<svg class="emo" aria-hidden="true" ')
  }
  return drawings
}
