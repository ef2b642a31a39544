import { draw, element, html } from "../../kit/markup.ts"
import { $, show } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { reloadContent } from "../../shell/bundles/install.ts"
import { installBundle, listInstalled } from "../../shell/bundles/installed.ts"
import { bundleStats, readBundle } from "../../shell/bundles/read.ts"
import { errorText } from "../../shell/content.ts"
import { covered, onTop } from "../../shell/screens.ts"
import { S } from "../../shell/settings.ts"
import { t, tf } from "../../shell/texts.ts"
import { onPress } from "../../shell/widgets.ts"
import { FEED, nativeSays, type Progress } from "../native.ts"
import { isNews, TickList } from "../shelf/ticks.ts"
import { pkfSlug, spareName } from "../slugs.ts"
import { megabytes, xvt } from "../texts.ts"
import { type Listed, listedOf, listing } from "./answers.ts"
import {
  type FeedNotes,
  type FeedStatus,
  feedStatus,
  isAnothers,
  keepLooking,
  keptAs,
  quietLook,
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

export const PKF = Object.assign(new Run(FEED), { busy: false, last: 0 })

export const pkfAvailable = (): boolean => nativeSays("packsAvailable")

const installedNotes = async (): Promise<FeedNotes> =>
  new Map((await listInstalled()).map(({ name, info }) => [name, info?.feed]))

/** Two packs never share a name, whatever their ids. */
function bundleName(id: string, notes: FeedNotes): string {
  const slug = pkfSlug(id)
  return keptAs(notes, id) ?? (slug && !isAnothers(notes, slug, id) ? slug : spareName(slug || "pack", id))
}

export async function pkfLook(): Promise<PackRow[]> {
  const [answer, notes] = await Promise.all([listing("packsList"), installedNotes()])
  return listedOf(answer.packs).map(p => ({ p, st: feedStatus(notes, bundleName(p.id, notes), p) }))
}

async function install({ id, title, sha256 }: Listed, progress: Progress): Promise<void> {
  const file = await PKF.file("packsGet", [id], `${pkfSlug(id) || "pack"}.zip`, progress)
  const bundle = await readBundle([file])
  const { cards, courses, packs, soundTotal } = bundleStats(bundle)
  if (!(cards + courses + packs + soundTotal)) throw new Error(t("inst_empty"))
  if (bundle.problems.length) throw new Error(bundle.problems.join("; "))
  const name = bundleName(id, await installedNotes())
  change(bundle.info, { name, feed: { id, sha: sha256 }, title: bundle.info.title || title })
  await installBundle(bundle).catch(() => {
    throw new Error(t("inst_failed"))
  })
}

export async function pkfGet(rows: PackRow[], say: (text: string) => void): Promise<string[]> {
  let installed = 0
  const lines = await PKF.each(rows, {
    title: row => row.p.title,
    progress: (about, bytes) =>
      say(tf("pkf_getting", { ...about, mb: bytes === undefined ? "0" : megabytes(bytes) })),
    cancelled: t("pkf_cancelled"),
    async work({ p }, progress) {
      await install(p, progress)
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
  const message = element(html`<p class="xvnote xvstatus">${t("pkf_reading")}</p>`)
  const ticks = new TickList<PackRow>($("instGo"), ticked => tf("pkf_fetch", { n: ticked.length }))
  shown = { message, ticks, fetching: false }
  $("instTitle").textContent = t("pkf_title")
  $("instBody").replaceChildren(ticks.list, message)
  $("instCancel").textContent = t("close")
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
  const lines = await pkfGet(list.ticks.ticked(), text => (list.message.textContent = text))
  if (list.message.isConnected) endWith(lines)
}

export async function pkfAuto(force: boolean): Promise<void> {
  if (!pkfAvailable()) return
  await quietLook(PKF, force, pkfLook, async rows => {
    const work = rows.filter(row => isNews({ status: row.st }))
    const undisturbed = onTop("hub") && !covered()
    if (work.length && S.pkfAuto !== false && undisturbed && nativeSays("feedUnmetered"))
      await pkfGet(work, () => {})
  })
}

export function pkfWire(): void {
  show("pkfBtn", pkfAvailable())
  if (!pkfAvailable()) return
  onPress($("pkfBtn"), pkfOpen)
  $("instGo").addEventListener("click", getTicked)
  $("instCancel").addEventListener("click", () => {
    if (listOnShow()?.fetching) PKF.cancel()
  })
  keepLooking(4000, pkfAuto)
}
