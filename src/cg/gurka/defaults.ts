export const defaults = {
  gu_players: 4,
}

type Defaults = typeof defaults

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
}
