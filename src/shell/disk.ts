/*
 * A full disk can cost a family all of its books. As soon as it refuses a browser something that a page stores, and at
 * the next start the browser's own notes about that, the browser makes room by deleting what the page has stored. No
 * phone tells how much room it has, but a worker may try that out in files of its own without any harm. So whatever
 * the page writes is tried first, and leaves some room.
 */

/** In bytes. To open the object store again, the browser writes up to 4 MB. */
const LEAST = 6 << 20

/** Books and packs leave more, since small things are tried and written while the browser still writes those. */
export const SPARE = 12 << 20

/** A full disk shows only in the browser's own words. */
export const isFull = (error: unknown): boolean =>
  error instanceof Error &&
  (error.name === "QuotaExceededError" || /IOError|disk|write blob|preparing blob/i.test(error.message))

const PATIENCE_MS = 5000

let worker: Promise<Worker | null> | undefined

/** Hears what the worker has found out. It is asked one thing at a time. */
let answer = (_found: boolean): void => {}

/** Gives nothing where no worker comes: then all is written untried. */
const startWorker = (): Promise<Worker | null> =>
  new Promise(done => {
    const started = new Worker(new URL("./disk-worker.ts", import.meta.url), { type: "module" })
    const end = () => {
      worker = undefined
      done(null)
      answer(true)
    }
    started.onerror = end
    started.onmessage = ({ data: life }) => {
      started.onmessage = ({ data }) => answer(data)
      navigator.locks.request(life, end)
      worker = Promise.resolve(started)
      done(started)
    }
    setTimeout(() => done(null), PATIENCE_MS)
  })

/** In all tabs, one after the other. A page that comes without encryption has no locks, nor files to try with. */
const inTurn = <T>(name: string, work: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request(`playnook-${name}`, work) : work()

/** The files that tries are made in: for what is large, and for what is small. */
const [TRIAL, SOON] = ["trial", "trial-soon"]

/** Is there room for a file of that length, and for some more? However slow the disk is, the answer comes. */
async function grow(name: string, size: number, spare: number): Promise<boolean> {
  const asked = navigator.locks && (await (worker ??= startWorker()))
  if (!asked) return true
  return new Promise(done => {
    answer = done
    asked.postMessage([name, size, spare])
  })
}

/** An app that was ended in the middle of a try has left its file, whose room the browser needs to open its stores. */
export async function dropTrials(): Promise<void> {
  const root = await navigator.storage.getDirectory()
  // one that another tab is using stays
  await Promise.allSettled([TRIAL, SOON].map(name => root.removeEntry(name)))
}

/** After each such step of a try, what is small gets its turn. */
const STEP = 16 << 20

async function tryOut(size: number): Promise<boolean> {
  const grown = (to: number, spare: number) => inTurn("disk", () => grow(TRIAL, to, spare))
  for (let at = STEP; at < size; at += STEP) if (!(await grown(at, SPARE))) return false
  return grown(0, size + SPARE)
}

/** Is there room for so much, and some to spare? A size below zero is room that something else is going to give back. */
export const fits = (size: number): Promise<boolean> => inTurn("room", () => tryOut(size))

const full = () => new DOMException("The disk is full", "QuotaExceededError")

/** Writes a book or a pack where there is room for it, and fails where there is none. */
export const writeIfFits = <T>(size: number, write: () => Promise<T>): Promise<T> =>
  inTurn("room", async () => {
    if (!(await tryOut(size))) throw full()
    return write()
  })

/** After a try, so much more may be written without another one for so long. */
const AHEAD = 1 << 20
const SOON_MS = 2000

let [ahead, until] = [0, 0]

/** The same for what is small and can't wait for a book, such as a recording. */
export const writeSoon = <T>(size: number, write: () => Promise<T>): Promise<T> =>
  inTurn("disk", async () => {
    if (size > ahead || performance.now() > until) {
      if (!(await grow(SOON, 0, size + AHEAD + LEAST))) throw full()
      ahead = size + AHEAD
      until = performance.now() + SOON_MS
    }
    ahead -= size
    return write()
  })
