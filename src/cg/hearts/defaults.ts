export const defaults = {
  hr_players: 4,
  hr_jd: false,
  hr_limit: 100,
}

export const choices = {
  hr_limit: [50, 100, 150],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
