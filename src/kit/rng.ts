const STEP = 0x6d2b79f5

/**
 * The seeded generator of Poker and the card games. Stored games are a seed and the decisions taken, so its
 * arithmetic and the number and order of draws of every method are a file format.
 */
export class PkRng {
  /** The whole state: one unsigned 32-bit word. */
  s: number

  constructor(seed?: number | null) {
    const x = Math.floor(Math.abs(seed || 0))
    const high = Math.floor(x / 2 ** 32)
    this.s = ((x ^ Math.imul(high, 0x9e3779b1)) + STEP) >>> 0
    for (let i = 0; i < 4; i++) this.next32()
  }

  /** An unsigned 32-bit whole number (one mulberry32 step). */
  next32(): number {
    this.s = (this.s + STEP) >>> 0
    let t = this.s
    t = Math.imul(t ^ (t >>> 15), t | 1)
    t ^= t + Math.imul(t ^ (t >>> 7), t | 61)
    return (t ^ (t >>> 14)) >>> 0
  }

  /** From 0 up to, but not including, 1. */
  random(): number {
    return this.next32() / 2 ** 32
  }

  /** The top n bits of one step. */
  getrandbits(n: number): number {
    const word = this.next32()
    return n >= 32 ? word : word >>> (32 - n)
  }

  /** A whole number from 0 to n - 1. */
  randbelow(n: number): number {
    return Math.floor(this.random() * n)
  }

  uniform(a: number, b: number): number {
    return a + (b - a) * this.random()
  }

  /** Shuffles in place. */
  shuffle(list: unknown[]): void {
    for (let i = list.length - 1; i > 0; i--) {
      const j = this.randbelow(i + 1)
      const item = list[i]
      list[i] = list[j]
      list[j] = item
    }
  }

  /** k different positions out of 0 to n - 1, in drawn order. */
  sampleIdx(n: number, k: number): number[] {
    const pool = Array.from({ length: n }, (_, i) => i)
    for (let i = 0; i < k; i++) {
      const j = i + this.randbelow(n - i)
      const place = pool[i]
      pool[i] = pool[j]
      pool[j] = place
    }
    return pool.slice(0, k)
  }

  /** Below a, or from a up to, but not including, b. */
  randrange(a: number, b?: number): number {
    return b === undefined ? this.randbelow(a) : a + this.randbelow(b - a)
  }

  /** From a to b, both included. */
  randint(a: number, b: number): number {
    return a + this.randbelow(b - a + 1)
  }

  choice<T>(list: readonly T[]): T {
    return list[this.randbelow(list.length)]
  }

  sample<T>(list: readonly T[], k: number): T[] {
    return this.sampleIdx(list.length, k).map(i => list[i])
  }
}
