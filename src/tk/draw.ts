import { html, type Markup } from "../kit/markup.ts"
import { TK_OPS, TK_SIDES, type TkHole, type TkHoles, type TkSide, tkCheckSide } from "./rules.ts"
import { tkHoleName, tkSideName, tkt } from "./texts.ts"

export interface TkMarks {
  sel?: TkHole | null
  /** Typed digits, shown in the selected hole. */
  buf?: string
  flash?: TkHole | null
  fresh?: TkHole | null
}

function sideHtml(side: TkSide, holes: TkHoles, { sel, buf, flash, fresh }: TkMarks): Markup {
  const { ok, complete } = tkCheckSide(side, holes[side])
  const row = holes[side].map((die, i) => {
    const is = (hole?: TkHole | null) => hole?.side === side && hole.idx === i
    return html`<button type="button" data-side="${side}" data-i="${i}"
      class="tkhole${die !== null && " full"}${is(sel) && " act"}${is(fresh) && " fresh"}${is(flash) && " err"}"
      aria-label="${tkSideName(side)}, ${tkHoleName(i)}${die !== null && `: ${die}`}">${is(sel) && buf ? `${buf}…` : die}</button>${
        TK_OPS[side][i] && html`<b>${TK_OPS[side][i]}</b>`
      }`
  })
  return html`<div class="tkeq tk${side}${ok ? " ok" : complete && " bad"}"><small>${tkSideName(side)}</small><div>${row}</div></div>`
}

const dieHtml = (value: number) =>
  html`<button type="button" class="tkdie${(value === 6 || value === 9) && " u"}" data-v="${value}">${value}</button>`

/** The four equations and the pool, for the game, the replay and the Hall of Fame. */
export const tkBoardHtml = (holes: TkHoles, pool: readonly number[], marks: TkMarks = {}): Markup =>
  html`<div class="tktray"><div class="tksides">${TK_SIDES.map(side => sideHtml(side, holes, marks))}</div>
    <div class="tkpool"><small>${tkt("tk_pool")}${pool.length > 0 && ` · ${pool.length}`}</small>
    <div>${pool.length ? pool.map(dieHtml) : html`<b>${tkt("tk_pool_empty")}</b>`}</div></div></div>`
