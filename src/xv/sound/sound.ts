import { clamp } from "../../kit/numbers.ts"
import { audioCtx } from "../../shell/sound.ts"
import { type MediaRef, numberOr } from "../model/description.ts"
import { xvBufferOf } from "./buffers.ts"

export type SoundChannel = "speech" | "music" | "fx"

/** A file that isn't decoded this long after its start is given up, and the sound goes on silently. */
export const XV_START_WAIT_MS = 4000
/** How long the end may wait for a speaker that lags behind the clock. */
export const XV_OVERTIME_MS = 400

/** What a sound needs of its engine. */
export interface Mixer {
  clock(): number
  silent: boolean
  vol: Record<SoundChannel, number>
}

export const nominalLength = (ref: MediaRef | null): number =>
  Math.max(1, Math.trunc(numberOr(ref?.ms, 0) || 1500))

export const speedWithinBounds = (percent: number): number => clamp(Math.trunc(percent), 10, 400)

/**
 * One sound. Its place and its end come from the clock and its nominal length; the speaker only follows. So
 * a reading is the same with a broken file or no audio at all. Places are in the file's own time.
 */
export class XvSound {
  readonly length: number
  state: "ready" | "playing" | "paused" | "done" | "stopped" = "ready"
  speed = 100
  /** The place at the last start of the clock, and the time of that start. */
  private kept = 0
  private since = 0
  private speaker: { source: AudioBufferSourceNode; gain: GainNode; ended: boolean } | null = null
  /** Grows with every start and stop, so that a decoding that comes late finds itself outdated. */
  private starts = 0
  /** While the file is being decoded the clock stands still. */
  private waitingSince: number | null = null
  private shift = 0
  private overSince: number | null = null

  constructor(
    readonly engine: Mixer,
    readonly ref: MediaRef | null,
    readonly channel: SoundChannel,
    readonly loop = false,
    readonly level = 100,
  ) {
    this.length = nominalLength(ref)
  }

  play(start = 0): void {
    if (this.state === "stopped") return
    this.kept = Math.trunc(start)
    this.run()
  }

  pause(): void {
    if (this.state !== "playing") return
    this.kept = this.position()
    this.state = "paused"
    this.stopSpeaker()
  }

  resume(): void {
    if (this.state === "paused") this.run()
  }

  stop(): void {
    this.state = "stopped"
    this.stopSpeaker()
  }

  close(): void {
    this.stop()
  }

  setSpeed(percent: number): void {
    const speed = speedWithinBounds(percent)
    if (speed === this.speed) return
    if (this.state !== "playing") {
      this.speed = speed
      return
    }
    const heard = this.speaker !== null || this.waitingSince !== null
    this.kept = this.position()
    this.endWait()
    this.speed = speed
    if (!heard) return
    this.stopSpeaker()
    this.startSpeaker()
  }

  setVolume(): void {
    const loudness = (numberOr(this.engine.vol[this.channel], 100) * this.level) / 10000
    if (this.speaker) this.speaker.gain.gain.value = clamp(loudness, 0, 1)
  }

  position(): number {
    if (this.state === "done") return this.length
    return this.state === "playing" ? Math.min(this.length, Math.trunc(this.place())) : this.kept
  }

  tick(): void {
    if (this.state !== "playing") return
    const now = this.engine.clock()
    // no reading waits for its music
    if (!this.loop && this.waitingSince !== null && now - this.waitingSince > XV_START_WAIT_MS) {
      this.stopSpeaker()
      this.since = now
    }
    if (this.place() < this.length) this.overSince = null
    else if (this.loop) [this.kept, this.since] = [0, now]
    else {
      const sounding = this.speaker !== null && !this.speaker.ended
      if (sounding && now - (this.overSince ??= now) < XV_OVERTIME_MS) return
      this.overSince = null
      this.state = "done"
    }
  }

  get done(): boolean {
    this.tick()
    return this.state === "done" || this.state === "stopped"
  }

  /** It waits for its file, or sounds on past its end. */
  holding(): boolean {
    return this.waitingSince !== null || this.overSince !== null
  }

  /** How long the clock stood still since the last call. */
  takeShift(): number {
    const { shift } = this
    this.shift = 0
    return shift
  }

  private place(): number {
    if (this.waitingSince !== null) return this.kept
    return this.kept + ((this.engine.clock() - this.since) * this.speed) / 100
  }

  private run(): void {
    this.since = this.engine.clock()
    this.state = "playing"
    this.startSpeaker()
  }

  /** The clock runs from now, and the time it stood still is noted. */
  private endWait(): void {
    this.since = this.engine.clock()
    if (this.waitingSince !== null) this.shift += this.since - this.waitingSince
    this.waitingSince = null
  }

  private startSpeaker(): void {
    if (this.engine.silent || !this.ref || !audioCtx()) return
    const { buffer, failed, decoding } = xvBufferOf(this.ref)
    const mine = ++this.starts
    if (buffer) this.sound(buffer)
    if (buffer || failed) return
    this.waitingSince = this.engine.clock()
    decoding.then(decoded => {
      if (mine !== this.starts || this.state !== "playing") return
      this.endWait()
      if (decoded) this.sound(decoded)
      // the next page resumes it, and so asks for the file again
      else if (this.loop) this.pause()
    })
  }

  private sound(buffer: AudioBuffer): void {
    const offset = this.kept / 1000
    if (offset >= buffer.duration) return
    try {
      const output = audioCtx()!
      const speaker = { source: output.createBufferSource(), gain: output.createGain(), ended: false }
      speaker.source.buffer = buffer
      speaker.source.loop = this.loop
      speaker.source.playbackRate.value = this.speed / 100
      speaker.source.onended = () => {
        speaker.ended = true
      }
      speaker.source.connect(speaker.gain).connect(output.destination)
      this.speaker = speaker
      this.setVolume()
      speaker.source.start(0, offset)
    } catch {
      this.stopSpeaker()
    }
  }

  private stopSpeaker(): void {
    const { speaker } = this
    this.starts++
    this.speaker = this.waitingSince = this.overSince = null
    try {
      speaker?.gain.disconnect()
      speaker?.source.disconnect()
      speaker?.source.stop()
    } catch {
      // it never started
    }
  }
}
