import { type Allowed, between, eachOf } from "../kit/records.ts"

export const RD_TYPES = ["human", "calm", "clever"] as const
export type RdType = (typeof RD_TYPES)[number]

const WAVE_FREES = ["always", "at_start"] as const
type WaveFrees = (typeof WAVE_FREES)[number]

const WAVE_WRAPS = ["same", "next"] as const
type WaveWrap = (typeof WAVE_WRAPS)[number]

export const RD_DEFAULTS = {
  players: 2,
  types: ["human", "calm", "calm", "calm"] satisfies RdType[] as RdType[],
  /** The rules' version: a record of an older one has its calm game switched off. */
  v: 2,
  /** The calm game: nobody is gobbled. */
  easy: false,
  track: 9,
  fish: 4,
  /** Wave sectors on the wheel. */
  waves: 1,
  waveFrees: "always" satisfies WaveFrees as WaveFrees,
  waveWrap: "same" satisfies WaveWrap as WaveWrap,
  exactFinish: false,
  rescue: true,
  spinHigh: 4,
}

export type RdSettings = typeof RD_DEFAULTS

export const RD_ALLOWED: Allowed = {
  players: [2, 3, 4],
  types: eachOf(RD_TYPES, 4),
  easy: [true, false],
  track: between(2, 30),
  fish: between(0, 9),
  waves: between(0, 4),
  waveFrees: WAVE_FREES,
  waveWrap: WAVE_WRAPS,
  exactFinish: [true, false],
  rescue: [true, false],
  spinHigh: between(1, 9),
}

declare module "../shell/settings.ts" {
  interface Settings {
    rd: RdSettings
  }
}
