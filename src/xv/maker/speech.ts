/* What tells soft speech from the sounds of a room. */

export function rms(x: ArrayLike<number>, from = 0, to = x.length): number {
  let sum = 0
  for (let i = from; i < to; i++) sum += x[i] * x[i]
  return Math.sqrt(sum / Math.max(1, to - from))
}

/** Every new sample is the mean of the stretch it covers: low-pass enough for speech. */
export function xvrResample(src: Float32Array, from: number, to: number): Float32Array {
  if (from === to) return src
  const ratio = from / to
  const out = new Float32Array(Math.floor(src.length / ratio))
  for (let i = 0; i < out.length; i++) {
    const a = i * ratio
    const b = a + ratio
    const end = Math.min(src.length, Math.ceil(b))
    let sum = 0
    let weights = 0
    for (let k = Math.floor(a); k < end; k++) {
      const weight = Math.min(b, k + 1) - Math.max(a, k)
      sum += src[k] * weight
      weights += weight
    }
    out[i] = weights ? sum / weights : 0
  }
  return out
}

/** From one syllable to the next the level falls to this part, or rises again by as much. */
const DIP = 0.6

/** How often the level swells: for a breath once, for a whisper with every syllable. */
export function swells(levels: Float64Array): number {
  let count = 0
  let rising = false
  let turn = Number.POSITIVE_INFINITY
  for (let i = 0; i < levels.length; i++) {
    const level = rms(levels, Math.max(0, i - 2), Math.min(levels.length, i + 3))
    if (rising ? level > turn : level < turn) turn = level
    else if (rising ? level < turn * DIP : level * DIP > turn) {
      rising = !rising
      if (rising) count++
      turn = level
    }
  }
  return count
}

/** A voice repeats itself 70 to 450 times a second, which noise doesn't. At this rate it takes little to hear that. */
const RATE = 2756
const SPAN = 110
const PERIODS = [6, 39] as const
const LIKENESS = 0.6

/** Tells whether there is a voice, spoken or hummed, around a sample of the sound. */
export function pitchIn(x: Float32Array, rate: number): (at: number) => boolean {
  const means = xvrResample(x, rate, RATE)
  // without the rumble of a room
  const thin = means.map((mean, i) => mean - (means[i - 1] ?? mean))
  return at => {
    const from = Math.max(0, Math.round((at * RATE) / rate - SPAN / 2))
    if (from + SPAN + PERIODS[1] > thin.length) return false
    const power = SPAN * rms(thin, from, from + SPAN)
    for (let period = PERIODS[0]; period <= PERIODS[1]; period++) {
      let sum = 0
      for (let i = from; i < from + SPAN; i++) sum += thin[i] * thin[i + period]
      if (sum > LIKENESS * power * rms(thin, from + period, from + period + SPAN)) return true
    }
    return false
  }
}
