import { draw, html, type Markup, ownMarkup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { withDrawings } from "../shell/emoji.ts"
import type { Question } from "./question.ts"
import { hasPictogram } from "./speech.ts"

/** A number stays with its unit and in its sentence, and no line begins with a dash. */
const unbroken = (text: string): string => text.replace(/(?<=\d) (?=\p{L}|%)| (?=—|\d+[.?])/gu, "\u00a0")

/** Emoji stand free, in rows of five that are easy to count; a text is smaller the longer it is. */
function large(big: string): Markup {
  // two spaces are no wider than a figure
  const { length } = big.replaceAll("  ", " ")
  const size = (mid: number, small: number, name: string) =>
    length > small ? name : length > mid ? "mid" : ""
  if (!hasPictogram(big) || /[A-Za-zÅÄÖåäö0-9]/.test(big))
    return html`<div class="scbigtxt ${size(26, 60, "long")}" style="--length:${length}">${unbroken(big)}</div>`
  const n = big.split(" ").length
  const grid = `--columns:${Math.min(n, 5)};--rows:${Math.ceil(n / 5)}`
  return html`<div class="scemoji ${size(9, 27, "many")}" style="${grid}">${withDrawings(big)}</div>`
}

function drawPicture({ svg, big }: Question): void {
  show("scPic", !!(svg || big))
  $("scPic").classList.toggle("dark", !!svg)
  draw($("scPic"), svg ? ownMarkup(svg) : big ? large(big) : html``)
}

/** Two spaces part the question from what it is about, which stands on a line of its own. */
function drawLine(text: string): void {
  const [question, ...rest] = unbroken(text).split("  ")
  draw($("scQ"), html`<span>${question}${rest.length ? html`  <b>${rest.join("  ")}</b>` : null}</span>`)
}

/** The question's line and picture. The board's classes tell the style sheet what is on it. */
export function drawQuestion(question: Question): void {
  const { text, big, svg, kind } = question
  show("scQ", !!text)
  drawLine(text ?? "")
  drawPicture(question)
  $("scBoard").className = svg || big ? kind : `${kind} plain`
}
