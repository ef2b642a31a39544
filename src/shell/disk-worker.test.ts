import { expect, test, vi } from "vitest"
import type { OpenFile } from "./disk-worker.ts"

const MB = 1 << 20

const refuse = (name: string) => () => Promise.reject(new DOMException("", name))

/** A file on a disk with so much room. When nothing is left, a write may still tell of some bytes. */
function openFile(free: number, whenFull: () => number): OpenFile {
  let size = 0
  return {
    getSize: () => size,
    write(part, { at }) {
      const wrote = at + part.length <= free ? part.length : whenFull()
      size = at + wrote
      return wrote
    },
    truncate() {},
    close() {},
  }
}

const folder = (createSyncAccessHandle: () => unknown) => async () => ({
  getFileHandle: async () => ({ createSyncAccessHandle }),
})

test.each([
  ["there is room", true, folder(() => openFile(9 * MB, () => 0))],
  [
    "a write is refused",
    false,
    folder(() =>
      openFile(7 * MB, () => {
        throw new DOMException("", "QuotaExceededError")
      }),
    ),
  ],
  ["Firefox goes on counting", false, folder(() => openFile(7 * MB, () => 32_600))],
  ["Chromium doesn't open its folder", false, refuse("InvalidStateError")],
  ["WebKit has the file in use", true, folder(refuse("InvalidStateError"))],
  ["a private window has no folder", true, refuse("SecurityError")],
])("whether a book fits: %s", async (_, found, getDirectory) => {
  vi.resetModules()
  const ask = vi.fn()
  const answer = vi.fn()
  vi.stubGlobal("addEventListener", (_: string, listener: () => void) => ask.mockImplementation(listener))
  vi.stubGlobal("postMessage", answer)
  vi.stubGlobal("navigator", { storage: { getDirectory }, locks: { request() {} } })
  await import("./disk-worker.ts")
  ask({ data: ["trial", 0, 8 * MB] })
  await vi.waitFor(() => expect(answer).toHaveBeenCalled())
  expect(answer.mock.calls[0][0]).toBe(found)
})
