import { sum } from "../kit/lists.ts"
import { html, type Markup } from "../kit/markup.ts"
import { S } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { fillOf, lvDieSvg } from "./art.ts"
import { LV_NEUTRAL, type LvDie, type LvOwner, lineUp, lvDieWeight, lvStackCopy } from "./casino.ts"
import { lvK, lvMoney, lvNoteValue } from "./money.ts"
import type { LvGame } from "./rules.ts"
import { lvCasinoName, lvPlayerName, lvt } from "./texts.ts"
import type { LvGroup } from "./turns.ts"

/** All that a picture of the table needs, as copies. */
export function lvView(game: LvGame) {
  const { players, phase, cur, whiteMoney, whiteEach, spareWhite, bonusOn, actionsOn } = game
  const gains: Partial<Record<LvOwner, number>> = {}
  const tiesWon = new Set<number>()
  const casinos = game.casinos.map((casino, idx) => {
    const { number, slot, notes, stack } = casino
    const [pay, tied] = game.preview(idx, tiesWon)
    for (const [owner, note] of pay) gains[owner] = (gains[owner] ?? 0) + lvNoteValue(note)
    return {
      idx,
      number,
      slot,
      notes: [...notes],
      stack: [...lvStackCopy(stack)],
      keys: [...casino.keys()],
      pay,
      tied,
    }
  })
  return {
    names: players.map(({ index }) => lvPlayerName(game, index)),
    colours: players.map(({ colour }) => colour),
    kinds: players.map(({ kind }) => kind),
    round: game.roundNo,
    phase,
    cur,
    who: cur,
    start: game.startPlayer,
    asking: game.pending()?.p ?? null,
    casinos,
    casinoNames: casinos.map(({ idx }) => lvCasinoName(game, idx)),
    roll: game.roll.map((die): LvDie => [...die]),
    tray: game.rollGroups(),
    pile: game.notesInPile(),
    gains,
    whiteMoney,
    whiteEach,
    spareWhite,
    bonusOn,
    actionsOn,
    players: players.map(player => ({
      money: player.total(),
      notes: player.money.length,
      own: player.ownInHand(),
      white: player.whiteLeft,
      bonusDie: player.bonusDie,
      bonusCards: [...player.bonusCards],
      cards: player.actionCards.length,
      winTie: player.winTieOn,
      early: player.early?.idx ?? null,
    })),
  }
}

export type LvView = ReturnType<typeof lvView>

export const noteText = (note: number): string => (note < 0 ? "" : "$") + lvK(note)

export const lvNoteHtml = (note: number): Markup =>
  html`<span class="lvnote${note < 0 && " rainbow"}">${noteText(note)}</span>`

function stackHtml(view: LvView, { stack, pay, tied }: LvView["casinos"][number], owner: LvOwner): Markup {
  const white = owner === LV_NEUTRAL
  const dice = [...new Map(stack).get(owner)!].sort(
    (a, b) => lvDieWeight(a[1]) - lvDieWeight(b[1]) || a[0] - b[0],
  )
  const note = new Map(pay).get(owner)
  const mark = note
    ? html`<span class="lvmark ${white && S.lv.white_grey ? "w" : "win"}">${lvK(note)}</span>`
    : tied.includes(owner) && html`<span class="lvmark tie">${withSigns("✗")}</span>`
  return html`<span class="lvstack">${dice.map(([face, kind]) => html`${lvDieSvg(face, white ? owner : view.colours[owner], kind)} `)}${S.lv.show_payout && mark}</span> `
}

/** The side, in dice, of a square that holds the fullest casino. An owner's mark takes the room of two. */
const crowd = ({ casinos }: LvView): number =>
  Math.round(
    Math.sqrt(Math.max(9, ...casinos.map(({ stack }) => sum(stack.map(([, dice]) => dice.length + 2))))),
  )

export function lvTableHtml(view: LvView, { live = [] as number[], slotLive = false } = {}): Markup {
  const columns = view.casinos.map(casino => {
    const { idx, number, slot, notes, keys } = casino
    const open = slot ? slotLive : live.includes(number)
    return html`<button type="button" class="lvc${open ? " live" : live.length > 0 && " shut"}" data-v="${number}"${
      !open && html` disabled`
    }><span class="lvfront" role="img" aria-label="${view.casinoNames[idx]}">${slot ? html`<span class="lvslot">777</span>` : lvDieSvg(number, LV_NEUTRAL, "n", "lvsign")}</span> <span class="lvnotes">${
      notes.length ? notes.map(note => html`${lvNoteHtml(note)} `) : html`<span class="lvnone">-</span>`
    }</span><span class="lvstacks">${lineUp(new Map(keys)).map(owner => stackHtml(view, casino, owner))}</span></button>`
  })
  const most = Math.max(1, ...view.casinos.map(({ notes }) => notes.length))
  return html`<div class="lvcas" style="--n:${columns.length};--notes:${most};--crowd:${crowd(view)}">${columns}</div>`
}

const playerLine = (style: string, colour: string, name: Markup | string, money: string, details?: Markup) =>
  html`<div class="lvp ${style}" style="--seat:${fillOf(colour)}"><i></i><b>${name}</b><span class="lvmoney">${money}</span>${details}</div>`

export function lvPlayersHtml(view: LvView, { all = false } = {}): Markup {
  const lines = view.players.map(
    ({ money, notes, own, white, bonusDie, bonusCards, cards, winTie, early }, seat) => {
      const asked = view.asking === seat
      // the table is shared: a computer's secrets stay secret also while it thinks
      const open = all || S.lv.money_open || (asked && view.kinds[seat] === "human")
      const gain = S.lv.show_payout && view.gains[seat]
      const details = [
        `${lvt("notes_held")} ${notes}`,
        `${lvt("dice_left")} ${own}${white ? `+${white}` : ""}`,
        view.bonusOn && lvt("bonus_line", bonusDie, open ? bonusCards.map(noteText).join(" ") : "?"),
        view.actionsOn && lvt("cards_held", cards),
        winTie && lvt("card_win_tie"),
        early !== null && lvt("early_at", view.casinoNames[early]),
      ].filter(Boolean)
      return playerLine(
        asked ? "turn" : "",
        view.colours[seat],
        html`${seat === view.start && withSigns("★ ")}${view.names[seat]}`,
        open ? lvMoney(money) : "?",
        html`<span class="lvsub">${gain ? html`<em>+${lvK(gain)}</em> · ` : ""}${details.join(" · ")}</span>`,
      )
    },
  )
  if (S.lv.white_sum && (view.whiteEach || view.spareWhite))
    lines.push(playerLine("w", LV_NEUTRAL, lvt("white_took"), lvMoney(view.whiteMoney + (view.gains.W ?? 0))))
  return html`${lines}`
}

export function lvTrayHtml(
  view: LvView,
  { live = [] as number[], fake = null as LvGroup[] | null } = {},
): Markup {
  const groups = (fake ?? view.tray).map(([value, own, white]) => {
    const kinds = fake
      ? [..."n".repeat(own), ..."w".repeat(white)]
      : [..."nbxw"].flatMap(kind =>
          view.roll.filter(die => die[0] === value && die[1] === kind).map(() => kind),
        )
    const open = !fake && live.includes(value)
    return html`<button type="button" class="lvgrp${open && " live"}" data-v="${value}"${!open && html` disabled`}><span>${kinds.map(
      kind => lvDieSvg(value, kind === "w" ? LV_NEUTRAL : view.colours[view.who], kind, "big"),
    )}</span><span class="lvgl">${lvt("casino_n", value)}</span></button>`
  })
  return html`<div class="lvgrps">${groups.length ? groups : html`<span class="lvempty">${lvt("lv_empty_roll")}</span>`}</div>`
}

export const rollHtml = (view: LvView, options?: Parameters<typeof lvTrayHtml>[1]): Markup =>
  html`<div class="lvwho">${lvt("the_roll_of", view.names[view.who])}</div>${lvTrayHtml(view, options)}`
