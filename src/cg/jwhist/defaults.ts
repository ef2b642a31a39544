export const defaults = {
  jw_players: 2,
  jw_target: 13,
  jw_rules: "kelm",
  jw_peek: false,
  jw_think: 1.0,
}

export const choices = {
  jw_target: [10, 13],
  jw_rules: ["kelm", "official"],
  jw_think: [0.5, 1, 2, 4],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
