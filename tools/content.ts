/** The files that are made rather than kept: the manifest, the packs, the edition and the language tables. */
import { readdirSync, readFileSync, statSync } from "node:fs"
import { join, relative, sep } from "node:path"
import type { Plugin } from "vite"
import type { Language } from "../src/kit/texts.ts"
import { drawingSvg } from "./drawings.ts"
import { emojiDrawings } from "./emoji.ts"
import { cardPacks } from "./packs.ts"

const LANGUAGES: Language[] = ["sv", "en", "ru"]

type Entry = Record<Language, string>

export interface TextFile {
  path: string
  /** The language table it belongs to: its activity's, or the one its own name tells (texts.ui.json). */
  table: string
  text: string
}

const root = join(import.meta.dirname, "..")

function files(folder: string): string[] {
  try {
    return readdirSync(join(root, folder), { recursive: true, encoding: "utf8" })
      .map(name => join(folder, name).split(sep).join("/").normalize("NFC"))
      .filter(path => statSync(join(root, path)).isFile())
      .sort()
  } catch {
    return []
  }
}

/** Every text source of the app. */
export function textFiles(): TextFile[] {
  return files("src").flatMap(path => {
    const name = /^src\/(\w+)\/(?:.*\/)?texts(?:\.(\w+))?\.json$/.exec(path)
    return name ? [{ path, table: name[2] ?? name[1], text: readFileSync(join(root, path), "utf8") }] : []
  })
}

/** The language tables as the page reads them: by table, language and key. */
function languageTables(): Map<string, Record<Language, Record<string, string>>> {
  const tables = new Map<string, Record<Language, Record<string, string>>>()
  for (const { table, text } of textFiles()) {
    const joined = tables.get(table) ?? { sv: {}, en: {}, ru: {} }
    tables.set(table, joined)
    const entries = JSON.parse(text) as Record<string, Entry>
    for (const key of Object.keys(entries)) for (const one of LANGUAGES) joined[one][key] = entries[key][one]
  }
  return tables
}

function manifest(packs: string[]) {
  const shipped = files("public/packs").map(path => relative("public", path))
  const recordings = (language: string) =>
    files(`public/sounds/${language}`).map(path => path.slice(path.lastIndexOf("/") + 1))
  return {
    packs: [...packs, ...shipped],
    sounds: { sv: recordings("sv"), ru: recordings("ru"), en: recordings("en") },
  }
}

/** Path -> maker of every made file: the server makes only the one that it is asked for. */
function madeFiles(edition: string): Map<string, () => unknown> {
  const made = new Map<string, () => unknown>()
  const packs = cardPacks()
  for (const { path, json } of packs) made.set(path, () => json)
  made.set("manifest.json", () => manifest(packs.map(pack => pack.path)))
  made.set("variant.json", () => ({ variant: edition }))
  made.set("emoji.json", emojiDrawings)
  for (const [table, texts] of languageTables()) made.set(`lang/${table}.json`, () => texts)
  return made
}

/** A drawing for the page. Its inner ids are made its own, so that many can stand side by side. */
const drawingMarkup = (name: string): string =>
  drawingSvg(name)
    .replace(/(id="|url\(#|href="#)/g, `$1${name}-`)
    .replace("<svg ", '<svg class="pic" aria-hidden="true" ')

export function content(edition = "all"): Plugin {
  return {
    name: "playnook-content",
    configureServer(server) {
      server.middlewares.use((request, response, next) => {
        const path = decodeURIComponent((request.url ?? "").split("?")[0]).replace(/^\//, "")
        if (!path.endsWith(".json")) return next()
        const make = madeFiles(edition).get(path)
        if (!make) return next()
        response.setHeader("Content-Type", "application/json")
        response.end(JSON.stringify(make()))
      })
    },
    generateBundle() {
      for (const [fileName, make] of madeFiles(edition))
        this.emitFile({ type: "asset", fileName, source: JSON.stringify(make()) })
    },
    resolveId: id => (id.startsWith("drawing:") ? `\0${id}` : undefined),
    load: id =>
      id.startsWith("\0drawing:")
        ? `export default ${JSON.stringify(drawingMarkup(id.slice("\0drawing:".length)))}`
        : undefined,
  }
}
