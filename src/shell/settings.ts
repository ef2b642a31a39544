import { type Allowed, completed, isRecord, own } from "../kit/records.ts"
import { readStored, writeStored } from "../kit/stored.ts"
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

/** Fills `S` from storage; a damaged record never stops the start. */
export function loadSettings(): void {
  const found = readStored(SETTINGS_KEY)
  const stored: Record<string, unknown> = isRecord(found) ? { ...found } : {}
  if (stored.sound === false && !Object.hasOwn(stored, "sfx")) {
    stored.sfx = false
    stored.voice = false
  }
  delete stored.sound
  const all = S as unknown as Record<string, unknown>
  for (const key of Object.keys(all)) delete all[key]
  Object.assign(all, completed(DEFAULTS, stored, ALLOWED))
  for (const activity of activities.complete) {
    if (!activity.defaults) continue
    const key = activity.settingsKey ?? activity.code
    const before = own(stored, key)
    const sub = completed(activity.defaults, before, activity.allowed) as Record<string, unknown>
    try {
      activity.complete?.(sub, isRecord(before) ? before : {})
      all[key] = sub
    } catch (error) {
      console.error(`${activity.code}:`, error)
      all[key] = completed(activity.defaults, undefined)
    }
  }
}

/** Stores the whole record at once and tells whether it was written. */
export const saveSettings = (): boolean => writeStored(SETTINGS_KEY, S)
