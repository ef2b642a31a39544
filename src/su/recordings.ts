import { refusal, soundPath } from "../shell/content.ts"
import { S } from "../shell/settings.ts"
import { audioCtx } from "../shell/sound.ts"
import { type Seg, suFold } from "./lang/segs.ts"
import { recordedKeys, SUS, type Word } from "./voice-state.ts"

const SILENT = 200 / 32768
const LEAST_LOUD = 120 / 32768

/** A shipped number word, else any recording named like the word or like its key. */
export function suSoundUrl(lang: string, seg: Seg): string | null {
  if (recordedKeys(lang).includes(seg.key)) return `numsounds/${lang}/${seg.key}.wav`
  const texts = [seg.text, suFold(seg.text)].flatMap(text => [text, text.replaceAll(" ", "_")])
  for (const name of [...texts, seg.key]) {
    const address = soundPath(lang, name)
    if (address) return address
  }
  return null
}

/** Every one of the words would sound. */
export const canHear = (lang: string, segs: Seg[]): boolean =>
  S.voice && segs.every(seg => suSoundUrl(lang, seg) !== null)

/** Finds the loud part in slices of 5 ms; null for a recording that is silent throughout. */
function trimmed(buffer: AudioBuffer): Word | null {
  const { length, sampleRate, numberOfChannels } = buffer
  const mix = new Float32Array(length)
  for (let channel = 0; channel < numberOfChannels; channel++) {
    const samples = buffer.getChannelData(channel)
    for (let i = 0; i < length; i++) mix[i] += samples[i] / numberOfChannels
  }
  let peak = 0
  for (let i = 0; i < length; i++) peak = Math.max(peak, Math.abs(mix[i]))
  if (peak < SILENT) return null
  const threshold = Math.max(0.025 * peak, LEAST_LOUD)
  const loud = (sample: number) => Math.abs(sample) >= threshold
  const slice = Math.max(1, Math.floor(sampleRate / 200))
  const margin = Math.floor(sampleRate / 60)
  const start = Math.max(0, Math.floor(mix.findIndex(loud) / slice) * slice - margin)
  const end = Math.min(length, (Math.floor(mix.findLastIndex(loud) / slice) + 1) * slice + margin)
  return { buffer, from: start / sampleRate, len: (end - start) / sampleRate, gain: Math.min(6, 0.9 / peak) }
}

async function load(address: string, ctx: AudioContext): Promise<Word | null> {
  try {
    const answer = await fetch(address)
    if (!answer.ok) throw refusal(address, answer)
    return trimmed(await ctx.decodeAudioData(await answer.arrayBuffer()))
  } catch (error) {
    // a refused request: the network may be back for the next phrase
    if (error instanceof TypeError) SUS.bufs.delete(address)
    return null
  }
}

export async function suWordBuf(lang: string, seg: Seg): Promise<Word | null> {
  const address = suSoundUrl(lang, seg)
  const ctx = address && audioCtx()
  if (!ctx) return null
  if (!SUS.bufs.has(address)) SUS.bufs.set(address, load(address, ctx))
  return SUS.bufs.get(address)!
}
