import type { SeatType } from "../table/seats.ts"

export const WU_SKILLS = ["calm", "clever"] as const
export type WuSkill = (typeof WU_SKILLS)[number]

export const WU_SETTINGS_DEFAULTS = {
  n: 3,
  types: ["human", "computer", "computer", "computer"] satisfies SeatType[] as SeatType[],
  skills: ["clever", "clever", "clever", "clever"] satisfies WuSkill[] as WuSkill[],
  /** The long board. */
  variant: false,
}

declare module "../shell/settings.ts" {
  interface Settings {
    wu: typeof WU_SETTINGS_DEFAULTS
  }
}
