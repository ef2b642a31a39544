import { beforeEach, expect, test, vi } from "vitest"

/** Whoever asks for a lock gets it after all who have asked before, unless the signal comes first or it's stolen. */
const locks = {
  last: new Map<string, Promise<unknown>>(),
  request<T>(name: string, ...asked: [LockOptions, () => Promise<T>] | [() => Promise<T>]): Promise<T> {
    const [work, { signal, steal } = {}] = asked.toReversed() as [() => Promise<T>, LockOptions?]
    const given = new Promise((done, fail) => {
      void Promise.resolve(steal || locks.last.get(name)).then(done)
      signal?.addEventListener("abort", fail)
    })
    const outcome = given.then(work)
    locks.last.set(
      name,
      outcome.catch(() => {}),
    )
    return outcome
  },
}

const MB = 1 << 20

/** A disk that takes 100 ms for each megabyte, and its worker. */
const disk = { free: 0, used: { trial: 0, "trial-soon": 0 }, worker: "" }

class SlowWorker {
  onmessage = (_message: { data: unknown }): void => {}
  private end = (): void => {}

  constructor() {
    if (disk.worker === "refused") throw new DOMException("", "SecurityError")
    void locks.request("life", () => new Promise<void>(done => Object.assign(this, { end: done })))
    setTimeout(() => this.onmessage({ data: "life" }))
  }

  terminate(): void {
    this.end()
  }

  postMessage([name, size, spare]: [keyof typeof disk.used, number, number]): void {
    if (disk.worker === "dies") this.end()
    if (disk.worker) return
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
  // the runner's clock doesn't turn the real one
  vi.spyOn(AbortSignal, "timeout").mockImplementation(ms => {
    const patience = new AbortController()
    setTimeout(() => patience.abort(), ms)
    return patience.signal
  })
  Object.assign(disk, { free: 0, used: { trial: 0, "trial-soon": 0 }, worker: "" })
})

/** Tells when it was written, in seconds from now, or why not. */
async function written(write: Promise<unknown>): Promise<number | string> {
  const start = Date.now()
  const outcome = write.then(
    () => (Date.now() - start) / 1000,
    error => error.name,
  )
  return Promise.race([outcome, new Promise<string>(done => setTimeout(done, 60_000, "still waits"))])
}

test.each([
  ["a large book has room", 120, expect.any(Number)],
  ["a large book has none", 110, "QuotaExceededError"],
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

test.each(["dies", "silent", "refused"])("nothing is held up by a worker: %s", async worker => {
  const { writeIfFits, writeSoon } = await import("./disk.ts")
  Object.assign(disk, { free: 100, worker })
  const first = written(writeIfFits(50 * MB, async () => {}))
  await vi.runAllTimersAsync()
  disk.worker = ""
  const second = written(writeSoon(MB, async () => {}))
  await vi.runAllTimersAsync()
  expect([await first, await second]).toEqual([expect.any(Number), expect.any(Number)])
})

test("a tab that was put to sleep in its turn holds up one recording for a while, and no other", async () => {
  const { writeSoon } = await import("./disk.ts")
  disk.free = 100
  void locks.request("playnook-disk", () => new Promise(() => {}))
  for (const limit of [10, 2]) {
    const recording = written(writeSoon(2 * MB, async () => {}))
    await vi.runAllTimersAsync()
    expect(await recording).toBeLessThan(limit)
  }
})

test.each([
  [10, expect.any(Number)],
  [7, "QuotaExceededError"],
])("a recording of 2 MB on a disk with %i MB", async (free, outcome) => {
  const { writeSoon } = await import("./disk.ts")
  disk.free = free
  const recording = written(writeSoon(2 * MB, async () => {}))
  await vi.runAllTimersAsync()
  expect(await recording).toEqual(outcome)
})
