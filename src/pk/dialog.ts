import { gameDialog } from "../table/dialog.ts"

export const PK_DIALOG = "pkDlg"

export const { open: pkDlg, close: pkDlgClose, isOpen: pkDlgOpen } = gameDialog(PK_DIALOG)
