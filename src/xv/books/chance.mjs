/** Numbers between two limits, the same for the same seed: the books come out alike every time. */
export function chance(seed) {
  let state = Math.imul(seed + 1, 2654435761)
  return (from = 0, to = 1) => {
    state = (state + 0x6d2b79f5) | 0
    let t = Math.imul(state ^ (state >>> 15), state | 1)
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61)
    return from + ((to - from) * ((t ^ (t >>> 14)) >>> 0)) / 2 ** 32
  }
}
