import { bench, describe } from "vitest"
import { XV_DEFAULTS } from "../defaults.ts"
import { sampleBook } from "../fixtures.testing.ts"
import { XvBook } from "../model/book.ts"
import { XvEngine } from "../sound/engine.ts"
import { XvConductor } from "./conductor.ts"

const text = "The cat naps, and a dog comes to say hello. ".repeat(15)
const pages = ["p1", "p2"].map(id => ({ id, text }))
const book = new XvBook(sampleBook({ pages, word_effects: { cat: { effect: "purr" } } }))

describe("a tick on a spread of 2 × 150 words", () => {
  for (const level of ["infant", "child"]) {
    let now = 0
    const cond = new XvConductor(new XvEngine(() => now, true), book, [[0, 1]], level, "plain", XV_DEFAULTS)
    bench(level, () => {
      now += 30
      cond.play()
      cond.tick()
    })
  }
})
