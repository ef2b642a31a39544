export const C4_DEFAULTS = {
  /** "ai": against the computer; "2p": two people. */
  mode: "ai",
  diff: "medium",
  names: ["", ""],
  /** Red's wins, yellow's wins, draws. */
  sc: [0, 0, 0],
}

declare module "../shell/settings.ts" {
  interface Settings {
    c4: typeof C4_DEFAULTS
  }
}
