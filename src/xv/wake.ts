import { XV } from "./state.ts"

let wanted = false
let asking = false

/** Keeps the screen from dimming, or lets it dim again. A refusal is nobody's concern. */
export async function xvWake(on: boolean): Promise<void> {
  wanted = on
  if (on && !XV.wake && !asking) {
    asking = true
    try {
      const lock = await navigator.wakeLock.request("screen")
      XV.wake = lock
      // the system takes it back when the app goes to the background
      lock.addEventListener("release", () => {
        if (XV.wake === lock) XV.wake = null
      })
    } catch {
      XV.wake = null
    }
    asking = false
  }
  if (wanted || !XV.wake) return
  const lock = XV.wake
  XV.wake = null
  await lock.release().catch(() => {})
}
