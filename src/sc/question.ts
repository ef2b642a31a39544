import { scShuffle } from "./chance.ts"
import type { Topic } from "./topics.ts"

/** What a generator or a bank returns, and what the quiz shows and judges. */
export interface Question {
  /** The question line. */
  text?: string
  /** A short text or emoji shown large. */
  big?: string
  /** A picture; then `big` is not shown. */
  svg?: string
  /** "choice": a tap on one of the choices; "num": a number typed on the pad. */
  kind: "choice" | "num"
  answer: string | number
  choices?: string[]
  /** Shown after a typed number. */
  unit?: string
  /** Names the content: two questions with one key are the same question. */
  key?: string
  topic?: Topic
}

/** A question that has been through the question maker. */
export type MadeQuestion = Question & { key: string; topic: Topic }

/** The right answer and the first different wrong ones, up to n in all, shuffled. */
export function scChoices(correct: unknown, wrongs: readonly unknown[], n = 4): string[] {
  const list = [String(correct)]
  for (const wrong of wrongs) {
    if (list.length >= n) break
    const text = String(wrong)
    if (!list.includes(text)) list.push(text)
  }
  return scShuffle(list)
}
