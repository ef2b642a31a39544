import { isRecord } from "../../kit/records.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { asText } from "../slugs.ts"
import type { Listed } from "./answers.ts"

/* What the server's books and its packs share: telling versions apart, and looking without being asked. */

export type FeedStatus = "new" | "newer" | "same" | "have"

/** By the name under which each is kept: the note of where it came from, if it has one. */
export type FeedNotes = Map<string, unknown>

const field = (note: unknown, key: "id" | "sha"): string => (isRecord(note) ? asText(note[key]) : "")

/** Where an earlier version of that id is kept. */
export const keptAs = (notes: FeedNotes, id: string): string | undefined =>
  id ? [...notes].find(([, note]) => field(note, "id") === id)?.[0] : undefined

/** Did what is kept under that name come from another id? */
export const isAnothers = (notes: FeedNotes, name: string, id: string): boolean =>
  ![id, ""].includes(field(notes.get(name), "id"))

export function feedStatus(notes: FeedNotes, name: string, { id, sha256 }: Listed): FeedStatus {
  if (!notes.has(name)) return "new"
  const sha = field(notes.get(name), "sha")
  if (!sha || isAnothers(notes, name, id)) return "have"
  return sha === sha256 ? "same" : "newer"
}

const MOST_REFUSED = 50

const refused = (): unknown[] => (Array.isArray(S.xv.refused) ? S.xv.refused : [])

/** Was that version no valid file? Then it isn't fetched by itself again. */
export const isRefused = ({ sha256 }: Listed): boolean => refused().includes(sha256)

/** A file that came with another size than was listed may be whole the next time. */
export function refuse(listed: Listed, file: Blob): void {
  if (!listed.sha256 || isRefused(listed) || (listed.size && listed.size !== file.size)) return
  S.xv.refused = [...refused(), listed.sha256].slice(-MOST_REFUSED)
  saveSettings()
}

const LOOK_EVERY = 300_000

export interface Looking {
  busy: boolean
  /** When the last list arrived. */
  last: number
}

/** A look that says nothing of its failures. After a failed list the next one may come at once. */
export async function quietLook<T>(
  state: Looking,
  force: boolean,
  look: () => Promise<T>,
  work: (found: T) => Promise<void>,
): Promise<void> {
  if (state.busy || (!force && Date.now() - state.last < LOOK_EVERY)) return
  state.busy = true
  try {
    // a list that never comes must not be the last one
    const late = new Promise<never>((_, fail) => setTimeout(fail, LOOK_EVERY))
    const found = await Promise.race([look(), late])
    state.last = Date.now()
    await work(found)
  } catch {
    // no connection, or nothing published
  } finally {
    state.busy = false
  }
}

/** Looks a while after the start, and whenever the page comes back. */
export function keepLooking(firstMs: number, look: (force: boolean) => void): void {
  setTimeout(() => look(true), firstMs)
  document.addEventListener("visibilitychange", () => {
    if (!document.hidden) look(false)
  })
}
