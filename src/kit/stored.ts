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

/** The key of a game in progress: two versions of it can't be joined, so only the newer one holds after a loss. */
export const gameKey = (code: string, place: "save" | `save_${string}` | `slot${number}` = "save"): string =>
  `pn_${code}_${place}`

export const isGameKey = (key: string): boolean => /^pn_[^_]+_(save|slot)/.test(key)

let changed = (_key: string): void => {}

/** Names the one that hears of every text that is written, and of every one that is removed. */
export function onStored(hear: typeof changed): void {
  changed = hear
}

type Fewer = (list: unknown[]) => unknown[]

let spare: { key: string; fewer: Fewer } | null = null

/** Names the stored list that matters least: in a full store its entries make way, as `fewer` leaves them out. */
export function spareStored(key: string, fewer: Fewer): void {
  spare = { key, fewer }
}

/** Stores a value as JSON and tells whether it was written. */
export const writeStored = (key: string, value: unknown): boolean => writeText(key, JSON.stringify(value))

export function writeText(key: string, text: string): boolean {
  if (write(key, text)) return true
  if (!spare || key === spare.key) return false
  const list = readStored(spare.key)
  if (!Array.isArray(list)) return false
  for (let rest: unknown[] = list; rest.length; ) {
    rest = spare.fewer(rest)
    if (put(spare.key, JSON.stringify(rest)) && write(key, text)) {
      changed(spare.key)
      return true
    }
  }
  // nothing is given up in vain, and nobody has heard of it who could take that room
  put(spare.key, JSON.stringify(list))
  return false
}

/** The same for what is worth less than anything it could push out: in a full store nothing is written. */
export const writeIfRoom = (key: string, value: unknown): boolean => write(key, JSON.stringify(value))

function put(key: string, text: string): boolean {
  try {
    localStorage.setItem(key, text)
    return true
  } catch {
    return false
  }
}

function write(key: string, text: string): boolean {
  const done = put(key, text)
  if (done) changed(key)
  return done
}

export function removeStored(key: string): void {
  // what isn't there may be what the browser has lost, and nobody removes that
  if (readText(key) === null) return
  localStorage.removeItem(key)
  changed(key)
}
