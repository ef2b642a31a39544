import { refusal } from "../../shell/content.ts"
import { audioCtx } from "../../shell/sound.ts"
import { type MediaRef, textOr } from "../model/description.ts"

/* Decoded sounds. A phone allows only a few media players at once, so every start is a source on a buffer. */

export const XV_BUF_LIMIT = 64 * 1048576

export interface BufferEntry {
  buffer: AudioBuffer | null
  /** Gives nothing when the file can't be read. */
  decoding: Promise<AudioBuffer | null>
  bytes: number
  used: number
  failed: boolean
}

/** By file. One that can't be read stays as well, so that it is never fetched again. */
export const XV_BUF = new Map<string, BufferEntry>()

let requests = 0

async function decode(file: string): Promise<AudioBuffer> {
  const answer = await fetch(textOr(file) || "data:,")
  if (!answer.ok) throw refusal(file, answer)
  return audioCtx()!.decodeAudioData(await answer.arrayBuffer())
}

function newEntry(file: string): BufferEntry {
  const decoding = decode(file).then(
    buffer => {
      entry.buffer = buffer
      entry.bytes = buffer.length * buffer.numberOfChannels * 4
      xvBufTrim()
      return buffer
    },
    error => {
      entry.failed = true
      // a refused request: the network may be back for the next start
      if (error instanceof TypeError) XV_BUF.delete(file)
      return null
    },
  )
  const entry: BufferEntry = { buffer: null, decoding, bytes: 0, used: 0, failed: false }
  return entry
}

export function xvBufferOf(ref: MediaRef): BufferEntry {
  const entry = XV_BUF.get(ref.f) ?? newEntry(ref.f)
  XV_BUF.set(ref.f, entry)
  entry.used = ++requests
  return entry
}

/** Over the limit, the sounds that were used longest ago go, until a fifth of the room is free. */
export function xvBufTrim(): void {
  const held = [...XV_BUF].filter(([, entry]) => entry.buffer)
  let total = held.reduce((sum, [, entry]) => sum + entry.bytes, 0)
  if (total <= XV_BUF_LIMIT) return
  for (const [file, entry] of held.sort((a, b) => a[1].used - b[1].used)) {
    if (total <= 0.8 * XV_BUF_LIMIT) return
    XV_BUF.delete(file)
    total -= entry.bytes
  }
}

let generation = 0

/** Decodes sounds ahead of need, three at a time. A newer list takes the place of an older one. */
export async function xvPreload(refs: (MediaRef | null)[]): Promise<void> {
  if (!audioCtx()) return
  const mine = ++generation
  const list = [...new Map(refs.flatMap(ref => (ref ? [[ref.f, ref] as const] : []))).values()]
  const work = async () => {
    while (mine === generation && list.length) await xvBufferOf(list.shift()!).decoding
  }
  await Promise.all([work(), work(), work()])
}
