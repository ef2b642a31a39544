import { $, onClick } from "../kit/page.ts"
import { onKeys, onResize } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { onPress } from "../shell/widgets.ts"
import type { SheetButton } from "../table/dialog.ts"
import { wireResult } from "../table/result.ts"
import { mPlay, mRefresh, mShowResult, serveComputer } from "./flow.ts"
import type { DevaGame } from "./rules.ts"
import { mDialog, mRules } from "./sheets.ts"
import { DV, mTokenList, personToPlay, pickedTile, pickTile } from "./state.ts"
import { M_MARKET_COST, type Pattern, TOKEN_PATTERNS } from "./tables.ts"
import { mt, patternName } from "./texts.ts"
import { mRenderTable, mShowSpots, say } from "./view.ts"

function putBack(): void {
  if (!DV.sel) return
  pickTile(null)
  mRefresh()
}

export function mTapMarket(game: DevaGame, row: number, position: number): void {
  const { dollars } = game.current
  if (DV.spare) mPlay(["spare", row, position])
  else if (DV.sel?.[0] === row && DV.sel[1] === position) putBack()
  else if (M_MARKET_COST[position] > dollars) say(mt("cannot_afford", M_MARKET_COST[position], dollars))
  else {
    pickTile([row, position])
    mRefresh()
    mShowSpots(game)
  }
}

export function mCycleToken(game: DevaGame, cell: number): void {
  const tile = pickedTile(game)!
  const present = DV.tokenSel.get(cell)
  DV.tokenSel.delete(cell)
  const laid = (pattern: Pattern) => [...DV.tokenSel.values()].filter(other => other === pattern).length
  const choices = TOKEN_PATTERNS.filter(
    pattern => pattern !== tile[cell] && game.current.tokensOf(pattern) > laid(pattern),
  )
  const next = choices[present ? choices.indexOf(present) + 1 : 0]
  if (next) DV.tokenSel.set(cell, next)
  DV.topSel = null
  mRefresh()
}

export function mPlaceAt(game: DevaGame, top: number): void {
  const [row, position] = DV.sel!
  const tokens = mTokenList()
  const play = (bonus: Pattern | null) => mPlay(["place", row, position, top, tokens, bonus])
  const choices = game.placementOutcome(game.current, pickedTile(game)!, top, tokens)?.bonusChoices
  if (choices) {
    const buttons = choices.map((track): SheetButton => [patternName(track), "", () => play(track)])
    mDialog(mt("bonus_title"), mt("bonus_q"), [...buttons, [mt("cancel"), "quiet"]])
  } else play(null)
}

export function mTapSpot(game: DevaGame, top: number): void {
  if (DV.topSel === top) mPlaceAt(game, top)
  else {
    DV.topSel = top
    mRefresh()
  }
}

const ACTIONS: Record<string, (game: DevaGame, at: number, row: number) => void> = {
  mt: (game, position, row) => mTapMarket(game, row, position),
  dl: (game, _, row) => game.areas[row] > 0 && mPlay(["dollars", row]),
  spot: mTapSpot,
  tok: mCycleToken,
  place: game => mPlaceAt(game, DV.topSel!),
  cancel: putBack,
}

function tap(event: MouseEvent): void {
  const target = (event.target as Element).closest<HTMLElement>("[data-act]")
  if (!target || !DV.game || !personToPlay(DV.game)) return
  if (target.localName === "button") SFX.click()
  const { act, at, row } = target.dataset
  ACTIONS[act!](DV.game, Number(at), Number(row))
}

export function mWire(): void {
  onClick("mTable", tap)
  onClick("mActions", tap)
  onPress($("mHelpBtn"), () => mRules(serveComputer))
  wireResult("mResult", "mActions", mShowResult)
  onResize("devagame", mRenderTable)
  onKeys("devagame", ({ key }) => {
    if (key === "Escape") putBack()
    return key === "Escape"
  })
}
