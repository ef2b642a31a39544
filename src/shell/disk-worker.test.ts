import { expect, test, vi } from "vitest"
import type { OpenFile } from "./disk-worker.ts"

const MB = 1 << 20

const refuse = (name: string) => () => Promise.reject(new DOMException("", name))

/** How long the last file was when it was closed. */
let left = 0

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
    truncate(length) {
      size = length
    },
    close() {
      left = size
    },
  }
}

const folder = (createSyncAccessHandle: () => unknown) => async () => ({
  getFileHandle: async () => ({ createSyncAccessHandle }),
})

async function answerTo(question: unknown[], getDirectory: () => Promise<unknown>): Promise<unknown> {
  vi.resetModules()
  const ask = vi.fn()
  const answer = vi.fn()
  vi.stubGlobal("addEventListener", (_: string, listener: () => void) => ask.mockImplementation(listener))
  vi.stubGlobal("postMessage", answer)
  vi.stubGlobal("navigator", { storage: { getDirectory }, locks: { request() {} } })
  await import("./disk-worker.ts")
  ask({ data: question })
  await vi.waitFor(() => expect(answer).toHaveBeenCalled())
  return answer.mock.calls[0][0]
}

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
  ["Chromium doesn't open the file", false, folder(refuse("QuotaExceededError"))],
  ["Chromium doesn't open its folder", false, refuse("InvalidStateError")],
  ["WebKit has the file in use", true, folder(refuse("InvalidStateError"))],
  ["a private window has no folder", true, refuse("SecurityError")],
])("whether a book fits: %s", async (_, found, getDirectory) => {
  expect([await answerTo(["trial", 0, 8 * MB], getDirectory), left]).toEqual([found, 0])
})

test("half a piece of a recording is none", async () => {
  const recordings = { getDirectoryHandle: folder(() => openFile(7 * MB, () => 32_601)) }
  const root = { getDirectoryHandle: async () => recordings }
  const piece = new Blob([new Uint8Array(8 * MB)])
  expect([await answerTo([["recordings", "key", "0"], piece], async () => root), left]).toEqual([false, 0])
})
