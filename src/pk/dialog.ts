import { gameDialog } from "../table/dialog.ts"

export const PK_DIALOG = "pkDlg"

export const { open: pkDlg, close: pkDlgClose } = gameDialog(PK_DIALOG)
