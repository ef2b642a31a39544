export const DEVA_DEFAULTS = {
  players: 2,
  types: ["human", "computer", "computer", "computer"],
  skills: ["normal", "normal", "normal", "normal"],
  mode: "base",
  /** The rows that a towel may hang off the play area. */
  maxOut: 1,
}

declare module "../shell/settings.ts" {
  interface Settings {
    deva: typeof DEVA_DEFAULTS
  }
}
