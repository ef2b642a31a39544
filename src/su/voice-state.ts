import { isRecord } from "../kit/records.ts"
import { fetchContent } from "../shell/content.ts"

/** A recording without the silence at its ends: `from` and `len` in seconds, `gain` to level it. */
export interface Word {
  buffer: AudioBuffer
  from: number
  len: number
  gain: number
}

/** The number voice. It stands apart from its work so that the door can read the index without the rest. */
export const SUS = {
  /** By language, the keys that have a recording in numsounds/. */
  index: null as Record<string, unknown> | null,
  /** By address, the one load of each recording. */
  bufs: new Map<string, Promise<Word | null>>(),
  /** Raised by every stop; a phrase runs only while its own number is the current one. */
  token: 0,
  timer: null as ReturnType<typeof setInterval> | null,
  sources: [] as AudioBufferSourceNode[],
  playing: false,
}

export async function suLoadIndex(now?: boolean): Promise<void> {
  const found = await fetchContent("numsounds.json", now).catch(() => null)
  SUS.index = isRecord(found) ? found : {}
}

export function recordedKeys(lang: string): unknown[] {
  const keys = SUS.index?.[lang]
  return Array.isArray(keys) ? keys : []
}
