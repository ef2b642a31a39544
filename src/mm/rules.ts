import { luck } from "../kit/random.ts"
import { MM_COLORS } from "./colours.ts"

/** Black: the right colour in its place. White: a right colour elsewhere. */
export type MmAnswer = [black: number, white: number]

export interface MmGuess {
  guess: number[]
  fb: MmAnswer
}

const MOST_COUNTED = 300_000

export const mmGenerate = (len: number, colors: number, rnd: () => number = luck.next): number[] =>
  Array.from({ length: len }, () => Math.floor(rnd() * colors))

/** For each colour: the secret's unanswered pegs, less the guess's. */
const spare = new Int8Array(MM_COLORS.length)

/** The answer to a guess by the code that begins at `from`, as black × 8 + white. */
function packedAnswer(codes: ArrayLike<number>, from: number, guess: readonly number[]): number {
  for (let i = 0; i < guess.length; i++) spare[codes[from + i]] = spare[guess[i]] = 0
  let answer = 0
  for (let i = 0; i < guess.length; i++) {
    const peg = codes[from + i]
    if (peg === guess[i]) answer += 8
    else {
      if (spare[peg]++ < 0) answer++
      if (spare[guess[i]]-- > 0) answer++
    }
  }
  return answer
}

const packed = ([black, white]: MmAnswer) => black * 8 + white

export function mmEvaluate(secret: readonly number[], guess: readonly number[]): MmAnswer {
  const answer = packedAnswer(secret, 0, guess)
  return [answer >> 3, answer & 7]
}

/** Could this guess be the secret, after those answers? */
export const mmConsistent = (guess: readonly number[], history: readonly MmGuess[]): boolean =>
  history.every(earlier => packedAnswer(guess, 0, earlier.guess) === packed(earlier.fb))

/** How many codes were possible at first and after each guess; null when there are too many to count. */
export function mmRemaining(len: number, colors: number, history: readonly MmGuess[]): number[] | null {
  let left = colors ** len
  if (left > MOST_COUNTED) return null
  const codes = new Uint8Array(left * len)
  for (let code = 0; code < left; code++)
    for (let i = len - 1, rest = code; i >= 0; i--, rest = (rest / colors) | 0)
      codes[code * len + i] = rest % colors
  const counts = [left]
  for (const { guess, fb } of history) {
    const answer = packed(fb)
    let end = 0
    for (let from = 0; from < left * len; from += len)
      if (packedAnswer(codes, from, guess) === answer)
        for (let i = 0; i < len; i++) codes[end++] = codes[from + i]
    left = end / len
    counts.push(left)
  }
  return counts
}
