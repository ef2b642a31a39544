/** The five motifs on the tiles. */
export const MOTIFS = 5
export const [WAVE, SUN, BERRY, LEAF, MOON] = [0, 1, 2, 3, 4]

/** A space without a tile; in a stove's picture, a space that wishes for nothing. */
export const EMPTY = -1

/**
 * The face of a stove. Spaces are numbered column by column from the left, each column from the bottom up;
 * a column may stand on the firebox, and then begins higher.
 */
export interface Stove {
  /** Spaces of each column, bottom up. */
  columns: number[][]
  /** Spaces of each course (a row), bottom course first. */
  courses: number[][]
  /** Where each space is drawn: [column, height from the bottom]. */
  places: [number, number][]
  height: number
  /** The motif painted on each space. */
  picture: number[]
  /** The spaces of each motif of the picture. */
  parts: number[][]
  /** On a mirror stove, the space on the other side. Empty on the others. */
  twins: number[]
}

/** Columns bottom up, a digit for each painted motif; "." is the firebox and "?" a bare space. */
function stove(...painted: string[]): Stove {
  const made: Stove = {
    columns: [],
    courses: [],
    places: [],
    height: Math.max(...painted.map(column => column.length)),
    picture: [],
    parts: [],
    twins: [],
  }
  for (const [x, column] of painted.entries()) {
    made.columns.push([])
    for (const [y, sign] of [...column].entries()) {
      if (sign === ".") continue
      const space = made.places.push([x, y]) - 1
      made.columns[x].push(space)
      ;(made.courses[y] ??= []).push(space)
      made.picture.push(sign === "?" ? EMPTY : Number(sign))
    }
  }
  for (let motif = 0; motif < MOTIFS; motif++) {
    const part = made.picture.flatMap((painted, space) => (painted === motif ? [space] : []))
    if (part.length) made.parts.push(part)
  }
  if (!made.parts.length) made.twins = made.places.map(([x, y]) => made.columns[painted.length - 1 - x][y])
  return made
}

export const STOVES = {
  cottage: stove("0011", "33422", "14440", "33422", "0011"),
  garden: stove("33311", "00222", "41114", "22000", "44433"),
  manor: stove("440011", "222334", "..1100", "333224", "440011"),
  mirror: stove("??????", "??????", "??????", "??????"),
} satisfies Record<string, Stove>

export type StoveName = keyof typeof STOVES
export const STOVE_NAMES = Object.keys(STOVES) as StoveName[]
