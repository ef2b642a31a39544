import table from "./topics.txt?raw"

export interface Subject {
  id: string
  icon: string
  name: string
}

export interface TopicOptions {
  /** The generator that makes its questions ... */
  gen?: string
  /** ... or the bank from which they are drawn, and the question around a line's prompt. */
  bank?: string
  q?: string
  /** The prompt's first part is shown large and left out of the question. */
  big?: boolean
  /** Missing wrong answers are taken from other lines; on unless switched off. */
  fill?: boolean
  /** Shows the answer and asks for the prompt. */
  swap?: boolean
  /** The wrong answers are made of the prompt's two words. */
  compound?: boolean
  /** The question stands alone, without a prompt. */
  none?: boolean
}

/** A bank's question. */
export interface BankLine {
  /** The years in which it is offered. */
  gmin: number
  gmax: number
  /** Prompt, answer and wrong answers as written. */
  pr: string
  a: string
  w: string[]
  /** Under which the memory knows the question. */
  key: string
}

export interface Topic extends TopicOptions {
  id: string
  subj: string
  /** The first and the last school year. */
  g: [number, number]
  icon: string
  name: string
  /** The bank's lines, parsed on first use. */
  lines?: BankLine[]
}

export const SC_SUBJECTS: Subject[] = [
  { id: "math", icon: "🔢", name: "Matematik¦Maths¦Математика" },
  { id: "swe", icon: "📚", name: "Svenska¦Swedish¦Шведский язык" },
  { id: "eng", icon: "🔤", name: "Engelska¦English¦Английский язык" },
  { id: "geo", icon: "🌍", name: "Geografi¦Geography¦География" },
  { id: "nat", icon: "🔬", name: "Natur och teknik¦Science¦Природо\u00ADведение" },
]

/** In the order of the first page. Results and memories are stored under the ids. */
export const SC_TOPICS: Topic[] = []

export function scTopic(
  id: string,
  subj: string,
  g1: number,
  g2: number,
  icon: string,
  name: string,
  options: TopicOptions,
): void {
  SC_TOPICS.push({ id, subj, g: [g1, g2], icon, name, ...options })
}

export const scSubj = (id: string): Subject | undefined => SC_SUBJECTS.find(subject => subject.id === id)

/** The topics of a subject (of any when empty) in a year (in any when 0). */
export const scTopicsOf = (subject: string, year: number): Topic[] =>
  SC_TOPICS.filter(
    ({ subj, g }) => (!subject || subj === subject) && (!year || (g[0] <= year && year <= g[1])),
  )

// A line is id|subject|years|icon|name|generator or id|subject|years|icon|name|bank and options|question.
for (const line of table.trim().split("\n")) {
  const [id, subj, years, icon, name, source, q] = line.split("|")
  const [g1, g2] = years.split("-").map(Number)
  const [maker, ...flags] = source.split(" ")
  const options: TopicOptions = q ? { bank: maker, q } : { gen: maker }
  for (const flag of flags) options[flag.replace("no-", "") as "fill" | "big"] = !flag.startsWith("no-")
  scTopic(id, subj, g1, g2, icon, name, options)
}
