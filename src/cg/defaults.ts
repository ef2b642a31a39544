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

declare module "../shell/settings.ts" {
  interface Settings {
    cg: CgSettings
  }
}
