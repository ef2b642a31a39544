export const defaults = {
  gin_players: 2,
  gin_target: 100,
  gin_layoff: false,
}

export const choices = {
  gin_target: [50, 100, 150],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
