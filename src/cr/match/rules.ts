import { range } from "../../kit/lists.ts"
import { crRng } from "../chance.ts"
import { CR, type MatchSet, type Pair } from "../store.ts"

export const MATCH_COLOURS = "#ef5350 #42a5f5 #66bb6a #ffa726 #ab47bc #26c6da #ec407a #8d6e63".split(" ")

export const crMatchOk = (set: MatchSet): boolean =>
  set.pairs.length > 0 && set.pairs.flat().every(key => CR.art.has(key))

export class MatchRound {
  readonly kind: MatchSet["kind"]
  readonly n: number
  /** The pairs dealt; a pair's place here is its id. */
  readonly items: Pair[]
  /** The pair ids of each column, from the top. */
  readonly left: number[]
  readonly right: number[]
  readonly matched = new Set<number>()

  constructor(
    readonly mset: MatchSet,
    want: unknown,
    readonly seed: number,
  ) {
    const rnd = crRng(seed)
    this.kind = mset.kind
    this.n = Math.max(1, Math.min(Math.max(3, Math.floor(Number(want)) || 3), mset.pairs.length))
    this.items = rnd.sample(mset.pairs, this.n)
    this.left = rnd.shuffle(range(0, this.n))
    this.right = range(0, this.n)
    for (let i = 0; i < 200; i++) {
      rnd.shuffle(this.right)
      if (this.n < 3 || this.right.every((pid, row) => pid !== this.left[row])) break
    }
  }

  artKey(side: number, pid: number): string {
    return this.items[pid][side]
  }

  isShadow(side: number): boolean {
    return side === 1 && this.kind === "shadows"
  }

  tryPair(sa: number, pa: number, sb: number, pb: number): "right" | "wrong" | "ignore" {
    if (sa === sb || this.matched.has(pa) || this.matched.has(pb)) return "ignore"
    if (pa !== pb) return "wrong"
    this.matched.add(pa)
    return "right"
  }

  get done(): boolean {
    return this.matched.size === this.n
  }

  static stars(n: number, misses: number, hints: number, answer: boolean): number {
    const penalty = misses + 2 * hints
    return answer || penalty > n + 2 ? 1 : penalty > Math.max(1, Math.floor(n / 2)) ? 2 : 3
  }
}
