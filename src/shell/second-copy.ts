import { onStored, readText, writeIfRoom } from "../kit/stored.ts"
import { Timers } from "../kit/timers.ts"
import { openDialog } from "./dialog.ts"
import { covered } from "./layers.ts"
import { COPIED, hasLost, noteTime, putBack, type Texts, textsHere, WRITTEN } from "./lost-texts.ts"
import { idbDo, idbGetAll, TEXTS } from "./objects.ts"
import { t } from "./texts.ts"

/**
 * A second copy of every stored text: settings, games, worlds, the history. Browsers write their quick store,
 * localStorage, to the disk up to minutes late, and on a full disk they empty it, so an app that the phone ends loses
 * what was saved last. The copy is on the disk within a second. The page reads the quick store alone, and the copy
 * comes back only when that store has lost something.
 */

const SOON_MS = 500
/** A disk that was full may have room again. */
const RETRY_MS = 5000
const PATIENCE_MS = 3000

/** The texts with which the page began. */
let first: Texts

/** Have the two stores been compared? Until then nothing may replace the copy. */
let compared = false

/** The keys whose texts the copy hasn't got yet. */
const changed = new Set<string>()

/** An earlier version of the app kept apart what a long text had become since it was copied. */
type Old = { text: string; start?: number; middle?: string; end?: number }
const oldText = ({ text, start = 0, middle = "", end = text.length }: Old) =>
  text.slice(0, start) + middle + text.slice(text.length - end)

/** Puts back what the quick store has lost, and finds out what the copy lacks. */
async function compare(): Promise<void> {
  const rows = new Map(await idbGetAll<string | Old>("texts"))
  const copy: Texts = new Map()
  for (const [key, row] of rows)
    if (typeof row === "string") copy.set(key, row)
    else if (row.text) copy.set(key, oldText({ ...row, ...(rows.get(`~${key}`) as Old | undefined) }))
  putBack(copy, first)
  const here = textsHere()
  for (const key of [...rows.keys(), ...here.keys()]) if (rows.get(key) !== here.get(key)) changed.add(key)
  compared = true
}

/** The hub has no time for more than the copy's mark. */
async function check(): Promise<void> {
  if (hasLost(await idbDo<string>("texts", "readonly", copy => copy.get(COPIED)))) await compare()
}

let checked: Promise<void>

/** Whoever reads games or worlds from the quick store waits until it's whole, unless the browser gives no answer. */
export const storeChecked = (): Promise<void> => Promise.race([checked, new Timers().pause(PATIENCE_MS)])

export function checkStore(): void {
  first = textsHere()
  onStored(key => {
    if (key === COPIED || key === WRITTEN) return
    noteTime(key)
    changed.add(key)
    copySoon()
  })
  // tried again once the page is there to complain
  checked = check().catch(() => {})
}

/** Is a writing under way? The first one waits until the page has time for it. */
let copying = true

/** Begins the copying. */
export function keepSecondCopy(): void {
  copying = false
  copySoon()
  // heard by the window last, when the rooms have saved what they hold
  addEventListener("visibilitychange", () => document.hidden && copyChanged())
}

/** Changes come in bunches: one writing serves them all, and the next begins when it has ended. */
async function copySoon(): Promise<void> {
  if (copying) return
  copying = true
  for (let done = true; changed.size || !compared; done = await copyChanged())
    await new Timers().pause(done ? SOON_MS : RETRY_MS)
  copying = false
}

/** Writes the newest text of what has changed, and tells whether it's on the disk. */
async function copyChanged(): Promise<boolean> {
  let keys: string[] = []
  try {
    // either store may have been emptied since
    if (!compared || !TEXTS.database || readText(COPIED) === null) await compare()
    if (!changed.size) return true
    await idbDo("texts", "readwrite", copy => {
      keys = [...changed]
      changed.clear()
      writeIfRoom(COPIED, Number(readText(COPIED)) + 1)
      for (const key of [...keys, WRITTEN, COPIED]) {
        const text = readText(key)
        if (text === null) copy.delete(key)
        else copy.put(text, key)
      }
    })
    told.clear()
    return true
  } catch (error) {
    for (const key of keys) changed.add(key)
    complain(error as Error)
    return false
  }
}

/** The failures that were told of since the copy was last written. */
const told = new Set<string>()

function complain(error: Error): void {
  const full = error.name === "QuotaExceededError"
  // it comes when nobody is being filmed or recorded any more
  const busy = full && (covered() || document.querySelector("[data-undisturbed]:not(.hidden)"))
  if (busy || told.has(error.name)) return
  told.add(error.name)
  console.warn("No second copy:", error)
  if (full) openDialog("fullDlg", { body: t("full"), buttons: [{ label: t("close"), kind: "quiet" }] })
}
