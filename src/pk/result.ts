import { append, html, type Markup } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { winnerHtml } from "../table/result.ts"
import { pkDlg } from "./dialog.ts"
import { cardRow, seatCards } from "./draw.ts"
import type { Game } from "./engine/game.ts"
import type { Player } from "./engine/player.ts"
import { gained } from "./engine/pots.ts"
import type { Result } from "./engine/records.ts"
import { money, pkBadugiText, pkHandText, pkLowText, pkt, pkVText, signed } from "./texts.ts"

const INDENT = "    "

function potLines(g: Game, { uncontested, pots, rolled }: Result): string[] {
  const [winner] = g.live()
  if (uncontested && winner) return [pkt("res_uncontested", { p: winner.name, amt: pots[0].amount })]
  const lines = pots.flatMap(({ amount, awards }, n) => [
    pkt(n ? "res_pot_side" : "res_pot_main", { n, amt: amount }),
    ...awards.map(
      ([seat, amt, tag]) => INDENT + pkt("res_award", { p: g.names[seat], amt, tag: pkt(`tag_${tag}`) }),
    ),
  ])
  return rolled ? [...lines, pkt("res_rolled", { amt: rolled })] : lines
}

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

const linesHtml = (lines: readonly string[]) =>
  html`<div class="pklines">${lines.map(line => html`<div class="${line.startsWith(INDENT) && "under"}">${line}</div>`)}</div>`

/** The last one with chips has won the match; without people the computers don't play it out. */
function matchLine(g: Game): Markup | false {
  if (!g.isOver()) return false
  const left = g.players.filter(({ chips }) => chips > 0)
  if (left.length === 1) return winnerHtml(pkt("res_match", { p: left[0].name }))
  return html`<h2 class="pkended">${pkt("res_ended")}</h2>`
}

/** `nextHand` is offered unless the match is over. */
export function showResultOf(g: Game, nextHand: () => void): void {
  pkDlg(
    pkt("res_title", { n: g.hand_no }),
    body => {
      append(body, html`${matchLine(g)}`)
      pkHandsBlock(g, body)
      append(body, html`<div class="result" data-result>${linesHtml(pkResultLines(g))}</div>`)
    },
    g.isOver()
      ? [[pkt("btn_close"), "start"]]
      : [[pkt("btn_next_hand"), "start", nextHand], [pkt("btn_close")]],
    true,
  )
  // how the match ended stands on top
  if (!g.isOver()) $("pkDlgBody").querySelector(".won")?.scrollIntoView({ block: "nearest" })
}

export function showChips(g: Game): void {
  const rows = g.standings().map(
    (seat, i) =>
      html`<div class="standing"><b class="who">${i + 1}. ${g.names[seat]}</b>
        <span><b class="figure">${money(g.players[seat].chips)}</b> (${signed(g.net(seat))})</span></div>`,
  )
  pkDlg(pkt("lbl_scores"), html`${rows}`, [[pkt("btn_close")]])
}
