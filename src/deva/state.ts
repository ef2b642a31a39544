import { change } from "../kit/records.ts"
import type { Tokens } from "./placement.ts"
import type { DevaGame } from "./rules.ts"
import { mKey, type Pattern, type Tile } from "./tables.ts"

export const DV = {
  game: null as DevaGame | null,
  /** The market row and position of the picked tile. */
  sel: null as [number, number] | null,
  /** The towel tokens laid on it, by cell. */
  tokenSel: new Map<number, Pattern>(),
  topSel: null as number | null,
  /** The market positions whose tile can be laid somehow. */
  fit: new Set<string>(),
  /** The points of each top at which the picked tile can lie. */
  spots: new Map<number, number>(),
  /** Only a spare towel can be laid. */
  spare: false,
  /** The seat whose beach is drawn first. */
  focus: 0,
  halfShown: false,
}

export type Picking = typeof DV

export const personToPlay = (game: DevaGame): boolean => !game.over && !game.current.isComputer

export const pickedTile = (game: DevaGame, { sel }: Picking = DV): Tile | null =>
  sel && game.market[sel[0]][sel[1]]

export const mTokenList = ({ tokenSel }: Picking = DV): Tokens => [...tokenSel].sort((a, b) => a[0] - b[0])

export function pickTile(sel: Picking["sel"]): void {
  change(DV, { sel, tokenSel: new Map(), topSel: null })
}

export function mComputeOptions(game: DevaGame): void {
  const moves = personToPlay(game) ? game.legalMoves() : []
  change(DV, { fit: new Set(), spots: new Map(), spare: moves[0]?.[0] === "spare" })
  const chosen = String([DV.sel, mTokenList()])
  for (const move of moves) {
    if (move[0] !== "place") continue
    const [, row, position, top, tokens, bonus] = move
    DV.fit.add(mKey(row, position))
    if (String([row, position, tokens]) !== chosen) continue
    const { points } = game.placementOutcome(game.current, pickedTile(game)!, top, tokens, bonus)!
    DV.spots.set(top, Math.max(points, DV.spots.get(top) ?? points))
  }
}
