const WORDS = 624

/** The state from which every seeding starts. */
const UNSEEDED = new Int32Array(WORDS)
UNSEEDED[0] = 19650218
for (let i = 1; i < WORDS; i++)
  UNSEEDED[i] = Math.imul(1812433253, UNSEEDED[i - 1] ^ (UNSEEDED[i - 1] >>> 30)) + i

/** The MT19937 generator, seeded with a key of one word. */
export class HrPyRandom {
  private readonly words = new Int32Array(WORDS)
  private at = 0

  constructor(seed: number) {
    this.seed(seed)
  }

  /** Starts anew in the same memory: a decision seeds thousands of playouts. */
  seed(seed: number): this {
    const { words } = this
    const key = seed | 0
    let last = UNSEEDED[0]
    for (let i = 1; i < WORDS; i++)
      words[i] = last = ((UNSEEDED[i] ^ Math.imul(last ^ (last >>> 30), 1664525)) + key) | 0
    words[1] = last = ((words[1] ^ Math.imul(last ^ (last >>> 30), 1664525)) + key) | 0
    for (let i = 2; i < WORDS; i++)
      words[i] = last = ((words[i] ^ Math.imul(last ^ (last >>> 30), 1566083941)) - i) | 0
    words[1] = (words[1] ^ Math.imul(last ^ (last >>> 30), 1566083941)) - 1
    words[0] = 0x80000000
    this.at = 0
    return this
  }

  random(): number {
    return ((this.word() >>> 5) * 67108864 + (this.word() >>> 6)) / 9007199254740992
  }

  /** Each word is renewed when it is read, since a playout reads only a few of them. */
  private word(): number {
    const { words, at } = this
    this.at = at === WORDS - 1 ? 0 : at + 1
    const joined = (words[at] & 0x80000000) | (words[this.at] & 0x7fffffff)
    let y = words[at < 227 ? at + 397 : at - 227] ^ (joined >>> 1) ^ (-(joined & 1) & 0x9908b0df)
    words[at] = y
    y ^= y >>> 11
    y ^= (y << 7) & 0x9d2c5680
    y ^= (y << 15) & 0xefc60000
    return y ^ (y >>> 18)
  }
}
