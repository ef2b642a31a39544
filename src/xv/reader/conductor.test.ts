import { describe, expect, test, vi } from "vitest"
import { XV_DEFAULTS, type XvSettings } from "../defaults.ts"
import { sampleBook } from "../fixtures.testing.ts"
import { XvBook } from "../model/book.ts"
import type { BookData, MediaRef, Page } from "../model/description.ts"
import { XvEngine } from "../sound/engine.ts"
import { fakeOutput } from "../sound/output.testing.ts"
import { XvConductor } from "./conductor.ts"
import { xvWordTimes } from "./cues.ts"

const sounds = (lengths: Record<string, number>): Record<string, MediaRef> =>
  Object.fromEntries(Object.entries(lengths).map(([f, ms]) => [f, { f, ms }]))

const EFFECTS = sounds({ turn: 800, bell: 1000, moo: 2000, pop: 100 })
const megaphone = (id: string, more = {}) => ({ id, x: 0, y: 0, size: 0.1, ...more })

interface Setup {
  /** Their ids are p0, p1 ... */
  pages: Partial<Page>[]
  level?: string
  mode?: string
  /** Lengths, by page id or word. */
  audio?: Record<string, number>
  words?: Record<string, number>
  book?: Partial<BookData>
  settings?: Partial<XvSettings>
  music?: boolean
  silent?: boolean
}

/** A conductor on a clock that the test moves, with a log of all that is told and sounded. */
function reading({ pages, level = "child", mode = "single", silent = true, ...setup }: Setup) {
  const media = {
    audio: { plain: sounds(setup.audio ?? {}) },
    words: { plain: sounds(setup.words ?? {}) },
    effects: EFFECTS,
    music: { plain: setup.music ? { f: "music", ms: 700 } : null },
  }
  const book = new XvBook(
    sampleBook({ pages: pages.map((page, i) => ({ id: `p${i}`, ...page })), media, ...setup.book }),
  )
  let now = 0
  const lines: string[] = []
  const note = (text: string) => lines.push(`${now} ${text}`)
  const engine = new XvEngine(() => now, silent)
  const open = engine.open.bind(engine)
  engine.open = (ref, ...rest) => {
    note(`♪${ref?.f}`)
    return open(ref, ...rest)
  }
  const settings = { ...XV_DEFAULTS, ...setup.settings }
  const cond: XvConductor = new XvConductor(engine, book, book.units(mode), level, "plain", settings, {
    state_changed: note,
    message: note,
    unit_changed: unit => note(`unit${unit}`),
    word_lit: (slot, k) =>
      note(slot === null ? "dark" : book.pageTokens(cond.currentPages()[slot], "plain")[k!][2]),
    mega_changed: (slot, k) => note(slot === null ? "quiet" : `mega${k}`),
  })
  /** Runs until that time, and gives what happened since the last call. */
  function until(time: number): string {
    while (now < time) {
      now++
      cond.tick()
    }
    return lines.splice(0).join(", ")
  }
  return { cond, engine, settings, until }
}

function playing(setup: Setup) {
  const started = reading(setup)
  started.cond.play()
  return started
}

describe("word by word", () => {
  const level = "infant"

  test("words last their recording or an estimate, with pauses for commas, sentences and the next page", () => {
    const pages = [{ text: "Look, a cat!" }, { text: "Elephant" }]
    expect(playing({ level, mode: "spread", pages, words: { cat: 300 } }).until(9000)).toBe(
      "0 playing, 0 Look, 780 a, 1340 cat, 1340 ♪cat, 2800 Elephant, 3432 dark, 3432 idle",
    )
  })

  test("a waiting effect delays the next word; a cue that repeats it sounds once", () => {
    const word_cues = [
      { i: 0, effect: "moo", track: "*" },
      { i: 0, effect: "pop", after: true, delay: 50, track: "plain" },
      { i: 0, effect: "bell", track: "other" },
    ]
    const book = { word_effects: { cow: { effect: "moo", wait: true } } }
    expect(
      playing({ level, book, pages: [{ text: "Cow{2} eats", word_cues, end_fx: "bell" }] }).until(9000),
    ).toBe("0 playing, 0 Cow, 0 ♪moo, 470 ♪pop, 2000 eats, 2420 ♪bell, 3420 dark, 3420 idle")
  })

  test("a tapped word ends the reading and is said once", () => {
    const book = { word_effects: { b: { effect: "moo", when: "after", wait: true } } }
    const { cond, until } = playing({ level, book, pages: [{ text: "a b" }] })
    until(100)
    cond.speakWord(0, 2)
    cond.speakWord(1, 0)
    cond.speakWord(0, 1)
    expect(until(9000)).toBe("100 dark, 100 idle, 100 b, 100 ♪moo, 520 dark")
  })

  test.each([
    [100, 1000 + 300],
    [50, 1000 + 600],
    [200, 1000 + 150],
  ])("a word that is still being decoded is said whole, also after a change to %i %%", async (speed, end) => {
    const output = fakeOutput()
    const { cond, until } = playing({ level, silent: false, pages: [{ text: "a" }], words: { a: 300 } })
    until(900)
    cond.setSpeed(speed)
    until(1000)
    await output.decode("a")
    until(end - 1)
    expect(cond._phase).toBe("word")
    output.sources[0].onended?.()
    until(end)
    expect(cond._phase).toBe("gap")
  })
})

describe("page by page", () => {
  const two = { pages: [{}, {}], audio: { p0: 1000, p1: 1000 } }

  test("turns by itself, waits for the turn's sounds, keeps its music and returns to the start", () => {
    const pages = [{}, { enter_fx: "bell", enter_delay: 300 }]
    expect(playing({ ...two, pages, music: true, book: { turn_sound: "Turn" } }).until(20000)).toBe(
      "0 playing, 0 ♪music, 0 ♪p0, 2950 ♪turn, 2950 unit1, 3250 ♪bell, 4250 ♪p1, 5700 idle, 7200 unit0",
    )
  })

  test("music that the network refused is asked for again by the next page", async () => {
    fakeOutput()
    vi.stubGlobal("fetch", () => Promise.reject(new TypeError("no network")))
    const pages = [{ text: "a" }, { text: "b" }]
    const { until } = playing({ level: "infant", pages, music: true, silent: false })
    await new Promise(done => setTimeout(done))
    const { fetched } = fakeOutput()
    until(2000)
    expect(fetched).toEqual([])
    until(3000)
    expect(fetched).toEqual(["music"])
  })

  test("obeys settings that change while it reads", () => {
    const { cond, engine, settings, until } = playing({ ...two, music: true })
    until(500)
    Object.assign(settings, { auto_turn: false, music: false })
    expect(engine.openSounds).toHaveLength(2)
    expect(until(5000)).toBe("1450 idle")
    cond.play()
    expect(until(5001)).toBe("5000 playing, 5000 ♪p0")
  })

  test("passes over a page without a recording; a whole unit without one stays, then always turns", () => {
    const pages = [{ end_fx: "pop" }, {}, { silent_ms: 900, end_fx: "pop" }, { silent_ms: 2000 }, {}]
    const settings = { restart_end: false, turn_delay: 0 }
    const started = playing({ pages, mode: "spread", audio: { p1: 1000 }, settings })
    expect(started.until(1451)).toBe("0 playing, 0 ♪p1, 1451 unit1")
    started.settings.auto_turn = false
    expect(started.until(20000)).toBe("3451 ♪pop, 3451 unit2, 8551 idle")
  })

  test.each([
    ["infant", "", {}, "no_text"],
    ["child", "a", { a: 100 }, "no_audio_words"],
    ["child", "a", {}, "no_audio"],
  ])("a book with nothing to read at the level %s says so", (level, text, words, message) => {
    expect(playing({ level, pages: [{ text }], words }).until(1)).toBe(`0 playing, 0 ${message}, 0 idle`)
  })

  test("cues fire in the recording's own time, and one that waits stops the recording", () => {
    const cues = [3000, 500].map(t => ({ t, effect: "pop", track: "*" }))
    const word_cues = [
      { i: 0, effect: "bell", wait: true, ts: { plain: 2000 }, track: "*" },
      { i: 1, effect: "lacking", wait: true, track: "*" },
      { i: 2, effect: "turn", track: "*" },
      { i: 3, effect: "moo", track: "*" },
    ]
    const book = { word_effects: { cat: { effect: "turn" } } }
    const { cond, until } = reading({
      book,
      pages: [{ text: "Look, a cat!", cues, word_cues }],
      audio: { p0: 3000 },
    })
    cond.setSpeed(200)
    cond.play()
    expect(until(9000)).toBe("0 playing, 0 ♪p0, 250 ♪pop, 1000 ♪bell, 2113 ♪turn, 2500 ♪pop, 2725 idle")
  })

  test.each([
    [undefined, "0-946 1451-2225 2225-3000"],
    [[400, 2600], "400-1094 1464-2032 2032-2600"],
    [[400, 500], "0-946 1451-2225 2225-3000"],
  ])("words are spread over the voice span %j", (span, expected) => {
    const times = xvWordTimes(new XvBook(sampleBook()), 0, "plain", { f: "", span } as MediaRef, 3000)
    expect(times.map(time => time.join("-")).join(" ")).toBe(expected)
  })

  test("a move sounds the turn once for a spread, and drops effects that were still to come", () => {
    const enter = { enter_fx: "pop", enter_wait: false }
    const { cond, until } = reading({ pages: [{}, {}, enter, enter], mode: "spread" })
    cond.clickHotspot("moo", 1000)
    cond.goto(0, true)
    cond.goto(7, true)
    cond.setSpeed(200)
    cond.clickHotspot("bell", 1000)
    expect([until(5000), cond.unit]).toEqual(["0 ♪pop, 500 ♪bell", 1])
  })
})

describe("in every phase", () => {
  const words: Setup = { level: "infant", pages: [{ text: "a b" }] }
  // page until 500, fxwait until 600, page until 1100, gap until 1550, mgap until 2250, mega until 2550,
  // turn until 4050, lead until 4850, still until 5850
  const pages: Setup = {
    pages: [
      {
        text: "a",
        word_cues: [{ i: 0, effect: "pop", wait: true, ts: { plain: 500 }, track: "*" }],
        megaphones: [megaphone("m", { label: "hi" })],
      },
      { silent_ms: 1000 },
    ],
    audio: { p0: 1000 },
    words: { hi: 300 },
    book: { turn_sound: "turn" },
  }
  const endOf = (log: string) => Number(/(\d+) idle/.exec(log)?.[1])

  // the phase, a time within it, and the reading's end after a pause of 10 s there, or at twice the speed
  test.each([
    ["word", words, 100, 11220, 100 + 160 + 70 + 280],
    ["gap", words, 500, 11060, 500 + 30 + 280],
    ["page", pages, 200, 15850, 200 + 150 + 100 + 250 + 225 + 350 + 150 + 750 + 800 + 500],
    ["fxwait", pages, 550, 15801, 600 + 250 + 225 + 350 + 150 + 750 + 800 + 500],
    ["gap", pages, 1200, 15501, 1200 + 175 + 350 + 150 + 750 + 800 + 500],
    ["mgap", pages, 2000, 15850, 2250 + 150 + 750 + 800 + 500],
    ["mega", pages, 2350, 15850, 2350 + 100 + 750 + 800 + 500],
    ["turn", pages, 3050, 15850, 3050 + 500 + 800 + 500],
    ["lead", pages, 4500, 15501, 4850 + 500],
    ["still", pages, 5050, 15850, 5050 + 400],
  ])("%s: a pause and a change of speed keep the place", (phase, setup, at, paused, faster) => {
    const [one, other] = [playing(setup), playing(setup)]
    for (const { until } of [one, other]) until(at)
    expect(one.cond._phase).toBe(phase)
    one.cond.toggle()
    expect(one.until(at + 10000)).toBe(`${at} paused`)
    one.cond.toggle()
    other.cond.setSpeed(200)
    expect([one, other].map(({ until }) => endOf(until(20000)))).toEqual([paused, faster])
  })
})

describe("megaphones", () => {
  const megaphones = [megaphone("a", { label: "Hi" }), megaphone("b"), megaphone("c", { effect: "pop" })]
  const setup = { pages: [{ megaphones }], audio: { p0: 1000 }, words: { hi: 300 } }

  test("those with a sound are read after the page, unless that is turned off", () => {
    expect(playing(setup).until(9000)).toBe(
      "0 playing, 0 ♪p0, 2150 mega0, 2150 ♪hi, 2450 quiet, 2900 mega2, 2900 ♪pop, 3000 quiet, 3000 idle",
    )
    for (const settings of [{ mega_auto: false }, { mega_show: false }])
      expect(playing({ ...setup, settings }).until(9000)).toBe("0 playing, 0 ♪p0, 1450 idle")
  })

  test("a pressed one pauses the reading, which goes on where it stood", () => {
    const { cond, until } = playing(setup)
    until(2250)
    expect([cond.clickMegaphone(0, 9), cond.clickMegaphone(0, 1)]).toEqual([false, false])
    expect(until(3000)).toBe("2250 paused, 2250 mega1, 2250 no_megaphone, 2850 quiet")
    cond.play()
    expect(until(3200)).toBe("3000 playing, 3000 mega0, 3200 quiet")
  })

  test("the last page stays when one is pressed after the end", () => {
    const settings = { mega_auto: false }
    const { cond, until } = reading({ ...setup, settings, pages: [{}, { megaphones }], audio: { p1: 100 } })
    cond.goto(1)
    cond.play()
    until(2000)
    cond.clickMegaphone(0, 0)
    expect(until(9000)).toBe("2000 mega0, 2000 ♪hi, 2300 quiet")
    cond.clickMegaphone(0, 0)
    cond.play()
    expect(until(9001)).toBe("9000 mega0, 9000 ♪hi, 9000 quiet, 9000 playing, 9000 ♪p1")
  })
})

test("a callback that throws stops nothing", () => {
  const logged = vi.spyOn(console, "error").mockImplementation(() => {})
  const { cond, until } = reading({ level: "infant", pages: [{ text: "a" }] })
  cond.ui!.word_lit = () => {
    throw new Error("broken")
  }
  cond.play()
  expect(until(9000)).toBe("0 playing, 560 idle")
  expect(logged).toHaveBeenCalled()
})

test.each([null, 7, -1e99, "text", true, [[]], [[null, 3]], {}])(
  "a book with %j in any place is read to its end",
  odd => {
    const whole = sampleBook({
      slots: ["p1", "p2"],
      turn_sound: "purr",
      word_effects: { cat: { effect: "purr", delay: 1 } },
    })
    const cue = { i: 0, t: 1, effect: "purr", delay: 1, track: "*", ts: { plain: 1 } }
    Object.assign(whole.pages[0], {
      cues: [cue],
      word_cues: [{ ...cue }],
      end_fx: "purr",
      video: { track: "plain" },
    })
    whole.media.audio!.plain.p1.span = [0, 500]
    const visit = (holder: Record<string, unknown>) => {
      for (const [key, value] of Object.entries(holder)) {
        holder[key] = odd
        for (const level of ["infant", "child"]) {
          const book = new XvBook(whole)
          let now = 0
          const [engine, track] = [new XvEngine(() => now, true), book.defaultTrack()]
          const cond = new XvConductor(engine, book, book.units("spread"), level, track, XV_DEFAULTS)
          for (cond.play(); now < 60000; now += 500) cond.tick()
          expect(cond.state, key).toBe("idle")
        }
        holder[key] = value
        if (typeof value === "object") visit(value as typeof holder)
      }
    }
    visit(whole as unknown as Record<string, unknown>)
  },
)
