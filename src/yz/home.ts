import { element, html } from "../kit/markup.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { labelled, numbers, settingRows } from "../table/rows.ts"
import { yzStart } from "./flow.ts"
import { type YzLeft, yzLoadSave } from "./saved.ts"
import { yatzyPoints, yzCatsOf } from "./scoring.ts"
import { yzt } from "./texts.ts"
import { YZ_MOST_PLAYERS, YZ_ORDER, YZ_VARIANTS, yzMaySave } from "./variants.ts"

const NAME_LENGTH = 12

function open(left: YzLeft | null): void {
  go("yzgame")
  yzStart(left)
}

function continueLabel({ g }: YzLeft): string {
  const lines = yzCatsOf(g.variant)
  const r = lines.filter(line => g.card()[line].used).length + 1
  return `${yzt("yz_continue")} (${yzt("yz_round", { r, n: lines.length })})`
}

export function yzRenderHome(): void {
  const rows = settingRows(S.yz, yzRenderHome)
  const names = element(html`<div class="yznames"></div>`)
  for (let p = 0; p < S.yz.n; p++)
    names.append(rows.seatName("names", p, yzt("yz_player", { n: p + 1 }), NAME_LENGTH))
  const variants = labelled(YZ_ORDER, variant => yzt(`var_${variant}`))
  const { american, dice } = YZ_VARIANTS[S.yz.variant]
  const n = yatzyPoints(dice)
  const values = labelled([0, 1], opt => yzt(opt ? "yz_bonus_sum" : "yz_bonus_fixed", { n }))
  const left = yzLoadSave()
  drawFirstPage("yzSetup", {
    title: yzt("yz_title"),
    columns: [
      [rows.pick(yzt("yz_variant"), "variant", variants)],
      [
        rows.pick(yzt("yz_players"), "n", numbers(1, YZ_MOST_PLAYERS)),
        S.yz.n > 1 && names,
        yzMaySave(S.yz.variant) && rows.tick(yzt("yz_save_mode"), "saveMode"),
        !american && rows.pick("", "opt", values),
      ],
    ],
    saved: left && { resume: [continueLabel(left), () => open(left)], decisions: left.events.length },
    start: [yzt("yz_start"), () => open(null)],
  })
}
