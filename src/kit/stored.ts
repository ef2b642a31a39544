/** Reads a stored JSON value; anything missing, damaged or refused gives undefined. */
export function readStored(key: string): unknown {
  try {
    const text = localStorage.getItem(key)
    return text === null ? undefined : JSON.parse(text)
  } catch {
    return undefined
  }
}

let spareKey: string | null = null

/** Names the stored list that matters least: in a full store its entries make way, the last first. */
export function spareStored(key: string): void {
  spareKey = key
}

/** Stores a value as JSON and tells whether it was written. */
export function writeStored(key: string, value: unknown): boolean {
  if (write(key, value)) return true
  if (!spareKey || key === spareKey) return false
  const spare = readStored(spareKey)
  if (!Array.isArray(spare)) return false
  for (let n = spare.length - 1; n >= 0; n--)
    if (write(spareKey, spare.slice(0, n)) && write(key, value)) return true
  // nothing is given up in vain
  write(spareKey, spare)
  return false
}

function write(key: string, value: unknown): boolean {
  try {
    localStorage.setItem(key, JSON.stringify(value))
    return true
  } catch {
    return false
  }
}

export function removeStored(key: string): void {
  try {
    localStorage.removeItem(key)
  } catch {
    // a refused store holds nothing to remove
  }
}
