import { closeDialog, type Dialog, type DialogButton, keepOrLose, openDialog } from "../shell/dialog.ts"
import { slt } from "./texts.ts"

const PARTS = { slDlgTitle: ".sheettitle", slDlgBody: ".sheetbody", slDlgBtns: ".winbtns" }

/** Lets go of what the open dialog holds. */
let release: (() => void) | undefined

export function closeDlg(): void {
  closeDialog("slDlg")
  release?.()
  release = undefined
}

export const closeButton = (): DialogButton => ({ label: slt("sl_close"), action: closeDlg })

/** The screen's one dialog. */
export function slDlg(title: string, body: Dialog["body"], buttons: DialogButton[], onClose?: () => void) {
  closeDlg()
  release = onClose
  const dialog = openDialog("slDlg", { title, body, buttons })
  for (const [id, part] of Object.entries(PARTS)) dialog.querySelector(part)?.setAttribute("id", id)
}

/** Before something goes for good. */
export const ask = (title: string, question: string, lose: string, action: () => void): void =>
  slDlg(title, question, keepOrLose([slt("sl_no")], [lose, action]))

export function slShowHelp(): void {
  slDlg(slt("help_title"), `${slt("help_text")}\n\n${slt("help_more")}`, [closeButton()])
}
