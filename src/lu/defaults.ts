export const LU_DEFAULTS = {
  /** The language of the words. */
  lang: "sv" as "sv" | "ru" | "en",
  case: "upper" as "upper" | "lower",
  decoys: "few" as "none" | "few" | "many",
  /** Wrong picks in a row after which the right tile pulses; 0 for never. */
  helpAfter: 3,
  /** The word stands above the squares, to be copied. */
  showWord: false,
  shuffle: false,
}

declare module "../shell/settings.ts" {
  interface Settings {
    lu: typeof LU_DEFAULTS
  }
}
