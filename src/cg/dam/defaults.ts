export const defaults = {
  dam_players: 3,
  dam_rounds: 3,
}

export const choices = {
  dam_rounds: [1, 3, 5],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
