/* Which world is on the stage: a new one, the remembered one or a saved one. */
import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { below, pick } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"
import { t } from "../shell/texts.ts"
import { onPress } from "../shell/widgets.ts"
import { dropRun } from "./clock.ts"
import { slControls, slHint } from "./controls.ts"
import { type Chip, MOST_GONE, MOST_SAVED, type SlSavedWorld, type StoredWorld } from "./defaults.ts"
import { ask, closeButton, closeDlg, slDlg } from "./dialog.ts"
import { SL_THEMES } from "./kinds.ts"
import { slRebuild, slRender, slShapeNow, slThumb } from "./stage.ts"
import { SL, slKeepCurrent, storedWorld } from "./state.ts"
import { slSane } from "./stored.ts"
import { slt } from "./texts.ts"
import { type SlWorld, slMakeWorld } from "./world.ts"

export const SL_THEME_ICON: Record<Chip, string> = {
  random: "🎲",
  castle: "🏰",
  nature: "🌲",
  island: "🏝️",
  volcano: "🌋",
  desert: "🏜️",
}

export function slAfterWorld(): void {
  dropRun()
  slControls()
  slRebuild()
  slRender()
  slKeepCurrent()
}

export function openWorld({ theme, seed, shape, dinos }: StoredWorld, chip: Chip): void {
  SL.world = slMakeWorld(theme, seed, shape)
  SL.dinos = slSane(dinos)
  SL.sel = -1
  SL.drag = null
  SL.themeKey = S.sl.theme = chip
  slAfterWorld()
}

export function slNewWorld(key: Chip): void {
  const theme = key === "random" ? pick(SL_THEMES) : key
  openWorld({ theme, seed: 1 + below(2147483000), shape: slShapeNow(), dinos: [] }, key)
}

export function slAskNew(key: Chip): void {
  if (SL.dinos.length) ask(slt("sl_new"), slt("ask_new"), slt("sl_new"), () => slNewWorld(key))
  else slNewWorld(key)
}

export function slBuildThemes(): void {
  $("slThemes").replaceChildren(
    ...(["random", ...SL_THEMES] as const).map(key => {
      const chip = element(
        html`<button type="button" class="sltheme" data-key="${key}">
          <span class="em" aria-hidden="true">${withSigns(SL_THEME_ICON[key])}</span>${slt(`th_${key}`)}
        </button>`,
      )
      onPress(chip, () => slAskNew(key))
      return chip
    }),
  )
}

/** The saved worlds when that one is removed: it stays behind the others, with the last that were. */
function without(entry: SlSavedWorld): SlSavedWorld[] {
  const rest = S.sl.saved.filter(one => one !== entry)
  const gone = [{ ...entry, gone: true as const }, ...rest.filter(one => one.gone)]
  return [...rest.filter(one => !one.gone), ...gone.slice(0, MOST_GONE)]
}

/** Tells whether it was written. In a full store, the worlds that were removed make way. */
const storeWorlds = (saved: SlSavedWorld[], n = S.sl.n): boolean =>
  [saved, saved.filter(one => !one.gone)].some(list => {
    change(S.sl, { n, saved: list })
    return saveSettings()
  })

function keepWorld(world: SlWorld, worlds: SlSavedWorld[]): void {
  const { saved, n } = S.sl
  const name = `${slt(`th_${world.theme}`)} ${n + 1}`
  const entry = { name, ...storedWorld(world), when: Date.now(), thumb: slThumb(world) }
  if (storeWorlds([entry, ...worlds], n + 1)) {
    SFX.match()
    slHint(slt("hint_saved"), 1800)
  } else {
    change(S.sl, { n, saved })
    SFX.miss()
    slHint(slt("hint_many"))
  }
}

const pictureOf = ({ thumb }: SlSavedWorld) =>
  html`<span class="slthumb">${thumb && html`<img src="${thumb}" alt="" draggable="false">`}</span>`

/** A question about that world, with its picture. */
const about = (entry: SlSavedWorld, question: string) =>
  html`${pictureOf(entry)}<div class="tktext">${question}</div>`

export function slSave(): void {
  const { world } = SL
  if (!world) return
  const there = S.sl.saved.filter(one => !one.gone)
  if (there.length < MOST_SAVED) {
    keepWorld(world, S.sl.saved)
    return
  }
  const oldest = there[there.length - 1]
  const question = slt("ask_room", { n: there.length, name: oldest.name })
  ask(slt("sl_save"), about(oldest, question), t("remove"), () => keepWorld(world, without(oldest)))
}

/** Does the stage show what is saved? */
function isSaved(): boolean {
  const text = ({ theme, seed, shape, dinos }: StoredWorld) => JSON.stringify([theme, seed, shape, dinos])
  const shown = SL.world && text(storedWorld(SL.world))
  return S.sl.saved.some(one => !one.gone && text(one) === shown)
}

export function slLoadWorld(entry: SlSavedWorld): void {
  const open = () => {
    closeDlg()
    openWorld(entry, entry.theme)
  }
  if (!SL.dinos.length || isSaved()) open()
  else ask(slt("sl_load"), about(entry, slt("ask_load", { name: entry.name })), slt("sl_load"), open)
}

/** Gives the way back to the list as it is scrolled now. */
function backToList(): () => void {
  const { scrollTop } = $("slDlgBody")
  return () => {
    slShowLoad()
    $("slDlgBody").scrollTop = scrollTop
  }
}

function askForget(entry: SlSavedWorld): void {
  const showAgain = backToList()
  const forget = () => {
    storeWorlds(without(entry))
    showAgain()
  }
  const question = about(entry, slt("ask_del", { name: entry.name }))
  ask(slt("load_title"), question, t("remove"), forget, showAgain)
}

function putBack(entry: SlSavedWorld): void {
  const { gone: _, ...world } = entry
  storeWorlds([world, ...S.sl.saved.filter(one => one !== entry)])
  backToList()()
}

function savedCell(entry: SlSavedWorld): HTMLElement {
  const { name, dinos, gone } = entry
  const cell = element(
    html`<div class="${gone ? "slsv gone" : "slsv"}">
      <button type="button" class="slopen">
        ${pictureOf(entry)}
        <span class="slname">${name} · ${dinos.length}</span>
      </button>
      <button type="button" class="slsvx" aria-label="${slt(gone ? "sl_back" : "sl_del")}">${withSigns(gone ? "↩" : "✕")}</button>
    </div>`,
  )
  onPress(cell.querySelector(".slopen")!, () => (gone ? putBack(entry) : slLoadWorld(entry)))
  onPress(cell.querySelector(".slsvx")!, () => (gone ? putBack(entry) : askForget(entry)))
  return cell
}

export function slShowLoad(): void {
  const { saved } = S.sl
  const grid = element(html`<div class="slsaved"></div>`)
  grid.append(...saved.map(savedCell))
  grid.querySelector(".gone")?.before(element(html`<h3 class="slgone">${slt("load_gone")}</h3>`))
  slDlg(slt("load_title"), saved.length ? box => box.append(grid) : slt("load_empty"), [closeButton()])
}
