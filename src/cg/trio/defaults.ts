export const defaults = {
  trio_players: 3,
  trio_obl: "default",
  trio_deals: 3,
  trio_show: false,
}

export const choices = {
  trio_obl: ["default", "on", "off"],
  trio_deals: [3, 6, 9, 12],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
