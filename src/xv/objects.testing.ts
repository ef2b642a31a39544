import { vi } from "vitest"
import type { BookRecord } from "./sources.ts"

/** Stands in for the object store, in memory: one transaction after the other, whole or not at all. */
export const STORE = {
  records: new Map<string, BookRecord>(),
  writes: 0,
  broken: false,
  /** How many bytes of files it takes in all; what a write replaces goes only after it. */
  room: Number.POSITIVE_INFINITY,
}

const inOrder = <T>(one: T, two: T): number => (String(one) < String(two) ? -1 : 1)

const sizeOf = (records: Iterable<BookRecord>): number =>
  [...records].flatMap(({ files = {} }) => Object.values(files)).reduce((sum, { size }) => sum + size, 0)

/** By file: the records that it came from, one by way of the other. */
const origins = new WeakMap<Blob, BookRecord[]>()

const originsOf = (file: Blob): BookRecord[] => origins.get(file) ?? []

/** WebKit can neither read nor store a file once one of them was written over. */
const isForgotten = (file: Blob, records = STORE.records): boolean =>
  !!globalThis.navigator?.vendor && originsOf(file).some(one => ![...records.values()].includes(one))

const { arrayBuffer } = Blob.prototype
Blob.prototype.arrayBuffer = async function () {
  if (isForgotten(this)) throw new DOMException("", "NotFoundError")
  return arrayBuffer.call(this)
}

/** A copy whose files come from those of the other one, and from the record itself if it is read. */
function copy(record: BookRecord, isRead = false): BookRecord {
  const made = structuredClone(record)
  for (const [path, file] of Object.entries(made.files ?? {}))
    origins.set(file, [...originsOf(record.files[path]), ...(isRead ? [record] : [])])
  return made
}

const storeOn = (records: Map<string, BookRecord>, written: BookRecord[] = []) => ({
  transaction: { commit() {} },
  get: (id: string) => (records.has(id) ? copy(records.get(id)!, true) : undefined),
  getAll: () => [...records].sort(inOrder).map(([, record]) => structuredClone(record)),
  getAllKeys: () => [...records.keys()].sort(inOrder),
  delete: (id: string) => void records.delete(id),
  put(record: BookRecord, id: string) {
    if (STORE.broken) throw new Error("broken")
    if (Object.values(record.files ?? {}).some(file => isForgotten(file, records)))
      throw new Error("Error preparing Blob/File data")
    records.set(id, copy(record))
    written.push(record)
    if (sizeOf(STORE.records.values()) + sizeOf(written) > STORE.room)
      throw new Error("nobody has asked for room")
    STORE.writes++
  },
})

export const FILE = new Blob()

export const idbOpen = async (): Promise<void> => {}

export const answer = <T>(found: T): T => found

let last: Promise<unknown> = Promise.resolve()

export function idbTogether<T>(_names: string[], _mode: string, work: (stores: object) => T): Promise<T> {
  const outcome = last.then(async () => {
    const records = new Map(STORE.records)
    const result = await work({ xvels: storeOn(records) })
    STORE.records = records
    return result
  })
  last = outcome.catch(() => {})
  return outcome
}

export const idbDo = <T>(name: string, mode: string, work: (store: object) => T): Promise<T> =>
  idbTogether([name], mode, stores => work((stores as { xvels: object }).xvels))

export const { isFull } = await vi.importActual<typeof import("../shell/disk.ts")>("../shell/disk.ts")

/** Here nothing needs to stay free. */
export const SPARE = 0

export const fits = async (size: number): Promise<boolean> =>
  sizeOf(STORE.records.values()) + size <= STORE.room

export async function writeIfFits<T>(size: number, write: () => Promise<T>): Promise<T> {
  if (await fits(size)) return write()
  throw new DOMException("", "QuotaExceededError")
}
