import { element, html } from "../../kit/markup.ts"
import { bigButton, chip } from "../../shell/widgets.ts"
import { xvt } from "../texts.ts"

export interface TickRow<T> {
  item: T
  title: string
  note: string
  /** "new" and "newer" start ticked. It colours the badge too. */
  status: string
  badge: string
  /** The address of its picture, once that is read. */
  picture?: Promise<string | null>
}

const isNews = ({ status }: TickRow<unknown>): boolean => status === "new" || status === "newer"

function rowElement(row: TickRow<unknown>): HTMLElement {
  const label = element(
    html`<label class="xvtick">
      <input type="checkbox" ${isNews(row) && html`checked`} />
      <span><b>${row.title}</b><small>${row.note}</small><i class="xvbadge ${row.status}">${row.badge}</i></span>
    </label>`,
  )
  row.picture?.then(src => {
    if (!src) return
    const image = Object.assign(new Image(), { alt: "", src })
    image.addEventListener("error", () => image.remove())
    label.firstElementChild!.after(image)
  })
  return label
}

/** Adds a list to tick, the chips that tick for the user, and a button that counts the ticks and goes once. */
export function tickList<T>(
  body: HTMLElement,
  rows: TickRow<T>[],
  label: (n: number) => string,
  go: (items: T[]) => void,
): void {
  const list = element(html`<div class="xvticks"></div>`)
  list.append(...rows.map(rowElement))
  const boxes = [...list.querySelectorAll("input")]
  const ticked = () => rows.filter((_, i) => boxes[i].checked).map(row => row.item)
  let gone = false
  const button = bigButton("", "start", () => {
    gone = true
    count()
    go(ticked())
  })
  const count = () => {
    button.textContent = label(ticked().length)
    button.disabled = gone || !ticked().length
  }
  const ticker = (key: string, wanted: (row: TickRow<T>) => boolean) =>
    chip(xvt(`pk.tick.${key}`), false, () => {
      for (const [i, box] of boxes.entries()) box.checked = wanted(rows[i])
      count()
    })
  const chips = element(html`<div class="chips xvtickers"></div>`)
  chips.append(
    ticker("new", isNews),
    ticker("all", () => true),
    ticker("none", () => false),
  )
  list.addEventListener("change", count)
  count()
  body.append(list, chips, button)
}
