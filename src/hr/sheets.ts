import { append, draw, html } from "../kit/markup.ts"
import { $, light } from "../kit/page.ts"
import { SFX } from "../shell/sound.ts"
import { onPress } from "../shell/widgets.ts"
import { gameDialog } from "../table/dialog.ts"
import { showHelp } from "../table/help.ts"
import { HR_COL } from "./art.ts"
import { hrCardHtml, hrChip, pawnHtml } from "./draw.ts"
import { HR_KEYS, HR_WOLF } from "./race.ts"
import { type HrCard, type HrGame, hrCardTotals, hrSame } from "./rules.ts"
import { HR } from "./state.ts"
import { hrAn, hrName, hrt } from "./texts.ts"

export const HR_DIALOG = "hrDlg"

export const { open: hrDlg, close: hrDlgClose } = gameDialog(HR_DIALOG)

export const hrShowHelp = (): void =>
  showHelp(
    hrDlg,
    hrt("menu_help"),
    `${hrt("help_text")}\n## ${hrt("rec_title")}\n${hrt("rec_text")}`,
    hrt("hr_close"),
  )

export function hrShowAnimal(animal: number): void {
  if (!HR.g) return
  const [cards, howls] = hrCardTotals(HR.g.apprentice)
  const h = animal === HR_WOLF && howls ? hrt("info_of_which_howl", { k: howls }) : ""
  const body = html`<div class="hrportrait">${pawnHtml(animal)}</div>
    <div class="tktext">${hrt(`info_${HR.g.apprentice ? "apprentice" : HR_KEYS[animal]}`)}</div>
    <div class="tknote">${hrt("info_from_box", { n: cards[animal], h })}</div>`
  hrDlg(hrAn(animal), body, [[hrt("hr_close")]])
}

export function hrShowHistory(seat: number): void {
  if (!HR.g) return
  const { played } = HR.g.players[seat]
  const top = Math.max(6, ...played)
  const bars = played.map(
    (cards, a) =>
      html`<div class="hrbar"><span>${hrChip(a)}${hrAn(a)}</span><i style="width:${(60 * cards) / top}%;background:${HR_COL[a]}"></i><b>${cards}</b></div>`,
  )
  const body = html`<div class="tknote">${hrt("hist_bars")}</div>${bars}<div class="tknote">${hrt("hist_note")}</div>`
  hrDlg(hrt("hist_title", { p: hrName(HR.g, seat) }), body, [[hrt("hr_close")]])
}

export function betSheet(g: HrGame, suggested: HrCard, place: (card: HrCard) => void): void {
  const { hand, startBets } = g.players[0]
  let picked: HrCard
  const cards = hand.map((card, i) =>
    hrCardHtml(card, hrSame(card, suggested) ? "pickable sugg" : "pickable", i),
  )
  const body = html`<div class="tktext">${hrt("bet2_text")}</div>
    <div class="tknote hrchips">${hrt("bet2_yours")} ${startBets.map(a => hrChip(a))}</div>
    <div class="hrhand hrbets">${cards}</div><div class="tknote">${hrt("bet2_note")}</div>`
  hrDlg(hrt("dlg_bet2"), body, [[hrt("bet2_place"), "start", () => place(picked)]], true)
  const go = $("hrDlgBtns").querySelector("button")!
  go.disabled = true
  const buttons = [...$("hrDlgBody").querySelectorAll(".hrcard")]
  for (const [i, button] of buttons.entries())
    button.addEventListener("click", () => {
      picked = hand[i]
      for (const other of buttons) light(other, other === button)
      go.disabled = false
      SFX.tick()
    })
}

export function pickSheet(g: HrGame, movers: readonly number[], move: (animal: number) => void): void {
  const build = (box: HTMLElement) => {
    draw(box, html`<div class="tktext">${hrt("pick_text")}</div><div class="hrpicks"></div>`)
    const list = box.lastElementChild!
    for (const a of movers) {
      append(
        list,
        html`<button type="button" class="mbtn">${hrChip(a)}<span>${hrAn(a)} (${g.counts[a]})</span></button>`,
      )
      onPress(list.lastElementChild as HTMLElement, () => {
        hrDlgClose()
        move(a)
      })
    }
  }
  hrDlg(hrt("dlg_pick"), build, [], true)
}
