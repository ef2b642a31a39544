import { openDialog } from "../shell/dialog.ts"
import { sct } from "./texts.ts"

/** A text to read, with a button to close it. */
export function scDlg(title: string, text: string): void {
  openDialog("scDlg", { title, body: text, buttons: [{ label: sct("sc_close") }] })
}
