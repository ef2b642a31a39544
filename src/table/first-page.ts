import { element, html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { askFirst } from "../shell/dialog.ts"
import { heldFocus } from "../shell/taps.ts"
import { t } from "../shell/texts.ts"
import { bigButton } from "../shell/widgets.ts"
import { tileCrest } from "./crest.ts"
import "./style.css"

/** The screen of a first page: "az" gives `azhome` with `azBack0`, `azTitle0` and `azSetup`. */
export const firstPageHtml = (
  code: string,
  { back = `${code}Back0`, title = `${code}Title0`, box = `${code}Setup`, paper = "table" } = {},
): Markup =>
  html`<div id="${code}home" class="screen ${paper} hidden">
    <div class="topbar">
      <button type="button" id="${back}" class="iconbtn backbtn" data-label="back"></button>
      <h1 id="${title}" class="title"></h1>
    </div>
    <div id="${box}" class="firstpage" data-code="${code}"></div>
  </div>`

export type PageButton = readonly [label: string, action: () => void, id?: string]

/** A row that doesn't apply now may be left as false or null. */
type Rows = readonly (Element | false | null | undefined)[]

export interface SavedGame {
  /** Continue, the green button while there is one. */
  resume: PageButton
  /** How many it has seen. A game that has got somewhere isn't given up without a question. */
  decisions?: number
}

export interface FirstPage {
  /** Left out where the screen has written its title itself. */
  title?: string
  /** One list of rows, or two: these stand side by side on a wide screen, else one below the other. */
  columns: readonly Rows[]
  saved?: SavedGame | null | false
  start: PageButton
  /** Statistics, rules and the like. One that would do nothing now may be left as false. */
  more?: readonly (PageButton | false)[]
}

const WORTH_ASKING = 8

/** Start, or another button that gives up the saved game for a new one. */
export function askOverSaved(saved: FirstPage["saved"], start: PageButton): PageButton {
  if (!saved || (saved.decisions ?? WORTH_ASKING) < WORTH_ASKING) return start
  const [label, begin, id] = start
  const { resume } = saved
  return [label, () => askFirst(t("left_ask"), [label, begin], [resume[0], resume[1]]), id]
}

function pageButton([label, action, id]: PageButton, goesOn = false): HTMLElement {
  const button = bigButton(label, goesOn ? "start" : "", action)
  if (id) button.id = id
  return button
}

/**
 * Fills a first page's box. Its choices scroll and keep their place; its buttons are always in sight. Room to
 * spare goes to the crest that the box has, or else to the picture of the game's tile.
 */
export function drawFirstPage(id: string, page: FirstPage): void {
  const { title, columns, saved, more = [] } = page
  const start = askOverSaved(saved, page.start)
  const box = $(id)
  const heading = box.closest(".screen")?.querySelector(".title")
  if (heading && title !== undefined) heading.textContent = title
  const goOn = heldFocus(box)
  const scrolled = box.querySelector(".choices")?.scrollTop ?? 0

  const choices = element(html`<div class="choices scrolls">${columns.map(() => html`<div></div>`)}</div>`)
  for (const [i, rows] of columns.entries()) choices.children[i].append(...rows.filter(row => !!row))
  const buttons = element(html`<div class="gobtns"></div>`)
  buttons.append(
    ...(saved ? [pageButton(saved.resume, true)] : []),
    pageButton(start, !saved),
    ...more.flatMap(one => (one ? pageButton(one) : [])),
  )

  const picture = box.querySelector(".crest") ?? tileCrest(box.dataset.code ?? "")

  box.classList.add("firstpage")
  box.classList.toggle("two", columns.length > 1)
  box.replaceChildren(picture ?? "", choices, buttons)
  choices.scrollTop = scrolled
  goOn()
}
