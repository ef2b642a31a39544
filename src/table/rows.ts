import { element, html, type Markup } from "../kit/markup.ts"
import { change } from "../kit/records.ts"
import { saveSettings } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { t } from "../shell/texts.ts"
import { chip, chipRow, fillChips } from "../shell/widgets.ts"
import "./style.css"

/** What a row of chips offers: each value with its label. */
export type Choices<T> = readonly (readonly [T, string])[]

export const labelled = <T>(values: readonly T[], label: (value: T) => string = String): Choices<T> =>
  values.map(value => [value, label(value)])

export const numbers = (least: number, most: number): Choices<number> =>
  labelled(Array.from({ length: most - least + 1 }, (_, i) => least + i))

export const headingRow = (text: string): HTMLElement =>
  element(html`<h2 class="ntsh">${withSigns(text)}</h2>`)

export const noteRow = (text: string): HTMLElement =>
  element(html`<div class="tknote">${withSigns(text)}</div>`)

/** A line of statistics on a first page. */
export const scoreRow = (text: string): HTMLElement =>
  element(html`<div class="c4score">${withSigns(text)}</div>`)

/** Chips without a row around them. */
export function chips<T>(items: Choices<T>, current: unknown, onPick: (value: T) => void): HTMLElement {
  const box = element(html`<div class="chips"></div>`)
  fillChips(box, items, current, onPick)
  return box
}

export interface Seat {
  /** The seat is known by a stripe of its colour, or by its playing piece. */
  colour?: string
  picture?: Markup
  /** A name field, or a name that can't be changed. */
  name?: Element | string
  /** Chips: person or computer. */
  kind?: Element
  /** Chips, for a computer. */
  level?: Element | false | null
  levelLabel?: string
}

/** One seat, with all that belongs to it on one card. */
export function seatRow({ colour, picture, name, kind, level, levelLabel }: Seat): HTMLElement {
  const card = element(
    html`<div class="seatcard"><div class="row rkseat">${
      picture && html`<span class="seatpic">${picture}</span>`
    }</div></div>`,
  )
  if (colour) card.style.setProperty("--seat", colour)
  const named = typeof name === "string" ? element(html`<b class="seatname">${name}</b>`) : name
  card.firstElementChild!.append(...[named, kind].filter(part => !!part))
  if (level) {
    const row = element(html`<div class="row"><span class="rowlabel">${levelLabel}</span></div>`)
    row.append(level)
    card.append(row)
  }
  return card
}

type FieldOf<Sub, Kind> = { [Field in keyof Sub]: Sub[Field] extends Kind ? Field : never }[keyof Sub]

/** Rows that show and change the fields of a game's settings. A pick is kept at once, then `redraw` runs. */
export function settingRows<Sub extends object>(sub: Sub, redraw: () => void) {
  function choose(to: Partial<Sub>): void {
    change(sub, to)
    saveSettings()
    redraw()
  }
  const set = (field: keyof Sub, value: unknown) => ({ [field]: value }) as Partial<Sub>
  const list = (field: keyof Sub) => sub[field] as unknown[]
  // the list may still be the one of the defaults
  const setAt = (field: keyof Sub, seat: number, value: unknown) =>
    set(field, Object.assign([...list(field)], { [seat]: value }))

  /** `also` tells what else changes with a pick. */
  const pick = <Field extends keyof Sub>(
    label: string,
    field: Field,
    items: Choices<Sub[Field]>,
    also?: (value: Sub[Field]) => Partial<Sub>,
  ): HTMLElement =>
    chipRow(label, items, sub[field], value => choose({ ...set(field, value), ...also?.(value) }))

  return {
    choose,
    pick,
    onOff: (label: string, field: FieldOf<Sub, boolean>, on = t("on"), off = t("off")): HTMLElement =>
      chipRow(
        label,
        labelled([true, false], value => (value ? on : off)),
        sub[field],
        value => choose(set(field, value)),
      ),
    /** A switch that is one chip with a box to tick. */
    tick(label: string, field: FieldOf<Sub, boolean>): HTMLElement {
      const on = !!sub[field]
      const row = element(html`<div class="row"></div>`)
      row.append(chip(`${on ? "☑" : "☐"} ${label}`, on, () => choose(set(field, !on))))
      return row
    },
    /** The chips of one seat's place in a list, for `seatRow`. */
    seatChips: <Field extends FieldOf<Sub, readonly unknown[]>>(
      field: Field,
      seat: number,
      items: Choices<(Sub[Field] & readonly unknown[])[number]>,
    ): HTMLElement => chips(items, list(field)[seat], value => choose(setAt(field, seat, value))),
    /** A seat's name field. Typing is kept without drawing anew, which would put the keyboard away. */
    seatName(field: FieldOf<Sub, readonly string[]>, seat: number, standard: string, most = 18): HTMLElement {
      const input =
        element<HTMLInputElement>(html`<input class="rkname" maxlength="${most}" autocomplete="off"
        value="${list(field)[seat]}" placeholder="${standard}" aria-label="${standard}" />`)
      input.addEventListener("input", () => {
        // a keyboard's unfinished word may be longer than the field takes
        change(sub, setAt(field, seat, input.value.slice(0, most)))
        saveSettings()
      })
      return input
    },
  }
}
