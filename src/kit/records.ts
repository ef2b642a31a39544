/** A plain record as JSON knows it: no list, no null. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value)

/** Looks up a key that came from outside, without ever reaching the prototype. */
export function own<T>(record: Record<string, T> | null | undefined, key: string): T | undefined {
  return record && Object.hasOwn(record, key) ? record[key] : undefined
}

/** A number from outside: whole and within its bounds, or nothing. */
export function whole(value: unknown, least: number, most: number): number | undefined {
  return Number.isInteger(value) && (value as number) >= least && (value as number) <= most
    ? (value as number)
    : undefined
}

/** A list from outside whose items all pass the test, or nothing. */
export function listOf<T>(value: unknown, test: (item: unknown) => item is T, most = 10000): T[] | undefined {
  return Array.isArray(value) && value.length <= most && value.every(test) ? (value as T[]) : undefined
}

export const isText = (value: unknown): value is string => typeof value === "string"

/**
 * A settings record: the defaults, overlaid with what was stored. Lists and records among the defaults are
 * copied, so that changing the settings never changes the defaults; a stored value of another kind than a
 * list or record default is dropped.
 */
export function completed<T extends object>(defaults: T, stored: unknown): T {
  const standards = defaults as Record<string, unknown>
  const result: Record<string, unknown> = { ...standards }
  if (isRecord(stored))
    for (const key of Object.keys(stored)) {
      if (key === "__proto__") continue
      const standard = own(standards, key)
      if (Array.isArray(standard) && !Array.isArray(stored[key])) continue
      if (isRecord(standard) && !isRecord(stored[key])) continue
      result[key] = stored[key]
    }
  for (const key of Object.keys(result)) {
    const value = result[key]
    if (value === own(standards, key) && typeof value === "object" && value !== null)
      result[key] = structuredClone(value)
  }
  return result as T
}
