/** The kinds of pause before a word, in rising length. */
export const SU_GAP = { TIGHT: 0, WORD: 1, GROUP: 2, PHRASE: 3 } as const
export type Gap = (typeof SU_GAP)[keyof typeof SU_GAP]

/** The first and the last digit that a word speaks about, counted from the left. */
export type Span = [number, number]

/** One said word. The voice finds its recording by `key`; the screens light what `part` and `span` name. */
export interface Seg {
  key: string
  text: string
  /** "N" a number; "A", "OP", "B", "EQ", "R", "REM" in a sum; "T0", "O0" ... in a chain; "H", "M", "W", "U" in a time. */
  part: string
  span: Span | null
  gap: Gap
  /** Filled in by the voice: start and end in ms, and whether there is a recording. */
  t0?: number
  t1?: number
  known?: boolean
}

export const suSeg = (
  key: string,
  text: string,
  part = "N",
  span: Span | null = null,
  gap: Gap = SU_GAP.WORD,
): Seg => ({ key, text, part, span, gap })

/** The same words after another pause. */
export const after = (gap: Gap, [first, ...rest]: Seg[]): Seg[] => [{ ...first, gap }, ...rest]

export const suJoin = (segs: readonly Seg[]): string => segs.map(seg => seg.text).join(" ")

/** Lower case without accents, as a recording's file may be named. */
export const suFold = (text: string): string =>
  text
    .toLowerCase()
    .normalize("NFKD")
    .replace(/[\u0300-\u036f]/g, "")
