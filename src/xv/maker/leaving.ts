/** How long a page that is closed in the middle of something holds on. */
const LAST_MS = 400

let left = false
const waiting = new Set<() => void>()

/**
 * The work's result, or nothing as soon as the page is closed in the middle of something: of what is then still
 * asked of the store only that arrives which waits for nothing else.
 */
export const unlessLeaving = <T>(work: Promise<T>): Promise<T | undefined> =>
  new Promise((done, fail) => {
    const giveUp = () => done(undefined)
    if (left) giveUp()
    // no promise that lives on, since it would keep every result
    waiting.add(giveUp)
    work.then(done, fail).finally(() => waiting.delete(giveUp))
  })

/** Asks before the page is closed or loaded anew with something unfinished, and then stores what it can. */
export function guardPage(unfinished: () => boolean, storeAll: () => void): void {
  addEventListener("beforeunload", event => {
    // Chromium before 119 asks only for this
    if (unfinished()) event.returnValue = "unfinished"
  })
  addEventListener("pagehide", () => {
    if (!unfinished()) return
    left = true
    for (const giveUp of waiting) giveUp()
    storeAll()
    // a browser may bring the very page back
    addEventListener("pageshow", () => location.reload())
  })
  // the browser collects what was handed to the store, and drops it when the page goes before that
  addEventListener("pagehide", () => {
    const until = performance.now() + LAST_MS
    while (left && performance.now() < until);
  })
}
