import { expect, test } from "vitest"
import { seeded } from "../kit/random.ts"
import { mmConsistent, mmEvaluate, mmGenerate, mmRemaining } from "./rules.ts"

const code = (digits: string) => [...digits].map(Number)
const history = (secret: string, ...guesses: string[]) =>
  guesses.map(code).map(guess => ({ guess, fb: mmEvaluate(code(secret), guess) }))

test.each([
  ["0011", "1100", [0, 4]],
  ["0123", "0000", [1, 0]],
  ["0012", "0103", [1, 2]],
  ["543210", "543210", [6, 0]],
])("%s answers %s with %j", (secret, guess, answer) => {
  expect(mmEvaluate(code(secret), code(guess))).toEqual(answer)
})

test("each peg of the secret answers one peg of the guess at most", () => {
  const { next } = seeded(3)
  for (let round = 0; round < 500; round++) {
    const [secret, guess] = [mmGenerate(6, 5, next), mmGenerate(6, 5, next)]
    const black = secret.filter((peg, i) => peg === guess[i]).length
    const unused = [...secret]
    const found = guess.filter(peg => unused.includes(peg) && unused.splice(unused.indexOf(peg), 1))
    expect(mmEvaluate(secret, guess)).toEqual([black, found.length - black])
  }
})

test("a secret may have any of the colours", () => {
  expect(new Set(mmGenerate(600, 5, seeded(3).next)).size).toBe(5)
})

test("the answers narrow down the possible codes", () => {
  const records = history("2345", "0011", "2233")
  expect(mmRemaining(4, 6, records)).toEqual([1296, 256, 56])
  expect(mmConsistent(code("2354"), records)).toBe(true)
  expect(mmConsistent(code("2245"), records)).toBe(false)
})

test("six pegs are counted up to eight colours", () => {
  expect(mmRemaining(6, 8, history("701234", "701234"))).toEqual([262144, 1])
  expect(mmRemaining(6, 9, [])).toBeNull()
})
