import { luck } from "../kit/random.ts"

/** Clockwise. */
export const TK_SIDES = ["top", "right", "bottom", "left"] as const
export type TkSide = (typeof TK_SIDES)[number]

export const TK_HOLES: Record<TkSide, number> = { top: 4, right: 3, bottom: 4, left: 3 }

export const TK_OPS: Record<TkSide, readonly string[]> = {
  top: ["×", "=", "±"],
  right: ["−", "="],
  bottom: ["÷", "=", "±"],
  left: ["+", "="],
}

export const TK_FACES = [
  [3, 4, 5, 8, 10, 12],
  [1, 2, 3, 5, 9, 15],
  [3, 8, 9, 13, 2, 6],
  [1, 2, 5, 8, 4, 14],
  [1, 4, 6, 9, 10, 13],
  [2, 3, 5, 11, 6, 14],
  [2, 4, 7, 15, 10, 12],
  [1, 3, 4, 8, 10, 13],
  [1, 3, 8, 12, 7, 9],
  [1, 3, 4, 5, 6, 15],
  [1, 6, 12, 15, 8, 4],
  [2, 3, 4, 7, 10, 12],
  [2, 6, 7, 14, 5, 11],
  [2, 10, 11, 12, 1, 14],
]

export const TK_HIGHEST = 15

export type TkRow = (number | null)[]
export type TkHoles = Record<TkSide, TkRow>

/** Every die lies in one hole or in the pool, which is kept in ascending order. */
export interface TkBoard {
  holes: TkHoles
  pool: number[]
}

export interface TkHole {
  side: TkSide
  idx: number
}

/** A die is placed ("p"), maybe over an `old` one, or taken back ("r"). */
export type TkMove =
  | { t: "p"; s: TkSide; i: number; v: number; old: number | null }
  | { t: "r"; s: TkSide; i: number; v: number }

const ascending = (a: number, b: number) => a - b

export const tkSum = (dice: readonly (number | null)[]): number =>
  dice.reduce<number>((sum, die) => sum + (die ?? 0), 0)

export const tkNewHoles = (): TkHoles =>
  Object.fromEntries(TK_SIDES.map(side => [side, Array(TK_HOLES[side]).fill(null)])) as TkHoles

const HOLDS: Record<TkSide, (dice: readonly number[]) => boolean> = {
  top: ([a, b, c, d]) => a * b === c + d || a * b === c - d,
  right: ([a, b, c]) => a - b === c,
  bottom: ([a, b, c, d]) => a % b === 0 && (a / b === c + d || a / b === c - d),
  left: ([a, b, c]) => a + b === c,
}

export function tkCheckSide(side: TkSide, holes: TkRow): { ok: boolean; complete: boolean } {
  const complete = !holes.includes(null)
  return { ok: complete && HOLDS[side](holes as number[]), complete }
}

/** Dice in solved equations count plus, all others minus. */
export const tkScore = (holes: TkHoles, pool: readonly number[]): number =>
  tkSum(TK_SIDES.map(side => tkSum(holes[side]) * (tkCheckSide(side, holes[side]).ok ? 1 : -1))) - tkSum(pool)

export const tkRoll = (rnd: () => number = luck.next): number[] =>
  TK_FACES.map(faces => faces[Math.floor(rnd() * 6)]).sort(ascending)

export const tkSideText = (side: TkSide, holes: TkRow): string =>
  holes.map((die, i) => (i ? ` ${TK_OPS[side][i - 1]} ` : "") + (die ?? "?")).join("")

/** Carries out a move, or refuses one that doesn't fit the board and changes nothing. */
export function tkApply({ holes, pool }: TkBoard, move: TkMove): boolean {
  const there = holes[move.s][move.i]
  if (move.t === "p" ? there !== move.old || !pool.includes(move.v) : there !== move.v) return false
  if (move.t === "p") pool.splice(pool.indexOf(move.v), 1)
  holes[move.s][move.i] = move.t === "p" ? move.v : null
  if (there !== null) pool.push(there)
  pool.sort(ascending)
  return true
}

/** The first empty hole from this one on, round its own side and then clockwise round the board. */
export function tkNextEmpty(holes: TkHoles, { side, idx }: TkHole): TkHole | null {
  const ahead = holes[side].indexOf(null, idx)
  if (ahead >= 0) return { side, idx: ahead }
  for (let turn = 0; turn < TK_SIDES.length; turn++) {
    const next = TK_SIDES[(TK_SIDES.indexOf(side) + turn) % TK_SIDES.length]
    if (holes[next].includes(null)) return { side: next, idx: holes[next].indexOf(null) }
  }
  return null
}

/** For each set of dice that can solve the side, its smallest arrangement. */
export function tkSolveSide(side: TkSide, counts: Readonly<Record<number, number>>): number[][] {
  const left = Array.from({ length: TK_HIGHEST + 1 }, (_, value) => counts[value] ?? 0)
  const found = new Map<string, number[]>()
  const row = Array<number>(TK_HOLES[side]).fill(0)
  function fill(hole: number): void {
    if (hole === row.length) {
      if (!HOLDS[side](row)) return
      const set = [...row].sort(ascending).join()
      if (!found.has(set)) found.set(set, [...row])
      return
    }
    for (let value = 1; value <= TK_HIGHEST; value++) {
      if (!left[value]) continue
      left[value]--
      row[hole] = value
      fill(hole + 1)
      left[value]++
    }
  }
  fill(0)
  return [...found.values()]
}

export interface TkBest {
  /** Of the dice in solved equations. */
  sum: number
  total: number
  score: number
  holes: TkHoles
  sides: TkSide[]
}

/** The best board for a roll. Of equal ones the first found stays, so the same dice always give the same tip. */
export function tkBest(pool: readonly number[]): TkBest {
  const left = Array<number>(TK_HIGHEST + 1).fill(0)
  for (const die of pool) left[die]++
  const total = tkSum(pool)
  const fillings = TK_SIDES.map(side => tkSolveSide(side, left))
  const branch: (number[] | null)[] = []
  let best = { sum: -1, rows: branch }
  function search(at: number, sum: number): void {
    if (at === TK_SIDES.length) {
      if (sum > best.sum) best = { sum, rows: [...branch] }
      return
    }
    branch[at] = null
    search(at + 1, sum)
    for (const row of fillings[at]) {
      if (best.sum === total) return
      let enough = true
      for (const die of row) if (--left[die] < 0) enough = false
      branch[at] = row
      if (enough) search(at + 1, sum + tkSum(row))
      for (const die of row) left[die]++
    }
  }
  search(0, 0)
  const holes = tkNewHoles()
  for (const [at, side] of TK_SIDES.entries()) holes[side] = best.rows[at] ?? holes[side]
  const sides = TK_SIDES.filter((_, at) => best.rows[at])
  return { sum: best.sum, total, score: 2 * best.sum - total, holes, sides }
}
