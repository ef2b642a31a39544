export const defaults = {
  cn_players: 4,
  cn_draw: 1,
  cn_out: 1,
  cn_target: 5000,
  cn_red3_neg: true,
}

export const choices = {
  cn_draw: [1, 2],
  cn_out: [1, 2],
  cn_target: [1500, 3000, 5000],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
