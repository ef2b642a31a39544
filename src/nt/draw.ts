import { html, type Markup } from "../kit/markup.ts"
import { withSigns } from "../shell/signs.ts"
import { NT_PURSE, ntColor } from "./art.ts"
import { type NtGame, ntCardRuns, ntCardScore, ntTotal } from "./rules.ts"
import { ntt } from "./texts.ts"

const MOST_COINS = 24
const STACK = 8

/** The picture of a table, for the game and for its replay. */
export const ntStateOf = (g: NtGame) => ({
  players: g.players.map(player => ({
    name: player.name,
    isAi: player.isAi,
    cards: [...player.cards],
    tokens: player.tokens,
    total: ntTotal(player),
  })),
  active: g.activeCard!,
  pile: g.activeTokens,
  turn: g.turnIndex,
  over: g.roundOver,
  mode: g.scoringMode,
})

export type NtState = ReturnType<typeof ntStateOf>

export function ntRunsHtml(cards: Iterable<number>, mode: NtState["mode"]): Markup {
  const runs = ntCardRuns(cards).map(
    run =>
      html`<span class="ntrun">${run.map((value, i) => html`<span class="ntcard${i > 0 && mode !== "simple" && " free"}" style="--band:${ntColor(value)}">${value}</span>`)}</span>`,
  )
  return html`<span class="ntruns">${runs.length ? runs : html`<span class="ntnone">–</span>`}</span>`
}

const stacksHtml = (tokens: number): Markup[] =>
  Array.from(
    { length: Math.ceil(tokens / STACK) },
    (_, i) => html`<i style="--n:${Math.min(STACK, tokens - i * STACK)}"></i>`,
  )

interface BoardOptions {
  /** Stands below the tokens on the card. */
  extra?: string
  /** The computers' tokens are shown too. */
  all?: boolean
  marked?: number | null
}

export function ntBoardHtml(
  { players, active, pile, turn, over, mode }: NtState,
  { extra, all, marked }: BoardOptions = {},
): Markup {
  const coins = Array(pile > MOST_COINS ? 3 : pile).fill(html`<i></i>`)
  const boxes = players.map(({ name, isAi, cards, tokens, total }, seat) => {
    const moves = seat === turn && !over
    const secret = isAi && !all
    const figures = [
      [ntt("cards_sum"), ntCardScore(cards, mode)],
      [ntt("total_so_far"), total],
      [ntt("nt_tokens"), secret ? ntt("hidden") : tokens],
    ].map(
      ([label, figure], i) =>
        html`${i > 0 && " · "}${label} ${typeof figure === "number" ? html`<b class="named">${figure}</b>` : figure}`,
    )
    return html`<div class="ntseat${moves && " turn"}${seat === marked && " marked"}" style="--cards:${cards.length}"><div class="nthead"><b>${moves && withSigns("▶ ")}${name}</b><span>${figures}</span></div>${ntRunsHtml(cards, mode)}<span
      class="ntstacks">${secret ? NT_PURSE : stacksHtml(tokens)}</span></div>`
  })
  return html`<div class="ntcentre"><div class="ntcard ntopen${over && " free"}" style="--band:${ntColor(active)}">${active}</div><div class="ntpile"><div>${ntt("tokens_on_card")}: <b>${pile}</b></div><div
    class="ntcoins${coins.length > 6 && " more"}${coins.length > 12 && " most"}" role="img" aria-label="${pile}">${coins}${pile > MOST_COINS && "…"}</div><div class="ntnet">${extra}</div></div></div><div class="ntseats scrolls" tabindex="0" style="--seats:${players.length}">${boxes}</div>`
}

/** Brings that seat's box to the top of its list, below the 28 pixels in which the list fades. */
export function scrollToSeat(board: HTMLElement, seat: number): void {
  const list = board.querySelector(".ntseats")!
  list.scrollTop = Math.max(0, (list.children[seat] as HTMLElement).offsetTop - 28)
}
