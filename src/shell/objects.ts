import { dropTrials, noAnswer } from "./disk.ts"

/** The app's object store: large things under a key of their own, and the second copy of the stored texts. */
export type StoreName = "bundles" | "sounds" | "xvels" | "texts"

const trialsDropped = dropTrials()

/** Any file that the page holds tells of all others. */
export const FILE = new Blob(["·"])

let filesLost = (): void => {}

/**
 * Names the one that hears when all files that the page holds are gone. WebKit keeps them beside the store, in a process
 * that a phone may end while the page is out of sight. After that, many versions open the store only for a new page.
 */
export function onFilesLost(hear: () => void): void {
  filesLost = hear
}

class Database {
  /** Kept after the first successful opening. */
  database: IDBDatabase | null = null
  private opening: { inTime: Promise<IDBDatabase>; atLast: Promise<IDBDatabase> } | null = null

  constructor(
    private readonly name: string,
    private readonly version: number,
    private readonly stores: StoreName[],
  ) {}

  /**
   * Opens the database once; after a failure the next call tries again. A browser that gives no answer is waited for
   * once: until it answers, later calls fail at once. A patient call waits for as long as it takes.
   */
  open(patient = false): Promise<IDBDatabase> {
    if (this.database) return Promise.resolve(this.database)
    if (!this.opening) {
      const atLast = this.request()
      const answered = () => {
        this.opening = null
      }
      atLast.then(answered, answered)
      const inTime = Promise.race([atLast, noAnswer()])
      inTime.catch(() => {})
      this.opening = { inTime, atLast }
    }
    return patient ? this.opening.atLast : this.opening.inTime
  }

  private async request(): Promise<IDBDatabase> {
    await trialsDropped
    return new Promise((done, fail) => {
      const request = indexedDB.open(this.name, this.version)
      request.onupgradeneeded = () => {
        const names = request.result.objectStoreNames
        for (const name of this.stores) if (!names.contains(name)) request.result.createObjectStore(name)
      }
      request.onerror = () => fail(request.error)
      request.onblocked = () => fail(new Error("the store is in use elsewhere"))
      request.onsuccess = () => {
        const database = request.result
        const forget = () => {
          if (this.database === database) this.database = null
        }
        database.onclose = () => {
          forget()
          FILE.arrayBuffer().catch(filesLost)
        }
        database.onversionchange = () => {
          database.close()
          forget()
        }
        this.database = database
        done(database)
      }
    })
  }
}

export const STORE = new Database("playnook", 2, ["bundles", "sounds", "xvels"])

/** Apart, because an earlier version of the app can't open a database that has grown since. */
export const TEXTS = new Database("playnook-texts", 1, ["texts"])

export const idbOpen = (patient = false): Promise<IDBDatabase> => STORE.open(patient)

/** The answer of one request, to be awaited inside the work of a transaction. */
export const answer = <T>(request: IDBRequest<T>): Promise<T> =>
  new Promise((done, fail) => {
    request.onsuccess = () => done(request.result)
    request.onerror = () => fail(request.error)
  })

/**
 * One transaction over several stores: all of the work is stored, or none of it. The work may await
 * requests of these stores and nothing else. Its result comes once everything is written.
 */
export async function idbTogether<N extends StoreName, T>(
  names: N[],
  mode: IDBTransactionMode,
  work: (stores: Record<N, IDBObjectStore>) => T | Promise<T>,
): Promise<T> {
  const database = await (names.includes("texts" as N) ? TEXTS : STORE).open()
  // a browser would else call it written while a battery that runs out could still undo it
  const transaction = database.transaction(names, mode, { durability: "strict" })
  const complete = new Promise<void>((done, fail) => {
    transaction.oncomplete = () => done()
    transaction.onabort = () => fail(transaction.error ?? new Error("not stored"))
    // a write that fails after commit() should undo all, but WebKit keeps the rest
    transaction.onerror = ({ target }) => fail((target as IDBRequest).error)
  })
  const stores = Object.fromEntries(names.map(name => [name, transaction.objectStore(name)]))
  try {
    const [result] = await Promise.all([work(stores as Record<N, IDBObjectStore>), complete])
    return result
  } catch (error) {
    // the work's own failure is the one to tell, unless the store has broken it off
    const reason = transaction.error
    complete.catch(() => {})
    try {
      transaction.abort()
    } catch {
      // it has ended by itself
    }
    throw reason ?? error
  }
}

/** One transaction on one store; gives the result of the request that the work returned. */
export function idbDo<T>(
  store: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => IDBRequest<T>,
): Promise<T>
export function idbDo(
  store: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => unknown,
): Promise<undefined>
export async function idbDo(
  store: StoreName,
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore) => unknown,
): Promise<unknown> {
  const request = await idbTogether([store], mode, stores => {
    const request = work(stores[store])
    // a page that is being closed no longer gets the answer after which it would be written by itself
    if (mode === "readwrite") stores[store].transaction.commit()
    return request
  })
  return request instanceof IDBRequest ? request.result : undefined
}

/** Every key with its value, in ascending order of the keys. */
export async function idbGetAll<T>(store: StoreName): Promise<[string, T][]> {
  const [keys, values] = await idbTogether([store], "readonly", stores =>
    Promise.all([answer(stores[store].getAllKeys()), answer(stores[store].getAll())]),
  )
  return keys.map((key, index) => [String(key), values[index] as T])
}
