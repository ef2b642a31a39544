import { $, show } from "../../kit/page.ts"
import { isRecord } from "../../kit/records.ts"
import { chosePackFiles, renderInstalled } from "../bundles/install.ts"
import { contentThere, DATA } from "../content.ts"
import { applyDevice } from "../device.ts"
import { afterLoad, contentRead } from "../loading.ts"
import { nav, onScreen } from "../screens.ts"
import { S, saveSettings } from "../settings.ts"
import { t } from "../texts.ts"
import { fillChips, labelButtons, onPress, setSfx, setVoice } from "../widgets.ts"
import { tavFill } from "./native.ts"
import "./style.css"

type Context = "hub" | "memory"

/** Where the sheet was opened; Memory has rows of its own in it. */
let settingsCtx: Context = "hub"

const TEXTS = {
  setTitle: "settings",
  setPairsLabel: "pairs",
  setWordLabel: "showWord",
  setVoiceLabel: "voice",
  setSfxLabel: "sfx",
  setUiLabel: "uiLang",
  setScreenLabel: "screen",
  setApplesLabel: "apples100",
  setPackLabel: "setPack",
  installBtn: "install",
  pkfBtn: "pkf_btn",
  reportTitle: "report",
  setClose: "close",
}

/** One row: its chips, each pick saved at once and the sheet filled again. */
function choices<T>(
  id: string,
  items: readonly (readonly [T, string])[],
  current: T,
  pick: (value: T) => void,
): void {
  fillChips($(id), items, current, value => {
    pick(value)
    saveSettings()
    renderSettings()
  })
}

export function renderSettings(): void {
  const inMemory = settingsCtx === "memory"
  const sums = (S as unknown as { su?: { apples100?: boolean } }).su
  const present = { pairsChips: inMemory, wordChips: inMemory, applesChips: !inMemory && !!sums }
  for (const [id, there] of Object.entries(present)) $(id).parentElement!.classList.toggle("hidden", !there)
  for (const [id, key] of Object.entries(TEXTS)) $(id).textContent = t(key)
  $("reportText").textContent = contentThere() ? DATA.report.join("\n") : "…"

  const onOff = [
    [true, t("on")],
    [false, t("off")],
  ] as const
  const screens = (["auto", "phone", "tablet"] as const).map(kind => [kind, t(`screen_${kind}`)] as const)
  choices("screenChips", screens, S.device, device => {
    S.device = device
    applyDevice()
  })
  choices("applesChips", onOff, sums?.apples100, on => {
    if (sums) sums.apples100 = on
  })
  const pairs = [3, 4, 5, 6, 8, 10, 12].map(n => [n, String(n)] as const)
  choices("pairsChips", pairs, S.pairs, n => {
    S.pairs = n
  })
  choices("wordChips", onOff, S.showWord, on => {
    S.showWord = on
  })
  choices("voiceChips", onOff, S.voice, on => {
    setVoice(on)
    // a room that reads aloud has a switch of its own, `talk`, which follows this choice
    for (const room of Object.values(S)) if (isRecord(room) && "talk" in room) room.talk = on
  })
  choices("sfxChips", onOff, S.sfx, setSfx)
  const languages = [
    ["sv", "Svenska"],
    ["en", "English"],
    ["ru", "Русский"],
  ] as const
  choices("uiChips", languages, S.ui, language => {
    S.ui = language
    labelButtons()
  })

  void renderInstalled()
  tavFill($("tavBox"))
}

export function openSettings(context: Context): void {
  settingsCtx = context
  renderSettings()
  void contentRead()
  show("settings")
  document.querySelector("#settings .sheetbody")!.scrollTop = 0
}

export function wireSettings(): void {
  afterLoad.push(() => {
    if (!$("settings").classList.contains("hidden")) renderSettings()
  })
  onPress($("hubGear"), () => openSettings("hub"))
  onPress($("setClose"), () => {
    show("settings", false)
    onScreen(nav[nav.length - 1])
  })
  const picker = $<HTMLInputElement>("packFile")
  onPress($("installBtn"), () => picker.click())
  picker.addEventListener("change", async () => {
    await chosePackFiles([...(picker.files ?? [])])
    picker.value = ""
  })
}
