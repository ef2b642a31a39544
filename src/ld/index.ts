/*
 * Describes the ld activity as one `door` object: its data reader and tile are given here, while
 * the lessons' room loads only once `open` is called.
 */
import { draw, ownMarkup } from "../kit/markup.ts"
import { valuesOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { LD_DEFAULTS } from "./defaults.ts"
import { ldHubSvg } from "./hub.ts"

/** Lessons to watch and listen to, a globe and a body map. */
export const door: Activity = {
  code: "ld",
  side: "children",
  needs: ["emoji"],
  defaults: LD_DEFAULTS,
  allowed: { seen: valuesOf(mark => mark === true) },
  gathers: ["seen"],
  uses: ["sc"],
  read: readTable("ld"),
  tile: {
    id: "tileLd",
    screen: "ldhome",
    tint: "sun",
    name: { sv: "Lär dig", en: "Learn", ru: "Учимся" },
    draw: box => draw(box, ownMarkup(ldHubSvg())),
  },
  // A dynamic import, so importing `door` does not load room.ts. Later calls resolve to the same
  // module.
  open: () => import("./room.ts"),
}
