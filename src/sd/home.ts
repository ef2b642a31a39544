import { element, html } from "../kit/markup.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { bigButton, chipRow } from "../shell/widgets.ts"
import { gameDialog } from "../table/dialog.ts"
import { askOverSaved, drawFirstPage } from "../table/first-page.ts"
import { showHelp } from "../table/help.ts"
import { labelled, scoreRow, settingRows } from "../table/rows.ts"
import { askReset } from "../table/stats.ts"
import { SD_CHECKS, SD_DIFFS, SD_SIZES, sdKey } from "./defaults.ts"
import { sdLevelOf, sdNewGame, sdRandomLevel, sdResume } from "./game.ts"
import { sdCheckedSave } from "./saved.ts"
import { sdFmtTime, sdt } from "./texts.ts"

export const SD_DIALOG = "sdDlg"

export const { open: sdDlg } = gameDialog(SD_DIALOG)

export const sdShowHelp = (): void =>
  showHelp(sdDlg, sdt("sd_help_title"), sdt("sd_help_text"), sdt("sd_close"))

const sizeName = (size: number) => `${size}×${size}`
const diffName = (diff: string) => sdt(`diff_${diff}`)

const play = (begin: () => void) => () => {
  go("sdgame")
  begin()
}

function levelRow(onPick: (level: number) => void): HTMLElement {
  const level = sdLevelOf()
  const steps = labelled([-10, -1, 1, 10], step => (step < 0 ? `−${-step}` : `+${step}`))
  const row = chipRow(sdt("sd_level"), steps, null, step => onPick(Math.max(1, level + step)))
  row.querySelectorAll(".chip")[1].after(element(html`<b class="sdlevel">${level}</b>`))
  return row
}

function statsText(key: string): string {
  const [n, best] = [S.sd.solved[key], S.sd.best[key]]
  return n ? sdt("sd_stats", { n, t: best === undefined ? "–" : sdFmtTime(best) }) : sdt("sd_stats_none")
}

export function sdRenderHome(): void {
  const key = sdKey(S.sd.size, S.sd.diff)
  const rows = settingRows(S.sd, sdRenderHome)
  const reset = () => askReset(sdt("sd_reset"), () => rows.choose({ solved: {}, best: {}, lvl: {} }))
  const { solved, lvl } = S.sd
  const begun = Object.keys(solved).length > 0 || Object.values(lvl).some(level => level !== 1)
  const game = sdCheckedSave(S.sd.saved)?.g
  const saved = game && {
    resume: [
      `${sdt("sd_continue")} · ${sizeName(game.size)} ${diffName(game.diff)} #${game.level}`,
      play(sdResume),
    ] as const,
    decisions: game.moves,
  }
  drawFirstPage("sdSetup", {
    title: sdt("sd_title"),
    columns: [
      [
        rows.pick(sdt("sd_size"), "size", labelled(SD_SIZES, sizeName)),
        rows.pick(sdt("sd_diff"), "diff", labelled(SD_DIFFS, diffName)),
        levelRow(level => rows.choose({ lvl: { ...S.sd.lvl, [key]: level } })),
      ],
      [
        rows.pick(
          sdt("sd_check"),
          "check",
          labelled(SD_CHECKS, check => sdt(`chk_${check}`)),
        ),
        rows.onOff(sdt("sd_marks"), "marks"),
        scoreRow(statsText(key)),
        // away from the lower edge, where a wrist rests
        begun && bigButton(sdt("sd_reset"), "quiet", reset),
      ],
    ],
    saved,
    start: [sdt("sd_start"), play(() => sdNewGame(sdLevelOf(), false))],
    more: [
      askOverSaved(saved, [sdt("sd_random"), play(() => sdNewGame(sdRandomLevel(), true))]),
      [sdt("sd_help"), sdShowHelp],
    ],
  })
}
