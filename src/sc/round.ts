import { change } from "../kit/records.ts"
import type { MadeQuestion } from "./question.ts"
import { questionsFor } from "./questions.ts"
import type { Topic } from "./topics.ts"

export interface Entry {
  q: MadeQuestion
  /** This is its second showing. */
  retry: boolean
  /** It has been answered wrong. */
  miss: boolean
}

/** The first page's choices and the round that is played. */
export const SC = {
  /** 0 and an empty subject mean not chosen. */
  pick: { grade: 0, subject: "" },
  topics: [] as Topic[],
  g: 0,
  mixed: false,
  subject: "",
  /** Still to be answered, the one on show first. */
  queue: [] as Entry[],
  /** Done with: answered right, or wrong for the second time. */
  resolved: 0,
  /** Answered right at the first try. */
  firstOk: 0,
  total: 10,
  cur: null as Entry | null,
  answered: false,
  typed: "",
  /** Nothing is shown or typed while the round isn't running. */
  over: true,
  seen: new Set<string>(),
}

export function newRound(topics: Topic[], year: number, mixed: boolean): void {
  const seen = new Set<string>()
  const queue = questionsFor(topics, year, seen).map(q => ({ q, retry: false, miss: false }))
  change(SC, {
    topics,
    g: year,
    mixed,
    subject: SC.pick.subject,
    queue,
    resolved: 0,
    firstOk: 0,
    total: Math.max(queue.length, 1),
    cur: null,
    answered: false,
    typed: "",
    over: false,
    seen,
  })
}

/** Moves the queue on: a first wrong answer puts its question at the end, once. */
export function settle(right: boolean): void {
  const entry = SC.queue.shift()
  if (!entry) return
  SC.answered = true
  if (right && !entry.miss) SC.firstOk++
  if (right || entry.retry) SC.resolved++
  else {
    entry.retry = entry.miss = true
    SC.queue.push(entry)
  }
}

/** The share that was right at the first try. */
export const roundPercent = (): number => Math.round((100 * SC.firstOk) / SC.total)

export const scStars = (percent: number): number =>
  percent >= 90 ? 3 : percent >= 70 ? 2 : percent >= 1 ? 1 : 0

export const starText = (percent: number): string => {
  const stars = scStars(percent)
  return "★".repeat(stars) + "☆".repeat(3 - stars)
}

/** Under which the best result of a topic, or of a subject's mixed rounds, is kept. */
export const scBestKey = (id: string, year: number): string => `${id}_${year}`

export const roundKey = (): string =>
  scBestKey(SC.mixed ? `mix_${SC.subject}` : (SC.topics[0]?.id ?? ""), SC.g)

/** One key of the number pad: a digit, "," or "⌫". */
export function typeKey(typed: string, key: string): string {
  if (key === "⌫") return typed.slice(0, -1)
  if (key === ",") return typed.includes(",") ? typed : `${typed || "0"},`
  if (typed.length >= 9) return typed
  return typed === "0" ? key : typed + key
}

export const typedIsRight = (typed: string, answer: number): boolean =>
  Math.abs(Number(typed.replace(",", ".")) - answer) < 0.000001
