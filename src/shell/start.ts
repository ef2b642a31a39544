import { append, ownMarkup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { isRecord } from "../kit/records.ts"
import { afterPaint } from "../kit/timers.ts"
import { activities } from "./activity.ts"
import installDialog from "./bundles/install.html?raw"
import { wireInstall } from "./bundles/install.ts"
import { DATA, loadHub, readQuietly } from "./content.ts"
import { applyDevice } from "./device.ts"
import { wireHistory } from "./history.ts"
import { renderHub, wireHub } from "./hub.ts"
import { closeReplayByKey, onReplayClosed, replayWire } from "./replay.ts"
import { fetchRooms } from "./rooms.ts"
import { back, followHistory, nav, onScreen, shellScreens, showScreen } from "./screens.ts"
import { loadSettings, S, saveSettings } from "./settings.ts"
import { tavStart } from "./settings-sheet/native.ts"
import settingsSheet from "./settings-sheet/sheet.html?raw"
import { wireSettings } from "./settings-sheet/sheet.ts"
import sheets from "./sheets.html?raw"
import { SFX } from "./sound.ts"
import { tapWithRestingFinger } from "./taps.ts"
import { labelButtons, updateSoundButtons, wireSoundButtons } from "./widgets.ts"
import { wireWin } from "./win.ts"

function wireShell(): void {
  shellScreens.draw.hub = renderHub
  shellScreens.dialogs.push("win")
  wireHub()
  wireWin()
  wireHistory()
  wireSettings()
  wireInstall()
  wireSoundButtons()
  tapWithRestingFinger()
  replayWire(onReplayClosed)
  // every Back and Home button of every screen
  document.addEventListener("click", event => {
    if (!(event.target as Element).closest?.(".backbtn")) return
    SFX.click()
    back()
  })
}

/** The start of the app. Nothing acts before the content is there. */
export async function init(): Promise<void> {
  const hubRead = loadHub()
  loadSettings()
  applyDevice()
  window.addEventListener("resize", applyDevice)
  const markup = [sheets, settingsSheet, installDialog]
  append(document.body, ownMarkup(markup.join("")))
  await hubRead
  tavStart()
  wireShell()
  followHistory(closeReplayByKey)
  updateSoundButtons()
  $("opening").remove()
  if (DATA.variant === "xavel") openShelf()
  else {
    showScreen("hub")
    renderHub()
  }
  labelButtons()
  afterPaint(() => readQuietly().then(() => fetchRooms(activities.tiles)))
}

const SHELF = "xvhome"

/** The book edition: the shelf is the bottom of everything, in the device's language at the first start. */
function openShelf(): void {
  document.body.classList.add("xonly")
  const settings = S as unknown as Record<string, unknown>
  const books = isRecord(settings.xv) ? settings.xv : {}
  if (books.ui_set !== true) {
    const wished = (navigator.languages?.[0] || navigator.language || "en").slice(0, 2).toLowerCase()
    S.ui = wished === "sv" || wished === "ru" ? wished : "en"
    settings.xv = { ...books, ui_set: true }
    saveSettings()
  }
  nav.splice(0, nav.length, SHELF)
  showScreen(SHELF)
  onScreen(SHELF)
}
