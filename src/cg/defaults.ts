export const CG_DIFFICULTIES = ["easy", "normal", "hard"] as const
export type Difficulty = (typeof CG_DIFFICULTIES)[number]

/** The settings of the card games. Each game's defaults.ts adds its own fields, and the values on offer for them. */
export interface CgFields {
  difficulty: Difficulty
  player_name: string
  log_enabled: boolean
  confirm_tricks: boolean
  /** 0 fast, 1 normal, 2 slow. */
  speed: number
}

export interface CgChoices {
  difficulty: typeof CG_DIFFICULTIES
  speed: readonly [0, 1, 2]
}

export type CgSettings = {
  [Field in keyof CgFields]: Field extends keyof CgChoices ? CgChoices[Field][number] : CgFields[Field]
}

const GAMES = Object.values(
  import.meta.glob<{ defaults: object; choices?: object }>("./*/defaults.ts", { eager: true }),
)

export const CG_DEFAULTS: CgSettings = Object.assign(
  { difficulty: "hard", player_name: "", log_enabled: true, confirm_tricks: false, speed: 1 },
  ...GAMES.map(game => game.defaults),
)

/** The values that the settings dialog offers for each field with a choice. No other value reaches a game. */
export const CG_CHOICES: CgChoices = Object.assign(
  { difficulty: CG_DIFFICULTIES, speed: [0, 1, 2] },
  ...GAMES.map(game => game.choices),
)

/** Mends stored or sent settings in place: a value of another kind, or not on offer, becomes its default. */
export function cgComplete(settings: Record<string, unknown>): void {
  const choices: Record<string, readonly unknown[] | undefined> = { ...CG_CHOICES }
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
