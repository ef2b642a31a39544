import { html, type Markup } from "../kit/markup.ts"
import { askFirst } from "../shell/dialog.ts"
import { saveSettings } from "../shell/settings.ts"
import { t } from "../shell/texts.ts"
import type { OpenSheet } from "./dialog.ts"
import type { Wins } from "./wins.ts"

export const statHeading = (text: string): Markup => html`<h3 class="ntsh">${text}</h3>`

/** A label at the left and its figure, bold, at the right. */
export const statLine = (label: string, figure?: string | number): Markup =>
  html`<div class="ntsl"><span>${label}</span><b>${figure}</b></div>`

/** The names under their heading, most wins first. */
export const winsHtml = (heading: string, wins: Wins): Markup =>
  html`${statHeading(heading)}<div class="wins">${Object.entries(wins)
    .sort((a, b) => b[1] - a[1])
    .map(([name, won]) => statLine(name, won))}</div>`

/** Before what was counted is gone for good. */
export const askReset = (label: string, action: () => void): void => askFirst(t("reset_ask"), [label, action])

export interface StatsSheet {
  title: string
  /** Null while no game is counted: the sheet then says `none`, and has nothing to reset. */
  body(): Markup | null
  none: string
  /** Its action empties the statistics; they are saved and shown again. */
  reset: readonly [label: string, action: () => void]
  close?: string
}

export function showStats(open: OpenSheet, sheet: StatsSheet): void {
  const { title, none, reset, close = t("close") } = sheet
  const body = sheet.body()
  const empty = () => {
    reset[1]()
    saveSettings()
    showStats(open, sheet)
  }
  const ask = () => {
    // they stay in sight below the question
    showStats(open, sheet)
    askReset(reset[0], empty)
  }
  open(title, body ?? none, body ? [[reset[0], "quiet", ask], [close]] : [[close]], true)
}
