import books from "drawing:books"
import folder from "drawing:file-folder"
import house from "drawing:house"
import tray from "drawing:inbox-tray"
import { svg } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import type { Room } from "../../shell/activity.ts"
import { S } from "../../shell/settings.ts"
import { addSigns } from "../../shell/signs.ts"
import { bigButton, onPress } from "../../shell/widgets.ts"
import { XV_HOOKS } from "../hooks.ts"
import { xvSwitchRow } from "../settings-sheets.ts"
import { xvShelfButton } from "../shelf/shelf.ts"
import { xvt } from "../texts.ts"
import { xvdrCodeSheet } from "./code.ts"
import { xvdAvailable, xvdOpen } from "./drive.ts"
import { SHEETS, xvdrAvailable, xvdrMine } from "./drop.ts"
import { XVF, xvfAvailable, xvfBadge, xvfWire } from "./feed.ts"
import { showInboxButton, xvdrInbox, xvdrWire } from "./inbox.ts"
import { xvdrNews } from "./news.ts"
import { pkfWire } from "./pack-feed.ts"
import { addChips } from "./parts.ts"
import { xvdrSendFlow } from "./sending.ts"
import "./style.css"

/** Blue, since a white one is lost on a button. */
const CLOUD = svg`<svg viewBox="0 0 24 24" aria-hidden="true"><path fill="var(--blue)"
  d="M6 19.5a5 5 0 0 1-.6-10 6.5 6.5 0 0 1 12.7 0 5 5 0 0 1-.1 10z"/></svg>`

const ARROW = svg`<svg viewBox="0 0 24 24" aria-hidden="true"><path d="M12 4v15m-6-6 6 6 6-6" fill="none"
  stroke="currentColor" stroke-width="3" stroke-linecap="round" stroke-linejoin="round"/></svg>`

function drawOnShelf(): void {
  xvShelfButton("xvDrive", xvt("drive.btn"), !xvdrMine().has)
  xvShelfButton("xvFeed", xvt("feed.btn"), xvfAvailable())
  xvfBadge(XVF.waiting)
  showInboxButton()
  void xvdrNews()
}

function addSettings(body: HTMLElement): void {
  if (xvfAvailable()) xvSwitchRow(body, "feed_auto", "feed.auto", S.xv.feed_auto !== false)
  if (xvdrAvailable()) addChips(body, ["code.btn", xvdrCodeSheet])
}

function wire(): void {
  addSigns({ "☁": CLOUD, "⬇": ARROW, "📥": tray, "📁": folder, "🏠": house, "📚": books })
  Object.assign(SHEETS, { inbox: xvdrInbox, code: xvdrCodeSheet })
  XV_HOOKS.shelf.push(drawOnShelf)
  XV_HOOKS.settingsRows.push(addSettings)
  XV_HOOKS.sending = { available: xvdrAvailable, start: xvdrSendFlow }
  XV_HOOKS.replaceChoices.push((buttons, { id, title }) => {
    if (xvdAvailable()) buttons.append(bigButton(xvt("rep.drive"), "", () => xvdOpen({ forceId: id, title })))
  })
  onPress($("xvDrive"), () => xvdOpen())
  xvfWire()
  xvdrWire()
  pkfWire()
}

/** All that reaches beyond the phone. */
export const library: Room = { wire }
