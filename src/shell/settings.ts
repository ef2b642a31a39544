import { changedOne, merged, mergedFields } from "../kit/merged.ts"
import { type Allowed, completed, isRecord, own } from "../kit/records.ts"
import { parsed, readText, writeText } from "../kit/stored.ts"
import type { Language } from "../kit/texts.ts"
import { activities } from "./activity.ts"

export const SETTINGS_KEY = "pn_memory_settings"

/** The one settings record. Each activity adds its sub-record by declaration merging. */
export interface Settings {
  /** The menu language. */
  ui: Language
  /** The word language of the picture cards. */
  lang: "sv" | "ru" | "both"
  /** Memory's choices, older than the sub-records. */
  mode: "pic" | "picword" | "word" | "num"
  pairs: number
  showWord: boolean
  numMax: number
  numSet: "one" | "dots" | "word"
  sfx: boolean
  voice: boolean
  device: "auto" | "phone" | "tablet"
}

const DEFAULTS: Settings = {
  ui: "sv",
  lang: "sv",
  mode: "pic",
  pairs: 4,
  showWord: true,
  sfx: true,
  voice: true,
  numMax: 10,
  numSet: "dots",
  device: "auto",
} as Settings

const ALLOWED: Allowed = {
  ui: ["sv", "en", "ru"],
  lang: ["sv", "ru", "both"],
  mode: ["pic", "picword", "word", "num"],
  pairs: [3, 4, 5, 6, 8, 10, 12],
  numMax: [5, 8, 10, 12, 15, 20],
  numSet: ["one", "dots", "word"],
  device: ["auto", "phone", "tablet"],
}

export const S: Settings = { ...DEFAULTS }

type Fields = Record<string, unknown>

const settings = S as unknown as Fields

/** The whole record, made of what was stored. */
function settingsOf(found: unknown): Fields {
  const stored: Fields = isRecord(found) ? { ...found } : {}
  if (stored.sound === false && !Object.hasOwn(stored, "sfx")) {
    stored.sfx = false
    stored.voice = false
  }
  delete stored.sound
  const all = completed(DEFAULTS, stored, ALLOWED) as unknown as Fields
  for (const activity of activities.complete) {
    if (!activity.defaults) continue
    const { code } = activity
    const before = own(stored, code)
    const sub = completed(activity.defaults, before, activity.allowed) as Fields
    try {
      activity.complete?.(sub, isRecord(before) ? before : {}, all)
      all[code] = sub
    } catch (error) {
      console.error(`${code}:`, error)
      all[code] = completed(activity.defaults, undefined)
    }
  }
  return all
}

/** The stored text as this tab last read or wrote it. When another stands there, another tab has written. */
let seen: string | null = null

/**
 * What was chosen in other tabs since: the store keeps it, and `S` gets it when no game is on show. A choice that
 * this tab has made anew in the meantime, so that it no longer is what it `was`, counts as the later one.
 */
let waiting: { code: string; field: string; was: string; now: unknown }[] = []

const text = (value: unknown): string => JSON.stringify(value) ?? ""

/** The record that has the field: an activity's own, or the settings themselves. */
const holder = (all: Fields, code: string): Fields => (code ? (all[code] as Fields) : all)

function withWaiting(all: Fields): Fields {
  for (const { code, field, now } of waiting) holder(all, code)[field] = now
  return all
}

/** The settings as they belong in the store. */
function toStore(): Fields {
  waiting = waiting.filter(({ code, field, was }) => text(holder(settings, code)[field]) === was)
  const copies = waiting.flatMap(({ code }) => (code ? [[code, { ...holder(settings, code) }]] : []))
  return waiting.length ? withWaiting({ ...settings, ...Object.fromEntries(copies) }) : settings
}

const gathers = (code: string, field: string): boolean =>
  activities.complete.some(one => one.code === code && one.gathers?.includes(field))

/** Joins what other tabs have stored since with what this one has changed since. */
function followOthers(now = readText(SETTINGS_KEY)): void {
  if (now === seen) return
  const found = parsed(now)
  const before = settingsOf(parsed(seen))
  seen = now
  // a store that was emptied or damaged takes nothing from this tab
  if (!isRecord(found)) return
  const all = mergedFields(before, toStore(), settingsOf(found), (base, mine, theirs, code) =>
    isRecord(mine) && isRecord(theirs)
      ? mergedFields(base, mine, theirs, (base, mine, theirs, field) =>
          (gathers(code, field) ? merged : changedOne)(base, mine, theirs),
        )
      : changedOne(base, mine, theirs),
  )
  waiting = []
  const take = (code: string, field: string, value: unknown) => {
    const place = holder(settings, code)
    if (gathers(code, field)) {
      place[field] = value
      return
    }
    const was = text(place[field])
    if (was !== text(value)) waiting.push({ code, field, was, now: value })
  }
  for (const [code, value] of Object.entries(all)) {
    const sub = settings[code]
    if (isRecord(sub) && isRecord(value))
      for (const field of Object.keys({ ...sub, ...value })) take(code, field, value[field])
    else take("", code, value)
  }
}

/** Fills `S` from storage; a damaged record never stops the start. */
export function loadSettings(): void {
  seen = readText(SETTINGS_KEY)
  waiting = []
  for (const key of Object.keys(settings)) delete settings[key]
  Object.assign(settings, settingsOf(parsed(seen)))
}

/**
 * Takes over what other tabs have stored. A game on show keeps the choices that it began with, so these come only
 * when there is none (`choices`). Tells whether any came.
 */
export function refreshSettings(choices: boolean): boolean {
  followOthers()
  if (!choices || toStore() === settings) return false
  withWaiting(settings)
  waiting = []
  return true
}

/** Stores the whole record at once, beside what other tabs have stored, and tells whether it was written. */
export function saveSettings(): boolean {
  followOthers()
  return store()
}

function store(): boolean {
  const written = text(toStore())
  if (!writeText(SETTINGS_KEY, written)) return false
  seen = written
  return true
}

/** The store had lost these settings: what was chosen since they were `base` joins them. */
export function joinSettings(base: string | null, lost: string | null): boolean {
  seen = base
  followOthers(lost)
  return store()
}
