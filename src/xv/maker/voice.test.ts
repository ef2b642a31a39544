import { expect, test } from "vitest"
import { XvMic } from "./mic.ts"
import { xvrFindVoice, xvrPrepare, xvrResample, xvrWavBytes } from "./voice.ts"

const FRAME = 221

/** Stretches of so many frames, quiet and loud by turns. */
const take = (frames: number[], level = 0.2): Float32Array =>
  Float32Array.from(frames.flatMap((count, i) => Array(count * FRAME).fill(i % 2 ? level : 0)))

test.each([
  ["too short", [1, 3], null],
  ["one click", [50, 3, 50], null],
  ["only clicks", [30, 3, 20, 3, 20, 3, 20, 3, 30], null],
  ["a steady hum", [10, 90], null],
  ["a hum with rests", [25, 75], [25, 100]],
  ["the longest of some syllables", [30, 4, 20, 6, 20, 6, 30], [54, 60]],
  ["a gap that joins", [30, 5, 15, 20, 30], [30, 70]],
  ["a gap that parts a tap from the voice", [30, 5, 16, 20, 30], [51, 71]],
  ["a long pause in the middle", [30, 20, 300, 20, 30], [30, 370]],
])("the voice in %s", (_, frames, found) => {
  const voice = xvrFindVoice(take(frames), 22050)
  expect(voice && [voice.start / FRAME, voice.end / FRAME]).toEqual(found)
})

test("long pauses at the ends are cut, and a quiet voice is lifted at most three times", () => {
  const { pcm, ...rest } = xvrPrepare(take([200, 100, 200]), 22050, true)
  expect(rest).toEqual({ ms: 1702, span: [250, 1252], cut: 3309, voice: true })
  expect(pcm[6000]).toBeCloseTo(0.6)
  expect(xvrPrepare(take([200, 100, 200], 0.5), 22050, false)).toMatchObject({
    ms: 5011,
    cut: 0,
    span: [2005, 3007],
  })
  expect(xvrPrepare(take([50, 100, 50], 0.007), 22050, true)).toMatchObject({ voice: false, span: null })
})

test("only an end that was cut is faded", () => {
  const hissing = take([10, 100, 200], 0.9).map(sample => sample || 0.001)
  const { pcm, span } = xvrPrepare(hissing, 22050, true)
  expect([span![0], pcm[0], pcm.at(-1), pcm.at(-177)]).toEqual([100, hissing[0], 0, hissing[0]])
})

test("resampling weighs each sample by the part of it that is covered", () => {
  expect([...xvrResample(Float32Array.of(3, 6, 9, 0), 3, 2)]).toEqual([4, 8])
  expect([...xvrResample(Float32Array.of(1, 2), 1, 2)]).toEqual([1, 1, 2, 2])
})

test("WAV bytes", () => {
  const bytes = Buffer.from(xvrWavBytes(Float32Array.of(0.5, -0.5, 2, -1, Number.NaN), 22050))
  expect(bytes.toString("hex", 0, 44)).toBe(
    "524946462e00000057415645666d742010000000010001002256000044ac000002001000646174610a000000",
  )
  expect([0, 1, 2, 3, 4].map(i => bytes.readInt16LE(44 + 2 * i))).toEqual([16383, -16384, 32767, -32768, 0])
})

test("no sample is lost or doubled at a cut", () => {
  const mic = new XvMic()
  const hear = (...samples: number[]) => mic.hear(Float32Array.from(samples))
  hear(9)
  mic.begin()
  hear(1, 2)
  hear(3)
  const first = mic.cut()
  hear(4, 5)
  expect([first, mic.cut(), mic.cut()].map(({ raw }) => [...raw])).toEqual([[1, 2, 3], [4, 5], []])
})
