import { append, html, type Markup } from "../kit/markup.ts"
import { back } from "../shell/screens.ts"
import { standingsHtml, winnerHtml } from "../table/result.ts"
import { statHeading } from "../table/stats.ts"
import { pkDlg } from "./dialog.ts"
import { cardRow, seatCards } from "./draw.ts"
import type { Game } from "./engine/game.ts"
import type { Player } from "./engine/player.ts"
import { gained, unmatched, wonPots } from "./engine/pots.ts"
import type { Award, Result } from "./engine/records.ts"
import { money, pkBadugiText, pkHandText, pkLowText, pkt, pkVText, signed } from "./texts.ts"

const INDENT = "    "

// The dialog writes amounts as the table does, the plain lines write them as the log does.
type Figure = (amount: number) => string

const potText = (amount: number, n: number, figure: Figure) =>
  pkt(n ? "res_pot_side" : "res_pot_main", { n, amt: figure(amount) })

/** In a lowball game the best hand is the lowest; in Badugi, more cards beat lower ones. */
function tagText({ v }: Game, tag: string): string {
  if (tag !== "high" || !v.low) return pkt(`tag_${tag}`)
  return pkt(v.rule === "badugi" ? "tag_badugi" : "tag_low")
}

const awardText = (g: Game, [seat, amount, tag]: Award, figure: Figure) =>
  pkt("res_award", { p: g.names[seat], amt: figure(amount), tag: tagText(g, tag) })

const uncontestedText = (g: Game, { pots }: Result, figure: Figure) =>
  pkt("res_uncontested", { p: g.live()[0].name, amt: figure(pots[0].amount) })

function potLines(g: Game, result: Result): string[] {
  if (result.uncontested) return [uncontestedText(g, result, String)]
  const lines = wonPots(g).flatMap(({ amount, awards }, n) => [
    potText(amount, n, String),
    ...awards.map(award => INDENT + awardText(g, award, String)),
  ])
  return result.rolled ? [...lines, pkt("res_rolled", { amt: result.rolled })] : lines
}

/** The result in plain lines, for the replay's caption. */
export function pkResultLines(g: Game): string[] {
  const chipLine = (seat: number) =>
    INDENT +
    pkt("res_chip_line", { p: g.names[seat], chips: g.players[seat].chips, net: signed(g.net(seat)) })
  return [...potLines(g, g.result!), "", pkt("res_chips"), ...g.standings().map(chipLine)]
}

/** Every hand of a seat that plays for a part of the pot. */
function handTexts(g: Game, seat: number): string[] {
  const { hi, low, two, five, badu } = g.result!.shows[seat]
  const other = g.sd_kind === "dramaha" ? pkHandText(five) : pkBadugiText(badu)
  return [pkVText(g, hi), pkLowText(low), pkHandText(two), other].filter(Boolean)
}

function contender(g: Game, player: Player): Markup {
  const won = gained(g, player.idx)
  const hands = handTexts(g, player.idx).map((text, i) => html`${i > 0 && "  ·  "}<span>${text}</span>`)
  return html`<div class="pkshown${won > 0 && " won"}">
    <div class="nthead"><b>${player.name}${won > 0 && `  +${money(won)}`}</b><span>${hands}</span></div>
    ${seatCards(player, true)}
  </div>`
}

export function pkHandsBlock(g: Game, body: HTMLElement): void {
  const contenders = g.result?.uncontested === false ? g.live() : []
  append(
    body,
    html`${g.board.length > 0 && cardRow(g.board, "md")}${contenders.map(player => contender(g, player))}`,
  )
}

/** Who won the hand. */
function winnerText(g: Game, result: Result): string {
  if (result.uncontested) return uncontestedText(g, result, money)
  const wins = g.players.map(({ idx, name }) => [name, gained(g, idx)] as const).filter(([, won]) => won > 0)
  return wins.map(([p, won]) => pkt("res_wins", { p, amt: money(won) })).join("\n")
}

/** The last one with chips has won the match; without people the computers don't play it out. */
function headHtml(g: Game): Markup {
  const text = winnerText(g, g.result!)
  if (!g.isOver()) return text ? winnerHtml(text) : html``
  const left = g.players.filter(({ chips }) => chips > 0)
  const ended =
    left.length === 1
      ? winnerHtml(pkt("res_match", { p: left[0].name }))
      : html`<h2 class="pkended">${pkt("res_ended")}</h2>`
  return html`${ended}<p class="tknote mid">${text}</p>`
}

/** How the chips were shared, when one seat didn't simply take them all. */
function potsHtml(g: Game, result: Result): Markup {
  const pots = wonPots(g)
  const shared = !result.uncontested && pots.flatMap(({ awards }) => awards).length > 1
  const rows = pots.map(({ amount, awards }, n) => ({
    name: potText(amount, n, money),
    figure: "",
    details: awards.map(award => awardText(g, award, money)),
  }))
  const back = unmatched(g)
  const notes = [
    back && pkt("e_back", { p: g.names[back.p], amt: money(back.amt) }),
    !!result.rolled && pkt("res_rolled", { amt: money(result.rolled) }),
  ]
  return html`${shared && standingsHtml(rows)}${notes.map(text => text && html`<p class="tknote mid">${text}</p>`)}`
}

const chipRows = (g: Game): Markup =>
  html`${g.standings().map(
    (seat, i) =>
      html`<div class="standing"><b class="who">${i + 1}. ${g.names[seat]}</b>
        <span><b class="figure">${money(g.players[seat].chips)}</b> (${signed(g.net(seat))})</span></div>`,
  )}`

/** After the last hand, the first page begins a new match. */
export function showResultOf(g: Game, nextHand: () => void): void {
  pkDlg(
    pkt("res_title", { n: g.hand_no }),
    body => {
      append(body, html`<div class="result" data-result>${headHtml(g)}</div>`)
      pkHandsBlock(g, body)
      append(body, html`${potsHtml(g, g.result!)}${statHeading(pkt("lbl_scores"))}${chipRows(g)}`)
    },
    g.isOver()
      ? [[pkt("ng_title"), "start", back], [pkt("btn_close")]]
      : [[pkt("btn_next_hand"), "start", nextHand], [pkt("btn_close")]],
    true,
  )
}

export function showChips(g: Game): void {
  pkDlg(pkt("lbl_scores"), chipRows(g), [[pkt("btn_close")]])
}
