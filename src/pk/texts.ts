import { lookup } from "../shell/texts.ts"
import { card_text, rank_text } from "./card.ts"
import type { Game } from "./engine/game.ts"
import type { EventValues } from "./engine/records.ts"
import type { Cards, HighValue } from "./hands/high.ts"
import type { RankedValue } from "./hands/low.ts"
import { type HandValue, handClass } from "./hands/value.ts"

export const pkt = lookup("pk")

export const pkHas = (key: string): boolean => pkt(key) !== key

export const money = (amount: number): string => String(Math.trunc(amount)).replace(/\B(?=(\d{3})+$)/g, ",")

export const signed = (amount: number): string => (amount < 0 ? `${amount}` : `+${amount}`)

export const pkVariantName = (id: string): string => pkt(`v_${id}`)

export const pkRk = (rank: number): string => pkt(`rk_${rank}`)

export const pkRkp = (rank: number): string => pkt(`rkp_${rank}`)

export const pkCardTxt = (cards: Cards): string => cards.map(card_text).join(" ")

/** The short deck has flush and full house the other way round. */
const named = (category: number, short: boolean) =>
  short && (category === 5 || category === 6) ? 11 - category : category

/** The hands that are named after several cards of a rank. */
const SETS = [1, 2, 3, 6, 7, 9]

export function pkHandText(value: HighValue | null | undefined, canadian = false, short = false): string {
  if (!value) return ""
  const [, a, b] = value
  const category = named(handClass(value, canadian), short)
  if (category === 8 && a === 14) return pkt("hn_royal")
  if (!pkHas(`hn_${category}`)) return JSON.stringify(value)
  return pkt(`hn_${category}`, SETS.includes(category) ? { a: pkRkp(a), b: pkRkp(b) } : { a: pkRk(a) })
}

const lowRanksText = (ranks: readonly number[]) =>
  ranks.map(rank => (rank === 1 ? "A" : rank_text(rank))).join("-")

const negated = (list: readonly number[]) => list.map(item => 0 - item)

/** A key lists each rank once, so a pair or a straight would look like a fine low unless it is named. */
function lowballText(kind: number, ranks: readonly number[]): string {
  // ace to five counts no straights and flushes, and has its full house and its four in their places
  const flaw = (kind === 4 || kind === 5) && ranks.length < 5 ? kind + 2 : kind
  return pkt("lo_text", { a: lowRanksText(ranks) }) + (flaw ? ` (${pkt(`rc_${flaw}`).toLowerCase()})` : "")
}

export function pkLowText(key: number[] | RankedValue | null | undefined): string {
  if (!key) return ""
  return Array.isArray(key[1]) ? lowballText(key[0], key[1]) : lowballText(0, key as number[])
}

export const pkLowNegText = (value: RankedValue | null | undefined): string =>
  value ? lowballText(-value[0], negated(value[1])) : ""

export const pkBadugiText = (value: RankedValue | null | undefined): string =>
  value ? pkt("bg_text", { n: value[0], a: lowRanksText(negated(value[1])) }) : ""

/** The name of a value under the game's hand rule. */
export function pkVText({ v }: Game, value: HandValue | null | undefined): string {
  if (v.rule === "badugi") return pkBadugiText(value as RankedValue)
  return v.low
    ? pkLowNegText(value as RankedValue)
    : pkHandText(value as HighValue, v.rule === "canadian", v.short)
}

export const pkClsName = (g: Game | null, category: number): string =>
  category <= 8 ? pkt(`rc_${named(category, !!g?.v.short)}`) : pkt(`rc_c${category}`)

function eventKey(key: string, { what, d, allin, c }: EventValues): string {
  if (key === "e_post") return `e_post_${what}`
  if (key === "e_pass") return `e_pass_${d}`
  if (key.startsWith("e_accept") && typeof c === "number") return `${key}_up`
  return allin ? `${key}_allin` : key
}

export function pkEventText(g: Game, key: string, values: EventValues): string {
  const { p, a, b, c, cs } = values
  const card = (one?: number | null) => (typeof one === "number" ? card_text(one) : undefined)
  return pkt(eventKey(key, values), {
    ...values,
    p: g.names[p!],
    a: card(a),
    b: key === "e_hand" ? g.names[b!] : card(b),
    c: card(c),
    cs: cs && pkCardTxt(cs),
    v: pkVariantName(g.vid),
    pot: g.pot(),
  })
}
