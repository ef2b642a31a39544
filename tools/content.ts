/** The files that are made rather than kept: the manifest, the packs, the edition and the language tables. */
import { existsSync, readdirSync, readFileSync, statSync } from "node:fs"
import { join, sep } from "node:path"
import { type Plugin, runnerImport } from "vite"
import type { Language } from "../src/kit/texts.ts"
import { drawingSvg } from "./drawings.ts"
import { hasDoor, ships } from "./editions.ts"
import { emojiDrawings } from "./emoji.ts"
import { cardPacks } from "./packs.ts"
import { doorsFor, SHARED } from "./scope.mjs"

const LANGUAGES: Language[] = ["sv", "en", "ru"]

type Entry = Record<Language, string>

export interface TextFile {
  path: string
  /** The language table it belongs to: its activity's, or the one its own name tells (texts.ui.json). */
  table: string
  text: string
}

const root = join(import.meta.dirname, "..")

export function files(folder: string): string[] {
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

/** Does a fault in that file end the run? Not in the server, nor in a folder that isn't being checked. */
type Strict = (path: string) => boolean

export const inScope = (only: string | undefined, path: string): boolean =>
  !only ||
  path.startsWith(`src/${only}/`) ||
  SHARED.some(folder => path.startsWith(`src/${folder}/`)) ||
  path.replace(/\/[^/]*$/, "") === `src/${only.split("/")[0]}`

function failed(path: string, error: unknown, strict: Strict): void {
  if (strict(path)) throw new Error(`${path}: ${error}`, { cause: error })
  console.warn(`${path} is left out: ${error}`)
}

/** The language tables as the page reads them: by table, language and key. */
export function languageTables(strict: Strict): Map<string, Record<Language, Record<string, string>>> {
  const tables = new Map<string, Record<Language, Record<string, string>>>()
  for (const { path, table, text } of textFiles()) {
    const joined = tables.get(table) ?? { sv: {}, en: {}, ru: {} }
    tables.set(table, joined)
    try {
      const entries = JSON.parse(text) as Record<string, Entry>
      for (const key of Object.keys(entries))
        for (const one of LANGUAGES) joined[one][key] = entries[key][one]
    } catch (error) {
      failed(path, error, strict)
    }
  }
  return tables
}

/** A dash between words stays with the word before it, and never begins a line. In English it may be a minus. */
const tied = (texts: Record<string, string | undefined>) =>
  Object.fromEntries(
    Object.entries(texts).map(([key, text]) => [key, text?.replace(/(?<=\S) (?=[–—] )/g, "\u00a0")]),
  )

/** Does this build hold that content? */
type Ships = (path: string) => boolean

type Makers = Record<string, () => unknown>

/** What the activities make from sources in their own folders: the `made` of each made.ts. */
interface Made {
  made?: Makers
  /** The drawing data of its tile, which the hub shows before any content has come. */
  tile?(): unknown
}

const madeBy = async (code: string): Promise<Made> => {
  const { module } = await runnerImport<Made>(join(root, `src/${code}/made.ts`), { root, logLevel: "error" })
  return module
}

async function activitiesMakers(edition: string, only: string | undefined, strict: Strict): Promise<Makers> {
  const makers: Makers = {}
  for (const code of doorsFor(only)) {
    const path = `src/${code}/made.ts`
    if (!hasDoor(edition, code) || !existsSync(join(root, path))) continue
    try {
      Object.assign(makers, (await madeBy(code)).made)
    } catch (error) {
      failed(path, error, strict)
    }
  }
  return makers
}

function manifest(here: Ships, packs: string[]) {
  const shipped = (folder: string) =>
    here(folder) ? files(`public/${folder}`).map(path => path.slice("public/".length)) : []
  const recordings = (language: string) =>
    shipped(`sounds/${language}`).map(path => path.slice(path.lastIndexOf("/") + 1))
  return {
    packs: [...packs, ...shipped("packs")],
    sounds: { sv: recordings("sv"), ru: recordings("ru"), en: recordings("en") },
  }
}

/** Path -> maker of every made file: the server makes only the one that it is asked for. */
function madeFiles(edition: string, here: Ships, makers: Makers, strict: Strict): Map<string, () => unknown> {
  const made = new Map(Object.entries(makers))
  const others = [...made.keys()].filter(path => path.startsWith("packs/"))
  const cards = here("packs") ? cardPacks() : []
  for (const { path, json } of cards) made.set(path, () => json)
  const builtIn = (path: string) => path.startsWith("packs/00_")
  const packs = [
    ...others.filter(builtIn),
    ...cards.map(pack => pack.path),
    ...others.filter(path => !builtIn(path)),
  ]
  made.set("manifest.json", () => manifest(here, packs))
  made.set("variant.json", () => ({ variant: edition }))
  made.set("emoji.json", emojiDrawings)
  const texts = textFiles().filter(({ path }) => here(`lang/${path.split("/")[1]}`))
  for (const [table, { sv, en, ru }] of languageTables(strict))
    if (texts.some(one => one.table === table))
      made.set(`lang/${table}.json`, () => ({ sv: tied(sv), en, ru: tied(ru) }))
  return new Map([...made].filter(([path]) => here(path)))
}

/** A drawing for the page. Its inner ids are made its own, so that many can stand side by side. */
const drawingMarkup = (name: string): string =>
  drawingSvg(name)
    .replace(/(id="|url\(#|href="#)/g, `$1${name}-`)
    .replace("<svg ", '<svg class="pic" aria-hidden="true" ')

export function content(edition: string, only?: string): Plugin {
  const here: Ships = path => ships(edition, path, only)
  return {
    name: "playnook-content",
    configureServer(server) {
      const lenient = () => false
      let files: Promise<Map<string, () => unknown>> | undefined
      server.watcher.on("all", () => (files = undefined))
      server.middlewares.use(async (request, response, next) => {
        try {
          const path = decodeURIComponent((request.url ?? "").split("?")[0]).replace(/^\//, "")
          if (!path.endsWith(".json")) return next()
          files ??= activitiesMakers(edition, only, lenient).then(makers =>
            madeFiles(edition, here, makers, lenient),
          )
          const make = (await files).get(path)
          if (!make) return next()
          const text = JSON.stringify(await make())
          response.setHeader("Content-Type", "application/json")
          response.end(text)
        } catch (error) {
          next(error)
        }
      })
    },
    async generateBundle() {
      const strict: Strict = path => inScope(only, path)
      for (const [fileName, make] of madeFiles(
        edition,
        here,
        await activitiesMakers(edition, only, strict),
        strict,
      ))
        this.emitFile({ type: "asset", fileName, source: JSON.stringify(await make()) })
    },
    // files are named by what stands behind the slash: some hosts leave out those whose names begin with "_"
    resolveId: id => (/^(drawing|tile):/.test(id) ? `\0${id.replace(":", "/")}` : undefined),
    async load(id) {
      const [, kind, name] = /^\0(drawing|tile)\/(.*)/.exec(id) ?? []
      if (!kind) return
      const data = kind === "drawing" ? drawingMarkup(name) : (await madeBy(name)).tile?.()
      return `export default ${JSON.stringify(data)}`
    },
  }
}
