let leave = () => {}

/**
 * Comes true when the page is closed in the middle of something. Whoever waits for anything but the store then
 * goes on without it, since only what is handed over at once is still stored.
 */
export const leaving = new Promise<void>(done => {
  leave = done
})

/** Asks before the page is closed or loaded anew with something unfinished, and then stores what it can. */
export function guardPage(unfinished: () => boolean, storeAll: () => void): void {
  addEventListener("beforeunload", event => {
    if (unfinished()) event.preventDefault()
  })
  addEventListener("pagehide", () => {
    if (!unfinished()) return
    leave()
    storeAll()
    // a browser may bring the very page back
    addEventListener("pageshow", () => location.reload())
  })
}
