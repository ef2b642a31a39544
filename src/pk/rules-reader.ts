import { draw, element, html, type Markup, ownMarkup } from "../kit/markup.ts"
import { own } from "../kit/records.ts"
import "./rules-reader.css"

/** The text of a rules file that ships beside the page. */
export async function mdLoad(path: string): Promise<string> {
  const answer = await fetch(path, { cache: "no-store" })
  if (!answer.ok) throw new Error(`${path} -> ${answer.status}`)
  return answer.text()
}

/** Bold, italic and code inside one line. */
export const mdInline = (line: string): Markup =>
  ownMarkup(
    line
      .replace(/&/g, "&amp;")
      .replace(/</g, "&lt;")
      .replace(/\*\*(.+?)\*\*/g, "<b>$1</b>")
      .replace(/\*(.+?)\*/g, "<i>$1</i>")
      .replace(/`(.+?)`/g, "<code>$1</code>"),
  )

const HEADING = /^(#{1,4})\s+(.*)$/
const ITEM = /^\s*[-*]\s+(.*)$/
const PICTURE = /^\{\{(\w+)\}\}$/

function table(lines: string[]): Markup {
  const rows = lines.map((line, place) => {
    if (/^\|[\s:|-]*$/.test(line)) return null
    const cells = line.replace(/^\|/, "").replace(/\|$/, "").split("|")
    return html`<tr>${cells.map(cell => {
      const text = mdInline(cell.trim())
      return place === 0 ? html`<th>${text}</th>` : html`<td>${text}</td>`
    })}</tr>`
  })
  return html`<div class="mdtable"><table>${rows}</table></div>`
}

/** The rules text as markup; a picture's place is an empty box that carries its name. */
export function mdMarkup(text: string): Markup[] {
  const lines = text.replace(/\r/g, "").split("\n")
  const blocks: Markup[] = []
  const run = (from: number, belongs: (line: string) => boolean) => {
    let end = from + 1
    while (end < lines.length && belongs(lines[end])) end++
    return lines.slice(from, end)
  }
  const goesOn = (line: string) =>
    line.trim() !== "" && !HEADING.test(line) && !ITEM.test(line) && !/^(\||\{\{)/.test(line)

  for (let i = 0; i < lines.length; i++) {
    const line = lines[i]
    if (line.trim() === "") continue
    const heading = HEADING.exec(line)
    const picture = PICTURE.exec(line.trim())
    let taken = [line]
    if (heading) {
      const tag = ownMarkup(`h${heading[1].length + 1}`)
      blocks.push(html`<${tag}>${mdInline(heading[2])}</${tag}>`)
    } else if (picture) {
      blocks.push(html`<div class="mdvisual" data-visual="${picture[1]}"></div>`)
    } else if (ITEM.test(line)) {
      taken = run(i, next => ITEM.test(next))
      blocks.push(html`<ul>${taken.map(item => html`<li>${mdInline(ITEM.exec(item)![1])}</li>`)}</ul>`)
    } else if (line.trim().startsWith("|")) {
      taken = run(i, next => next.trim().startsWith("|"))
      blocks.push(table(taken.map(row => row.trim())))
    } else {
      taken = run(i, goesOn)
      blocks.push(html`<p>${mdInline(taken.join(" "))}</p>`)
    }
    i += taken.length - 1
  }
  return blocks
}

/** A rules text as a page element; `visuals` fill the boxes that the text names. */
export function mdRender(
  text: string,
  visuals: Record<string, (box: HTMLElement) => void> = {},
): HTMLElement {
  const body = element(html`<div class="mdbody"></div>`)
  draw(body, mdMarkup(text))
  for (const box of body.querySelectorAll<HTMLElement>(".mdvisual")) own(visuals, box.dataset.visual!)?.(box)
  return body
}
