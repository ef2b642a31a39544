import { html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { isRoomy } from "../shell/device.ts"
import { writeText } from "../shell/signs.ts"
import { offerResult } from "../table/result.ts"
import { mTableSvg } from "./layout.ts"
import { MPLAYER } from "./pieces.ts"
import type { DevaGame } from "./rules.ts"
import { DV, mTokenList, personToPlay, pickedTile } from "./state.ts"
import { isCrab, M_ROW_VALUE, mKey, type Pattern } from "./tables.ts"
import { keyLabel, mLogLine, mt, patternName } from "./texts.ts"

export function mRenderTable(): void {
  const table = $("mTable")
  const tablet = isRoomy()
  const view = {
    width: table.clientWidth || innerWidth,
    height: table.clientHeight,
    tablet,
    // an unfolded phone has room for two columns, too
    sideways: matchMedia("(orientation: landscape)").matches || (!tablet && innerWidth >= 560),
  }
  if (DV.game) redraw(table, mTableSvg(DV.game, DV, view))
}

export function mPreview(game: DevaGame, top: number): string {
  const outcome = game.placementOutcome(game.current, pickedTile(game)!, top, mTokenList())
  if (!outcome) return mt("illegal_here")
  const { points, matches, pearls, bonus, bonusChoices, crabs, frames, penalty } = outcome
  const steps = new Map<Pattern, number>()
  for (const [, row, pattern] of matches) steps.set(pattern, (steps.get(pattern) ?? 0) + M_ROW_VALUE[row])
  return [
    // where an umbrella leaves the choice, those of the better track, as on the spot
    mt("pv_points", DV.spots.get(top) ?? points),
    ...[...steps].map(([pattern, n]) => mt("pv_match", patternName(pattern), n)),
    pearls.p + pearls.g && mt("pv_pearl"),
    bonus && mt("pv_bonus", (bonusChoices ?? [bonus]).map(patternName).join(" / ")),
    crabs.length && mt("pv_crab"),
    frames.some(track => game.frameTokens[track] > 0) && mt("pv_token"),
    penalty && mt("pv_penalty", penalty),
    !game.current.passedBy(top).every(isCrab) && mt("pv_lost"),
  ]
    .filter(Boolean)
    .join(" · ")
}

function status(game: DevaGame): string {
  if (game.over) return mt("result_title")
  if (game.current.isComputer) return game.events.slice(-1).map(mLogLine).join("")
  if (DV.spare) return mt("spare_tap")
  if (!DV.fit.size) return mt("hint_no_fit")
  if (DV.topSel !== null) return mPreview(game, DV.topSel)
  if (!DV.sel) return mt("tap_pick")
  if (DV.spots.size) return mt("tap_spot")
  if (!DV.fit.has(mKey(...DV.sel))) return mt("no_fit_tile")
  return mt(DV.tokenSel.size ? "no_fit_tokens" : "tap_token")
}

const MOVES = ["log_dollars", "log_place", "log_spare"]

/** What the seat before did: its beach may lie out of sight. */
function lastMove(game: DevaGame): string {
  const entry = game.events.findLast(([key]) => MOVES.includes(key))
  return entry && entry[1][0] !== game.current.name ? mLogLine(entry) : ""
}

/** Scrolls all spots of the picked tile into sight. Towel tokens may open others, so then it is the whole column. */
export function mShowSpots(game: DevaGame): void {
  const table = $("mTable")
  const room = table.getBoundingClientRect()
  const beyond = (shown: string) => {
    const boxes = [...table.querySelectorAll(shown)].map(one => one.getBoundingClientRect())
    return [
      Math.min(...boxes.map(({ top }) => top)) - room.top,
      Math.max(...boxes.map(({ bottom }) => bottom)) - room.bottom,
    ]
  }
  const tokens = game.current.towelTokens.length > 0
  let [above, below] = beyond(tokens ? "#mReach, [data-act=tok]" : "[data-act=spot]")
  // where nothing fits without a token, the patterns that take one come first
  if (tokens && !DV.spots.size && below > above) [above, below] = beyond("[data-act=tok]")
  if (Number.isFinite(above) && (above < 0 || below > 0))
    table.scrollBy({ top: Math.min(above, below), behavior: "smooth" })
}

export function say(text: string): void {
  writeText($("mStatus"), text)
}

const button = (act: string, label: string, style = "", row = 0) =>
  html`<button type="button" class="mbtn ${style}" data-act="${act}" data-row="${row}">${label}</button>`

/** The row's number never wraps away from its word. */
const takeLabel = (dollars: number, row: number) =>
  mt("take_dollars", dollars, row + 1).replace(/ (?=\d\))/, "\u00a0")

export function mRenderBar(game: DevaGame): void {
  const { name, isComputer, colour } = game.current
  say(status(game))
  writeText($("mTurn"), game.over ? mt("result_title") : mt(isComputer ? "thinking" : "your_turn", name))
  writeText($("mLast"), personToPlay(game) ? lastMove(game) : "")
  $("mTurn").style.color = MPLAYER[colour][1]
  const buttons = html`${DV.topSel !== null && button("place", mt("place_here"), "go")}${
    DV.sel && button("cancel", keyLabel("cancel_sel"))
  }${game.areas.map((dollars, row) => dollars > 0 && button("dl", takeLabel(dollars, row), "dol", row))}`
  redraw($("mActions"), personToPlay(game) ? buttons : [])
  show("mActions", !game.over)
  offerResult("mResult", game.over)
}
