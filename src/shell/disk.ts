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

/** A try must never stop the write that it protects: what gives no answer is waited for no longer. */
const PATIENCE_MS = 5000

export const noAnswer = (ms = PATIENCE_MS): Promise<never> =>
  new Promise((_, fail) => {
    AbortSignal.timeout(ms).onabort = () => fail(new Error("the store gives no answer"))
  })

/** The page's own folder, unless the browser gives no answer. */
export const openRoot = async (ms?: number): Promise<FileSystemDirectoryHandle> =>
  Promise.race([navigator.storage.getDirectory(), noAnswer(ms)])

let worker: Promise<Worker | null> | undefined

/** What waits for the worker, in the order of its answers. One that has ended gives none. */
const waiting: ((found?: boolean) => void)[] = []

/** Gives nothing where no worker comes: then all is written untried. */
const startWorker = (): Promise<Worker | null> =>
  new Promise<Worker | null>(done => {
    const started = new Worker(new URL("./disk-worker.ts", import.meta.url), { type: "module" })
    const end = () => {
      worker = undefined
      done(null)
      for (const answer of waiting.splice(0)) answer()
    }
    started.onerror = end
    started.onmessage = ({ data: life }) => {
      started.onmessage = ({ data }) => waiting.shift()?.(data)
      navigator.locks.request(life, end)
      worker = Promise.resolve(started)
      done(started)
    }
    setTimeout(() => done(null), PATIENCE_MS)
  }).catch(() => null)

/** Gives what ends the turn. */
const takeTurn = (how: LockOptions): Promise<() => void> =>
  new Promise((given, refused) => {
    navigator.locks.request("playnook-disk", how, () => new Promise<void>(given)).catch(refused)
  })

/** Books and packs, in all tabs, one after the other. A page that comes without encryption has no locks. */
const inTurn = <T>(work: () => Promise<T>): Promise<T> =>
  navigator.locks ? navigator.locks.request("playnook-room", work) : work()

/** The same for one step of a try, or for what is small. A tab that was put to sleep in its turn loses it. */
async function soon<T>(work: () => Promise<T>): Promise<T> {
  if (!navigator.locks) return work()
  const end = await takeTurn({ signal: AbortSignal.timeout(PATIENCE_MS) }).catch(() =>
    takeTurn({ steal: true }),
  )
  return work().finally(end)
}

/** The files that tries are made in: for what is large, and for what is small. */
const [TRIAL, SOON] = ["trial", "trial-soon"]

/** A try that was cut off has left its file, whose room the browser needs for what it stores. */
export async function dropTrials(): Promise<void> {
  const root = await openRoot(PATIENCE_MS / 2).catch(() => null)
  // one that another tab is using stays
  await Promise.allSettled([TRIAL, SOON].map(name => root?.removeEntry(name)))
}

/** Gives nothing where no worker answers. */
async function ask(...question: unknown[]): Promise<boolean | undefined> {
  const asked = navigator.locks && (await (worker ??= startWorker()))
  if (!asked) return
  // counted in steps, since a phone may have slept meanwhile
  let patience = 4
  const silence = setInterval(() => --patience || asked.terminate(), PATIENCE_MS)
  const found = await new Promise<boolean | undefined>(done => {
    waiting.push(done)
    asked.postMessage(question)
  })
  clearInterval(silence)
  if (found === undefined) await dropTrials()
  return found
}

/** Is there room for a file of that length, and for some more? Gives nothing where that can't be tried. */
const grow = (name: string, size: number, spare: number): Promise<boolean | undefined> =>
  ask(name, size, spare)

/** After each such step of a try, what is small gets its turn. */
const STEP = 16 << 20

/** Gives nothing where that can't be tried. */
async function tryOut(size: number): Promise<boolean | undefined> {
  const grown = (to: number, spare: number) => soon(() => grow(TRIAL, to, spare))
  let found: boolean | undefined = true
  for (let at = STEP; found && at < size; at += STEP) found = await grown(at, SPARE)
  if (found) found = await grown(0, size + SPARE)
  return found
}

/**
 * Is there room for so much, and some to spare? A size below zero is room that something else is going to give back.
 * Where that can't be tried, the answer is `untried`.
 */
export const fits = async (size: number, untried = true): Promise<boolean> =>
  (await inTurn(() => tryOut(size))) ?? untried

const full = () => new DOMException("The disk is full", "QuotaExceededError")

/** Writes a book or a pack where there is room for it, and fails where there is none. */
export const writeIfFits = <T>(size: number, write: () => Promise<T>): Promise<T> =>
  inTurn(async () => {
    if ((await tryOut(size)) === false) throw full()
    return write()
  })

/** After a try, so much more may be written without another one for so long. */
const AHEAD = 1 << 20
const SOON_MS = 2000

let [ahead, until] = [0, 0]

/** The same for what is small and can't wait for a book, such as a recording. */
export const writeSoon = <T>(size: number, write: () => Promise<T>): Promise<T> =>
  soon(async () => {
    if (size > ahead || performance.now() > until) {
      if ((await grow(SOON, 0, size + AHEAD + LEAST)) === false) throw full()
      ahead = size + AHEAD
      until = performance.now() + SOON_MS
    }
    ahead -= size
    return write()
  })

/** Gives a file of the page's own folder its content. Safari before 26 lets only workers do that. */
export async function fill(file: FileSystemFileHandle, path: string[], content: Blob): Promise<void> {
  if ("createWritable" in file) {
    const out = await file.createWritable()
    await out.write(content)
    return out.close()
  }
  const done = await ask(path, content)
  if (!done) throw done === false ? full() : new Error("not stored")
}
