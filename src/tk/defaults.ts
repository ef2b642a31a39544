export const TK_MODES = ["countdown", "stopwatch", "timeless"] as const
export type TkMode = (typeof TK_MODES)[number]

export const TK_DEFAULTS = { mode: "countdown" as TkMode }

declare module "../shell/settings.ts" {
  interface Settings {
    tk: typeof TK_DEFAULTS
  }
}
