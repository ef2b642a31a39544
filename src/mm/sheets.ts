import { element, html } from "../kit/markup.ts"
import { redraw } from "../kit/redraw.ts"
import { SFX } from "../shell/sound.ts"
import { gameDialog } from "../table/dialog.ts"
import { showHelp } from "../table/help.ts"
import { tkt } from "../tk/texts.ts"
import { mmPadBody } from "./draw.ts"
import { MM, mmNewPad } from "./state.ts"
import { mmt } from "./texts.ts"

export const MM_DIALOG = "mmDlg"

export const { open: mmDlg, close: mmDlgClose } = gameDialog(MM_DIALOG)

export const mmShowHelp = (): void =>
  showHelp(mmDlg, mmt("mm_help_title"), mmt("mm_help_text"), tkt("tk_close"))

/** `onClose` lets the palette show what was noted. */
export function mmShowPad(onClose: () => void): void {
  const { cfg, pad } = MM
  if (!cfg) return
  const sheet = element(html`<div class="mmpad"></div>`)
  const width = innerWidth
  const drawPad = () => redraw(sheet, mmPadBody(pad, cfg.nums, width))
  sheet.addEventListener("click", event => {
    const { pos, colour } = (event.target as Element).closest("button")?.dataset ?? {}
    if (!colour) return
    if (pos) pad.pos[+pos][+colour] = !pad.pos[+pos][+colour]
    else pad.col[+colour] = (pad.col[+colour] + 1) % 3
    SFX.click()
    drawPad()
  })
  drawPad()
  const clear = () => {
    MM.pad = mmNewPad(cfg.len, cfg.colors)
    mmShowPad(onClose)
  }
  mmDlg(
    mmt("mm_pad"),
    box => box.append(sheet),
    [
      [mmt("mm_pad_clear"), "", clear],
      [tkt("tk_close"), "start", onClose, true],
    ],
    true,
  )
}
