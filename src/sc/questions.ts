import { own } from "../kit/records.ts"
import { S } from "../shell/settings.ts"
import { SC_ROUND, scBankQ } from "./banks.ts"
import { scPick } from "./chance.ts"
import { SC_GEN } from "./generators/index.ts"
import type { MadeQuestion, Question } from "./question.ts"
import type { Topic } from "./topics.ts"

/** How many bank questions are remembered, and how many of the oldest go when there are more. */
const MOST_LAST = 4000
const DROPPED = 1000
const MOST_RECENT = 120

const sound = ({ kind, answer, choices }: Question): boolean =>
  kind === "num"
    ? typeof answer === "number" && Number.isFinite(answer)
    : (choices ?? []).includes(String(answer))

/** A question of the topic for the year, or none when four attempts fail. */
export function scMake(topic: Topic, year: number): MadeQuestion | null {
  for (let attempt = 0; attempt < 4; attempt++) {
    try {
      const made = topic.gen ? own(SC_GEN, topic.gen)?.(year) : scBankQ(topic, year)
      if (made && sound(made))
        return { ...made, topic, key: made.key || `${topic.id}${made.big ?? ""}${made.text ?? ""}` }
    } catch {
      // a generator without a question for this year is a failed attempt
    }
  }
  return null
}

/** Makes room in a full memory. */
function dropOldest(last: Record<string, number>): void {
  const keys = Object.keys(last)
  if (keys.length <= MOST_LAST) return
  keys.sort((a, b) => last[a] - last[b])
  for (const old of keys.slice(0, DROPPED)) delete last[old]
}

/** Remembers a question that goes into a round. The next save of the settings stores it. */
export function scMarkSeen({ topic, key }: MadeQuestion): void {
  const memory = S.sc
  if (topic.gen) {
    memory.recent.push(key)
    if (memory.recent.length > MOST_RECENT) memory.recent.splice(0, memory.recent.length - MOST_RECENT)
    return
  }
  const isNew = !Object.hasOwn(memory.last, key)
  memory.last[key] = ++memory.tick
  if (isNew) dropOldest(memory.last)
}

/** A missed bank question counts as never asked, so it soon comes back. Tells whether it was remembered. */
export function forget({ topic, key }: MadeQuestion): boolean {
  if (topic.gen || !Object.hasOwn(S.sc.last, key)) return false
  delete S.sc.last[key]
  return true
}

/** A question that is new to the round, or none when the topics have no more. */
export function scNextQuestion(topics: Topic[], year: number, seen: Set<string>): MadeQuestion | null {
  for (let attempt = 0; attempt < 24; attempt++) {
    const question = scMake(scPick(topics), year)
    if (!question || seen.has(question.key)) continue
    if (attempt < 16 && question.topic.gen && S.sc.recent.includes(question.key)) continue
    seen.add(question.key)
    scMarkSeen(question)
    return question
  }
  return null
}

/** The questions of a round: ten, or fewer when the topics run dry after the fourth. */
export function questionsFor(topics: Topic[], year: number, seen: Set<string>): MadeQuestion[] {
  const list: MadeQuestion[] = []
  for (let place = 0; place < SC_ROUND; place++) {
    const fresh = scNextQuestion(topics, year, seen)
    if (!fresh && list.length >= 4) break
    const question = fresh ?? scMake(scPick(topics), year)
    if (question) list.push(question)
  }
  return list
}
