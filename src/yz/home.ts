import { element, html } from "../kit/markup.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, numbers, settingRows } from "../table/rows.ts"
import { yzStart } from "./flow.ts"
import { yzt } from "./texts.ts"
import { YZ_MOST_PLAYERS, YZ_ORDER } from "./variants.ts"

const NAME_LENGTH = 12

function start(): void {
  go("yzgame")
  yzStart()
}

export function yzRenderHome(): void {
  const rows = settingRows(S.yz, yzRenderHome)
  const names = element(html`<div class="yznames"></div>`)
  for (let p = 0; p < S.yz.n; p++)
    names.append(rows.seatName("names", p, yzt("yz_player", { n: p + 1 }), NAME_LENGTH))
  const variants = labelled(YZ_ORDER, variant => yzt(`var_${variant}`))
  const values = labelled([0, 1], opt => yzt(opt ? "yz_bonus_sum" : "yz_bonus_fixed"))
  drawFirstPage("yzSetup", {
    title: yzt("yz_title"),
    columns: [
      [rows.pick(yzt("yz_variant"), "variant", variants)],
      [
        rows.pick(yzt("yz_players"), "n", numbers(1, YZ_MOST_PLAYERS)),
        S.yz.n > 1 && names,
        rows.tick(yzt("yz_save_mode"), "saveMode"),
        rows.pick("", "opt", values),
      ],
    ],
    start: [yzt("yz_start"), start],
  })
}
