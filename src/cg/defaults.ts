/** The card games' settings. A new game finds its fields here. */
export const CG_DEFAULTS = {
  difficulty: "hard" as "easy" | "normal" | "hard",
  player_name: "",
  log_enabled: true,
  confirm_tricks: false,
  /** 0 fast, 1 normal, 2 slow. */
  speed: 1,

  plump_players: 4,
  trump_spades: false,
  zero_worth_5: false,
  no_zero_twice: false,
  evil_ai: true,

  sp_players: 4,
  sp_cutthroat: false,
  sp_mode: "standard",
  sp_nil: true,
  sp_blind: false,
  sp_target: 500,

  hr_players: 4,
  hr_jd: false,
  hr_limit: 100,

  vira_players: 3,
  vira_cycles: 3,

  skat_players: 3,
  skat_cycles: 3,

  fw_players: 4,
  fw_mode: "to13",

  tw_players: 2,

  gu_players: 4,

  ch_players: 3,
  ch_swaps: 2,
  ch_target: 52,

  dam_players: 3,
  dam_rounds: 3,

  gin_players: 2,
  gin_target: 100,
  gin_layoff: false,

  rm_players: 3,
  rm_target: 500,

  cn_players: 4,
  cn_draw: 1,
  cn_out: 1,
  cn_target: 5000,
  cn_red3_neg: true,

  jw_players: 2,
  jw_target: 13,
  jw_rules: "kelm",
  jw_peek: false,
  jw_think: 1.0,

  trio_players: 3,
  trio_obl: "default",
  trio_deals: 3,
  trio_show: false,

  fb_players: 4,
  fb_joker: true,
  fb_target: 500,
}

export type CgSettings = typeof CG_DEFAULTS
export type Difficulty = CgSettings["difficulty"]

export const CG_DIFFICULTIES = ["easy", "normal", "hard"] as const

/** The values that the settings dialog offers for each field with a choice. No other value reaches a game. */
export const CG_CHOICES = {
  difficulty: CG_DIFFICULTIES,
  speed: [0, 1, 2],
  sp_mode: ["standard", "suicide", "mirror"],
  sp_target: [250, 500, 750, 1000],
  hr_limit: [50, 100, 150],
  vira_cycles: [1, 2, 3, 4, 6],
  skat_cycles: [1, 2, 3, 4, 6],
  fw_mode: ["to13", "four"],
  ch_swaps: [2, 3],
  ch_target: [32, 52, 72],
  dam_rounds: [1, 3, 5],
  gin_target: [50, 100, 150],
  rm_target: [300, 500, 750],
  cn_draw: [1, 2],
  cn_out: [1, 2],
  cn_target: [1500, 3000, 5000],
  jw_target: [10, 13],
  jw_rules: ["kelm", "official"],
  jw_think: [0.5, 1, 2, 4],
  trio_obl: ["default", "on", "off"],
  trio_deals: [3, 6, 9, 12],
  fb_target: [300, 500, 750],
} as const satisfies Partial<Record<keyof CgSettings, readonly unknown[]>>

/** Mends stored or sent settings in place: a value of another kind, or not on offer, becomes its default. */
export function cgComplete(settings: Record<string, unknown>): void {
  const choices: Record<string, readonly unknown[] | undefined> = CG_CHOICES
  for (const [field, standard] of Object.entries(CG_DEFAULTS)) {
    const value = settings[field]
    if (!(choices[field]?.includes(value) ?? typeof value === typeof standard)) settings[field] = standard
  }
}

declare module "../shell/settings.ts" {
  interface Settings {
    cg: CgSettings
  }
}
