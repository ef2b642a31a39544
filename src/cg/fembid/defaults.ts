export const defaults = {
  fb_players: 4,
  fb_joker: true,
  fb_target: 500,
}

export const choices = {
  fb_target: [300, 500, 750],
} as const satisfies Partial<Record<keyof typeof defaults, readonly unknown[]>>

type Defaults = typeof defaults
type Choices = typeof choices

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
  interface CgChoices extends Choices {}
}
