/** What stands beside the stage: the side chips, the buttons, and the strips of categories and things. */
import { draw, element, html } from "../kit/markup.ts"
import { $, light } from "../kit/page.ts"
import { change } from "../kit/records.ts"
import { isRoomy } from "../shell/device.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { fillChips } from "../shell/widgets.ts"
import { sideOf, wrCatOf, wrD, wrItemsIn, wrSlotsOf } from "./data.ts"
import { type Side, WR_SIDES } from "./defaults.ts"
import { wrItemCanvas } from "./draw.ts"
import { wrDraw } from "./stage.ts"
import { shownCategory, WRS } from "./state.ts"
import { itemName, wrName, wrt } from "./texts.ts"

/** How much larger than on a phone the pictures are drawn. */
const pictureScale = (): number => (isRoomy() ? 1.6 : 1)

function stripButton(
  kind: string,
  key: string,
  name: string,
  shows: string | undefined,
  w: number,
  h: number,
) {
  const button = element(
    html`<button type="button" class="${kind}" data-key="${key}">
      <span class="wrlbl">${name}</span><span class="wrmarks"></span>
    </button>`,
  )
  const scale = pictureScale()
  if (shows) button.prepend(wrItemCanvas(shows, Math.round(w * scale), Math.round(h * scale)))
  return button
}

/** The buttons stay while they show the same, so that a second finger and the focus keep hold of theirs. */
function strip(id: string, keys: string[], make: (key: string) => HTMLElement): HTMLElement[] {
  const box = $(id)
  const shows = [S.ui, pictureScale(), ...keys].join()
  if (shown.get(id) !== shows) box.replaceChildren(...keys.map(make))
  shown.set(id, shows)
  return [...box.children] as HTMLElement[]
}

const shown = new Map<string, string>()

function renderCategories(): void {
  const { categories } = wrD()
  const buttons = strip(
    "wrCats",
    categories.map(({ key }) => key),
    key => stripButton("wrcat", key, wrName(wrCatOf(key)), wrItemsIn(key)[0], 44, 36),
  )
  categories.forEach((category, i) => {
    light(buttons[i], category.key === WRS.cat)
    const worn = wrSlotsOf(category).some(slot => WRS.outfit[slot])
    draw(buttons[i].lastElementChild!, html`${worn && html`<span class="dot"></span>`}`)
  })
}

function renderItems(): void {
  const keys = wrItemsIn(WRS.cat)
  const buttons = strip("wrItems", keys, key => stripButton("writem", key, itemName(key), key, 66, 56))
  keys.forEach((key, i) => {
    const slots = Object.keys(WRS.outfit).filter(slot => WRS.outfit[slot] === key)
    const marks = slots
      .flatMap(slot => sideOf(slot) ?? [])
      .map(side => html`<span class="lr ${side}">${wrt(`side.${side}s`)}</span>`)
    if (slots.length) marks.push(html`<span class="ck">${withSigns("✓")}</span>`)
    light(buttons[i], slots.length > 0)
    draw(buttons[i].lastElementChild!, marks)
  })
}

export function wrRenderPanel(): void {
  renderCategories()
  renderItems()
  const sides = WR_SIDES.map(side => [side, wrt(`side.${side}`)] as const)
  fillChips($("wrSide"), sides, WRS.side, side => choose(WRS.cat, side))
  $("wrSide").classList.toggle("unsided", !shownCategory()?.sided)
  $("wrClear").textContent = wrt("btn.clear")
  $<HTMLButtonElement>("wrUndo").disabled = !WRS.undo.length
  $<HTMLButtonElement>("wrReplay").disabled = !WRS.steps.length
}

/** Shows a category and a side, and keeps both for the next visit. */
export function choose(cat: string, side: Side = WRS.side): void {
  change(WRS, { cat, side })
  change(S.wr, { cat, side })
  saveSettings()
  wrRenderPanel()
  wrDraw()
}

/** Scrolls both strips to what is lit in them. */
export function revealLit(): void {
  for (const id of ["wrCats", "wrItems"])
    $(id).querySelector(".on")?.scrollIntoView({ block: "nearest", inline: "center" })
}
