export const defaults = {
  rm_players: 3,
  rm_target: 500,
}

export const choices = {
  rm_target: [300, 500, 750],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
