import type { Prims } from "../shell/prims.ts"
import { convertArt } from "./art/convert.ts"

export const made: Record<string, () => unknown> = { "sl_art.json": convertArt }

/** A palm, a tyrannosaur and a young one. */
export function tile(): Prims[] {
  const { dino, thing } = convertArt()
  return [thing.palm.prims, dino.trex, dino.baby]
}
