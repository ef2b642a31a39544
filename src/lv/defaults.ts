import type { Level, SeatType } from "../table/seats.ts"

export const LV_TIES = ["top", "places"] as const
export type LvTie = (typeof LV_TIES)[number]

export const LV_DEFAULTS = {
  n: 3,
  names: ["", "", "", "", ""],
  types: ["human", "computer", "computer", "computer", "computer"] satisfies SeatType[] as SeatType[],
  skills: ["normal", "normal", "normal", "normal", "normal"] satisfies Level[] as Level[],
  white: true,
  tie: "top" satisfies LvTie as LvTie,
  money_open: true,
  exp_slot: false,
  exp_100k: false,
  exp_rainbow: false,
  exp_minmoney: false,
  exp_big: false,
  exp_bouncer: false,
  exp_bonus: false,
  exp_white5: false,
  exp_action: false,
  exp_joker: false,
  show_payout: true,
  white_grey: true,
  white_sum: true,
  payout_wait: true,
  animate: true,
  /** Milliseconds before a computer answers. */
  delay: 700,
  log: true,
  stats: {
    games: 0,
    wins: {} as Record<string, number>,
    best_money: 0,
    best_name: "",
    tied_piles: 0,
    white_money: 0,
  },
}

declare module "../shell/settings.ts" {
  interface Settings {
    lv: typeof LV_DEFAULTS
  }
}
