import { element, html } from "../../kit/markup.ts"
import { bigButton, chip } from "../../shell/widgets.ts"
import { xvt } from "../texts.ts"

export interface TickRow<T> {
  item: T
  title: string
  note: string
  /** "new" and "newer" start ticked. It colours the badge too. */
  status: string
  badge?: string
  /** Says otherwise than its status. */
  ticked?: boolean
  /** The address of its picture, once that is read. */
  picture?: Promise<string | null>
}

export const isNews = ({ status }: { status: string }): boolean => status === "new" || status === "newer"

function rowElement(row: TickRow<unknown>): HTMLElement {
  const label = element(
    html`<label class="xvtick">
      <input type="checkbox" ${(row.ticked ?? isNews(row)) && html`checked`} />
      <span><b>${row.title}</b><small>${row.note}</small>${row.badge && html`<i class="xvbadge ${row.status}">${row.badge}</i>`}</span>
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

/** Rows to tick, and a button that counts the ticks. */
export class TickList<T> {
  readonly list = element(html`<div class="xvticks"></div>`)
  /** The chips that tick for the user, once `tickers` has made them. */
  private chips?: HTMLElement
  private rows = new Map<TickRow<T>, HTMLInputElement>()
  private locked = false
  /** Which of the ticked items stay ticked; `changed` is the one that was just tapped. */
  rule: (ticked: T[], changed?: T) => T[] = ticked => ticked
  /** Keeps the button off, whatever is ticked. */
  barred = false

  constructor(
    readonly button: HTMLButtonElement,
    private label: (ticked: T[]) => string,
  ) {
    this.count()
  }

  /** `count` follows the last row. */
  add(row: TickRow<T>): void {
    const box = this.list.appendChild(rowElement(row)).querySelector("input")!
    box.addEventListener("change", () => this.count(row.item))
    this.rows.set(row, box)
  }

  remove(item: T): void {
    for (const [row, box] of this.rows)
      if (row.item === item) {
        box.parentElement!.remove()
        this.rows.delete(row)
      }
    this.count()
  }

  ticked(): T[] {
    return [...this.rows].filter(([, box]) => box.checked).map(([row]) => row.item)
  }

  count(changed?: T): void {
    const ticked = this.rule(this.ticked(), changed)
    for (const [row, box] of this.rows) box.checked = ticked.includes(row.item)
    this.button.textContent = this.label(ticked)
    this.button.disabled = this.locked || this.barred || !ticked.length
  }

  /** Nothing can be ticked or started while the ticked rows are worked on. */
  lock(locked = true): void {
    this.locked = locked
    for (const box of this.rows.values()) box.disabled = locked
    this.chips?.classList.toggle("hidden", locked)
    this.count()
  }

  /** New and changed, All, None. */
  tickers(inAll: (row: TickRow<T>) => boolean = () => true): HTMLElement {
    const ticker = (key: string, wanted: (row: TickRow<T>) => boolean) =>
      chip(xvt(`pk.tick.${key}`), false, () => {
        for (const [row, box] of this.rows) box.checked = wanted(row)
        this.count()
      })
    this.chips = element(html`<div class="chips xvtickers"></div>`)
    this.chips.append(
      ticker("new", isNews),
      ticker("all", inAll),
      ticker("none", () => false),
    )
    return this.chips
  }
}

/** Adds a list to tick, the chips that tick for the user, and a button that counts the ticks and goes once. */
export function tickList<T>(
  body: HTMLElement,
  rows: TickRow<T>[],
  label: (n: number) => string,
  go: (items: T[]) => void,
): TickList<T> {
  const button = bigButton("", "start", () => {
    ticks.lock()
    go(ticks.ticked())
  })
  const ticks: TickList<T> = new TickList(button, ticked => label(ticked.length))
  for (const row of rows) ticks.add(row)
  ticks.count()
  body.append(ticks.list, ticks.tickers(), button)
  return ticks
}
