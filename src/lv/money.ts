/** Money is counted in thousands of dollars. */
export const lvMoney = (thousands: number): string =>
  `$${String(Math.trunc(thousands) * 1000).replace(/\B(?=(\d{3})+$)/g, ",")}`

/** A rainbow card is a negative note, and counts as much as a real one. */
export const lvNoteValue = (note: number): number => Math.abs(Math.trunc(note))

export const moneyOf = (notes: readonly number[]): number =>
  notes.reduce((sum, note) => sum + lvNoteValue(note), 0)

export const highestFirst = (a: number, b: number): number => lvNoteValue(b) - lvNoteValue(a)

export const lvK = (amount: number): string => `${amount < 0 ? "~" : ""}${lvNoteValue(amount)}k`
