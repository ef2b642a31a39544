import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { drawFirstPage } from "../table/first-page.ts"
import { numbers, scoreRow, settingRows } from "../table/rows.ts"
import { askReset } from "../table/stats.ts"
import { MM_LIMITS } from "./defaults.ts"
import { mmNewGame } from "./game.ts"
import { mmShowHelp } from "./sheets.ts"
import { mmStatsText, mmt } from "./texts.ts"

function start(): void {
  go("mmgame")
  mmNewGame()
}

export function mmRenderHome(): void {
  const rows = settingRows(S.mm, mmRenderHome)
  const reset = () => askReset(mmt("mm_reset"), () => rows.choose({ wins: 0, losses: 0 }))
  const range = (field: keyof typeof MM_LIMITS) =>
    rows.pick(mmt(`mm_${field}`), field, numbers(MM_LIMITS[field][0], MM_LIMITS[field][1]))
  drawFirstPage("mmSetup", {
    title: mmt("mm_title"),
    columns: [
      [
        range("len"),
        range("colors"),
        range("tries"),
        rows.onOff(mmt("mm_timer"), "timed"),
        rows.onOff(mmt("mm_nums"), "nums"),
        scoreRow(mmStatsText()),
      ],
    ],
    start: [mmt("mm_start"), start],
    more: [[mmt("mm_help"), mmShowHelp], S.mm.wins + S.mm.losses > 0 && [mmt("mm_reset"), reset]],
  })
}
