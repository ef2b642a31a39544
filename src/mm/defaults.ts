export const MM_DEFAULTS = { len: 4, colors: 6, tries: 10, timed: false, nums: false, wins: 0, losses: 0 }

/** The least and the most of each. */
export const MM_LIMITS = { len: [3, 6], colors: [4, 12], tries: [6, 15] } as const

declare module "../shell/settings.ts" {
  interface Settings {
    mm: typeof MM_DEFAULTS
  }
}
