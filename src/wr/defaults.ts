export type Side = "l" | "both" | "r"

export const WR_SIDES: readonly Side[] = ["l", "both", "r"]

export const WR_DEFAULTS = {
  /** The animal dressed last. */
  animal: "bear",
  /** The category on show. */
  cat: "hats",
  side: "both" as Side,
  /** Dashed rings show where the next thing would go. */
  spots: true,
}

declare module "../shell/settings.ts" {
  interface Settings {
    wr: typeof WR_DEFAULTS
  }
}
