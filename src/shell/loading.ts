import { isRecord, isText } from "../kit/records.ts"
import { errorText } from "../kit/texts.ts"
import { activities, guarded, type Read } from "./activity.ts"
import { readInstalled } from "./bundles/installed.ts"
import {
  DATA,
  emptySounds,
  fetchContent,
  hurry,
  indexSounds,
  markContentThere,
  mergePack,
  missed,
  readTable,
  slowDown,
} from "./content.ts"
import type { Edition } from "./editions.ts"

type Attempt = { path: string; value?: unknown; error?: unknown }

const attempt = (path: string): Promise<Attempt> =>
  fetchContent(path).then(
    value => ({ path, value }),
    error => ({ path, error }),
  )

async function readPacks() {
  const manifest = await attempt("manifest.json")
  const listed = isRecord(manifest.value) ? manifest.value : {}
  const paths = Array.isArray(listed.packs) ? listed.packs.filter(isText) : []
  return { manifest, sounds: listed.sounds, packs: await Promise.all(paths.map(attempt)) }
}

async function readEdition(): Promise<Edition> {
  const { value } = await attempt("variant.json")
  return ((isRecord(value) && value.variant) || "all") as Edition
}

/** What the hub has read serves the first load too. */
let ahead: Promise<[Edition, () => void]> | undefined

const readShell = () => Promise.all([readEdition(), readTable("ui")()])

/** The little that the hub needs. */
export async function loadHub(): Promise<void> {
  ahead = readShell()
  const [edition, storeTexts] = await ahead
  if (missed.size) ahead = undefined
  DATA.variant = edition
  storeTexts()
}

/** One activity's read; its failure is reported and stops nobody else. */
async function readOf(code: string, read?: Read): Promise<() => void> {
  try {
    const store = await read?.()
    return () => guarded(code, () => store?.())
  } catch (error) {
    return () => console.error(`${code}:`, error)
  }
}

/** Run after every load. */
export const afterLoad: (() => void)[] = []

let loading: Promise<void> | undefined

/** One more reading serves all who wait for what was lost. */
let again: Promise<void> | undefined

/** The content, for somebody who waits for it. It is read anew if the network had gone before all of it came. */
export function contentRead(): Promise<void> {
  hurry()
  if (!missed.size) return loading ?? loadAll()
  again ??= loadAll().finally(() => {
    again = undefined
  })
  return again
}

/** The content, read in idle moments unless somebody comes to wait for it. */
export function readQuietly(): Promise<void> {
  if (!loading) slowDown()
  return (loading ?? loadAll()).then(hurry)
}

/**
 * Rebuilds `DATA` from scratch. Everything is read first, side by side, then merged in one go, so that a
 * running game never sees half of it. Loads follow one another.
 */
export function loadAll(): Promise<void> {
  loading = (loading ?? Promise.resolve()).then(loadOnce, loadOnce)
  return loading
}

async function loadOnce(): Promise<void> {
  const shell = ahead ?? readShell()
  ahead = undefined
  const [shipped, installed, [edition, ui], ...stores] = await Promise.all([
    readPacks(),
    readInstalled(),
    shell,
    ...activities.read.map(one => readOf(one.code, one.readFirst)),
    ...activities.read.map(one => readOf(one.code, one.read)),
  ])
  DATA.cards.clear()
  DATA.order = []
  DATA.courses.clear()
  DATA.courseOrder = []
  DATA.report = []
  DATA.sounds = emptySounds()
  for (const { code, packs } of activities.read) guarded(code, () => packs?.reset())
  if (shipped.manifest.error)
    DATA.report.push(`! manifest.json is missing (${errorText(shipped.manifest.error)})`)
  for (const { path, value, error } of shipped.packs) {
    try {
      if (error) throw error
      mergePack(path.replace(/^packs\//, ""), value)
    } catch (reason) {
      DATA.report.push(`! ${path} could not be read (${errorText(reason)})`)
    }
  }
  installed()
  if (isRecord(shipped.sounds)) indexSounds(shipped.sounds)
  const counts = [...DATA.sounds].map(([language, names]) => `${language} ${names.size}`)
  DATA.report.push(`sounds: ${counts.join(", ")}`)
  DATA.variant = edition
  for (const store of stores) store()
  ui()
  markContentThere()
  for (const work of afterLoad) work()
}
