import { svg } from "../kit/markup.ts"
import { $, onClick, onHidden } from "../kit/page.ts"
import { go, onResize } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { onPress } from "../shell/widgets.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, numbers, seatRow, settingRows } from "../table/rows.ts"
import { SEAT_TYPES } from "../table/seats.ts"
import { wormHead } from "./art.ts"
import { WU_SKILLS } from "./defaults.ts"
import {
  wuAutosave,
  wuCancelPick,
  wuLane,
  wuResume,
  wuRoll,
  wuStart,
  wuStartPick,
  wuTakeBack,
} from "./flow.ts"
import { WU_TOKENS, WU_WORMS } from "./pieces.ts"
import { wuSaved } from "./saved.ts"
import { WU } from "./state.ts"
import { wut, wuWormName } from "./texts.ts"
import { TOKEN_BUTTONS, wuDraw } from "./view.ts"

const opens = (begin: () => void) => () => {
  go("wugame")
  begin()
}

export function wuRenderSetup(): void {
  const rows = settingRows(S.wu, wuRenderSetup)
  const types = labelled(SEAT_TYPES, type => wut(type === "human" ? "wu_seat_human" : "wu_seat_comp"))
  const skills = labelled(WU_SKILLS, skill => wut(`wu_${skill}`))
  const seats = WU_WORMS.slice(0, S.wu.n).map(([, , colour], seat) =>
    seatRow({
      colour,
      picture: svg`<svg viewBox="0 0 38 34" width="38" height="34" aria-hidden="true">${wormHead(seat, 37, 17, 30)}</svg>`,
      name: wuWormName(seat),
      kind: rows.seatChips("types", seat, types),
      level: S.wu.types[seat] === "computer" && rows.seatChips("skills", seat, skills),
    }),
  )
  const board = rows.pick(
    "",
    "variant",
    labelled([false, true], long => wut(long ? "wu_long" : "wu_short")),
  )
  const saved = wuSaved()
  drawFirstPage("wuSetup", {
    title: wut("wu_title"),
    columns: [[rows.pick(wut("wu_players"), "n", numbers(2, 4)), ...seats, board]],
    start: [wut("wu_start_btn"), opens(wuStart), "wuStart"],
    saved: saved && {
      resume: [wut("wu_continue"), opens(wuResume), "wuContinue"],
      decisions: saved.events?.length,
    },
  })
}

export function wuWire(): void {
  onPress($("wuRoll"), () => (WU.game?.finished ? wuStart() : wuRoll()))
  // a child taps the die itself
  onClick("wuDie", wuRoll)
  onPress($("wuUndo"), wuTakeBack)
  for (const token of WU_TOKENS)
    onPress($(TOKEN_BUTTONS[token]), () => (WU.pick === token ? wuCancelPick() : wuStartPick(token)))
  $("wuBoard").addEventListener("pointerdown", event => {
    const lane = (event.target as Element).closest<SVGElement>("[data-lane]")
    if (!lane || !WU.pick) return
    event.preventDefault()
    wuLane(Number(lane.dataset.lane))
  })
  onResize("wugame", wuDraw)
  onHidden(() => WU.game && !WU.game.finished && wuAutosave())
}
