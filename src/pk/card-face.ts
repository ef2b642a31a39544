import { html, type Markup } from "../kit/markup.ts"
import { own } from "../kit/records.ts"

export interface CardOptions {
  back?: boolean
  sel?: boolean
  dim?: boolean
  hi?: boolean
  /** A badge on the corner; 0 and "" draw none. */
  tag?: string | number
  size?: "sm" | "md" | "lg"
  /** Further style classes. */
  cls?: string
  /** Attributes "data-..." of the card's own element. */
  data?: Record<string, string | number>
}

const RANKS: Record<number, string> = { 11: "J", 12: "Q", 13: "K", 14: "A", 15: "JK" }
const SUITS: Record<string, string> = { S: "♠", H: "♥", D: "♦", C: "♣", X: "★" }

/** One playing card; its box is measured in its own font size, so one markup serves every size. */
export function cdHtml(rank: number, suit: string, options: CardOptions = {}): Markup {
  const { back, sel, dim, hi, tag, size = "md", cls, data = {} } = options
  const red = !back && (suit === "H" || suit === "D")
  const classes = ["cd", size, back && "back", red && "red", sel && "sel", dim && "dim", hi && "hi", cls]
  const attributes = Object.keys(data).map(name => html` data-${name}="${data[name]}"`)
  const symbol = own(SUITS, suit) ?? ""
  const face = html`<b>${own(RANKS, String(rank)) ?? rank}</b><i>${symbol}</i><span class="mid">${symbol}</span>`
  return html`<div class="${classes.filter(Boolean).join(" ")}"${attributes}>${
    back ? null : html`${face}${tag ? html`<u class="tag">${tag}</u>` : null}`
  }</div>`
}
