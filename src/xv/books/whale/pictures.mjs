/** A warm, shallow sea. Its animals are drawn about their middle and look to the right. */
import { cheeks, eyes, mouth } from "../art/figures.mjs"
import {
  at,
  both,
  cloud,
  dot,
  drop,
  dusky,
  faint,
  glow,
  hill,
  leaf,
  line,
  oval,
  page,
  rays,
  shadow,
  shape,
  sky,
  soft,
  sparkle,
  stars,
  strew,
  TALL,
  tap,
  times,
  WIDE,
  wash,
  within,
} from "../art/paint.mjs"

const DAY = {
  water: ["#a6ecdf", "#5cc8d0", "#3aa2c4"],
  far: "#3599b8",
  sand: ["#f6e2ac", "#e6c488"],
  weed: "#2f9a80",
  near: "#1c6a72",
}
const NIGHT = {
  water: ["#284482", "#1c2f6c", "#182758"],
  far: "#1a2c62",
  sand: ["#6a78b0", "#46548c"],
  weed: "#25587a",
  near: "#101c44",
}
const BODY =
  "M310 20C316-130 200-195 60-190C-110-184-180-60-262-52C-304-48-322-84-326-130H-372C-396 20-280 176 0 180C190 182 305 130 310 20Z"
const GASP = "M170 72C180 30 270 20 284 52C290 110 170 126 170 72Z"
const JAWS = "M-500-300H400V-56C260-40 170 10 140 50C170 100 240 116 400 104V300H-500Z"

function whale(mood, look = [1, 0], gape = false) {
  const lips = {
    oh: [shape(GASP, "#5a2448"), within(GASP, oval(222, 112, 44, 22, "#f08494"))],
    sleep: line("M306 48Q220 84 160 52", "#2a3f86", 7),
  }[mood]
  const all = [
    at(-349, -112, 1, -8, both(shape("M-4 10C-10-60 60-60 108-104C120-20 70 16 20 18Z", "#4c76cc"))),
    shape(BODY, "#4c76cc"),
    within(
      BODY,
      oval(110, -150, 170, 60, "#5f8ada", 6),
      shape("M320 46Q220 90 130 70C0 50-160 110-330 50V200H320Z", "#e6f0f8"),
      line("M270 110Q100 130-220 112M220 146Q60 160-140 144", "#bcd0ec", 5),
      [
        [-20, -130, 12],
        [-60, -100, 8],
        [-16, -92, 7],
        [-96, -92, 5],
        [24, -116, 5],
      ].map(([x, y, r]) => dot(x, y, r, "#8fb2ec")),
    ),
    !gape && (lips ?? line("M308 46Q210 100 136 54M128 62l14-16", "#2a3f86", 7)),
    shape("M30 84C30 170-40 226-104 222C-90 170-70 120-46 84Q-6 60 30 84Z", "#3f62b8"),
    at(140, -28, 1.9, 0, eyes(0, mood, look)),
    faint(0.6, oval(96, 24, 28, 18, "#f490a8")),
  ]
  return gape
    ? [
        shape("M120 50L200-50L284-52Q240 40 262 114L170 120Z", "#5a2448"),
        oval(214, 100, 56, 24, "#f08494", 12),
        within(JAWS, all),
      ]
    : all
}
const bubble = (x, y, r) => [
  faint(0.22, dot(x, y, r, "#fff")),
  faint(
    0.8,
    line(`M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`, "#f0fffc", 2 + r / 18),
    line(
      `M${x - r * 0.6} ${y - r * 0.15}q${r * 0.08} ${-r * 0.38} ${r * 0.45} ${-r * 0.45}`,
      "#fff",
      1 + r / 9,
    ),
  ),
]
const hic = (x, y, size = 1) =>
  tap(
    "bubbles",
    at(
      x,
      y,
      size,
      0,
      [
        [0, 0, 18],
        [34, -54, 30],
        [-12, -132, 46],
        [62, -130, 13],
      ].map(one => bubble(...one)),
    ),
  )
const fish = (mood, look = [1, 0], [colour, fin] = ["#ffd23f", "#f2913c"]) => [
  soft("M-50 0L-104-40Q-88 0-104 40Z", fin, 10),
  soft("M-30-40Q-10-84 26-46Z", fin, 8),
  oval(0, 0, 68, 54, colour),
  line("M-22-46Q-38 0-22 46", fin, 9),
  leaf(4, 16, 1.3, 150, fin),
  at(30, -10, 1, 0, eyes(0, mood, look)),
  faint(0.5, oval(22, 16, 10, 7, "#f4776e")),
  at(48, 16, 0.65, -12, mouth(mood)),
]
const crab = (mood, look) =>
  tap(
    "needles",
    both(
      line("M50 20q50 0 62 44M44 30q34 6 40 42M30 36q22 10 22 38M60-6Q112-20 116-70", "#d8503c", 11),
      shape("M116-56C70-64 76-124 102-134L116-96L136-130C166-110 156-60 116-56Z", "#ec6448"),
      line("M24-36V-62", "#d8503c", 11),
      dot(26, -74, 21, "#fffaf0"),
    ),
    oval(0, 0, 80, 52, "#ec6448"),
    at(0, -74, 1, 0, eyes(26, mood, look)),
    faint(0.5, both(oval(44, 4, 13, 9, "#ffb09a"))),
    at(0, -2, 1.15, 0, mouth(mood)),
  )
const octopus = (mood, look, raised = true) =>
  tap(
    "bubbles",
    both(
      [
        raised ? "M60 30C150 50 180-10 160-70s20-70 34-50" : "M60 40C130 70 150 120 200 110",
        "M56 50C120 100 190 80 200 40",
        "M36 60C60 140 130 160 156 128",
        "M12 60C10 130 30 176 70 176",
      ].map((d, i) => [
        line(d, i % 2 ? "#b874d4" : "#a460c4", 30),
        line(d, "#ecc8f4", 8, "0 50 7 16 7 16 7 16 7 16 7 200"),
      ]),
    ),
    oval(0, -30, 98, 104, "#b874d4"),
    [
      [-44, -88, 12],
      [-12, -106, 8],
      [46, -84, 9],
    ].map(([x, y, r]) => dot(x, y, r, "#d4a0e8")),
    at(0, -8, 1.15, 0, eyes(30, mood, look), cheeks(50, 22), at(0, 24, 1, 0, mouth(mood))),
  )
const puffer = (mood, look) =>
  tap(
    "boing",
    soft("M-90 0L-156-40Q-140 0-156 40Z", "#e88a34"),
    times(20, i => at(0, 0, 1, i * 18, soft("M-10-94L0-126L10-94Z", "#e88a34", 5))),
    dot(0, 0, 102, "#f8b450"),
    within("M-102 0a102 102 0 1 0 204 0a102 102 0 1 0-204 0Z", oval(14, 80, 110, 62, "#fff0cc")),
    [
      [-56, -46],
      [-24, -74],
      [-70, -8],
      [20, -78],
    ].map(([x, y]) => dot(x, y, 6, "#d87a2c")),
    leaf(-40, 24, 1.7, 160, "#e88a34"),
    at(24, -18, 1.15, 0, eyes(28, mood, look), cheeks(46, 26), at(2, 32, 1.3, 0, mouth(mood))),
  )
const starfish = mood => [
  soft("M0-84L26-30L84-24L40 16L52 74L0 44L-52 74L-40 16L-84-24L-26-30Z", "#ff8a5c", 28),
  times(5, i => at(0, 2, 1, i * 72, dot(0, -74, 4.5, "#ffd8b0"), dot(0, -56, 5.5, "#ffd8b0"))),
  at(0, -6, 0.8, 0, eyes(22, mood), at(0, 20, 1, 0, mouth(mood))),
]
const boat = () => [
  line("M0 0V-190", "#8a5636", 8),
  shape("M10-186Q100-110 110-30H10Z", "#fffaf0"),
  shape("M-10-160Q-70-90-84-30H-10Z", "#ffd23f"),
  shape("M4-190l-46 -14 46-16Z", "#ec6448"),
  soft("M-116-10H122Q100 44 60 46H-70Q-104 36-116-10Z", "#ec6448"),
  line("M-108 8H114", "#fffaf0", 7),
]
const gull = (x, y, size) => at(x, y, size, 0, line("M-40 0Q-18-24 0 2Q18-24 40 0", "#fff", 7))

const weed = (x, y, size, colour) =>
  at(
    x,
    y,
    size,
    0,
    line("M0 0C-30-80 30-160 0-240S10-340 0-380", colour, 8),
    times(10, i => leaf(Math.sin(i * 1.1 + 3) * 7, -30 - i * 38, 2.5 - i * 0.08, i % 2 ? -40 : -140, colour)),
  )
const coral = (x, y, size, colour) =>
  at(
    x,
    y,
    size,
    0,
    line(
      "M0 0V-150M0-40Q-60-50-60-120M0-70Q56-70 56-140M-54-80Q-96-84-100-120M48-96Q90-96 94-130M0-110Q-26-124-26-168",
      colour,
      22,
    ),
  )
const shell = (x, y, size, turn) =>
  at(
    x,
    y,
    size,
    turn,
    [-50, 50, -25, 25, 0].map((angle, i) =>
      at(0, 0, 1, angle, oval(0, -20, 9, 22, i < 2 || i > 3 ? "#fff0e6" : "#f8bcb0")),
    ),
  )
const shoal = (x, y, colour) =>
  strew(9, [x, y, x + 240, y + 110], (x, y) =>
    at(x, y, 1, 0, oval(0, 0, 16, 8, colour), shape("M-10 0l-16-9v18Z", colour)),
  )
const sea = (light, top = -20) => [
  wash(`M-20 ${top}H920V1220H-20Z`, ...light.water),
  faint(
    light === DAY ? 0.4 : 0.14,
    [60, 300, 520, 760].map((x, i) =>
      wash(`M${x} ${top}h${60 + (i % 2) * 50}l-60 800h-${130 + (i % 2) * 60}Z`, "#fffde6", "#fffde600"),
    ),
  ),
]
const bed = (light, y = 1010) => [
  hill(y - 90, 50, light.far),
  strew(6, [0, y - 60, 900, y - 30], (x, y, random) => weed(x, y, random(0.4, 0.8), light.far)),
  hill(y, 22, ...light.sand),
  strew(24, [0, y + 40, 900, 1190], (x, y, random) => faint(0.25, oval(x, y, random(4, 10), 3.5, "#8a6a48"))),
]
const garden = light => [
  weed(20, 1230, 1.35, light.near),
  weed(84, 1240, 0.8, light.weed),
  weed(886, 1230, 1.1, light.near),
  oval(0, 1210, 170, 60, light.near),
  oval(900, 1210, 150, 50, light.near),
]
const fizz = () => strew(10, [20, 40, 880, 800], (x, y, random) => faint(0.6, bubble(x, y, random(4, 11))))
const waves = (y, ...colours) =>
  wash(`M-40 1220V${y}${"q45 40 90 0".repeat(21)}V1220Z`, colours[0], colours.at(-1))
const heaven = (y, x) => [
  sky(y, "#8fd0ec", "#cdeef0", "#fff4d4"),
  glow(x, 150, 280, "#fff6c4", 1),
  dot(x, 150, 64, "#ffe070"),
]
const sleepy = (x, y, size) =>
  faint(0.7, [bubble(x, y, 9 * size), bubble(x + 16 * size, y - 40 * size, 14 * size)])
const SPOUT =
  "M-22 10C-30-200-50-330-110-360C-170-380-210-330-200-290C-270-330-230-440-130-440C-110-500-30-500 0-470C30-500 110-500 130-440C230-440 270-330 200-290C210-330 170-380 110-360C50-330 30-200 22 10Z"

export const pictures = [
  page(
    TALL,
    [
      sea(DAY),
      shoal(80, 150, "#48b4c4"),
      bed(DAY),
      coral(720, 1070, 1, "#f58a94"),
      shell(480, 1140, 1.1, 14),
    ],
    [
      fizz(),
      tap("hiccup", at(512, 590, 1, -5, whale("oh", [0.6, -1]))),
      hic(640, 330, 1.35),
      tap("plop", at(690, 870, -0.7, -12, fish("glad", [1, -1]))),
      at(290, 1060, 0.8, 0, crab("calm", [0.6, -1])),
      garden(DAY),
    ],
  ),
  page(
    TALL,
    [
      heaven(760, 130),
      cloud(720, 130, 0.9),
      faint(0.8, cloud(120, 420, 0.7)),
      gull(400, 130, 0.9),
      gull(470, 180, 0.6),
      waves(700, "#58bcd4"),
    ],
    [
      tap("hiccup", at(500, 740, 1, -8, whale("oh", [0, -1]))),
      waves(860, "#6fd0dcdd", "#3aa2c4"),
      waves(970, "#48b4cc", "#2f8cb8"),
      waves(1080, "#2f94bc", "#257cac"),
      tap("splash", at(640, 400, 0.85, 18, boat())),
      rays(620, 424, 50, 90, [170, 195, 220], "#fff", 7),
      tap("plop", at(330, 400, 0.55, -40, fish("oh"))),
      tap("plop", at(820, 520, 0.5, 50, fish("oh", [1, 0], ["#f58a94", "#dc5c74"]))),
      [
        [290, 500, -20],
        [430, 470, 0],
        [790, 590, 30],
        [350, 540, -10],
        [860, 640, 30],
      ].map(([x, y, turn]) => drop(x, y, 0.9, turn, "#6fc8e4")),
    ],
  ),
  page(
    TALL,
    [
      sea(DAY),
      shoal(620, 140, "#48b4c4"),
      bed(DAY, 960),
      coral(110, 1000, 1.1, "#f8b450"),
      shell(380, 1140, 1, -14),
    ],
    [
      fizz(),
      shadow(370, 1030, 190, "#6a5030"),
      tap("hiccup", at(370, 664, 1.17, 90, whale("oh", [0, -1]))),
      hic(110, 560, 1.1),
      shadow(720, 1096, 120, "#6a5030"),
      at(720, 1030, 0.95, -6, crab("glad", [-1, -0.6])),
      tap("plop", at(740, 680, -0.7, -80, fish("calm", [-1, 0]))),
      garden(DAY),
    ],
  ),
  page(
    TALL,
    [
      sea(DAY),
      shoal(60, 680, "#3599b8"),
      bed(DAY),
      coral(180, 1080, 1.1, "#f58a94"),
      shadow(590, 1090, 220, "#6a5030"),
    ],
    [
      fizz(),
      tap("hiccup", at(420, 370, 0.88, 10, whale("oh", [1, 1]))),
      hic(770, 370, 1.2),
      at(590, 860, 1.2, -4, octopus("glad", [-0.6, -1])),
      [
        [362, 736],
        [800, 700],
        [352, 898],
      ].map(([x, y]) => shell(x, y, 1.2, 0)),
      tap("plop", at(190, 800, 0.55, -8, fish("calm"))),
      garden(DAY),
    ],
  ),
  page(
    TALL,
    [sea(DAY), bed(DAY), coral(400, 1120, 0.7, "#b874d4"), shell(620, 1130, 1.1, 10)],
    [
      fizz(),
      tap("hiccup", at(440, 400, 0.86, -14, whale("oh", [1, 1]))),
      hic(770, 290, 1.1),
      at(610, 830, -1.45, 12, puffer("glad", [1, -1])),
      rays(610, 830, 205, 250, [-90, -70, -50, -30, -10], "#fffde6", 9),
      tap("plop", at(190, 950, 0.55, -14, fish("oh", [1, -0.5]))),
      garden(DAY),
    ],
  ),
  page(
    TALL,
    [sea(DAY), shoal(600, 130, "#48b4c4"), bed(DAY, 1030), coral(220, 1110, 0.8, "#f8b450")],
    [
      fizz(),
      tap("hiccup", at(60, 540, 1.8, 0, whale("calm", [1, 0.8], true))),
      tap("plop", at(680, 610, -0.9, 0, fish("glad"))),
      line("M796 574h44M806 612h50M794 650h36", "#f0fffc", 6),
      at(690, 1070, 0.8, 0, crab("oh", [-0.4, -1])),
      garden(DAY),
    ],
  ),
  page(
    TALL,
    [
      sky(1220, "#3c1c44", "#74305c"),
      [
        [560, "#5a2450"],
        [460, "#4a1e4a"],
        [350, "#3a1a42"],
      ].map(([r, colour]) => oval(480, 760, r, r * 1.15, colour)),
      glow(480, 680, 480, "#ffc890", 0.6),
      wash(
        "M-20 1220V1060C60 880 300 860 400 900Q480 940 560 900C700 860 860 900 920 1060V1220Z",
        "#f898a4",
        "#dc5c80",
      ),
      line("M480 960Q470 1080 476 1200", "#d05878", 9),
      shape("M-20-20H920V260Q450-20-20 260Z", "#e6f0f8"),
      times(19, i => line(`M${i * 50} 0V${250 - 135 * Math.sin((i * Math.PI) / 18)}`, "#bcd0ec", 5)),
      shape("M-20-20H920V150Q450-90-20 150Z", "#4c76cc"),
    ],
    [
      faint(0.25, oval(540, 940, 100, 16, "#74305c")),
      tap("boing", at(540, 600, 1.9, 14, starfish("laugh"))),
      line("M470 810l-6 56M530 816v64M590 820l8 50", "#ffe8d0", 8),
      glow(180, 640, 200, "#fff0a0", 0.5),
      tap("plop", at(190, 640, 1, 4, fish("oh"))),
      [
        [760, 480],
        [340, 440],
        [780, 760],
      ].map(([x, y]) => sparkle(x, y, 2)),
      [
        [110, 480, 14],
        [140, 420, 22],
        [800, 620, 12],
      ].map(one => bubble(...one)),
    ],
    0.2,
  ),
  page(
    WIDE,
    [
      heaven(860, 220),
      cloud(520, 260, 1),
      cloud(1560, 170, 1.2),
      faint(
        0.45,
        ["#f58a94", "#ffc860", "#fff08a", "#8fdc9a", "#8fb8f0"].map((colour, i) =>
          line(`M${420 + i * 26} 900a${640 - i * 26} ${640 - i * 26} 0 0 1 ${1280 - i * 52} 0`, colour, 27),
        ),
      ),
      gull(720, 110, 1),
      gull(1380, 330, 0.8),
      shape("M1480 830Q1620 730 1820 790V850H1480Z", "#f6e2ac"),
      line("M1680 780Q1670 690 1700 620", "#a6764a", 16),
      [-170, -130, -80, -30, 10].map(turn => leaf(1700, 620, 3.8, turn, "#3fa878")),
      waves(810, "#58bcd4"),
    ],
    [
      tap(
        "spout",
        at(
          1040,
          710,
          0.9,
          0,
          wash(SPOUT, "#ffffff", "#a6e4f0"),
          line("M0-60V-330M-30-380q-50-40-110-20M30-380q50-40 110-20", "#8fd8ec", 6),
        ),
        [
          [790, 470, -150],
          [830, 540, -170],
          [1290, 470, 150],
          [1250, 550, 170],
          [820, 250, -50],
          [1260, 250, 50],
        ].map(([x, y, turn]) => drop(x, y, 1.2, turn, "#f6feff")),
      ),
      tap("boing", at(1040, 165, 1.1, -12, starfish("laugh"))),
      tap("hum", at(920, 900, 1.2, 0, whale("laugh"))),
      at(190, 830, 0.8, -5, boat()),
      at(1500, 950, -0.9, 0, octopus("laugh")),
      faint(0.55, waves(1000, "#7fdcdc", "#3aa2c4")),
      at(330, 1060, 0.7, 0, puffer("laugh")),
      tap("plop", at(1400, 680, -0.7, 30, fish("laugh"))),
      at(730, 700, 0.6, -24, crab("laugh")),
      waves(1130, "#2f94bc", "#257cac"),
    ],
  ),
  page(
    TALL,
    [
      sky(260, "#171f48", "#3a4a8c"),
      stars(30, [0, 0, 900, 190]),
      glow(690, 110, 200, "#dfe6c0", 0.5),
      dot(690, 110, 54, "#fff3c4"),
      dusky(at(220, 226, 0.55, 0, boat())),
      waves(226, "#284482"),
      sea(NIGHT, 250),
      bed(NIGHT, 960),
      coral(790, 980, 1, "#8a5c9c"),
    ],
    [
      glow(480, 640, 460, "#8fb8f0", 0.1),
      tap("snore", at(510, 660, 1, 2, whale("sleep"))),
      at(580, 430, 0.55, 8, starfish("sleep")),
      dusky(
        at(230, 1000, 0.7, 0, octopus("sleep", undefined, false)),
        at(500, 1090, 0.65, 0, crab("sleep")),
        at(720, 1050, -0.6, 0, puffer("sleep")),
      ),
      sleepy(830, 620, 1.4),
      sleepy(320, 900, 0.8),
      garden(NIGHT),
    ],
    0.16,
  ),
  page(
    TALL,
    [
      sea(NIGHT),
      bed(NIGHT, 940),
      coral(150, 980, 1.7, "#8a5c9c"),
      weed(780, 1000, 1.7, NIGHT.weed),
      glow(450, 700, 460, "#bfe0f0", 0.5),
    ],
    [
      at(-20, 220, 1.3, 4, whale("sleep")),
      shadow(450, 1090, 240, "#101c44"),
      [-72, 72, -48, 48, -24, 24, 0].map((turn, i) =>
        at(450, 1060, 1, turn, oval(0, -120, 44, 124, i % 4 < 2 ? "#d8a0c0" : "#ecc0d4")),
      ),
      soft("M230 1030Q450 1130 670 1030Q640 1100 450 1110Q260 1100 230 1030Z", "#ecc0d4"),
      oval(450, 1036, 200, 36, "#fff0e6"),
      tap("tinyhiccup", at(440, 690, 1.8, -14, fish("oh", [0, -1]))),
      hic(620, 600, 1.3),
      garden(NIGHT),
    ],
    0.16,
  ),
]
