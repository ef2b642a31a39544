import { twoDigits } from "../../kit/numbers.ts"
import { below, type Chance, luck, pick, shuffle } from "../../kit/random.ts"
import { own } from "../../kit/records.ts"
import { sameOnDial, suHm } from "./time.ts"

const every = (minutes: number) => Array.from({ length: 60 / minutes }, (_, i) => i * minutes)

/** The minutes that a question may use, and how far off its near choices are. */
export const SU_LEVELS = {
  hours: { minutes: every(60), step: 15 },
  halves: { minutes: every(30), step: 15 },
  quarters: { minutes: every(15), step: 15 },
  fives: { minutes: every(5), step: 5 },
  any: { minutes: every(1), step: 1 },
}

export interface Question {
  type: "set" | "read"
  target: number
  done: boolean
  /** Of a read question: the four answers, and the place of the right one. */
  choices: string[]
  answer: number
}

function dialText(t: number): string {
  const [h, m] = suHm(t)
  return `${h % 12 || 12}:${twoDigits(m)}`
}

/** A question other than the one before, and the time at which the dial starts. */
export function newQuestion(
  type: Question["type"],
  level: string,
  before: number | undefined,
  chance: Chance = luck,
): { quiz: Question; t: number } {
  const { minutes, step } = own(SU_LEVELS, level) ?? SU_LEVELS.any
  const time = (hours: number, unfit: (t: number) => boolean): number => {
    const t = 60 * below(hours, chance) + pick(minutes, chance)
    return unfit(t) ? time(hours, unfit) : t
  }
  const target = time(24, t => t === before)
  const offsets = type === "read" ? shuffle([0, step, -step, 60], chance) : []
  const choices = offsets.map(offset => dialText(target + offset))
  return {
    quiz: { type, target, done: false, choices, answer: offsets.indexOf(0) },
    t: type === "read" ? target : time(12, t => sameOnDial(t, target)),
  }
}
