export const CR_DEFAULTS = {
  /** The pairs of a matching round. */
  pairs: 3,
  /** The maze's size. */
  diff: "easy",
  /** The crayon's width and colour. */
  width: "medium",
  colour: "#ef5350",
  jig: "small",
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
