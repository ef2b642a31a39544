import { html, type Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { S } from "../shell/settings.ts"
import { withSigns, writeText } from "../shell/signs.ts"
import { offerResult } from "../table/result.ts"
import { type HrArrows, hrProjectedEvents, hrProjectionMoves } from "./ai.ts"
import { type HrBox, hrCardHtml, hrChip, hrTrackSvg, pawnHtml, tableOf } from "./draw.ts"
import { HR_ANIMALS, HR_MAX_TOTAL, HR_START } from "./race.ts"
import { type HrCard, type HrGame, hrFinalAnimalOrder, hrFinalPlaces } from "./rules.ts"
import { HR } from "./state.ts"
import { hrAn, hrName, hrt } from "./texts.ts"

const FEED_LINES = 5

/** Kept from the last change of size, so that no redraw has to measure the page. */
let trackBox: HrBox | undefined

export function watchTrack(): void {
  new ResizeObserver(([{ contentRect }]) => {
    if (!contentRect.height) return
    trackBox = contentRect
    hrRefresh()
  }).observe($("hrTrack"))
}

export const selectedCards = (g: HrGame): HrCard[] =>
  HR.mode === "human" ? HR.sel.map(i => g.players[0].hand[i]) : []

export function hrStatus(g: HrGame): string {
  if (HR.mode === "busy") return ""
  if (HR.mode !== "human") return hrt(`st_${HR.mode}`, { p: hrName(g, g.turn) })
  if (HR.blocked) return HR.blocked
  const cards = selectedCards(g)
  if (!cards.length) {
    const most = Math.max(...g.legalOptions(g.players[0].hand).map(([, k]) => k))
    return hrt("hint_pick", { m: most, t: g.play.length })
  }
  const hint = hrt("hint_sel", { n: cards.length, a: hrAn(cards[0][0]), m: g.maxMore(cards[0][0]) })
  // what follows the dash tells of keys
  return matchMedia("(any-pointer: fine)").matches ? hint : hint.split(/\s[-–—] /)[0]
}

/** While a race is shown its cards still lie on the table, but they have had their effect. */
const racing = () => !!HR.flow?.race

export const hrArrowsFor = (g: HrGame): HrArrows | null =>
  !S.hr.arrows || ["race", "over", "bets"].includes(HR.mode) || racing()
    ? null
    : hrProjectionMoves(g, selectedCards(g))

export function hrProjNotes(g: HrGame, extra: readonly HrCard[] | null = null): Record<number, string> {
  const notes: Record<number, string> = {}
  for (const [a, tiles, start, end, note, place] of hrProjectedEvents(g, extra)) {
    if (place) notes[a] = hrt("prj_finish", { n: place })
    else if (note === "stream") notes[a] = `+${end - start} ${hrt("prj_stream")}`
    else if (note === "turbo") notes[a] += ` +${tiles} ${hrt("prj_turbo")}`
    else notes[a] = note ? hrt(`prj_${note}`) : `+${tiles}`
  }
  return notes
}

function animalRows(g: HrGame, pos: number[], podium: number[], over: boolean): Markup[] {
  const notes = S.hr.projection && !over && !racing() ? hrProjNotes(g, selectedCards(g)) : {}
  return (over ? hrFinalAnimalOrder(g) : HR_ANIMALS).map(a => {
    const place = podium.indexOf(a) + 1
    const where = place
      ? hrt("lbl_podium_n", { n: place })
      : pos[a] === HR_START
        ? hrt("lbl_start")
        : hrt("lbl_tile_n", { n: pos[a] })
    const stars = "★".repeat(g.players[0].bets.filter(bet => bet === a).length)
    return html`<button type="button" class="hrrow" data-animal="${a}">${pawnHtml(a)}<span class="hrwords"><b>${hrAn(a)} <span
      class="hrstars">${withSigns(stars)}</span></b><small>${where} <em>${notes[a]}</em></small></span></button>`
  })
}

function playerRows(g: HrGame, over: boolean): Markup[] {
  const asked = HR.mode === "pick" ? 0 : g.turn
  return (over ? hrFinalPlaces(g)[0] : [...g.players.keys()]).map(seat => {
    const { hand, bets } = g.players[seat]
    const details = [hrt("lbl_cards_n", { n: hand.length })]
    if (seat === g.first) details.push(hrt("lbl_first_token"))
    if (HR.series && HR.series.len > 1) details.push(hrt("lbl_series_pts", { n: HR.series.totals[seat] }))
    const chips =
      seat === 0 || over ? bets.map(a => hrChip(a)) : Array(g.n === 2 ? 3 : 2).fill(hrChip(0, true))
    return html`<button type="button" class="hrrow hrseat${!over && seat === asked && " turn"}" data-seat="${seat}"><b>${hrName(g, seat)}</b><span
      class="hrchips">${chips}</span><small>${details.map((detail, i) => html`${i > 0 && " · "}<span>${detail}</span>`)}</small></button>`
  })
}

export function hrRefresh(): void {
  const { g } = HR
  if (!g) return
  const [pos, podium] = HR.disp ?? [g.pos, g.podium]
  // the bets stay secret until the last pawn has hopped
  const over = g.over && !racing()
  const mine = HR.mode === "human"
  writeText(
    $("hrTurn"),
    over ? hrt("dlg_over") : `${hrt("lbl_phase_n", { n: g.phaseNo + 1 })} · ${g.play.length}/${HR_MAX_TOTAL}`,
  )
  writeText($("hrMsg"), hrStatus(g))
  redraw($("hrTrack"), hrTrackSvg(g, pos, podium, { ...tableOf(g), arrows: hrArrowsFor(g) }, trackBox))
  redraw($("hrAnimals"), animalRows(g, pos, podium, over))
  redraw($("hrPlayers"), playerRows(g, over))
  const cards = g.players[0].hand.map((card, i) =>
    hrCardHtml(card, !mine ? "dim" : HR.sel.includes(i) ? "on" : "", i),
  )
  redraw($("hrHand"), cards.length ? cards : html`<span class="aznone">${hrt("lbl_no_cards")}</span>`)
  writeText($("hrPlay"), hrt("act_play"))
  writeText($("hrBack"), hrt("hr_back"))
  $<HTMLButtonElement>("hrPlay").disabled = !(mine && HR.sel.length)
  $<HTMLButtonElement>("hrBack").disabled = !HR.sel.length
  show("hrPlay", !HR.ended)
  show("hrBack", !HR.ended)
  offerResult("hrResult", HR.ended)
  show("hrFeed", S.hr.feed)
  writeText($("hrFeed"), HR.feed.filter(Boolean).slice(-FEED_LINES).join("\n"))
}
