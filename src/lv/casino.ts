import type { LvTie } from "./defaults.ts"
import { highestFirst, moneyOf } from "./money.ts"

export const LV_DIE_NORMAL = "n"
export const LV_DIE_BIG = "b"
export const LV_DIE_BOUNCER = "x"
export const LV_DIE_WHITE = "w"
/** All white dice at a casino are one owner. */
export const LV_NEUTRAL = "W"

export type LvKind = "n" | "b" | "x" | "w"
export type LvDie = [face: number, kind: LvKind]
export type LvOwner = number | typeof LV_NEUTRAL
/** The owners stand in the order of their arrival, which decides between equal keys. */
export type LvStack = Map<LvOwner, LvDie[]>
/** The number of dice; at the slot machine also their sum and the highest of them. */
export type LvKey = number | number[]
export type LvCounts = Map<LvOwner, LvKey>
export type LvPayment = [owner: LvOwner, note: number]

/** The kinds that can lie at a casino. */
export const LYING_KINDS: readonly LvKind[] = [LV_DIE_NORMAL, LV_DIE_BIG, LV_DIE_WHITE]

export const lvDieWeight = (kind: LvKind): number => (kind === LV_DIE_BIG ? 2 : 1)

export const lvDieOrder = (a: LvDie, b: LvDie): number =>
  a[0] - b[0] || a[1].charCodeAt(0) - b[1].charCodeAt(0)

export const ofKind = (dice: readonly LvDie[], kind: LvKind): number =>
  dice.filter(die => die[1] === kind).length

export function lvCmp(a: LvKey, b: LvKey): number {
  if (typeof a === "number" || typeof b === "number") return Number(a) - Number(b)
  return a.map((value, i) => value - b[i]).find(Boolean) ?? 0
}

export const lvKeyStr = (key: LvKey): string => String(key)

export const lvTruthy = (key: LvKey): boolean => (typeof key === "number" ? key !== 0 : key.length > 0)

export function lvStackKeys(stack: LvStack, slot: boolean): LvCounts {
  const keys: LvCounts = new Map()
  for (const [owner, dice] of stack) {
    const faces = dice.flatMap(([face, kind]) => (kind === LV_DIE_BIG ? [face, face] : face))
    if (faces.length)
      keys.set(owner, slot ? [faces.length, faces.reduce((a, b) => a + b), Math.max(...faces)] : faces.length)
  }
  return keys
}

/** The owners whose key counts, highest first. */
export const lineUp = (counts: LvCounts): LvOwner[] =>
  [...counts]
    .filter(([, key]) => lvTruthy(key))
    .sort((a, b) => lvCmp(b[1], a[1]))
    .map(([owner]) => owner)

export function lvSettleCounts(
  counts: LvCounts,
  tieWinner: LvOwner | null = null,
): [paid: LvOwner[], tied: LvOwner[]] {
  const line = lineUp(counts)
  const tied = line.filter(
    owner =>
      owner !== tieWinner &&
      line.some(other => other !== owner && lvCmp(counts.get(other)!, counts.get(owner)!) === 0),
  )
  return [line.filter(owner => !tied.includes(owner)), tied]
}

export function lvShareOut(
  counts: LvCounts,
  notes: readonly number[],
  tieRule: LvTie = "top",
  tieWinner: LvOwner | null = null,
): [given: LvPayment[], tied: LvOwner[], left: number[]] {
  const [paid, tied] = lvSettleCounts(counts, tieWinner)
  const line = tieRule === "places" ? lineUp(counts) : paid
  const given: LvPayment[] = []
  const left: number[] = []
  for (const [place, note] of [...notes].sort(highestFirst).entries()) {
    if (paid.includes(line[place])) given.push([line[place], note])
    else left.push(note)
  }
  return [given, tied, left]
}

export const lvBounceOptions = (stack: LvStack): [LvOwner, LvKind][] =>
  [...stack].flatMap(([owner, dice]) =>
    LYING_KINDS.filter(kind => ofKind(dice, kind)).map((kind): [LvOwner, LvKind] => [owner, kind]),
  )

export function lvStackRemove(stack: LvStack, owner: LvOwner, kind: LvKind): boolean {
  const dice = stack.get(owner) ?? []
  const at = dice.findIndex(die => die[1] === kind)
  if (at < 0) return false
  dice.splice(at, 1)
  if (!dice.length) stack.delete(owner)
  return true
}

export const lvStackCopy = (stack: LvStack): LvStack =>
  new Map([...stack].map(([owner, dice]) => [owner, dice.map((die): LvDie => [...die])]))

function addTo(stack: LvStack, owner: LvOwner, dice: readonly LvDie[]): void {
  if (dice.length) stack.set(owner, [...(stack.get(owner) ?? []), ...dice])
}

/** A seat lays dice: its own arrive before the white ones, and bouncers never stay. */
export function lay(stack: LvStack, seat: number, dice: readonly LvDie[]): void {
  addTo(
    stack,
    seat,
    dice.filter(([, kind]) => kind === LV_DIE_NORMAL || kind === LV_DIE_BIG),
  )
  addTo(
    stack,
    LV_NEUTRAL,
    dice.filter(([, kind]) => kind === LV_DIE_WHITE),
  )
}

export class LvCasino {
  notes: number[] = []
  stack: LvStack = new Map()

  constructor(
    readonly number: number,
    readonly slot = false,
  ) {}

  money(): number {
    return moneyOf(this.notes)
  }
  sortNotes(): void {
    this.notes.sort(highestFirst)
  }
  keys(): LvCounts {
    return lvStackKeys(this.stack, this.slot)
  }
  add(owner: LvOwner, dice: readonly LvDie[]): void {
    addTo(this.stack, owner, dice)
  }
  facesUsed(): Set<number> {
    return new Set([...this.stack.values()].flat().map(([face]) => face))
  }
}
