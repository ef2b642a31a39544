import { beadTable } from "./art/beads.ts"
import { craftoryPack } from "./art/packs.ts"

export const made: Record<string, () => unknown> = {
  "packs/00_cr_builtin.json": () => craftoryPack("builtin"),
  "packs/Craftory_pack_journeys.json": () => craftoryPack("journeys"),
  "packs/Craftory_pack_adventures.json": () => craftoryPack("adventures"),
  "beads.json": beadTable,
}
