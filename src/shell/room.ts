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

let worker: Worker | undefined

function ask(size: number): Promise<boolean> {
  worker ??= new Worker(new URL("./room-worker.ts", import.meta.url), { type: "module" })
  const asked = worker
  return new Promise(done => {
    asked.onmessage = ({ data }) => done(data)
    asked.onerror = () => done(true)
    asked.postMessage(size)
  })
}

/** A try may fill the disk for a moment, so nothing else is written meanwhile, in no tab. */
const DISK = "playnook-disk"

const tryOut = (size: number, options: LockOptions): Promise<boolean> =>
  navigator.locks.request(DISK, options, lock => !lock || ask(size + SPARE))

/** Is there room for so much, and some to spare? */
export const fits = (size: number): Promise<boolean> => tryOut(size, {})

/** After a try, so much may be written without another one for so long. */
const LITTLE = 2 << 20
const SOON_MS = 2000

let tried = Number.NEGATIVE_INFINITY

/** Writes something where there is room for it, and fails where there is none. */
export async function withRoom<T>(size: number, write: () => Promise<T>): Promise<T> {
  const isLittle = size < LITTLE
  if (!isLittle || performance.now() - tried > SOON_MS) {
    // what is recorded can't wait until a large book is written
    if (!(await tryOut(size, { ifAvailable: isLittle })))
      throw new DOMException("The disk is full", "QuotaExceededError")
    tried = performance.now()
  }
  return navigator.locks.request(DISK, { mode: "shared" }, write)
}
