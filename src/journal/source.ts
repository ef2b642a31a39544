import { below, type Chance, luck, pick, shuffle } from "../kit/random.ts"

/** The random operations of the board games, on any source of chance. */
export class PlainSource {
  constructor(readonly chance: Chance = luck) {}

  random(): number {
    return this.chance.next()
  }
  randrange(n: number): number {
    return below(n, this.chance)
  }
  randint(low: number, high: number): number {
    return low + below(high - low + 1, this.chance)
  }
  uniform(a: number, b: number): number {
    return a + (b - a) * this.chance.next()
  }
  choice<T>(list: readonly T[]): T {
    return pick(list, this.chance)
  }
  shuffle<T>(list: T[]): T[] {
    return shuffle(list, this.chance)
  }
  sample<T>(list: readonly T[], count: number): T[] {
    return shuffle([...list], this.chance).slice(0, count)
  }
  gauss(mu: number, sigma: number): number {
    const notZero = () => {
      let u = 0
      while (u === 0) u = this.chance.next()
      return u
    }
    const a = notZero()
    return mu + sigma * Math.sqrt(-2 * Math.log(a)) * Math.cos(2 * Math.PI * notZero())
  }
}

/** One value that was handed out: "s" shuffle, "sa" sample, "rr" randrange, "ri" randint, "u" uniform. */
export type DrawRecord = [tag: string, value: unknown]

/**
 * The source a rules engine draws from. It first hands out the recorded values it was made with, then new
 * ones, and logs both. A record waits at the head of the queue until its own operation is asked for.
 */
export class LoggedRng {
  readonly log: DrawRecord[] = []
  private readonly queue: DrawRecord[]
  private next = 0

  constructor(
    records: readonly DrawRecord[] = [],
    private readonly plain = new PlainSource(),
  ) {
    this.queue = structuredClone(records) as DrawRecord[]
  }

  shuffle<T>(list: T[]): T[] {
    const order = this.hand("s", () => this.plain.shuffle([...list]))
    list.splice(0, list.length, ...order)
    return list
  }
  sample<T>(list: readonly T[], count: number): T[] {
    return this.hand("sa", () => this.plain.sample(list, count))
  }
  randrange(n: number): number {
    return this.hand("rr", () => this.plain.randrange(n))
  }
  randint(low: number, high: number): number {
    return this.hand("ri", () => this.plain.randint(low, high))
  }
  uniform(a: number, b: number): number {
    return this.hand("u", () => this.plain.uniform(a, b))
  }

  // these are never logged: no engine may ask for them
  random(): number {
    return this.plain.random()
  }
  choice<T>(list: readonly T[]): T {
    return this.plain.choice(list)
  }
  gauss(mu: number, sigma: number): number {
    return this.plain.gauss(mu, sigma)
  }

  /** Forgets the draws after the first `length`, when the decisions that caused them are undone. */
  cut(length: number): void {
    this.log.length = Math.min(this.log.length, length)
  }

  private hand<T>(tag: string, draw: () => T): T {
    const head = this.queue[this.next]
    const recorded = head !== undefined && head[0] === tag
    if (recorded) this.next++
    const value = recorded ? (head[1] as T) : draw()
    this.log.push([tag, typeof value === "object" ? structuredClone(value) : value])
    return value
  }
}

const NOTHING_NEW = new PlainSource({
  next() {
    throw new Error("a draw is missing")
  },
})

/**
 * Hands out recorded values that may come from a stranger's file. Throws at a value that the operation could
 * not have given, and when a record is missing, unless there is a source of `fresh` ones.
 */
export class CheckedRng extends LoggedRng {
  constructor(records: readonly DrawRecord[], fresh = NOTHING_NEW) {
    super(records, fresh)
  }

  override shuffle<T>(list: T[]): T[] {
    const items = [...list]
    return this.drawnFrom(items, super.shuffle(list), items.length)
  }
  override sample<T>(list: readonly T[], count: number): T[] {
    return this.drawnFrom(list, super.sample(list, count), Math.min(count, list.length))
  }
  override randrange(n: number): number {
    return this.within(super.randrange(n), 0, n - 1, true)
  }
  override randint(low: number, high: number): number {
    return this.within(super.randint(low, high), low, high, true)
  }
  override uniform(a: number, b: number): number {
    return this.within(super.uniform(a, b), Math.min(a, b), Math.max(a, b), false)
  }

  protected drawnFrom<T>(list: readonly T[], drawn: T[], count: number): T[] {
    const left = list.map(item => JSON.stringify(item))
    for (const item of drawn) {
      const at = left.indexOf(JSON.stringify(item))
      if (at < 0) throw new RangeError("a recorded list holds something else")
      left.splice(at, 1)
    }
    if (drawn.length !== count) throw new RangeError("a recorded list has another length")
    return drawn
  }
  private within(value: number, low: number, high: number, whole: boolean): number {
    if (!(whole ? Number.isInteger(value) : Number.isFinite(value)) || value < low || value > high)
      throw new RangeError("a recorded number is out of range")
    return value
  }
}

/** The same for games that can do with any pack: a recorded list only has to consist of the list's items. */
export class RangedRng extends CheckedRng {
  protected override drawnFrom<T>(list: readonly T[], drawn: T[], count: number): T[] {
    const known = new Set(list.map(item => JSON.stringify(item)))
    if (
      !Array.isArray(drawn) ||
      drawn.length > count ||
      !drawn.every(item => known.has(JSON.stringify(item)))
    )
      throw new RangeError("a recorded list holds something else")
    return drawn
  }
}
