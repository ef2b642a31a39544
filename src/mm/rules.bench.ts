import { bench, describe } from "vitest"
import { seeded } from "../kit/random.ts"
import { mmEvaluate, mmGenerate, mmRemaining } from "./rules.ts"

describe("Mastermind", () => {
  const { next } = seeded(1)
  const [secret, ...guesses] = Array.from({ length: 16 }, () => mmGenerate(6, 8, next))
  const history = guesses.map(guess => ({ guess, fb: mmEvaluate(secret, guess) }))
  bench("codes still possible, 6 pegs, 8 colours, 15 guesses", () => {
    mmRemaining(6, 8, history)
  })
})
