export const sum = (list: readonly number[]): number => list.reduce((all, n) => all + n, 0)

/** A list of n items, each made from its place. */
export const times = <T>(n: number, make: (i: number) => T): T[] =>
  Array.from({ length: n }, (_, i) => make(i))

/** a, a + 1 ... b - 1. */
export const range = (a: number, b: number): number[] =>
  Array.from({ length: Math.max(0, b - a) }, (_, i) => a + i)
