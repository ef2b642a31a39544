/** Faces, and the animals that walk on two legs. A figure stands at 0, 0, is about 360 tall and looks to the right. */
import { at, both, dot, faint, INK, line, oval, shape, soft, within } from "./paint.mjs"

/** Moods: calm, glad, laugh, sing, oh, sad, sleep. `look` moves the pupils. */
export function eyes(apart, mood, [dx, dy] = [0, 0]) {
  const open = [oval(dx * 4, dy * 4, 8.5, 11, INK), dot(dx * 4 + 2.5, dy * 4 - 4, 3.2, "#fff")]
  const eye = {
    laugh: line("M-11 4Q0-12 11 4", INK, 5),
    sing: line("M-11-1Q0 10 11-1", INK, 5),
    sleep: line("M-11 1Q0 11 11 1", INK, 4.5),
    oh: [
      oval(0, -2, 15, 17, "#fff"),
      dot(dx * 5, dy * 6 - 2, 8.5, INK),
      dot(dx * 5 + 3, dy * 6 - 5, 2.8, "#fff"),
    ],
  }[mood]
  const brow = { sad: "M-9-25Q0-18 12-17", oh: "M-9-29Q1-34 11-27" }[mood]
  return (apart ? [-1, 1] : [-1]).map(side =>
    at(side * apart, 0, 1, 0, eye ?? open, brow && at(0, 0, side, 0, line(brow, INK, 3.5))),
  )
}

export function mouth(mood) {
  const wide = "M-17-1Q0 4 17-1C16 26-16 26-17-1Z"
  if (mood === "glad" || mood === "laugh")
    return [shape(wide, "#6e2630"), within(wide, oval(0, 19, 11, 9, "#f08484"))]
  if (mood === "oh" || mood === "sing") return [oval(0, 9, 9, 12, "#6e2630"), oval(0, 15, 6, 5, "#f08484")]
  return line({ sad: "M-11 9Q0-1 11 9", sleep: "M-8 3Q0 9 8 3" }[mood] ?? "M-15 0Q0 14 15 0", INK, 4)
}

export const cheeks = (apart, y) => faint(0.5, both(oval(apart, y, 14, 10, "#f4776e")))

const nose = fill => [
  soft("M-9-4Q0-7 9-4Q6 4 0 5Q-6 4-9-4Z", fill, 7),
  faint(0.5, oval(-3, -4, 4, 2, "#fff")),
]
const whiskers = colour => both(line("M46 22L88 14M46 30L86 36", colour, 2.5))
const FOX_HEAD = "M0-66C50-66 76-34 82-4L104 20C80 56 40 68 0 68S-80 56-104 20L-82-4C-76-34-50-66 0-66Z"

const KINDS = {
  bear: {
    fur: "#a66a42",
    deep: "#8a5333",
    pale: "#e9c495",
    girth: 1.2,
    limb: 46,
    tail: ({ deep }) => dot(-106, -72, 20, deep),
    head: ({ fur, deep, pale }, mood, look) => [
      both(dot(62, -62, 29, fur), dot(62, -62, 16, deep)),
      oval(0, 0, 92, 78, fur),
      line("M-8-76l4-12M4-76l8-10", fur, 7),
      at(
        14,
        0,
        1,
        0,
        oval(4, 28, 41, 33, pale),
        cheeks(56, 22),
        at(0, -14, 1, 0, eyes(35, mood, look)),
        at(5, 12, 1.3, 0, nose(INK)),
        at(5, 32, 1, 0, mouth(mood)),
      ),
    ],
  },
  hare: {
    fur: "#bfa088",
    deep: "#a3846d",
    pale: "#fbf1e4",
    girth: 0.85,
    limb: 30,
    tail: ({ pale, deep }) => [dot(-84, -66, 27, deep), dot(-85, -69, 25, pale)],
    head: ({ fur, pale }, mood, look) => [
      [
        [-26, -16],
        [26, 9],
      ].map(([x, turn]) => at(x, -44, 1, turn, oval(0, -74, 25, 82, fur), oval(0, -72, 12, 60, "#f2b3aa"))),
      oval(0, 4, 76, 68, fur),
      at(
        12,
        0,
        1,
        0,
        oval(2, 34, 36, 28, pale),
        cheeks(46, 24),
        at(0, -6, 1, 0, eyes(29, mood, look)),
        at(3, 18, 0.8, 0, nose("#d9767a")),
        at(3, 34, 0.9, 0, mouth(mood)),
        whiskers("#8d7666"),
      ),
    ],
  },
  fox: {
    fur: "#ec8a3c",
    deep: "#d26f2b",
    pale: "#fff3e2",
    paw: "#5d3b30",
    girth: 0.85,
    limb: 30,
    tail: ({ deep, pale }) => {
      const d = "M-50-50C-150-20-215-90-190-215C-120-190-90-140-50-110Z"
      return [
        shape(d, deep),
        within(d, shape("M-230-120l46-18 6-2 14 12 4-26 22 2 10-40-60-60-60 20Z", pale)),
      ]
    },
    head: ({ fur, pale, paw }, mood, look) => [
      both(soft("M22-58L76-116Q88-70 72-26Z", fur, 10), soft("M44-56L70-92Q75-66 67-44Z", paw, 5)),
      shape(FOX_HEAD, fur),
      within(FOX_HEAD, at(12, 0, 1, 0, both(shape("M-1 26C14 22 24 2 56 6Q90 10 130 24V80H-1Z", pale)))),
      at(
        12,
        0,
        1,
        0,
        cheeks(52, 26),
        at(0, -10, 1, 0, eyes(32, mood, look)),
        at(1, 22, 1, 0, nose(INK)),
        at(1, 38, 0.9, 0, mouth(mood)),
      ),
    ],
  },
  mouse: {
    fur: "#cfc2c6",
    deep: "#b3a3ac",
    pale: "#f6ecea",
    paw: "#f3aaa6",
    girth: 0.88,
    limb: 24,
    tail: ({ paw }) => line("M-60-66C-130-30-180-70-160-120S-180-180-200-160", paw, 9),
    head: ({ fur, pale }, mood, look) => [
      both(dot(66, -58, 52, fur), dot(68, -58, 36, "#f3aaa6")),
      shape("M0-62C52-62 80-24 82 12C84 52 44 70 6 70S-80 52-80 12S-52-62 0-62Z", fur),
      at(
        14,
        0,
        1,
        0,
        oval(3, 38, 34, 26, pale),
        cheeks(48, 28),
        at(0, -2, 1.08, 0, eyes(27, mood, look)),
        at(4, 23, 0.9, 0, nose("#dd6f7c")),
        at(4, 39, 0.85, 0, mouth(mood)),
        at(0, 8, 1, 0, whiskers("#8f7f8a")),
      ),
    ],
  },
  frog: {
    fur: "#86c160",
    deep: "#6aa64e",
    pale: "#e6efae",
    girth: 1,
    limb: 24,
    tail: () => "",
    head: ({ fur }, mood, look) => [
      oval(0, 26, 98, 58, fur),
      at(
        10,
        0,
        1,
        0,
        both(dot(44, -26, 35, fur), dot(44, -28, 23, "#fffbe6")),
        at(0, -27, 1.15, 0, eyes(38, mood, look)),
        cheeks(62, 32),
        both(dot(8, 12, 2.5, INK)),
        at(0, 32, 1.5, 0, mouth(mood)),
      ),
    ],
  },
}

/** Each foot as [x, y, turn]. */
const LEGS = {
  stand: [
    [-36, -13, 0],
    [38, -13, 0],
  ],
  walk: [
    [-64, -22, 35],
    [66, -20, -22],
  ],
  jump: [
    [-84, -30, 60],
    [78, -42, -45],
  ],
  sit: [
    [-20, -46, -70],
    [104, -54, -65],
  ],
}

/** `hands` are two places. `wear` lies over the body, `hold` under the hands, `hat` moves with the head. */
export function animal(name, { mood = "calm", look, tilt = 0, legs = "stand", hands, wear, hold, hat } = {}) {
  const kind = KINDS[name]
  const { fur, deep, pale, paw, girth, limb } = kind
  const [w, neck] = [88 * girth, 52 * girth]
  const leg = ([x, y, turn], i) => [
    legs !== "sit" && line(`M${(i ? 36 : -36) * girth} -70L${x * girth} ${y - 8}`, i ? fur : deep, limb + 4),
    at(x * girth, y, 1, turn, oval(8, 0, limb * 0.4 + 19, limb * 0.2 + 9, paw ?? deep)),
  ]
  const arm = ([x, y], i) => {
    const from = i ? neck : -neck
    return [
      line(`M${from} -172Q${(from + x) / 2 + (i ? 16 : -16)} ${(y - 172) / 2 + 14} ${x} ${y}`, deep, limb),
    ]
  }
  const places = hands ?? [
    [-w - 6, -100],
    [w + 6, -100],
  ]
  const feet = LEGS[legs].map(leg)
  return [
    kind.tail(kind),
    legs !== "sit" && feet,
    shape(
      `M${-neck} -205C${-w} -165 ${-w - 10} -100 ${4 - w} -68C${20 - w} -30 ${w - 20} -30 ${w - 4} -68C${w + 10} -100 ${w} -165 ${neck} -205Z`,
      fur,
    ),
    oval(12, -108, w * 0.58, 56, pale),
    legs === "sit" && feet,
    name === "mouse" && NIGHTGOWN,
    places.map(arm),
    wear,
    at(4, -262, 1, tilt, kind.head(kind, mood, look), hat),
    hold,
    places.map(([x, y]) => dot(x, y, limb / 2 + 1.5, paw ?? deep)),
  ]
}

const GOWN = "M-48-205C-76-165-92-110-94-62Q0-26 94-62C92-110 76-165 48-205Z"
const NIGHTGOWN = [
  shape(GOWN, "#e2604f"),
  within(
    GOWN,
    [
      [-50, -90],
      [-8, -78],
      [40, -84],
      [72, -100],
      [-28, -126],
      [16, -120],
      [52, -142],
      [-62, -140],
      [-6, -162],
    ].map(([x, y]) => dot(x, y, 7, "#ffe9d0")),
    line("M-96-62Q0-26 96-62", "#ffe9d0", 18),
  ),
]
