import { S } from "../../shell/settings.ts"
import { XV } from "../state.ts"
import { lookUp, type MediaRef, soundAt } from "./description.ts"

/** A word of the app's own pool, for a book that lacks it. The track "plain" serves every other one. */
export function xvPoolWord(language: string, track: string, stem: string): MediaRef | null {
  if (S.xv?.pool_words === false) return null
  const tracks = lookUp(XV.pool, language || "sv")
  return soundAt(lookUp(tracks, track) ?? lookUp(tracks, "plain"), stem)
}
