import { append, ownMarkup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { isRecord } from "../kit/records.ts"
import { removeStored } from "../kit/stored.ts"
import { afterPaint, idle } from "../kit/timers.ts"
import { activities, guarded } from "./activity.ts"
import installDialog from "./bundles/install.html?raw"
import { followLatePacks, wireInstall } from "./bundles/install.ts"
import { DATA, fetchJson, missed } from "./content.ts"
import { applyDevice } from "./device.ts"
import { wireHistory } from "./history.ts"
import { editionDoors, renderHub, wireHub } from "./hub.ts"
import { covered } from "./layers.ts"
import { afterLoad, loadHub, readQuietly } from "./loading.ts"
import { onFilesLost } from "./objects.ts"
import { onReplayClosed, replayWire } from "./replay.ts"
import { roomStyles } from "./room-styles.ts"
import { fetchRooms, openRoom, tellFailure } from "./rooms.ts"
import { back, followKeys, nav, onScreen, onTop, shellScreens, showScreen } from "./screens.ts"
import { checkStore, keepSecondCopy, storeChecked } from "./second-copy.ts"
import { loadSettings, refreshSettings, S, SETTINGS_KEY, saveSettings } from "./settings.ts"
import { tavStart } from "./settings-sheet/native.ts"
import settingsSheet from "./settings-sheet/sheet.html?raw"
import { wireSettings } from "./settings-sheet/sheet.ts"
import sheets from "./sheets.html?raw"
import { SFX } from "./sound.ts"
import { dropBlindTaps, keepFocus, pressDrawings, tapWithTwoFingers } from "./taps.ts"
import { labelButtons, updateSoundButtons, wireSoundButtons } from "./widgets.ts"
import { wireWin } from "./win.ts"

function wireShell(): void {
  shellScreens.draw.hub = () => {
    takeChoices()
    renderHub()
  }
  shellScreens.dialogs.push("win")
  wireHub()
  wireWin()
  wireHistory()
  wireSettings()
  wireInstall()
  wireSoundButtons()
  dropBlindTaps()
  tapWithTwoFingers()
  keepFocus()
  pressDrawings()
  // iPads show a button pressed (:active) only on a page that listens for touches
  document.addEventListener("touchstart", () => {}, { passive: true })
  replayWire(onReplayClosed)
  // every Back and Home button of every screen
  document.addEventListener("click", event => {
    if (!(event.target as Element).closest?.(".backbtn")) return
    SFX.click()
    back()
  })
}

/** On the hub no game is on show, so what was chosen in other tabs holds here too. Tells whether anything came. */
function takeChoices(): boolean {
  const came = refreshSettings(true)
  if (came) {
    applyDevice()
    labelButtons()
    updateSoundButtons()
  }
  return came
}

/** Another tab may have stored something while this one was out of sight or beside it. */
function followTabs(): void {
  const look = () => {
    if (!onTop("hub") || covered()) refreshSettings(false)
    else if (takeChoices()) renderHub()
  }
  window.addEventListener("storage", ({ key }) => {
    if (key === SETTINGS_KEY) look()
  })
  document.addEventListener("visibilitychange", () => {
    if (document.visibilityState === "visible") look()
  })
}

/** Until the page is loaded anew, no book can be shown or stored. A game goes on meanwhile. */
function followLoss(): void {
  const [start] = performance.getEntriesByType("navigation") as PerformanceNavigationTiming[]
  // if its own start were to blame, it would start for ever
  const used = new Promise(done => {
    if (start?.type !== "reload") done(null)
    for (const sign of ["pointerdown", "visibilitychange"]) addEventListener(sign, done, true)
  })
  const renew = () =>
    // without a network there would be no page any more
    fetchJson("variant.json", true).then(
      () => {
        if (onTop("hub") || nav.includes(SHELF)) location.reload()
      },
      () => {},
    )
  const { hub } = shellScreens.draw
  onFilesLost(() => {
    shellScreens.draw.hub = () => {
      hub()
      void renew()
    }
    addEventListener("online", renew)
    void used.then(renew)
  })
}

/** The start of the app. The hub waits only for the shell's texts and the edition. */
export async function init(): Promise<void> {
  const hubRead = loadHub()
  checkStore()
  loadSettings()
  applyDevice()
  window.addEventListener("resize", applyDevice)
  const markup = [sheets, settingsSheet, installDialog]
  append(document.body, ownMarkup(markup.join("")))
  await hubRead
  tavStart()
  wireShell()
  followTabs()
  followLoss()
  followKeys()
  updateSoundButtons()
  if (DATA.variant === "xavel") await openShelf()
  else {
    $("opening").remove()
    showScreen("hub")
    shellScreens.draw.hub()
  }
  labelButtons()
  // texts that the network has lost come with a later load
  if (missed.size)
    afterLoad.push(() => {
      labelButtons()
      if (onTop("hub")) renderHub()
    })
  afterPaint(async () => {
    roomStyles().catch(console.warn)
    await idle()
    // an earlier version kept replaced games and outfits there
    for (const key of ["pn_given_up", "pn_wr_before"]) removeStored(key)
    keepSecondCopy()
    const content = readQuietly()
    void followLatePacks()
    for (const door of activities.wire) guarded(door.code, () => door.started?.())
    await content
    // the other letters of the font would come only when they are first shown
    for (const face of document.fonts) face.load().catch(() => {})
    await fetchRooms(editionDoors())
  })
}

const SHELF = "xvhome"

/** The book edition: the shelf is the bottom of everything, in the device's language at the first start. */
async function openShelf(): Promise<void> {
  document.body.classList.add("xonly")
  await storeChecked()
  refreshSettings(true)
  const settings = S as unknown as Record<string, unknown>
  const books = isRecord(settings.xv) ? settings.xv : {}
  if (books.ui_set !== true) {
    const wished = (navigator.languages?.[0] || navigator.language || "en").slice(0, 2).toLowerCase()
    S.ui = wished === "sv" || wished === "ru" ? wished : "en"
    settings.xv = { ...books, ui_set: true }
    saveSettings()
  }
  try {
    await openRoom("xv")
  } catch (error) {
    console.warn("The shelf can't be opened:", error)
    tellFailure("xv", openShelf)
    // closed, it leaves nothing else to press
    $("opening").addEventListener("click", openShelf, { once: true })
    return
  }
  $("opening").remove()
  nav.splice(0, nav.length, SHELF)
  showScreen(SHELF)
  onScreen(SHELF)
}
