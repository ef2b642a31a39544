import { isRecord } from "../../kit/records.ts"
import { numberOr } from "../model/description.ts"
import { asText } from "../slugs.ts"

/* What servers and folders list comes from outside: every field is read as the kind that it should be. */

/** A record of the form's fields, each of the kind that it has there. */
export function shaped<T extends object>(form: T, found: unknown): T {
  const fields = isRecord(found) ? found : {}
  const read = (kind: unknown, value: unknown) =>
    typeof kind === "number"
      ? numberOr(value, kind)
      : typeof kind === "boolean"
        ? !!value
        : asText(value) || kind
  return Object.fromEntries(Object.entries(form).map(([key, kind]) => [key, read(kind, fields[key])])) as T
}

export const rowsOf = <T extends object>(form: T, list: unknown): T[] =>
  Array.isArray(list) ? list.filter(isRecord).map(row => shaped(form, row)) : []

/** A book or a pack as a server lists it. */
export const LISTED = {
  id: "",
  title: "",
  pages: 0,
  size: 0,
  sha256: "",
  from: "?",
  /** Unix time in seconds. */
  at: 0,
  /** The library's one place for all versions of a book. */
  key: "",
  level: "",
}

export type Listed = typeof LISTED

export const listedOf = (list: unknown): Listed[] =>
  rowsOf(LISTED, list).map(row => ({ ...row, title: row.title || row.id }))

/** The text of a call that answers "!" and a reason when it fails. */
export function unlessRefused(answer: unknown): string {
  const text = asText(answer)
  if (text.startsWith("!")) throw new Error(text.slice(1))
  return text
}
