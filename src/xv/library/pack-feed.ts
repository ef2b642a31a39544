import { draw, element, html } from "../../kit/markup.ts"
import { $, show } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { errorText } from "../../kit/texts.ts"
import { reloadContent } from "../../shell/bundles/install.ts"
import { installBundle, listInstalled } from "../../shell/bundles/installed.ts"
import { bundleStats, readBundle } from "../../shell/bundles/read.ts"
import { covered } from "../../shell/layers.ts"
import { onTop } from "../../shell/screens.ts"
import { S } from "../../shell/settings.ts"
import { t, tf } from "../../shell/texts.ts"
import { onPress } from "../../shell/widgets.ts"
import { FEED, nativeSays, type Progress } from "../native.ts"
import { inSight, tellLate } from "../sheet.ts"
import { isNews, TickList } from "../shelf/ticks.ts"
import { pkfSlug, spareName } from "../slugs.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Listed, listedOf } from "./answers.ts"
import {
  type FeedNotes,
  type FeedStatus,
  feedStatus,
  isAnothers,
  isRefused,
  keepLooking,
  keptAs,
  quietLook,
  refuse,
} from "./looks.ts"
import { Run } from "./run.ts"

/* Packs of cards and recordings from the owner's server, installed like those from a file. */

declare module "../../shell/settings.ts" {
  interface Settings {
    /** False keeps the quiet looks from installing. No screen sets it. */
    pkfAuto?: boolean
  }
}

export interface PackRow {
  p: Listed
  st: FeedStatus
}

export const PKF = { busy: false, last: 0, run: undefined as Run | undefined }

export const pkfAvailable = (): boolean => nativeSays("packsAvailable")

const installedNotes = async (): Promise<FeedNotes> =>
  new Map((await listInstalled()).map(({ name, info }) => [name, info?.feed]))

/** Two packs never share a name, whatever their ids. */
function bundleName(id: string, notes: FeedNotes): string {
  const slug = pkfSlug(id)
  return keptAs(notes, id) ?? (slug && !isAnothers(notes, slug, id) ? slug : spareName(slug || "pack", id))
}

export async function pkfLook(): Promise<PackRow[]> {
  const [answer, notes] = await Promise.all([FEED.ask("packsList"), installedNotes()])
  return listedOf(answer.packs).map(p => ({ p, st: feedStatus(notes, bundleName(p.id, notes), p) }))
}

async function install(run: Run, listed: Listed, progress: Progress): Promise<void> {
  const { id, title, sha256 } = listed
  const file = await run.file("packsGet", [id], `${pkfSlug(id) || "pack"}.zip`, progress)
  const bundle = await readBundle([file])
  const { cards, courses, packs, soundTotal } = bundleStats(bundle)
  const fault = cards + courses + packs + soundTotal ? bundle.problems.join("; ") : t("inst_empty")
  if (fault) {
    refuse(listed, file)
    throw new Error(fault)
  }
  const name = bundleName(id, await installedNotes())
  change(bundle.info, { name, feed: { id, sha: sha256 }, title: bundle.info.title || title })
  await installBundle(bundle).catch(() => {
    throw new Error(t("inst_failed"))
  })
}

export async function pkfGet(
  rows: PackRow[],
  say: (text: string) => void,
  run = new Run(FEED),
): Promise<string[]> {
  let installed = 0
  const lines = await run.each(rows, {
    title: row => row.p.title,
    progress: (about, bytes) =>
      say(tf("pkf_getting", { ...about, mb: bytes === undefined ? "0" : megabytes(bytes) })),
    cancelled: t("pkf_cancelled"),
    async work({ p }, progress) {
      await install(run, p, progress)
      installed++
      return tf("inst_done", { name: p.title })
    },
  })
  if (installed) await reloadContent()
  return lines
}

/** The list that was put into the install dialog last. The dialog is the shell's again once its line is gone. */
let shown: { message: HTMLElement; ticks: TickList<PackRow>; fetching: boolean } | undefined

const listOnShow = () => (shown?.message.isConnected ? shown : undefined)

function endWith(lines: string[]): void {
  draw(
    $("instBody"),
    lines.map(line => html`<p class="tktext">${line}</p>`),
  )
  show("instGo", false)
  $("instCancel").textContent = t("close")
}

export async function pkfOpen(): Promise<void> {
  if (!pkfAvailable()) return
  if (listOnShow()?.fetching) return show("installDlg")
  const message = element(html`<p class="xvnote xvstatus">${t("pkf_reading")}</p>`)
  const ticks = new TickList<PackRow>($("instGo"), ticked => tf("pkf_fetch", { n: ticked.length }))
  shown = { message, ticks, fetching: false }
  $("instTitle").textContent = t("pkf_title")
  $("instBody").replaceChildren(ticks.list, message)
  $("instCancel").textContent = t("close")
  // a bundle from a file may still be on its way
  $("instGo").removeAttribute("aria-busy")
  show("instGo")
  show("installDlg")
  const rows = await pkfLook().catch(errorText)
  if (!message.isConnected) return
  if (typeof rows === "string") return endWith([tf("pkf_err", { why: rows })])
  if (!rows.length) return endWith([t("pkf_empty")])
  message.textContent = ""
  for (const item of rows) {
    const note = xvt("feed.mb", { mb: megabytes(item.p.size) })
    ticks.add({ item, title: item.p.title, note, status: item.st, badge: t(`pkf_st_${item.st}`) })
  }
  ticks.count()
}

async function getTicked(): Promise<void> {
  const list = listOnShow()
  if (!list) return
  list.fetching = true
  list.ticks.lock()
  $("instCancel").textContent = t("cancel")
  const run = (PKF.run = new Run(FEED))
  const say = (text: string) => {
    list.message.textContent = text
    run.say(text)
  }
  const lines = await run.during(() => pkfGet(list.ticks.ticked(), say, run))
  list.fetching = false
  // after a cancel the dialog is closed, and there is nothing to tell
  if (!run.stop && !inSight(list.message)) tellLate(lines, undefined, t("pkf_title"))
  if (list.message.isConnected) endWith(lines)
}

export async function pkfAuto(force: boolean): Promise<void> {
  if (!pkfAvailable()) return
  await quietLook(PKF, force, pkfLook, async rows => {
    const work = rows.filter(row => isNews({ status: row.st }) && !isRefused(row.p))
    const undisturbed = onTop("hub") && !covered()
    if (work.length && S.pkfAuto !== false && undisturbed && nativeSays("feedUnmetered")) {
      const run = new Run(FEED)
      await run.during(() => pkfGet(work, run.say, run))
    }
  })
}

export function pkfWire(): void {
  show("pkfBtn", pkfAvailable())
  if (!pkfAvailable()) return
  onPress($("pkfBtn"), pkfOpen)
  $("instGo").addEventListener("click", getTicked)
  $("instCancel").addEventListener("click", () => {
    if (listOnShow()?.fetching) PKF.run?.cancel()
  })
  keepLooking(4000, pkfAuto)
}
