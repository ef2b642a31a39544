import { element, html } from "../kit/markup.ts"
import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { DATA, readTable } from "../shell/content.ts"
import { pictureCanvas } from "../shell/prims.ts"
import { LU_DEFAULTS } from "./defaults.ts"
import "./style.css"

/** Spells the word of a picture card from letter tiles. */
export const door: Activity = {
  code: "lu",
  defaults: LU_DEFAULTS,
  allowed: {
    lang: ["sv", "ru", "en"],
    case: ["upper", "lower"],
    decoys: ["none", "few", "many"],
    helpAfter: between(0, 9),
  },
  read: readTable("lu"),
  tile: {
    id: "tileLu",
    screen: "luhome",
    tint: "rose",
    name: { sv: "Lumikort", en: "Lumicard", ru: "Люмикарта" },
    fromContent: true,
    draw(box) {
      const picture = element(html`<span class="luhub"></span>`)
      const card = DATA.cards.get("banana")
      if (card) picture.append(pictureCanvas(card.prims, 84, 90))
      picture.append(element(html`<span class="hubabc"><i>B</i> <i>A</i> <i>N</i></span>`))
      box.append(picture)
    },
  },
  lines: { lu: ({ stars, total }) => `★ ${stars}/${total}` },
  open: () => import("./room.ts"),
}
