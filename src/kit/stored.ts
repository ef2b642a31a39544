export function readText(key: string): string | null {
  try {
    return localStorage.getItem(key)
  } catch {
    return null
  }
}

export function parsed(text: string | null): unknown {
  try {
    return text === null ? undefined : JSON.parse(text)
  } catch {
    return undefined
  }
}

/** Reads a stored JSON value; anything missing, damaged or refused gives undefined. */
export const readStored = (key: string): unknown => parsed(readText(key))

/** The keys of all that is stored. Another page from the same address may keep its own beside them. */
export function storedKeys(): string[] {
  try {
    return Object.keys(localStorage).filter(key => key.startsWith("pn_"))
  } catch {
    return []
  }
}

let changed = (_key: string, _text: string | null): void => {}

/** Names the one that hears of every text that is written, and of every one that is removed. */
export function onStored(hear: typeof changed): void {
  changed = hear
}

type Fewer = (list: unknown[]) => unknown[]

const spares: { key: string; fewer: Fewer }[] = []

/**
 * Names a stored list that can do with less: in a full store its entries make way, as `fewer` leaves them out. The one
 * that is named first matters least.
 */
export function spareStored(key: string, fewer: Fewer): void {
  spares.push({ key, fewer })
}

/** Stores a value as JSON and tells whether it was written. */
export const writeStored = (key: string, value: unknown): boolean => writeText(key, JSON.stringify(value))

export function writeText(key: string, text: string): boolean {
  if (write(key, text)) return true
  const given: [string, unknown[]][] = []
  for (const spare of spares) {
    if (spare.key === key) break
    const list = readStored(spare.key)
    if (!Array.isArray(list)) continue
    given.push([spare.key, list])
    for (let rest: unknown[] = list; rest.length; ) {
      rest = spare.fewer(rest)
      if (write(spare.key, JSON.stringify(rest)) && write(key, text)) return true
    }
  }
  // nothing is given up in vain
  for (const [spared, list] of given.reverse()) write(spared, JSON.stringify(list))
  return false
}

/** The same for what is worth less than anything it could push out: in a full store nothing is written. */
export const writeIfRoom = (key: string, value: unknown): boolean => write(key, JSON.stringify(value))

function write(key: string, text: string): boolean {
  try {
    localStorage.setItem(key, text)
    changed(key, text)
    return true
  } catch {
    return false
  }
}

export function removeStored(key: string): void {
  // what isn't there may be what the browser has lost, and nobody removes that
  if (readText(key) === null) return
  localStorage.removeItem(key)
  changed(key, null)
}
