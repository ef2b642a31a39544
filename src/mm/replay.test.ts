import { expect, test } from "vitest"
import { inEnglish } from "../kit/texts.testing.ts"
import { TABLES } from "../shell/content.ts"
import { mmReplayCaption, mmReplayPlayer } from "./replay.ts"
import texts from "./texts.json"

TABLES.mm = inEnglish(texts)

const guesses = ["0011", "2233", "2245", "2354", "2345"].map(digits => [...digits].map(Number))
const game = { len: 4, colors: 6, tries: 6, secret: [2, 3, 4, 5], guesses, over: true }

test.each([
  [1, "", /^Guess 1: 0 black, 0 white. No hits at all .* Still possible: 256 codes.$/],
  [3, "tip", /guess 2 got 1 black and 1 white, .* guess 2 would have got 2 black and 0 white/],
  [4, "tip", /Now only 1 code is possible!$/],
  [2, "memory", /A good guess/],
  [5, "memory", /^Guess 5: 4 black, 0 white. Correct! The code was cracked in 5 attempts.$/],
])("the caption of guess %i", (n, kind, text) => {
  expect(mmReplayCaption(game, n, [1296, 256, 56, 2, 1, 1])).toEqual({
    kind,
    text: expect.stringMatching(text),
  })
})

test("that only one code is left is told once", () => {
  const again = { ...game, guesses: [...guesses.slice(0, 4), guesses[0]] }
  expect(mmReplayCaption(again, 5, [1296, 256, 56, 2, 1, 1]).text).not.toContain("possible")
})

test("only a lost game's last caption names the code", () => {
  const lost = { ...game, guesses: guesses.slice(0, 2) }
  expect(mmReplayCaption(lost, 2, null).text).toMatch(
    /known. Out of guesses. .* Blue\s– Yellow\s– Purple\s– Cyan.$/,
  )
  expect(mmReplayCaption({ ...lost, over: false }, 2, null).text).not.toContain("Out of guesses")
})

test("a replay that no game can have left opens nothing", () => {
  expect(mmReplayPlayer(game)?.steps).toBe(5)
  for (const fault of [
    { secret: null },
    { secret: [2, 3, 4, 6] },
    { guesses: [[1]] },
    { tries: 1e9 },
    { colors: 99 },
  ])
    expect(mmReplayPlayer({ ...game, ...fault })).toBeNull()
})

test("every language names twelve colours", () => {
  for (const names of Object.values(texts.col_names)) expect(new Set(names.split("|")).size).toBe(12)
})
