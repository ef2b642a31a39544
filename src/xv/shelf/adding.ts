import { $ } from "../../kit/page.ts"
import { isRecord } from "../../kit/records.ts"
import { onPress } from "../../shell/widgets.ts"
import { textOr } from "../model/description.ts"
import { nativeJson, readLocalFile } from "../native.ts"
import { xvCloseSheet } from "../sheet.ts"
import { XV } from "../state.ts"
import { xvt } from "../texts.ts"
import { failureLine, xvImportFile, xvImportLine, xvReplaceLine } from "./import.ts"
import { xvpShow } from "./pack-sheet.ts"
import { xvFinish, xvSay } from "./shelf.ts"

/* Files that become books: picked by the user, or handed over by the native side. */

/** A pack has a sheet of its own, so it is taken alone. Phones save it as "all.xvpack.zip", too. */
export async function xvChooseFiles(files: File[]): Promise<void> {
  const pack = files.find(file => /\.xvpack\b/i.test(file.name))
  if (pack) return xvpShow(pack)
  xvSay(xvt("import.working"))
  const lines: string[] = []
  for (const file of files)
    lines.push(await xvImportFile(file, null, { ask: true }).then(xvImportLine, failureLine))
  await xvFinish(lines)
}

/** The book keeps its id, and with it its bookmark and its track. */
export async function xvReplaceWithFile(file?: File): Promise<void> {
  const forceId = XV.replaceId
  XV.replaceId = ""
  if (!file || !forceId) return
  xvCloseSheet()
  xvSay(xvt("import.working"))
  await xvFinish([await xvImportFile(file, null, { forceId, ask: false }).then(xvReplaceLine, failureLine)])
}

let busy = false

/** Takes the files that were opened with the app or shared to it. */
export async function xvCheckIncoming(): Promise<void> {
  const pending = busy ? null : nativeJson("takePending")
  if (!Array.isArray(pending) || !pending.length) return
  busy = true
  try {
    const files: File[] = []
    for (const { path, name } of pending.filter(isRecord)) {
      const file = await readLocalFile(path, textOr(name) || "book.xvel").catch(() => null)
      if (file) files.push(file)
    }
    if (files.length) await xvChooseFiles(files)
  } finally {
    busy = false
  }
  // others may have come meanwhile
  await xvCheckIncoming()
}

/** The picker is emptied, so that the same file can be chosen again. */
function onChosen(id: string, take: (files: File[]) => void): void {
  const picker = $<HTMLInputElement>(id)
  picker.addEventListener("change", () => {
    const files = [...(picker.files ?? [])]
    picker.value = ""
    if (files.length) take(files)
  })
}

export function wireAdding(): void {
  onPress($("xvImport"), () => $("xvFile").click())
  onChosen("xvFile", xvChooseFiles)
  onChosen("xvFileRep", ([file]) => xvReplaceWithFile(file))
  Object.assign(globalThis, { xvCheckIncoming })
  setTimeout(xvCheckIncoming, 900)
  document.addEventListener("visibilitychange", () => {
    if (!document.hidden) void xvCheckIncoming()
  })
}
