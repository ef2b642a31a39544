import { $ } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { errorText } from "../../kit/texts.ts"
import { isFull } from "../../shell/disk.ts"
import { onTop } from "../../shell/screens.ts"
import { type BookRecord, hasPages, storedBook } from "../sources.ts"
import { xvt } from "../texts.ts"
import { unlessLeaving } from "./leaving.ts"
import { dropSafe, holdRemoved, REFUSED, saveRefused, xvmLoadRecord, xvmSave } from "./record.ts"
import { type Draft, setOpenBook, XVM, xvmForgetUndo } from "./state.ts"

/*
 * Changes are stored one after the other. A change joins the queue at the very press, with all its slow work,
 * so whoever has waited for `XVM.q` sees everything that was asked for.
 */

/** A new message stays in sight however far the pages are scrolled, until the next tap. */
export function xvmShowMsg(isNew = false): void {
  const line = $("xvmMsg")
  if (!line) return
  line.textContent = XVM.msg
  if (!isNew) return
  line.classList.add("xvmnew")
  addEventListener("pointerdown", () => $("xvmMsg")?.classList.remove("xvmnew"), {
    once: true,
    capture: true,
  })
}

/** Writes the message line, unless another book has been opened by now. */
export function tell(book: Draft, text: string): void {
  if (book !== XVM.rec) return
  XVM.msg = text
  xvmShowMsg(true)
}

export const troubleText = (error: unknown): string =>
  isFull(error) ? xvt("mk.full") : xvt("mk.error", { why: errorText(error) })

/** What the latest failure was told with. */
let trouble = ""

export function showTrouble(error: unknown): void {
  XVM.msg = trouble = troubleText(error)
  xvmShowMsg(true)
}

let tasks = 0

export const queueBusy = (): boolean => tasks > 0

/** The books that waiting tasks work on. */
const held = new Map<string, Draft>()

/** A book that is still being changed is opened as it is, in place of waiting for its record. */
export const heldBook = (id: string): Draft | undefined => (held.get(id)?.gone ? undefined : held.get(id))

const coming = new Map<string, Promise<Draft | null>>()

const draftHere = (id: string): Draft | undefined => (XVM.rec?.data.id === id ? XVM.rec : heldBook(id))

/** The one copy of a stored book that is worked on here. */
export function draftOf(id: string): Promise<Draft | null> {
  const here = draftHere(id)
  if (here) return Promise.resolve(here)
  if (!coming.has(id))
    coming.set(
      id,
      xvmLoadRecord(id).finally(() => coming.delete(id)),
    )
  return coming.get(id)!
}

/** The caller gets the task's own outcome; a failure is also shown, and stops no later task. */
export function xvmEnqueue<T>(task: () => T | Promise<T>, book?: Draft): Promise<T> {
  tasks++
  if (book) held.set(book.data.id, book)
  const run = async () => {
    const { rec } = XVM
    const wasRefused = rec && REFUSED.has(rec.data.id)
    const result = await task()
    // what was told of that isn't true any more
    if (wasRefused && !REFUSED.has(rec.data.id) && XVM.msg === trouble) tell(rec, "")
    return result
  }
  const outcome = XVM.q.then(run).finally(() => {
    if (!--tasks) held.clear()
  })
  // a page that is being closed hears nothing more of a save, and what comes after that must still be handed over
  XVM.q = unlessLeaving(outcome.catch(showTrouble))
  XVM.dirty = true
  return outcome
}

const waitingSaves = new WeakMap<Draft, Promise<void>>()

/** Stores a change that was made in memory. A save that still waits for its turn takes it along. */
export function queueSave(book: Draft): Promise<void> {
  const save =
    waitingSaves.get(book) ??
    xvmEnqueue(() => {
      waitingSaves.delete(book)
      return xvmSave(book)
    }, book)
  waitingSaves.set(book, save)
  return save
}

/** For those who only go on after a success: the queue has shown the failure. */
export const worked = (task: Promise<unknown>): Promise<boolean> =>
  task.then(
    () => true,
    () => false,
  )

const unsavedBook = (id: string): Draft | undefined =>
  [XVM.rec, REFUSED.get(id)].find(book => book?.unsaved && book.data.id === id) ?? undefined

export const isChanging = (id: string): boolean => !!draftHere(id) || REFUSED.has(id) || coming.has(id)

/** What others see of a stored book, before they replace it. */
export async function latestRecord(id: string): Promise<Partial<BookRecord> | undefined> {
  // whoever wanted it, such as a recording that was found, joins the queue first
  await coming.get(id)?.catch(() => {})
  const task = XVM.q.then(async () => {
    const book = unsavedBook(id)
    if (book) await xvmSave(book).catch(() => {})
    return book?.unsaved ? book : storedBook(id)
  })
  XVM.q = worked(task)
  return task
}

/**
 * A stored book is replaced or removed in its turn, after what was changed in it here. When it is the open one, the
 * maker follows.
 */
export function overwriteRecord(id: string, write: () => Promise<unknown>, removes = false): Promise<void> {
  // it may be left before its turn, and still be saved after that
  const open = draftHere(id)
  const outcome = XVM.q.then(async () => {
    const book = unsavedBook(id)
    const refusal = book && (await xvmSave(book).catch(error => error))
    if (refusal && !removes) throw refusal
    await write()
    XVM.dirty = true
    if (refusal && hasPages(book.data)) holdRemoved(book)
    // what was recorded for a book that is removed would else bring it back at the next start
    const gone = removes && !(await storedBook(id))
    if (book?.fresh && gone) dropSafe(book)
    if (open && gone) open.gone = true
    REFUSED.delete(id)
    held.delete(id)
    // there may be room now
    await saveRefused()
    if (XVM.rec?.data.id === id) await openAnew(XVM.rec)
  })
  XVM.q = worked(outcome)
  // it may have been refused because another tab has made more of the book
  outcome.catch(followOtherTab)
  return outcome
}

/** What is being recorded, or waits to be stored, needs the pages that it was made for. */
const inUse = (book: Draft): boolean => !onTop("xvmake") || tasks > Number(waitingSaves.has(book))

/** The open book becomes what the store holds. In the middle of something it stays as it is until its next save. */
async function openAnew(book: Draft): Promise<void> {
  const save = waitingSaves.get(book)
  const stored = await xvmLoadRecord(book.data.id)
  const isChanged = book.unsaved || waitingSaves.get(book) !== save
  if (book !== XVM.rec || (stored && (isChanged || inUse(book)))) return
  change(book, { ...(stored ?? { gone: true }), unsaved: false })
  if (stored) xvmForgetUndo()
  else setOpenBook(null)
  XVM.redraw()
}

/** The open book takes in what another tab has made of it meanwhile. */
export function followOtherTab(): void {
  const task = XVM.q.then(async () => {
    const book = XVM.rec
    if (!book || book.unsaved || inUse(book)) return
    const stored = await storedBook(book.data.id)
    if (!book.unsaved && stored?.at !== book.at) await openAnew(book)
  })
  XVM.q = worked(task)
}

/** A task that changes the book. What it got done is stored even when it fails halfway. */
export const queueChange = <T>(book: Draft, task: () => T | Promise<T>): Promise<T> =>
  xvmEnqueue(async () => {
    try {
      return await task()
    } finally {
      await xvmSave(book)
    }
  }, book)

/** Once the task has worked, tells its line, if it has one, and draws the overview anew. */
export function showAfter<T>(book: Draft, task: Promise<T>, line?: (result: T) => string): Promise<void> {
  return task.then(result => {
    if (line) tell(book, line(result))
    XVM.redraw()
  }, XVM.redraw)
}
