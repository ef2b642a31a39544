export interface Box {
  x: number
  y: number
  w: number
  h: number
}

interface RdSpace extends Box {
  /** 1 in a row that runs to the right, else -1. */
  dir: number
  row: number
  col: number
}

export interface RdLayout {
  cell: number
  cols: number
  beach: Box
  pool: Box
  /** Space 1 comes first. */
  spaces: RdSpace[]
}

const BEACH = 0.8
const POOL = 1.15

/** The track as a snake from the pool up to the beach, with the largest cells that fit. */
export function rdLayout(width: number, height: number, track: number): RdLayout {
  let cols = 2
  let cell = 0
  for (let tried = 2; tried <= Math.min(track, 7); tried++) {
    const size = Math.min(width / tried, height / (Math.ceil(track / tried) + BEACH + POOL))
    if (size > cell + 0.5) [cols, cell] = [tried, size]
  }
  const rows = Math.ceil(track / cols)
  const w = cols * cell
  const x = (width - w) / 2
  const top = (height - (rows + BEACH + POOL) * cell) / 2
  const spaces = Array.from({ length: track }, (_, i) => {
    const row = Math.floor(i / cols)
    const dir = row % 2 ? -1 : 1
    const col = dir > 0 ? i % cols : cols - 1 - (i % cols)
    return { x: x + col * cell, y: top + (BEACH + rows - 1 - row) * cell, w: cell, h: cell, dir, row, col }
  })
  const beach = { x, y: top, w, h: BEACH * cell }
  return { cell, cols, beach, pool: { x, y: top + (BEACH + rows) * cell, w, h: POOL * cell }, spaces }
}

/** Places for that many guppies, measured from the middle of their area, and the length of a large one. */
export function rdSlots(count: number, w: number, h: number): { points: number[][]; length: number } {
  if (!count || w <= 0 || h <= 0) return { points: Array(count).fill([0, 0]), length: 0 }
  const lengthIn = (cols: number) => Math.min(w / cols / 1.55, h / Math.ceil(count / cols) / 0.95)
  let cols = 1
  for (let tried = 2; tried <= count; tried++) if (lengthIn(tried) > lengthIn(cols)) cols = tried
  const [across, down] = [w / cols, h / Math.ceil(count / cols)]
  const points = Array.from({ length: count }, (_, i) => [
    ((i % cols) + 0.5) * across - w / 2,
    (Math.floor(i / cols) + 0.5) * down - h / 2,
  ])
  return { points, length: lengthIn(cols) }
}
