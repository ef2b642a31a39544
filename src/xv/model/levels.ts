import { own } from "../../kit/records.ts"

export type Feature = "words" | "word_fx" | "page_word_fx" | "hotspots" | "turn_sounds" | "timed_cues"

/** A level is a set of features. With `words` a book is read word by word, else page by page. */
export const XV_LEVELS: Record<string, { order: number } & Partial<Record<Feature, true>>> = {
  infant: { order: 1, words: true, word_fx: true },
  child: { order: 2, page_word_fx: true, hotspots: true, turn_sounds: true, timed_cues: true },
}

export const xvLevelIds = (): string[] =>
  Object.keys(XV_LEVELS).sort((a, b) => XV_LEVELS[a].order - XV_LEVELS[b].order)

export const isLevel = (level: unknown): level is string => xvLevelIds().includes(level as string)

export const xvLevelFeature = (level: string, feature: Feature): boolean =>
  !!(own(XV_LEVELS, level) ?? XV_LEVELS.child)[feature]
