import { element, html } from "../../kit/markup.ts"
import { $, show } from "../../kit/page.ts"
import { inRooms } from "../activity.ts"
import { askFirst } from "../dialog.ts"
import { loadAll } from "../loading.ts"
import { idbOpen } from "../objects.ts"
import { t, tf } from "../texts.ts"
import { chip, onPress } from "../widgets.ts"
import { installBundle, listInstalled, removeBundle } from "./installed.ts"
import {
  type BundleInfo,
  type BundleStats,
  bundleIsForThisGame,
  bundleStats,
  hasContent,
  type PackBundle,
  readBundle,
} from "./read.ts"

/** The bundle that the dialog offers to install. */
let pendingBundle: PackBundle | null = null
/** The bundle that the dialog speaks of, also while it is being installed. */
let shownBundle: PackBundle | null = null

const named = ({ version }: BundleInfo, name: string): string => (version ? `${name} (${version})` : name)

const counted = (stats: BundleStats): string =>
  tf("inst_counts", { cards: stats.cards, courses: stats.courses, sounds: stats.soundTotal })

const say = (...lines: string[]): void =>
  $("instBody").replaceChildren(...lines.map(line => element(html`<p class="tktext">${line}</p>`)))

function setBusy(id: string, busy: boolean): void {
  const button = $<HTMLButtonElement>(id)
  button.disabled = busy
  button.setAttribute("aria-busy", String(busy))
}

/** Reads the files that the user chose and asks whether to install them. */
export async function chosePackFiles(files: File[]): Promise<void> {
  if (!files.length) return
  setBusy("installBtn", true)
  try {
    await offer(await readBundle(files))
  } finally {
    setBusy("installBtn", false)
  }
}

async function offer(bundle: PackBundle): Promise<void> {
  const { info, problems } = bundle
  const ours = bundleIsForThisGame(bundle)
  const full = hasContent(bundle)
  const lines = [tf("inst_for", { for: info.for })]
  if (info.name) lines.push(named(info, tf("inst_name", { name: info.name })))
  if (full) lines.push(counted(bundleStats(bundle)))
  if (ours && (await listInstalled()).some(one => one.name === info.name)) lines.push(t("inst_update"))
  if (!ours) lines.push(tf("inst_wrong", { for: info.for }))
  if (!full) lines.push(t("inst_empty"))
  if (problems.length) lines.push(`${t("inst_problems")} ${problems.join("; ")}`)

  shownBundle = bundle
  pendingBundle = ours && full ? bundle : null
  $("instTitle").textContent = t("inst_title")
  say(...lines)
  $("instGo").textContent = t("inst_go")
  $("instCancel").textContent = t("cancel")
  setBusy("instGo", false)
  show("instGo", pendingBundle !== null)
  show("installDlg")
}

/** Content changed: everything that shows it is drawn again. */
export async function reloadContent(): Promise<void> {
  await loadAll()
  inRooms(room => room.contentChanged?.())
}

/** A store that the browser takes long to open gives its packs to another load. */
export async function followLatePacks(): Promise<void> {
  const inTime = await idbOpen().catch(() => null)
  if (!inTime && (await listInstalled()).length) await reloadContent()
}

export async function doInstall(): Promise<void> {
  const bundle = pendingBundle
  if (!bundle) return
  pendingBundle = null
  setBusy("instGo", true)
  $("instCancel").textContent = t("close")
  try {
    await installBundle(bundle)
  } catch {
    if (shownBundle !== bundle) return
    pendingBundle = bundle
    say(t("inst_failed"))
    setBusy("instGo", false)
    return
  }
  await reloadContent()
  if (shownBundle !== bundle) return
  $("instTitle").textContent = bundle.info.name
  say(tf("inst_done", { name: bundle.info.name }))
  setBusy("instGo", false)
  show("instGo", false)
}

/** The installed bundles, each with a button that removes it. */
export async function renderInstalled(): Promise<void> {
  const bundles = await listInstalled()
  const rows = bundles.map(({ name, info, stats }) => {
    const row = element(
      html`<div class="instrow"><span>${named(info, name)} · ${stats && counted(stats)}</span></div>`,
    )
    const remove = chip(t("remove"), false, () =>
      askFirst(tf("inst_removeask", { name }), [t("remove"), takeAway]),
    )
    async function takeAway(): Promise<void> {
      remove.disabled = true
      try {
        await removeBundle(name)
        await reloadContent()
      } catch {
        // the store refused, so the bundle is still there
        remove.disabled = false
      }
    }
    row.append(remove)
    return row
  })
  $("installedList").replaceChildren(
    ...(rows.length ? [element(html`<h3 class="insth">${t("installed")}</h3>`), ...rows] : []),
  )
}

export function wireInstall(): void {
  onPress($("instGo"), doInstall)
  onPress($("instCancel"), () => {
    pendingBundle = null
    shownBundle = null
    show("installDlg", false)
  })
}
