/** The books' sound effects, by name. */
import { chance } from "../chance.mjs"
import { BELL, HARP, hertzOf, hiss, mix, struck, voice, whistle } from "./synth.mjs"

const again = (seconds, sound) => mix(seconds.map(second => [second, sound]))
const drop = hertz => whistle(0.09, [hertz, hertz * 1.3, hertz * 2.2], [1, 0.7, 0])
const tick = hertz =>
  struck(hertz, [
    [1, 1, 0.022],
    [2.3, 0.5, 0.01],
  ])
const bells = (notes, gap) =>
  mix(
    notes.split(" ").map((note, i) => [
      i * gap,
      struck(
        hertzOf(note),
        BELL.map(([times, loud, dies]) => [times, loud, dies * 0.6]),
      ),
    ]),
  )

function drops(count, seconds) {
  const random = chance(count)
  return mix(
    Array.from({ length: count }, (_, i) => [
      (seconds * (i + random())) / count,
      drop(random(350, 900)),
      random(0.4, 1),
    ]),
  )
}

const hiccup = high =>
  mix([
    [0, hiss(0.06, [1400 * high], 900, [0, 1]), 0.2],
    [
      0.05,
      voice(
        0.15,
        [170, 300, 520].map(hertz => hertz * high),
        [
          [420 * high, 520 * high],
          [1700, 2300],
        ],
        { loudness: [0.5, 1, 0.8] },
      ),
    ],
    [0.3, drops(4, 0.35), 0.35],
  ])

export const EFFECTS = {
  baa: () =>
    voice(1, [270, 310, 300, 290, 260], [[350, 760, 780, 760, 700], [1100, 1750, 1800, 1750, 1700], [2700]], {
      shake: [9, 0.6],
      breath: 0.3,
    }),
  birds: () =>
    mix([
      [0, again([0, 0.14, 0.28], whistle(0.09, [2600, 3700, 3000]))],
      [0.6, again([0, 0.3], whistle(0.22, [3600, 2500, 2900], undefined, [40, 0.04])), 0.7],
    ]),
  boing: () => whistle(0.55, [150, 330, 400, 430], [1, 0.8, 0.4, 0], [17, 0.16]),
  bubbles: () => drops(8, 0.7),
  bump: () =>
    mix([
      [0, whistle(0.2, [300, 150, 110], [1, 0.4, 0])],
      [0, tick(420), 0.4],
    ]),
  chime: () => bells("c5 e5 g5 c6 e6", 0.1),
  crack: () =>
    mix(
      [0, 0.09, 0.14, 0.3, 0.34, 0.4].map((at, i) => [at, hiss(0.04, [1800 + i * 350], 1500, [1, 0.2, 0])]),
    ),
  crickets: () => again([0, 0.5, 1], again([0, 0.055, 0.11, 0.165], whistle(0.04, [4200]))),
  croak: () =>
    again(
      [0, 0.42],
      voice(
        0.28,
        [38, 52, 66],
        [
          [520, 800],
          [1300, 1900],
        ],
      ),
    ),
  hiccup: () => hiccup(0.8),
  hum: () =>
    mix(
      ["g3", "c4", "e4", "d4", "c4"].map((note, i) => [
        i * 0.3,
        voice(i === 4 ? 0.6 : 0.3, [hertzOf(note) * 0.75], [[280, 420, 280], [850]], {
          shake: [5.5, 0.15],
          breath: 0,
        }),
      ]),
    ),
  knock: () => again([0, 0.13], tick(760)),
  moo: () =>
    voice(
      1.4,
      [105, 135, 150, 146, 138, 98],
      [
        [220, 260, 480, 520, 420, 280],
        [700, 720, 900, 920, 800, 680],
      ],
      { loudness: [0, 0.5, 1, 1, 0.8, 0] },
    ),
  needles: () =>
    mix(Array.from({ length: 8 }, (_, i) => [i * 0.13 + (i % 2) * -0.04, tick(i % 2 ? 2500 : 2100)])),
  oink: () =>
    again(
      [0, 0.36],
      voice(0.25, [75, 130, 95], [[420, 600, 380], [900, 1300, 1900], [2500]], {
        shake: [34, 0.8],
        breath: 0.8,
      }),
    ),
  owl: () =>
    mix([
      [0, whistle(0.3, [370, 410, 380])],
      [0.5, whistle(0.7, [380, 420, 390, 340], undefined, [11, 0.015])],
    ]),
  page: () => hiss(0.32, [1200, 2400, 3600], 2200, [0, 0.5, 0.3, 1, 0]),
  patter: () => mix(Array.from({ length: 7 }, (_, i) => [i * 0.13, tick(i % 2 ? 640 : 520)])),
  peep: () => again([0, 0.24, 0.48], whistle(0.15, [2100, 2900, 2700, 2200])),
  plop: () => whistle(0.16, [260, 380, 900], [1, 0.8, 0]),
  quack: () =>
    again(
      [0, 0.32],
      voice(0.22, [250, 270, 200], [[600, 1050, 900], [1200, 1700, 1600], [2700]], {
        shake: [60, 0.4],
        breath: 0.3,
      }),
    ),
  slide: () => whistle(1.1, [1400, 1050, 700, 380], undefined, [7, 0.05]),
  snore: () =>
    mix([
      [0, voice(0.9, [34, 44, 40], [[330, 420], [800]], { breath: 0.5 })],
      [1.05, whistle(0.7, [1100, 900, 650]), 0.2],
    ]),
  splash: () =>
    mix([
      [0, whistle(0.14, [180, 420], [1, 0]), 0.8],
      [0.03, hiss(0.9, [1100, 2600, 3200], 2400, [1, 0.5, 0.2, 0.08, 0])],
      [0.3, drops(6, 0.6), 0.3],
    ]),
  spout: () =>
    mix([
      [0, hiss(1.4, [500, 1800, 3000], 1800, [0, 1, 0.8, 0.4, 0])],
      [0.1, whistle(1, [350, 800, 1500]), 0.35],
    ]),
  steps: () =>
    mix(
      [0, 1, 2, 3].map(i => [
        i * 0.33,
        hiss(0.18, [i % 2 ? 900 : 1150, 1500], 1100, [0, 1, 0.3, 0.8, 0.2, 0.5, 0]),
      ]),
    ),
  tinyhiccup: () => hiccup(2),
  twang: () =>
    mix([
      [
        0,
        struck(
          196,
          HARP.map(([times, loud, dies]) => [times, loud, dies / 3]),
        ),
      ],
      [0, whistle(0.6, [370, 392], [0.5, 0.1, 0], [12, 0.05])],
    ]),
  twinkle: () => bells("e6 b5 g6 e6 b6", 0.13),
  wind: () => hiss(2, [350, 620, 480, 760, 380], 130, [0, 1, 0.6, 1, 0]),
}

/** In percent: these lie under the voice, or are sharp to the ear. */
export const LEVELS = {
  page: 35,
  birds: 45,
  crickets: 20,
  steps: 55,
  wind: 60,
  peep: 55,
  slide: 55,
  needles: 55,
  snore: 70,
  plop: 60,
  boing: 65,
  bubbles: 55,
  knock: 60,
  twinkle: 70,
}
