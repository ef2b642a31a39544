import type { Language } from "../kit/texts.ts"

export interface CompRow {
  /** How many of this piece the box holds. */
  n: number
  name: string
  note: string
  /** The count is an estimate. */
  guess: boolean
  tags: Record<string, string>
}

export interface CompSection {
  title: string
  rows: CompRow[]
}

/** The pieces of one boxed game, in one language. */
export interface CompList {
  title: string
  sections: CompSection[]
}

/** By game and language. */
export type CompLists = Record<string, Partial<Record<Language, CompList>>>

export const rowsOf = (list: CompList): CompRow[] => list.sections.flatMap(section => section.rows)

export const countOf = (rows: readonly CompRow[]): number => rows.reduce((sum, row) => sum + row.n, 0)

/** The names of the tags, in the order in which they are first met. */
export const tagsOf = (list: CompList): string[] => [
  ...new Set(rowsOf(list).flatMap(row => Object.keys(row.tags))),
]

/** The rows by their value of the tag, in the order first met; those without it come last, under undefined. */
export function groupsOf(rows: readonly CompRow[], tag: string): [string | undefined, CompRow[]][] {
  const values = [...new Set(rows.map((row): string | undefined => row.tags[tag]))]
  // a sort always leaves undefined last
  return values.sort(() => 0).map(value => [value, rows.filter(row => row.tags[tag] === value)])
}
