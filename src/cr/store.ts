import { change } from "../kit/records.ts"
import type { Prims } from "../shell/prims.ts"

/** English, Swedish and Russian; a pack may also give one text for all. */
export type Name = string[] | string

export interface MazeStory {
  hero: string
  goal: string
  decoys: string[]
}

export interface ScenePart {
  id: string
  label: Name
  /** The part's own colour. */
  hint: string
  fillable: boolean
  prims: Prims
}

export interface ScenePicture {
  key: string
  name: Name
  w: number
  h: number
  parts: ScenePart[]
}

export type SpotDifference =
  | { change: "hide"; part: string }
  | { change: "colour"; part: string; to: string }
  | { change: "move"; part: string; dx: number; dy: number }
  | { change: "scale"; part: string; factor: number }
  | { change: "add"; name: Name; prims: Prims }

export interface SpotPuzzle {
  key: string
  name: Name
  picture: string
  /** As the pack gives them, broken ones too: a seed picks by place. */
  diffs: SpotDifference[]
}

export type Pair = [left: string, right: string]

export interface MatchSet {
  key: string
  name: Name
  kind: "pairs" | "shadows"
  pairs: Pair[]
}

const emptyStore = () => ({
  art: new Map<string, Prims>(),
  artName: new Map<string, Name>(),
  themes: new Map<string, MazeStory>(),
  themeOrder: [] as string[],
  themeName: new Map<string, Name>(),
  pics: [] as ScenePicture[],
  picByKey: new Map<string, ScenePicture>(),
  spots: [] as SpotPuzzle[],
  spotByKey: new Map<string, SpotPuzzle>(),
  matches: [] as MatchSet[],
  matchByKey: new Map<string, MatchSet>(),
})

/** Everything that the packs brought. */
export const CR = emptyStore()

/** The shadows made so far, by drawing key. */
export const CR_SHADOWS = new Map<string, Prims>()

export function crReset(): void {
  change(CR, emptyStore())
  CR_SHADOWS.clear()
}
