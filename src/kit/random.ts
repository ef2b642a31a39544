/** A source of chance: `next` gives a number from 0 up to, but not including, 1. */
export interface Chance {
  next(): number
}

/** The platform's own chance. */
export const luck: Chance = { next: () => Math.random() }

/** The mulberry32 generator: the same seed gives the same numbers on every device. */
export function seeded(seed: number): Chance {
  let state = seed | 0
  return {
    next() {
      state = (state + 0x6d2b79f5) | 0
      let t = Math.imul(state ^ (state >>> 15), state | 1)
      t ^= t + Math.imul(t ^ (t >>> 7), t | 61)
      return ((t ^ (t >>> 14)) >>> 0) / 4294967296
    },
  }
}

/** A whole number from 0 to n - 1. */
export const below = (n: number, chance: Chance = luck) => Math.floor(chance.next() * n)

export const pick = <T>(list: readonly T[], chance: Chance = luck): T => list[below(list.length, chance)]

/** Shuffles in place, from the end (Fisher-Yates), and returns the list. */
export function shuffle<T>(list: T[], chance: Chance = luck): T[] {
  for (let i = list.length - 1; i > 0; i--) {
    const j = below(i + 1, chance)
    const item = list[i]
    list[i] = list[j]
    list[j] = item
  }
  return list
}
