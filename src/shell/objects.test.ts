import { expect, test, vi } from "vitest"
import { idbDo, STORE } from "./objects.ts"

test("a browser that gives no answer is waited for once, and its late answer counts", async () => {
  const request = {} as { onsuccess: () => void; result: object }
  vi.stubGlobal("indexedDB", { open: () => request })
  const patience = new AbortController()
  vi.spyOn(AbortSignal, "timeout").mockReturnValueOnce(patience.signal)
  const first = STORE.open()
  const patient = STORE.open(true)
  patience.abort()
  await expect(first).rejects.toThrow("no answer")
  await expect(idbDo("bundles", "readonly", () => {})).rejects.toThrow("no answer")

  request.result = {}
  request.onsuccess()
  expect(await patient).toBe(request.result)
  expect(await STORE.open()).toBe(request.result)
})
