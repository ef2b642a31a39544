import { change, isRecord } from "../kit/records.ts"
import type { Prims } from "../shell/prims.ts"

/** Every picture lies in a unit box. */
export interface SlArt {
  dino: Record<string, Prims>
  /** Sizes in cells. */
  thing: Record<string, { w: number; h: number; prims: Prims }>
  /** Three variants of each decoration. */
  ground: Record<string, Prims[]>
}

/** Made from the drawings in art/, and read with the content. */
export const SL_ART: SlArt = { dino: {}, thing: {}, ground: {} }

export function setArt(found: unknown): void {
  if (isRecord(found) && [found.dino, found.thing, found.ground].every(isRecord)) change(SL_ART, found)
}
