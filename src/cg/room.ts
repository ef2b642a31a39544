import { $, onClick, show } from "../kit/page.ts"
import type { Room } from "../shell/activity.ts"
import { onResize } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
// before the games, whose own style sheets come after these
import "./style.css"
import "./upright.css"
import "./replay.css"
import { dlgClear, findFelt } from "./dialog.ts"
import "./games.ts"
import { cgRenderHub, cgRenderLobby } from "./hub.ts"
import { cgReplayPlayer } from "./replay.ts"
import markup from "./screens.html?raw"
import { CGW } from "./window.ts"

/** The value of that attribute on the nearest element around a tap. */
const tapped = (event: MouseEvent, name: string): string | undefined =>
  (event.target as Element).closest<HTMLElement>(`[data-${name}]`)?.dataset[name]

const showLog = () => {
  show("cgLog", S.cg.log_enabled)
  $("cgLogBtn").setAttribute("aria-pressed", String(S.cg.log_enabled))
  $("cgLogBtn").classList.toggle("off", !S.cg.log_enabled)
}

export function cgWire(): void {
  onResize("cgwin", () => CGW.win?.resized())
  new ResizeObserver(findFelt).observe($("cgCenter"))
  onClick("cgLogBtn", () => {
    SFX.click()
    S.cg.log_enabled = !S.cg.log_enabled
    saveSettings()
    showLog()
    $("cgLog").scrollIntoView({ block: "nearest" })
  })
  onClick("cgMenuBtn", () => {
    SFX.click()
    CGW.win?.showSettings()
  })
  onClick("cgHelpBtn", () => {
    SFX.click()
    CGW.win?.showHelp()
  })
  // a tapped card leaves at once, and taking the focus from it would cost more than drawing the rest
  $("cgHand").addEventListener("mousedown", event => event.preventDefault())
  onClick("cgHand", event => {
    const card = CGW.win?.shownHand[Number(tapped(event, "i") ?? -1)]
    if (card) CGW.win!.onCardTouched(card)
  })
  onClick("cgCenter", event => {
    const { win } = CGW
    if (!win) return
    const tag = tapped(event, "hot")
    if (!tag || !win.onHotspot(tag)) win.resumeAfterTrick()
  })
}

/** Runs on every screen change: a window that was left never acts again. */
function cgStop(entered: string): void {
  dlgClear()
  if (CGW.lobby) CGW.lobby.closed = true
  CGW.lobby = null
  if (entered === "cgwin" || !CGW.win) return
  CGW.win.stop()
  CGW.win = null
}

export const room: Room = {
  markup,
  wire: cgWire,
  stop: cgStop,
  screens: { cghub: cgRenderHub, cglobby: cgRenderLobby, cgwin: showLog },
  dialogs: ["cgDlg"],
  players: { cg: cgReplayPlayer },
}
