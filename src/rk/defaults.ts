export const RK_KINDS = ["human", "ai"] as const
export type RkKind = (typeof RK_KINDS)[number]

export const RK_DEFAULTS = {
  n: 2,
  /** The first seat is a person, whatever stands here. */
  kinds: ["human", "ai", "ai", "ai"] satisfies RkKind[] as RkKind[],
  names: ["", "", "", ""],
  bonus: true,
  /** Two players need a run of three to go out. */
  two: true,
  blitz: false,
  partners: false,
  markers: false,
  mrounds: 6,
  log: true,
}

declare module "../shell/settings.ts" {
  interface Settings {
    rk: typeof RK_DEFAULTS
  }
}
