import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readAll, readFile, readTable } from "../shell/content.ts"
import { SL_DEFAULTS, SL_PUT_MODES } from "./defaults.ts"
import { SL_THEMES, SL_TYPE_ORDER } from "./kinds.ts"
import { setArt } from "./pictures.ts"
import { completeWorlds } from "./stored.ts"

/** A toy world to fill with dinosaurs, rockets and fireworks, and then to run and film. */
export const door: Activity = {
  code: "sl",
  side: "children",
  defaults: SL_DEFAULTS,
  allowed: {
    theme: ["random", ...SL_THEMES],
    type: SL_TYPE_ORDER,
    put: SL_PUT_MODES,
    dir: [1, -1],
    n: between(0, 1e9),
  },
  gathers: ["saved", "n"],
  complete: completeWorlds,
  read: readAll(readTable("sl"), readFile("sl_art.json", setArt)),
  ownTableOnly: true,
  tile: {
    id: "tileSl",
    screen: "slgame",
    tint: "sky",
    name: { sv: "Saurland", en: "Saurland", ru: "Saurland" },
    draw: async box => (await import("./draw/tile.ts")).slHubPic(box),
  },
  open: () => import("./room.ts"),
}
