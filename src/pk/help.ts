import { draw, html } from "../kit/markup.ts"
import { covered } from "../shell/layers.ts"
import { nav, onTop } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { dash } from "../shell/texts.ts"
import { cardsOf } from "./codes.ts"
import { pkDlg } from "./dialog.ts"
import { cardRow } from "./draw.ts"
import { mdLoad, mdRender } from "./rules-reader.ts"
import { pkt } from "./texts.ts"

export const PK_RANK_EXAMPLES = [
  "As Ks Qs Js Ts",
  "9h 9d 9s 9c Kd",
  "Qh Qd Qs 8c 8d",
  "Ah Jh 9h 6h 3h",
  "9s 8d 7c 6h 5d",
  "7h 7d 7s Kc 2d",
  "Jh Jd 4s 4c Ad",
  "Kh Kd 9s 5c 2d",
  "Ah Qd 9s 6c 3d",
]
export const PK_RANK_CLASS = [8, 7, 6, 5, 4, 3, 2, 1, 0]

export const PK_VISUALS = {
  ranks: (box: HTMLElement) =>
    draw(
      box,
      html`<h4>${pkt("rc_head")}</h4>${PK_RANK_EXAMPLES.map(
        (codes, i) =>
          html`<div class="pkrank">${cardRow(cardsOf(codes), "sm")}<b>${i + 1}. ${pkt(`rc_${PK_RANK_CLASS[i]}`)}</b></div>`,
      )}<div class="tknote">${pkt("rc_note")}</div>`,
    ),
  actions: (box: HTMLElement) =>
    draw(
      box,
      html`<ul>${["fold", "check", "call", "raise", "allin"].map(key => html`<li>${pkt(`ac_${key}`)}</li>`)}</ul>`,
    ),
}

export async function pkShowRules(): Promise<void> {
  const screen = nav[nav.length - 1]
  const text = await mdLoad(`rules/pk/${S.ui}.md`).catch(() => `${pkt("rules_missing")} rules/pk`)
  // a late text must not cover another screen, nor a result
  if (!onTop(screen) || covered()) return
  pkDlg(
    `${pkt("help_title")}${dash()}${pkt("poker")}`,
    body => body.append(mdRender(text, PK_VISUALS)),
    [[pkt("btn_close")]],
    true,
  )
}
