import { roundHalfEven } from "./numbers.ts"

/** A hand value, sort key or score: compared item by item. */
export type Value = number | string | boolean | null | undefined | readonly Value[]

const rest = (value: Value): readonly Value[] => (Array.isArray(value) ? value : [value])

/** Negative, zero or positive: a before b, equal, a after b. A tuple comes before its own continuation. */
export function cmp(a: Value, b: Value): number {
  if (!Array.isArray(a) && !Array.isArray(b)) return a! < b! ? -1 : a! > b! ? 1 : 0
  const left = rest(a)
  const right = rest(b)
  const common = Math.min(left.length, right.length)
  for (let i = 0; i < common; i++) {
    const order = cmp(left[i], right[i])
    if (order !== 0) return order
  }
  return left.length - right.length
}

export const eq = (a: Value, b: Value): boolean => cmp(a, b) === 0

export const gt = (a: Value, b: Value): boolean => cmp(a, b) > 0

/** The greatest item; the first of equals. */
export const maxOf = <T extends Value>(list: readonly T[]): T =>
  list.reduce((best, item) => (cmp(item, best) > 0 ? item : best))

/** The least item; the first of equals. */
export const minOf = <T extends Value>(list: readonly T[]): T =>
  list.reduce((best, item) => (cmp(item, best) < 0 ? item : best))

/** A new, stably sorted list; equals keep their order also when reversed. */
export function sortBy<T>(
  list: readonly T[],
  key: (item: T) => Value = item => item as Value,
  reverse = false,
): T[] {
  const sign = reverse ? -1 : 1
  return list
    .map(item => ({ item, key: key(item) }))
    .sort((a, b) => sign * cmp(a.key, b.key))
    .map(({ item }) => item)
}

/** Every choice of k items, in the order of their positions. */
export function combos<T>(list: readonly T[], k: number): T[][] {
  const found: T[][] = []
  const chosen: T[] = []
  const extend = (from: number) => {
    if (chosen.length === k) {
      found.push([...chosen])
      return
    }
    for (let i = from; i <= list.length - (k - chosen.length); i++) {
      chosen.push(list[i])
      extend(i + 1)
      chosen.pop()
    }
  }
  extend(0)
  return found
}

export const pyRound = roundHalfEven

/** A deep copy of plain data, by way of JSON. */
export const clone = <T>(data: T): T => (data === undefined ? data : JSON.parse(JSON.stringify(data)))
