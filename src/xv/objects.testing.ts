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

const storeOn = (records: Map<string, BookRecord>, written: BookRecord[] = []) => ({
  transaction: { commit() {} },
  get: (id: string) => structuredClone(records.get(id)),
  getAll: () => [...records].sort(inOrder).map(([, record]) => structuredClone(record)),
  getAllKeys: () => [...records.keys()].sort(inOrder),
  delete: (id: string) => void records.delete(id),
  put(record: BookRecord, id: string) {
    if (STORE.broken) throw new Error("broken")
    records.set(id, structuredClone(record))
    written.push(record)
    if (sizeOf(STORE.records.values()) + sizeOf(written) > STORE.room)
      throw new DOMException("", "QuotaExceededError")
    STORE.writes++
  },
})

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
