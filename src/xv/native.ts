import { isRecord, isText } from "../kit/records.ts"

/* The app's phone side, `XvNative`. It does all network and file work; a browser has none. */

type Bridge = Record<string, (...args: unknown[]) => unknown>

const bridge = () => (globalThis as { XvNative?: Bridge }).XvNative

export const hasBridge = (): boolean => !!bridge()

export const nativeHas = (name: string): boolean => typeof bridge()?.[name] === "function"

/** A call that answers at once. Throws where there is no such call. */
export function nativeCall(name: string, ...args: unknown[]): unknown {
  if (!nativeHas(name)) throw new Error(`XvNative.${name} is missing`)
  return bridge()![name](...args)
}

/** The same where a failure doesn't matter: it gives nothing. */
export function nativeTry(name: string, ...args: unknown[]): unknown {
  try {
    return nativeCall(name, ...args)
  } catch {
    return undefined
  }
}

/** Is that question there, and is its answer yes? */
export const nativeSays = (name: string): boolean => !!nativeTry(name)

function parsed(text: unknown): unknown {
  try {
    return JSON.parse(String(text))
  } catch {
    return undefined
  }
}

/** The value of a call that answers in JSON; nothing when it fails or can't be read. */
export const nativeJson = (name: string): unknown => parsed(nativeTry(name))

const LOCAL_FILES: string = import.meta.env.VITE_LOCAL_FILES || "/_app_files_"

/** Reads a file that the native side put into the app's cache. */
export async function readLocalFile(path: unknown, name: string): Promise<File> {
  const place = String(path).split("/").map(encodeURIComponent).join("/")
  const answer = await fetch(`${globalThis.location?.origin ?? ""}${LOCAL_FILES}${place}`)
  return new File([await answer.blob()], name)
}

/** The final answer of a call that went well. */
export type BridgeAnswer = { ok: true } & Record<string, unknown>

/** Bytes or percent, by call. */
export type Progress = (amount: number) => void

interface Pending {
  done(answer: BridgeAnswer): void
  fail(error: unknown): void
  progress?: Progress
}

/** How long a transfer that was stopped may take to say so. */
const LAST_WORD_MS = 8000

/** Calls that answer later, told apart by their tokens. */
export class Channel {
  private count = 0
  private stops = 0
  private pending = new Map<string, Pending>()
  private queue: Promise<unknown> = Promise.resolve()

  constructor(private name: "feed" | "drive") {}

  call = (name: string, args: unknown[] = [], progress?: Progress): Promise<BridgeAnswer> =>
    new Promise((done, fail) => {
      const token = this.name[0] + ++this.count
      this.pending.set(token, { done, fail, progress })
      try {
        nativeCall(name, token, ...args)
      } catch (error) {
        this.pending.delete(token)
        fail(error)
      }
    })

  /** Asks what changes nothing. That needs no turn: when a stop meant for a transfer ends it, it is asked again. */
  async ask(name: string, args: unknown[] = []): Promise<BridgeAnswer> {
    for (;;) {
      const { stops } = this
      try {
        return await this.call(name, args)
      } catch (error) {
        if (stops === this.stops) throw error
      }
    }
  }

  answer = (token: string, text: string): void => {
    const call = this.pending.get(token)
    if (!call) return
    const found = parsed(text)
    const answer = isRecord(found) ? found : { ok: false, error: "bad answer" }
    if (answer.progress !== undefined) {
      call.progress?.(Number(answer.progress))
      return
    }
    this.pending.delete(token)
    if (answer.ok === true) call.done(answer as BridgeAnswer)
    else call.fail(new Error(isText(answer.error) && answer.error ? answer.error : "failed"))
  }

  /**
   * Cleaning deletes every download of the channel, so whoever downloads takes a turn, and the cache is
   * cleaned when the turn ends. The work must not wait for another turn.
   */
  turn<T>(work: () => Promise<T>): Promise<T> {
    const mine = this.queue.then(work).finally(() => nativeTry(`${this.name}Clean`))
    this.queue = mine.catch(() => {})
    return mine
  }

  /** The running transfer then ends with an error. One that says nothing more must not hold up the next. */
  stop(): void {
    this.stops++
    const transfers = [...this.pending].filter(([, call]) => call.progress)
    setTimeout(() => {
      for (const [token] of transfers) this.answer(token, '{"error":"cancelled"}')
    }, LAST_WORD_MS)
    nativeTry(`${this.name}Stop`)
  }
}

export const FEED = new Channel("feed")
export const DRIVE = new Channel("drive")

export const xvfCall = FEED.call
export const xvdCall = DRIVE.call
export const xvFeedCb = FEED.answer
export const xvDriveCb = DRIVE.answer

Object.assign(globalThis, { xvFeedCb, xvDriveCb })
