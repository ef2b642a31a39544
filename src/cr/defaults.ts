export const MZ_ORDER = ["easy", "normal", "hard"] as const
export type Difficulty = (typeof MZ_ORDER)[number]

export const JIG_ORDER = ["tiny", "small", "medium", "big"] as const
type JigSize = (typeof JIG_ORDER)[number]

export const WIDTH_ORDER = ["thin", "medium", "thick"] as const
type Width = (typeof WIDTH_ORDER)[number]

export const CR_DEFAULTS = {
  /** The pairs of a matching round. */
  pairs: 3,
  /** The maze's size. */
  diff: "easy" satisfies Difficulty as Difficulty,
  /** The crayon's width and colour. */
  width: "medium" satisfies Width as Width,
  colour: "#ef5350",
  jig: "small" satisfies JigSize as JigSize,
  /** The bead board last started, its colour and its switches. */
  bboard: "bear",
  bcolour: "R",
  bguide: true,
  bmirror: false,
  bareas: false,
  mazeFull: true,
}

declare module "../shell/settings.ts" {
  interface Settings {
    cr: typeof CR_DEFAULTS
  }
}
