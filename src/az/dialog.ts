import { gameDialog } from "../table/dialog.ts"

export const AZ_DIALOG = "azDlg"

export const { open: azDlg, close: azDlgClose } = gameDialog(AZ_DIALOG)
