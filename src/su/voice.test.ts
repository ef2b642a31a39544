import { afterEach, beforeEach, expect, test, vi } from "vitest"
import { DATA, emptySounds } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { SND } from "../shell/sound.ts"
import { SU_LANGS } from "./lang/languages.ts"
import { suSeg } from "./lang/segs.ts"
import { suSoundUrl } from "./recordings.ts"
import { startInEnglish } from "./setup.testing.ts"
import { suSay, suStop } from "./voice.ts"
import { SUS } from "./voice-state.ts"

const { en, sv } = SU_LANGS

let played: { when: number; from: number; len: number; gain: number }[]
let loudness: number
let calls: unknown[]
const listeners = { onSeg: (i: number | null) => calls.push(i), onDone: () => calls.push("done") }

/** Every recording is 0.3 s of sound between two half seconds of silence. */
const engine = (state: string) =>
  ({
    state,
    currentTime: 10,
    resume: () => new Promise(() => {}),
    suspend: async () => {},
    decodeAudioData: async () => ({
      length: 7800,
      sampleRate: 6000,
      numberOfChannels: 1,
      getChannelData: () => new Float32Array(7800).fill(loudness, 3000, 4800),
    }),
    createGain: () => ({ gain: {}, connect() {} }),
    createBufferSource() {
      let level: GainNode
      return {
        connect: (to: GainNode) => (level = to),
        start: (when: number, from: number, len: number) =>
          played.push({ when, from, len, gain: level.gain.value }),
        stop() {},
      }
    },
  }) as unknown as AudioContext

beforeEach(() => {
  startInEnglish()
  vi.useFakeTimers()
  vi.stubGlobal(
    "fetch",
    vi.fn(async () => ({ ok: true, arrayBuffer: async () => null })),
  )
  played = []
  calls = []
  loudness = 0.5
  SND.ctx = engine("running")
  SUS.index = { sv: ["20", "1"] }
  SUS.bufs.clear()
  DATA.sounds = emptySounds()
})
afterEach(() => {
  vi.useRealTimers()
})

test("words without recordings are followed in silence, at the estimated pace", async () => {
  const segs = en.sumSegs(7, "+", 5, 12)
  expect(await suSay(segs, "en", listeners)).toBe(3705)
  expect(segs.flatMap(seg => [seg.t0, seg.t1])).toEqual([
    40, 645, 865, 1425, 1480, 2040, 2260, 2910, 2965, 3615,
  ])
  vi.advanceTimersByTime(930)
  expect(calls).toEqual([0, 1])
  vi.advanceTimersByTime(9000)
  expect(calls).toEqual([0, 1, 2, 3, 4, null, "done"])
})

test("recordings are trimmed, levelled and scheduled back to back, and fetched until they are there", async () => {
  vi.mocked(fetch).mockResolvedValueOnce(new Response(null, { status: 503 }))
  await suSay(sv.numberSegs(1), "sv")
  await suSay(sv.numberSegs(21), "sv")
  const word = (when: number) => ({
    when: expect.closeTo(when, 3),
    from: expect.closeTo(0.4833, 3),
    len: expect.closeTo(0.3333, 3),
    gain: expect.closeTo(1.62),
  })
  expect(played).toEqual([word(10.09), word(10.423)])
  await suSay(sv.numberSegs(21), "sv")
  expect(fetch).toHaveBeenCalledTimes(3)
})

test.each([
  ["the voice is off", () => (S.voice = false)],
  ["the recording is silent", () => (loudness = 0.005)],
  ["the file is missing", () => vi.stubGlobal("fetch", () => Promise.reject(new Error("gone")))],
  ["the audio engine won't wake", () => (SND.ctx = engine("suspended"))],
])("the lights run without sound when %s", async (_, arrange) => {
  arrange()
  void suSay(sv.numberSegs(21), "sv", listeners)
  await vi.advanceTimersByTimeAsync(3000)
  expect([played, calls]).toEqual([[], [0, 1, null, "done"]])
})

test("a phrase stopped while it loads neither sounds nor calls", async () => {
  const phrase = suSay(sv.numberSegs(21), "sv", listeners)
  suStop()
  await vi.advanceTimersByTimeAsync(3000)
  expect([await phrase, played, calls]).toEqual([0, [], []])
})

test.each([
  [0, [0]],
  [null, [0, 1, null]],
])("a phrase stopped from inside the call with %s calls nothing more", async (at, expected) => {
  await suSay(en.numberSegs(21), "en", { ...listeners, onSeg: i => calls.push(i) && i === at && suStop() })
  vi.advanceTimersByTime(3000)
  expect(calls).toEqual(expected)
})

test("a word's recording is looked for by its text, then folded, then by its key", () => {
  const names = ["ett två", "ett_två", "ett tva", "ett_tva", "key"]
  DATA.sounds.set("sv", new Map(names.map(name => [name, `at ${name}`])))
  for (const name of names) {
    expect(suSoundUrl("sv", suSeg("KEY", "Ett två"))).toBe(`at ${name}`)
    DATA.sounds.get("sv")!.delete(name)
  }
  expect(suSoundUrl("sv", suSeg("KEY", "Ett två"))).toBeNull()
})
