import { expect, test, vi } from "vitest"
import { XV } from "./state.ts"
import { xvWake } from "./wake.ts"

test("one lock at most is held, and one that is granted too late goes at once", async () => {
  const lock = Object.assign(new EventTarget(), { release: vi.fn(async () => {}) })
  const request = vi.fn(async () => lock)
  vi.stubGlobal("navigator", { wakeLock: { request } })
  await Promise.all([xvWake(true), xvWake(true), xvWake(false)])
  expect([request.mock.calls.length, lock.release.mock.calls.length, XV.wake]).toEqual([1, 1, null])
  await Promise.all([xvWake(true), xvWake(false), xvWake(true)])
  expect(XV.wake).toBe(lock)
  lock.dispatchEvent(new Event("release"))
  expect(XV.wake).toBeNull()
  vi.stubGlobal("navigator", {})
  await expect(xvWake(true)).resolves.toBeUndefined()
})
