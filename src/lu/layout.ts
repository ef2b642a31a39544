/** What stands on a board of so many pixels. */
export interface BoardNeeds {
  width: number
  height: number
  letters: number
  tiles: number
  /** The word to copy stands above the squares. */
  copied: boolean
  /** The largest scale of the letters: 1 on a phone, more on a tablet. */
  most: number
  /** Nobody taps the letters, so they may leave the picture more room. */
  replay?: boolean
}

export interface BoardPlan {
  /** The picture stands beside the letters, on a wide board. */
  beside: boolean
  picture: number
  scale: number
  /** Width of a letter's square, and the gap between two. */
  square: number
  gap: number
  tile: number
  /** Width of the tray, so that its rows are about equally long. */
  tray: number
  /** Height of all that belongs to the letters. */
  height: number
}

/** Between any two rows, and around a tile. */
export const GAP = 8
/** What the picture's frame adds to it. */
export const FRAME = 16
const STARS = 40
const [LEAST_TILE, MOST_TILE] = [48, 64]

/** The letters in so much room, or nothing when the tiles would be too small there. */
function lettersIn(width: number, room: number, { letters, tiles, copied }: BoardNeeds, scale: number) {
  const [W, H] = [width / scale, room / scale]
  const square = Math.max(26, Math.min(52, Math.floor((W - 24) / letters) - 6))
  const gap = Math.min(6, (W - 16 - letters * square) / (letters - 1))
  const above = (copied ? 0.8 * square : 0) + 1.15 * square + STARS + 4 * GAP
  let [tile, rows] = [0, 1]
  for (let n = Math.ceil(tiles / Math.max(4, Math.floor((W - 16) / 56))); n <= tiles; n++) {
    const across = (W - 16) / Math.ceil(tiles / n)
    const size = Math.min(MOST_TILE, Math.floor(Math.min(across, (H - above) / n)) - GAP)
    if (size > tile) [tile, rows] = [size, n]
  }
  if (tile < LEAST_TILE) return null
  return {
    square: Math.floor(square * scale),
    gap: gap * scale,
    tile: Math.floor(tile * scale),
    tray: Math.ceil(Math.ceil(tiles / rows) * (tile + GAP) * scale),
    height: Math.ceil((above + rows * (tile + GAP)) * scale),
  }
}

/** Sizes with which the whole word is in sight, its letters as large as they go. */
export function planBoard(needs: BoardNeeds): BoardPlan {
  const { width: W, height: H, most } = needs
  const beside = W > 1.4 * H
  const wished = Math.floor(beside ? Math.min(0.36 * W, H - FRAME - 2 * GAP) : Math.min(W - 40, 0.4 * H))
  let scale = most
  const least = needs.replay ? 0.75 : 0.55
  // a smaller picture first, then smaller letters
  for (let share = 1; ; share -= 0.2) {
    if (share < least) [share, scale] = [1, 0.95 * scale]
    const picture = Math.floor(share * wished)
    const taken = picture + FRAME + GAP
    const letters = lettersIn(beside ? W - taken - 2 * GAP : W, beside ? H : H - taken, needs, scale)
    if (letters) return { beside, picture, scale, ...letters }
  }
}
