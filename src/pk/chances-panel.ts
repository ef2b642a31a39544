import { html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { sortBy } from "../kit/tuples.ts"
import { S } from "../shell/settings.ts"
import { potGrowth, potOdds } from "./ai/bets.ts"
import { outsToCome } from "./ai/outs.ts"
import { describeOpponent, percent } from "./ai/reads.ts"
import { card_rank, card_suit } from "./card.ts"
import type { Game } from "./engine/game.ts"
import { hutchison } from "./hands/special.ts"
import { classOrder } from "./hands/value.ts"
import { PKUI, pkChancesKey, pkViewer } from "./state.ts"
import { money, pkCardTxt, pkClsName, pkt } from "./texts.ts"

const MOST_CLASSES = 6
const MOST_OUTS = 12

const heading = (key: string) => html`<h2>${pkt(key)}</h2>`
const line = (text: string, mark = "") => html`<p class="${mark}">${text}</p>`
const judged = (text: string, good: boolean) => line(text, good ? "good" : "warn")

const bestFirst = (byClass: Record<number, unknown>) =>
  sortBy(Object.keys(byClass).map(Number), classOrder, true)

function classLines(g: Game, classes: Record<number, number>): Markup[] {
  let sum = 0
  return bestFirst(classes)
    .flatMap(reached => {
      sum += classes[reached]
      if (sum < 0.01) return []
      return html`<p class="pkclass"><b>${String(Math.min(100, percent(sum))).padStart(3)}%</b>  ${pkClsName(g, reached)}</p>`
    })
    .slice(0, MOST_CLASSES)
}

function oddsLine(g: Game, viewer: number, equity: number): Markup | null {
  const { req } = g
  if (req?.kind !== "bet" || req.p !== viewer || req.to_call === 0) return null
  const growth = potGrowth(g, req)
  const need = potOdds(req, growth)
  const text = pkt(growth > 0 ? "ch_odds_all" : "ch_odds", {
    tc: money(req.to_call),
    win: money(req.pot + req.to_call + growth),
    need: percent(need),
  })
  return judged(text, equity >= need)
}

function winChances(g: Game, viewer: number): Markup {
  const { main, rand, done } = PKUI.chances ?? {}
  const [w, s, e] = [main?.win, main?.split, main?.equity].map(share => percent(share ?? 0))
  const head = html`<div class="pkbarhead">${heading("ch_head")}
    <div class="pkbar"><i style="width:${w}%"></i><i style="width:${s}%"></i></div><b>${main && `${e}%`}</b></div>`
  if (!main) return html`${head}${line(pkt("ch_computing"), "dim")}`
  const classes = classLines(g, main.classes)
  // what a call needs stands beside the share in the head, which a small phone always shows
  return html`${head}${oddsLine(g, viewer, main.equity)}${line(pkt("ch_win", { w, s, e }), "strong")}${
    !!rand?.n && line(pkt("ch_vs_random", { e: percent(rand.equity) }))
  }${!done && line(pkt("ch_computing"), "dim")}${
    classes.length > 0 && [line(pkt("ch_classes"), "dim"), classes]
  }`
}

function hutchisonLine(g: Game, viewer: number): Markup | null {
  const { hole } = g.players[viewer]
  if (!g.hilo || g.v.rule !== "exact2" || hole.length !== 4 || g.board.length) return null
  const [, p] = hutchison(hole)
  return p === null ? judged(pkt("hu_line_high"), true) : judged(pkt("hu_line", { p }), p >= 20)
}

function usefulCards(g: Game): Markup[] | false {
  if (!PKUI.outs) return outsToCome(g) && [heading("out_head"), line(pkt("out_none"), "dim")]
  const { by_class, unseen } = PKUI.outs
  const n = Object.values(by_class).flat().length
  const lines = bestFirst(by_class).map(reached => {
    const cards = sortBy(by_class[reached], card => [-card_rank(card), card_suit(card)])
    const listed = pkCardTxt(cards.slice(0, MOST_OUTS)) + (cards.length > MOST_OUTS ? " ..." : "")
    return html`<p><b>${pkClsName(g, reached)}</b> (${cards.length}): ${listed}</p>`
  })
  return [
    heading("out_head"),
    line(pkt("out_next", { n, u: unseen, p: percent(n / Math.max(1, unseen)) })),
    ...lines,
  ]
}

function reads(g: Game, viewer: number): Markup[] {
  const others = g.live().filter(({ idx }) => idx !== viewer)
  const lines = others.map(({ idx, name }) => {
    const [v, a, f] = describeOpponent(g, idx)
    return line(pkt("rd_line", { p: name, v, a, f }))
  })
  return [heading("rd_head"), ...lines]
}

export function pkRenderChances(): void {
  const g = PKUI.g!
  const viewer = pkViewer()!
  const { show_win, show_outs, show_reads } = S.pk
  redraw(
    $("pkChances"),
    html`${
      pkChancesKey() !== null && [
        show_win && winChances(g, viewer),
        hutchisonLine(g, viewer),
        show_outs && usefulCards(g),
        show_reads && reads(g, viewer),
      ]
    }`,
  )
}
