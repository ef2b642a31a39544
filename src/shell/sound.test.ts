import { beforeEach, expect, test, vi } from "vitest"
import { S } from "./settings.ts"
import { playWords, stopWords } from "./sound.ts"

let started: string[] = []
let player: Player

/** A recording named "broken" fails as in a browser: with a load error and a refused start. */
class Player {
  src = ""
  paused = false
  onended = () => {}
  onerror = () => {}
  constructor() {
    player = this
  }
  async play() {
    started.push(this.src)
    if (this.src !== "broken") return
    queueMicrotask(() => this.onerror())
    throw new Error("refused")
  }
  pause() {
    this.paused = true
  }
}

beforeEach(() => {
  started = []
  S.voice = true
  vi.stubGlobal("Audio", Player)
})

test("words follow one another, and one that can't be played is passed over exactly once", async () => {
  playWords([null, "broken", "", "hund", "собака"])
  await new Promise(done => setTimeout(done))
  expect(started).toEqual(["broken", "hund"])
  player.onended()
  expect(started).toEqual(["broken", "hund", "собака"])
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
  expect(player.paused).toBe(true)
  player.onended()
  expect(started).toEqual(["hund"])
})
