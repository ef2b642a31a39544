import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readAll, readFile, readTable } from "../shell/content.ts"
import { setBeadTable } from "./beads/table.ts"
import { isColour } from "./checks.ts"
import { CR_DEFAULTS, JIG_ORDER, MZ_ORDER, WIDTH_ORDER } from "./defaults.ts"
import { crHolds, crIsPack, crMerge } from "./packs.ts"
import { crReset } from "./store.ts"

/** A book of quiet activities: colouring, matching, spot the differences, mazes, jigsaws and bead boards. */
export const door: Activity = {
  code: "cr",
  side: "children",
  needs: ["packs"],
  defaults: CR_DEFAULTS,
  allowed: {
    pairs: between(3, 6),
    diff: MZ_ORDER,
    width: WIDTH_ORDER,
    colour: isColour,
    jig: JIG_ORDER,
  },
  readFirst: readAll(readFile("beads.json", setBeadTable), readTable("cr")),
  packs: { reset: crReset, claims: crIsPack, holds: crHolds, merge: crMerge },
  tile: {
    id: "tileCr",
    screen: "crhome",
    tint: "leaf",
    name: { sv: "Pysselboken", en: "Craftory", ru: "Мастерилка" },
    draw: async box => (await import("./tile.ts")).drawTile(box),
  },
  lines: {
    cr: ({ stars, steps }) =>
      stars ? "★".repeat(Math.max(1, Math.min(3, Number(stars)))).padEnd(3, "☆") : `${steps} •`,
  },
  open: () => import("./room.ts"),
}
