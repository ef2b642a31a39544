import { parseForeign } from "../../kit/json.ts"
import { isRecord } from "../../kit/records.ts"
import { isCard, isCourse, isOfUse } from "../content.ts"
import { openZip, type ZipMember, ZipTooLarge } from "../zip.ts"

export interface BundleInfo {
  name: string
  /** The app it is meant for. */
  for: string
  version: string
  [more: string]: unknown
}

/** Packs and recordings that are installed together. */
export interface PackBundle {
  info: BundleInfo
  /** By file name. */
  packs: Record<string, Record<string, unknown>>
  /** By language, "/" and file name. */
  sounds: Record<string, Blob>
  problems: string[]
}

export interface BundleStats {
  cards: number
  courses: number
  packs: number
  sounds: Record<"sv" | "ru" | "en", number>
  soundTotal: number
}

/** The target of a bundle that names none. */
export const GAME_ID = "memory"

export const BUNDLE_PACK_RE = /(?:^|\/)packs\/([^/]+\.json)$/i
export const BUNDLE_SOUND_RE = /(?:^|\/)sounds\/(sv|ru|en)\/([^/]+\.(?:wav|mp3|ogg|m4a))$/i

const bare = (name: string, ending: string) => name.slice(0, -ending.length)

/** Over twenty times what the largest shipped pack has. Parsing more would crash the page. */
const LARGEST_TEXT = 8 << 20

/** Reads JSON text that must hold a record. */
async function recordIn(file: Pick<Blob, "size" | "text">): Promise<Record<string, unknown> | null> {
  if (file.size > LARGEST_TEXT) return null
  try {
    const value = parseForeign((await file.text()).replace(/^\uFEFF/, ""))
    return isRecord(value) ? value : null
  } catch {
    return null
  }
}

const plain = (value: unknown): string =>
  typeof value === "string" || typeof value === "number" ? String(value) : ""

/** Reads the chosen files as one bundle. What can't be read is told among its problems. */
export async function readBundle(files: Iterable<File>): Promise<PackBundle> {
  const bundle: PackBundle = { info: { name: "", for: "", version: "" }, packs: {}, sounds: {}, problems: [] }
  for (const file of files) {
    const name = file.name.toLowerCase()
    if (name.endsWith(".zip")) {
      let members: ZipMember[]
      try {
        members = await openZip(file)
      } catch (error) {
        const problem = error instanceof ZipTooLarge ? "too large when unpacked" : "not a readable zip"
        bundle.problems.push(`${file.name}: ${problem}`)
        continue
      }
      for (const member of members) await readMember(bundle, member)
      bundle.info.name ||= bare(file.name, ".zip")
    } else if (name.endsWith(".json")) {
      const pack = await recordIn(file)
      if (pack) bundle.packs[file.name] = pack
      else bundle.problems.push(`${file.name}: not valid JSON`)
      bundle.info.name ||= bare(file.name, ".json")
    } else {
      bundle.problems.push(`${file.name}: only .zip bundles and .json packs can be installed`)
    }
  }
  bundle.info.for ||= GAME_ID
  return bundle
}

async function readMember(bundle: PackBundle, member: ZipMember): Promise<void> {
  const path = member.path.replaceAll("\\", "/")
  const parts = path.split("/")
  const pack = BUNDLE_PACK_RE.exec(path)
  const sound = BUNDLE_SOUND_RE.exec(path)
  if (parts.length <= 2 && parts.at(-1)!.toLowerCase() === "bundle.json") {
    const info = await recordIn(member)
    if (!info) bundle.problems.push("bundle.json is not valid")
    else {
      const all = { ...bundle.info, ...info }
      bundle.info = { ...all, name: plain(all.name), for: plain(all.for), version: plain(all.version) }
    }
  } else if (pack) {
    const content = await recordIn(member)
    if (content) bundle.packs[pack[1]] = content
    else bundle.problems.push(`${path}: not valid JSON`)
  } else if (sound) {
    try {
      bundle.sounds[`${sound[1].toLowerCase()}/${sound[2]}`] = await member.blob()
    } catch {
      bundle.problems.push(`${path}: not readable`)
    }
  }
}

export function bundleStats(bundle: Pick<PackBundle, "packs" | "sounds">): BundleStats {
  const stats: BundleStats = {
    cards: 0,
    courses: 0,
    packs: 0,
    sounds: { sv: 0, ru: 0, en: 0 },
    soundTotal: 0,
  }
  for (const pack of Object.values(bundle.packs)) {
    stats.packs++
    if (isRecord(pack.cards)) stats.cards += Object.values(pack.cards).filter(isCard).length
    if (Array.isArray(pack.courses)) stats.courses += pack.courses.filter(isCourse).length
  }
  for (const key of Object.keys(bundle.sounds)) {
    stats.sounds[key.slice(0, 2) as "sv" | "ru" | "en"]++
    stats.soundTotal++
  }
  return stats
}

/** Is there anything in it that this app can use? */
export function hasContent(bundle: PackBundle): boolean {
  const { cards, courses, soundTotal } = bundleStats(bundle)
  return cards + courses + soundTotal > 0 || Object.values(bundle.packs).some(isOfUse)
}

const TARGETS = [GAME_ID, "reefdash", "all"]

export const bundleIsForThisGame = (bundle: PackBundle): boolean =>
  TARGETS.includes(String(bundle.info.for).toLowerCase())
