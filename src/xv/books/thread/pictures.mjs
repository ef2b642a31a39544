/** A winter wood from morning to morning. Nothing in it is bright red but the wool. */
import { animal } from "../art/figures.mjs"
import {
  at,
  both,
  box,
  cloud,
  dot,
  dusky,
  faint,
  glow,
  hill,
  INK,
  line,
  oval,
  page,
  rays,
  shadow,
  shape,
  sky,
  soft,
  stars,
  strew,
  TALL,
  tap,
  times,
  WIDE,
  wash,
} from "../art/paint.mjs"

const RED = "#dc3b34"
const DAY = {
  sky: ["#a9d2e6", "#dcebee", "#fdeedb"],
  far: "#c3d8e4",
  mid: "#8fb4c2",
  fir: "#3f7478",
  snow: "#ffffff",
  shade: "#d5e2f0",
}
const LATE = {
  sky: ["#b9b5dc", "#f5c9c0", "#ffe4b8"],
  far: "#d6bfd0",
  mid: "#9f9cbe",
  fir: "#44627c",
  snow: "#fff6f0",
  shade: "#dcd0e8",
}
const NIGHT = {
  sky: ["#171f48", "#2b3a72", "#4a5c96"],
  far: "#384a82",
  mid: "#2b3c6e",
  fir: "#1d3054",
  snow: "#a3b3dc",
  shade: "#6f82b8",
}

const fir = (x, y, size, green, snow) =>
  at(
    x,
    y,
    size,
    0,
    box(-12, -50, 24, 54, green),
    times(4, i =>
      at(
        0,
        -36 - i * 78,
        1 - i * 0.2,
        0,
        shape("M0-170Q50-60 130-6Q70 18 0 8Q-70 18-130-6Q-50-60 0-170Z", green),
        snow &&
          shape("M0-172Q36-90 92-38Q66-22 46-46Q24-14 0-42Q-26-16-46-48Q-70-24-92-38Q-36-90 0-172Z", snow),
      ),
    ),
  )
const birch = (x, y, width, { snow, shade, fir }) => [
  line(
    `M${x} ${y - 620}q70-40 120-170M${x} ${y - 760}q-70-40-100-160M${x + 72} ${y - 690}q50-10 90-50`,
    fir,
    7,
  ),
  shape(
    `M${x - width} ${y}L${x - width * 0.6} -20h${width * 1.2}L${x + width} ${y}q${-width} 20 ${-2 * width} 0Z`,
    snow,
  ),
  line(`M${x - width * 0.75} ${y - 4}L${x - width * 0.45} -20`, shade, width * 0.5),
  times(Math.floor(y / 75), i =>
    line(`M${x + (i % 2 ? -0.55 : 0.1) * width} ${y - 50 - i * 75 - (i % 3) * 14}h${width * 0.5}`, fir, 7),
  ),
]
const wood = (light, y, heaven, width = 900) => [
  sky(y + 40, ...light.sky),
  heaven,
  strew(width / 60, [0, y - 20, width, y], (x, y, random) => fir(x, y, random(0.4, 0.7), light.far)),
  hill(y - 20, 20, light.shade),
  strew(width / 180, [0, y + 30, width, y + 60], (x, y, random) =>
    fir(x, y, random(0.55, 0.85), light.mid, light.shade),
  ),
  hill(y + 70, 24, light.snow, light.shade),
  hill(y + 220, 30, light.snow, light.shade),
  flakes(110),
]
const flakes = (count, width = 900) =>
  strew(count, [0, 0, width, 1200], (x, y, random) => faint(0.8, dot(x, y, random(3, 7), "#fff")))
const drift = ({ shade, fir, snow }, width = 900) => [
  [30, width - 40].map((x, i) =>
    at(
      x,
      1190,
      i % 2 ? -0.8 : 1.1,
      0,
      line("M0 0Q-6-70 10-140M-1-50L-40-104M2-80L44-116", fir, 6),
      [
        [10, -140],
        [-40, -104],
        [44, -116],
      ].map(([x, y]) => oval(x, y, 13, 9, snow)),
    ),
  ),
  hill(1170, 22, shade),
]
const prints = (count, [x, y], [toX, toY], colour) =>
  times(count, i =>
    oval(x + ((toX - x) * i) / count, y + ((toY - y) * i) / count + (i % 2) * 20, 17, 7, colour),
  )
const thread = d => line(d, RED, 6)
const wool = (d, width = 44) => [line(d, RED, width, "none"), line(d, "#ffe9d6", width, "0 26 9 8 9 22")]
const collar = size => at(2, -192, size, 0, wool("M-58-6Q0 30 62-6", 38))
const ball = (x, y, r) =>
  at(
    x,
    y,
    r / 50,
    -20,
    dot(0, 0, 50, RED),
    line(
      "M-46-14Q0-34 42-22M-48 4Q0-18 48-4M-42 24Q-20 10 0 8M4 8Q0 30-8 47M22 6Q20 28 12 46M38 8Q38 22 32 36M-30-36Q-4-46 20-43",
      "#a82626",
      4,
    ),
  )
const lantern = (x, y) =>
  at(
    x,
    y,
    1,
    0,
    line("M-20 30Q0-30 20 30", INK, 5),
    box(-28, 34, 56, 66, "#ffe48a", 10),
    oval(0, 72, 10, 17, "#fffdf0"),
    line("M-28 32H28M-28 102H28", "#5d3b30", 12),
    line("M-28 32V102M28 32V102", "#5d3b30", 5),
  )
const notes = (x, y, size = 1) =>
  at(
    x,
    y,
    size,
    0,
    [
      [0, 0, -10],
      [62, -60, 12],
      [20, -130, -6],
    ].map(([x, y, turn]) =>
      at(x, y, 1, turn, oval(0, 0, 14, 10, "#44627c", -20), line("M11-2V-48q4 16 20 18", "#44627c", 5)),
    ),
  )
const tit = (x, y, size) =>
  tap(
    "birds",
    at(
      x,
      y,
      size,
      0,
      line("M-4-14V0M8-14V0", INK, 3),
      soft("M-20-34L-58-52L-48-28Z", "#44627c", 6),
      oval(0, -38, 33, 28, "#5f86a8"),
      oval(10, -28, 22, 17, "#ffd45e"),
      oval(-10, -38, 17, 10, "#44627c", 20),
      oval(18, -48, 11, 9, "#fff"),
      soft("M32-50l12 4-12 4Z", INK, 3),
      dot(20, -49, 3.5, INK),
    ),
  )
const house = (x, y, size, snow = "#fff") =>
  at(
    x,
    y,
    size,
    0,
    faint(0.7, line("M104-400c-30-40 40-60 10-110s20-70 30-90", snow, 24)),
    box(80, -380, 50, 120, "#8b7f86"),
    line("M80-382h50", snow, 20),
    shape("M-180 0V-200L0-350L180-200V0Z", "#b98250"),
    times(6, i => line(`M-178 ${-14 - i * 36}H178`, "#9a6640", 5)),
    line("M-210-176L0-352L210-176", "#6d4630", 30),
    line("M-214-196L0-376L214-196", snow, 40),
    shape("M20 0V-110a52 52 0 0 1 104 0V0Z", "#3f7478"),
    dot(104, -70, 7, "#ffd45e"),
    glow(-84, -110, 130, "#ffd777", 0.6),
    box(-128, -154, 88, 88, "#ffdf85", 8),
    line("M-128-154h88v88h-88ZM-84-154v88M-128-110h88", "#6d4630", 8),
    dot(0, -250, 26, "#6d4630"),
    dot(0, -250, 18, "#ffdf85"),
    line("M-190 4Q0-10 190 4", snow, 26),
  )
const gate = (x, y, size) =>
  at(
    x,
    y,
    size,
    0,
    line("M-260-110H0M-260-44H0", "#9a6640", 16),
    [-230, -160, -90].map(x => [line(`M${x} 0V-150`, "#b98250", 30), oval(x, -162, 20, 12, "#fff")]),
    line("M0 0V-190", "#8a5636", 40),
    oval(0, -206, 30, 17, "#fff"),
    line("M14-130l26-10", "#5d4a48", 7),
  )

const SWING = [
  [-118, -110],
  [122, -140],
]
const bear = (pose, tail) => [
  tail && wool(tail),
  animal("bear", { wear: tail !== undefined && collar(1.12), ...pose }),
]
const stroller = tail => tap("hum", bear({ mood: "sing", tilt: -10, legs: "walk", hands: SWING }, tail))
const caller = name =>
  animal(name, {
    mood: "oh",
    look: [1, 0],
    tilt: -6,
    hands: [
      [-80, -110],
      [128, -262],
    ],
  })
const snug = (name, pose) =>
  animal(name, {
    wear: [
      at(-30, -180, 0.8, 0, wool("M0 0Q-16 50-8 104"), line("M-24 122v18M-8 124v20M8 122v18", RED, 6)),
      collar(name === "bear" ? 1.12 : 0.88),
    ],
    ...pose,
  })
const blue = "#3a4a86"

export const pictures = [
  page(
    TALL,
    [
      wood(DAY, 680, [glow(680, 260, 400, "#fff6dc", 1), dot(680, 260, 66, "#fffbe8")]),
      birch(70, 930, 44, DAY),
      fir(850, 900, 1.6, DAY.fir, DAY.snow),
    ],
    [
      shadow(470, 1040, 210, blue),
      thread("M220 1052C120 1060 90 1120 200 1124S330 1080 300 1070S280 1150 480 1130S760 1090 920 1130"),
      tap(
        "hum",
        at(
          480,
          1040,
          1.7,
          0,
          animal("bear", {
            mood: "glad",
            tilt: -5,
            hands: [
              [-116, -104],
              [146, -250],
            ],
            wear: [wool("M-36-184C-70-120-40-70-90-30S-130 4-156 6", 40), collar(1.12)],
          }),
        ),
      ),
      tit(462, 464, 1.15),
      drift(DAY),
    ],
  ),
  page(
    TALL,
    [
      wood(DAY, 620, [glow(700, 240, 360, "#fff6dc", 1), cloud(680, 200, 0.9)]),
      fir(470, 740, 1.3, DAY.fir, DAY.snow),
      house(190, 790, 1.25),
      prints(6, [270, 830], [520, 1020], DAY.shade),
    ],
    [
      gate(150, 1080, 1.15),
      shadow(640, 1050, 170, blue),
      tap(
        "twang",
        thread("M330 850C290 880 250 930 190 922c-30-10-10-30 0-14"),
        rays(190, 916, 34, 60, [10, 60, 110, 160], "#f2a93c", 6),
      ),
      tap(
        "steps",
        at(
          650,
          1050,
          1.3,
          0,
          bear(
            { mood: "glad", legs: "walk", hands: SWING },
            "M-40-190C-100-230-130-170-170-190S-220-190-246-154",
          ),
        ),
      ),
      tit(150, 852, 0.9),
      drift(DAY),
    ],
  ),
  page(
    TALL,
    [
      wood(DAY, 640, [glow(450, 300, 400, "#fff6dc", 1), cloud(620, 170, 0.7)]),
      birch(330, 780, 24, DAY),
      birch(840, 820, 30, DAY),
      birch(90, 880, 42, DAY),
      prints(7, [0, 930], [520, 940], DAY.shade),
    ],
    [
      thread("M420 745C340 790 330 850 220 830S60 800-20 850"),
      shadow(640, 960, 160, blue),
      at(640, 960, 1.25, 0, stroller("M-40-190C-100-220-130-180-176-172")),
      notes(770, 500),
      shadow(210, 1110, 110, blue),
      tap("boing", at(200, 1110, 0.95, 0, caller("hare"))),
      drift(DAY),
    ],
  ),
  page(
    TALL,
    [
      wood(LATE, 620, [
        glow(300, 480, 420, "#fff0c0", 1),
        dot(300, 400, 70, "#fff3cc"),
        cloud(640, 190, 0.8, "#fde2d6"),
      ]),
      fir(40, 860, 1.9, LATE.fir, LATE.snow),
      fir(880, 760, 1.3, LATE.fir, LATE.snow),
      prints(8, [0, 880], [560, 880], LATE.shade),
    ],
    [
      thread("M560 676C500 720 480 790 400 770s-10-80 20-40S200 860-20 800"),
      shadow(670, 900, 150, blue),
      at(670, 900, 1.15, 0, stroller("M-40-190Q-70-204-96-196")),
      notes(770, 450),
      shadow(290, 1120, 140, blue),
      tap("patter", at(290, 1120, 1, 0, caller("fox"))),
      drift(LATE),
    ],
  ),
  page(
    WIDE,
    [
      sky(700, "#8f8cc4", "#eeb2b4", "#ffdcaa"),
      glow(760, 480, 520, "#ffe9b0", 1),
      dot(760, 450, 80, "#fff0c0"),
      cloud(380, 190, 1, "#f8d0cc"),
      cloud(1150, 150, 0.8, "#dcb6cc"),
      hill(520, 60, LATE.far),
      strew(30, [900, 560, 1800, 620], (x, y, random) => fir(x, y, random(0.5, 0.9), LATE.mid)),
      hill(600, 30, LATE.shade),
      wash(
        "M-20 560C150 500 300 470 460 560S760 760 1000 740S1500 680 1820 720V1220H-20Z",
        LATE.snow,
        LATE.shade,
      ),
      house(130, 540, 0.4, LATE.snow),
      hill(1010, 50, LATE.snow, LATE.shade),
      thread(
        "M200 540C300 490 400 540 470 600S520 760 380 800S300 940 520 930S760 830 900 800S1200 800 1190 880",
      ),
      fir(1020, 880, 1.5, LATE.fir, LATE.snow),
      [
        [1400, 760, 1.3],
        [1600, 790, 1.8],
        [1790, 900, 2.3],
      ].map(([x, y, size]) => fir(x, y, size, "#35506e", LATE.shade)),
    ],
    [
      thread("M1192 880C1180 960 880 980 860 900S1000 1080 1200 1030S1360 900 1440 880"),
      shadow(1490, 1040, 110, blue),
      at(
        1490,
        1040,
        0.82,
        0,
        tap(
          "hum",
          animal("bear", {
            mood: "sing",
            tilt: -10,
            legs: "walk",
            hands: SWING,
            wear: line("M-62-196Q0-160 66-196", RED, 12),
          }),
        ),
      ),
      notes(1330, 780, 0.7),
      tap(
        "patter",
        shadow(590, 960, 60, blue),
        at(590, 960, 0.48, 8, animal("hare", { look: [1, 1], legs: "walk", tilt: 12 })),
        shadow(400, 990, 70, blue),
        at(
          400,
          990,
          0.5,
          6,
          animal("fox", {
            look: [1, 1],
            legs: "walk",
            hands: [
              [-80, -110],
              [120, -170],
            ],
            hold: lantern(120, -170),
          }),
        ),
      ),
      flakes(70, 1800),
      drift(LATE, 1800),
    ],
  ),
  page(
    TALL,
    [
      wood(NIGHT, 680, [
        stars(50, [0, 0, 900, 500]),
        glow(520, 200, 220, "#c9d4ff", 0.4),
        shape("M530 140a62 62 0 1 0 50 96a54 54 0 0 1-50-96Z", "#fff3cc"),
      ]),
      fir(50, 980, 2.5, NIGHT.fir, NIGHT.shade),
      fir(870, 940, 2.2, NIGHT.fir, NIGHT.shade),
    ],
    [
      tap(
        "owl",
        at(
          810,
          640,
          1,
          0,
          both(soft("M14-34l16-18 2 30Z", "#5a5480", 4)),
          oval(0, 0, 38, 44, "#5a5480"),
          both(dot(15, -12, 13, "#ffe48a"), dot(13, -11, 6, INK)),
          soft("M-4 2h8l-4 8Z", "#f2a93c", 3),
        ),
      ),
      line("M-20 1090C80 1050 140 1110 220 1080s50-50 20-40 10 50 60 36", "#c2383c", 6),
      shadow(470, 1040, 170, "#101838"),
      tap(
        "wind",
        dusky(
          at(
            470,
            1040,
            1.35,
            0,
            bear({
              mood: "sad",
              look: [-1, 0],
              tilt: 5,
              hands: [
                [14, -136],
                [-10, -160],
              ],
            }),
          ),
        ),
      ),
      faint(0.7, line("M300 760q-14 20 0 40t0 40M640 760q14 20 0 40t0 40", "#dfe8ff", 5)),
      drift({ ...NIGHT, shade: "#4a5c96" }),
    ],
    0.16,
  ),
  page(
    TALL,
    [
      wood(NIGHT, 660, stars(50, [0, 0, 900, 480])),
      fir(20, 820, 2, NIGHT.fir, NIGHT.shade),
      fir(890, 860, 2.3, NIGHT.fir, NIGHT.shade),
      glow(430, 830, 560, "#ffd98a", 0.9),
    ],
    [
      thread("M-20 1140C60 1160 140 1130 220 1146S340 1100 264 1004"),
      shadow(680, 1060, 160, blue),
      shadow(280, 940, 120, blue),
      shadow(170, 1110, 90, blue),
      tap(
        "hum",
        at(
          680,
          1060,
          -1.25,
          0,
          bear({
            mood: "laugh",
            tilt: -6,
            hands: [
              [-140, -200],
              [136, -200],
            ],
          }),
        ),
      ),
      at(
        290,
        940,
        1,
        0,
        animal("fox", {
          mood: "glad",
          hands: [
            [-80, -110],
            [140, -200],
          ],
        }),
      ),
      glow(430, 820, 150, "#fff3b8", 1),
      tap("chime", at(430, 738, 1.1, 0, lantern(0, 0))),
      at(
        160,
        1110,
        0.76,
        0,
        animal("hare", {
          mood: "laugh",
          hands: [
            [-104, -210],
            [136, -140],
          ],
        }),
      ),
      drift({ ...NIGHT, shade: "#4a5c96" }),
    ],
    0.18,
  ),
  page(
    TALL,
    [
      wood(NIGHT, 520, [
        stars(60, [0, 0, 900, 380]),
        [
          [160, 250],
          [380, 200],
          [600, 150],
          [800, 90],
        ].map(([x, y]) => glow(x, y, 220, "#6ff0c0", 0.3)),
      ]),
      house(720, 660, 0.62, "#c3cff0"),
      fir(30, 760, 1.6, NIGHT.fir, NIGHT.shade),
      glow(600, 930, 480, "#ffd98a", 0.8),
    ],
    [
      thread("M440 880C520 800 420 760 520 720S700 740 740 664"),
      shadow(290, 1070, 170, blue),
      shadow(690, 1090, 110, blue),
      tap(
        "steps",
        at(
          270,
          1070,
          1.25,
          0,
          bear({
            mood: "glad",
            legs: "walk",
            hands: [
              [50, -100],
              [176, -140],
            ],
            hold: ball(112, -134, 68),
          }),
          at(
            -84,
            -226,
            0.5,
            -10,
            animal("hare", {
              mood: "laugh",
              legs: "sit",
              hands: [
                [-100, -220],
                [100, -190],
              ],
            }),
          ),
        ),
      ),
      at(
        700,
        1090,
        0.9,
        0,
        animal("fox", {
          legs: "walk",
          look: [1, -1],
          tilt: -8,
          hands: [
            [-84, -110],
            [140, -200],
          ],
        }),
      ),
      glow(826, 975, 120, "#fff3b8", 1),
      tap("chime", at(826, 910, 0.95, 0, lantern(0, 0))),
      drift({ ...NIGHT, shade: "#4a5c96" }),
    ],
    0.18,
  ),
  page(
    TALL,
    [
      sky(900, "#8a5636", "#b98250"),
      times(10, i => line(`M-20 ${40 + i * 90}H920`, "#7a4a30", 5)),
      wash("M-20 880H920V1220H-20Z", "#7a4a30", "#5a3524"),
      box(90, 170, 270, 290, "#6d4630", 16),
      wash("M108 188H342V442H108Z", ...NIGHT.sky),
      stars(14, [120, 200, 330, 360]),
      fir(290, 442, 0.4, NIGHT.fir, NIGHT.snow),
      line("M225 188V442M108 315H342", "#6d4630", 12),
      at(225, 0, 1, 0, both(shape("M170 150H80Q90 300 140 360L130 480H176Z", "#4f8a86"))),
      line("M40 150H410", "#5a3524", 14),
      box(620, -20, 300, 560, "#988a8a"),
      box(570, 520, 350, 390, "#a89896", 10),
      strew(16, [630, 20, 860, 470], (x, y) => box(x, y, 62, 30, "#877a7c", 12)),
      line("M560 520H920", "#5a3524", 30),
      ball(790, 478, 28),
      box(640, 446, 56, 60, "#f2b13c", 18),
      line("M644 444h48", "#ffe9d6", 12),
      shape("M630 910V720a110 110 0 0 1 220 0V910Z", "#3a2626"),
      glow(730, 820, 620, "#ffc060", 0.65),
      oval(450, 1090, 470, 125, "#e0b060"),
      oval(450, 1090, 420, 102, "#fbe8c0"),
      oval(450, 1090, 390, 88, "#ecc57c"),
    ],
    [
      shape(
        "M670 890C630 820 700 800 690 740Q730 760 740 690C800 750 780 770 800 780Q850 850 800 890Z",
        "#f2863c",
      ),
      shape("M700 890C680 840 730 830 738 780C790 830 790 860 770 890Z", "#ffd45e"),
      line("M660 900L820 884M670 882L816 904", "#5a3524", 20),
      box(130, 560, 380, 420, "#3f7478", 110),
      box(100, 790, 440, 190, "#356468", 50),
      line("M160 990v14M480 990v14", "#5a3524", 28),
      tap(
        "needles",
        at(
          315,
          990,
          1.3,
          0,
          bear({
            legs: "sit",
            look: [0.4, 1],
            tilt: 6,
            hands: [
              [-34, -140],
              [74, -140],
            ],
            hold: [wool("M20-146Q16-80 40-30", 56), line("M-60-124L70-186M100-124L-30-186", "#fff3de", 7)],
          }),
        ),
      ),
      thread("M390 800C470 900 330 1040 410 1100"),
      ball(420, 1120, 36),
      tap(
        "snore",
        at(
          650,
          1170,
          -0.7,
          -8,
          animal("fox", {
            mood: "sleep",
            legs: "sit",
            tilt: 16,
            hands: [
              [-20, -100],
              [40, -100],
            ],
          }),
        ),
      ),
      tap(
        "snore",
        at(
          110,
          1160,
          0.66,
          8,
          animal("hare", {
            mood: "sleep",
            legs: "sit",
            tilt: 16,
            hands: [
              [-20, -100],
              [40, -100],
            ],
          }),
        ),
      ),
    ],
    0.22,
  ),
  page(
    TALL,
    [
      wood(DAY, 620, [
        glow(450, 380, 520, "#fff0c0", 1),
        dot(450, 330, 80, "#fff6d0"),
        rays(
          450,
          330,
          110,
          160,
          times(12, i => i * 30),
          "#fff6d0",
          10,
        ),
        cloud(130, 170, 0.7),
        cloud(780, 130, 0.6),
      ]),
      house(130, 660, 0.5),
      fir(840, 800, 1.4, DAY.fir, DAY.snow),
    ],
    [
      shadow(450, 1050, 380, blue),
      tap(
        "hum",
        at(
          450,
          1030,
          1.45,
          0,
          snug("bear", {
            mood: "laugh",
            tilt: -4,
            hands: [
              [-160, -150],
              [160, -150],
            ],
          }),
        ),
      ),
      tap(
        "boing",
        at(
          175,
          1080,
          0.98,
          4,
          snug("hare", {
            mood: "laugh",
            tilt: 8,
            hands: [
              [-110, -230],
              [84, -120],
            ],
          }),
        ),
      ),
      tap(
        "chime",
        at(
          705,
          1095,
          -0.94,
          -3,
          snug("fox", {
            mood: "glad",
            tilt: 8,
            hands: [
              [-112, -230],
              [84, -120],
            ],
          }),
        ),
      ),
      tit(460, 540, 1.1),
      thread("M462 494q14 18 32 8M464 496l-16 22"),
      drift(DAY),
    ],
  ),
]
