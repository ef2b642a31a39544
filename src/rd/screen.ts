import { $ } from "../kit/page.ts"
import { go, onResize } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { t } from "../shell/texts.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, numbers, seatRow, settingRows } from "../table/rows.ts"
import { RD_TYPES } from "./defaults.ts"
import { RD_COLOURS, rdSeatSvg } from "./fish.ts"
import { rdDoMove, rdSpinTap, rdStart } from "./flow.ts"
import { type RdSave, rdSaved } from "./saved.ts"
import { RD } from "./state.ts"
import { rdRender } from "./view.ts"

function open(saved: RdSave | null): void {
  go("rdgame")
  rdStart(S.rd, saved)
}

export function rdRenderSetup(): void {
  const rows = settingRows(S.rd, rdRenderSetup)
  const kinds = labelled(RD_TYPES, type => t(`rd_${type}`))
  const seats = RD_COLOURS.slice(0, S.rd.players).map((colour, seat) =>
    seatRow({ colour, picture: rdSeatSvg(seat), kind: rows.seatChips("types", seat, kinds) }),
  )
  const rules = [
    rows.onOff(t("rd_easy"), "easy"),
    rows.pick(t("rd_track"), "track", [
      [6, t("rd_short")],
      [9, t("rd_normal")],
      [12, t("rd_long")],
    ]),
    rows.pick(
      t("rd_wave"),
      "waves",
      labelled([1, 0], on => t(on ? "on" : "off")),
    ),
  ]
  const saved = rdSaved()
  drawFirstPage("rdSetup", {
    title: t("rd_title"),
    columns: [[rows.pick(t("rd_players"), "players", numbers(2, 4)), ...seats], rules],
    saved: saved && {
      resume: [t("rd_continue"), () => open(saved), "rdContinue"],
      decisions: saved.turns?.length,
    },
    start: [t("start"), () => open(null), "rdPlay"],
  })
}

/** In a crowd the guppies' reaches overlap, so a tap goes to the nearest of the ringed ones. */
export function rdBoardTap(event: PointerEvent): void {
  if (RD.phase !== "move" || !(event.target as Element).closest("[data-gid]")) return
  const distance = (reach: Element) => {
    const { x, y, width, height } = reach.previousElementSibling!.getBoundingClientRect()
    return Math.hypot(x + width / 2 - event.clientX, y + height / 2 - event.clientY)
  }
  const reaches = [...$("rdBoard").querySelectorAll<SVGElement>("[data-gid]")]
  const gid = Number(reaches.sort((a, b) => distance(a) - distance(b))[0].dataset.gid)
  if (RD.movable?.has(gid)) rdDoMove(RD.game!.guppy(gid))
}

export function rdWire(): void {
  $("rdSpinner").addEventListener("pointerdown", event => {
    event.preventDefault()
    rdSpinTap()
  })
  // a key or a screen reader presses it without a pointer
  $("rdSpinner").addEventListener("click", event => event.detail === 0 && event.isTrusted && rdSpinTap())
  $("rdBoard").addEventListener("pointerdown", rdBoardTap)
  onResize("rdgame", rdRender)
}
