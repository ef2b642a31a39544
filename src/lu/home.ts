import { html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { cardTile } from "../shell/card-tile.ts"
import { DATA } from "../shell/content.ts"
import { go } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { withSigns } from "../shell/signs.ts"
import { t } from "../shell/texts.ts"
import { fillChips } from "../shell/widgets.ts"
import type { LU_DEFAULTS } from "./defaults.ts"
import { luCourseName, luStart } from "./game.ts"
import { bestOf } from "./stats.ts"
import { pt, px } from "./texts.ts"
import { MIX, MIX_WORDS, playableCards } from "./words.ts"

type Options = typeof LU_DEFAULTS

/** One row of choices, under ids that begin with `id`. */
function option<K extends keyof Options>(
  id: string,
  label: string,
  key: K,
  items: readonly (readonly [Options[K], string])[],
): void {
  $(`${id}Label`).textContent = label
  fillChips($(`${id}Chips`), items, S.lu[key], value => {
    S.lu[key] = value
    saveSettings()
    luRenderHome()
  })
}

export function luRenderHome(): void {
  $("luTitle").textContent = pt("app.title")
  const onOff = [
    [true, t("on")],
    [false, t("off")],
  ] as const
  option("luLang", px("lang"), "lang", [
    ["sv", "Svenska"],
    ["ru", "Русский"],
    ["en", "English"],
  ])
  option("luCase", px("case"), "case", [
    ["upper", "ABC"],
    ["lower", "abc"],
  ])
  $("luMoreLabel").textContent = px("more")
  option("luDecoy", px("decoys"), "decoys", [
    ["none", px("none")],
    ["few", px("few")],
    ["many", px("many")],
  ])
  option("luHelp", px("help"), "helpAfter", [
    [0, px("off")],
    [2, "2"],
    [3, "3"],
    [5, "5"],
  ])
  option("luShow", px("show"), "showWord", onOff)
  option("luShuffle", px("shuffle"), "shuffle", onOff)
  const all = playableCards(MIX, S.lu.lang)
  $("luCourses").replaceChildren(
    ...courseTile(MIX, px("mix"), Math.min(MIX_WORDS, all.length), all[Math.floor(all.length / 2)]),
    ...DATA.courseOrder.flatMap(course => {
      const cards = playableCards(course, S.lu.lang)
      return courseTile(course, luCourseName(course), cards.length, cards[0])
    }),
  )
}

function courseTile(course: string, name: string, count: number, picture: string): HTMLElement[] {
  if (count < 1) return []
  const best = bestOf(course, S.lu.lang)
  const won = best === undefined ? null : html`  <b>${withSigns("★")} ${best}/${3 * count}</b>`
  const tile = cardTile(picture, name, html`<small>${pt("words_done", count)}${won}</small>`, () => {
    go("lugame")
    luStart(course)
  })
  tile.dataset.course = course
  return [tile]
}
