export const LD_DEFAULTS = {
  /** The voice reads every step by itself. */
  talk: true,
  /** The lessons that were finished at least once, by id. */
  seen: {} as Record<string, boolean>,
}

declare module "../shell/settings.ts" {
  interface Settings {
    ld: typeof LD_DEFAULTS
  }
}
