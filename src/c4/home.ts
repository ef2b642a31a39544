import { element, html } from "../kit/markup.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, settingRows } from "../table/rows.ts"
import { askReset } from "../table/stats.ts"
import { C4_LEVELS, C4_MODES } from "./defaults.ts"
import { c4NewGame } from "./flow.ts"
import { c4t } from "./texts.ts"
import { c4ScoreHtml } from "./view.ts"

const named = <T extends string>(prefix: string, values: readonly T[]) =>
  labelled(values, value => c4t(prefix + value))

function start(): void {
  go("c4game")
  c4NewGame()
}

export function c4RenderHome(): void {
  const rows = settingRows(S.c4, c4RenderHome)
  const reset = () => askReset(c4t("reset_scores_button"), () => rows.choose({ sc: [0, 0, 0] }))
  drawFirstPage("c4Setup", {
    title: c4t("app_title"),
    columns: [
      [
        rows.pick(c4t("mode_label"), "mode", named("mode_", C4_MODES)),
        S.c4.mode === "ai" && rows.pick(c4t("difficulty_label"), "diff", named("diff_", C4_LEVELS)),
        element(html`<div class="c4score c4tally">${c4ScoreHtml()}</div>`),
      ],
    ],
    start: [c4t("c4_start_btn"), start],
    more: [S.c4.sc.some(won => won > 0) && [c4t("reset_scores_button"), reset]],
  })
}
