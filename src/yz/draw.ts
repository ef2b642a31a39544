import { html, type Markup } from "../kit/markup.ts"
import { redraw } from "../kit/redraw.ts"
import { yzDieSvg } from "./die.ts"
import type { YzGame } from "./rules.ts"
import { YZ_UPPER, yzLowerOf } from "./scoring.ts"
import { yzCat, yzNameOf, yzt } from "./texts.ts"
import { yzBonusRule } from "./variants.ts"

const off = (usable: boolean) => !usable && html` disabled`

export function yzRenderStrip(box: Element, game: YzGame, mover = game.cur): void {
  const players = game.names.map(
    (_, p) =>
      html`<span class="yzplayer${p === mover && !game.over && " cur"}"><span>${yzNameOf(game.names, p)}</span>: <b>${game.total(p)}</b></span>`,
  )
  redraw(box, players)
}

export function yzRenderDice(
  box: Element,
  { dice, held }: Pick<YzGame, "dice" | "held">,
  canHold: (i: number) => boolean = () => false,
): void {
  const buttons = dice.map(
    (die, i) => html`<button type="button" class="yzdie${held[i] && " held"}" data-die="${i}"
      aria-pressed="${String(held[i])}"${off(canHold(i))}>${yzDieSvg(die, held[i])}<small>${held[i] && yzt("yz_held_mark")}</small></button>`,
  )
  redraw(box, buttons)
}

interface CardLook {
  /** Its open lines can be tapped. */
  live?: boolean
  /** The line that was just written. */
  fresh?: string
}

const sumHtml = (style: string, label: string, figure?: number | null): Markup =>
  html`<div class="yzline ${style}"><span>${label}</span><b>${figure}</b></div>`

export function yzRenderCard(box: Element, game: YzGame, p: number, { live, fresh }: CardLook = {}): void {
  const card = game.cards[p]
  const possible = p === game.cur ? game.possible() : null
  const line = (cat: string) => {
    const { used, score } = card[cat]
    const offer = used ? undefined : possible?.[cat]
    return html`<button type="button" class="yzline${used && " used"}${cat === fresh && " fresh"}"
      data-cat="${cat}"${off(!!live && !game.refusal(cat))}><span>${yzCat(cat)}</span><b
      class="${offer !== undefined && (offer ? "pos" : "zero")}">${score ?? offer ?? "-"}</b></button>`
  }
  const upper = game.upperTotal(p)
  const bonus = card.bonus.used
    ? sumHtml("bonus got", yzt("yz_bonus_ok"), card.bonus.score)
    : sumHtml("bonus", yzt("yz_need", { n: Math.max(0, yzBonusRule(game.variant).threshold - upper) }))
  box.classList.toggle("maxi", game.rules.maxi)
  box.classList.toggle("standard", !game.rules.maxi && !game.rules.american)
  redraw(box, [
    html`<div class="yzupper">${YZ_UPPER.map(line)}${sumHtml("sum", yzt("yz_upper"), upper)}${bonus}</div>`,
    html`<div class="yzlower">${yzLowerOf(game.variant).map(line)}${sumHtml("total", yzt("yz_total"), game.total(p))}</div>`,
  ])
}
