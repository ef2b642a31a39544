export const YZ_DEFAULTS = {
  variant: "standard",
  n: 1,
  names: ["", "", "", "", "", ""],
  /** Unused rolls carry over. */
  saveMode: false,
  /** 1 adds the dice's sum to a Yatzy. */
  opt: 0,
}

declare module "../shell/settings.ts" {
  interface Settings {
    yz: typeof YZ_DEFAULTS
  }
}
