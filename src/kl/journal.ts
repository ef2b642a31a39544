/*
 * Defines what a recorded game looks like and decides whether an unknown value is one. isKlJournal
 * goes from the general shape to the settings and then to the draws, each check relying on the one
 * before. SAVED uses the same check for the stored game, and RULES is what a journal is replayed
 * with.
 */
import { type GameJournal, isJournal, type Rebuilder, SavedJournal } from "../journal/journal.ts"
import { isText, listOf, own, whole } from "../kit/records.ts"
import {
  apply,
  begin,
  KILN_HEIGHT,
  KILN_WIDTH,
  type KlAct,
  type KlGame,
  type KlSettings,
  type SeatType,
  type Skill,
} from "./rules.ts"
import { MOTIFS, STOVES, type StoveName } from "./stoves.ts"

export type KlJournal = GameJournal<KlSettings, KlAct>

export const LOOKS = ["glaze", "porcelain"]
export const SKILLS: Skill[] = ["easy", "normal", "hard"]
export const SEAT_TYPES: SeatType[] = ["human", "computer"]

export const RULES: Rebuilder<KlGame, KlSettings, KlAct> = { begin, apply }

const oneOf =
  <T>(list: readonly T[]) =>
  (value: unknown): value is T =>
    list.includes(value as T)

/**
 * A names value that is no list of texts counts as 0 seats and fails at once, so the casts further
 * down are reached with real texts.
 */
const areSettings = (found: unknown): found is KlSettings => {
  const { names, types, skills, starter, mode, special, look } = found as Record<string, unknown>
  const seats = listOf(names, isText)?.length ?? 0
  return (
    seats >= 2 &&
    seats <= 4 &&
    (names as string[]).every(name => name.length <= 60) &&
    listOf(types, oneOf(SEAT_TYPES))?.length === seats &&
    listOf(skills, oneOf(SKILLS))?.length === seats &&
    whole(starter, 0, seats - 1) !== undefined &&
    isText(mode) &&
    own(STOVES, mode as StoveName) !== undefined &&
    typeof special === "boolean" &&
    oneOf(LOOKS)(look)
  )
}

/** Every recorded draw is a shuffled kiln or, in a game with helpers, in turn a shuffled list of its spaces. */
function areDraws({ rng, settings }: KlJournal): boolean {
  // Needs settings that have passed, as the seats choose the kiln's height; two seats give 28
  // spaces.
  const size = KILN_WIDTH * KILN_HEIGHT[settings.names.length]
  return rng.every(([tag, value], i) => {
    const spaces = settings.special && i % 2 === 1
    const list = listOf(
      value,
      (n): n is number => whole(n, 0, spaces ? size - 1 : MOTIFS - 1) !== undefined,
      size,
    )
    // Motifs may repeat in a kiln, but a list of spaces must name each one once.
    return tag === "s" && list?.length === size && (!spaces || new Set(list).size === size)
  })
}

/** A journal may come from a stranger's file. */
export const isKlJournal = (value: unknown): value is KlJournal =>
  isJournal(value) && value.acts.length <= 500 && areSettings(value.settings) && areDraws(value as KlJournal)

export const SAVED = new SavedJournal<KlSettings, KlAct>("pn_kl_save", isKlJournal)
