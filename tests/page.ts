import { test as base, expect, type Page } from "@playwright/test"
import { preview } from "vite"
import { seeded } from "../src/kit/random.ts"

export { expect, type Page }

/** The shapes in which every screen is looked at. */
export const SIZES = {
  phone: { width: 360, height: 640 },
  "phone sideways": { width: 640, height: 360 },
  tablet: { width: 800, height: 1280 },
  "tablet sideways": { width: 1280, height: 800 },
  "phone unfolded": { width: 690, height: 715 },
}

/** All chance in the page comes from this seed, so that a failed journey can be run again as it was. */
const SEED = Number(process.env.PLAYNOOK_SEED ?? 1)

/** Where the built page lies. */
export const OUT = process.env.PLAYNOOK_OUT ?? "dist"

/** Serves a built page on a free port. Its files go out as they lie there: packing them costs more than it saves. */
export const serve = (outDir: string) =>
  preview({
    configFile: false,
    appType: "mpa",
    logLevel: "error",
    build: { outDir },
    preview: { port: 0, host: "127.0.0.1" },
    plugins: [
      {
        name: "unpacked",
        configurePreviewServer({ middlewares }) {
          middlewares.use((request, _, next) => {
            delete request.headers["accept-encoding"]
            next()
          })
        },
      },
    ],
  })

/** Serves the built page on a free port, and fails on every error in the page's console. */
export const test = base.extend<{ page: Page; busy: boolean; quickFinger: boolean }, { site: string }>({
  /** Most journeys are over before a busy phone finds the time to fetch rooms that they don't open. */
  busy: [true, { option: true }],
  /** Two taps of a journey may come fast enough to pass for a double tap of a child. */
  quickFinger: [false, { option: true }],
  site: [
    // biome-ignore lint/correctness/noEmptyPattern: the runner reads the arguments' names
    async ({}, use) => {
      const server = await serve(OUT)
      await use(server.resolvedUrls!.local[0])
      await server.close()
    },
    { scope: "worker" },
  ],
  baseURL: async ({ site }, use) => use(site),
  context: async ({ context, busy, quickFinger }, use) => {
    if (busy)
      await context.addInitScript(() => {
        const { setTimeout } = window
        window.requestIdleCallback = (work, { timeout = 0 } = {}) =>
          setTimeout(() => work({ didTimeout: true, timeRemaining: () => 0 }), timeout)
      })
    if (!quickFinger)
      await context.addInitScript(() => {
        // a tap beside the window comes between any two
        const beside = () => dispatchEvent(new PointerEvent("pointerdown", { clientX: -999 }))
        addEventListener("pointerdown", event => event.isTrusted && beside(), true)
      })
    await context.addInitScript(
      state => {
        Math.random = () => (state = (state * 48271) % 2147483647) / 2147483647
      },
      1 + Math.floor(seeded(SEED).next() * 2147483646),
    )
    await use(context)
  },
  page: async ({ page }, use, journey) => {
    const errors: string[] = []
    page.on("console", message => {
      if (message.type() === "error") errors.push(message.text())
    })
    page.on("pageerror", error => errors.push(String(error)))
    await use(page)
    if (errors.length || journey.status !== journey.expectedStatus) console.log(`PLAYNOOK_SEED=${SEED}`)
    expect(errors).toEqual([])
  },
})

/** Opens the hub, with settings as an earlier visit left them. */
export async function openHub(page: Page, settings: Record<string, unknown> = {}): Promise<void> {
  await page.addInitScript(stored => {
    if (!localStorage.getItem("pn_memory_settings"))
      localStorage.setItem("pn_memory_settings", JSON.stringify(stored))
  }, settings)
  await page.goto("./")
  await expect(page.locator("#hubTiles .tile").first()).toBeVisible()
}

/** From the hub to a win card in few taps: one child stacks four discs beside another's. Wants two people. */
export async function winConnectFour(page: Page): Promise<void> {
  await page.locator("#tileC4").tap()
  await page.locator("#c4home .start").tap()
  for (const [disc, column] of [..."0101010"].entries()) {
    await page.locator(`#c4Board [data-col="${column}"]`).tap({ position: { x: 9, y: 9 } })
    await expect(page.locator("#c4Board .c4discs > g")).toHaveCount(disc + 1)
  }
  await expect(page.locator("#win")).toBeVisible()
}

/** Waits until the page has read all its content: the rooms are fetched right after it. */
export const contentRead = (page: Page): Promise<unknown> =>
  page.waitForFunction(() =>
    performance.getEntriesByType("resource").some(({ name }) => /\/room-/.test(name)),
  )

/**
 * Lets the page's time run that many times faster: timers, clocks and a search's deadline. Every further look at
 * the clock in one go counts as two milliseconds, so a search takes as many samples on a slow machine as on a fast
 * one. Before opening the page.
 */
export async function fastClock(page: Page, times = 20): Promise<void> {
  await page.emulateMedia({ reducedMotion: "reduce" })
  await page.addInitScript(times => {
    const { setTimeout, setInterval, requestAnimationFrame } = window
    const now = performance.now.bind(performance)
    const began = Date.now()
    let last = 0
    let looked = false
    performance.now = () => {
      last = looked ? last + 2 : Math.max(last, now())
      if (!looked) queueMicrotask(() => (looked = false))
      looked = true
      return last * times
    }
    Date.now = () => Math.round(began + performance.now())
    Object.assign(window, {
      setTimeout: (work: () => void, ms = 0, ...rest: []) => setTimeout(work, ms / times, ...rest),
      setInterval: (work: () => void, ms = 0, ...rest: []) => setInterval(work, ms / times, ...rest),
      requestAnimationFrame: (work: FrameRequestCallback) => requestAnimationFrame(at => work(at * times)),
    })
  }, times)
}

/** From now on the page hears fingers as a phone that stood still does: after the move that a computer made meanwhile. */
export const hearLate = (page: Page, touchedAt = 0): Promise<void> =>
  page.evaluate(touchedAt => {
    const { get } = Object.getOwnPropertyDescriptor(Event.prototype, "timeStamp")!
    Object.defineProperty(Event.prototype, "timeStamp", {
      get() {
        return this.isTrusted ? touchedAt : get!.call(this)
      },
    })
  }, touchedAt)

/**
 * Lets every recording begin when the last tap is long past, and gives a look whether one was heard. Whoever asks the
 * page itself counts as a finger. Before opening the page.
 */
export async function listenLate(page: Page): Promise<() => boolean> {
  let heard = false
  await page.exposeFunction("heard", () => (heard = true))
  await page.addInitScript(() => {
    const { heard } = globalThis as unknown as { heard(): void }
    const { play } = HTMLMediaElement.prototype
    HTMLMediaElement.prototype.play = async function () {
      while (navigator.userActivation.isActive) await new Promise(done => setTimeout(done, 100))
      await play.call(this)
      heard()
    }
  })
  return () => heard
}

/**
 * From the next load on, the browser opens no object store until the step that this gives, and the page soon gives up
 * waiting. The stores are there already.
 */
export async function slowStore(page: Page): Promise<() => Promise<void>> {
  await page.addInitScript(() => {
    const { open } = IDBFactory.prototype
    const answered = new Promise(done => addEventListener("storeopens", done))
    IDBFactory.prototype.open = function (...args) {
      const request = open.apply(this, args)
      const hold = (event: Event) => {
        event.stopImmediatePropagation()
        void answered.then(() => request.dispatchEvent(new Event("success")))
      }
      request.addEventListener("success", hold, { once: true })
      return request
    }
    AbortSignal.timeout = () => {
      const patience = new AbortController()
      setTimeout(() => patience.abort(), 50)
      return patience.signal
    }
  })
  return () => page.evaluate(() => void dispatchEvent(new Event("storeopens")))
}

/**
 * Drags three times while the other hand rests there: it lies on the glass before the finger, comes before the
 * finger's first move, and in the middle.
 */
export async function dragBesideHand(
  page: Page,
  hand: [number, number],
  drags: [number, number][][],
): Promise<void> {
  const client = await page.context().newCDPSession(page)
  const touch = (type: "touchStart" | "touchMove" | "touchEnd", [x, y]: [number, number], id = 0) =>
    client.send("Input.dispatchTouchEvent", { type, touchPoints: [{ x, y, id }] })
  for (const [order, [from, ...way]] of drags.entries()) {
    if (order === 0) await touch("touchStart", hand, 1)
    await touch("touchStart", from)
    if (order === 1) await touch("touchStart", hand, 1)
    for (const [i, point] of way.entries()) {
      await touch("touchMove", point)
      if (order === 2 && i === 0) await touch("touchStart", hand, 1)
    }
    await touch("touchEnd", way.at(-1)!)
    await touch("touchEnd", hand, 1)
  }
}

/** What of the topmost screen or sheet lies outside the window, where no scrolling brings it in. */
function outOfSight(also: string): string[] {
  const shown = (one: Element) => one.checkVisibility({ visibilityProperty: true })
  const height = (one: Element) => Number(getComputedStyle(one).zIndex) || 0
  const layers = [...document.querySelectorAll(".screen, .overlay")].filter(shown)
  const top = layers.sort((a, b) => height(a) - height(b)).at(-1)!
  const scrolls = (one: Element | null, axis: "overflowX" | "overflowY"): boolean =>
    !!one && (/auto|scroll/.test(getComputedStyle(one)[axis]) || scrolls(one.parentElement, axis))
  const name = (one: Element) => `${one.localName}#${one.id}.${one.getAttribute("class")}`
  const faults = top.scrollWidth > top.clientWidth + 1 ? [`${name(top)} is too wide`] : []
  const whole = also ? [...top.querySelectorAll(also)] : []
  for (const one of [...top.querySelectorAll("button, input"), ...whole].filter(shown)) {
    const box = one.getBoundingClientRect()
    const may = (axis: "overflowX" | "overflowY") => !whole.includes(one) && scrolls(one.parentElement, axis)
    const beside = (box.left < -1 || box.right > innerWidth + 1) && !may("overflowX")
    const beyond = (box.top < -1 || box.bottom > innerHeight + 1) && !may("overflowY")
    if (beside || beyond) faults.push(`${name(one)} is cut off`)
  }
  return faults
}

/** Gives the window that size, and waits for the screen, which is drawn anew a moment later. */
export async function turn(page: Page, size: { width: number; height: number }): Promise<void> {
  await page.setViewportSize(size)
  await page.evaluate(
    () =>
      new Promise(done => requestAnimationFrame(() => setTimeout(() => requestAnimationFrame(done), 200))),
  )
}

/**
 * At each of these sizes, nothing is too wide and every control can be reached; what `whole` selects is
 * in sight without scrolling.
 */
export async function expectFits(page: Page, whole = ""): Promise<void> {
  const before = page.viewportSize()!
  for (const [shape, size] of Object.entries(SIZES)) {
    await turn(page, size)
    await expect.poll(() => page.evaluate(outOfSight, whole), { message: shape }).toEqual([])
  }
  await turn(page, before)
}
