/** Against the computer, or two people. */
export const C4_MODES = ["ai", "2p"] as const
export type C4Mode = (typeof C4_MODES)[number]

export const C4_LEVELS = ["easy", "medium", "hard"] as const
export type C4Level = (typeof C4_LEVELS)[number]

export const C4_DEFAULTS = {
  mode: "ai" satisfies C4Mode as C4Mode,
  diff: "medium" satisfies C4Level as C4Level,
  names: ["", ""],
  /** Red's wins, yellow's wins, draws. */
  sc: [0, 0, 0],
}

declare module "../shell/settings.ts" {
  interface Settings {
    c4: typeof C4_DEFAULTS
  }
}
