import { html, type Markup } from "../kit/markup.ts"
import { withSigns } from "../shell/signs.ts"
import { t } from "../shell/texts.ts"
import type { OpenSheet } from "./dialog.ts"

const heading = (text: string) => html`<h3 class="ntsh">${withSigns(text)}</h3>`
const prose = (text: string) => text && html`<div class="tktext">${withSigns(text)}</div>`

/** Running text in which a line that begins with "## " is a heading. */
export const helpText = (text: string): Markup =>
  html`${text.split(/^## (.*)$/m).map((part, i) => (i % 2 ? heading(part) : prose(part.replace(/^\n+|\n+$/g, ""))))}`

/** For each topic that the game's table has: the heading `help_h_TOPIC` and the text `help_TOPIC`. */
export const helpTopics = (text: (key: string) => string, topics: readonly string[]): Markup =>
  html`${topics
    .filter(topic => text(`help_h_${topic}`) !== `help_h_${topic}`)
    .map(topic => [heading(text(`help_h_${topic}`)), prose(text(`help_${topic}`))])}`

export function showHelp(open: OpenSheet, title: string, body: Markup | string, close = t("close")): void {
  open(title, typeof body === "string" ? helpText(body) : body, [[close]], true)
}
