import { type Edit, edited, editOf } from "../kit/edits.ts"
import { merged, mergedFields } from "../kit/merged.ts"
import { isRecord } from "../kit/records.ts"
import {
  onStored,
  parsed,
  readText,
  removeStored,
  storedKeys,
  writeIfRoom,
  writeText,
} from "../kit/stored.ts"
import { Timers } from "../kit/timers.ts"
import { openDialog } from "./dialog.ts"
import { covered } from "./layers.ts"
import { idbDo, idbGetAll } from "./objects.ts"
import { joinSettings, SETTINGS_KEY } from "./settings.ts"
import { t } from "./texts.ts"

/**
 * A second copy of every stored text: settings, games, worlds, the history. Browsers write their quick store,
 * localStorage, to the disk up to minutes late, and on a full disk they empty it, so an app that the phone ends loses
 * what was saved last. The copy is on the disk within a second. The page reads the quick store alone, and the copy
 * comes back only when that store has lost something.
 */

/** Counts the writings of the copy. It lies in both places, so the lower figure tells which one has lost something. */
const COUNT = "pn_copied"

const figure = (count?: string | null): number => Number(count) || 0

/** Has the quick store lost something that the copy holds? */
function lost(copied?: string | null): boolean {
  const count = readText(COUNT)
  return !!copied && (count === null || figure(copied) > figure(count))
}

const textsHere = () => storedKeys().flatMap(key => (key === COUNT ? [] : [[key, readText(key)] as const]))

const SOON_MS = 500
/** A disk that was full may have room again. */
const RETRY_MS = 5000
const PATIENCE_MS = 2000

/** A text as it was written into the copy, and when ... */
interface Whole {
  at: number
  text: string
}
/** ... and what it has become since, under a key of its own: a long text is seldom written anew. */
interface Since extends Edit {
  of: number
}
const sinceKey = (key: string) => `~${key}`
const LONG = 2000

/** What the copy holds, by key. It's true until another tab writes, which raises the count. */
const wholes = new Map<string, Whole>()
let known: string | null = null

/** The texts that the copy hasn't got yet; null for what was removed. */
const changed = new Map<string, string | null>()

/** The copy's database. One that is opened anew may have been emptied. */
let database: IDBDatabase | null = null

/** Is the quick store known to be whole? Until then nothing of it may replace the copy. */
let whole = false

/** The settings with which the page began; null from a store that had been emptied. */
let settings: string | null = null

async function readCopy(): Promise<Map<string, string>> {
  const count = readText(COUNT)
  const rows = new Map(await idbGetAll<Whole | Since>("texts"))
  const texts = new Map<string, string>()
  wholes.clear()
  for (const [key, row] of rows) {
    if (!("text" in row)) continue
    const since = rows.get(sinceKey(key)) as Since | undefined
    texts.set(key, since?.of === row.at ? edited(row.text, since) : row.text)
    wholes.set(key, row)
  }
  known = count
  return texts
}

/**
 * What was written while the old text was missing, with what that held. Of a game in progress the newer one holds; all
 * else gathers what was made.
 */
function joined(key: string, text: string | null, old?: string | null): string | null {
  if (text === null || !old || /_(save|slot)/.test(key)) return text
  const [mine, theirs] = [parsed(text), parsed(old)]
  const join = (_: unknown, mine: unknown, theirs: unknown) =>
    isRecord(mine) ? mine : merged(undefined, mine, theirs)
  const both =
    isRecord(mine) && isRecord(theirs) ? mergedFields(undefined, mine, theirs, join) : join(0, mine, theirs)
  return JSON.stringify(both)
}

/** Puts back what the quick store has lost. The page hears of it as if another tab had written. */
async function putBack(): Promise<void> {
  const texts: Map<string, string | null> = await readCopy()
  const count = texts.get(COUNT)
  // another tab may have been faster
  if (!lost(count)) return
  texts.delete(COUNT)
  // all that an emptied store holds was made since
  const since = new Map([...(readText(COUNT) === null ? textsHere() : []), ...changed])
  const chosen = since.delete(SETTINGS_KEY)
  for (const [key, text] of since) texts.set(key, joined(key, text, texts.get(key)))
  for (const key of storedKeys()) if (!texts.get(key)) removeStored(key)
  const refused = [...texts].filter(([key, text]) => text !== readText(key) && !writeText(key, text!))
  changed.clear()
  for (const key of since.keys()) changed.set(key, texts.get(key) ?? null)
  if (chosen) joinSettings(whole ? readText(SETTINGS_KEY) : settings)
  dispatchEvent(new StorageEvent("storage", { key: SETTINGS_KEY }))
  // without its count the store stays one that has lost something
  if (refused.length || !writeIfRoom(COUNT, figure(count))) throw new Error("The store takes no more")
}

/** Compares the two stores, and puts back what the quick one has lost. */
async function check(): Promise<void> {
  const copied = await idbDo<Whole | undefined>("texts", "readonly", copy => {
    database = copy.transaction.db
    return copy.get(COUNT)
  })
  if (lost(copied?.text)) await putBack()
  else if (readText(COUNT) === null) writeText(COUNT, "0")
}

let checked: Promise<void> = Promise.resolve()
let patience: Promise<void> | null = null

/** Whoever reads games or worlds from the quick store waits until it's whole, unless the browser gives no answer. */
export function storeChecked(): Promise<void> {
  patience ??= new Timers().pause(PATIENCE_MS)
  return Promise.race([checked, patience])
}

export function checkStore(): void {
  if (readText(COUNT) !== null) settings = readText(SETTINGS_KEY)
  onStored((key, text) => {
    if (key === COUNT) return
    changed.set(key, text)
    copySoon()
  })
  // tried again once the page is there to complain
  checked = check().catch(() => {})
}

/** Begins the copying, once the page has time for it. */
export async function keepSecondCopy(): Promise<void> {
  try {
    await checked
    await check()
    const texts = await readCopy()
    // an earlier version of the app may have written without a copy; a store that was emptied just now says nothing
    if (!lost(texts.get(COUNT)))
      for (const key of new Set([...storedKeys(), ...texts.keys()]))
        if (key !== COUNT && readText(key) !== (texts.get(key) ?? null)) changed.set(key, readText(key))
  } catch (error) {
    complain(error)
    await new Timers().pause(RETRY_MS)
    return keepSecondCopy()
  }
  whole = true
  // heard by the window last, when the rooms have saved what they hold
  addEventListener("visibilitychange", () => document.hidden && copyChanged())
  copySoon()
}

let copying = false

/** Changes come in bunches: one writing serves them all, and the next begins when it has ended. */
async function copySoon(): Promise<void> {
  if (copying || !whole) return
  copying = true
  for (let done = true; changed.size; done = await copyChanged())
    await new Timers().pause(done ? SOON_MS : RETRY_MS)
  copying = false
}

function copyText(copy: IDBObjectStore, key: string): void {
  const text = readText(key)
  const before = wholes.get(key)
  const edit = text && before && text.length > LONG && editOf(before.text, text)
  if (edit && edit.middle.length < text.length / 4) {
    copy.put({ of: before.at, ...edit }, sinceKey(key))
    return
  }
  copy.delete(sinceKey(key))
  wholes.delete(key)
  if (text === null) {
    copy.delete(key)
    return
  }
  const now = { at: performance.timeOrigin + performance.now(), text }
  copy.put(now, key)
  wholes.set(key, now)
}

/** Has it been said that nothing is saved any more? */
let told = false
let warned = false

function complain(error: unknown): void {
  if (!warned) console.warn("No second copy:", error)
  warned = true
  if (told || (error as Error).name !== "QuotaExceededError") return
  // it comes when nobody is being filmed or recorded any more
  if (covered() || document.querySelector("[data-undisturbed]:not(.hidden)")) return
  told = true
  openDialog("fullDlg", { body: t("full"), buttons: [{ label: t("close"), kind: "quiet" }] })
}

/** Writes the newest text of what has changed, and tells whether it's on the disk. */
async function copyChanged(): Promise<boolean> {
  if (!whole || !changed.size) return true
  const sent = new Map<string, string | null>()
  try {
    if (readText(COUNT) === null) await putBack()
    await idbDo("texts", "readwrite", copy => {
      const count = readText(COUNT)
      if (copy.transaction.db !== database) {
        database = copy.transaction.db
        wholes.clear()
        for (const [key, text] of textsHere()) changed.set(key, text)
      }
      if (count !== known) wholes.clear()
      writeIfRoom(COUNT, figure(count) + 1)
      known = readText(COUNT)
      for (const [key, text] of changed) sent.set(key, text)
      changed.clear()
      for (const key of [...sent.keys(), COUNT]) copyText(copy, key)
    })
    told = warned = false
    return true
  } catch (error) {
    complain(error)
    wholes.clear()
    for (const [key, text] of sent) if (!changed.has(key)) changed.set(key, text)
    return false
  }
}
