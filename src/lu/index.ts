import banana from "drawing:banana"
import { element, html, ownMarkup } from "../kit/markup.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { LU_DEFAULTS } from "./defaults.ts"
import "./style.css"

/** Spells the word of a picture card from letter tiles. */
export const door: Activity = {
  code: "lu",
  usesPacks: true,
  defaults: LU_DEFAULTS,
  read: readTable("lu"),
  tile: {
    id: "tileLu",
    screen: "luhome",
    tint: "rose",
    name: { sv: "Lumikort", en: "Lumicard", ru: "Люмикарта" },
    draw(box) {
      const picture = element(html`<span class="luhub"></span>`)
      picture.append(element(ownMarkup(banana)))
      picture.append(element(html`<span class="hubabc"><i>B</i> <i>A</i> <i>N</i></span>`))
      box.append(picture)
    },
  },
  lines: { lu: ({ stars, total }) => `★ ${stars}/${total}` },
  open: () => import("./room.ts"),
}
