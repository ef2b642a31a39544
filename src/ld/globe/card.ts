/** The card of the chosen country, and choosing one. */

import { element, html, svg } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { capitalised } from "../../kit/texts.ts"
import { canSpeak, hush } from "../../sc/voice.ts"
import { S } from "../../shell/settings.ts"
import { addSigns, writeText } from "../../shell/signs.ts"
import { fillChips } from "../../shell/widgets.ts"
import { box, button, nameButton } from "../buttons.ts"
import { ldSvgEl } from "../scenes.ts"
import { ldt } from "../texts.ts"
import { ldSpeakNow } from "../voice.ts"
import { ldL } from "../words.ts"
import { factsOf, nameOf } from "./facts.ts"
import { glideTo } from "./motion.ts"
import { G, type Scope } from "./state.ts"
import { continentName, hasNeighbours, ldBiggerList, ldCardLines, ldCompareRow, ldContIn } from "./wording.ts"
import { LD_WORLD } from "./world.ts"

const DISPUTED = ["N. Cyprus", "Somaliland", "Kosovo", "Palestine", "W. Sahara", "Taiwan"]

const STORIES = ["ld_langs", "ld_religion", "ld_age", "ld_how"]

const pointer = (path: string) =>
  svg`<svg viewBox="0 0 24 24" aria-hidden="true"><path d="${path}" fill="currentColor" stroke="currentColor"
    stroke-width="2" stroke-linejoin="round"/></svg>`
addSigns({ "▾": pointer("M6 8h12l-6 9z"), "▴": pointer("M6 16h12l-6-9z") })

/** Chooses a country, or none with -1. */
export function ldSelect(i: number, speak: boolean): void {
  change(G, { sel: i, auto: false, dirty: true })
  if (i >= 0) glideTo(i)
  ldRenderCard()
  hush()
  if (i >= 0 && speak && S.ld.talk) ldSpeakCountry(i)
  $("ldCard").scrollTop = 0
}

export function ldSpeakCountry(i: number): void {
  if (factsOf(i))
    ldSpeakNow([nameOf(i), ...ldCardLines(i).map(line => line.join(": ").replace(/\.$/, ""))].join(". "))
}

const paragraph = (classes: string, text: string) => element(html`<p class="${classes}">${text}</p>`)

const fact = (label: string, text: string) =>
  element(html`<div class="ldfact"><small>${label}</small>${text}</div>`)

function speaker(classes: string, say: () => void): HTMLElement {
  const made = button(`iconbtn i-say ${classes}`, "", say)
  nameButton(made, "ld_listen")
  made.classList.toggle("hidden", !canSpeak())
  return made
}

/** The country and Sweden as squares whose areas are in proportion. */
export function ldSizeSvg(i: number): HTMLElement | undefined {
  if (i === G.sweden) return
  const most = Math.max(LD_WORLD[i].a, LD_WORLD[G.sweden].a)
  const name = factsOf(i) ? nameOf(i) : ""
  // each square has a column as wide as its name, so that a tiny one's isn't cut off
  const columns = [
    { area: LD_WORLD[i].a, label: name.length > 16 ? `${name.slice(0, 15)}…` : name, fill: "#ef8a62" },
    { area: LD_WORLD[G.sweden].a, label: ldt("ld_sweden"), fill: "#f6d365" },
  ].map(({ area, label, fill }) => {
    const side = Math.max(6, 86 * Math.sqrt(area / most))
    return { side, label, fill, width: Math.max(side, 7 * label.length) + 16 }
  })
  const used = columns[0].width + columns[1].width
  const width = Math.max(210, used)
  const squares = columns.map((column, n) => {
    const { side, label, fill } = column
    const x = (width - used) / 2 + n * columns[0].width + column.width / 2
    return svg`<rect x="${x - side / 2}" y="${94 - side}" width="${side}" height="${side}" rx="3" fill="${fill}" stroke="#fff"/>
      <text x="${x}" y="108" font-size="11" font-weight="800" fill="#e6ebff" text-anchor="middle">${label}</text>`
  })
  return ldSvgEl(width, 116, squares.join(""), "size")
}

export function ldCompareBox(i: number): HTMLElement {
  const [chips, list] = [box("chips ldcmpchips"), box("ldcmplist")]
  const { k } = LD_WORLD[i]
  const scopes: [Scope, string][] = [["world", ldt("ld_scope_world")]]
  // the Russian form can't stand without its preposition
  if (hasNeighbours(i)) scopes.push(["cont", S.ui === "ru" ? capitalised(ldContIn(k)) : continentName(k)])
  function showScope(scope: Scope): void {
    G.scope = scope
    fillChips(chips, scopes, scope, showScope)
    const bigger = ldBiggerList(i, scope)
    list.replaceChildren(
      paragraph(
        "ldcmphead",
        bigger.length ? ldt("ld_bigger_title", { n: bigger.length }) : ldt("ld_biggest"),
      ),
      ...bigger.map((j, place) =>
        button(
          "ldcmprow",
          html`<i>${place + 1}</i><b>${nameOf(j)}</b><small>${ldCompareRow(i, j)}</small>`,
          () => ldSelect(j, false),
        ),
      ),
    )
  }
  showScope(hasNeighbours(i) ? G.scope : "world")
  return box(G.cmpOpen ? "ldcmp" : "ldcmp hidden", chips, list)
}

function storyBox(i: number): HTMLElement {
  const lines = factsOf(i)?.adv?.map((story, n) => {
    const [label, text] = [ldt(STORIES[n]), ldL(story)]
    const line = fact(label, text)
    line.prepend(speaker("ldsay", () => ldSpeakNow(`${label}. ${text}`)))
    return line
  })
  return box("ldadv hidden", ...(lines ?? [paragraph("ldcardnote", ldt("ld_no_more"))]))
}

/** A box with the button that opens and closes it. */
function folding(
  content: HTMLElement,
  closedKey: string,
  openKey: string,
  changed?: (open: boolean) => void,
): HTMLElement[] {
  const toggle = button("bigbtn ldmore", "", () => {
    const open = !content.classList.toggle("hidden")
    label(open)
    changed?.(open)
    if (open) content.scrollIntoView({ behavior: "smooth", block: "nearest" })
  })
  function label(open: boolean): void {
    writeText(toggle, open ? `▴ ${ldt(openKey)}` : `▾ ${ldt(closedKey)}`)
    toggle.setAttribute("aria-expanded", String(open))
  }
  label(!content.classList.contains("hidden"))
  return [toggle, content]
}

export function ldRenderCard(): void {
  const [card, i] = [$("ldCard"), G.sel]
  if (i < 0) {
    card.replaceChildren(
      paragraph("ldcardhint", ldt("ld_pick_country")),
      paragraph("ldcardnote", ldt("ld_note_small")),
    )
    return
  }
  // the globe glides on under a second tap, which would choose another country
  const name = element(html`<h2 class="ldcardname" data-taps="turn">${nameOf(i)}</h2>`)
  const words = nameOf(i).split(/[ -]/)
  name.style.setProperty("--word", String(Math.max(...words.map(word => word.length))))
  const parts = [
    box(
      "ldcardhead",
      name,
      speaker("", () => ldSpeakCountry(i)),
    ),
    ...ldCardLines(i).map(line => fact(...line)),
    ldSizeSvg(i),
    DISPUTED.includes(LD_WORLD[i].n) && paragraph("ldcardnote", ldt("ld_disputed")),
    ...folding(ldCompareBox(i), "ld_compare", "ld_compare", open => (G.cmpOpen = open)),
    ...folding(storyBox(i), "ld_more", "ld_less"),
  ]
  card.replaceChildren(...parts.filter(part => !!part))
}
