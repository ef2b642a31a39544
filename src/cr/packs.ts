import { change, isRecord, isText } from "../kit/records.ts"
import { DATA } from "../shell/content.ts"
import type { Prims } from "../shell/prims.ts"
import { isColour, soundPrims } from "./checks.ts"
import { CR, type MatchSet, type Name, type Pair, type ScenePart, type SpotDifference } from "./store.ts"

/** The file format. Every section is optional. */
export interface CraftoryPack {
  format?: number
  pack?: string
  drawings?: Record<string, { name?: Name; prims: Prims }>
  stories?: Record<string, { name?: Name; hero: string; goal: string; decoys?: string[] }>
  pictures?: { key: string; name?: Name; w?: number; h?: number; parts: Partial<ScenePart>[] }[]
  spots?: Record<string, { name?: Name; picture: string; differences: SpotDifference[] }>
  matches?: Record<string, { name?: Name; pairs?: Pair[]; shadows?: string[] }>
}

const SECTIONS = ["drawings", "stories", "pictures", "spots", "matches"]
const KEY_LENGTH = 24

export const crIsPack = (pack: unknown): pack is CraftoryPack =>
  isRecord(pack) && SECTIONS.some(section => !!pack[section])

/** Is there an entry in it that can be used? */
export function crHolds(pack: Record<string, unknown>): boolean {
  const some = (section: string, sound: (entry: Record<string, unknown>) => boolean) =>
    Object.values(pack[section] || {}).some(entry => isRecord(entry) && sound(entry))
  return (
    some("drawings", ({ prims }) => Array.isArray(prims)) ||
    some("stories", ({ hero, goal }) => isText(hero) && isText(goal)) ||
    (Array.isArray(pack.pictures) && some("pictures", ({ key, parts }) => !!key && Array.isArray(parts))) ||
    some("spots", ({ differences }) => Array.isArray(differences)) ||
    some("matches", ({ pairs, shadows }) => Array.isArray(pairs || shadows))
  )
}

export function crFreeName(key: string, taken: ReadonlySet<string>): { key: string; n: number } {
  for (let n = 2; ; n++) {
    const candidate = `${key.slice(0, KEY_LENGTH - `_${n}`.length)}_${n}`
    if (!taken.has(candidate)) return { key: candidate, n }
  }
}

export const crNumbered = (name: Name | undefined, n: number): Name | undefined =>
  Array.isArray(name) && name.length === 3 && name.every(isText) ? name.map(text => `${text} (${n})`) : name

type Renamed = Map<string, { key: string; n: number }>

function renames(keys: string[], known: ReadonlyMap<string, unknown>): Renamed {
  const taken = new Set([...known.keys(), ...keys])
  const renamed: Renamed = new Map()
  for (const key of keys) {
    if (!known.has(key) || renamed.has(key)) continue
    const free = crFreeName(key, taken)
    taken.add(free.key)
    renamed.set(key, free)
  }
  return renamed
}

const follow = (renamed: Renamed) => (key: string) => renamed.get(key)?.key ?? key

function rekeyed<T extends { name?: Name }>(section: Record<string, T>, renamed: Renamed, number = true) {
  return Object.fromEntries(
    Object.entries(section).map(([key, entry]) => {
      const free = renamed.get(key)
      if (free && entry && number) entry.name = crNumbered(entry.name, free.n)
      return [free?.key ?? key, entry]
    }),
  )
}

/** Gives new keys to entries whose keys are taken; whatever in the same pack points at them follows. */
export function crUniquify(pack: CraftoryPack): CraftoryPack {
  const pictureKeys = (pack.pictures || []).filter(Boolean).map(picture => String(picture.key))
  const drawings = renames(Object.keys(pack.drawings || {}), CR.art)
  const stories = renames(Object.keys(pack.stories || {}), CR.themes)
  const pictures = renames(pictureKeys, CR.picByKey)
  const spots = renames(Object.keys(pack.spots || {}), CR.spotByKey)
  const matches = renames(Object.keys(pack.matches || {}), CR.matchByKey)
  if ([drawings, stories, pictures, spots, matches].every(renamed => renamed.size === 0)) return pack

  const copy: CraftoryPack = JSON.parse(JSON.stringify(pack))
  const drawing = follow(drawings)
  copy.drawings &&= rekeyed(copy.drawings, drawings, false)
  copy.stories &&= rekeyed(copy.stories, stories)
  copy.spots &&= rekeyed(copy.spots, spots)
  copy.matches &&= rekeyed(copy.matches, matches)
  for (const story of Object.values(copy.stories || {}).filter(Boolean)) {
    story.hero = drawing(story.hero)
    story.goal = drawing(story.goal)
    if (story.decoys) story.decoys = story.decoys.map(drawing)
  }
  for (const picture of (copy.pictures || []).filter(Boolean)) {
    const free = pictures.get(String(picture.key))
    if (free) change(picture, { key: free.key, name: crNumbered(picture.name, free.n) })
  }
  for (const spot of Object.values(copy.spots || {}).filter(Boolean))
    spot.picture = follow(pictures)(spot.picture)
  for (const set of Object.values(copy.matches || {}).filter(Boolean)) {
    if (set.pairs) set.pairs = set.pairs.map(pair => pair.map(drawing) as Pair)
    if (set.shadows) set.shadows = set.shadows.map(drawing)
  }
  return copy
}

function nameOf(name: unknown, key: string): Name {
  if (Array.isArray(name)) return name.map(text => (isText(text) ? text : ""))
  return name && typeof name !== "object" ? String(name) : [key, key, key]
}

function sideOf(given: unknown, standard: number): number {
  const side = Number(given)
  return Number.isFinite(side) && side > 0 ? side : standard
}

const partOf = (part: Partial<ScenePart>): ScenePart => ({
  id: String(part.id),
  label: nameOf(part.label, String(part.id)),
  hint: isColour(part.hint) ? part.hint : "#cccccc",
  fillable: part.fillable !== false,
  prims: soundPrims(part.prims),
})

/** The entries of a section that the store hasn't got yet. */
const fresh = <T>(section: Record<string, T> | undefined, known: ReadonlyMap<string, unknown>) =>
  Object.entries(section || {}).filter(([key, entry]) => entry && !known.has(key))

function mergeSections(pack: CraftoryPack): void {
  for (const [key, drawing] of fresh(pack.drawings, CR.art)) {
    if (!Array.isArray(drawing.prims)) continue
    CR.art.set(key, soundPrims(drawing.prims))
    CR.artName.set(key, nameOf(drawing.name, key))
  }
  for (const [key, { name, hero, goal, decoys }] of fresh(pack.stories, CR.themes)) {
    CR.themes.set(key, { hero, goal, decoys: decoys ? decoys.map(String) : ["wall"] })
    CR.themeName.set(key, nameOf(name, key))
    CR.themeOrder.push(key)
  }
  for (const given of pack.pictures || []) {
    const key = String(given?.key || "")
    if (!key || !Array.isArray(given.parts) || CR.picByKey.has(key)) continue
    const picture = {
      key,
      name: nameOf(given.name, key),
      w: sideOf(given.w, 1000),
      h: sideOf(given.h, 700),
      parts: given.parts.map(partOf),
    }
    CR.pics.push(picture)
    CR.picByKey.set(key, picture)
  }
  for (const [key, { name, picture, differences }] of fresh(pack.spots, CR.spotByKey)) {
    if (!Array.isArray(differences)) continue
    const diffs = differences.map(one =>
      one?.change === "add" ? { ...one, name: nameOf(one.name, ""), prims: soundPrims(one.prims) } : one,
    )
    const spot = { key, name: nameOf(name, key), picture, diffs }
    CR.spots.push(spot)
    CR.spotByKey.set(key, spot)
  }
  for (const [key, { name, pairs, shadows }] of fresh(pack.matches, CR.matchByKey)) {
    const set: MatchSet = {
      key,
      name: nameOf(name, key),
      kind: pairs ? "pairs" : "shadows",
      pairs: pairs ? pairs.map(pair => [pair[0], pair[1]]) : (shadows || []).map(one => [one, one]),
    }
    CR.matches.push(set)
    CR.matchByKey.set(key, set)
  }
}

const counts = () => [CR.art, CR.themes, CR.picByKey, CR.spotByKey, CR.matchByKey].map(table => table.size)

/** Merges one pack into `CR` and reports it. A section of the wrong shape throws; what came before stays. */
export function crMerge(name: string, pack: CraftoryPack): void {
  try {
    pack = crUniquify(pack)
  } catch {
    // merged as it stands, up to the fault
  }
  const before = counts()
  mergeSections(pack)
  const words = ["drawings", "stories", "pictures", "puzzles", "sets"]
  const merged = counts().map((count, i) => `${count - before[i]} ${words[i]}`)
  DATA.report.push(`OK ${name}: ${merged.join(", ")}`)
}
