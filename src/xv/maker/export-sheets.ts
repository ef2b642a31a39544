import { element, html } from "../../kit/markup.ts"
import { errorText } from "../../kit/texts.ts"
import { canHandOver, canSave, canSendBack, download, xvmSendToNative } from "../handover.ts"
import { XV_HOOKS } from "../hooks.ts"
import { tellResult, xvOpenSheet, xvParagraph } from "../sheet.ts"
import { megabytes, xvt } from "../texts.ts"
import { xvWake } from "../wake.ts"
import { xvmBuildFile } from "./book-file.ts"
import { xvmRenderVideo } from "./book-film.ts"
import { troubleText } from "./queue.ts"
import { xvmHasAudio } from "./readings.ts"
import { xvmFileName, xvmSlug } from "./record.ts"
import { type Draft, XVM } from "./state.ts"
import { xvmTrack, xvmTrackName } from "./tracks.ts"
import { box, button } from "./widgets.ts"

/* A book leaves the phone as a book file or as a film. */

type Way = "share" | "save" | "owner" | "download"

const DONE: Record<Way, string> = {
  share: "mk.export.shared",
  save: "mk.export.saved",
  owner: "mk.send.done",
  download: "mk.export.downloaded",
}

/** Sends the file on its way, and tells in the status line how that went. */
async function deliver(
  file: Blob | Promise<Blob>,
  name: string,
  way: Way,
  status: HTMLElement,
): Promise<void> {
  const progress = (p: number) => {
    status.textContent = xvt("mk.export.working", { p })
  }
  try {
    progress(0)
    status.scrollIntoView({ block: "nearest" })
    let where = ""
    if (way === "download") await download(await file, name)
    else where = await xvmSendToNative(await file, name, way, progress)
    if (where.startsWith("!")) throw new Error(where.slice(1))
    tellResult(status, xvt(DONE[way], { where, name }))
  } catch (error) {
    tellResult(status, troubleText(error))
  }
  status.scrollIntoView({ block: "nearest" })
}

const statusLine = (): HTMLElement => element(html`<p class="xvmmsg" role="status"></p>`)

export function xvmExport(book: Draft): void {
  if (!book.data.pages.length) return
  const status = statusLine()
  const consent = element(
    html`<label class="xvmconsent"><input type="checkbox" /> ${xvt("mk.send.consent")}</label>`,
  )
  const agreed = consent.querySelector("input")!
  let busy = false
  const refresh = () => {
    for (const one of ways.querySelectorAll("button"))
      one.disabled = busy || (one === toOwner && !agreed.checked)
  }
  const offer = (label: string, way: Way, kind = "") =>
    button(`bigbtn ${kind}`, label, async () => {
      busy = true
      refresh()
      await deliver(xvmBuildFile(book), xvmFileName(book), way, status)
      busy = false
      refresh()
    })
  const toOwner = offer(`✉ ${xvt("mk.send.btn")}`, "owner")
  const { sending } = XV_HOOKS
  const ways = canHandOver()
    ? box(
        "xvmlist",
        offer(`📤 ${xvt("mk.export.share")}`, "share", "start"),
        ...(canSendBack() ? [consent, toOwner] : []),
        canSave() && offer(`💾 ${xvt("mk.export.save")}`, "save"),
        sending?.available() && button("bigbtn", `📨 ${xvt("drop.btn")}`, () => sending.start(book.data.id)),
      )
    : box("xvmlist", offer(`💾 ${xvt("mk.export.download")}`, "download", "start"))
  agreed.addEventListener("change", refresh)
  refresh()
  xvOpenSheet(xvt("mk.export"), body => {
    xvParagraph(body, xvt("mk.export.info"))
    body.append(ways, status)
  })
}

function filmButtons(film: Blob, name: string, status: HTMLElement): HTMLElement[] {
  const offer = (label: string, way: Way) => {
    const made = button(way === "save" ? "bigbtn" : "bigbtn start", label, async () => {
      made.disabled = true
      await deliver(film, name, way, status)
      made.disabled = false
    })
    return made
  }
  if (!canHandOver()) return [offer(`💾 ${xvt("vid.download")}`, "download")]
  return [
    offer(`📤 ${xvt("vid.share")}`, "share"),
    ...(canSave() ? [offer(`💾 ${xvt("vid.save")}`, "save")] : []),
  ]
}

export function xvmVideoSheet(book: Draft): void {
  if (!book.data.pages.length) return
  const track = xvmTrack(book)
  const language = xvmTrackName(book, track)
  const status = statusLine()
  const results = box("xvmlist")
  let closed = false
  const say = (text: string) => {
    status.textContent = text
    results.scrollIntoView({ block: "nearest" })
  }
  const progress = (i: number, n: number) =>
    say(xvt("vid.working", { a: i + 1, n, p: Math.round((i * 100) / n) }))
  const start = button("bigbtn start", `🎬 ${xvt("vid.make")}`, async () => {
    start.disabled = true
    await XVM.q
    void xvWake(true)
    try {
      const { blob, ext } = await xvmRenderVideo(book, track, progress, () => closed)
      results.append(...filmButtons(blob, `${xvmSlug(book.data.title)}-${xvmSlug(language)}.${ext}`, status))
      say(xvt("vid.done", { mb: megabytes(blob.size), ext }))
    } catch (error) {
      say(errorText(error) === "cancelled" ? xvt("vid.canceled") : troubleText(error))
      start.disabled = false
    }
    void xvWake(false)
  })
  const build = (body: HTMLElement) => {
    xvParagraph(body, xvt("vid.info", { name: language }))
    if (book.data.pages.some(page => !xvmHasAudio(book, page, track)))
      xvParagraph(body, xvt("vid.silent"), "xvnote")
    body.append(box("xvmlist", start), status, results)
  }
  xvOpenSheet(xvt("vid.title"), build, () => {
    closed = true
  })
}
