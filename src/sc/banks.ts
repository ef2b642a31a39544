import { own } from "../kit/records.ts"
import { S } from "../shell/settings.ts"
import { scPick, scShuffle } from "./chance.ts"
import { type Question, scChoices } from "./question.ts"
import { scFill, scL } from "./texts.ts"
import type { BankLine, Topic } from "./topics.ts"

/** Places in a round. */
export const SC_ROUND = 10

const files = import.meta.glob<string>(["./banks/*.txt", "!./banks/animals.txt", "!./banks/names.txt"], {
  query: "?raw",
  import: "default",
  eager: true,
})

/** Question lines by bank: grade|prompt|answer|wrong;wrong;wrong. */
export const SC_BANKS: Record<string, string> = Object.fromEntries(
  Object.entries(files).map(([path, text]) => [path.slice("./banks/".length, -".txt".length), text]),
)

function parseLine(topic: Topic, line: string): BankLine {
  const [years, pr = "", a = "", wrong = ""] = line.split("|")
  const [first, last] = years.split("-")
  return {
    gmin: Number(first),
    gmax: last ? Number(last) : 6,
    pr,
    a,
    w: wrong.split(";").filter(Boolean),
    key: `${topic.id}|${pr}|${a}`,
  }
}

export function scBankItems(topic: Topic): BankLine[] {
  topic.lines ??= (own(SC_BANKS, topic.bank ?? "") ?? "")
    .trim()
    .split(/\r?\n/)
    .filter(Boolean)
    .map(line => parseLine(topic, line))
  return topic.lines
}

/** The lines for a year: those of the last three years, or all up to it when these are too few. */
function poolOf(lines: BankLine[], year: number): BankLine[] {
  const open = lines.filter(({ gmin, gmax }) => gmin <= year && year <= gmax)
  const near = open.filter(({ gmin }) => gmin >= year - 2)
  if (near.length >= 6) return near
  return open.length ? open : lines
}

/** The pool's lines that were asked longest ago, in random order among equals. */
function oldest(pool: BankLine[]): BankLine[] {
  const asked = S.sc.last
  const sorted = scShuffle(pool)
    .map(line => ({ line, tick: own(asked, line.key) ?? 0 }))
    .sort((a, b) => a.tick - b.tick)
  const keep = Math.max(Math.min(pool.length, SC_ROUND + 2), Math.ceil(pool.length / 3))
  return sorted.slice(0, keep).map(({ line }) => line)
}

/** The two words the wrong way round, apart, or with a hyphen. */
function wrongCompounds({ pr, a }: BankLine): string[] {
  const [first, second] = pr.split(" + ")
  return [second + first, `${first} ${second}`, `${first}-${second}`, first + second].filter(
    word => word !== a,
  )
}

/** A question from one line of the topic's bank. */
export function scBankQ(topic: Topic, year: number): Question {
  const lines = scBankItems(topic)
  const line = scPick(oldest(poolOf(lines, year)))
  const [prompt, right] = topic.swap ? [line.a, line.pr] : [line.pr, line.a]
  const answer = scL(right)
  const wrongs = (topic.compound ? wrongCompounds(line) : line.w).map(scL)
  if (topic.fill !== false && wrongs.length < 3) {
    const others = lines.filter(other => other !== line && other.gmin <= year)
    for (const other of scShuffle(others.map(({ pr, a }) => scL(topic.swap ? pr : a)))) {
      if (wrongs.length >= 3) break
      if (other !== answer && !wrongs.includes(other)) wrongs.push(other)
    }
  }
  const template = scL(topic.q ?? "")
  const values = topic.none ? [] : prompt.split("~").map(scL)
  return {
    text: topic.big ? template.replace("{0}", "").trim() : scFill(template, values),
    big: topic.big ? values[0] : undefined,
    kind: "choice",
    answer,
    choices: scChoices(answer, scShuffle(wrongs)),
    key: line.key,
  }
}
