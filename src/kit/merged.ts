/* Two copies of one record went their own ways: joins them by what each has changed since `base`. */
import { isRecord, own } from "./records.ts"

function same(a: unknown, b: unknown): boolean {
  if (a === b) return true
  if (Array.isArray(a) && Array.isArray(b))
    return a.length === b.length && a.every((one, i) => same(one, b[i]))
  if (!isRecord(a) || !isRecord(b)) return false
  return Object.keys({ ...a, ...b }).every(key => same(own(a, key), own(b, key)))
}

/** The copy that has changed, as a whole; mine if both have, unless it holds nothing any more. */
export function changedOne(base: unknown, mine: unknown, theirs: unknown): unknown {
  if (same(mine, base)) return theirs
  return same(theirs, base) ? mine : (mine ?? theirs)
}

type Join = (base: unknown, mine: unknown, theirs: unknown, key: string) => unknown

export function mergedFields(
  base: unknown,
  mine: Record<string, unknown>,
  theirs: Record<string, unknown>,
  join: Join = merged,
): Record<string, unknown> {
  const before = isRecord(base) ? base : {}
  return Object.fromEntries(
    // some records keep the newest last
    Object.keys({ ...theirs, ...mine })
      .map(key => [key, join(own(before, key), own(mine, key), own(theirs, key), key)] as const)
      .filter(([, value]) => value !== undefined),
  )
}

const isCollection = (value: unknown): value is object[] => Array.isArray(value) && value.every(isRecord)

/** Both copies' additions, without what either has taken out. An item of mine stays the very same object. */
function mergedItems(base: object[], mine: object[], theirs: object[]): object[] {
  const find = (list: object[], item: object) => list.find(one => same(one, item))
  const items = theirs.flatMap(item => find(mine, item) ?? (find(base, item) ? [] : item))
  let place = 0
  for (const item of mine) {
    const at = items.indexOf(item)
    if (at >= 0) place = at + 1
    else if (!find(base, item)) items.splice(place++, 0, item)
  }
  return items
}

/** Joins records field by field and lists of records item by item; of any other value, one copy is taken. */
export function merged(base: unknown, mine: unknown, theirs: unknown): unknown {
  if (isRecord(mine) && isRecord(theirs)) return mergedFields(base, mine, theirs)
  if (isCollection(mine) && isCollection(theirs))
    return mergedItems(isCollection(base) ? base : [], mine, theirs)
  return changedOne(base, mine, theirs)
}
