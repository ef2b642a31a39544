import { expect, test } from "vitest"
import { XvMic } from "./mic.ts"
import { xvrResample } from "./speech.ts"
import { xvrFindVoice, xvrPrepare, xvrWavBytes } from "./voice.ts"

const FRAME = 221

/** Stretches of so many frames, quiet and loud by turns. */
const take = (frames: number[], level = 0.2): Float32Array =>
  Float32Array.from(frames.flatMap((count, i) => Array(count * FRAME).fill(i % 2 ? level : 0)))

test.each([
  ["too short", [1, 3], null],
  ["one click", [50, 3, 50], null],
  ["only clicks", [30, 3, 20, 3, 20, 3, 20, 3, 30], null],
  ["a song without a breath", [10, 90], [10, 100]],
  ["a hum with rests", [25, 75], [25, 100]],
  ["the longest of some syllables", [30, 4, 20, 6, 20, 6, 30], [54, 60]],
  ["a gap that joins", [30, 5, 15, 20, 30], [30, 70]],
  ["a gap that parts a tap from the voice", [30, 5, 16, 20, 30], [51, 71]],
  ["a long pause in the middle", [30, 20, 300, 20, 30], [30, 370]],
])("the voice in %s", (_, frames, found) => {
  const voice = xvrFindVoice(take(frames), 22050)
  expect(voice && [voice.start / FRAME, voice.end / FRAME]).toEqual(found)
})

type Sound = "hum" | "babble" | "breath" | "whisper" | "knock" | "room"

const SOUNDS: Record<Sound, (seconds: number, part: number, noise: number) => number> = {
  hum: seconds => Math.sin(2 * Math.PI * 180 * seconds) + 0.4 * Math.sin(2 * Math.PI * 360 * seconds),
  babble: seconds => (seconds % 1 < 0.6 ? Math.sin(2 * Math.PI * 180 * seconds) : 0),
  breath: (_, part, noise) => noise * Math.sin(Math.PI * part),
  whisper: (seconds, _, noise) => noise * Math.sin(2 * Math.PI * 2 * seconds) ** 2,
  knock: seconds => Math.sin(2 * Math.PI * 200 * seconds) * Math.exp(-seconds / 0.03),
  room: (_seconds, _part, noise) => noise,
}

/** Sounds of so many frames, each at its level, in a room that is never quite silent. */
function scene(sounds: [frames: number, sound: Sound, level: number][]): Float32Array {
  let seed = 1
  const noise = () => (seed = (seed * 48271) % 2147483647) / 1073741823 - 1
  return Float32Array.from(
    sounds.flatMap(([frames, sound, level]) =>
      Array.from({ length: frames * FRAME }, (_, i) => {
        const heard = SOUNDS[sound](i / 22050, i / frames / FRAME, noise())
        return level * heard + 0.001 * noise()
      }),
    ),
  )
}

// a sentence, a pause of 0.7 s, and what comes then
test.each<[what: string, sound: Sound, frames: number, level: number, kept: boolean]>([
  ["a sentence 16 dB softer", "hum", 60, 0.03, true],
  ["one soft word", "hum", 15, 0.03, true],
  ["a whisper", "whisper", 100, 0.04, true],
  ["a breath", "breath", 70, 0.03, false],
  ["a knock on the table", "knock", 25, 0.1, false],
  ["a click", "room", 3, 0.1, false],
])("%s at the end", (_, sound, frames, level, kept) => {
  const after = xvrFindVoice(
    scene([
      [100, "room", 0],
      [200, "hum", 0.19],
      [70, "room", 0],
      [frames, sound, level],
      [150, "room", 0],
    ]),
    22050,
  )!
  expect(Math.abs(after.end / FRAME - (kept ? 370 + frames : 300))).toBeLessThan(15)
})

test.each<[what: string, sound: Sound, level: number, isVoice: boolean]>([
  ["a hummed song", "hum", 0.1, true],
  ["a softly hummed song", "hum", 0.02, true],
  ["a distant voice with pauses", "babble", 0.006, true],
  ["a noisy room", "room", 0.025, false],
  ["a quiet room", "room", 0.005, false],
])("%s from the first moment to the last", (_, sound, level, isVoice) => {
  expect(xvrPrepare(scene([[1000, sound, level]]), 22050, true)).toMatchObject({ voice: isVoice, cut: 0 })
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
