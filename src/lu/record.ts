import { isRecord, isText, listOf, whole } from "../kit/records.ts"
import type { WordLanguage } from "../shell/content.ts"
import type { DealtTile, LumicardTile } from "./puzzle.ts"
import { isPlayable } from "./words.ts"

/** What the child did with a tile. */
export interface LumicardEvent {
  i: number
  r: "right" | "wrong" | "hint" | "undo"
}

/** One word of a run, as it was dealt and spelled. */
export interface WordRecord {
  key: string
  word: string
  tray: DealtTile[]
  events: LumicardEvent[]
  stars: number
  mistakes: number
  hints: number
}

/** A run as its replay keeps it. */
export interface LumicardLog {
  lang: WordLanguage
  /** The letters were shown in upper case. */
  upper: boolean
  showWord: boolean
  words: WordRecord[]
}

const KINDS = ["right", "wrong", "hint", "undo"]

const isTile = (tile: unknown): tile is DealtTile =>
  isRecord(tile) && isText(tile.l) && [...tile.l].length === 1 && typeof tile.d === "boolean"

/** A run from a file, or null when anything in it can't be shown. */
export function readLog(data: unknown): LumicardLog | null {
  if (!isRecord(data)) return null
  const { lang, upper, showWord } = data
  if (lang !== "sv" && lang !== "en" && lang !== "ru") return null
  const isWord = (one: unknown): one is WordRecord => {
    if (!isRecord(one) || !isText(one.key) || !isText(one.word) || !isPlayable(one.word, lang)) return false
    const tray = listOf(one.tray, isTile, 40)
    const isEvent = (event: unknown): event is LumicardEvent =>
      isRecord(event) &&
      whole(event.i, 0, (tray?.length ?? 0) - 1) !== undefined &&
      KINDS.includes(event.r as string)
    return (
      !!tray?.length &&
      listOf(one.events, isEvent) !== undefined &&
      whole(one.stars, 1, 3) !== undefined &&
      whole(one.mistakes, 0, 1e6) !== undefined
    )
  }
  const words = listOf(data.words, isWord, 1000)
  return words?.length ? { lang, upper: upper !== false, showWord: showWord === true, words } : null
}

/** One step of a replay: a word begins, the child does something, or the word is done. */
export interface LogStep {
  /** The word's place in the run. */
  index: number
  at: "start" | "done" | LumicardEvent
  /** How many of the word's events have happened. */
  events: number
}

export const stepsOf = (words: readonly WordRecord[]): LogStep[] =>
  words.flatMap(({ events }, index): LogStep[] => [
    { index, at: "start", events: 0 },
    ...events.map((at, k) => ({ index, at, events: k + 1 })),
    { index, at: "done", events: events.length },
  ])

/** The tray and the squares of a word after so many of its events. */
export function stateAfter({ word, tray, events }: WordRecord, count: number) {
  const tiles: LumicardTile[] = tray.map(tile => ({ ...tile, used: false }))
  const placed: number[] = []
  for (const { i, r } of events.slice(0, count)) {
    if (r === "right") {
      tiles[i].used = true
      placed.push(i)
    } else if (r === "undo") {
      const last = placed.pop()
      if (last !== undefined) tiles[last].used = false
    }
  }
  return { tray: tiles, filled: placed.length, needed: word[placed.length] ?? "" }
}
