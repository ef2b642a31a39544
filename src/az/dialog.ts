import { closeDialog, type Dialog, type DialogButton, openDialog } from "../shell/dialog.ts"
import { azComputerWanted, azSchedule } from "./flow.ts"
import { AZ } from "./state.ts"

export const AZ_DIALOG = "azDlg"

export type AzButton = [label: string, style?: DialogButton["kind"], action?: () => void]

const PARTS = { Sheet: ".sheet", Title: ".sheettitle", Body: ".sheetbody", Btns: ".winbtns" }

/** Opens the game's dialog, which every button closes; the computers wait until then. */
export function azDlg(title: string, build: Dialog["body"], buttons: AzButton[], wide = false): void {
  AZ.dlgOpen = true
  const dialog = openDialog(AZ_DIALOG, {
    title,
    body: build,
    wide,
    buttons: buttons.map(([label, kind, action]) => ({
      label,
      kind,
      action() {
        azDlgClose()
        action?.()
      },
    })),
  })
  for (const [name, part] of Object.entries(PARTS))
    dialog.querySelector(part)?.setAttribute("id", AZ_DIALOG + name)
}

export function azDlgClose(): void {
  closeDialog(AZ_DIALOG)
  const wasOpen = AZ.dlgOpen
  AZ.dlgOpen = false
  if (wasOpen && AZ.g && !AZ.thinking && azComputerWanted()) azSchedule()
}
