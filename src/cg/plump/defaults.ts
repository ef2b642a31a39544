/**
 * Starting values of the Plump settings, whose keys are merged into `CgFields`.
 */
export const defaults = {
  plump_players: 4,
  trump_spades: false,
  zero_worth_5: false,
  no_zero_twice: false,
  evil_ai: true,
}

type Defaults = typeof defaults

declare module "../defaults.ts" {
  interface CgFields extends Defaults {}
}
