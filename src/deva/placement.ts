import { type MPlayer, MTile, type Pearls, pearlPoints, type Track, trackPoints } from "./player.ts"
import {
  inPlay,
  isCrab,
  isPearl,
  M_BONUS_TRACKS,
  M_COLS,
  M_FRAMES,
  M_ROW_VALUE,
  M_START_TOP,
  mKey,
  type Pattern,
  type Tile,
  TOKEN_PATTERNS,
} from "./tables.ts"

/** Towel tokens on a tile: the cell and the pattern laid over it. */
export type Tokens = readonly (readonly [cell: number, pattern: Pattern])[]

export type MarkerMove = [pattern: Pattern, from: number, to: number]

/** All that laying a towel would do. */
export interface Outcome {
  col: number
  top: number
  cells: Pattern[]
  tokens: Tokens
  matches: [cell: number, row: number, pattern: Pattern][]
  outside: number[]
  covered: [cell: number, row: number, space: string][]
  track: Track
  moves: MarkerMove[]
  /** The tracks whose framed space is reached or passed. */
  frames: Pattern[]
  pearls: Pearls
  pearlGain: number
  crabs: [cell: number, value: number][]
  bonus: Pattern | null
  /** An umbrella's two tracks, while the choice is open. */
  bonusChoices: Pattern[] | null
  trackGain: number
  penalty: number
  spare: boolean
  /** Without the price, crabs and towel tokens. */
  points: number
}

const CELLS = [0, 1, 2]

export function withTokens(tile: Tile, tokens: Tokens): Pattern[] {
  const cells = [...tile]
  for (const [cell, pattern] of tokens) cells[cell] = pattern
  return cells
}

const tokensAllowed = (player: MPlayer, tile: Tile, top: number, tokens: Tokens): boolean =>
  tokens.every(
    ([cell, pattern]) =>
      CELLS.includes(cell) &&
      TOKEN_PATTERNS.includes(pattern) &&
      pattern !== tile[cell] &&
      inPlay(top + cell) &&
      !isCrab(player.spaces.get(mKey(player.placed + 1, top + cell))) &&
      tokens.filter(other => other[0] === cell).length === 1 &&
      tokens.filter(other => other[1] === pattern).length <= player.tokensOf(pattern),
  )

/** Every way to lay the player's tokens on the tile at that top, beginning with none. */
export function tokenOptions(player: MPlayer, tile: Tile, top: number): Tokens[] {
  let options: Tokens[] = [[]]
  for (const cell of CELLS.filter(cell => inPlay(top + cell)))
    options = options.flatMap(laid => [
      laid,
      ...TOKEN_PATTERNS.filter(
        pattern =>
          pattern !== tile[cell] &&
          laid.filter(token => token[1] === pattern).length < player.tokensOf(pattern),
      ).map((pattern): Tokens => [...laid, [cell, pattern]]),
    ])
  return options
}

function step(outcome: Outcome, pattern: Pattern, steps: number, trackLen: number): void {
  const from = outcome.track[pattern]
  const to = Math.min(trackLen, from + steps)
  if (to === from) return
  outcome.track[pattern] = to
  outcome.moves.push([pattern, from, to])
  const frame = M_FRAMES[pattern]
  if (frame && from < frame.space && to >= frame.space) outcome.frames.push(pattern)
}

/** Takes what lies under the towel; false when the wished bonus isn't the umbrella's. */
function takeCovered(outcome: Outcome, wished: Pattern | null, trackLen: number): boolean {
  for (const [cell, , space] of outcome.covered) {
    if (isPearl(space)) outcome.pearls[space === "pearl_p" ? "p" : "g"]++
    if (isCrab(space)) outcome.crabs.push([cell, Number(space.split(":")[1])])
    const open = M_BONUS_TRACKS[space]?.filter(pattern => outcome.track[pattern] < trackLen)
    if (!open?.length) continue
    const chosen = open.find(pattern => pattern === wished)
    if (!chosen && open.length > 1) {
      if (wished) return false
      outcome.bonusChoices = open
    }
    outcome.bonus = chosen ?? open[0]
    step(outcome, outcome.bonus, 1, trackLen)
  }
  return true
}

export function outcomeOf(
  { maxOut, trackLen }: { maxOut: number; trackLen: number },
  player: MPlayer,
  tile: Tile,
  top: number,
  tokens: Tokens,
  bonus: Pattern | null,
  spare: boolean,
): Outcome | null {
  const col = player.placed + 1
  if (spare) [top, tokens] = [M_START_TOP, []]
  if (col > M_COLS || top < -maxOut || top > 4 + maxOut || !tokensAllowed(player, tile, top, tokens))
    return null
  const cells = withTokens(tile, tokens)
  const matched = CELLS.filter(cell => !spare && player.rightmost.activeAt(top + cell) === cells[cell])
  if (!spare && !matched.length) return null
  const outside = CELLS.filter(cell => !inPlay(top + cell))
  const outcome: Outcome = {
    col,
    top,
    cells,
    tokens: [...tokens],
    matches: matched.map(cell => [cell, top + cell, cells[cell]]),
    outside,
    covered: [],
    track: { ...player.track },
    moves: [],
    frames: [],
    pearls: { p: 0, g: 0 },
    pearlGain: 0,
    crabs: [],
    bonus: null,
    bonusChoices: null,
    trackGain: 0,
    penalty: outside.length,
    spare,
    points: 0,
  }
  for (const cell of CELLS) {
    const space = player.spaces.get(mKey(col, top + cell))
    if (space) outcome.covered.push([cell, top + cell, space])
  }
  if (spare) return outcome
  // the umbrella's step comes before those of the matches
  if (!takeCovered(outcome, bonus, trackLen)) return null
  for (const [, row, pattern] of outcome.matches) step(outcome, pattern, M_ROW_VALUE[row], trackLen)
  const { p, g } = outcome.pearls
  outcome.trackGain = trackPoints(outcome.track) - player.trackTotal
  outcome.pearlGain = pearlPoints({ p: player.pearls.p + p, g: player.pearls.g + g }) - player.pearlTotal
  outcome.points = outcome.trackGain + outcome.pearlGain - outcome.penalty
  return outcome
}

/** The towel as it would lie. */
export function towelOf(tile: Tile, { col, top, cells, spare, tokens, outside, crabs }: Outcome): MTile {
  const towel = Object.assign(new MTile(col, top, tile), { cells, spare })
  for (const [cell, pattern] of tokens) towel.token[cell] = pattern
  for (const cell of outside) towel.penalty[cell] = true
  for (const [cell, value] of crabs) towel.crab[cell] = value
  return towel
}
