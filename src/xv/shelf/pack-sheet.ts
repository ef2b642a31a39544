import { element, html } from "../../kit/markup.ts"
import { errorText } from "../../kit/texts.ts"
import { numberOr, textOr } from "../model/description.ts"
import { openLate, tellLate, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { megabytes, xvt } from "../texts.ts"
import { failureLine, xvImportFile, xvImportLine } from "./import.ts"
import { type OpenedPack, type PackEntry, xvpInstalled, xvpOpen, xvpSlice, xvpStatus } from "./pack.ts"
import { isTooLarge } from "./picture-size.ts"
import { xvFinish, xvSay } from "./shelf.ts"
import { tickList } from "./ticks.ts"

let covers: string[] = []

export function xvpFreeUrls(): void {
  for (const address of covers) URL.revokeObjectURL(address)
  covers = []
}

async function coverOf(file: File, { idx }: OpenedPack, entry: PackEntry): Promise<string | null> {
  const mine = covers
  const cover = await xvpSlice(file, idx.get(textOr(entry.cover)), "image/jpeg").catch(() => null)
  if (!cover || (await isTooLarge(cover)) || mine !== covers) return null
  covers.push(URL.createObjectURL(cover))
  return covers.at(-1)!
}

const titleOf = (entry: PackEntry): string => textOr(entry.title) || entry.id

/** Adds the books one after the other; one that fails stops no other. */
export async function xvpInstall(
  file: File,
  { idx }: OpenedPack,
  chosen: PackEntry[],
  message: HTMLElement,
): Promise<void> {
  const lines: string[] = []
  for (const [i, entry] of chosen.entries()) {
    message.textContent = xvt("pk.working", { i: i + 1, n: chosen.length, title: titleOf(entry) })
    xvSay(message.textContent)
    try {
      const book = new File([await xvpSlice(file, idx.get(entry.member))], `${entry.id}.xvel`)
      // the row's badge has told only what becomes of the book that the row names
      const ask = (id: string) => id !== entry.id
      lines.push(xvImportLine(await xvImportFile(book, entry, { ask })))
    } catch (error) {
      lines.push(`${titleOf(entry)}: ${failureLine(error)}`)
    }
  }
  await xvFinish(lines, message)
}

/** It takes the place of the sheet that `mine` belongs to. */
export async function xvpShow(file: File, mine?: HTMLElement): Promise<void> {
  xvSay(xvt("pk.reading"))
  const installed = await xvpInstalled()
  const pack = await xvpOpen(file).catch(error => tellLate([errorText(error)], mine))
  xvSay("")
  if (!pack) return
  const build = (body: HTMLElement) => {
    const rows = pack.manifest.books.map(entry => {
      const status = xvpStatus(entry, installed.get(entry.id))
      const note = xvt("pk.size", { n: numberOr(entry.pages, 0), mb: megabytes(numberOr(entry.bytes, 0)) })
      const picture = coverOf(file, pack, entry)
      return { item: entry, title: titleOf(entry), note, status, badge: xvt(`pk.st.${status}`), picture }
    })
    xvParagraph(body, xvt("pk.intro", { n: rows.length }))
    tickList(
      body,
      rows,
      n => xvt("pk.install", { n }),
      chosen => xvpInstall(file, pack, chosen, message),
    )
    const message = xvParagraph(body.appendChild(element(html`<div class="xvprogress"></div>`)), "", "xvnote")
    message.classList.add("xvstatus")
  }
  openLate(() => xvOpenSheet(xvt("pk.title"), build, xvpFreeUrls), mine)
}
