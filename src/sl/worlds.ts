/* Which world is on the stage: a new one, the remembered one or a saved one. */
import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { below, pick } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { askFirst } from "../shell/dialog.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"
import { t } from "../shell/texts.ts"
import { onPress } from "../shell/widgets.ts"
import { dropRun } from "./clock.ts"
import { slControls, slHint } from "./controls.ts"
import { type Chip, MOST_SAVED, type SlSavedWorld, type StoredWorld } from "./defaults.ts"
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

const without = (entry: SlSavedWorld) => S.sl.saved.filter(one => one !== entry)

/** An earlier version gave none to worlds that it had kept by itself. */
const nameOf = ({ name, theme }: SlSavedWorld): string => name || slt(`th_${theme}`)

function tellSaved(): void {
  SFX.match()
  slHint(slt("hint_saved"), 1800)
}

function keepWorld(world: SlWorld, worlds: SlSavedWorld[]): void {
  const { saved, n } = S.sl
  const name = `${slt(`th_${world.theme}`)} ${n + 1}`
  const entry = { name, ...storedWorld(world), when: Date.now(), thumb: slThumb(world) }
  change(S.sl, { n: n + 1, saved: [entry, ...worlds] })
  if (saveSettings()) tellSaved()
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
  html`${pictureOf(entry)}<div class="tktext">${withSigns(question)}</div>`

/** Does the stage show what is saved? */
function isSaved(): boolean {
  const text = ({ theme, seed, shape, dinos }: StoredWorld) => JSON.stringify([theme, seed, shape, dinos])
  const shown = SL.world && text(storedWorld(SL.world))
  return S.sl.saved.some(one => text(one) === shown)
}

export function slSave(): void {
  const { world } = SL
  const { saved } = S.sl
  if (!world) return
  if (isSaved()) tellSaved()
  else if (saved.length < MOST_SAVED) keepWorld(world, saved)
  else {
    // the emptiest, and of those the oldest
    const least = saved.toSorted((a, b) => b.dinos.length - a.dinos.length).at(-1)!
    const question = about(least, slt("ask_room", { n: saved.length, name: nameOf(least) }))
    askFirst(question, [t("remove"), () => keepWorld(world, without(least))], [slt("sl_no")])
  }
}

export function slLoadWorld(entry: SlSavedWorld): void {
  const open = () => {
    closeDlg()
    openWorld(entry, entry.theme)
  }
  const question = about(entry, slt("ask_load", { name: nameOf(entry) }))
  if (!SL.dinos.length || isSaved()) open()
  else askFirst(question, [slt("sl_load"), open], [slt("sl_no")])
}

function askForget(entry: SlSavedWorld): void {
  const forget = () => {
    const { scrollTop } = $("slDlgBody")
    S.sl.saved = without(entry)
    saveSettings()
    slShowLoad()
    $("slDlgBody").scrollTop = scrollTop
  }
  const question = about(entry, slt("ask_del", { name: nameOf(entry) }))
  askFirst(question, [t("remove"), forget], [slt("sl_no")])
}

function savedCell(entry: SlSavedWorld): HTMLElement {
  const cell = element(
    html`<div class="slsv">
      <button type="button" class="slopen">
        ${pictureOf(entry)}
        <span class="slname">${nameOf(entry)} · ${entry.dinos.length}</span>
      </button>
      <button type="button" class="slsvx" aria-label="${slt("sl_del")}">${withSigns("✕")}</button>
    </div>`,
  )
  onPress(cell.querySelector(".slopen")!, () => slLoadWorld(entry))
  onPress(cell.querySelector(".slsvx")!, () => askForget(entry))
  return cell
}

export function slShowLoad(): void {
  const { saved } = S.sl
  const grid = element(html`<div class="slsaved"></div>`)
  grid.append(...saved.map(savedCell))
  slDlg(slt("load_title"), saved.length ? box => box.append(grid) : slt("load_empty"), [closeButton()])
}
