export const WU_SETTINGS_DEFAULTS = {
  n: 3,
  types: ["human", "computer", "computer", "computer"],
  skills: ["clever", "clever", "clever", "clever"],
  /** The long board. */
  variant: false,
}

declare module "../shell/settings.ts" {
  interface Settings {
    wu: typeof WU_SETTINGS_DEFAULTS
  }
}
