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
let trial: Promise<unknown> = Promise.resolve()

function ask(size: number): Promise<boolean> {
  worker ??= new Worker(new URL("./room-worker.ts", import.meta.url), { type: "module" })
  const asked = worker
  return new Promise(done => {
    asked.onmessage = ({ data }) => done(data)
    asked.onerror = () => done(true)
    asked.postMessage(size)
  })
}

/** Is there room for so much, and some to spare? */
export function fits(size: number): Promise<boolean> {
  const answer = trial.then(() => ask(size + SPARE))
  trial = answer
  return answer
}

/** What is recorded can't wait for a try each time: where there is plenty, one holds for so much and so long. */
const AHEAD = 8 << 20
const SOON_MS = 5000

let [ahead, until] = [0, 0]

/** Fails where there is no room. */
export async function needRoom(size: number): Promise<void> {
  if (size > ahead || performance.now() > until) {
    ahead = (await fits(size + AHEAD)) ? size + AHEAD : 0
    until = performance.now() + SOON_MS
    if (!ahead && !(await fits(size))) throw new DOMException("The disk is full", "QuotaExceededError")
  }
  ahead -= size
}
