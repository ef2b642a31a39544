export const defaults = {
  ch_players: 3,
  ch_swaps: 2,
  ch_target: 52,
}

export const choices = {
  ch_swaps: [2, 3],
  ch_target: [32, 52, 72],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
