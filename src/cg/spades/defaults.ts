export const defaults = {
  sp_players: 4,
  sp_cutthroat: false,
  sp_mode: "standard",
  sp_nil: true,
  sp_blind: false,
  sp_target: 500,
}

export const choices = {
  sp_mode: ["standard", "suicide", "mirror"],
  sp_target: [250, 500, 750, 1000],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
