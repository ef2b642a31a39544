export const defaults = {
  fw_players: 4,
  fw_mode: "to13",
  tw_players: 2,
}

export const choices = {
  fw_mode: ["to13", "four"],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
