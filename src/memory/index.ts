import type { Activity } from "../shell/activity.ts"
import { tf } from "../shell/texts.ts"
import { starLine } from "./rules.ts"
import "./tile.css"

/** The game of pairs, with the picture cards of the packs. */
export const door: Activity = {
  code: "memory",
  side: "children",
  needs: ["packs", "sounds"],
  tile: {
    id: "tileMemory",
    screen: "home",
    tint: "rose",
    name: { sv: "Memory", en: "Memory", ru: "Мемори" },
    draw: async box => (await import("./tile.ts")).drawTile(box),
  },
  lines: {
    memory({ tries, stars }) {
      const won = Math.max(0, Math.min(3, Number(stars) || 0))
      return `${tf("hist_tries", { n: tries })} · ${starLine(won)}`
    },
  },
  open: () => import("./room.ts"),
}
