import { element, html } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { afterPaint, idle } from "../kit/timers.ts"
import { type Activity, activities, guarded } from "./activity.ts"
import { contentThere, DATA } from "./content.ts"
import { inEdition } from "./editions.ts"
import { inRoom } from "./rooms.ts"
import { go, onResize } from "./screens.ts"
import { S } from "./settings.ts"
import { t } from "./texts.ts"
import { onPress, wordLanguageChips } from "./widgets.ts"

/** The activities that this edition shows. */
export const editionDoors = (): Activity[] =>
  activities.tiles.filter(one => one.tile && inEdition(DATA.variant, one))

/** Makes the tiles, once; `renderHub` names and draws them. */
export function wireHub(): void {
  $("hubTiles").prepend(
    ...activities.tiles.flatMap(one => {
      const { tile } = one
      if (!tile) return []
      const name = tile.id.replace(/^tile/, "")
      const button = element(
        html`<button type="button" id="${tile.id}" class="tile ${tile.tint}">
          <span id="pic${name}" class="pics" aria-hidden="true"></span><span id="name${name}" class="name"></span>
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
  // some pictures are drawn larger for a tablet, which a split window no longer is
  onResize("hub", renderHub)
}

function drawPicture({ code, tile }: Activity): void {
  if (!tile) return
  const box = $(tile.id).querySelector<HTMLElement>(".pics")!
  guarded(code, () => void Promise.resolve(tile.draw(box)).catch(console.warn))
}

/** The least room that a tile takes, in square pixels. */
const TILE_AREA = 150 * 140

export function renderHub(): void {
  const title = t(DATA.variant === "games" ? "hub_title_games" : "hub_title")
  document.title = title
  $("hubTitle").textContent = title
  const doors = editionDoors()
  // they choose the language of the recorded words
  show(
    "hubLangChips",
    doors.some(({ needs }) => needs?.includes("sounds")),
  )
  wordLanguageChips($("hubLangChips"), renderHub)
  for (const one of activities.tiles) {
    const { tile } = one
    if (!tile) continue
    show(tile.id, inEdition(DATA.variant, one))
    $(tile.id).querySelector(".name")!.textContent = tile.name[S.ui] ?? tile.name.en
  }
  // at the start, the pictures below the window's edge wait for the first paint
  const below = contentThere() ? [] : doors.splice(Math.ceil((innerWidth * innerHeight) / TILE_AREA))
  doors.forEach(drawPicture)
  for (const door of below) afterPaint(() => idle().then(() => drawPicture(door)))
}
