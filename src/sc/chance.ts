import { below, type Chance, luck, pick, shuffle } from "../kit/random.ts"

/**
 * Every draw of the quiz comes from here, in a fixed order, so that a seeded source gives the same round
 * again.
 */
export const SC_LUCK: { source: Chance } = { source: luck }

export const scRand = (): number => SC_LUCK.source.next()

/** A whole number from a to b. */
export const scRi = (a: number, b: number): number => a + below(b - a + 1, SC_LUCK.source)

export const scPick = <T>(list: readonly T[]): T => pick(list, SC_LUCK.source)

/** A shuffled copy. */
export const scShuffle = <T>(list: readonly T[]): T[] => shuffle([...list], SC_LUCK.source)
