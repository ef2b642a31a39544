import { draw, element, html } from "../kit/markup.ts"
import { change } from "../kit/records.ts"
import { mdLoad, mdRender } from "../pk/rules-reader.ts"
import { openReplay } from "../shell/replay.ts"
import { back } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { dash } from "../shell/texts.ts"
import { chip, chipRow } from "../shell/widgets.ts"
import { helpText } from "../table/help.ts"
import { standingsHtml, winnerHtml } from "../table/result.ts"
import { itemsMarkup } from "./board.ts"
import { CG_CHOICES, type CgChoices, type CgSettings } from "./defaults.ts"
import { type DlgButton, dlg, dlgClose, dlgDeciding, note } from "./dialog.ts"
import type { GameStatics } from "./flow.ts"
import type { CardTable } from "./table.ts"
import { cgt } from "./texts.ts"

/** What the sheets need of a game's window. */
interface Told extends CardTable {
  settingsFields(): SettingsField[]
  helpText(): string
  rulesVisuals(): Record<string, (box: HTMLElement) => void>
  finalMessage(winners: readonly number[], names: readonly string[]): string
  showRules(): Promise<void>
  dlg(title: string, build: (body: HTMLElement) => void, buttons: readonly DlgButton[]): void
}

/** One entry of the settings dialog. */
export type SettingsField =
  | readonly ["check", keyof CgSettings, label: string]
  | readonly ["radio", keyof CgSettings, label: string, choices: readonly (readonly [unknown, string])[]]
  | readonly ["note", text: string]

/** A choice among the values on offer for that field; without `text` each shows as it is. */
export const choiceField = <F extends keyof CgChoices>(
  field: F,
  label: string,
  text: (value: CgChoices[F][number]) => string = String,
): SettingsField => ["radio", field, label, CG_CHOICES[field].map(value => [value, text(value)] as const)]

const commonFields = ({ DECISIONS }: GameStatics): SettingsField[] => [
  choiceField("difficulty", cgt("settings_difficulty"), level => cgt(`diff_${level}`)),
  choiceField("speed", cgt("set_speed_cg"), speed =>
    cgt(["speed_fast", "speed_normal", "speed_slow"][speed]),
  ),
  // only where cards are played are there tricks to wait for
  ...(DECISIONS.includes("play")
    ? [["check", "confirm_tricks", cgt("settings_confirm_tricks")] as const]
    : []),
]

/** Opens what the person wants to read, above anything the game asks or shows. */
function read(
  win: Told,
  title: string,
  build: (body: HTMLElement) => void,
  buttons: readonly DlgButton[],
  wide = true,
): void {
  if (!win.closed) dlg(title, build, buttons, wide, "reading")
}

/** Every change is stored at once. The level counts once the dialog is closed, rule choices from the next match. */
export function showSettings(win: Told): void {
  let body: HTMLElement
  const set = (field: keyof CgSettings, value: unknown) => {
    change(S.cg, { [field]: value })
    saveSettings()
    fill()
    win.render()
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
    const last = cgt("settings_next_game")
    const fields = [...commonFields(win.statics), ...win.settingsFields()].filter(field => field[1] !== last)
    body.replaceChildren(...fields.map(row))
    note(body, last)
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

export const showHelp = (win: Told): void =>
  read(win, cgt(`${win.statics.PREFIX}_help_title`), body => draw(body, helpText(win.helpText())), [
    [cgt("btn_fullrules"), "", () => win.showRules()],
    [cgt("close_btn"), "", dlgClose],
  ])

async function rulesText({ RULES_DIR }: GameStatics): Promise<string> {
  for (const file of new Set([S.ui, "en"]))
    try {
      return await mdLoad(`rules/cg/${RULES_DIR}/${file}.md`)
    } catch {
      // the next language may be there
    }
  return cgt("rules_missing") || "No rules found."
}

export async function showRules(win: Told): Promise<void> {
  const { running } = win
  const text = await rulesText(win.statics)
  // a late text must not cover a decision, nor another screen: Start makes the lobby's window the table's
  if (dlgDeciding() || win.running !== running) return
  read(
    win,
    `${cgt("menu_rules")}${dash()}${win.title()}`,
    body => body.append(mdRender(text, win.rulesVisuals())),
    [[cgt("close_btn"), "", dlgClose]],
  )
}

export function showFinal(win: Told): void {
  const match = win.match!
  const names = win.entityNames()
  win.dlg(
    cgt("final_title"),
    body => {
      const winners = match.winners()
      const seats = names.map((name, i) => ({ name, figure: match.scores[i], won: winners.includes(i) }))
      const winner = winnerHtml(win.finalMessage(winners, names))
      const deal = itemsMarkup(names, win.dealItems())
      draw(body, html`<div class="result cgfinal">${winner}${standingsHtml(seats)}${deal}</div>`)
    },
    [
      [
        cgt("new_game_btn"),
        "start",
        () => {
          dlgClose()
          back()
        },
      ],
      // it opens above the result, which is there again after it
      [cgt("replay"), "", () => openReplay(win.last)],
      [cgt("close_btn"), "", dlgClose],
    ],
  )
}
