import { xvdSlug } from "../slugs.ts"
import type { BookRecord } from "../sources.ts"

/** A file or a folder in a Drive folder. `mod` is only ever shown and compared. */
export const ENTRY = { id: "", name: "", mod: "", folder: false }

export type DriveEntry = typeof ENTRY

export interface InstalledBook {
  id: string
  title: string
  drive?: BookRecord["drive"]
}

export type DriveStatus = "new" | "newer" | "same" | "have" | "pack"

export const isPack = ({ name }: DriveEntry): boolean => /\.xvpack$/i.test(name)

/** A file is known again by its id after a new name, and by its name in another folder. */
export function xvdStatus(entry: DriveEntry, installed: InstalledBook[]): DriveStatus {
  const note = installed.find(({ drive }) => drive?.fid === entry.id || drive?.name === entry.name)?.drive
  if (note) return note.mod === entry.mod ? "same" : "newer"
  if (isPack(entry)) return "pack"
  const slug = xvdSlug(entry.name)
  return slug && installed.some(({ id, title }) => [id, title].map(xvdSlug).includes(slug)) ? "have" : "new"
}

/** What stays ticked: a pack opens a sheet of its own, so it is never fetched together with books. */
export function xvdOnePackRule(ticked: DriveEntry[], changed?: DriveEntry): DriveEntry[] {
  if (changed)
    return ticked.includes(changed) ? ticked.filter(one => isPack(one) === isPack(changed)) : ticked
  const pack = ticked.find(isPack)
  return pack ? [pack] : ticked
}

export const onlyOne = (ticked: DriveEntry[], changed?: DriveEntry): DriveEntry[] =>
  ticked.filter(one => one === changed || !changed)
