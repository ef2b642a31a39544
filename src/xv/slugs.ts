import { isText } from "../kit/records.ts"

/* The names under which books and packs from elsewhere are kept and known again. Any of them may be empty. */

/** A field from outside that should be a text; a number will do. */
export const asText = (value: unknown): string =>
  isText(value) || typeof value === "number" ? String(value) : ""

const slug = (text: unknown, others: RegExp): string =>
  asText(text)
    .toLowerCase()
    .replace(others, "-")
    .replace(/^-+|-+$/g, "")

/** What a book's id becomes on the shelf. */
export const xvfSlug = (id: unknown): string => slug(id, /[^a-z0-9-]+/g)

export const titleSlug = (title: unknown): string => slug(title, /[^a-z0-9]+/g)

/** Lets a file's name be compared with a book's id or title. */
export const xvdSlug = (name: unknown): string => titleSlug(asText(name).replace(/\.(xvel|xvpack)$/i, ""))

/** The name under which a pack from the server is installed. */
export const pkfSlug = (id: unknown): string => slug(id, /[^a-z0-9_-]+/g)

/** A name for an id whose slug is empty or another's. */
export function spareName(stem: string, id: string): string {
  let hash = 0x811c9dc5
  for (const sign of id) hash = Math.imul(hash ^ sign.codePointAt(0)!, 0x01000193)
  return `${stem}-${(hash >>> 0).toString(36)}`
}
