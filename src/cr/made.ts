import { beadTable } from "./art/beads.ts"
import { craftoryPack } from "./art/packs.ts"
import { crMerge } from "./packs.ts"
import { CR, type ScenePicture } from "./store.ts"

export const made: Record<string, () => unknown> = {
  "packs/00_cr_builtin.json": () => craftoryPack("builtin"),
  "packs/Craftory_pack_journeys.json": () => craftoryPack("journeys"),
  "packs/Craftory_pack_adventures.json": () => craftoryPack("adventures"),
  "beads.json": beadTable,
}

/** The first picture to colour, as the page reads it. */
export function tile(): ScenePicture {
  crMerge("builtin", craftoryPack("builtin"))
  return CR.pics[0]
}
