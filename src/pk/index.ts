import { draw, html } from "../kit/markup.ts"
import { between, eachOf, isText } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { totalsLine } from "../table/line.ts"
import { card_make } from "./card.ts"
import "./card-face.css"
import {
  EXTRA_FAMILY,
  FAMILIES,
  PK_DEFAULTS,
  PK_LEVELS,
  PK_SEATS,
  PK_STACKS,
  PK_STRUCTURES,
  PK_UNITS,
} from "./defaults.ts"
import { pkCard } from "./pictures.ts"
import "./tile.css"

/** Poker in 109 variants, for up to eight seats, people and computers mixed. */
export const door: Activity = {
  code: "pk",
  side: "table",
  needs: ["rules"],
  defaults: PK_DEFAULTS,
  allowed: {
    family: [...FAMILIES, EXTRA_FAMILY],
    n: between(2, 8),
    seats: eachOf(PK_SEATS, 8),
    names: eachOf(name => isText(name) && name.length <= 16, 8),
    structure: PK_STRUCTURES,
    unit: PK_UNITS,
    chips: PK_STACKS,
    difficulty: PK_LEVELS,
    speed: [0, 1, 2],
    accuracy: [0, 1, 2],
  },
  read: readTable("pk"),
  tile: {
    id: "tilePk",
    screen: "pkhome",
    tint: "rose",
    name: { sv: "Poker", en: "Poker", ru: "Покер" },
    draw: box =>
      draw(
        box,
        html`<div class="pktile"><div>${[3, 2].map(suit => pkCard(card_make(14, suit), { size: "lg" }))}</div>
          <div>${[13, 12, 11].map(rank => pkCard(card_make(rank, 3)))}</div></div>`,
      ),
  },
  lines: { pk: summary => totalsLine(summary, "net", net => (net < 0 ? `${net}` : `+${net}`)) },
  open: () => import("./room.ts"),
}
