import { draw } from "../kit/markup.ts"
import { isRecord } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { azHubSvg } from "./art.ts"
import { AZ_DEFAULTS } from "./defaults.ts"

/** Azul, for two to four at one table, people and computers mixed. */
export const door: Activity = {
  code: "az",
  defaults: AZ_DEFAULTS,
  complete(sub, stored) {
    const stats = isRecord(stored.stats) ? stored.stats : {}
    sub.stats = {
      ...AZ_DEFAULTS.stats,
      ...stats,
      wins: isRecord(stats.wins) ? { ...stats.wins } : {},
    }
  },
  read: readTable("az"),
  tile: {
    id: "tileAz",
    screen: "azhome",
    tint: "sky",
    name: { sv: "Azul", en: "Azul", ru: "Azul" },
    draw: box => draw(box, azHubSvg()),
  },
  lines: {
    az({ steps, names, totals }) {
      const pairs = Array.isArray(names) && Array.isArray(totals) ? names : []
      return `${steps} • ${pairs.map((name, i) => `${name} ${(totals as unknown[])[i]}`).join(", ")}`
    },
  },
  open: () => import("./room.ts"),
}
