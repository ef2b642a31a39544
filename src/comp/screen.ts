/*
 * Draws a hub with a button for each game in COMP_GAMES, and a view of one game's pieces by
 * section. A tap in the hub stores the game in COMP.gid, which the view reads when it renders. The
 * view's chips store a tag in COMP.sort and render again, so the grouping is remembered by game
 * while the module lives.
 */
import { append, draw, html, type Markup } from "../kit/markup.ts"
import { $, onClick } from "../kit/page.ts"
import { go } from "../shell/screens.ts"
import { SFX } from "../shell/sound.ts"
import { dash, lookup } from "../shell/texts.ts"
import { chipRow } from "../shell/widgets.ts"
import { tileCrest } from "../table/crest.ts"
import { compData } from "./data.ts"
import { type CompRow, type CompSection, countOf, groupsOf, rowsOf, tagsOf } from "./list.ts"
import { compT } from "./texts.ts"

export const COMP = {
  /** The game whose list is shown. */
  gid: "",
  /** By game: the tag that its rows are grouped by. */
  sort: {} as Record<string, string>,
}

/** Each title is the game's own, in the menu language; `plain` stands in when its texts didn't come. */
const game = (id: string, plain: string, key = `${id}_title`, table = id) => ({
  id,
  title: () => lookup(table)(key).replace(key, plain),
})

export const COMP_GAMES = [
  game("deva", "Deva", "deva_title", "ui"),
  game("c4", "Connect Four", "app_title"),
  game("yz", "Yatzy"),
  game("mm", "Mastermind"),
  game("tk", "Tickrace"),
  game("nt", "No Thanks!"),
  game("rk", "Rack-O"),
  game("lv", "Las Vegas"),
  game("az", "Azul"),
]

export function compRenderHub(): void {
  $("compHubTitle").textContent = compT("title")
  const buttons = COMP_GAMES.map(({ id, title }) => {
    // Without a list the button is disabled and shows no count.
    const list = compData(id)
    return html`<button type="button" class="bigbtn" data-game="${id}"${!list && html` disabled`}><span class="compname">${title()}${list && html`   <span>(${countOf(rowsOf(list))})</span>`}</span></button>`
  })
  draw($("compHubList"), html`<p class="cgsub">${compT("pick")}</p>${buttons}`)
  // The buttons were drawn from COMP_GAMES in its order, so the index alone pairs a button with
  // its game.
  for (const [i, button] of $("compHubList").querySelectorAll("button").entries())
    button.prepend(tileCrest(COMP_GAMES[i].id) ?? "")
}

export function compWire(): void {
  onClick("compHubList", ({ target }) => {
    // The listener is on the whole list: a tap between the buttons, or on a disabled one, finds no
    // game and ends here.
    const gid = (target as Element).closest<HTMLElement>("button:enabled")?.dataset.game
    if (!gid) return
    SFX.click()
    // Must be set before go, since compRenderView takes the game from it.
    COMP.gid = gid
    go("compview")
    // The same element serves all games, so a scroll position could otherwise carry over from the
    // last one.
    $("compBody").scrollTop = 0
  })
}

const rowHtml = ({ n, name, note, guess }: CompRow): Markup =>
  html`<tr><td class="n">${n}</td><td><b>${name}</b>${guess && html` <i>(${compT("guess")})</i>`}${note && html`<div class="cnote">${note}</div>`}</td></tr>`

function sectionHtml({ title, rows }: CompSection, tag: string): Markup {
  // An empty tag leaves the rows in their own order, without group lines.
  const lines = tag
    ? groupsOf(rows, tag).map(
        ([value, group]) =>
          html`<tr class="grp"><td colspan="2">${value ?? compT("other")}${dash()}${countOf(group)}</td></tr>${group.map(rowHtml)}`,
      )
    : rows.map(rowHtml)
  // The heading counts pieces, not rows: two rows with n 2 and 4 show 6.
  return html`<div class="compsec"><h2>${title}${dash()}${countOf(rows)}</h2><table class="comptbl">${lines}</table></div>`
}

export function compRenderView(): void {
  const { gid, sort } = COMP
  const [body, list] = [$("compBody"), compData(gid)]
  $("compViewTitle").textContent =
    `${compT("title")}${dash()}${COMP_GAMES.find(one => one.id === gid)?.title() ?? gid}`
  // Comes before the appends below and draws only the message for a missing list; with a list, the
  // chips and sections are added after it.
  draw(body, html`${!list && html`<p class="tktext">${compT("missing")}</p>`}`)
  if (!list) return
  const tags = tagsOf(list)
  // Tag names are in the menu language, so a stored "Colour" isn't found once the list is Swedish
  // and has "Färg". The view then falls back to the default order.
  const chosen = tags.includes(sort[gid]) ? sort[gid] : ""
  // The empty tag stands first and is the way back from a grouping.
  const choices = ["", ...tags].map(tag => [tag, tag || compT("def")] as const)
  const choose = (tag: string) => {
    sort[gid] = tag
    compRenderView()
  }
  if (tags.length) body.append(chipRow(compT("sort"), choices, chosen, choose))
  append(
    body,
    html`<div class="compsecs">${list.sections.map(section => sectionHtml(section, chosen))}</div>
      <div class="comptotal">${compT("total")}: ${countOf(rowsOf(list))}</div>`,
  )
}
