import { bench, describe } from "vitest"
import { seeded } from "../kit/random.ts"
import { completed } from "../kit/records.ts"
import { S } from "../shell/settings.ts"
import { SC_LUCK } from "./chance.ts"
import { SC_DEFAULTS } from "./defaults.ts"
import { questionsFor } from "./questions.ts"
import { SC_TOPICS } from "./topics.ts"

S.ui = "sv"
S.sc = completed(SC_DEFAULTS, undefined)
SC_LUCK.source = seeded(1)

describe("filling a thousand rounds", () => {
  for (const [id, year] of [
    ["en_words", 5],
    ["geo_cap", 1],
    ["word", 6],
    ["nat_animals", 4],
  ] as const) {
    const topic = SC_TOPICS.find(one => one.id === id)!
    bench(
      `${id}, year ${year}`,
      () => {
        for (let round = 0; round < 1000; round++) questionsFor([topic], year, new Set())
      },
      { iterations: 3, time: 0, warmupIterations: 1, warmupTime: 0 },
    )
  }
})
