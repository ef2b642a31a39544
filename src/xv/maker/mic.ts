import { audioCtx } from "../../shell/sound.ts"
// the page's security policy takes a worklet only from a file of its own
import XVR_WORKLET from "./capture-worklet.js?url&no-inline"
import { type About, Fresh, type Place, type Safe } from "./fresh.ts"
import { rms } from "./speech.ts"
import { type Take, XVR, xvrFindVoice } from "./voice.ts"

export const VOICE_CAPTURE: MediaTrackConstraints = {
  echoCancellation: false,
  noiseSuppression: true,
  autoGainControl: true,
  channelCount: 1,
}

export function stopStream(stream: MediaStream | null): void {
  for (const track of stream?.getTracks() ?? []) track.stop()
}

function joined(chunks: Float32Array[]): Float32Array<ArrayBuffer> {
  const all = new Float32Array(chunks.reduce((length, chunk) => length + chunk.length, 0))
  let at = 0
  for (const chunk of chunks) {
    all.set(chunk, at)
    at += chunk.length
  }
  return all
}

/** A take that is stored by itself until its book has it. */
export interface SafeTake extends Take {
  safe?: Safe
}

/** Half a second: an app that is ended loses no more. */
const PIECE = 24 * 1024

/** In seconds: the last word of one take may still ring in the next. */
const RINGS = 0.25

/** A microphone that gives nothing for so long, not even silence, has died. A busy phone needs longer to open one. */
const DEAD_MS = 2500
const OPENING_MS = 8000

/** In seconds, for takes and scenes: what a child forgets would fill the phone's memory. */
export const XVV_MAX_S = 600

let xvrWorkletReady: Promise<void> | null = null

/** An open microphone with one running take. Cutting hands the take over, and the next begins without a gap. */
export class XvMic {
  on = false
  rate = 48000
  /** Where the running take belongs. While it belongs nowhere, it isn't stored as it comes. */
  place: () => Place | null = () => null
  /** Called once, when no sound comes any more, or the take is too long. */
  onDeath = () => {}
  /** Called when there is no room to store a take as it comes. */
  onFull = () => {}
  private chunks: Float32Array[] = []
  private samples = 0
  /** What of the take isn't stored yet. */
  private loose: Float32Array[] = []
  private fresh: Fresh | null = null
  private stream: MediaStream | null = null
  private src: AudioNode | null = null
  private node: AudioWorkletNode | ScriptProcessorNode | null = null
  private mute: GainNode | null = null
  private watch: ReturnType<typeof setInterval> | undefined
  /** Since the last look. */
  private heard = false

  constructor(private onLevel?: (level: number) => void) {}

  /** After a failure the caller closes it. */
  async open(): Promise<void> {
    if (!navigator.mediaDevices?.getUserMedia) throw new Error("nomic")
    this.stream = await navigator.mediaDevices.getUserMedia({ audio: VOICE_CAPTURE })
    const ctx = audioCtx()
    if (!ctx) throw new Error("nomic")
    // without a sound output it never runs, which the silence tells
    const died = new Promise<never>((_, fail) => this.listen(OPENING_MS, () => fail(new Error("nomic"))))
    await Promise.race([this.connect(ctx), died])
    this.listen(DEAD_MS, () => this.onDeath())
  }

  private async connect(ctx: AudioContext): Promise<void> {
    if (ctx.state !== "running") await ctx.resume()
    this.rate = ctx.sampleRate
    this.src = ctx.createMediaStreamSource(this.stream!)
    // a node runs only when it leads to the output
    this.mute = ctx.createGain()
    this.mute.gain.value = 0
    this.mute.connect(ctx.destination)
    this.node = await this.worklet(ctx).catch(() => {
      xvrWorkletReady = null
      return this.scriptProcessor(ctx)
    })
    this.src.connect(this.node).connect(this.mute)
  }

  /** In the background, where a device may pause the sound, silence tells nothing. */
  private listen(limit: number, dead: () => void): void {
    const now = () => Number(document.timeline.currentTime)
    const stop = () => {
      this.stopListening()
      dead()
    }
    let [quiet, since] = [0, now()]
    this.stopListening()
    this.watch = setInterval(() => {
      if (this.seconds() >= XVV_MAX_S) return stop()
      const mutedBySystem = this.stream?.getAudioTracks().some(track => track.muted)
      if ((this.heard && !mutedBySystem) || document.hidden) [quiet, since] = [0, now()]
      // after work that held up the page, the sound comes right behind the clock
      else if (++quiet > 4 && now() - since > limit) stop()
      this.heard = false
    }, 500)
    for (const track of this.stream!.getAudioTracks()) track.onended = () => document.hidden || stop()
  }

  private stopListening(): void {
    clearInterval(this.watch)
    for (const track of this.stream?.getAudioTracks() ?? []) track.onended = null
  }

  private async worklet(ctx: AudioContext): Promise<AudioWorkletNode> {
    await (xvrWorkletReady ??= ctx.audioWorklet.addModule(XVR_WORKLET))
    const node = new AudioWorkletNode(ctx, "xv-rec", { channelCount: 1, channelCountMode: "explicit" })
    node.port.onmessage = event => this.hear(event.data)
    return node
  }

  private scriptProcessor(ctx: AudioContext): ScriptProcessorNode {
    const node = ctx.createScriptProcessor(2048, 1, 1)
    node.onaudioprocess = event => this.hear(event.inputBuffer.getChannelData(0).slice())
    return node
  }

  /** One block of samples has arrived. */
  hear(block: Float32Array): void {
    this.onLevel?.(rms(block))
    this.heard = true
    if (!this.on) return
    this.chunks.push(block)
    this.samples += block.length
    if (this.loose.push(block) * block.length >= PIECE) this.store()
  }

  private store(): void {
    const place = this.fresh || !this.loose.length ? null : this.place()
    if (place) {
      this.fresh = new Fresh({ kind: "voice", rate: this.rate, ...place }, () => this.onFull())
      // it may have belonged nowhere until now
      this.loose = [...this.chunks]
    }
    if (this.loose.length) this.fresh?.add(joined(this.loose))
    this.loose = []
  }

  begin(): void {
    this.discard()
    this.on = true
  }

  /** The take waits, and is safe meanwhile. */
  pause(): void {
    this.store()
    this.on = false
  }

  /** Goes on with a take that was paused, also with that of another microphone. */
  resume(before: XvMic = this): void {
    const { chunks, samples, fresh } = before
    if (before !== this) before.forget()
    Object.assign(this, { chunks, samples, fresh, on: true })
  }

  private forget(): void {
    Object.assign(this, { chunks: [], samples: 0, loose: [], fresh: null })
  }

  discard(): void {
    this.fresh?.drop()
    this.forget()
  }

  /** The device has switched it off. */
  get ended(): boolean {
    return !this.stream?.active
  }

  seconds(): number {
    return this.samples / this.rate
  }

  /** Has anybody spoken in the running take? Asked of a short one: it looks at every sample. */
  hasVoice(): boolean {
    const sound = joined(this.chunks).subarray(RINGS * this.rate)
    const voice = xvrFindVoice(sound, this.rate)
    return !!voice && voice.end - voice.start > (XVR.MIN_VOICE_MS / 1000) * this.rate
  }

  /**
   * Joining minutes of sound takes longer than a press may wait, so it is left to whoever reads the take. What is
   * known of it only now is told.
   */
  cut(more?: Partial<About>): SafeTake {
    this.store()
    if (more) this.fresh?.tell(more)
    const { chunks, rate, fresh } = this
    let raw: Float32Array | undefined
    this.forget()
    return {
      rate,
      safe: fresh ?? undefined,
      get raw() {
        // a long take is a large part of a phone's memory
        return (raw ??= joined(chunks.splice(0)))
      },
    }
  }

  close(): void {
    this.on = false
    this.stopListening()
    if (this.node && "port" in this.node) this.node.port.onmessage = null
    else if (this.node) this.node.onaudioprocess = null
    for (const node of [this.node, this.src, this.mute]) node?.disconnect()
    stopStream(this.stream)
    this.stream = this.src = this.node = this.mute = null
    this.discard()
  }
}
