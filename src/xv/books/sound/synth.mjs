/** A small synthesiser. A sound is its samples; a curve is a list of values, spread evenly over a sound. */
import { chance } from "../chance.mjs"

export const RATE = 24000
const TURN = 2 * Math.PI

function along(curve, share) {
  const place = share * (curve.length - 1)
  const i = Math.floor(place)
  return curve[i] + ((curve[i + 1] ?? curve[i]) - curve[i]) * (place - i)
}

/** `sample` gets the time and its share of the whole. Both ends fade, so that nothing clicks. */
function sound(seconds, sample) {
  const count = Math.round(seconds * RATE)
  const fade = i => Math.min(1, i / 48, (count - i) / 240)
  return Float32Array.from({ length: count }, (_, i) => sample(i / RATE, i / count) * fade(i))
}

/** A filter that lets through what is near a frequency. */
function resonance() {
  let [last, before] = [0, 0]
  return (input, hertz, width) => {
    const keep = Math.exp((-Math.PI * width) / RATE)
    const angle = (TURN * hertz) / RATE
    const out =
      input * (1 - keep) * Math.sin(angle) + 2 * keep * Math.cos(angle) * last - keep * keep * before
    before = last
    return (last = out)
  }
}

export function level(samples, peak = 1) {
  const highest = samples.reduce((most, sample) => Math.max(most, Math.abs(sample)), 0)
  return samples.map(sample => (sample * peak) / highest)
}

/** Sounds laid over each other, each as [second, sound, loudness]. What outlasts a loop is heard at its start. */
export function mix(parts, loop = 0) {
  const start = second => Math.round(second * RATE)
  const all = new Float32Array(start(loop) || Math.max(...parts.map(([at, one]) => start(at) + one.length)))
  for (const [at, one, loudness = 1] of parts)
    for (let i = 0; i < one.length; i++) all[(start(at) + i) % all.length] += one[i] * loudness
  return all
}

export function whistle(seconds, pitch, loudness = [0, 1, 1, 0], [wobble, depth] = [0, 0]) {
  let phase = 0
  return sound(seconds, (t, share) => {
    phase += (TURN * along(pitch, share) * (1 + depth * Math.sin(TURN * wobble * t))) / RATE
    return (Math.sin(phase) + 0.12 * Math.sin(2 * phase)) * along(loudness, share)
  })
}

export function hiss(seconds, pitch, width, loudness) {
  const random = chance(pitch[0])
  const [first, second] = [resonance(), resonance()]
  const filtered = hertz => second(first(random(-1, 1), hertz, width), hertz, width)
  return level(sound(seconds, (_, share) => filtered(along(pitch, share)) * along(loudness, share)))
}

/** A throat and a mouth: `mouth` holds a curve for each formant, `shake` is [times a second, depth]. */
export function voice(
  seconds,
  pitch,
  mouth,
  { loudness = [0, 1, 1, 0.8, 0], shake = [0, 0], breath = 0.05 } = {},
) {
  const random = chance(1)
  const formants = mouth.map(resonance)
  let phase = 0
  return level(
    sound(seconds, (t, share) => {
      const tremble = shake[1] * Math.sin(TURN * shake[0] * t)
      phase = (phase + (along(pitch, share) * (1 + tremble * 0.08 + random(-0.04, 0.04))) / RATE) % 1
      const buzz = 1 - 2 * phase + random(-breath, breath)
      const shaped = formants.reduce(
        (sum, one, i) => sum + one(buzz, along(mouth[i], share), 110 + 50 * i),
        0,
      )
      return shaped * along(loudness, share) * (1 + tremble)
    }),
  )
}

/** Something struck or plucked: each partial is [multiple of the pitch, loudness, seconds to die away]. */
export const struck = (hertz, partials) =>
  sound(partials[0][2] * 5, t =>
    partials.reduce(
      (sum, [times, loud, dies]) => sum + loud * Math.sin(TURN * hertz * times * t) * Math.exp(-t / dies),
      0,
    ),
  )

export const BELL = [
  [1, 1, 0.45],
  [2, 0.2, 0.25],
  [4.1, 0.1, 0.08],
]
export const WOOD = [
  [1, 1, 0.18],
  [4, 0.25, 0.04],
]
export const HARP = [
  [1, 1, 0.6],
  [2, 0.45, 0.35],
  [3, 0.2, 0.2],
  [4, 0.08, 0.1],
]

/** The pitch of a note such as "f#4". */
export const hertzOf = note =>
  440 *
  2 ** (("c d ef g a b".indexOf(note[0]) + (note[1] === "#" ? 1 : 0) - 9) / 12 + Number(note.at(-1)) - 4)
