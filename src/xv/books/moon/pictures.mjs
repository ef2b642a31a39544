/** A summer night. The moon stays out of sight until Mouse looks up. */
import { animal, cheeks, eyes, mouth } from "../art/figures.mjs"
import {
  at,
  both,
  box,
  cloud,
  crown,
  dot,
  drop,
  dusky,
  faint,
  fern,
  flower,
  glow,
  hill,
  leaf,
  line,
  oval,
  page,
  reeds,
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
  tuft,
  WIDE,
  wash,
  within,
} from "../art/paint.mjs"

/**
 * The moon's lit disc and the light that the bucket's water throws back share this colour, so the
 * reflection still matches the moon when the tone is changed.
 */
const MOONLIGHT = "#fff3c4"
/**
 * The darkest tone of the foreground: the ferns, the ground under them and the shadows below the
 * figures. The page with the empty bucket uses plain black for its shadow instead, as its ground
 * is darker than the others.
 */
const DEEP = "#0f2a3a"
/**
 * Passed whole to `crown`, so that the treetops share one set of greens from page to page.
 */
const LEAVES = ["#1c4a52", "#25605e", "#173e4a", "#2f7068"]
/**
 * The last argument of `page` for the eight outdoor scenes. The last page, indoors, passes 0.2 of
 * its own, so a change here doesn't reach it.
 */
const GRAIN = 0.16

/**
 * Drawn around 0, 0 with a radius of 100, so a caller scales it by the wanted radius over 100. The
 * lighter disc is smaller and off centre: 93 plus its shift of about 6.4 stays just under 100,
 * which leaves a darker rim, some 13 wide at the lower left and almost nothing at the upper right.
 * The spots lie inside the lighter disc, and the face comes last so that it lies over them. Eyes
 * and mouth get the same mood. The page that looks into the bucket uses this directly, because its
 * moon should sound like water and have no halo of its own.
 */
const moonFace = mood => [
  dot(0, 0, 100, "#f7dc94"),
  dot(5, -4, 93, MOONLIGHT),
  [
    [-52, -44, 15],
    [48, -58, 10],
    [-14, -72, 7],
    [56, 54, 11],
    [-44, 60, 8],
  ].map(([x, y, r]) => dot(x, y, r, "#f0dba2")),
  at(4, -4, 0.95, 0, eyes(34, mood), cheeks(54, 24), at(0, 26, 1, 0, mouth(mood))),
]
/**
 * The radius is turned into a scale: 190 gives 1.9, and so a disc of 190 in a halo of 570. The
 * halo is painted first, beneath the face, and stays outside the tap, so that the face alone is
 * the thing that sounds.
 */
const moon = (x, y, r, mood) => [
  glow(x, y, r * 3, "#dfe6c0", 0.55),
  tap("chime", at(x, y, r / 100, -8, moonFace(mood))),
]

/** Hangs by its handle from 0, 0 when it is carried. */
function bucket(full, handle = true) {
  // An ellipse around 0, 70, made of two half arcs, 124 wide and 42 high. It serves both as the
  // water's surface and as the edge that cuts off the reflection, whose glow of 60 is much taller
  // than the surface. The rim's oval is 72 by 28, so a ring 10 wide at the sides and 7 at the
  // front and back stays visible. An empty bucket shows its brown inside, and leaves `false` in
  // the list where the light would be. The handle's curve peaks at about y 1, which is why 0, 0 is
  // the point to hold it by.
  const water = "M-62 70a62 21 0 1 0 124 0a62 21 0 1 0-124 0Z"
  return [
    handle && line("M-68 70C-70-22 70-22 68 70", "#c6d2dc", 6),
    shape("M-70 70L-54 176Q0 198 54 176L70 70Z", "#f0b03c"),
    shape("M-70 70L-54 176Q-44 181-30 184L-38 70Z", "#d8922c"),
    line("M-63 118Q0 142 63 118", "#fbd680", 6),
    oval(0, 70, 72, 28, "#fbd680"),
    shape(water, full ? "#2f5a9a" : "#7a5426"),
    full && [
      within(water, glow(0, 70, 60, MOONLIGHT, 0.7), oval(0, 70, 30, 15, MOONLIGHT)),
      glow(0, 60, 110, MOONLIGHT, 0.35),
    ],
  ]
}
/**
 * Takes the point of the grip, so a figure's hand and its bucket can be given the same numbers, as
 * with 146, -170 on the page where Frog is met. Scaling happens around that point and doesn't pull
 * the handle out of the hand. The tap is fixed to "plop": the page where water is fetched wants
 * "bubbles" and a tilt, and so wraps `bucket` itself.
 */
const carried = (x, y, size = 1) => tap("plop", at(x, y, size, 0, bucket(true)))
/**
 * Stands with its foot at x, y and leans around that foot. The cap comes after the stem to cover
 * its upper end, and peaks about 107 above the ground: at size 1.2 that is close to 129. The x and
 * y inside the list of spots are the spot's own, not the toadstool's.
 */
const toadstool = (x, y, size, turn = 0) =>
  at(
    x,
    y,
    size,
    turn,
    soft("M-14 0L-9-60H9L14 0Z", "#e6dccc"),
    shape("M-60-52C-56-126 56-126 60-52Q0-38-60-52Z", "#d4604f"),
    [
      [-28, -72, 9],
      [6, -90, 8],
      [32, -66, 7],
    ].map(([x, y, r]) => dot(x, y, r, "#f6e8d6")),
  )
/**
 * Rooted at x, y, with the stem's tip 80 to the side and 210 up. A negative size makes it lean to
 * the left, for use at a right edge: from 860 with size -1.9 the tip comes to x 708, where 1.9
 * would put it at 1012, beyond a page 900 wide. The flowers are drawn hanging from their own 0, 0,
 * so their turns swing them around the place where they are fastened. When the stem's curve is
 * changed, these three places have to follow it.
 */
const bell = (x, y, size) =>
  at(
    x,
    y,
    size,
    0,
    line("M0 0C0-150 20-230 80-210", "#3f8a72", 5),
    leaf(0, -20, 2.6, -120, "#3f8a72"),
    [
      [80, -208, -15],
      [36, -186, -20],
      [10, -124, -40],
    ].map(([x, y, turn]) =>
      at(x, y, 1, turn, soft("M0 2C-20 2-14 28-24 42L-8 36L0 46L8 36L24 42C14 28 20 2 0 2Z", "#a9a6f0", 3)),
    ),
  )
/**
 * The area is left, top, right, bottom, and holds the middles of the lights: a glow may reach 26
 * beyond it. The glow lies under its dot, so that the small bright point stays sharp.
 */
const fireflies = (count, area) =>
  strew(count, area, (x, y) => [glow(x, y, 26, "#f0ff9a", 0.8), dot(x, y, 3.5, "#fbffd8")])
/**
 * The number of stars follows the width, about 64 for 900 and 129 for 1800, so the wide page is as
 * thickly strewn as the others. It has to pass its width, or its right half would have no stars.
 * They stop 140 above the sky's lower end, where hills take over: `night(520)` ends them at 380,
 * the y which that page gives to `distance`.
 */
const night = (bottom, width = 900) => [
  sky(bottom, "#1a2358", "#2f4488", "#5f7cb4"),
  stars(width / 14, [0, 0, width, bottom - 140]),
]
/**
 * Goes over `distance`, as the nearest ground. The tufts begin 50 below the given y and end at a
 * fixed 1170, so y has to stay well under 1120. There is one for each 36 of the width, which makes
 * 25 on a page of 900.
 */
const lawn = (y, width = 900) => [
  hill(y, 22, "#4f9484", "#22585c"),
  strew(width / 36, [0, y + 50, width, 1170], (x, y, random) => tuft(x, y, random(0.6, 1.1), "#2c6a66")),
]
/**
 * The order is far hill, trees, near hill, so that the near hill hides the trees' feet. An oval's
 * middle lies between y + 40 and y + 70 and its half height is at least 60, so its lower end is at
 * y + 100 or deeper, below the y + 90 given to the near hill. Lower trees or a deeper near hill
 * would leave them floating. The trees spread over 900, the width of a tall page.
 */
const distance = y => [
  hill(y, 50, "#40629a"),
  strew(9, [0, y + 60, 900, y + 90], (x, y, random) =>
    oval(x, y - 20, random(50, 80), random(60, 100), "#33588a"),
  ),
  hill(y + 90, 20, "#37707f"),
]
/**
 * Comes last on the pages that use it, so that it frames the scene from in front of the figures.
 * The roots, at 1240 and 1260, lie below the y of the dark hill, which hides where the stems
 * begin. The right pair is placed from `width` and has negative sizes to mirror the left one, so
 * the wide page must pass 1800 to get it into its corner.
 */
const ferns = (width = 900) => [
  hill(1180, 18, DEEP),
  fern(-10, 1240, 1.2, 0, DEEP),
  fern(40, 1260, 0.8, 34, DEEP),
  fern(width + 10, 1240, -1.25, 0, DEEP),
  fern(width - 40, 1260, -0.8, -36, DEEP),
]
/**
 * Rests on y, about 60 high at size 1. It has no tap of its own: on the wide page it is a small
 * thing far up the slope, and on the next, where Mouse trips over it, the caller adds "bump".
 */
const rock = (x, y, size) =>
  at(
    x,
    y,
    size,
    0,
    soft("M-56 0C-60-40-30-62 6-60S62-30 58 0Z", "#7f8cb0"),
    line("M-30-40Q-10-56 20-48", "#aab6d4", 8),
  )
/**
 * Sits with its toes across y: they reach from 4 above to 8 below, so y is to be the top of a
 * branch. The pose fits one scene. The stretched wing and the eyes, with a look of -0.7, -0.7,
 * both point up and to the left, where that page has its moon. If either is moved to the other
 * side, the wing and the look must change too. The light discs come after the body and before the
 * eyes, which would vanish beneath them otherwise.
 */
const owl = (x, y, size, mood) =>
  tap(
    "owl",
    at(
      x,
      y,
      size,
      0,
      both(soft("M24-196L74-226L70-160Z", "#8a6650")),
      oval(0, -104, 86, 106, "#8a6650"),
      oval(0, -66, 56, 58, "#e9d2b0"),
      line("M-30-80q8 10 16 0M12-80q8 10 16 0M-8-56q8 10 16 0", "#b8966e", 4),
      oval(76, -80, 22, 56, "#6d4e3e", -8),
      oval(-104, -160, 24, 70, "#6d4e3e", -40),
      both(dot(36, -150, 40, "#f6e8d0")),
      at(0, -148, 1.4, 0, eyes(26, mood, [-0.7, -0.7])),
      soft("M-9-130H9L0-110Z", "#f2a93c", 6),
      both(line("M20-4v12M34-4v12", "#f2a93c", 9)),
    ),
  )
/**
 * One outline for three pages in a row, so that the hilltop is known again while its colours go
 * from moonlit to dark to bright. It peaks near 470, 905 and falls to 1060 at the left and 1080 at
 * the right. The figures, the stone and the tufts are placed by this curve, and have to be moved
 * with it.
 */
const summit = (...colours) =>
  wash("M-20 1060C150 940 300 900 470 905S780 980 920 1080V1220H-20Z", ...colours)
/**
 * Belongs behind `summit`, whose top at 905 covers the middle. What is left to see lies at the
 * sides, where the summit falls away. The near hill keeps its colour on the three pages, and the
 * far one follows the light.
 */
const valley = colour => [hill(930, 40, colour), hill(1010, 30, "#23406a")]
/**
 * The area is fitted to `summit`: its edge lies near 985 at x 100 and near 1003 at x 800, so tufts
 * from 1000 down stand on the ground, not in the sky. The colour is given per page because the
 * ground's colours change.
 */
const tufts = colour =>
  strew(14, [100, 1000, 800, 1150], (x, y, random) => tuft(x, y, random(0.7, 1.2), colour))
/**
 * The paler cloud lies behind, 2 percent larger and moved 6 to the right and 10 up, so it shows as
 * a lit edge along the top. It has to come first, or it would cover the dark one.
 */
const darkCloud = (x, y, size) => [cloud(x + 6, y - 10, size * 1.02, "#8b94c4"), cloud(x, y, size, "#3f487e")]

/**
 * One picture for each page of the story, in the same order: make.mjs pairs them by their place,
 * and the fifth is wide in both. `page` takes what lies behind, then what stands in front, and
 * later shapes cover earlier ones. The bucket is full up to the fifth page and empty from the
 * sixth. A name given to `tap` needs an entry among the effects. After a change, delete the page's
 * webp: an existing one is kept, while the boxes for tapping are measured anew from the drawing,
 * and the two would disagree. The cover is made from the first picture.
 */
export const pictures = [
  page(
    TALL,
    [
      night(800),
      distance(650),
      lawn(830),
      crown(40, 60, 330, 200, LEAVES, 2.2),
      glow(600, 850, 420, "#dff0b0", 0.5),
      bell(860, 860, -1.9),
    ],
    [
      shadow(320, 1050, 170, DEEP),
      shadow(640, 1070, 150, DEEP),
      at(
        340,
        1050,
        1.55,
        0,
        animal("mouse", {
          mood: "glad",
          look: [1, 1],
          tilt: 10,
          hands: [
            [-84, -110],
            [112, -140],
          ],
        }),
      ),
      carried(640, 720, 1.85),
      [
        [600, 770, 1.8],
        [690, 790, 1.2],
      ].map(([x, y, size]) => sparkle(x, y, size)),
      fireflies(8, [420, 160, 880, 440]),
      ferns(),
    ],
    GRAIN,
  ),
  page(
    TALL,
    [
      sky(760, "#2a2f70", "#6a5aa0", "#e8a090"),
      stars(30, [300, 100, 900, 460]),
      distance(620),
      lawn(790),
      shape("M-20-20H270C250 200 250 600 290 800Q300 860 350 890Q150 930-20 910Z", "#5a3f44"),
      shape("M-20-20H40Q70 500 20 912H-20Z", "#47323c"),
      strew(14, [60, 220, 240, 620], (x, y) => line(`M${x} ${y}q6 40 0 80`, "#47323c", 5)),
      crown(200, 20, 470, 190, LEAVES, 2.2),
      glow(150, 820, 330, "#ffcf70", 0.7),
      shape("M64 904V770a84 90 0 0 1 168 0V900Z", "#35242c"),
      shape("M78 904V772a70 76 0 0 1 140 0V900Z", "#ffd777"),
      shape("M78 904V772Q78 724 112 706V926Z", "#3f8a86"),
      dot(150, 540, 48, "#35242c"),
      dot(150, 540, 37, "#ffd777"),
      line("M150 500v80M110 540h80", "#35242c", 7),
      oval(780, 1070, 330, 130, "#6aa090"),
      oval(790, 1076, 310, 116, "#35589c"),
      line("M740 1020h80M800 1110h90M620 1130h60", "#7f9cd4", 5),
      reeds(850, 980, 1.1, "#25605e", "#6d4e3e"),
      toadstool(50, 950, 0.8, -6),
    ],
    [
      shadow(400, 1060, 130, DEEP),
      line("M500 1066q90 40 190 0", "#a9c4ec", 5),
      tap(
        "patter",
        at(
          390,
          1060,
          1.1,
          5,
          animal("mouse", {
            mood: "sing",
            tilt: 6,
            hands: [
              [-84, -120],
              [160, -160],
            ],
            hold: tap("bubbles", at(160, -160, 0.9, -14, bucket(true))),
          }),
        ),
      ),
      fireflies(7, [380, 360, 880, 600]),
      ferns(),
    ],
    GRAIN,
  ),
  page(
    TALL,
    [
      night(520),
      distance(380),
      lawn(540),
      bell(10, 860, 1.4),
      bell(890, 840, -1.4),
      glow(450, 800, 560, "#e6f0b0", 0.55),
    ],
    [
      at(
        440,
        1040,
        2.35,
        0,
        animal("mouse", {
          mood: "oh",
          look: [0, 1],
          tilt: 4,
          hands: [
            [-100, -118],
            [112, -118],
          ],
        }),
      ),
      shadow(450, 1170, 330, DEEP),
      shape("M130 880L190 1220H710L770 880Z", "#f0b03c"),
      shape("M130 880L190 1220H280L250 880Z", "#d8922c"),
      line("M164 1070Q450 1190 736 1070", "#fbd680", 14),
      oval(450, 880, 330, 165, "#fbd680"),
      oval(450, 880, 302, 142, "#d8922c"),
      wash("M156 892a294 130 0 1 0 588 0a294 130 0 1 0-588 0Z", "#22377a", "#3563a6"),
      glow(450, 892, 250, MOONLIGHT, 0.5),
      tap("plop", at(450, 892, 1.16, 0, moonFace("calm"))),
      faint(
        0.6,
        line(
          "M270 860q-20 40 10 70M630 860q20 40-10 70M226 850q-30 50 10 96M674 850q30 50-10 96",
          "#cfe0ff",
          5,
        ),
      ),
      oval(226, 770, 36, 30, "#f3aaa6"),
      oval(684, 772, 36, 30, "#f3aaa6"),
      fireflies(5, [20, 30, 880, 110]),
    ],
    GRAIN,
  ),
  page(
    TALL,
    [
      night(720),
      distance(560),
      lawn(720),
      wash("M920 780C640 780 480 860 520 960S700 1100 640 1220H920Z", "#4a72b4", "#2a4788"),
      line("M760 830h80M800 1130h80M590 900h50", "#8facdc", 5),
      reeds(830, 800, 1.5, "#25605e", "#6d4e3e"),
      reeds(660, 800, 0.9, "#2c6a66", "#6d4e3e"),
      crown(-20, 160, 240, 260, LEAVES, 2.2),
    ],
    [
      shadow(250, 1050, 150, DEEP),
      at(
        265,
        1050,
        1.2,
        0,
        animal("mouse", {
          mood: "glad",
          tilt: -4,
          hands: [
            [-128, -250],
            [146, -170],
          ],
          hold: carried(146, -170, 0.85),
        }),
      ),
      oval(715, 1022, 170, 44, "#3a8466"),
      oval(715, 1014, 168, 40, "#58a878"),
      tap(
        "croak",
        at(
          715,
          1030,
          -1.05,
          0,
          animal("frog", {
            mood: "oh",
            look: [1, 0.6],
            tilt: 10,
            legs: "sit",
            hands: [
              [-60, -90],
              [70, -170],
            ],
          }),
        ),
      ),
      fireflies(8, [250, 220, 880, 440]),
      ferns(),
    ],
    GRAIN,
  ),
  page(
    WIDE,
    [
      night(1100, 1800),
      glow(900, -60, 700, "#dfe6c0", 0.5),
      darkCloud(1330, 260, 1.9),
      hill(760, 60, "#40629a"),
      hill(900, 40, "#2f5484"),
      [
        [120, 880],
        [230, 900],
        [300, 860],
      ].map(([x, y]) => [glow(x, y, 30, "#ffcf70"), dot(x, y, 5, "#ffe49a")]),
      wash("M-20 1120C400 1080 700 900 1050 740S1550 470 1820 480V1220H-20Z", "#58a08a", "#1f5058"),
      faint(0.5, line("M100 1220C500 1090 800 930 1100 800S1500 560 1760 510", "#b5cfa4", 56)),
      strew(30, [1100, 900, 1800, 1170], (x, y, random, i) =>
        i % 3 ? tuft(x, y, 1, "#1f5058") : flower(x, y, random(0.7, 1.1), "#dfe2ff", "#3f8a72"),
      ),
      shape("M1690 500Q1706 400 1700 320H1730Q1726 420 1750 500Z", "#47323c"),
      crown(1715, 330, 110, 70, LEAVES, 1.2),
      rock(1580, 545, 0.6),
      toadstool(1400, 820, 1.2, 5),
      toadstool(1490, 835, 0.7, 12),
      bell(330, 1070, 1.4),
    ],
    [
      at(
        900,
        905,
        1.2,
        -20,
        shadow(0, 0, 280, DEEP),
        tap(
          "croak",
          at(
            -180,
            0,
            0.95,
            12,
            animal("frog", {
              mood: "sing",
              legs: "walk",
              tilt: 6,
              hands: [
                [-90, -110],
                [130, -190],
              ],
            }),
          ),
        ),
        tap(
          "patter",
          at(
            170,
            0,
            1,
            14,
            animal("mouse", {
              look: [-1, 1],
              legs: "walk",
              tilt: 4,
              hands: [
                [-130, -150],
                [90, -130],
              ],
            }),
          ),
        ),
        carried(0, -200, 0.95),
        line("M-22-196L30-184", "#c6d2dc", 6),
      ),
      drop(560, 640, 0.8, -50, "#cfe6ff"),
      drop(540, 696, 0.6, -80, "#cfe6ff"),
      fireflies(9, [100, 340, 800, 540]),
      ferns(1800),
    ],
    GRAIN,
  ),
  page(
    TALL,
    [
      sky(1000, "#161d4a", "#263670", "#46609a"),
      stars(30, [0, 300, 900, 800]),
      glow(400, 180, 330, "#dfe6c0", 0.4),
      darkCloud(400, 260, 1.9),
      valley("#33528a"),
      summit("#45887c", "#1c4a52"),
      tufts("#25605e"),
    ],
    [
      tap("bump", rock(290, 965, 0.9)),
      shadow(500, 950, 120, DEEP),
      tap(
        "splash",
        wash(
          "M640 590C600 480 560 430 470 400Q540 380 580 420Q570 340 530 290Q620 320 650 400Q670 320 720 280Q730 360 720 420Q770 390 830 400Q740 460 730 570Z",
          "#e6f6ff",
          "#7fbcec",
        ),
      ),
      [
        [440, 340, -55],
        [500, 230, -25],
        [630, 260, 0],
        [770, 230, 25],
        [850, 330, 55],
        [810, 480, 80],
        [500, 480, -80],
      ].map(([x, y, turn]) => drop(x, y, 1.1, turn, "#d6eeff")),
      at(686, 505, 1.05, 0, bucket(false, false), shape("M-42 30L-44 82Q0 98 44 82L46 30Z", "#86c0ee")),
      at(
        340,
        905,
        0.98,
        34,
        animal("mouse", {
          mood: "oh",
          look: [1, -1],
          tilt: -34,
          legs: "jump",
          hands: [
            [-134, -200],
            [150, -226],
          ],
        }),
      ),
      tap(
        "croak",
        at(
          690,
          1090,
          -0.85,
          6,
          animal("frog", {
            mood: "oh",
            look: [1, -1],
            hands: [
              [-84, -220],
              [100, -220],
            ],
          }),
        ),
      ),
      ferns(),
    ],
    GRAIN,
  ),
  page(
    TALL,
    [
      sky(1000, "#10153a", "#1a2554", "#2c4070"),
      glow(450, 230, 380, "#aab4d8", 0.25),
      cloud(450, 340, 2.6, "#7880b0"),
      cloud(450, 352, 2.6, "#282f60"),
      cloud(110, 430, 1.3, "#232b5a"),
      cloud(820, 480, 1.1, "#232b5a"),
      valley("#213866"),
      summit("#2c6068", "#12303e"),
      tufts("#1a4450"),
    ],
    [
      shadow(420, 1030, 330, "#000"),
      dusky(
        tap(
          "croak",
          at(
            185,
            1010,
            0.95,
            0,
            animal("frog", {
              mood: "sad",
              look: [1, 0.6],
              tilt: 8,
              hands: [
                [-84, -100],
                [150, -160],
              ],
            }),
          ),
        ),
        at(
          430,
          1040,
          1.2,
          0,
          animal("mouse", {
            mood: "sad",
            look: [1, 1],
            tilt: 12,
            hands: [
              [-50, -100],
              [60, -110],
            ],
          }),
        ),
        tap("knock", at(780, 960, 1, 74, bucket(false, false))),
      ),
      drop(496, 770, 0.6, 180, "#bfe2ff"),
      ferns(),
    ],
    GRAIN,
  ),
  page(
    TALL,
    [
      night(1000),
      cloud(60, 480, 1.3, "#5f6ca8"),
      valley("#40629a"),
      summit("#7cba9a", "#25605e"),
      tufts("#3f8a72"),
      shape(
        "M920 1100H850Q870 900 850 720Q760 730 660 716V696Q770 700 850 670Q870 500 840 300H920Z",
        "#5a3f44",
      ),
      crown(930, 250, 150, 200, LEAVES, 1.8),
    ],
    [
      moon(400, 290, 190, "laugh"),
      [
        [150, 130],
        [660, 110],
        [620, 480],
        [190, 500],
      ].map(([x, y]) => sparkle(x, y, 2.2)),
      owl(745, 700, 0.85, "calm"),
      shadow(480, 1070, 110, DEEP),
      shadow(200, 1060, 100, DEEP),
      tap(
        "boing",
        at(
          480,
          1040,
          1.02,
          -4,
          animal("mouse", {
            mood: "glad",
            look: [-0.4, -1],
            tilt: -10,
            legs: "jump",
            hands: [
              [-134, -210],
              [136, -214],
            ],
          }),
        ),
      ),
      tap(
        "croak",
        at(
          200,
          1020,
          0.88,
          6,
          animal("frog", {
            mood: "laugh",
            tilt: -8,
            legs: "jump",
            hands: [
              [-134, -230],
              [136, -230],
            ],
          }),
        ),
      ),
      at(700, 930, 0.7, 4, bucket(false)),
      ferns(),
    ],
    GRAIN,
  ),
  page(
    TALL,
    [
      sky(1200, "#6a4650", "#a8705a"),
      times(9, i => line(`M${i * 110 + 10} -20q16 500 0 1000`, "#5a3f4455", 5)),
      dot(620, 300, 226, "#47323c"),
      within("M420 300a200 200 0 1 0 400 0a200 200 0 1 0-400 0Z", night(620), hill(460, 20, "#37707f")),
      line("M390 530H850", "#47323c", 26),
      line("M40 330H270", "#47323c", 16),
      [
        ["#d4604f", 80],
        ["#f0b03c", 150],
        ["#6aa090", 220],
      ].map(([colour, x], i) => [
        box(x - 26, 250 + i * 8, 52, 72 - i * 8, colour, 14),
        line(`M${x - 20} ${250 + i * 8}h40`, "#f6e8d0", 12),
      ]),
      glow(480, 860, 620, "#ffd080", 0.7),
    ],
    [
      moon(660, 260, 82, "laugh"),
      box(110, 640, 330, 420, "#3f8a86", 100),
      at(
        290,
        1080,
        1.7,
        0,
        animal("mouse", {
          mood: "oh",
          look: [1, 1],
          tilt: 9,
          hands: [
            [-66, -190],
            [110, -96],
          ],
        }),
      ),
      oval(450, 1150, 640, 220, "#fbeed6"),
      within(
        "M-190 1150a640 220 0 1 0 1280 0a640 220 0 1 0-1280 0Z",
        faint(
          0.22,
          times(9, i => line(`M${i * 110} 900L${i * 150 - 150} 1220M0 ${960 + i * 80}H900`, "#d4604f", 36)),
        ),
      ),
      oval(590, 1090, 200, 42, "#6aa0c8"),
      oval(590, 1084, 150, 26, "#8fc0e0"),
      line("M730 950c90-20 90 90-30 90", "#6aa0c8", 24),
      shape("M430 900C430 1140 750 1140 750 900Z", "#8fc0e0"),
      [
        [490, 990],
        [560, 1030],
        [640, 1026],
        [700, 980],
      ].map(([x, y]) => dot(x, y, 12, "#fffaf0")),
      oval(590, 900, 160, 66, "#e6f2fa"),
      oval(590, 903, 143, 54, "#6a3a2c"),
      glow(590, 900, 170, "#fff0a0", 0.7),
      tap(
        "twinkle",
        at(
          590,
          904,
          1,
          0,
          soft("M0-40L17-15L56-13L28 7L35 34L0 20L-35 34L-28 7L-56-13L-17-15Z", "#ffe066", 10),
          at(0, -3, 0.45, 0, eyes(24, "calm"), at(0, 18, 1, 0, mouth("calm"))),
        ),
      ),
      faint(0.4, line("M560 810c-30-50 30-70 0-130M630 810c-30-50 30-70 0-110", "#fff", 12)),
      oval(220, 1090, 120, 34, "#fff"),
      soft("M150 1090V1046L250 1010L290 1056V1090Z", "#f6c445"),
      [
        [190, 1066, 11],
        [250, 1050, 13],
        [226, 1082, 6],
      ].map(([x, y, r]) => dot(x, y, r, "#dc9f2c")),
    ],
    0.2,
  ),
]
