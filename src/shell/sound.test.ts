import { beforeEach, expect, test, vi } from "vitest"
import { S } from "./settings.ts"
import { playWords, stopWords } from "./sound.ts"

let made: Recording[] = []

/** One named "broken" fails as in a browser: with a load error and a refused start. */
class Recording {
  paused = false
  onended = () => {}
  onerror = () => {}
  constructor(readonly path: string) {
    made.push(this)
  }
  async play() {
    if (this.path !== "broken") return
    queueMicrotask(() => this.onerror())
    throw new Error("refused")
  }
  pause() {
    this.paused = true
  }
}

const started = () => made.map(one => one.path)

beforeEach(() => {
  made = []
  S.voice = true
  vi.stubGlobal("Audio", Recording)
})

test("words follow one another, and one that can't be played is passed over exactly once", async () => {
  playWords([null, "broken", "", "hund", "собака"])
  await new Promise(done => setTimeout(done))
  expect(started()).toEqual(["broken", "hund"])
  made[1].onended()
  expect(started()).toEqual(["broken", "hund", "собака"])
})

test.each([
  ["a stop", stopWords],
  [
    "new words while the voice is off",
    () => {
      S.voice = false
      playWords(["katt"])
    },
  ],
])("%s ends the sequence", (_, end) => {
  playWords(["hund", "собака"])
  end()
  expect(made[0].paused).toBe(true)
  made[0].onended()
  expect(started()).toEqual(["hund"])
})
