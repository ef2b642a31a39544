import { element, html } from "../kit/markup.ts"
import type { Activity } from "../shell/activity.ts"
import { DATA, readTable } from "../shell/content.ts"
import { pictureCanvas } from "../shell/prims.ts"
import { onTop } from "../shell/screens.ts"
import { LU_DEFAULTS } from "./defaults.ts"
import { luStop, luWire } from "./game.ts"
import { luRenderHome } from "./home.ts"
import { luReplayPlayer } from "./replay.ts"
import markup from "./screens.html?raw"
import { pt } from "./texts.ts"
import "./style.css"

/** Spells the word of a picture card from letter tiles. */
export const lumicard: Activity = {
  code: "lu",
  markup,
  defaults: LU_DEFAULTS,
  read: readTable("lu"),
  tile: {
    id: "tileLu",
    screen: "luhome",
    tint: "rose",
    name: () => pt("app.title"),
    draw(box) {
      const card = DATA.cards.get("banana")
      const picture = element(html`<span class="luhub"></span>`)
      if (card) picture.append(pictureCanvas(card.prims, 84, 90))
      picture.append(element(html`<span class="hubabc"><i>B</i> <i>A</i> <i>N</i></span>`))
      box.append(picture)
    },
  },
  wire: luWire,
  stop: luStop,
  screens: { luhome: luRenderHome },
  contentChanged() {
    if (onTop("luhome")) luRenderHome()
  },
  replays: {
    lu: { player: luReplayPlayer, line: ({ stars, total }) => `★ ${stars}/${total}` },
  },
}
