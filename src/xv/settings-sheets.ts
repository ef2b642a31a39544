import { append, element, html } from "../kit/markup.ts"
import { change } from "../kit/records.ts"
import { applyDevice } from "../shell/device.ts"
import { onTop } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { tavFill } from "../shell/settings-sheet/native.ts"
import { t } from "../shell/texts.ts"
import { chip, fillChips, labelButtons } from "../shell/widgets.ts"
import { XV_DEFAULTS, type XvSettings } from "./defaults.ts"
import { XV_HOOKS } from "./hooks.ts"
import { xvUpdateControls } from "./reader/controls.ts"
import { applyVolumes, xvRebuild, xvRedraw, xvSetTrack } from "./reader/reader.ts"
import { xvChipRow, xvCloseSheet, xvOpenSheet, xvParagraph } from "./sheet.ts"
import { xvRenderHome } from "./shelf/shelf.ts"
import { XV } from "./state.ts"
import { xvt } from "./texts.ts"

const LANGUAGES = [
  ["sv", "Svenska"],
  ["en", "English"],
  ["ru", "Русский"],
] as const

const PACES = ["set.pace.fast", "set.pace.normal", "set.pace.slow"]
const VIEWS = ["auto", "spread", "single"]
const SIZES = [0, 1, 2, 3, 4]

/** The setting, its label, its values and theirs. */
const CHOICES: [keyof XvSettings, string, unknown[], string[]][] = [
  ["page_view", "set.pageview", VIEWS, VIEWS.map(view => `set.pageview.${view}`)],
  ["text_size", "set.textsize", SIZES, SIZES.map(size => `set.size${size}`)],
  [
    "turn_delay",
    "set.turndelay",
    [800, 1500, 3000],
    ["set.delay.short", "set.delay.normal", "set.delay.long"],
  ],
  ["word_gap", "set.wordgap", [70, 140, 300], PACES],
  ["word_ms", "set.wordms", [300, 420, 650], PACES],
]

const SWITCHES: [keyof XvSettings, string][] = [
  ["auto_turn", "set.autoturn"],
  ["turn_sounds", "set.turnsounds"],
  ["hotspots", "set.hotspots"],
  ["mega_show", "set.megashow"],
  ["mega_auto", "set.megaauto"],
  ["restart_end", "set.restartend"],
  ["music", "set.music"],
  ["pool_words", "set.poolwords"],
  ["make_trim", "set.maketrim"],
]

const keep = (key: keyof XvSettings) => (value: unknown) => {
  change(S.xv, { [key]: value })
  saveSettings()
  if (key === "page_view") xvRebuild()
  else xvRedraw()
}

/** An on/off row of the settings sheet. */
export function xvSwitchRow(body: HTMLElement, key: keyof XvSettings, label: string, on = !!S.xv[key]): void {
  const items = [true, false].map(value => [value, t(value ? "on" : "off")] as const)
  xvChipRow(body, xvt(label), items, on, keep(key))
  body.lastElementChild!.classList.add("xvswitch")
}

export function xvAfterLang(): void {
  labelButtons()
  if (onTop("xvhome")) xvRenderHome()
  xvUpdateControls()
  for (const redraw of XV_HOOKS.language) redraw()
  xvOpenSettings()
}

export function xvOpenSettings(): void {
  xvOpenSheet(xvt("set.title"), body => {
    body.classList.add("setrows")
    xvChipRow(body, t("uiLang"), LANGUAGES, S.ui, language => {
      S.ui = language
      S.xv.ui_set = true
      saveSettings()
      xvAfterLang()
    })
    const devices = (["auto", "phone", "tablet"] as const).map(kind => [kind, t(`screen_${kind}`)] as const)
    xvChipRow(body, t("screen"), devices, S.device, device => {
      S.device = device
      saveSettings()
      applyDevice()
      xvRedraw()
    })
    for (const [key, label, values, names] of CHOICES) {
      const items = values.map((value, i) => [value, xvt(names[i])] as const)
      xvChipRow(body, xvt(label), items, S.xv[key], keep(key))
    }
    for (const [key, label] of SWITCHES) xvSwitchRow(body, key, label)
    for (const add of XV_HOOKS.settingsRows) add(body)
    tavFill(body.appendChild(document.createElement("div")))
  })
}

export function xvOpenVolume(): void {
  let frame = 0
  const save = () => {
    cancelAnimationFrame(frame)
    frame = 0
    saveSettings()
  }
  xvOpenSheet(xvt("mix.title"), body => {
    const resets = (["speech", "music", "fx"] as const).map(channel => {
      const key = `vol_${channel}` as const
      const row = element(
        html`<label class="xvvolume">${xvt(`mix.${channel}`)}
          <input type="range" min="0" max="100" step="1" value="${S.xv[key]}" /></label>`,
      )
      const slider = row.querySelector("input")!
      slider.addEventListener("input", () => {
        S.xv[key] = slider.valueAsNumber
        applyVolumes()
        // the whole settings record is written, and it may be large
        frame ||= requestAnimationFrame(save)
      })
      slider.addEventListener("change", save)
      body.append(row)
      return () => (slider.valueAsNumber = S.xv[key] = XV_DEFAULTS[key])
    })
    body.append(
      chip(xvt("mix.reset"), false, () => {
        for (const reset of resets) reset()
        applyVolumes()
        save()
      }),
    )
    xvParagraph(body, xvt("set.sound_note"), "xvnote")
  })
}

export function xvOpenHelp(): void {
  xvOpenSheet(xvt("help.title"), body => {
    for (const line of xvt("help.text").split("\n")) {
      if (line.startsWith("# ")) append(body, html`<h3 class="ntsh">${line.slice(2)}</h3>`)
      else if (line.trim()) xvParagraph(body, line)
    }
  })
}

export function xvOpenTracks(): void {
  const { book } = XV
  if (!book) return
  xvOpenSheet(xvt("tip.track"), body => {
    const chips = body.appendChild(element(html`<div class="chips xvtracks"></div>`))
    const tracks = book.trackIds().map(id => [id, book.trackName(id)] as const)
    fillChips(chips, tracks, XV.track, track => {
      xvCloseSheet()
      xvSetTrack(track)
    })
  })
}
