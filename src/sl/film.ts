/* The end of a film: closing it, showing it, and handing it over. */
import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { closeDialog, type DialogButton, dialogOpen } from "../shell/dialog.ts"
import { SFX } from "../shell/sound.ts"
import { canHandOver, canSave, download, xvmSendToNative } from "../xv/handover.ts"
import { slControls, slHint } from "./controls.ts"
import { closeButton, slDlg } from "./dialog.ts"
import { type Film, SLF, slFilmAbort, slFilmFrame } from "./recorder.ts"
import { SL } from "./state.ts"
import { slt } from "./texts.ts"

export { download as slDownload, xvmSendToNative as slSendNative }

type Mode = "share" | "save"

const LAST_PICTURE_MS = 700

function filmName(theme: string | undefined, when: Date, ext: string): string {
  return `saurland-${theme ?? "film"}-${when.toISOString().slice(5, 16).replace(/\D/g, "")}.${ext}`
}

/** Gives the line that tells how it went. */
async function send(blob: Blob, name: string, mode: Mode, progress: (p: number) => void): Promise<string> {
  if (canHandOver()) {
    const where = await xvmSendToNative(blob, name, mode, progress)
    if (where.startsWith("!")) throw new Error(where.slice(1))
    return mode === "save" ? slt("film_saved", { where }) : slt("film_shared")
  }
  const files = [new File([blob], name, { type: blob.type })]
  if (mode === "share" && navigator.canShare?.({ files })) {
    await navigator.share({ files })
    return slt("film_shared")
  }
  await download(blob, name)
  return slt("film_saved", { where: name })
}

export function slFilmReady(blob: Blob, ext: string): void {
  SFX.match()
  const name = filmName(SL.world?.theme, new Date(), ext)
  const address = URL.createObjectURL(blob)
  const player = Object.assign(document.createElement("video"), {
    muted: true,
    loop: true,
    playsInline: true,
    controls: true,
    src: address,
  })
  const kilobytes = Math.max(1, Math.round(blob.size / 1024))
  const status = element(html`<p class="slstatus" role="status">${kilobytes} KB · ${ext.toUpperCase()}</p>`)

  async function hand(mode: Mode): Promise<void> {
    const buttons = $("slDlgBtns").querySelectorAll("button")
    const progress = (p: number) => (status.textContent = slt("film_working", { p }))
    for (const button of buttons) button.disabled = true
    progress(0)
    status.textContent = await send(blob, name, mode, progress).catch(error =>
      slt("film_error", { why: error?.message || String(error) }),
    )
    for (const button of buttons) button.disabled = false
  }

  const buttons: DialogButton[] = [
    { label: `📤 ${slt("film_share")}`, kind: "start", stays: true, action: () => hand("share") },
  ]
  if (!canHandOver() || canSave())
    buttons.push({ label: `💾 ${slt("sl_save")}`, stays: true, action: () => hand("save") })
  const release = () => {
    player.pause()
    player.removeAttribute("src")
    player.load()
    setTimeout(() => URL.revokeObjectURL(address), 500)
  }
  // the answer to a question above the list of saved worlds would take the film away unseen
  if (dialogOpen("slDlg")) closeDialog("askDlg")
  slDlg(slt("film_ready"), box => box.append(player, status), [...buttons, closeButton()], release)
  // where it may not start by itself, it has its own button
  player.play().catch(() => {})
}

function deliver(film: Film, pieces: Blob[]): void {
  if (SLF.rec !== film) return
  slFilmAbort()
  slControls()
  const blob = new Blob(pieces, { type: film.mime.split(";")[0] })
  if (blob.size) slFilmReady(blob, blob.type === "video/mp4" ? "mp4" : "webm")
  else slHint(slt("film_fail"))
}

export function slFilmEnd(): void {
  const film = SLF.rec
  if (!film || film.ending) return
  film.ending = true
  slFilmFrame()
  // a recorder only hears of a canvas that is painted, so the last picture is repeated
  const holding = setInterval(slFilmFrame, 100)
  setTimeout(() => {
    clearInterval(holding)
    if (SLF.rec !== film) return
    // one that has given up on the way holds half a film, and will never tell that it stopped
    if (film.rec.state === "inactive") return deliver(film, [])
    try {
      film.rec.onstop = () => deliver(film, film.chunks)
      film.rec.stop()
    } catch {
      slFilmAbort()
      slControls()
    }
  }, LAST_PICTURE_MS)
}
