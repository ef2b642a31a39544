import { element, html } from "../../kit/markup.ts"
import { errorText } from "../../kit/texts.ts"
import { S, saveSettings } from "../../shell/settings.ts"
import { withSigns } from "../../shell/signs.ts"
import { bigButton, chip, onPress } from "../../shell/widgets.ts"
import { textOr } from "../model/description.ts"
import { DRIVE, nativeHas, nativeTry } from "../native.ts"
import { xvButtonRow, xvOpenSheet, xvParagraph, xvTell } from "../sheet.ts"
import { xvImportFile, xvImportLine, xvReplaceLine } from "../shelf/import.ts"
import { xvpShow } from "../shelf/pack-sheet.ts"
import { xvFinish } from "../shelf/shelf.ts"
import { TickList } from "../shelf/ticks.ts"
import { storedBooks } from "../sources.ts"
import { xvt } from "../texts.ts"
import { rowsOf } from "./answers.ts"
import {
  type DriveEntry,
  ENTRY,
  type InstalledBook,
  isPack,
  onlyOne,
  xvdOnePackRule,
  xvdStatus,
} from "./drive-rules.ts"
import { addChips, addMessage, addProgress, fillList, pasteButton, xvdrInput } from "./parts.ts"
import { Run } from "./run.ts"

/* Books from a shared Drive folder. */

export interface DriveOptions {
  /** One file is chosen, and it replaces this book. */
  forceId?: string
  title?: string
  /** Shown in place of the saved folder. */
  folder?: string
}

/** `stack` leads from the start folder to the one on show; `run` is the fetching that was started last. */
export const XVD = {
  stack: [] as { id: string; name: string }[],
  opts: {} as DriveOptions,
  run: undefined as Run | undefined,
}

export const xvdAvailable = (): boolean => nativeHas("driveList")

export async function xvdInstalled(): Promise<InstalledBook[]> {
  const records = await storedBooks().catch(() => [])
  return records.map(([id, record]) => ({
    id,
    title: textOr(record?.data?.title) || id,
    drive: record?.drive,
  }))
}

export function xvdOpen(options: DriveOptions = {}): void {
  XVD.opts = options
  if (!options.forceId && !options.folder && XVD.run?.reopen(xvt("drive.title"))) return
  const id = options.folder || textOr(S.xv.drive?.folder)
  XVD.stack = [{ id, name: xvt("drive.root") }]
  if (!xvdAvailable()) xvTell([xvt("drive.native")], xvt("drive.title"))
  else if (id) xvdShowFolder()
  else xvdSetup()
}

export function xvdSetup(): void {
  xvOpenSheet(xvt("drive.title"), body => {
    const say = (text: string) => (message.textContent = text)
    xvParagraph(body, xvt("drive.intro"))
    const field = xvdrInput(body, xvt("drive.link"))
    const save = bigButton(xvt("drive.save"), "start", () => {
      const folder = textOr(nativeTry("driveFolderId", field.value))
      if (!folder) return say(xvt("drive.badlink"))
      S.xv.drive = { folder }
      saveSettings()
      xvdOpen(XVD.opts)
    })
    xvButtonRow(body, pasteButton(field, say), save)
    const message = addMessage(body)
  })
}

function walk(stack: typeof XVD.stack): void {
  XVD.stack = stack
  xvdShowFolder()
}

function folderRow(folder: DriveEntry): HTMLElement {
  const row = element(
    html`<button type="button" class="xvtick xvfolder">${withSigns(`📁 ${folder.name}`)}</button>`,
  )
  onPress(row, () => walk([...XVD.stack, folder]))
  return row
}

function buildFolder(body: HTMLElement): void {
  const { stack, opts } = XVD
  const oneFile = !!opts.forceId
  const older: DriveEntry[] = []
  if (oneFile) xvParagraph(body, xvt("drive.forbook", { title: opts.title ?? "" }))
  const head = addChips(
    body,
    stack.length > 1 && ["drive.up", () => walk(stack.slice(0, -1))],
    ["drive.refresh", xvdShowFolder],
    ["drive.change", xvdSetup],
  )
  head.prepend(element(html`<b class="xvpath">${stack.map(folder => folder.name).join(" / ")}</b>`))

  const button = bigButton("", "start", () => get(ticks.ticked(), false))
  const ticks: TickList<DriveEntry> = new TickList(button, ({ length: n }) =>
    xvt(oneFile ? "drive.fetchone" : "drive.fetch", { n }),
  )
  ticks.rule = oneFile ? onlyOne : xvdOnePackRule
  const tickers = ticks.tickers(row => !isPack(row.item))
  body.append(ticks.list, ...(oneFile ? [] : [tickers]), button)
  const message = addProgress(body, xvt("drive.reading"))

  function get(entries: DriveEntry[], noAsk: boolean): void {
    ticks.lock()
    head.remove()
    void xvdFetch(entries, message, button, noAsk)
  }

  function draw([{ entries }, installed]: [Record<string, unknown>, InstalledBook[]]): string {
    for (const item of rowsOf(ENTRY, entries)) {
      if (item.folder) {
        ticks.list.append(folderRow(item))
        continue
      }
      const status = xvdStatus(item, installed)
      const badge = xvt(`drive.st.${status}`)
      ticks.add({
        item,
        title: item.name,
        note: item.mod,
        status,
        badge,
        ticked: oneFile ? false : undefined,
      })
      if (status === "newer") older.push(item)
    }
    ticks.count()
    if (older.length)
      tickers.append(chip(xvt("drive.older", { n: older.length }), false, () => get(older, true)))
    return ticks.list.childElementCount ? "" : xvt("drive.empty")
  }

  const coming = Promise.all([DRIVE.ask("driveList", [stack.at(-1)!.id]), xvdInstalled()])
  void fillList(message, coming, draw, error => xvt("drive.err", { why: errorText(error) }))
}

export function xvdShowFolder(): void {
  xvOpenSheet(xvt("drive.title"), buildFolder)
}

export async function xvdFetch(
  entries: DriveEntry[],
  message: HTMLElement,
  button: HTMLButtonElement,
  noAsk: boolean,
): Promise<void> {
  if (!entries.length) return
  button.disabled = true
  const { forceId } = XVD.opts
  const upToPack = entries.slice(0, entries.findIndex(isPack) + 1 || undefined)
  let pack: File | undefined
  const run = (XVD.run = new Run(DRIVE))
  run.sheet = message.closest<HTMLElement>("#xvDlgBody") ?? undefined
  const getAll = () =>
    run.each(upToPack, {
      title: entry => entry.name,
      progress: (about, bytes = 0) =>
        run.say(xvt("drive.getting", { ...about, mb: Math.round(bytes / 1048576) })),
      cancelled: xvt("drive.cancelled"),
      async work(entry, progress) {
        const { id: fid, name, mod } = entry
        const file = await run.file("driveGet", [fid, name], name, progress)
        if (isPack(entry)) {
          pack = file
          return
        }
        const done = await xvImportFile(file, null, {
          forceId,
          ask: forceId ? false : !noAsk || undefined,
          drive: { fid, name, mod },
        })
        return forceId ? xvReplaceLine(done) : xvImportLine(done)
      },
    })
  const lines = await run.during(getAll)
  if (run.stop) pack = undefined
  await xvFinish(pack ? [] : lines, message)
  if (pack) await xvpShow(pack, message)
}
