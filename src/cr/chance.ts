import { below, pick, seeded, shuffle } from "../kit/random.ts"

/** Replays rebuild rounds, mazes and cuts from a seed, so the order of these draws is a file format. */
export interface Rng {
  (): number
  int(n: number): number
  choice<T>(list: readonly T[]): T
  shuffle<T>(list: T[]): T[]
  sample<T>(list: readonly T[], n: number): T[]
}

export function crRng(seed: number): Rng {
  const chance = seeded(seed >>> 0 || 1)
  return Object.assign(() => chance.next(), {
    int: (n: number) => below(n, chance),
    choice: <T>(list: readonly T[]) => pick(list, chance),
    shuffle: <T>(list: T[]) => shuffle(list, chance),
    sample: <T>(list: readonly T[], n: number) => shuffle([...list], chance).slice(0, n),
  })
}

export const crSeed = (): number => 1 + below(999_999_999)
