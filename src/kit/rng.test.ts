import { describe, expect, it } from "vitest"
import { range } from "./lists.ts"
import { PkRng } from "./rng.ts"

const first = (rng: PkRng, n = 3) => range(0, n).map(() => rng.next32())

describe("the generator", () => {
  it("gives the numbers that stored games rely on", () => {
    expect(first(new PkRng(1))).toEqual([1207330352, 2632122864, 3095568220])
    const deck = range(0, 52)
    new PkRng(7).shuffle(deck)
    expect(deck.slice(0, 5)).toEqual([29, 18, 48, 40, 41])
    expect(new PkRng(7).sampleIdx(10, 3)).toEqual([4, 5, 3])
  })

  it("reads a seed by its whole size and lets the high part count", () => {
    for (const [seed, same] of [
      [undefined, 0],
      [null, 0],
      [Number.NaN, 0],
      [-7, 7],
      [7.9, 7],
    ] as const)
      expect(first(new PkRng(seed))).toEqual(first(new PkRng(same)))
    expect(first(new PkRng(2 ** 32 + 5))).not.toEqual(first(new PkRng(5)))
    // 5 ^ 0x9e3779b1 = 2654435764: the folded word, reached directly
    expect(first(new PkRng(2 ** 32 + 5))).toEqual(first(new PkRng(2654435764)))
  })

  it("takes exactly the stated number of draws", () => {
    const cases: [string, number, (rng: PkRng) => unknown][] = [
      ["randbelow of 1", 1, rng => rng.randbelow(1)],
      ["getrandbits", 1, rng => rng.getrandbits(32)],
      ["uniform", 1, rng => rng.uniform(2, 3)],
      ["shuffle of one", 0, rng => rng.shuffle([1])],
      ["shuffle of five", 4, rng => rng.shuffle([1, 2, 3, 4, 5])],
      ["sample of none", 0, rng => rng.sample([1, 2], 0)],
      ["sample of two", 2, rng => rng.sample([1, 2, 3], 2)],
      ["randrange", 1, rng => rng.randrange(5)],
      ["randint", 1, rng => rng.randint(1, 6)],
      ["choice", 1, rng => rng.choice([4])],
    ]
    for (const [name, draws, use] of cases) {
      const used = new PkRng(3)
      use(used)
      const stepped = new PkRng(3)
      first(stepped, draws)
      expect(used.s, name).toBe(stepped.s)
    }
  })

  it("reaches both ends of its bounds", () => {
    const rng = new PkRng(9)
    const dice = new Set(range(0, 200).map(() => rng.randint(1, 6)))
    expect([...dice].sort()).toEqual([1, 2, 3, 4, 5, 6])
    expect(rng.getrandbits(1)).toBeLessThan(2)
  })
})
