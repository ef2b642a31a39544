import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { fillChips, onPress } from "../shell/widgets.ts"
import { boardName } from "./beads/state.ts"
import { BEADS } from "./beads/table.ts"
import { JIG_ORDER, MZ_ORDER } from "./defaults.ts"
import { crMatchOk } from "./match/rules.ts"
import { crThemeOk } from "./maze/rules.ts"
import { crStart } from "./modes.ts"
import { choose } from "./page.ts"
import { CR_MODES, CRS, type Kind } from "./session.ts"
import { crSpotOk } from "./spot/rules.ts"
import { CR } from "./store.ts"
import { crLabel, crt } from "./texts.ts"
import { beadTile, MODE_TILES, sceneTile, setTile, storyTile, surpriseTile } from "./tiles.ts"

type Item = [key: string, picture: HTMLCanvasElement, name: string, more?: string]

const TINTS: Record<Kind, string> = {
  colour: "sun",
  match: "sky",
  spot: "rose",
  maze: "leaf",
  jigsaw: "grape",
  beads: "orange",
}

function tile(kind: Kind, [key, picture, name, more]: Item, open: () => void): HTMLElement {
  const button = element(
    html`<button type="button" class="theme tile crtile ${TINTS[kind]}" data-key="${key}">
      <span class="pics"></span><span class="name">${name}</span>${more && html`<span class="name2">${more}</span>`}
    </button>`,
  )
  button.firstElementChild!.append(picture)
  onPress(button, open)
  return button
}

export function crRenderHome(): void {
  $("crTitle0").textContent = crt("app.title")
  $("crModes").replaceChildren(
    ...CR_MODES.map(kind =>
      tile(kind, [kind, MODE_TILES[kind](), crt(`mode.${kind}`), crt(`mode.${kind}.desc`)], () => {
        CRS.mode = kind
        go("crpick")
        $("crList").scrollTop = 0
      }),
    ),
  )
}

/** "8 pairs", in the form that the number takes. */
const pairsText = (n: number): string =>
  crt(new Intl.PluralRules(S.ui).select(n) === "few" ? "pairs.3" : "pairs.6").replace(/^\d+/, String(n))

/** What each activity has to offer; nothing whose pictures are missing. */
const ITEMS: Record<Kind, () => Item[]> = {
  colour: () =>
    CR.pics.map(pic => [
      pic.key,
      sceneTile(pic),
      crLabel(pic.name),
      crt("pick.parts", pic.parts.filter(part => part.fillable).length),
    ]),
  jigsaw: () => CR.pics.map(pic => [pic.key, sceneTile(pic), crLabel(pic.name)]),
  spot: () =>
    CR.spots
      .filter(crSpotOk)
      .map(spot => [spot.key, sceneTile(CR.picByKey.get(spot.picture)!), crLabel(spot.name)]),
  match: () =>
    CR.matches
      .filter(crMatchOk)
      .map(set => [set.key, setTile(set), crLabel(set.name), pairsText(set.pairs.length)]),
  maze() {
    const stories = CR.themeOrder
      .filter(crThemeOk)
      .map((key): Item => [key, storyTile(CR.themes.get(key)!), crLabel(CR.themeName.get(key))])
    return stories.length ? [["*", surpriseTile(), crt("theme.random")], ...stories] : []
  },
  beads: () =>
    BEADS.order.filter(key => BEADS.boards.has(key)).map(key => [key, beadTile(key), boardName(key)]),
}

type Setting = "pairs" | "jig" | "diff"

/** An activity's one setting and its values, whose texts are "setting.value". */
const OPTIONS: Partial<Record<Kind, [Setting, readonly (typeof S.cr)[Setting][]]>> = {
  match: ["pairs", [3, 4, 5, 6]],
  jigsaw: ["jig", JIG_ORDER],
  maze: ["diff", MZ_ORDER],
}

function drawOptions(): void {
  const option = OPTIONS[CRS.mode]
  $("crOpts").replaceChildren()
  if (!option) return
  const [setting, values] = option
  const chips = values.map(value => [value, crt(`${setting}.${value}`)] as const)
  fillChips($("crOpts"), chips, S.cr[setting], value => {
    choose(setting, value)
    drawOptions()
  })
}

export function crRenderPick(): void {
  const { mode } = CRS
  $("crTitle1").textContent = crt(`mode.${mode}`)
  drawOptions()
  $("crList").replaceChildren(...ITEMS[mode]().map(item => tile(mode, item, () => crStart(mode, item[0]))))
}
