import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { LU_DEFAULTS } from "./defaults.ts"
import "./tile.css"

/** Spells the word of a picture card from letter tiles. */
export const door: Activity = {
  code: "lu",
  side: "children",
  needs: ["packs", "sounds"],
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
    draw: async box => (await import("./tile.ts")).drawTile(box),
  },
  lines: { lu: ({ stars, total }) => `★ ${stars}/${total}` },
  open: () => import("./room.ts"),
}
