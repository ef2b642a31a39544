/** A farm in spring, on square pages. */
import { cheeks, eyes, mouth } from "../art/figures.mjs"
import {
  at,
  both,
  box,
  cloud,
  crown,
  dot,
  drop,
  faint,
  flower,
  glow,
  hill,
  INK,
  leaf,
  line,
  oval,
  page,
  rays,
  reeds,
  shadow,
  shape,
  sky,
  soft,
  sparkle,
  strew,
  tap,
  times,
  tuft,
  wash,
  within,
} from "../art/paint.mjs"

const SQUARE = [900, 900]
const ORANGE = "#f28c2e"
/**
 * The blunt end rests on 0, 0 and the top is at -250, with 100 to either side. It serves both as
 * fill and as clip, so the spots can't spill over the edge.
 */
const SHELL = "M0-250C62-250 100-160 100-100C100-36 56 0 0 0S-100-36-100-100C-100-160-62-250 0-250Z"
const GREENS = ["#5da552", "#74b95c", "#4c9149", "#8fc96a"]

/**
 * The pale oval sits 14 to the right of the middle, which leaves a darker rim on the left and
 * along the bottom. Being a function, it gives each egg a clip id of its own.
 */
const shell = () => [
  shape(SHELL, "#ecd9b4"),
  within(
    SHELL,
    oval(14, -140, 98, 122, "#fffaec"),
    [
      [-40, -170, 9],
      [34, -200, 6],
      [52, -120, 11],
      [-14, -104, 6],
      [-58, -80, 8],
      [24, -56, 8],
      [4, -158, 4],
    ].map(([x, y, r]) => oval(x, y, r, r * 0.8, "#9fcfd0")),
  ),
]
/**
 * The leg runs from a hip at (from, -70) to just above the foot. The foot turns about x, y, and
 * its toes point right at a turn of 0.
 */
const foot = (x, y, turn, from) => [
  line(`M${from} -70L${x} ${y - 8}`, ORANGE, 14),
  at(x, y, 1, turn, soft("M-6-12L50-18L44-8L58-2L44 2L46 8L-6 0Z", ORANGE, 8)),
]
/**
 * Each entry is x, y and turn, the left foot first: egg picks the hip by position, -26 for the
 * first and 26 for the second. In the kick, the left toes point down and the right ones up.
 */
const STEPS = {
  stand: [
    [-44, -6, 0],
    [40, -6, -8],
  ],
  kick: [
    [-62, -4, 50],
    [66, -10, -40],
  ],
}
/**
 * The feet come first, so that the shell, whose lower end is at -58, hides the hips at -70. The
 * zigzags beside the middle are the cracks around the legs.
 */
const egg = step => [
  STEPS[step].map(([x, y, turn], i) => foot(x, y, turn, i ? 26 : -26)),
  at(0, -58, 1, 0, shell(), both(line("M12-5l6-14 10 9 9-13 8 10", "#b89b6c", 3.5))),
]
/**
 * Keeps the cap of the shell above a jagged cut between -142 and -172. The sideways steps of the
 * cut add up to 220, the width of the clip, so it ends at the left edge; keep that sum when
 * changing the teeth.
 */
const halfShell = () =>
  within("M-110-260H110V-150l-28-22-26 30-28-30-28 30-28-30-28 30-24-26-30 20Z", shell())

/**
 * The far pair of legs is painted first, in the deeper colour, so the near pair, 40 further left,
 * overlaps it. Hooves end at y = 0, which is why an animal is placed by the ground it stands on.
 */
const hoofed = (colour, deep, hoof, width) =>
  [
    [-70, deep],
    [130, deep],
    [-110, colour],
    [90, colour],
  ].map(([x, fill]) => [line(`M${x} -130V-28`, fill, width), box(x - width / 2, -30, width, 30, hoof, 9)])
/**
 * Outline of the cow's body, used to fill it and then to clip the patches, so these may be drawn
 * well past the edge.
 */
const HIDE = "M-60-330H80C210-330 200-95 90-95H-70C-200-95-190-330-60-330Z"

/** The farm animals look to the left. */
const cow = (mood, look, tilt = -10) => [
  line("M165-270Q230-250 222-160", "#f1e4d2", 12),
  drop(222, -140, 1.8, 180, "#6b4636"),
  oval(50, -96, 40, 28, "#f5aaa2"),
  hoofed("#fffaf0", "#e6d6c2", "#6b4636", 44),
  shape(HIDE, "#fffaf0"),
  within(
    HIDE,
    oval(0, -80, 190, 40, "#f1e4d2"),
    shape("M0-340C-20-260 50-230 80-260S150-270 140-340Z", "#8a5a3e"),
    oval(150, -170, 56, 44, "#8a5a3e", -20),
    oval(-30, -170, 42, 32, "#8a5a3e", 20),
  ),
  at(-140, -186, 1, 0, soft("M-20 22Q-20-20 0-20T20 22Z", "#f6b93b"), dot(0, 30, 7, "#b9791e")),
  at(
    -150,
    -310,
    1,
    tilt,
    both(
      shape("M34-76Q70-84 66-128Q100-80 56-50Z", "#f0cf8a"),
      oval(104, -38, 42, 23, "#8a5a3e", 12),
      oval(104, -38, 26, 12, "#f5aaa2", 12),
    ),
    oval(0, 2, 86, 92, "#e6d6c2"),
    oval(-2, -2, 82, 88, "#fffaf0"),
    shape("M14-88C60-82 84-44 80 6C40 20 4-20 14-88Z", "#c99468"),
    oval(-6, -84, 30, 16, "#8a5a3e"),
    at(-4, -18, 1.15, 0, eyes(32, mood, look)),
    oval(-6, 56, 82, 50, "#f7b9ae"),
    at(-6, 40, 1, 0, both(oval(30, 0, 7, 10, "#c9766e")), at(0, 26, 1.2, 0, mouth(mood))),
  ),
]

/**
 * Dots centred on the rim give the bumpy outline, which therefore reaches r beyond the oval: rx
 * 132 with r 40 extends 172 from the middle. The 6.283 is a full turn in radians, shared out among
 * count dots.
 */
const curls = (x, y, rx, ry, r, fill, count = 14) => [
  oval(x, y, rx, ry, fill),
  times(count, i =>
    dot(x + rx * Math.cos((i * 6.283) / count), y + ry * Math.sin((i * 6.283) / count), r, fill),
  ),
]
/**
 * Two fleeces lie on each other, the darker one 14 lower, so that it shows as shade under the
 * belly. The tilt turns the head alone, about its own middle, and the body stays level.
 */
const sheep = (mood, look, tilt = -10) => [
  hoofed("#8b7470", "#705b58", "#4a3836", 26),
  dot(186, -240, 30, "#eadfcf"),
  curls(10, -192, 138, 84, 42, "#eadfcf"),
  curls(8, -206, 132, 76, 40, "#fffaf0"),
  [
    [10, -250],
    [90, -220],
    [30, -170],
    [110, -160],
    [-50, -150],
  ].map(([x, y]) => line(`M${x} ${y}c-16 4-12 26 4 24s14-18 2-16`, "#dccdb8", 5)),
  at(
    -130,
    -262,
    1,
    tilt,
    both(oval(88, -6, 42, 19, "#b89c90", 28), oval(90, -4, 26, 9, "#f5aaa2", 28)),
    oval(0, 10, 66, 78, "#d2b8a8"),
    curls(0, -62, 44, 14, 24, "#fffaf0", 8),
    at(
      -5,
      0,
      1,
      0,
      eyes(28, mood, look),
      cheeks(42, 30),
      line("M-9 28L0 36L9 28", INK, 4.5),
      at(0, 50, 0.9, 0, mouth(mood)),
    ),
  ),
]

/**
 * Ears and head are centred on 0, but the face inside them is moved 8 to the left, which makes the
 * pig seem to look that way. The tail and legs come before the body, which hides where they join
 * it.
 */
const pig = (mood, look, tilt = -8) => [
  line("M168-200c40-10 50-50 26-52s-10 44 36 26", "#ec948e", 10),
  hoofed("#f8b4ac", "#e8958f", "#b9645f", 42),
  oval(10, -170, 172, 116, "#f0a29b"),
  oval(8, -182, 166, 104, "#f8b4ac"),
  oval(96, -140, 30, 20, "#b98660", -20),
  dot(52, -116, 9, "#b98660"),
  dot(130, -186, 8, "#b98660"),
  at(
    -120,
    -214,
    1,
    tilt,
    both(soft("M30-76Q70-122 104-100Q112-66 80-40Z", "#ec948e")),
    oval(3, 4, 100, 90, "#f0a29b"),
    oval(0, 0, 98, 88, "#fbc2b9"),
    at(
      -8,
      0,
      1,
      0,
      at(0, -22, 1.1, 0, eyes(36, mood, look)),
      cheeks(62, 20),
      oval(0, 16, 36, 26, "#ec8a88"),
      both(oval(13, 16, 6, 10, "#a8504f")),
      at(0, 54, 1, 0, mouth(mood)),
    ),
  ),
]

/** Swims at 0, 0 and looks to the right. */
const duck = (down, deep, mood, { neck = 0, hat, tilt = 0, wing = 0, head = 1 } = {}) => [
  shape("M-150-112Q-100-76-30-96C50-120 120-90 116-30Q112 10 60 12H-50C-120 10-150-50-150-112Z", down),
  line(`M68-60Q46 ${-110 - neck / 2} 50 ${-140 - neck}`, down, 70),
  at(30, -62, 1, wing, shape("M10-6C-20-30-60-10-116-14C-100 50-10 66 10-6Z", deep)),
  at(
    54,
    -156 - neck,
    head,
    tilt,
    dot(0, 0, 70, down),
    mood === "glad" && oval(68, 32, 30, 10, "#dc7424", 20),
    soft("M50 2Q70 8 108 4Q112 26 52 28Z", ORANGE, 10),
    at(20, -10, 1.1, 0, eyes(0, mood, [0.4, 0])),
    faint(0.5, oval(6, 24, 16, 11, "#f4776e")),
    hat,
  ),
]
/**
 * Built from the grown duck with a larger head, tipped back so that the beak rises. A positive
 * wing turn lifts the tip, which points left. The hat is drawn last within the head's group, so it
 * covers the head and follows its tilt and size.
 */
const duckling = (mood, wing, hat) => duck("#ffd84d", "#f5b92e", mood, { wing, hat, head: 1.15, tilt: -8 })

/**
 * The wings are drawn for the right side and mirrored; the body comes afterwards to cover the
 * seam.
 */
const butterfly = (x, y, size, turn, colour) =>
  at(
    x,
    y,
    size,
    turn,
    both(oval(17, -10, 18, 13, colour, -35), oval(13, 11, 12, 9, colour, 35), dot(20, -12, 4, "#fffaf0")),
    line("M0-12V14", INK, 5),
  )
/**
 * The feet are at x, y. To sit on a fence, the bird goes about 100 above the fence's own y: at
 * (684, 498) it stands on the post whose tip is at (689, 500).
 */
const bird = (x, y, size) =>
  tap(
    "birds",
    at(
      x,
      y,
      size,
      0,
      line("M-4-14V0M8-14V0", INK, 3),
      soft("M-20-34L-58-52L-48-28Z", "#3f86c0", 6),
      oval(0, -38, 33, 28, "#58a6dd"),
      oval(12, -28, 19, 16, "#fff0c8"),
      oval(-10, -38, 17, 10, "#3f86c0", 20),
      soft("M32-50l14 5-14 5Z", ORANGE, 3),
      dot(18, -49, 4, INK),
    ),
  )
const sun = (x, y) => [glow(x, y, 260, "#fff6c4", 1), dot(x, y, 62, "#ffdc66")]
/**
 * The middle of the threshold is at x, y. The planks stop at the eaves, 150 up, and are painted
 * before the roof edge and the door, which cover their ends.
 */
const barn = (x, y, size) =>
  at(
    x,
    y,
    size,
    0,
    shape("M-130 0V-150L0-250L130-150V0Z", "#cc5644"),
    times(9, i => line(`M${i * 28 - 112} -4V-150`, "#b84636", 3)),
    line("M-150-140L0-256L150-140", "#7a4a3c", 22),
    box(-48, -110, 96, 110, "#a53e32"),
    line("M-48 0V-110H48V0L-48-110M48-110L-48 0", "#fff3de", 8),
    dot(0, -172, 20, "#fff3de"),
    dot(0, -172, 12, "#7a4a3c"),
  )
/**
 * Crown and blossom are laid out around the tree's own foot, and their random seeds come from
 * those local numbers. All trees therefore have the same leaves and flowers, whatever their place;
 * they differ in size and blossom colour.
 */
const tree = (x, y, size, blossom = "#ffe3e0") =>
  at(
    x,
    y,
    size,
    0,
    shape("M-26 0Q-12-90-18-220H18Q12-90 28 0Z", "#8a5c3e"),
    [-24, 0, 26].map(x => tuft(x, 5, 0.9, "#68ab4e")),
    crown(0, -290, 150, 125, GREENS, 1.5),
    strew(22, [-125, -385, 125, -200], (x, y) => [curls(x, y, 7, 7, 6, blossom, 5), dot(x, y, 4, "#f59aa0")]),
  )
/**
 * Here y is the ground; post tips reach 100 above it. Posts start 30 in and follow every 90, with
 * the count rounded up: from 560 to 920 there are four, beginning at 590, 680, 770 and 860.
 */
const fence = (from, to, y) => [
  line(`M${from} ${y - 66}H${to}M${from} ${y - 28}H${to}`, "#e9d3ac", 14),
  times(Math.ceil((to - from) / 90), i =>
    soft(`M${from + 30 + i * 90} ${y}v-90l9-10 9 10v90Z`, "#f8ead0", 6),
  ),
]
/**
 * Flowers pick from this list with a remainder of 4, so a change in its length has to be carried
 * over to those places.
 */
const PETALS = ["#fffaf0", "#ffd84d", "#f79a9a", "#fffaf0"]
/**
 * Painted from the horizon forwards, each hill hiding the foot of what lies behind it. The far
 * things go in just before the front meadow, whose edge rolls between 570 and 610, so it can cover
 * the foot of a fence at 600. The width spreads bushes and tufts; the hills reach across a wide
 * page anyway.
 */
const land = (far, width = 900) => [
  hill(400, 50, "#c5e2b4"),
  strew(7, [0, 440, width, 460], (x, y, random) =>
    oval(x, y - 14, random(30, 50), random(36, 52), "#a9d39e"),
  ),
  hill(470, 26, "#bfde86", "#a5d06e"),
  far,
  hill(590, 20, "#9dcd64", "#6fb352"),
  strew(26, [0, 630, width, 880], (x, y, random) => tuft(x, y, random(0.5, 0.9), "#68ab4e")),
]
/**
 * The clouds are placed from the sun, so moving it moves them all. At 760 the clouds at 1060 and
 * 1400 fall outside a square page, and just the one at 700 remains. The sky ends at 520, well
 * below the crest of the first hill, so no gap opens between them.
 */
const day = (x = 140) => [
  sky(520, "#8fd0e8", "#c9ebee", "#fdf4d0"),
  sun(x, 130),
  cloud(x + 300, 150, 0.8),
  faint(0.7, cloud(x + 640, 290, 0.6), cloud(x - 60, 320, 0.5)),
]
/**
 * Runs past both side edges. The egg and the animals meet at about y = 790, within this band, so
 * the two have to move together.
 */
const path = () => [
  shape("M-20 740C200 690 500 730 920 690V800C600 850 250 800-20 850Z", "#f1dca4"),
  strew(12, [0, 750, 900, 795], (x, y, random) => oval(x, y, random(5, 11), 4, "#dcc083")),
]
/**
 * Grass and flowers are rooted around the lower edge of a page 900 high and grow up into it, so
 * this belongs last among the figures. Fractions in the count are cut off: 900 gives 22 tufts and
 * 8 flowers. The wide page asks for 1500, which keeps most of its pond clear.
 */
const verge = (width = 900) => [
  strew(width / 40, [0, 905, width, 925], (x, y, random) => tuft(x, y, random(1.4, 2.3), "#3f8746")),
  strew(width / 110, [10, 895, width - 10, 925], (x, y, random, i) =>
    flower(x, y, random(0.8, 1.15), PETALS[i % 4], "#3f8746"),
  ),
]
const straw = (count, area) =>
  strew(count, area, (x, y, random, i) =>
    at(x, y, 1, random(-28, 28), line("M-42 0Q0 12 42 0", ["#f3cd72", "#c8933e", "#e8b85a"][i % 3], 7)),
  )
/**
 * The order makes the nest hollow: dark inside and back straw, then the contents, then the front
 * wall and its straw over their lower part. Without contents it is simply an empty nest.
 */
const nest = (x, y, size, inside) =>
  at(
    x,
    y,
    size,
    0,
    shadow(0, 40, 230),
    oval(0, -40, 180, 44, "#a8742f"),
    straw(16, [-140, -80, 140, -55]),
    inside,
    shape("M-190-44Q0 10 190-44C180 70-180 70-190-44Z", "#d9a64a"),
    straw(50, [-155, -22, 155, 24]),
  )
/**
 * Strokes fan out up and to the left, away from the animal. They begin 140 from a point near the
 * middle of the shell: x = 300 and y = 530 put that point at (220, 600).
 */
const bump = (x, y) => [
  rays(x - 80, y + 70, 140, 176, [-70, -45, -20], "#fffaf0", 9),
  sparkle(x - 190, y - 110, 2.2, "#ffd84d"),
  sparkle(x - 100, y - 120, 1.5, "#ffd84d"),
]
/**
 * The shared layout for the cow, sheep and pig pages. Far things stand behind the front meadow,
 * near ones lie over the path, and both get the painted edges of the place. The animal is drawn
 * before the egg, so the egg's foot lands in front of it. The egg's position is fixed here, so the
 * last pair has to stay close to it.
 */
const meeting = (sunAt, far, near, other, [x, y]) =>
  page(
    SQUARE,
    [day(sunAt), land(far), path(), near],
    [
      shadow(215, 790, 100),
      shadow(640, 790, 240),
      other,
      tap("bump", at(240, 790, 0.95, -12, egg("kick"))),
      bump(x, y),
      verge(),
    ],
  )
/**
 * Two arcs, the second 1.35 times as wide, each the lower half of a flat ring. They show just the
 * near side of the ripple, so they can be painted before the swimmer: a radius of 190 gives arcs
 * 380 and 513 wide.
 */
const ripples = (x, y, r) =>
  faint(
    0.7,
    [1, 1.35].map(out =>
      line(`M${x - r * out} ${y}a${r * out} ${r * out * 0.16} 0 0 0 ${2 * r * out} 0`, "#eafaf6", 5),
    ),
  )
/**
 * A leaf points right by itself, so 90 is taken off each turn to make 0 stand upright. The
 * outermost petals come first and are darker; the upright one closes the flower in front.
 */
const lily = (x, y, size) =>
  at(
    x,
    y,
    size,
    0,
    shape("M0 0L40 17C-90 40-90-22 0-22C70-22 84 0 62 10Z", "#58a85a"),
    [-60, 60, -30, 30, 0].map((turn, i) => leaf(-10, -4, 1.7, turn - 90, i < 2 ? "#f59aa8" : "#ffd3d8")),
  )
/**
 * A swell of 0 gives straight shores. The sandy ground begins 12 higher than the water and is left
 * showing as a strip of that height.
 */
const pond = (y, ...colours) => [
  hill(y - 12, 0, "#e6d49c"),
  hill(y, 0, ...colours),
  strew(16, [0, y + 30, 900, 890], (x, y, random) =>
    faint(0.45, line(`M${x} ${y}h${random(30, 80)}`, "#fff", 5)),
  ),
]
/**
 * The negative size mirrors the cow, so from the left edge it faces the other two. Their y has to
 * stay a little above the pond's sand: 474 goes with a pond at 500, and 326 with one at 350.
 */
const watchers = (mood, y, size) => [
  tap("moo", at(150, y, -size, 0, cow(mood, [-0.6, 1]))),
  tap("baa", at(520, y - 6, size * 0.92, 0, sheep(mood, [-0.4, 1]))),
  tap("oink", at(780, y, size * 0.9, 0, pig(mood, [-1, 0.7]))),
]
/**
 * Both clumps are rooted below the lower edge of the page and come last, framing the pond in front
 * of the swimmers.
 */
const shore = () => [reeds(40, 930, 1.2, "#3f8746", "#8a5a3e"), reeds(870, 940, 1.05, "#3f8746", "#8a5a3e")]

/**
 * The pictures stand in the order of the story's pages, and the sixth, twice as wide, matches the
 * page marked wide. On that one the egg is first moved down by 170, which brings its middle near
 * 0, so the turn of 135 tumbles it about its middle and not its feet. On the next, the feet are
 * turned by 180 to stick out of the water, and the foam painted after them hides where the legs
 * end. On the last, a negative size turns the mother towards her duckling.
 */
export const pictures = [
  page(
    SQUARE,
    [day(760), land([barn(790, 500, 0.6), fence(560, 920, 600)]), tree(60, 680, 1.6)],
    [
      nest(430, 760, 1.35, tap("knock", at(0, -10, 1.2, 5, shell()))),
      bird(684, 498, 1),
      butterfly(190, 520, 1.1, -20, "#f79a5a"),
      verge(),
    ],
  ),
  page(
    SQUARE,
    [day(170), land([fence(-20, 920, 570)]), tree(880, 660, 1.4)],
    [
      nest(200, 740, 0.85),
      shadow(540, 812, 160),
      tap("crack", at(530, 812, 1.75, 3, egg("stand"))),
      rays(540, 470, 230, 280, [-62, -42, -22, 26, 46], "#fffaf0", 11),
      [
        [380, 800, 20],
        [690, 824, -40],
        [420, 836, 80],
      ].map(([x, y, turn]) => at(x, y, 1, turn, soft("M-14 8L0-12L6 0L16-4L12 10Z", "#fffaf0", 3))),
      bird(100, 470, 1),
      verge(),
    ],
  ),
  meeting(
    130,
    [barn(100, 490, 0.5), fence(420, 920, 560)],
    [],
    tap("moo", at(590, 790, 1.26, 0, cow("oh", [-1, 1], -16))),
    [300, 530],
  ),
  meeting(
    200,
    [tree(110, 540, 0.7), tree(850, 520, 0.6)],
    strew(12, [20, 650, 330, 700], (x, y, _, i) => flower(x, y, 0.6, PETALS[i % 4])),
    [tap("baa", at(580, 790, 1.35, 0, sheep("oh", [-1, 0.6], -14))), butterfly(640, 290, 1, 20, "#b98ae0")],
    [296, 520],
  ),
  meeting(
    420,
    [
      fence(-20, 920, 580),
      [60, 150, 700, 800].map((x, i) => flower(x, 590, 3 + (i % 2) * 0.6, "#ffcf3f", "#4f9648", "#8a5a3e")),
    ],
    [oval(660, 790, 270, 56, "#a87850"), oval(680, 790, 210, 36, "#936440")],
    tap("oink", at(590, 795, 1.28, 0, pig("laugh"))),
    [296, 520],
  ),
  page(
    [1800, 900],
    [
      sky(700, "#8fd0e8", "#c9ebee", "#fdf4d0"),
      sun(1560, 150),
      cloud(1150, 170, 1.1),
      cloud(620, 100, 0.6),
      faint(0.7, cloud(1680, 360, 0.7)),
      hill(520, 50, "#c5e2b4"),
      hill(610, 30, "#bfde86", "#a5d06e"),
      tree(1680, 660, 0.7),
      wash("M-20 400C400 380 800 540 1150 700S1600 800 1820 800V920H-20Z", "#9dcd64", "#6fb352"),
      oval(1760, 850, 330, 90, "#e6d49c"),
      oval(1770, 856, 316, 80, "#6cc0dc"),
      strew(26, [0, 660, 950, 860], (x, y, random, i) =>
        i % 2 ? tuft(x, y, 0.9, "#5da14a") : flower(x, y, random(0.6, 0.9), PETALS[(i / 2) % 4]),
      ),
    ],
    [
      tap("moo", at(205, 474, -0.76, 6, cow("oh", [-1, 0.6], 6))),
      tap("baa", at(530, 535, -0.72, 14, sheep("oh", [-1, 0.6], 6))),
      tap("oink", at(800, 626, -0.68, 20, pig("oh", [-1, 0.4], 6))),
      line("M950 630Q1020 500 1080 672Q1130 520 1190 520", "#fffaf0", 7, "16 16"),
      shadow(1340, 790, 100),
      tap("slide", at(1340, 560, 1.1, 135, at(0, 170, 1, 0, egg("kick")))),
      line("M1330 350q90 0 150 70M1380 326q60 10 100 50", "#fffaf0", 8),
      reeds(1700, 800, 0.8, "#4c9149", "#8a5a3e"),
      verge(1500),
    ],
  ),
  page(
    SQUARE,
    [day(760), hill(330, 40, "#c5e2b4"), hill(400, 14, "#9dcd64"), pond(500, "#8fd6e4", "#3f9fcc")],
    [
      watchers("oh", 474, 0.6),
      ripples(450, 770, 190),
      tap(
        "splash",
        wash(
          "M290 780Q290 690 220 610Q310 630 345 690Q350 600 335 540Q410 590 425 670Q450 570 490 520Q520 600 510 680Q560 610 640 590Q590 660 590 700Q630 670 690 670Q620 720 610 780Q450 820 290 780Z",
          "#ffffff",
          "#b5e8f0",
        ),
      ),
      at(450, 668, 1, 180, at(0, -30, 0.95, 0, foot(-50, 50, 40, -22), foot(46, 56, -30, 22))),
      shape("M330 790Q360 730 400 756Q440 716 480 752Q540 724 570 790Q450 816 330 790Z", "#e4f7f8"),
      [
        [190, 570, -40],
        [300, 500, -15],
        [690, 550, 40],
        [740, 640, 65],
        [590, 520, 25],
        [170, 680, -70],
      ].map(([x, y, turn]) => drop(x, y, 1.2, turn, "#f2fcfc")),
      shore(),
    ],
  ),
  page(
    SQUARE,
    [
      sky(400, "#a9dcea", "#fdf4d0"),
      cloud(200, 110, 0.7),
      cloud(720, 80, 0.5),
      hill(210, 30, "#c5e2b4"),
      hill(290, 14, "#9dcd64"),
      pond(350, "#8fd6e4", "#3f9fcc"),
      glow(450, 600, 380, "#fffbd8", 0.8),
      lily(130, 520, 1),
      lily(770, 480, 0.8),
    ],
    [
      watchers("laugh", 326, 0.46),
      ripples(440, 790, 210),
      tap("peep", at(430, 790, 1.35, 0, duckling("glad", 35, at(-14, 64, 0.68, -12, halfShell())))),
      [
        [200, 440],
        [720, 590],
        [660, 400],
      ].map(([x, y]) => sparkle(x, y, 2.2, "#fffdf0")),
      shore(),
    ],
  ),
  page(
    SQUARE,
    [
      sky(480, "#e9a0b0", "#f8b48c", "#fccb80"),
      glow(230, 380, 300, "#fff0b0", 1),
      dot(230, 360, 84, "#fff3b0"),
      cloud(130, 150, 0.7, "#ffe6cc"),
      cloud(560, 110, 0.5, "#ffe6cc"),
      hill(410, 30, "#d5cf94"),
      barn(90, 460, 0.35),
      hill(466, 10, "#a5c06a"),
      pond(510, "#8fd0d8", "#3f8fc0"),
      glow(300, 540, 260, "#fff0b8", 0.6),
      lily(760, 850, 0.9),
    ],
    [
      ripples(630, 740, 190),
      ripples(260, 762, 100),
      tap(
        "quack",
        at(625, 736, -1.45, 0, duck("#fffaf0", "#eadfcf", "laugh", { neck: 28, tilt: 22, head: 0.88 })),
      ),
      tap("peep", at(280, 758, 0.85, 0, duckling("glad", 40))),
      at(400, 840, 0.5, 0, ripples(0, 0, 90), at(0, -236, 1, 172, halfShell())),
      at(380, 430, 1.3, -12, shape("M0 20C-40-6-20-34 0-14C20-34 40-6 0 20Z", "#ec6a66")),
      shore(),
    ],
  ),
]
