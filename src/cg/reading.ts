import trophy from "drawing:trophy"
import { draw, element, html, ownMarkup } from "../kit/markup.ts"
import { mdLoad, mdRender } from "../pk/rules-reader.ts"
import { openReplay } from "../shell/replay.ts"
import { back } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { chip, chipRow } from "../shell/widgets.ts"
import type { CgSettings } from "./defaults.ts"
import { type DlgButton, dlg, dlgClose, dlgDeciding, note } from "./dialog.ts"
import { CG_DIFFICULTIES } from "./registry.ts"
import { cgt } from "./texts.ts"
import type { TrickWindow } from "./window.ts"

/** One entry of the settings dialog. */
export type SettingsField =
  | readonly ["check", keyof CgSettings, label: string]
  | readonly ["radio", keyof CgSettings, label: string, choices: readonly (readonly [unknown, string])[]]
  | readonly ["note", text: string]

const commonFields = (): SettingsField[] => [
  [
    "radio",
    "difficulty",
    cgt("settings_difficulty"),
    CG_DIFFICULTIES.map(level => [level, cgt(`diff_${level}`)] as const),
  ],
  [
    "radio",
    "speed",
    cgt("set_speed_cg"),
    ["speed_fast", "speed_normal", "speed_slow"].map((key, speed) => [speed, cgt(key)] as const),
  ],
  ["check", "confirm_tricks", cgt("settings_confirm_tricks")],
]

/** Opens what the person wants to read, above anything the game asks or shows. */
function read(
  win: TrickWindow,
  title: string,
  build: (body: HTMLElement) => void,
  buttons: readonly DlgButton[],
  wide = true,
): void {
  if (!win.closed) dlg(title, build, buttons, wide, "reading")
}

/** Every change takes effect and is stored at once; rule choices count from the next match. */
export function showSettings(win: TrickWindow): void {
  let body: HTMLElement
  const set = (field: keyof CgSettings, value: unknown) => {
    Object.assign(S.cg, { [field]: value })
    saveSettings()
    fill()
  }
  const row = (field: SettingsField): HTMLElement => {
    if (field[0] === "note") return element(html`<p class="tknote">${field[1]}</p>`)
    const [kind, name, label] = field
    if (kind === "radio") return chipRow(label, field[3], S.cg[name], value => set(name, value))
    const on = !!S.cg[name]
    const line = element(html`<div class="row"></div>`)
    line.append(chip(`${on ? "☑" : "☐"} ${label}`, on, () => set(name, !on)))
    return line
  }
  const fill = () => {
    body.replaceChildren(...[...commonFields(), ...win.settingsFields()].map(row))
    note(body, cgt("settings_next_game"))
  }
  const close = () => {
    win.difficulty = S.cg.difficulty
    dlgClose()
  }
  read(
    win,
    cgt("settings_title"),
    box => {
      body = box
      fill()
    },
    [[cgt("close_btn"), "", close]],
    false,
  )
}

export const showHelp = (win: TrickWindow): void =>
  read(
    win,
    cgt(`${win.statics.PREFIX}_help_title`),
    body => draw(body, html`<div class="tktext">${win.helpText()}</div>`),
    [
      [cgt("btn_fullrules"), "", () => win.showRules()],
      [cgt("close_btn"), "quiet", dlgClose],
    ],
  )

async function rulesText(folder: string): Promise<string> {
  const language = ["sv", "en", "ru"].includes(S.ui) ? S.ui : "en"
  for (const file of new Set([language, "en"]))
    try {
      return await mdLoad(`rules/cg/${folder}/${file}.md`)
    } catch {
      // the next language may be there
    }
  return cgt("rules_missing") || "No rules found."
}

export async function showRules(win: TrickWindow): Promise<void> {
  const text = await rulesText(win.statics.RULES_DIR)
  // a late text must not cover a decision, nor another screen
  if (dlgDeciding()) return
  read(
    win,
    `${cgt("menu_rules")} - ${win.title()}`,
    body => body.append(mdRender(text, win.rulesVisuals())),
    [[cgt("close_btn"), "quiet", dlgClose]],
  )
}

export function showFinal(win: TrickWindow): void {
  const match = win.match!
  const names = win.entityNames()
  win.dlg(
    cgt("final_title"),
    body => {
      draw(
        body,
        html`<p class="cgfinal"><span role="img" aria-label="🏆">${ownMarkup(trophy)}</span> ${win.finalMessage(match.winners(), names)}</p>`,
      )
      win.note(body, names.map((name, i) => `${name}: ${match.scores[i]}`).join("   "))
    },
    [
      [
        cgt("new_game_btn"),
        "start",
        () => {
          win.dlgClose()
          back()
        },
      ],
      [
        cgt("replay"),
        "",
        () => {
          win.dlgClose()
          openReplay(win.last)
        },
      ],
      [cgt("close_btn"), "quiet", () => win.dlgClose()],
    ],
  )
}
