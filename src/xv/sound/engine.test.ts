import { beforeEach, expect, test, vi } from "vitest"
import { XV_BUF, xvBufferOf, xvPreload } from "./buffers.ts"
import { XvEngine } from "./engine.ts"
import { fakeOutput } from "./output.testing.ts"

let now = 0
let output: ReturnType<typeof fakeOutput>
let engine: XvEngine

beforeEach(() => {
  now = 0
  output = fakeOutput()
  engine = new XvEngine(() => now)
})

function speak(ms = 2000) {
  const sound = engine.open({ f: "a", ms }, "speech")
  sound.play()
  return sound
}

test("a sound keeps its place through a pause and a change of speed, and the speaker follows", async () => {
  const sound = speak()
  await output.decode("a")
  now = 600
  sound.pause()
  now = 5000
  sound.resume()
  now = 5400
  engine.setSpeed(200)
  engine.setVolume("speech", 40)
  expect(
    output.sources.map(one => [one.offset, one.playbackRate.value, one.gain?.value, !!one.stopped]),
  ).toEqual([
    [0, 1, 1, true],
    [0.6, 1, 1, true],
    [1, 2, 0.4, false],
  ])
  output.sources[2].onended?.()
  now = 5899
  expect([sound.position(), sound.done]).toEqual([1998, false])
  now = 5900
  expect(sound.done).toBe(true)
})

test.each([
  ["is decoded", 4, 1],
  ["fails", null, 0],
])("the clock stands still until a file %s", async (_, bytes, sources) => {
  const sound = speak()
  now = 1500
  expect([sound.position(), sound.holding()]).toEqual([0, true])
  await output.decode("a", bytes)
  now = 1600
  expect([sound.position(), sound.takeShift(), sound.takeShift()]).toEqual([100, 1500, 0])
  expect(output.sources).toHaveLength(sources)
  expect([speak().holding(), output.fetched]).toEqual([false, ["a"]])
})

test("a decoding that takes too long is given up, but for music, and one that comes after a stop stays silent", async () => {
  const [slow, stopped] = [speak(), speak()]
  engine.open({ f: "a" }, "music", true).play()
  stopped.close()
  now = 4001
  engine.tick()
  now = 5000
  await output.decode("a")
  expect([slow.position(), slow.takeShift(), output.sources.length]).toEqual([999, 0, 1])
})

test("the end waits for a speaker that lags, but not for long", async () => {
  const [first, second] = [speak(), speak()]
  await output.decode("a")
  now = 2000
  engine.tick()
  now = 2399
  output.sources[0].onended?.()
  expect([first.done, second.done, second.holding()]).toEqual([true, false, true])
  now = 2400
  expect(second.done).toBe(true)
})

test("music loops, effects close by themselves, and the eleventh pushes out the oldest", () => {
  engine = new XvEngine(() => now, true)
  const music = engine.open({ f: "m", ms: 1500 }, "music", true)
  music.play()
  const effects = Array.from({ length: 11 }, () => engine.playFx({ f: "e" }))
  expect(engine.openSounds).toEqual([music, ...effects.slice(1)])
  now = 1500
  engine.tick()
  expect([engine.openSounds, music.position(), output.fetched]).toEqual([[music], 0, []])
})

test("a full cache lets go of what was used longest ago, and of what the network refused", async () => {
  for (const f of ["a", "b", "c", "a", "bad", "d"]) xvBufferOf({ f })
  await output.decode("bad", null)
  for (const f of "abcd") await output.decode(f, 20 << 20)
  vi.stubGlobal("fetch", () => Promise.reject(new TypeError("no network")))
  await xvBufferOf({ f: "lost" }).decoding
  expect([...XV_BUF.keys()]).toEqual(["a", "bad", "d"])
})

test("three files are preloaded at a time, and a newer list ends an older one", async () => {
  void xvPreload([null, ...[..."aabcde"].map(f => ({ f }))])
  expect(output.fetched.join("")).toBe("abc")
  await output.decode("b")
  void xvPreload([{ f: "x" }])
  await output.decode("a")
  expect(output.fetched.join("")).toBe("abcdx")
})
