import { isRecord, isText } from "../../kit/records.ts"
import {
  lookUp,
  type OtherReading,
  type Page,
  type RemovedPage,
  recordsOf,
  xvPaths,
} from "../model/description.ts"
import type { Draft } from "./state.ts"

/* A book from elsewhere may name one file in several places, and its keys may be any text. */

export function put<T>(table: Record<string, T>, key: string, value: T): T {
  Object.defineProperty(table, key, { value, enumerable: true, writable: true, configurable: true })
  return value
}

/** The table under that key; an empty one is made when there is none. */
export function tableAt<T>(holder: object, key: string): Record<string, T> {
  const found = lookUp(holder, key)
  return (isRecord(found) ? found : put(holder as Record<string, unknown>, key, {})) as Record<string, T>
}

export function fileOf(book: Draft, path: unknown): Blob | undefined {
  const file = isText(path) ? lookUp(book.files, path) : undefined
  return file instanceof Blob ? file : undefined
}

export const otherReadings = (page: Page, track: string): OtherReading[] =>
  recordsOf(lookUp(page.kept, track) as OtherReading[])

/** The files that only this phone has: the uncropped photo, and what isn't in use. */
export function ownPaths(page: Page): unknown[] {
  const former = recordsOf(page.former).flatMap(({ jpg, orig }) => [jpg, orig])
  const readings = Object.keys(page.kept ?? {}).flatMap(track => otherReadings(page, track))
  return [page.orig, ...former, ...readings.map(({ wav }) => wav)]
}

/** Those that went first come first. */
export const removedPages = ({ data }: Pick<Draft, "data">): RemovedPage[] =>
  recordsOf(data.made.removed).filter(
    ({ page, sounds, order }) =>
      isRecord(page) && isText(page.id) && isRecord(sounds) && Array.isArray(order),
  )

export function setRemovedPages({ data }: Draft, pages: RemovedPage[]): void {
  if (pages.length) data.made.removed = pages
  else delete data.made.removed
}

/** The cover is left out: it follows the first page's picture. */
export function namedPaths(book: Draft): Set<unknown> {
  const pages = [...book.data.pages, ...removedPages(book).map(({ page }) => page)]
  return new Set([...xvPaths({ ...book.data, cover: "" }), ...pages.flatMap(ownPaths)])
}

/** Deletes those of the files that nothing names any more. */
export function releaseFiles(book: Draft, ...paths: unknown[]): void {
  const named = namedPaths(book).add(book.data.cover)
  for (const path of paths) if (isText(path) && !named.has(path)) delete book.files[path]
}

/** Stores a file under the wanted path, or beside it when something names that one. Gives the path. */
export function addFile(book: Draft, wanted: string, file: Blob): string {
  const named = namedPaths(book)
  let path = wanted
  for (let n = 2; named.has(path); n++) path = wanted.replace(/(\.\w+)?$/, `-${n}$1`)
  put(book.files, path, file)
  return path
}

/** An id as a part of a path. */
export const pathPart = (id: string): string => id.replace(/[^\w-]/g, "_")
