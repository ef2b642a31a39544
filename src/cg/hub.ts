import { draw, element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { completed } from "../kit/records.ts"
import { go } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { crest } from "../table/crest.ts"
import { CG_DEFAULTS, cgComplete } from "./defaults.ts"
import { cgCard } from "./draw.ts"
import { savedMatch } from "./saved.ts"
import { cgt } from "./texts.ts"
import { type CardGameInfo, CGW } from "./window.ts"

export function cgSettingsLoad(): void {
  S.cg = completed(CG_DEFAULTS, S.cg)
  cgComplete(S.cg)
}

function gameTile(game: CardGameInfo): HTMLElement {
  const tile = element(
    html`<button type="button" class="tile cgtile" data-game="${game.gid}" style="--felt: ${game.felt}">
      <span class="cgcards">${game.preview.map(card => cgCard(card))}</span>
      <b class="name">${cgt(`${game.prefix}_title`)}</b>
      <small>${cgt(`${game.prefix}_subtitle`)}</small>
    </button>`,
  )
  tile.addEventListener("click", () => {
    SFX.click()
    CGW.gid = game.gid
    go("cglobby")
  })
  return tile
}

export function cgRenderHub(): void {
  $("cgHubTitle").textContent = cgt("hub_title")
  const list = $("cgHubList")
  draw(list, html`<p class="cgsub">${cgt("hub_subtitle")}</p>`)
  for (const group of ["tricks", "other"] as const) {
    const games = CGW.games.filter(game => game.group === group)
    if (games.length === 0) continue
    const grid = element(html`<div class="cggrid"></div>`)
    grid.append(...games.map(gameTile))
    list.append(element(html`<h2 class="cggroup">${cgt(`hub_group_${group}`)}</h2>`), grid)
  }
}

export function cgRenderLobby(): void {
  const game = CGW.games.find(({ gid }) => gid === CGW.gid)
  if (!game) return
  cgSettingsLoad()
  const win = new game.cls()
  win.saved = savedMatch(game)
  CGW.lobby = win
  $("cgLobbyTitle").textContent = win.title()
  const page = $("cgLobbyPage")
  page.style.setProperty("--felt", game.felt)
  page.querySelector(".crest")?.remove()
  page.prepend(
    crest("cgcrest", box =>
      draw(
        box,
        game.preview.map(card => cgCard(card, { size: "lg" })),
      ),
    ),
  )
  win.renderLobby($("cgLobby"))
}
