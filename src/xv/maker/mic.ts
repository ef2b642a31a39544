import { audioCtx } from "../../shell/sound.ts"
// the page's security policy takes a worklet only from a file of its own
import XVR_WORKLET from "./capture-worklet.js?url&no-inline"
import { rms, type Take } from "./voice.ts"

export const VOICE_CAPTURE: MediaTrackConstraints = {
  echoCancellation: false,
  noiseSuppression: true,
  autoGainControl: true,
  channelCount: 1,
}

export function stopStream(stream: MediaStream | null): void {
  for (const track of stream?.getTracks() ?? []) track.stop()
}

function joined(chunks: Float32Array[], length: number): Float32Array {
  const all = new Float32Array(length)
  let at = 0
  for (const chunk of chunks) {
    all.set(chunk, at)
    at += chunk.length
  }
  return all
}

let xvrWorkletReady: Promise<void> | null = null

/** An open microphone with one running take. Cutting hands the take over, and the next begins without a gap. */
export class XvMic {
  on = false
  rate = 48000
  private chunks: Float32Array[] = []
  private samples = 0
  private stream: MediaStream | null = null
  private src: AudioNode | null = null
  private node: AudioWorkletNode | ScriptProcessorNode | null = null
  private mute: GainNode | null = null

  constructor(private onLevel?: (level: number) => void) {}

  /** After a failure the caller closes it. */
  async open(): Promise<void> {
    if (!navigator.mediaDevices?.getUserMedia) throw new Error("nomic")
    this.stream = await navigator.mediaDevices.getUserMedia({ audio: VOICE_CAPTURE })
    const ctx = audioCtx()
    if (!ctx) throw new Error("nomic")
    if (ctx.state === "suspended") await ctx.resume()
    this.rate = ctx.sampleRate
    this.src = ctx.createMediaStreamSource(this.stream)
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
    if (!this.on) return
    this.chunks.push(block)
    this.samples += block.length
  }

  begin(): void {
    this.discard()
    this.on = true
  }

  discard(): void {
    this.chunks = []
    this.samples = 0
  }

  /** The device has switched it off. */
  get ended(): boolean {
    return !this.stream?.active
  }

  seconds(): number {
    return this.samples / this.rate
  }

  /** Joining minutes of sound takes longer than a press may wait, so it is left to whoever reads the take. */
  cut(): Take {
    const { chunks, samples, rate } = this
    let raw: Float32Array | undefined
    this.discard()
    return {
      rate,
      get raw() {
        return (raw ??= joined(chunks, samples))
      },
    }
  }

  close(): void {
    this.on = false
    if (this.node && "port" in this.node) this.node.port.onmessage = null
    else if (this.node) this.node.onaudioprocess = null
    for (const node of [this.node, this.src, this.mute]) node?.disconnect()
    stopStream(this.stream)
    this.stream = this.src = this.node = this.mute = null
    this.discard()
  }
}
