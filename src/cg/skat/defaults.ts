export const defaults = {
  skat_players: 3,
  skat_cycles: 3,
}

export const choices = {
  skat_cycles: [1, 2, 3, 4, 6],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
