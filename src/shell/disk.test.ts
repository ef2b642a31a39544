import { beforeEach, expect, test, vi } from "vitest"

/** Whoever asks for a lock gets it after all who have asked before. */
const locks = {
  last: new Map<string, Promise<unknown>>(),
  request<T>(name: string, work: () => Promise<T>): Promise<T> {
    const outcome = (locks.last.get(name) ?? Promise.resolve()).then(work)
    locks.last.set(
      name,
      outcome.catch(() => {}),
    )
    return outcome
  },
}

const MB = 1 << 20

/** A disk that takes 100 ms for each megabyte, and its worker. */
const disk = { free: 0, used: { trial: 0, "trial-soon": 0 }, dies: false }

class SlowWorker {
  onmessage = (_message: { data: unknown }): void => {}
  private end = (): void => {}

  constructor() {
    void locks.request("life", () => new Promise<void>(done => Object.assign(this, { end: done })))
    setTimeout(() => this.onmessage({ data: "life" }))
  }

  postMessage([name, size, spare]: [keyof typeof disk.used, number, number]): void {
    if (disk.dies) {
      this.end()
      return
    }
    const wanted = (size + spare) / MB - disk.used[name]
    const found = wanted <= disk.free
    setTimeout(() => {
      disk.free += disk.used[name]
      disk.used[name] = found ? size / MB : 0
      disk.free -= disk.used[name]
      this.onmessage({ data: found })
    }, 100 * Math.min(wanted, disk.free))
  }
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.resetModules()
  locks.last.clear()
  vi.stubGlobal("navigator", { locks })
  vi.stubGlobal("Worker", SlowWorker)
  Object.assign(disk, { free: 0, used: { trial: 0, "trial-soon": 0 }, dies: false })
})

/** Tells when it was written, in seconds from now, or that there was no room. */
async function written(write: Promise<unknown>): Promise<number | string> {
  const start = Date.now()
  return write.then(
    () => (Date.now() - start) / 1000,
    error => error.name,
  )
}

test.each([
  ["a large book has room", 120, expect.any(Number)],
  ["a large book has none", 100, "QuotaExceededError"],
])("on a slow disk %s, and a recording doesn't wait for that", async (_, free, outcome) => {
  const { writeIfFits, writeSoon } = await import("./disk.ts")
  disk.free = free
  const book = written(writeIfFits(100 * MB, async () => {}))
  await vi.advanceTimersByTimeAsync(1000)
  const recording = written(writeSoon(MB, async () => {}))
  await vi.runAllTimersAsync()
  expect(await book).toEqual(outcome)
  expect(await recording).toBeLessThan(4)
  expect(disk).toMatchObject({ free, used: { trial: 0 } })
})

test("a worker that dies in the middle of a try holds up nothing", async () => {
  const { writeIfFits, writeSoon } = await import("./disk.ts")
  disk.free = 100
  disk.dies = true
  const first = written(writeIfFits(MB, async () => {}))
  await vi.runAllTimersAsync()
  disk.dies = false
  const second = written(writeSoon(MB, async () => {}))
  await vi.runAllTimersAsync()
  expect([await first, await second]).toEqual([expect.any(Number), expect.any(Number)])
})
