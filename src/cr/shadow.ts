import type { Prims } from "../shell/prims.ts"

export const SHADOW_COLOUR = "#37474f"

export const crShadow = (prims: Prims): Prims =>
  prims.map(shape =>
    shape.kind === "poly" || shape.kind === "oval"
      ? { ...shape, fill: SHADOW_COLOUR, line: SHADOW_COLOUR }
      : { ...shape, line: SHADOW_COLOUR },
  )
