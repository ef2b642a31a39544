import robot from "drawing:robot"
import { html, type Markup, ownMarkup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { S } from "../shell/settings.ts"
import { withSigns, writeText } from "../shell/signs.ts"
import { rkCardHtml } from "./draw.ts"
import type { RkGame } from "./game.ts"
import { type Rack, rkCountingRun, rkIsFullyAscending } from "./rack.ts"
import { RK, rkDrawingGame, rkPersonsGame, rkSolo } from "./state.ts"
import { RK_CARD_POINTS, rkRunPays } from "./table.ts"
import { rkLogText, rkTotals, rkt } from "./texts.ts"

const LOG_LINES = 4
const NOTHING = html``

const button = (act: string, style: string, label: string) =>
  html`<button type="button" class="${style}" data-act="${act}">${label}</button>`

function turnText(g: RkGame): string {
  if (g.roundWinner !== null) return rkt("round_over_title", { name: g.names[g.roundWinner] })
  return rkt(RK.thinking ? "ai_thinking" : "rk_turn_of", { name: g.names[g.current] })
}

function statusHtml(g: RkGame): Markup {
  const round = rkt(g.markers ? "round_of_fmt" : "rk_round", { r: g.roundNo, total: g.markerRounds })
  return html`<b>${round}</b> · ${rkTotals(g).map(total => html`<span>${total}</span> `)}`
}

function logHtml(g: RkGame): Markup {
  const lines = g.aiLog.slice(-LOG_LINES).map(move => html`<div>${withSigns(rkLogText(move))}</div>`)
  return html`<b>${rkt("log_title")}</b>${lines.length ? lines : html` <i>${rkt("log_empty")}</i>`}`
}

function pilesHtml(g: RkGame): Markup {
  const top = g.discardPile.at(-1)
  const pile = (act: string, usable: boolean, card: Markup) => {
    const live = usable && !!rkDrawingGame()
    return html`<button type="button" class="rkpile" data-act="${act}"${!live && html` disabled`}><b>${rkt(`rk_${act}`)}</b>${card}<small>${live && rkt(`rk_tap_${act}`)}</small></button>`
  }
  const face = top ? rkCardHtml(top, g.deckMax) : html`<span class="rkcard none">${rkt("rk_empty")}</span>`
  return html`${pile("draw", g.canDrawFromDraw(), html`<span class="rkcard rkback"><i>${g.drawPile.length}</i></span>`)}${pile("discard", !!top, face)}`
}

function handHtml(g: RkGame): Markup {
  const drawn = g.drawnFrom === "draw"
  const prompt = drawn ? "rk_pick_slot" : g.rackIsFull(g.current) ? "rk_pick_slot_must" : "rk_pick_empty"
  return html`${rkCardHtml(g.drawnCard, g.deckMax)}<p>${rkt(prompt, { card: g.drawnCard })}</p>${
    drawn && button("throw", "mbtn no", rkt("discard_button"))
  }`
}

function rackHtml(g: RkGame, rack: Rack, legal: readonly number[]): Markup {
  const counted = rkCountingRun(rack)
  const slots = rack.map(
    (
      card,
      slot,
    ) => html`<button type="button" class="rkslot" data-slot="${slot}"${!legal.includes(slot) && html` disabled`}
      aria-label="${rkt("rk_slot", { s: slot + 1, card: card ?? rkt("rk_empty") })}"><i>${slot + 1}</i> ${rkCardHtml(card, g.deckMax, slot < counted ? "counted" : "")}</button>`,
  )
  return html`<b class="rkend">${rkt("rk_low")}</b>${slots}<b class="rkend">${rkt("rk_high")}</b>`
}

function buttonsHtml(g: RkGame): Markup {
  if (!rkPersonsGame() || g.drawnCard !== null) return NOTHING
  if (g.canGoRacko(g.current))
    return html`${rkRunPays(g, g.racks[g.current]) && html`<p class="tknote">${rkt("racko_available_hint")}</p>`}${button("out", "bigbtn start", rkt("racko_button"))}${
      g.actedThisTurn && button("end", "mbtn", rkt("end_turn_button"))
    }`
  return rkIsFullyAscending(g.racks[g.current])
    ? html`<p class="tknote warn">${rkt("racko_disabled_2p")}</p>`
    : NOTHING
}

function coverHtml(g: RkGame): Markup {
  const name = g.names[RK.coverSeat]
  if (RK.cover === "ai") return html`${ownMarkup(robot)}<p>${rkt("rk_ai_turn", { name })}</p>`
  return html`<span class="rkcard rkback" aria-hidden="true">?</span><p>${rkt("rk_pass_to", { name })}</p>${button("show", "bigbtn start", rkt("rk_show", { name }))}`
}

export function rkRender(): void {
  const { g, cover } = RK
  if (!g) return
  // a lone person sits in the first seat
  const rack = g.racks[rkSolo(g) ? 0 : g.current]
  const holding = !!rkPersonsGame() && g.drawnCard !== null
  const n = rkCountingRun(rack)
  writeText($("rkTurn"), cover ? "" : turnText(g))
  redraw($("rkStatus"), statusHtml(g))
  show("rkCover", !!cover)
  redraw($("rkCover"), cover ? coverHtml(g) : NOTHING)
  // under the cover no rack is even in the page
  show("rkBody", !cover)
  redraw($("rkRack"), cover ? NOTHING : rackHtml(g, rack, holding ? g.legalSlots(g.current) : []))
  // markers are paid for the run alone
  $("rkScoreNow").textContent = cover || g.markers ? "" : rkt("rk_score_now", { n, pts: RK_CARD_POINTS * n })
  redraw($("rkPiles"), pilesHtml(g))
  show("rkHand", holding)
  redraw($("rkHand"), holding ? handHtml(g) : NOTHING)
  redraw($("rkBtns"), buttonsHtml(g))
  show("rkLog", S.rk.log && g.humanCount() < g.n)
  redraw($("rkLog"), logHtml(g))
}
