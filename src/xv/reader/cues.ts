import type { EffectRef, XvBook } from "../model/book.ts"
import { lookUp, type MediaRef, numberOr, textOr, type WordCue } from "../model/description.ts"
import { xvLevelFeature } from "../model/levels.ts"
import { XV_PAUSE_EXTRA, xvBaseKey } from "../model/words.ts"

/* Which effects belong to a word, and when they fall in a page's recording. */

export const XV_LETTER_MS = 75
const SHORTEST_VOICE_MS = 200

/** `t` is in the recording's own time. */
export interface CueEvent {
  t: number
  effect: string
  delay: number
  wait: boolean
}

const isAfter = (cue: WordCue): boolean => !!cue.after || cue.when === "after"

const effectOf = (cue: WordCue): EffectRef => [textOr(cue.effect), numberOr(cue.delay, 0), !!cue.wait]

/** The effect of every occurrence of a word, if it sounds at that end of it. */
function ownEffect(book: XvBook, key: string, after: boolean): EffectRef[] {
  const base = xvBaseKey(key)
  const ref = book.wordEffectRef(base)
  return ref[0] && (book.wordEffectWhen(base) === "after") === after ? [ref] : []
}

/** Word by word: what sounds as a word begins, or when it has been said; each effect once. */
export function effectsAtWord(
  book: XvBook,
  page: number,
  track: string,
  token: number,
  key: string,
  after: boolean,
): EffectRef[] {
  const refs = ownEffect(book, key, after)
  for (const cue of book.wordCues(page, track))
    if (cue.i === token && isAfter(cue) === after && !refs.some(([name]) => name === cue.effect))
      refs.push(effectOf(cue))
  return refs
}

/** A guess at when each word is said: the voice is spread over the words by their letters. */
export function xvWordTimes(
  book: XvBook,
  page: number,
  track: string,
  ref: MediaRef | null,
  length: number,
): [start: number, end: number][] {
  const tokens = book.pageTokens(page, track)
  let [from, to] = [numberOr(ref?.span?.[0], 0), numberOr(ref?.span?.[1], length)]
  if (to - from < SHORTEST_VOICE_MS) [from, to] = [0, Math.max(length, SHORTEST_VOICE_MS)]
  const parts = tokens.map(([, , word, , pause], i) => ({
    weight: Math.max(3, word.length) + 1.5,
    pause: i === tokens.length - 1 ? 0 : XV_PAUSE_EXTRA[pause] / XV_LETTER_MS,
  }))
  const per = (to - from) / parts.reduce((sum, { weight, pause }) => sum + weight + pause, 0)
  return parts.map(({ weight, pause }) => {
    const start = from
    from += (weight + pause) * per
    // without the nudge, rounding errors take a millisecond from a time that is whole
    return [Math.trunc(start + 1e-6), Math.trunc(start + weight * per + 1e-6)]
  })
}

function _wordEvents(book: XvBook, page: number, track: string, ref: MediaRef, length: number): CueEvent[] {
  const tokens = book.pageTokens(page, track)
  const times = xvWordTimes(book, page, track, ref, length)
  const event = (t: number, [effect, delay, wait]: EffectRef) => ({ t, effect, delay, wait })
  const ofWords = tokens.flatMap(([, , , key], i) =>
    [false, true].flatMap(after => ownEffect(book, key, after).map(own => event(times[i][+after], own))),
  )
  const ofCues = book.wordCues(page, track).flatMap(cue => {
    const after = isAfter(cue)
    if (!Number.isInteger(cue.i) || !tokens[cue.i]) return []
    if (ownEffect(book, tokens[cue.i][3], after).some(([name]) => name === cue.effect)) return []
    return event(Math.trunc(numberOr(lookUp(cue.ts, track), times[cue.i][+after])), effectOf(cue))
  })
  return [...ofWords, ...ofCues]
}

/** Page by page: everything that sounds during a page's recording, by time. */
export function cueList(
  book: XvBook,
  page: number,
  track: string,
  level: string,
  ref: MediaRef,
  length: number,
): CueEvent[] {
  const timed = xvLevelFeature(level, "timed_cues") ? book.cues(page, track) : []
  return [
    ...timed.map(({ t, effect }) => ({ t: numberOr(t, 0), effect, delay: 0, wait: false })),
    ...(xvLevelFeature(level, "page_word_fx") ? _wordEvents(book, page, track, ref, length) : []),
  ].sort((a, b) => a.t - b.t)
}
