import { S } from "../shell/settings.ts"
import { audioCtx, tone } from "../shell/sound.ts"
import { type Dino, type ItemKey, SL_TYPE_ORDER } from "./kinds.ts"

/** Muffled white noise that fades to nothing. */
export function slNoise(duration: number, volume: number): void {
  const ctx = S.sfx && audioCtx()
  if (!ctx) return
  const n = Math.max(1, Math.floor(ctx.sampleRate * duration))
  const buffer = ctx.createBuffer(1, n, ctx.sampleRate)
  const samples = buffer.getChannelData(0)
  for (let i = 0; i < n; i++) samples[i] = (Math.random() * 2 - 1) * (1 - i / n)
  const source = new AudioBufferSourceNode(ctx, { buffer })
  source
    .connect(new BiquadFilterNode(ctx, { type: "lowpass", frequency: 1800 }))
    .connect(new GainNode(ctx, { gain: volume }))
    .connect(ctx.destination)
  source.start()
}

type Note = Parameters<typeof tone>
type Noise = [duration: number, volume: number]

const scale = (notes: number[], step: number, duration: number, kind: OscillatorType, volume: number) =>
  notes.map((frequency, i): Note => [frequency, step * i, duration, kind, volume])

const sound =
  (...parts: (Note | Noise)[]) =>
  (): void => {
    for (const part of parts) part.length === 2 ? slNoise(...part) : tone(...part)
  }

export const SLS = {
  /** Each dinosaur has a pitch of its own. */
  place(key: ItemKey): void {
    const i = Math.max(0, SL_TYPE_ORDER.indexOf(key as Dino))
    tone(330 + 45 * i, 0, 0.08, "triangle", 0.2)
    tone(500 + 60 * i, 0.07, 0.1, "triangle", 0.16)
  },
  flip: sound([620, 0, 0.05, "square", 0.07], [470, 0.05, 0.06, "square", 0.07]),
  bonk: sound([140, 0, 0.12, "sine", 0.35], [95, 0.05, 0.16, "sine", 0.3]),
  fall: sound(...scale([900, 760, 620, 480, 360, 260, 180], 0.09, 0.12, "sine", 0.17)),
  water: sound([0.4, 0.22], [300, 0, 0.12, "sine", 0.14], [220, 0.15, 0.2, "sine", 0.1]),
  lava: sound([110, 0, 0.5, "sawtooth", 0.1], [0.5, 0.12], [150, 0.4, 0.4, "sawtooth", 0.06]),
  sand: sound([0.6, 0.13], [90, 0, 0.5, "sine", 0.12]),
  poof: sound(
    [0.3, 0.32],
    [200, 0, 0.2, "square", 0.1],
    [520, 0.12, 0.15, "triangle", 0.16],
    [780, 0.24, 0.2, "triangle", 0.14],
  ),
  done: sound(...scale([523, 659, 784], 0.12, 0.25, "triangle", 0.22)),
  ignite: sound([0.9, 0.2], [70, 0, 0.8, "sawtooth", 0.08]),
  launch: sound([1.6, 0.3], ...scale([110, 150, 200, 270, 360, 480], 0.2, 0.3, "sawtooth", 0.08)),
  shoot: sound(...scale([500, 640, 800, 980, 1180], 0.09, 0.1, "sine", 0.1)),
  burst: sound(
    [0.5, 0.3],
    [180, 0, 0.25, "square", 0.1],
    [900, 0.04, 0.3, "triangle", 0.08],
    [1300, 0.1, 0.3, "triangle", 0.06],
  ),
}
