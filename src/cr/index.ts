import { between } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readAll, readFile, readTable } from "../shell/content.ts"
import { isRoomy } from "../shell/device.ts"
import { setBeadTable } from "./beads/table.ts"
import { isColour } from "./checks.ts"
import { CR_DEFAULTS } from "./defaults.ts"
import { crIsPack, crMerge } from "./packs.ts"
import { CR, crReset } from "./store.ts"

async function drawSample(box: HTMLElement): Promise<void> {
  const { crThumb } = await import("./pictures.ts")
  if (!CR.pics.length) return
  const thumb = crThumb(CR.pics[0], isRoomy() ? 180 : 120)
  thumb.style.cssText += "zoom: 1; border-radius: 10px"
  box.replaceChildren(thumb)
}

/** A book of quiet activities: colouring, matching, spot the differences, mazes, jigsaws and bead boards. */
export const door: Activity = {
  code: "cr",
  defaults: CR_DEFAULTS,
  allowed: {
    pairs: between(3, 6),
    diff: ["easy", "normal", "hard"],
    width: ["thin", "medium", "thick"],
    colour: isColour,
    jig: ["tiny", "small", "medium", "big"],
  },
  readFirst: readAll(readFile("beads.json", setBeadTable), readTable("cr")),
  packs: { reset: crReset, claims: crIsPack, merge: crMerge },
  tile: {
    id: "tileCr",
    screen: "crhome",
    tint: "leaf",
    name: { sv: "Pysselboken", en: "Craftory", ru: "Мастерилка" },
    fromContent: true,
    draw: box => void drawSample(box).catch(console.warn),
  },
  lines: {
    cr: ({ stars, steps }) =>
      stars ? "★".repeat(Math.max(1, Math.min(3, Number(stars)))).padEnd(3, "☆") : `${steps} •`,
  },
  open: () => import("./room.ts"),
}
