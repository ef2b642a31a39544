import { onStored, readText, storedKeys, writeText } from "../kit/stored.ts"
import { Timers } from "../kit/timers.ts"
import { openDialog } from "./dialog.ts"
import { isFull, writeSoon } from "./disk.ts"
import { covered } from "./layers.ts"
import { COPIED, type Copied, count, hasLost, isMark, noteAlone, noteStart, putBack } from "./lost-texts.ts"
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

/** The keys whose texts the copy hasn't got yet. */
const changed = new Set<string>()

let compared = false

/** Does the copy lack no more than what has `changed`? Either store may be emptied while the page is open. */
const inStep = () => compared && TEXTS.database && readText(COPIED) !== null

/** An earlier version of the app kept what a long text had become since it was copied under a key of its own. */
type Since = { of: number; start: number; middle: string; end: number }

function joinSince(copy: Map<string, Copied>): void {
  for (const [key, row] of copy) {
    if (!key.startsWith("~")) continue
    const { of, start, middle, end } = row as unknown as Since
    const whole = copy.get(key.slice(1))
    if (whole?.at === of)
      whole.text = whole.text.slice(0, start) + middle + whole.text.slice(whole.text.length - end)
    copy.delete(key)
    // both are written anew
    changed.add(key).add(key.slice(1))
  }
}

/** Puts back what the quick store has lost, and finds out what the copy lacks. */
async function compare(): Promise<void> {
  const copy = new Map(await idbGetAll<Copied>("texts"))
  joinSince(copy)
  putBack(copy)
  for (const key of [...storedKeys(), ...copy.keys()])
    if (readText(key) !== (copy.get(key)?.text ?? null)) changed.add(key)
  compared = true
}

/** The hub has no time for more than the copy's mark. */
async function check(): Promise<void> {
  if (hasLost(await idbDo<Copied>("texts", "readonly", copy => copy.get(COPIED)))) await compare()
}

let checked = Promise.resolve()

/** Whoever reads games or worlds from the quick store waits until it's whole, unless the browser gives no answer. */
export const storeChecked = (): Promise<void> => checked

export function checkStore(): void {
  noteStart()
  onStored(key => {
    if (isMark(key)) return
    if (!inStep()) noteAlone(key)
    copySoon(key)
  })
  // a failure is told of once the page is there to do it
  checked = check().catch(() => {})
}

/** Is a writing under way? The first one waits until the page has time for it. */
let copying = true

/** Begins the copying. */
export function keepSecondCopy(): void {
  copying = false
  copySoon()
  // another tab may be ended before it has copied what it wrote
  addEventListener("storage", ({ key }) => key && !isMark(key) && copySoon(key))
  // heard by the window last, when the rooms have saved what they hold
  addEventListener("visibilitychange", () => document.hidden && copyChanged())
}

/** Changes come in bunches: one writing serves them all, and the next begins when it has ended. */
async function copySoon(key?: string): Promise<void> {
  if (key) changed.add(key)
  if (copying) return
  copying = true
  for (let done = true; changed.size || !compared; done = await copyChanged())
    await new Timers().pause(done ? SOON_MS : RETRY_MS)
  copying = false
}

let refused = false

/** Writes the newest text of what has changed, and tells whether it's on the disk. */
async function copyChanged(): Promise<boolean> {
  let keys: string[] = []
  const write = async () => {
    // the quick store may have been emptied while this waited
    if (!inStep()) await compare()
    await idbDo("texts", "readwrite", copy => {
      keys = [...changed]
      changed.clear()
      writeText(COPIED, `${count() + 1}`)
      for (const key of [...keys, COPIED]) {
        const text = readText(key)
        if (text === null) copy.delete(key)
        else copy.put({ text, at: Date.now() }, key)
      }
    })
  }
  try {
    if (!inStep()) await compare()
    if (!changed.size) return true
    const size = [...changed].reduce((sum, key) => sum + 2 * (readText(key)?.length ?? 0), 0)
    // a page that is being closed no longer gets an answer
    await (refused || !document.hidden ? writeSoon(size, write) : write())
    told.clear()
    refused = false
    return true
  } catch (error) {
    refused = true
    for (const key of keys) changed.add(key)
    complain(error as Error)
    return false
  }
}

/** The failures that were told of since the copy was last written. */
const told = new Set<string>()

function complain(error: Error): void {
  const full = isFull(error)
  // it comes when nobody is being filmed or recorded any more
  const busy = full && (covered() || document.querySelector("[data-undisturbed]:not(.hidden)"))
  if (busy || told.has(error.name)) return
  told.add(error.name)
  console.warn("No second copy:", error)
  if (full) openDialog("fullDlg", { body: t("full"), buttons: [{ label: t("close"), kind: "quiet" }] })
}
