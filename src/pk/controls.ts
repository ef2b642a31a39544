import { html, type Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { redraw } from "../kit/redraw.ts"
import { writeText } from "../shell/signs.ts"
import type { Game } from "./engine/game.ts"
import type { BetRequest, ChoiceRequest, SelectRequest } from "./engine/records.ts"
import { openRequest, PKUI, pkSelOk, raiseSize } from "./state.ts"
import { money, pkHas, pkt } from "./texts.ts"

// The status line and the buttons. A button names its deed in `data-do`, and `data-value` tells more.

export type Deed =
  | "continue"
  | "next"
  | "back"
  | "result"
  | "show"
  | "fold"
  | "call"
  | "raise"
  | "size"
  | "confirm"
  | "suggest"
  | "say"

type Controls = [status: string, buttons: (Markup | false)[]]

const SUGGESTED = ["arrange", "pass", "discard", "split"]

const button = (deed: Deed, label: string, style = "", value: string | number = "", enabled = true) =>
  html`<button type="button" class="mbtn ${style}" data-do="${deed}" data-value="${value}"${!enabled && html` disabled`}>${label}</button>`

export function pkRaiseLabel(req: BetRequest): string {
  const size = raiseSize(req)
  const key = size >= req.chips + req.bet ? "btn_raise_allin" : req.cur === 0 ? "btn_bet_to" : "btn_raise_to"
  return pkt(key, { amt: money(size) })
}

export function pkRaiseControls(req: BetRequest): void {
  const { min_to, max_to, cur, pot, to_call, chips, bet } = req
  const size = raiseSize(req)
  const quick = {
    btn_min: min_to,
    btn_half_pot: cur + Math.floor((pot + to_call) / 2),
    btn_pot: cur + pot + to_call,
    // the pot may be the limit
    ...(max_to === chips + bet && { btn_allin: max_to }),
  }
  redraw(
    $("pkRaise"),
    html`<label class="pkslider"><input type="range" min="${min_to}" max="${max_to}" step="1"
      aria-label="${pkRaiseLabel(req)}" /><b>${money(size)}</b></label>
    <div class="pkquick">${Object.entries(quick).map(([key, to]) => button("size", pkt(key), "", to))}</div>`,
  )
  $("pkRaise").querySelector("input")!.value = String(size)
}

function betControls(g: Game, req: BetRequest): Controls {
  const rid = `${g.hand_no}:${g.journal.length}`
  if (PKUI.rid !== rid) change(PKUI, { rid, raiseTo: req.min_to })
  const amt = money(req.to_call)
  const call = req.to_call === 0 ? "btn_check" : req.to_call >= req.chips ? "btn_call_allin" : "btn_call"
  return [
    pkt(req.to_call ? "st_bet_turn" : "st_bet_turn_free", {
      p: g.names[req.p],
      pot: money(req.pot),
      tc: amt,
    }),
    [
      !req.can_check && button("fold", pkt("btn_fold"), "no"),
      button("call", pkt(call, { amt }), "go"),
      req.can_raise && button("raise", pkRaiseLabel(req)),
    ],
  ]
}

function selectControls(
  g: Game,
  { p, op, prompt, n, min, max, price = 0, extra = [] }: SelectRequest,
): Controls {
  // without the chips for it, nobody is offered a card from the deck
  const asked = op === "take" && !extra.length ? "pr_pick" : prompt
  return [
    `${pkt(asked, { p: g.names[p], n, price })}  (${PKUI.sel.length}/${min === max ? max : `${min}-${max}`})`,
    [
      button("confirm", pkt("btn_confirm"), "go", "", pkSelOk()),
      ...extra.map(word => button("say", pkt(`btn_${word}`, { price }), "", word)),
      SUGGESTED.includes(op) && button("suggest", pkt("btn_auto")),
    ],
  ]
}

function choiceControls(g: Game, { p, op, mode, options, price }: ChoiceRequest): Controls {
  const status = `st_choice_${op}_${mode ?? "x"}`
  const label = (word: string) =>
    pkt(word === "new" && mode === "buy" ? "btn_new_buy" : `btn_${word}`, { price })
  return [
    pkt(pkHas(status) ? status : `st_choice_${op}`, { p: g.names[p], price }),
    options.map((word, i) => button("say", label(word), i === 0 ? "go" : "", word)),
  ]
}

function controls(g: Game): Controls {
  if (PKUI.waiting) return [pkt("st_ai_done"), [button("continue", pkt("btn_continue"), "go")]]
  const { req } = g
  if (!req) {
    const result = button("result", pkt("res_title", { n: g.hand_no }))
    if (g.isOver()) return [pkt("st_match_over"), [button("back", pkt("ng_title"), "go"), result]]
    return [pkt("st_hand_over"), [button("next", pkt("btn_next_hand"), "go"), result]]
  }
  const p = g.names[req.p]
  if (g.ais[req.p]) return [pkt("st_ai_thinks", { p }), []]
  if (!openRequest()) return [pkt("st_pass", { p }), [button("show", pkt("btn_show_hand", { p }), "go")]]
  if (req.kind === "bet") return betControls(g, req)
  return req.kind === "select" ? selectControls(g, req) : choiceControls(g, req)
}

export function pkRenderControls(): void {
  if (!PKUI.g) return
  const [status, buttons] = controls(PKUI.g)
  const req = openRequest()
  const sliding = req?.kind === "bet" && req.can_raise && req.max_to > req.min_to
  writeText($("pkStatus"), PKUI.flash || status)
  redraw($("pkBtns"), html`${buttons}`)
  show("pkRaise", PKUI.g.cfg.structure !== "limit")
  if (sliding) pkRaiseControls(req)
  else $("pkRaise").replaceChildren()
}
