import { expect, test, vi } from "vitest"
import { type Found, findFresh } from "./fresh.ts"

/** A folder of the page's own file system, as far as it is read here. Files are given by what reads them. */
const folder = (entries: Map<string, unknown>) => ({
  getDirectoryHandle: async (name: string) => entries.get(name),
  removeEntry: async (name: string) => void entries.delete(name),
  keys: () => entries.keys(),
  values: () => [...entries].map(([name, getFile]) => ({ name, getFile })),
})

test("a recording that can't be read at one start is still there at the next", async () => {
  let readable = false
  const about = async () => new Blob(['{"kind":"voice"}'])
  const piece = async () => {
    if (readable) return new Blob(["voice"])
    throw new DOMException("", "NotReadableError")
  }
  const recording = new Map(Object.entries({ about, 0: piece }))
  const found = new Map([
    ["1-1-gone", folder(recording)],
    ["1-2-gone", folder(new Map())],
    // ended while its first piece was written
    ["1-3-gone", folder(new Map(Object.entries({ about, 0: async () => new Blob() })))],
  ])
  const root = folder(new Map([["recordings", folder(found)]]))
  vi.stubGlobal("navigator", {
    storage: { getDirectory: async () => root },
    locks: { request: async (_: string, work: () => unknown) => work() },
  })
  const enter = vi.fn(async (_: Found) => {})
  await findFresh(enter)
  await vi.waitFor(() => expect([...found.keys()]).toEqual(["1-1-gone"]))
  expect(enter).not.toHaveBeenCalled()
  readable = true
  await findFresh(enter)
  await vi.waitFor(() => expect(enter).toHaveBeenCalledOnce())
  expect(await enter.mock.calls[0][0].pieces[0].text()).toBe("voice")
})
