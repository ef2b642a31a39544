import type { Markup } from "../kit/markup.ts"
import { closeDialog, type DialogButton, openDialog } from "../shell/dialog.ts"
import { azComputerWanted, azSchedule } from "./flow.ts"
import { AZ } from "./state.ts"

export const AZ_DIALOG = "azDlg"

/** Opens the game's dialog; the computers wait until it is closed. */
export function azDlg(title: string, body: Markup | string, buttons: DialogButton[], wide = false): void {
  AZ.dlgOpen = true
  openDialog(AZ_DIALOG, {
    title,
    body,
    wide,
    buttons: buttons.map(button => ({
      ...button,
      stays: true,
      action() {
        azDlgClose()
        button.action?.()
      },
    })),
  })
}

export function azDlgClose(): void {
  closeDialog(AZ_DIALOG)
  const wasOpen = AZ.dlgOpen
  AZ.dlgOpen = false
  if (wasOpen && AZ.g && !AZ.thinking && azComputerWanted()) azSchedule()
}
