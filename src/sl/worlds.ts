/* Which world is on the stage: a new one, the remembered one or a saved one. */
import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { below, pick } from "../kit/random.ts"
import { change } from "../kit/records.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { SFX } from "../shell/sound.ts"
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
  if (SL.dinos.length) ask("sl_new", "ask_new", () => slNewWorld(key))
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

function keepWorld(world: SlWorld, worlds: SlSavedWorld[]): void {
  const { saved, n } = S.sl
  const name = `${slt(`th_${world.theme}`)} ${n + 1}`
  const entry = { name, ...storedWorld(world), when: Date.now(), thumb: slThumb(world) }
  change(S.sl, { n: n + 1, saved: [entry, ...worlds] })
  if (saveSettings()) {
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

export function slSave(): void {
  const { world } = SL
  if (!world) return
  const { saved } = S.sl
  if (saved.length < MOST_SAVED) {
    keepWorld(world, saved)
    return
  }
  const oldest = saved[saved.length - 1]
  const question = slt("ask_room", { n: saved.length, name: oldest.name })
  slDlg(slt("sl_save"), html`${pictureOf(oldest)}<div class="tktext">${question}</div>`, [
    {
      label: slt("sl_yes"),
      kind: "start",
      action: () =>
        keepWorld(
          world,
          S.sl.saved.filter(one => one !== oldest),
        ),
    },
    { label: slt("sl_no") },
  ])
}

export function slLoadWorld(entry: SlSavedWorld): void {
  closeDlg()
  openWorld(entry, entry.theme)
}

function askForget(entry: SlSavedWorld): void {
  const { scrollTop } = $("slDlgBody")
  const showAgain = () => {
    slShowLoad()
    $("slDlgBody").scrollTop = scrollTop
  }
  const forget = () => {
    S.sl.saved = S.sl.saved.filter(one => one !== entry)
    saveSettings()
    showAgain()
  }
  const question = slt("ask_del", { name: entry.name })
  slDlg(slt("load_title"), html`${pictureOf(entry)}<div class="tktext">${question}</div>`, [
    { label: slt("sl_yes"), kind: "start", action: forget },
    { label: slt("sl_no"), action: showAgain },
  ])
}

function savedCell(entry: SlSavedWorld): HTMLElement {
  const cell = element(
    html`<div class="slsv">
      <button type="button" class="slopen">
        ${pictureOf(entry)}
        <span class="slname">${entry.name} · ${entry.dinos.length}</span>
      </button>
      <button type="button" class="slsvx" aria-label="${slt("sl_del")}">${withSigns("✕")}</button>
    </div>`,
  )
  onPress(cell.querySelector(".slopen")!, () => slLoadWorld(entry))
  onPress(cell.querySelector(".slsvx")!, () => askForget(entry))
  return cell
}

export function slShowLoad(): void {
  const grid = element(html`<div class="slsaved"></div>`)
  grid.append(...S.sl.saved.map(savedCell))
  slDlg(slt("load_title"), S.sl.saved.length ? box => box.append(grid) : slt("load_empty"), [closeButton()])
}
