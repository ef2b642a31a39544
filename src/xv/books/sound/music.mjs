/** The books' tunes. A sign is one beat, "." lets it ring, and every bar has a chord that is played note by note. */
import { BELL, HARP, hertzOf, mix, struck, WOOD } from "./synth.mjs"

const CHORDS = {
  C: "c3 g3 e4 g3",
  F: "f3 a3 c4 a3",
  G: "g3 b3 d4 b3",
  Am: "a3 c4 e4 c4",
  Dm: "d3 a3 f4 a3",
  Em: "e3 b3 g4 b3",
}

const loop = (beat, instrument, chords, tune) => () => {
  const bars = tune.split("|").map(bar => bar.trim().split(" "))
  const beats = bars[0].length
  const notes = bars.flatMap((bar, i) =>
    bar.flatMap((note, k) => {
      const at = (i * beats + k) * beat
      const under = [at, struck(hertzOf(CHORDS[chords.split(" ")[i]].split(" ")[k]), HARP), k ? 0.22 : 0.34]
      return note === "." ? [under] : [under, [at, struck(hertzOf(note), instrument), k ? 0.55 : 0.7]]
    }),
  )
  return mix(notes, bars.length * beats * beat)
}

export const MUSIC = {
  meadow: loop(
    0.36,
    WOOD,
    "C F C G C F G C Am Em F C F C G C",
    `c5 e5 g5 e5 | a5 . f5 . | g5 e5 c5 e5 | d5 . g4 . | c5 e5 g5 c6 | a5 . f5 a5 | g5 f5 d5 b4 | c5 . . . |
     e5 e5 a5 . | g5 g5 e5 . | f5 a5 c6 a5 | g5 . . . | a5 g5 f5 a5 | g5 e5 c5 e5 | d5 g5 b4 d5 | c5 . . .`,
  ),
  snow: loop(
    0.48,
    BELL,
    "Am Em F C Dm Am G G Am Em F C F G C C",
    `e5 . a5 | g5 . e5 | f5 e5 c5 | e5 . . | d5 . f5 | e5 c5 a4 | b4 c5 d5 | g4 . . |
     e5 . a5 | b5 . g5 | a5 g5 f5 | g5 . e5 | a4 c5 f5 | e5 . d5 | c5 . . | . . .`,
  ),
  lullaby: loop(
    0.56,
    BELL,
    "C Am F G C Am G C F C Dm G",
    `g5 . e5 | c6 . a5 | a5 g5 f5 | d5 . . | e5 g5 c6 | e6 . c6 | d6 b5 g5 | c6 . . | a5 . c6 | g5 . e5 | f5 e5 d5 | d5 . .`,
  ),
  sea: loop(
    0.42,
    WOOD,
    "F G Em Am Dm G C C F G Em Am Dm G C C",
    `a4 c5 . f5 | d5 . b4 . | g4 b4 . e5 | c5 . a4 . | d5 f5 . a5 | g5 . d5 f5 | e5 . g5 . | . . . . |
     a5 f5 . c5 | b4 d5 g5 . | g5 e5 . b4 | a4 c5 e5 . | f5 . e5 d5 | b4 . g4 d5 | c5 . . . | . . . .`,
  ),
}
