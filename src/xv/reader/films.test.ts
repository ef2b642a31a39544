import { expect, test } from "vitest"
import { XV_DEFAULTS } from "../defaults.ts"
import { sampleBook, sound } from "../fixtures.testing.ts"
import { XvBook } from "../model/book.ts"
import { XvEngine } from "../sound/engine.ts"
import { XvConductor } from "./conductor.ts"
import { xvVideoTick } from "./films.ts"

function scene() {
  let now = 0
  const book = new XvBook(sampleBook({ media: { audio: { plain: { p1: sound("a", 9000) } } } }))
  const cond = new XvConductor(new XvEngine(() => now, true), book, [[0]], "child", "plain", XV_DEFAULTS)
  const film = {
    dataset: { page: "0" },
    currentTime: 0,
    playbackRate: 1,
    paused: true,
    ended: false,
    play: async () => Object.assign(film, { paused: false, ended: false }),
    pause: () => (film.paused = true),
  }
  const at = (time: number) => {
    now = time
    cond.tick()
    xvVideoTick([film as unknown as HTMLVideoElement], cond)
    return [film.currentTime, film.paused ? "paused" : "running"]
  }
  cond.play()
  return { cond, film, at }
}

test("a film follows its page's recording, and is seldom sought", () => {
  const { cond, film, at } = scene()
  expect([at(100), at(1500), at(1700)].join(" ")).toBe("0.1,running 0.1,running 1.7,running")
  cond.setSpeed(200)
  expect([at(1800)[0], film.playbackRate]).toEqual([1.7, 2])
  cond.pause()
  expect(at(1900)).toEqual([1.7, "paused"])
  cond.stop()
  expect(at(2000)).toEqual([0, "paused"])
})

test("a film that has ended rests, but plays again in a second reading", () => {
  const { cond, film, at } = scene()
  Object.assign(film, { currentTime: 5, ended: true })
  expect([at(4700), at(8000)].join(" ")).toBe("5,paused 5,paused")
  cond.replay()
  expect(at(8100)).toEqual([0.1, "running"])
})
