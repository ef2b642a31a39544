/** The noises of the tummy lessons, made on the spot. */
import { own } from "../kit/records.ts"
import { S } from "../shell/settings.ts"
import { audioCtx } from "../shell/sound.ts"
import type { SoundKind } from "./model.ts"

const SILENT = 0.0001

function glide(ctx: BaseAudioContext, type: OscillatorType, t0: number, dur: number, f0: number, f1: number) {
  const voice = new OscillatorNode(ctx, { type })
  voice.frequency.setValueAtTime(f0, t0).exponentialRampToValueAtTime(f1, t0 + dur)
  return voice
}

/** A buzz that glides from f0 to f1 and is switched on and off `flap` times a second; `air` adds a hiss. */
export function ldBlurt(
  ctx: BaseAudioContext,
  t0: number,
  dur: number,
  f0: number,
  f1: number,
  flap: number,
  vol: number,
  lpf = 900,
  air = 0,
): void {
  const buzz = glide(ctx, "sawtooth", t0, dur, f0, f1)
  const flapper = new OscillatorNode(ctx, { type: "square", frequency: flap })
  const flapped = new GainNode(ctx, { gain: 0.5 })
  const envelope = new GainNode(ctx, { gain: SILENT })
  flapper.connect(new GainNode(ctx, { gain: 0.5 })).connect(flapped.gain)
  envelope.gain
    .setValueAtTime(SILENT, t0)
    .linearRampToValueAtTime(vol, t0 + 0.03)
    .setValueAtTime(vol, t0 + Math.max(0.04, dur - 0.1))
    .linearRampToValueAtTime(SILENT, t0 + dur)
  buzz
    .connect(new BiquadFilterNode(ctx, { type: "lowpass", frequency: lpf, Q: 3 }))
    .connect(flapped)
    .connect(envelope)
    .connect(ctx.destination)
  for (const voice of [buzz, flapper]) {
    voice.start(t0)
    voice.stop(t0 + dur + 0.05)
  }
  if (air <= 0) return
  const buffer = ctx.createBuffer(1, Math.floor(ctx.sampleRate * dur), ctx.sampleRate)
  const samples = buffer.getChannelData(0)
  for (let i = 0; i < samples.length; i++) samples[i] = Math.random() - 0.5
  const hiss = new AudioBufferSourceNode(ctx, { buffer })
  hiss
    .connect(new BiquadFilterNode(ctx, { type: "bandpass", frequency: 500, Q: 0.7 }))
    .connect(new GainNode(ctx, { gain: air }))
    .connect(envelope)
  hiss.start(t0)
}

export const LD_SOUNDS: Record<SoundKind, (ctx: BaseAudioContext, t0: number) => void> = {
  pip: (ctx, t0) => ldBlurt(ctx, t0, 0.3, 430, 300, 70, 0.3, 2400),
  trumpet: (ctx, t0) => ldBlurt(ctx, t0, 1.1, 120, 80, 30, 0.45, 800, 0.12),
  double(ctx, t0) {
    ldBlurt(ctx, t0, 0.2, 150, 115, 36, 0.4, 900)
    ldBlurt(ctx, t0 + 0.27, 0.28, 140, 95, 36, 0.4, 900, 0.1)
  },
  thunder: (ctx, t0) => ldBlurt(ctx, t0, 1.8, 72, 38, 17, 0.5, 450, 0.18),
  balloon: (ctx, t0) => ldBlurt(ctx, t0, 0.9, 760, 260, 95, 0.25, 3000),
  burp: (ctx, t0) => ldBlurt(ctx, t0, 0.65, 108, 56, 44, 0.45, 520),
  burp2: (ctx, t0) => ldBlurt(ctx, t0, 0.26, 150, 98, 55, 0.4, 600),
  hic(ctx, t0) {
    const voice = glide(ctx, "triangle", t0, 0.09, 720, 260)
    const fading = new GainNode(ctx)
    fading.gain.setValueAtTime(0.3, t0).exponentialRampToValueAtTime(SILENT, t0 + 0.12)
    voice.connect(fading).connect(ctx.destination)
    voice.start(t0)
    voice.stop(t0 + 0.15)
  },
}

export function ldPlaySound(kind: string): void {
  const ctx = S.sfx && audioCtx()
  if (ctx) own(LD_SOUNDS, kind)?.(ctx, ctx.currentTime + 0.02)
}
