/** A plain record as JSON knows it: no list, no null. */
export const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value)

/** Gives a record new values for some of its fields, and for none that it hasn't got. */
export const change = <T extends object>(record: T, to: Partial<NoInfer<T>>): T => Object.assign(record, to)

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

/** The values that a field may have, or a test of them. */
export type Rule = readonly unknown[] | ((value: unknown) => boolean)

/** By field. */
export type Allowed = Record<string, Rule>

const passes = (rule: Rule, value: unknown): boolean =>
  typeof rule === "function" ? rule(value) : rule.includes(value)

/** A whole number within its bounds. */
export const between =
  (least: number, most: number) =>
  (value: unknown): boolean =>
    whole(value, least, most) !== undefined

/** A list whose items all keep the rule; of that length, if one is given. */
export const eachOf =
  (rule: Rule, length?: number) =>
  (value: unknown): boolean =>
    Array.isArray(value) &&
    value.length === (length ?? value.length) &&
    value.every(item => passes(rule, item))

/** A record whose values all keep the rule. */
export const valuesOf =
  (rule: Rule) =>
  (value: unknown): boolean =>
    isRecord(value) && Object.values(value).every(item => passes(rule, item))

/** A record whose named fields each keep their own rule. */
export const shaped =
  (fields: Allowed) =>
  (value: unknown): boolean =>
    isRecord(value) && Object.entries(fields).every(([name, rule]) => passes(rule, own(value, name)))

const kindOf = (value: unknown): string =>
  Array.isArray(value) ? "list" : value === null ? "null" : typeof value

/**
 * A settings record: the defaults, overlaid with what was stored. A stored value that isn't of its default's
 * kind, or isn't allowed, takes the default; a default of null accepts any kind, and unknown fields stay. Lists
 * and records among the defaults are copied, so that changing the settings never changes the defaults.
 */
export function completed<T extends object>(defaults: T, stored: unknown, allowed: Allowed = {}): T {
  const standards = defaults as Record<string, unknown>
  const result = structuredClone(standards)
  if (isRecord(stored))
    for (const [key, value] of Object.entries(stored)) {
      const standard = own(standards, key) ?? null
      const rule = own(allowed, key)
      if (key === "__proto__" || (standard !== null && kindOf(standard) !== kindOf(value))) continue
      if (rule && !passes(rule, value)) continue
      result[key] = isRecord(standard) ? completed(standard, value) : value
    }
  return result as T
}
