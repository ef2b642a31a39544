/** What lies on the felt, as markup. Taps are told apart by `data-i` in the hand and `data-hot` in the centre. */
import { html, type Markup } from "../kit/markup.ts"
import { type CardOptions, cdHtml } from "../pk/card-face.ts"
import { isRoomy } from "../shell/device.ts"
import { type Card, cardLabel, type Suit } from "./cards.ts"
import { cgt } from "./texts.ts"

export type Size = NonNullable<CardOptions["size"]>

/** The style class of a suit's button. */
export const SUIT_COLOR_HTML: Record<Suit, string> = { H: "red", D: "red", C: "", S: "", X: "" }

export const cgCard = (card: Card, options?: CardOptions): Markup => cdHtml(card[0], card[1], options)

export const cgBack = (options?: CardOptions): Markup => cdHtml(0, "", { ...options, back: true })

/** The dashed outline where a card could lie. */
export const emptyPlace = (size: Size = "md"): Markup => html`<div class="cd cgempty ${size}"></div>`

/** What shows of a pile that lies face up: its last card, if it has one. */
export const topCard = (pile: readonly Card[]): Markup[] => pile.slice(-1).map(card => cgCard(card))

const classes = (...names: unknown[]) => names.filter(Boolean).join(" ")

/** Several blanks, or the blank before the next "name: " of a list. */
const GAP = /( {2,}|(?<=,) (?=[^,:]{1,16}: ))/

/** A line in which a long name gives way to what is said of it. */
export const withName = (text: string, name: string): Markup =>
  name.length > 8
    ? html`${text.split(name).map((part, i) => html`${i > 0 && html`<span class="cgwho">${name}</span>`}${part}`)}`
    : html`${text}`

/** A line of several items, such as names with their scores: it breaks between them rather than inside one. */
export const items = (text: string, name = ""): Markup[] =>
  text
    .split(GAP)
    .map((part, i) => (i % 2 ? html`${part}` : html`<span class="cgitem">${withName(part, name)}</span>`))

/** A row of cards that overlap as much as the room asks for. */
export const cardRow = (cards: readonly Markup[], size: Size): Markup =>
  html`<div class="cgrow ${size}">${cards.map(card => html`<span class="cgslot">${card}</span>`)}</div>`

/** A card under its player's name, as in a trick. */
export const laid = (name: string, card: Markup, cls = ""): Markup =>
  html`<div class="${classes("cgplay", cls)}"><span class="cgname">${name}</span>${card}</div>`

/** Something in the centre that may be tapped: `onHotspot` gets its tag, and it shines while `active`. */
export interface Hot {
  hot?: string
  active?: boolean
}

function hotBox(style: string, { hot, active }: Hot, content: Markup): Markup {
  return hot === undefined
    ? html`<div class="${style}">${content}</div>`
    : html`<button type="button" class="${classes(style, active && "tap")}" data-hot="${hot}">${content}</button>`
}

export interface Place extends Hot {
  label: string
  count?: number
  /** A word beside the label, such as that the pile is frozen. */
  mark?: string
  /** Side by side, or over each other when `stacked`; none leaves a dashed outline. */
  cards: readonly Markup[]
  stacked?: boolean
}

/** A stock, a pile, a talon. */
export function place(spec: Place): Markup {
  const { label, count, mark, cards, stacked } = spec
  return hotBox(
    "cgplace",
    spec,
    html`<span class="cgname">${label}${count === undefined ? null : `: ${count}`}${mark ? html` <em>${mark}</em>` : null}</span>
      <span class="${classes("cgheap", stacked && "stacked")}">${cards.length > 0 ? cards : emptyPlace()}</span>`,
  )
}

export interface Meld extends Hot {
  cards: readonly Card[]
  /** For each card, the colour of the line under it. */
  colors?: readonly string[]
  /** For each card, its style class. */
  cardCls?: readonly string[]
  cls?: string
  /** Melds of different areas start on different rows, where there is room. */
  area?: number
}

const meldFrame = (meld: Meld): Markup =>
  hotBox(
    classes("cgmeld", meld.cls),
    meld,
    html`${meld.cards.map(
      (card, i) =>
        html`<span style="--owner: ${meld.colors?.[i] ?? "transparent"}">${cgCard(card, { size: "sm", cls: meld.cardCls?.[i] })}</span>`,
    )}`,
  )

/** The melds, on rows of their own below what stands before them in the centre. */
export const meldArea = (melds: readonly Meld[]): Markup =>
  html`<div class="cgmelds">${melds.map((meld, i) => [i > 0 && meld.area !== melds[i - 1].area && html`<i></i>`, meldFrame(meld)])}</div>`

export interface SeatPanel {
  label: string
  cards: Markup
  info: string
  /** It is this seat's turn. */
  turn: boolean
  /** Further style classes; "open" gives a long hand that lies face up a row of its own. */
  cls?: string
  /** A border while it isn't the seat's turn. */
  color?: string
}

/** The name and its marks, such as the dealer's: none is cut before the name, and they may take a second line. */
const labelParts = (label: string) =>
  label.split(/ (?=[([])/).map((part, i) => html`${i > 0 && " "}<span>${part}</span>`)

export const seatPanel = ({ label, cards, info, turn, cls, color }: SeatPanel): Markup =>
  html`<div class="${classes("cgopp", turn && "turn", cls)}"${color ? html` style="--seat: ${color}"` : null}>
    <span class="cgname">${labelParts(label)}</span>
    ${cards}
    <small>${items(info)}</small>
  </div>`

/** How a hand card is drawn; `pick` marks one that may be played now. */
export interface HandLook {
  sel?: boolean
  pick?: boolean
  dim?: boolean
  cls?: string
  /** Face down. */
  back?: boolean
}

/** A card of the person's; a tap means place i of the window's `shownHand`, and nothing when i is null. */
export function handCard(
  card: Card,
  i: number | null,
  size: Size,
  { pick, cls, ...look }: HandLook = {},
): Markup {
  const picture = cgCard(card, { size, cls: classes(pick && "pick", cls), ...look })
  if (i === null) return html`<span class="cgslot">${picture}</span>`
  const name = look.back ? cgt("card_hidden") : cardLabel(card)
  const pressed = look.sel !== undefined && html` aria-pressed="${String(look.sel)}"`
  return html`<button type="button" class="cgslot" data-i="${i}" aria-label="${name}"${pressed}>${picture}</button>`
}

/**
 * Hand cards in as few rows as leave a strip of each to tap; when `playing`, those without `pick` turn grey.
 * `room` is the number of cards for which the rows are made. Where a phone's felt is `free`, a strip is as wide as
 * a finger.
 */
export function handRows(
  cards: readonly Markup[],
  size: Size,
  width: number,
  playing = false,
  room = cards.length,
  free = false,
): Markup[] {
  const strip = (rows: number) => (width - 55) / Math.max(1, Math.ceil(room / rows) - 1)
  // a phone held sideways has no room for a second row, and a tall tablet's cards are large
  const tall = isRoomy() && innerHeight >= Math.max(1100, innerWidth)
  const upright = free && !isRoomy() && innerHeight >= 640 ? 40 : 30
  const least = tall ? innerWidth / 12 : innerHeight > 420 ? upright : 21
  const rows = width <= 0 || strip(1) >= least ? 1 : strip(2) >= 22 ? 2 : 3
  const perRow = Math.ceil(room / rows)
  return Array.from(
    { length: rows },
    (_, row) =>
      html`<div class="${classes("cgrow", size, playing && "playing")}">${cards.slice(row * perRow, (row + 1) * perRow)}</div>`,
  )
}
