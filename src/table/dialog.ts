import { closeDialog, type Dialog, type DialogButton, dialogOpen, openDialog } from "../shell/dialog.ts"
import "./style.css"

export type SheetButton = readonly [
  label: string,
  style?: DialogButton["kind"] | "",
  action?: () => void,
  closes?: boolean,
]

/** Opens a sheet. Each button closes it before its action, which may open the next one. */
export type OpenSheet = (
  title: string,
  build: Dialog["body"],
  buttons: readonly SheetButton[],
  wide?: boolean,
) => void

const PARTS = { Sheet: ".sheet", Title: ".sheettitle", Body: ".sheetbody", Btns: ".winbtns" }

/** A game's one dialog: "azDlg" holds `azDlgSheet`, `azDlgTitle`, `azDlgBody` and `azDlgBtns`. */
export function gameDialog(id: string): { open: OpenSheet; close(): void; isOpen(): boolean } {
  return {
    open(title, body, buttons, wide = false) {
      const dialog = openDialog(id, {
        title,
        body,
        wide,
        buttons: buttons.map(([label, kind, action, closes]) => ({
          label,
          kind: kind || undefined,
          action,
          closes,
        })),
      })
      for (const [name, part] of Object.entries(PARTS))
        dialog.querySelector(part)?.setAttribute("id", id + name)
    },
    close: () => closeDialog(id),
    isOpen: () => dialogOpen(id),
  }
}
