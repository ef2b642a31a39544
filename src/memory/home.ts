import { element, html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { cardTile } from "../shell/card-tile.ts"
import { type Course, DATA } from "../shell/content.ts"
import { openHistory } from "../shell/history.ts"
import { pictureCanvas } from "../shell/prims.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { openSettings } from "../shell/settings-sheet/sheet.ts"
import { t } from "../shell/texts.ts"
import { chipRow, onPress, wordLanguageChips } from "../shell/widgets.ts"
import { buildFace } from "./draw.ts"
import { courseKeys, launch, usableCards } from "./game.ts"
import { type DealtCard, langsOf, MODES, type Mode } from "./rules.ts"

const MIN_CARDS = 3

/** Keeps a choice and draws the page again. */
function choose<K extends "mode" | "numMax" | "numSet">(key: K, value: (typeof S)[K]): void {
  S[key] = value
  saveSettings()
  renderHome()
}

export function renderHome(): void {
  document.title = t("title")
  $("appTitle").textContent = t("title")
  renderLangChips()
  renderModes()
  renderNumberPanel()
  renderThemes()
}

export const renderLangChips = (): void => wordLanguageChips($("langChips"), renderHome)

const GLYPHS: Record<Mode, { card?: string; text?: string }> = {
  pic: { card: "cat" },
  picword: { card: "dog", text: "Aa" },
  word: { text: "Aa" },
  num: { text: "123" },
}

export function renderModes(): void {
  $("modes").replaceChildren(
    ...MODES.map(mode => {
      const { card, text } = GLYPHS[mode]
      const on = mode === S.mode
      const button = element(
        html`<button type="button" class="${on ? "memmode on" : "memmode"}" aria-pressed="${String(on)}">
          <span class="glyph">${text ? html`<b>${text}</b>` : null}</span><span>${t(`mode_${mode}`)}</span>
        </button>`,
      )
      const picture = card && DATA.cards.get(card)
      if (picture) button.firstElementChild!.prepend(pictureCanvas(picture.prims, 44, 36))
      onPress(button, () => choose("mode", mode))
      return button
    }),
  )
}

function sampleCard(kind: DealtCard["kind"]): HTMLElement {
  const card = element(html`<span class="mcard up"></span>`)
  card.append(buildFace({ pair: 0, kind, key: "num_3", num: 3, langs: langsOf(S.lang) }, 96, 120))
  return card
}

export function renderNumberPanel(): void {
  show("numberPanel", S.mode === "num")
  if (S.mode !== "num") return
  const most = [5, 8, 10, 12, 15, 20].map(n => [n, String(n)] as const)
  const sets = (["one", "dots", "word"] as const).map(set => [set, t(`set_${set}`)] as const)
  $("numberRows").replaceChildren(
    chipRow(t("numMax"), most, S.numMax, value => choose("numMax", value)),
    chipRow(t("numSet"), sets, S.numSet, value => choose("numSet", value)),
  )
  $("numPair").replaceChildren(
    ...(["digit", S.numSet === "one" ? "digit" : S.numSet] as const).map(sampleCard),
  )
  $("numStart").textContent = t("start")
}

/** A theme's names for its tile, by the word language. */
export function themeName({ name }: Course): [string, string] {
  const [english, swedish, russian] = name
  if (S.lang === "ru") return [russian || english, ""]
  return [swedish || english, S.lang === "both" ? (russian ?? "") : ""]
}

export function renderThemes(): void {
  show("themePanel", S.mode !== "num")
  if (S.mode === "num") return
  // a list that is emptied first jumps to its top when the phone is turned
  const panel = document.createElement("div")
  addTheme(panel, "*", t("mix"), "", "star", MIN_CARDS)
  for (const key of DATA.courseOrder)
    addTheme(panel, key, ...themeName(DATA.courses.get(key)!), "", MIN_CARDS)
  $("themePanel").replaceChildren(...panel.children)
}

/** A theme's tile, if enough of its cards can be played now. */
export function addTheme(
  box: HTMLElement,
  key: string,
  name1: string,
  name2: string,
  cardKey: string,
  minCards: number,
): void {
  const usable = usableCards(courseKeys(key), S.mode, S.lang)
  if (usable.length < minCards) return
  const picture = usable.includes(cardKey) ? cardKey : usable[0]
  const tile = cardTile(picture, name1, name2 ? html`<small>${name2}</small>` : null, () => launch(key))
  tile.dataset.theme = key
  box.append(tile)
}

export function wireHome(): void {
  onPress($("gearBtn"), () => openSettings("memory"))
  onPress($("histBtn"), () => openHistory())
  onPress($("numStart"), () => launch("*"))
}
