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
import { slMakeWorld } from "./world.ts"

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
  SL.found = storedWorld(SL.world)
  slAfterWorld()
}

export function slNewWorld(key: Chip): void {
  const theme = key === "random" ? pick(SL_THEMES) : key
  openWorld({ theme, seed: 1 + below(2147483000), shape: slShapeNow(), dinos: [] }, key)
}

export function slAskNew(key: Chip): void {
  const make = () => {
    setAside()
    slNewWorld(key)
  }
  if (SL.dinos.length) ask(slt("sl_new"), slt("ask_new"), slt("sl_new"), make)
  else make()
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

/** What was never saved has no name. */
const nameOf = ({ name, theme }: SlSavedWorld): string => name || slt(`th_${theme}`)

/**
 * That world lies first among the removed ones, behind the saved ones. Of the others those make way that were never
 * saved, the emptiest first.
 */
function withRemoved(entry: SlSavedWorld, worlds = S.sl.saved): SlSavedWorld[] {
  const others = worlds.filter(one => one !== entry)
  const gone = others.filter(one => one.gone)
  const worth = ({ name, dinos }: SlSavedWorld) => dinos.length + (name ? 100 : 0)
  const best = gone.toSorted((a, b) => worth(b) - worth(a)).slice(0, MOST_GONE - 1)
  return [
    ...others.filter(one => !one.gone),
    { ...entry, gone: true },
    ...gone.filter(one => best.includes(one)),
  ]
}

/** Tells whether it was written. In a full store, the worlds that were removed make way. */
function storeWorlds(saved: SlSavedWorld[], n = S.sl.n): boolean {
  change(S.sl, { n, saved })
  return saveSettings() || (!!saved.at(-1)?.gone && storeWorlds(saved.slice(0, -1), n))
}

const textOf = ({ theme, seed, shape, dinos }: StoredWorld) => JSON.stringify([theme, seed, shape, dinos])

/** Before a world that isn't saved changes or goes: it lies with the removed ones, in place of what it was before. */
export function setAside(world = SL.world && storedWorld(SL.world)): void {
  const { saved } = S.sl
  if (!world?.dinos.length || saved.some(one => textOf(one) === textOf(world))) return
  const wasLess = (one: SlSavedWorld) =>
    one.gone && !one.name && one.seed === world.seed && one.dinos.length < world.dinos.length
  const others = saved.filter(one => !wasLess(one))
  storeWorlds(withRemoved({ name: "", ...world, when: Date.now(), thumb: slThumb(world) }, others))
}

function tellSaved(): void {
  SFX.match()
  slHint(slt("hint_saved"), 1800)
}

function keepWorld(world: StoredWorld, worlds: SlSavedWorld[]): void {
  const { saved, n } = S.sl
  const name = `${slt(`th_${world.theme}`)} ${n + 1}`
  if (storeWorlds([{ name, ...world, when: Date.now(), thumb: slThumb(world) }, ...worlds], n + 1))
    tellSaved()
  else {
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

/** Does the stage show what is saved? */
function isSaved(): boolean {
  const shown = SL.world && textOf(storedWorld(SL.world))
  return S.sl.saved.some(one => !one.gone && textOf(one) === shown)
}

export function slSave(): void {
  const world = SL.world && storedWorld(SL.world)
  if (!world) return
  const there = S.sl.saved.filter(one => !one.gone)
  if (isSaved()) tellSaved()
  else if (there.length < MOST_SAVED) keepWorld(world, S.sl.saved)
  else {
    // the emptiest, and of those the oldest
    const least = there.toSorted((a, b) => b.dinos.length - a.dinos.length).at(-1)!
    const question = slt("ask_room", { n: there.length, name: nameOf(least) })
    ask(slt("sl_save"), about(least, question), t("remove"), () => keepWorld(world, withRemoved(least)))
  }
}

export function slLoadWorld(entry: SlSavedWorld): void {
  const open = () => {
    closeDlg()
    setAside()
    openWorld(entry, entry.theme)
  }
  if (!SL.dinos.length || isSaved()) open()
  else ask(slt("sl_load"), about(entry, slt("ask_load", { name: nameOf(entry) })), slt("sl_load"), open)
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
    storeWorlds(withRemoved(entry))
    showAgain()
  }
  const question = about(entry, slt("ask_del", { name: nameOf(entry) }))
  ask(slt("load_title"), question, t("remove"), forget, showAgain)
}

function putBack(entry: SlSavedWorld): void {
  const { gone: _, ...world } = entry
  storeWorlds([world, ...S.sl.saved.filter(one => one !== entry)])
  backToList()()
}

function savedCell(entry: SlSavedWorld): HTMLElement {
  const { dinos, gone } = entry
  const cell = element(
    html`<div class="${gone ? "slsv gone" : "slsv"}">
      <button type="button" class="slopen">
        ${pictureOf(entry)}
        <span class="slname">${nameOf(entry)} · ${dinos.length}</span>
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
