import { html, type Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { S } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { dash } from "../shell/texts.ts"
import { offerResult } from "../table/result.ts"
import { lvDieSvg } from "./art.ts"
import { LV_ROUNDS, LV_SEAT_COLOURS } from "./box.ts"
import { LV_NEUTRAL } from "./casino.ts"
import { lvPlayersHtml, lvTableHtml, lvView, rollHtml } from "./draw.ts"
import { LV, type LvAction, type LvActionBox, mayPlace, personAsked } from "./state.ts"
import { lvLogText, lvt } from "./texts.ts"

const LOG_LINES = 5

export function lvCardsSection(cards: LvActionBox["cards"] = []): Markup {
  const playable = cards.map(
    ({ card, action }, i) =>
      action &&
      html`<button type="button" class="mbtn lvbtn cardbtn" data-card="${i}"><b>${lvt(`card_${card}`)}</b>${dash()}${lvt(`does_${card}`)}</button>`,
  )
  return playable.some(Boolean)
    ? html`<div class="lvcardshead">${lvt("action_cards")}</div><div class="lvcards">${playable}</div>`
    : html``
}

const lvWaitingCards = (cards: LvActionBox["cards"] = []): Markup =>
  html`${cards.map(({ card, action }) => !action && html`<div class="lvcardq"><b>${lvt(`card_${card}`)}</b>  (${lvt(`when_${card}`)})</div>`)}`

/** A bouncer's choice shows its die, since the casinos tell owners by colour alone. */
function bouncedDie(action: LvAction): Markup | false {
  if (!Array.isArray(action) || action[0] !== "doBounce") return false
  const [, , owner, kind] = action
  return lvDieSvg(LV.g!.bouncing!.idx + 1, owner === LV_NEUTRAL ? owner : LV_SEAT_COLOURS[owner], kind)
}

/** A value for the slot machine: its die and how many, so that all values stand in one row. */
function slotButton(text: string, value: number, i: number): Markup {
  const dice = LV.g!.rollDice(value)
  const [, kind] = dice[0]
  const colour = kind === "w" ? LV_NEUTRAL : LV_SEAT_COLOURS[LV.g!.cur]
  return html`<button type="button" class="mbtn lvbtn warnbtn" data-item="${i}" aria-label="${text}">${lvDieSvg(value, colour, kind)}${dice.length > 1 && html`×${dice.length}`}</button>`
}

function boxHtml({ title, hint, note, items, cards }: LvActionBox): Markup {
  const slot: Markup[] = []
  const others: Markup[] = []
  for (const [i, [text, action, style]] of items.entries())
    if (Array.isArray(action) && action[0] === "doPlace") slot.push(slotButton(text, action[2], i))
    else
      others.push(
        html`<button type="button" class="mbtn lvbtn ${style}" data-item="${i}">${bouncedDie(action)}${text}</button>`,
      )
  return html`<div class="lvtitle">${title}</div>${hint && html`<div class="tknote lvhint">${hint}</div>`}${note && html`<div class="tknote warn">${note}</div>`}<div
    class="lvbtns">${others}</div>${lvCardsSection(cards)}${slot.length > 0 && html`<div class="lvslots"><span class="lvslot">777</span>${slot}</div>`}${lvWaitingCards(cards)}`
}

let boxOnShow: LvActionBox | null = null

export function lvRefresh(): void {
  const { g, sub } = LV
  if (!g) return
  const view = lvView(g)
  const asked = personAsked()
  const placing = mayPlace()
  const live = placing ? g.placeValues() : []
  const round =
    lvt("round_of", g.roundNo, LV_ROUNDS) + (g.isLastRound && !g.finished ? ` · ${lvt("last_round")}` : "")
  redraw($("lvStatus"), html`<span>${round}</span>   ·   <span>${lvt("in_the_pile", view.pile)}</span>`)
  writeText($("lvTurn"), LV.msg || lvt(g.phase === "payout" ? "phase_payout" : "phase_place"))
  redraw($("lvTable"), lvTableHtml(view, { live, slotLive: placing && g.slotValues().length > 0 }))
  redraw($("lvPlayers"), lvPlayersHtml(view, { all: g.finished }))
  // the slot machine's buttons and the action cards share the pane with the roll
  $("lvgame").classList.toggle("roomy", !view.actionsOn && !view.casinos.some(({ slot }) => slot))
  $("lvgame").classList.toggle("aside", !!asked && asked.what !== "place")
  redraw($("lvTray"), g.turn ? rollHtml(view, { live, fake: LV.rolling }) : html``)
  redraw(
    $("lvAction"),
    sub ? boxHtml(sub) : html`<div class="lvtitle dim">${!asked && !g.finished && LV.msg}</div>`,
  )
  offerResult("lvResult", g.finished)
  show("lvLog", S.lv.log)
  writeText(
    $("lvLog"),
    g.log
      .slice(-LOG_LINES)
      .reverse()
      .map(entry => lvLogText(g, entry))
      .join("\n"),
  )
  if (sub !== boxOnShow) $("lvBottom").scrollTop = 0
  boxOnShow = sub
}
