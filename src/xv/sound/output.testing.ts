import { vi } from "vitest"
import { SND } from "../../shell/sound.ts"
import { XV_BUF } from "./buffers.ts"

interface Source {
  offset?: number
  stopped?: boolean
  playbackRate: { value: number }
  gain?: { value: number }
  onended?(): void
}

/** An audio output that decodes a file only when the test says so. */
export function fakeOutput() {
  const sources: Source[] = []
  const fetched: string[] = []
  const waiting = new Map<string, (bytes: number | null) => void>()
  XV_BUF.clear()
  vi.stubGlobal("fetch", (file: string) => {
    fetched.push(file)
    return new Promise(done => waiting.set(file, bytes => done({ ok: !!bytes, arrayBuffer: () => bytes })))
  })
  SND.ctx = {
    decodeAudioData: (bytes: number) => ({ length: bytes / 4, numberOfChannels: 1, duration: 60 }),
    state: "running",
    createGain: () => ({ gain: { value: 1 }, connect() {}, disconnect() {} }),
    createBufferSource() {
      const source: Source = { playbackRate: { value: 1 } }
      sources.push(source)
      return Object.assign(source, {
        connect: (node: Source) => Object.assign(source, { gain: node.gain }) && node,
        disconnect() {},
        start: (_: number, offset: number) => (source.offset = offset),
        stop: () => (source.stopped = true),
      })
    },
  } as unknown as AudioContext
  /** Ends a file's decoding; with null it fails. */
  async function decode(file: string, bytes: number | null = 4) {
    waiting.get(file)!(bytes)
    await new Promise(done => setTimeout(done))
  }
  return { sources, fetched, decode }
}
