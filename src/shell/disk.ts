/*
 * A full disk can cost a family all of its books. As soon as it refuses a browser something that a page stores, and at
 * the next start the browser's own notes about that, the browser makes room by deleting what the page has stored. No
 * phone tells how much room it has, but a worker may try that out in a file of its own without any harm. So whatever
 * the page writes is tried first, and leaves some room.
 */

/** In bytes. To open the object store again, the browser writes up to 4 MB. */
export const SPARE = 6 << 20

/** A full disk shows only in the browser's own words. */
export const isFull = (error: unknown): boolean =>
  error instanceof Error &&
  (error.name === "QuotaExceededError" || /IOError|disk|write blob/i.test(error.message))

/** Whoever gets no answer writes untried. */
const PATIENCE_MS = 5000

let worker: Worker | undefined

function ask(size: number): Promise<boolean> {
  worker ??= new Worker(new URL("./disk-worker.ts", import.meta.url), { type: "module" })
  const asked = worker
  return new Promise(done => {
    const giveUp = () => {
      asked.terminate()
      if (worker === asked) worker = undefined
      done(true)
    }
    const patience = setTimeout(giveUp, PATIENCE_MS)
    asked.onerror = giveUp
    asked.onmessage = ({ data }) => {
      clearTimeout(patience)
      done(data)
    }
    asked.postMessage(size)
  })
}

/** A try may fill the disk for a moment, so nothing else is written meanwhile, in no tab. */
const DISK = "playnook-disk"

const tryOut = (size: number, options: LockOptions): Promise<boolean | null> =>
  navigator.locks.request(DISK, options, lock => lock && ask(size + SPARE))

/** Is there room for so much, and some to spare? */
export const fits = (size: number): Promise<boolean> =>
  tryOut(size, { signal: AbortSignal.timeout(PATIENCE_MS) }).then(
    found => found !== false,
    () => true,
  )

/** After a try, so much more may be written without another one for so long. */
const AHEAD = 2 << 20
const SOON_MS = 2000

let [ahead, until] = [0, 0]

/**
 * Writes something where there is room for it, and fails where there is none. What is recorded is `urgent`: rather
 * than wait until a large book is written, it goes untried.
 */
export async function writeIfFits<T>(size: number, write: () => Promise<T>, urgent = false): Promise<T> {
  if (size > ahead || performance.now() > until) {
    const found = await (urgent ? tryOut(size, { ifAvailable: true }) : fits(size))
    if (found === false) throw new DOMException("The disk is full", "QuotaExceededError")
    ahead = found ? size + AHEAD : size
    until = performance.now() + SOON_MS
  }
  ahead -= size
  return navigator.locks.request(DISK, { mode: "shared" }, write)
}
