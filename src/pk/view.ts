import { range } from "../kit/lists.ts"
import { html, type Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { isRoomy, isWideScreen } from "../shell/device.ts"
import { S } from "../shell/settings.ts"
import { withSigns, writeText } from "../shell/signs.ts"
import type { PkCard } from "./card.ts"
import type { CardOptions } from "./card-face.ts"
import { pkRenderChances } from "./chances-panel.ts"
import { pkRenderControls } from "./controls.ts"
import { cardRow, nameHtml, potHtml, rowsOf, seatCards } from "./draw.ts"
import type { Game } from "./engine/game.ts"
import type { Player } from "./engine/player.ts"
import { gained } from "./engine/pots.ts"
import type { SelectRequest } from "./engine/records.ts"
import { evaluate } from "./hands/high.ts"
import { PKUI, pkActor, pkMulti, pkRefSeat, pkSelectable, pkViewer } from "./state.ts"
import { money, pkt, pkVariantName, pkVText } from "./texts.ts"

const FEED_LINES = 40

const shownDown = (g: Game, player: Player) => g.result?.uncontested === false && !player.folded

/** The check that closes a round after the seat's own raise was no decision of its own. */
function lastAction({ hist }: Player): string {
  const [before, last] = [hist.at(-2), hist.at(-1)]
  if (!last) return ""
  return pkt(`act_${last[1] === "check" && before?.[0] === last[0] ? before[1] : last[1]}`)
}

function statusOf(g: Game, player: Player): Markup | string {
  const won = gained(g, player.idx)
  const key = player.out ? "st_out" : player.folded ? "st_folded" : player.allin ? "st_allin" : ""
  const state = key && pkt(key)
  if (!shownDown(g, player)) return state || lastAction(player)
  const hand = player.piles ? state : pkVText(g, g.result!.shows[player.idx].hi)
  const parts = hand.split(/(?=[,:] )/)
  return html`${won > 0 && `+${money(won)}  `}<span class="pkhand">${parts.map(part => html`<span>${part}</span>`)}</span>`
}

/** As many of the other seats in a row as leave their cards readable. */
function seatColumns(g: Game): number {
  const seats = g.n - 1
  const piles = g.sd_kind === "fast10"
  if (seats > 6 || (seats === 4 && !piles && isWideScreen())) return 4
  return Math.min(seats, seats === 4 || piles ? 2 : 3)
}

/** Open cards are covered by nothing: there a bet speaks for itself, and a check is a mark beside the chips. */
function openLine(g: Game, player: Player, chips: Markup, status: Markup): Markup {
  if (g.phase === "play" && player.bet > 0) return chips
  if (player.folded || player.allin) return status
  const [round, action] = player.hist.at(-1) ?? []
  const checked = round === g.round_no && action === "check"
  return html`${chips}${checked && html`<span role="img" aria-label="${pkt("act_check")}">${withSigns("✓")}</span>`}`
}

export function pkSeatEl(seat: number, actor: number | null): Markup {
  const g = PKUI.g!
  const player = g.players[seat]
  const inFront = g.phase === "play" && player.bet > 0 && html`<b class="pkbet">● ${money(player.bet)}</b>`
  const chips = html`<span class="pkchips">${money(player.chips)}</span>`
  // four in a row on a phone: the name needs its whole line, so the status lies on the cards' lower edge
  const tight = seatColumns(g) === 4 && !isRoomy()
  const open = tight && player.up.length > 0 && !shownDown(g, player)
  // there, a bet takes the place of "called" or "raised"
  const onCards = tight && !open && !player.folded && !player.allin && inFront
  const status = html`<span class="pkstate">${onCards || statusOf(g, player)}</span>`
  const marks = [
    seat === actor && "acting",
    player.folded && "folded",
    gained(g, seat) > 0 && "won",
    shownDown(g, player) && "shown",
    tight && "tight",
    open && "open",
  ]
  return html`<div class="pkseat ${marks.filter(Boolean).join(" ")}">
    <div class="pkhead">${nameHtml(g, player)}${!tight && chips}</div>
    ${seatCards(player, shownDown(g, player))}
    <div class="pkhead">${open ? openLine(g, player, chips, status) : html`${tight && chips}${status}`}${!onCards && inFront}</div>
  </div>`
}

/** How a card looks that may be part of the pending selection. */
function pickLook(card: PkCard, zone: SelectRequest["zone"]): CardOptions {
  const req = pkSelectable()
  if (req?.zone !== zone) return {}
  // what lies in the high pile is gone for the low one
  if (!req.cards.includes(card)) return { dim: req.ordered }
  const place = PKUI.sel.indexOf(card) + 1
  return { sel: place > 0, tag: req.ordered ? place : 0, cls: "pick", data: { c: card, zone } }
}

function tableHtml(g: Game): Markup {
  const { req } = g
  const onlyMine = req?.kind === "choice" && req.p === pkViewer() && req.card !== null ? [req.card] : []
  const offer = g.offer.length ? g.offer : onlyMine
  return html`${potHtml(g)}${g.board.length > 0 && cardRow(g.board, "md", card => pickLook(card, "board"))}${
    offer.length > 0 &&
    html`<div class="pkoffer"><small>${pkt("lbl_offer")}</small>${cardRow(offer, "md", card => pickLook(card, "offer"))}</div>`
  }`
}

function ownValue(g: Game, player: Player): string {
  if (g.phase !== "play" || player.folded || player.piles || !player.ownCards().length) return ""
  return pkVText(g, player.split ? evaluate(player.split[0]) : g.value(player))
}

export function pkRenderMe(seat: number): void {
  const g = PKUI.g!
  const player = g.players[seat]
  const playing = g.phase === "play"
  const mine = pkViewer() === seat
  const shown = player.shownCards()
  const look = (card: PkCard): CardOptions => {
    const secret = !shown.includes(card)
    if (secret && !mine && !shownDown(g, player)) return { back: true }
    const picking = pickLook(card, "hand")
    return { ...picking, cls: [secret && playing && "secret", picking.cls].filter(Boolean).join(" ") }
  }
  const rows = rowsOf(player).map(
    (row, i) =>
      html`<div class="pkrow">${cardRow(row, "lg", look)}${player.piles && html`<small>${pkt(i ? "tag_low" : "tag_high")}</small>`}</div>`,
  )
  const hiddenNote = playing && pkMulti() && !player.ai ? pkt("hand_hidden") : ""
  const note = player.folded || !playing ? statusOf(g, player) : mine ? ownValue(g, player) : hiddenNote
  $("pkMe").classList.toggle("acting", pkActor() === seat)
  $("pkMe").classList.toggle("folded", player.folded)
  const cards = player.ownCards().length
  const long = !!player.piles || cards > 7
  $("pkMe").classList.toggle("long", long)
  $("pkMe").classList.toggle("broad", !long && cards > 4)
  redraw(
    $("pkMe"),
    html`<div class="pkhead">${nameHtml(g, player)}${
      playing && player.bet > 0 && html`<b class="pkbet">${pkt("lbl_in_front", { n: money(player.bet) })}</b>`
    }<span>${pkt("lbl_stack", { n: money(player.chips) })}</span></div>
    <div class="pkrows">${rows}</div>
    <div class="pkvalue">${note}</div>`,
  )
}

export function pkRenderFeed(): void {
  const on = S.pk.show_feed
  show("pkFeedBox", on)
  $("pkFeedBtn").classList.toggle("off", !on)
  $("pkFeedBtn").setAttribute("aria-pressed", String(on))
  if (!on) return
  writeText($("pkFeed"), PKUI.feed.slice(-FEED_LINES).join("\n"))
  $("pkFeedBox").scrollTop = $("pkFeedBox").scrollHeight
}

function infoLine(g: Game, actor: number | null): Markup {
  const { structure, unit, ante } = g.cfg
  const s = pkt(`struct_${structure === "limit" || structure === "pot" ? structure : "nolimit"}`)
  const stakes = pkt(`lbl_stakes_${g.v.start}`, { s, u: unit, a: ante, sb: Math.floor(unit / 2) })
  const line = [pkVariantName(g.vid), stakes, ...(g.hilo ? [pkt("lbl_hilo")] : [])].join(" · ")
  return html`${withSigns(line)}${actor !== null && html`<span>  ·  ${pkt("lbl_turn", { p: g.names[actor] })}</span>`}`
}

/** A line too long for its place leaves out whose turn it is. */
function drawInfo(g: Game, actor: number | null): void {
  const info = $("pkInfo")
  redraw(info, infoLine(g, actor))
  info.classList.remove("full")
  info.classList.toggle("full", info.scrollHeight > info.clientHeight + 1)
}

export function pkRender(): void {
  const { g } = PKUI
  if (!g) return
  const bottom = pkRefSeat()
  const actor = pkActor()
  $("pkgame").classList.toggle("pkside", isWideScreen())
  $("pkgame").classList.toggle("few", g.n - 1 <= seatColumns(g))
  $("pkTurn").textContent = pkt("lbl_hand_no", { n: g.hand_no })
  $("pkSeats").style.setProperty("--columns", String(seatColumns(g)))
  redraw(
    $("pkSeats"),
    range(1, g.n).map(step => pkSeatEl((bottom + step) % g.n, actor)),
  )
  redraw($("pkTable"), tableHtml(g))
  pkRenderMe(bottom)
  pkRenderChances()
  pkRenderControls()
  pkRenderFeed()
  drawInfo(g, actor)
}
