import { element, html } from "../kit/markup.ts"
import { $ } from "../kit/page.ts"
import { type Activity, activities, guarded, type Tile } from "./activity.ts"
import { contentThere, DATA } from "./content.ts"
import { inEdition } from "./editions.ts"
import { afterLoad } from "./loading.ts"
import { inRoom } from "./rooms.ts"
import { go } from "./screens.ts"
import { S } from "./settings.ts"
import { t } from "./texts.ts"
import { onPress, wordLanguageChips } from "./widgets.ts"

/** The activities that this edition shows. */
export const editionDoors = (): Activity[] =>
  activities.tiles.filter(({ tile }) => tile && inEdition(DATA.variant, tile.id))

/** Makes the tiles, once; `renderHub` names and draws them. */
export function wireHub(): void {
  afterLoad.push(() => {
    for (const { code, tile } of activities.tiles) if (tile?.fromContent) guarded(code, () => drawTile(tile))
  })
  $("hubTiles").replaceChildren(
    ...activities.tiles.flatMap(one => {
      const { tile } = one
      if (!tile) return []
      const name = tile.id.replace(/^tile/, "")
      const button = element(
        html`<button type="button" id="${tile.id}" class="tile ${tile.tint}">
          <span id="pic${name}" class="pics"></span><span id="name${name}" class="name"></span>
        </button>`,
      )
      onPress(button, () =>
        inRoom(one.code, button, room => {
          room.before?.()
          go(tile.screen)
        }),
      )
      return [button]
    }),
  )
}

function drawTile(tile: Tile): void {
  const button = $(tile.id)
  const shown = inEdition(DATA.variant, tile.id)
  button.classList.toggle("hidden", !shown)
  button.querySelector(".name")!.textContent = tile.name[S.ui] ?? tile.name.en
  const box = button.querySelector<HTMLElement>(".pics")!
  box.replaceChildren()
  if (shown && (!tile.fromContent || contentThere())) tile.draw(box)
}

export function renderHub(): void {
  const title = t(DATA.variant === "games" ? "hub_title_games" : "hub_title")
  document.title = title
  $("hubTitle").textContent = title
  wordLanguageChips($("hubLangChips"), renderHub)
  for (const { code, tile } of activities.tiles) if (tile) guarded(code, () => drawTile(tile))
}
