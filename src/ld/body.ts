/** The picture of the body map: a child seen from the front, as if made of glass. The body's middle is at x 180. */
import { ldArrow, strokes } from "./kit.ts"
import type { Sex } from "./state.ts"
import { ldT } from "./words.ts"

const oval = (x: number, y: number, rx: number, ry = rx, fill = "") =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}"${fill && ` fill="${fill}"`}/>`

const shape = (d: string) => `<path d="${d}"/>`

const coloured = (colour: string, shapes: string) => `<g fill="${colour}">${shapes}</g>`

/** With a gap around it: it lies in front of its neighbours and is no part of them. */
const apart = (shapes: string) => `<g stroke="${SKIN}" stroke-width="2.5">${shapes}</g>`

/** What stands on the left, and its mirror image on the body's other side. */
const pair = (left: string) => `${left}<g transform="matrix(-1 0 0 1 360 0)">${left}</g>`

/** Lines across a tube: the rings of the windpipe, the folds of the gut. */
const rings = (d: string, colour: string, width: number, gap: number) =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${width}" stroke-dasharray="1.6 ${gap}"/>`

const SKIN = "#4658a2"
const RIM = "#97a6e8"
const HAIR = "#c9783c"

/** From the armpit over the waist to the hip. */
const SIDE = "C122 204 125 220 124 236C123 262 120 284 119 314"

export const LD_SIL = [
  pair(
    // the arm, with the hand behind the back; the trunk's half with its leg; the ear
    shape(
      "M150 125C122 131 108 140 104 168C101 194 92 212 90 233C89 249 98 256 110 262L140 275L146 255C132 250 114 246 113 236C113 222 120 204 122 180Z",
    ) +
      shape(
        `M181 96H166C167 112 164 122 150 125C126 130 116 142 118 186${SIDE}C118 360 127 412 132 462C136 502 140 556 144 606C138 622 122 630 124 642H166C166 600 172 520 170 466C169 440 174 404 178 380L181 376Z`,
      ) +
      oval(129, 70, 7, 9),
  ),
  shape("M180 8C142 8 128 36 130 64C132 92 154 114 180 114C206 114 228 92 230 64C232 36 218 8 180 8Z"),
].join("")

const HAIRS: Record<Sex, string> = {
  girl:
    shape("M180 -3C140 -4 116 26 121 66H239C244 26 220 -4 180 -3Z") +
    pair(
      shape("M134 40C110 28 94 44 97 67C98 82 104 92 112 94C121 86 121 72 138 60Z") +
        oval(124, 47, 6, 8, "#ffd45e"),
    ),
  boy: shape("M121 66C112 32 132 2 168 -2C174 -10 190 -12 201 -7C195 -6 192 -4 194 -1C228 4 247 34 239 66Z"),
}

const FACE =
  pair(`${oval(160, 77, 4.2, 5.2, "#fff")}<g opacity="0.6">${oval(147, 90, 7, 5, "#ff9db8")}</g>`) +
  strokes("M169 94Q180 104 191 94", "#fff", 3)

const child = (sex: Sex) =>
  coloured(HAIR, HAIRS[sex]) +
  `<g fill="${RIM}" stroke="${RIM}" stroke-width="5" stroke-linejoin="round">${LD_SIL}</g>` +
  coloured(SKIN, LD_SIL) +
  // the trunk's edge before the arm, half its width outside as the rim is
  pair(`<g transform="translate(-1.25 0)">${strokes(`M118 186${SIDE}`, RIM, 2.5)}</g>`) +
  FACE

type Organ = [key: string, colour: string, shapes: string]

const SMALL_GUT =
  "M170 241C152 240 152 264 170 264Q184 264 184 277Q184 291 171 291Q176 291 180 288q14 -6 27 0c8 0 8 11 0 11q-13 -6 -27 0t-27 0c-8 0 -8 11 0 11q13 6 27 0t27 0c8 0 8 11 0 11q-13 -6 -27 0t-38 0"
/** It ends in the middle, behind the bladder. */
const LARGE_GUT =
  "M136 326V286Q136 277 145 278Q186 285 214 271Q224 267 224 279V307Q224 322 209 322H193Q180 322 180 335V361"

/** Those that both have, the hindmost first. */
const COMMON: Organ[] = [
  [
    "brain",
    "#f4a6b8",
    pair(
      shape("M181 17C172 11 160 14 157 20C147 22 142 32 145 40C140 48 146 58 155 57C160 63 172 63 181 58Z") +
        strokes("M152 34Q160 28 164 34Q168 42 174 36M154 48Q162 42 168 50", "#d9708f", 2.4),
    ) + strokes("M180 17V58", "#d9708f", 2.4),
  ],
  [
    "lungs",
    "#f19cb0",
    shape(
      "M163 132C147 132 129 160 127 204C127 213 134 213 143 208C153 202 164 202 170 204C174 196 173 170 172 148C171 138 169 132 163 132Z",
    ) +
      shape(
        "M197 132C213 132 231 160 233 204C233 213 226 213 217 208C212 204 208 204 206 198C204 190 192 186 188 176C187 166 187 158 188 148C189 138 191 132 197 132Z",
      ) +
      pair(strokes("M164 153Q150 158 145 174M153 160Q149 154 150 148", "#cfd8ff", 2.4)),
  ],
  [
    "windpipe",
    "none",
    strokes("M180 117V139Q178 147 164 153M180 139Q182 147 196 153", "#cfd8ff", 7) +
      rings("M180 118V139", "#8f9fe0", 7, 5),
  ],
  [
    "kidneys",
    "#c4505f",
    // the liver above it presses one of them down
    `<g transform="rotate(-4 180 255)">${pair(`<g transform="rotate(10 144 255)">${oval(144, 255, 11, 17) + oval(152, 255, 4, 6, "#f0a0a8")}</g>`)}</g>`,
  ],
  [
    "gut",
    "none",
    strokes(SMALL_GUT, "#c98a3c", 11) +
      strokes(SMALL_GUT, "#f9d08e", 8) +
      strokes(LARGE_GUT, "#a8623a", 15) +
      strokes(LARGE_GUT, "#e0996a", 12) +
      rings(LARGE_GUT, "#a8623a", 12, 9),
  ],
  [
    "stomach",
    "#f2a65a",
    shape(
      "M186 198L194 197C196 204 198 205 203 203C216 198 230 206 230 219C230 236 210 249 190 248C180 247 172 246 166 246C160 242 162 234 168 234C180 235 190 234 191 227C192 219 188 211 186 198Z",
    ) + strokes("M217 211Q223 218 217 227", "#ffd09a", 2.6),
  ],
  [
    "liver",
    "#a0522d",
    shape(
      "M127 224C126 206 142 201 162 203C182 205 198 203 208 208C204 219 190 221 178 226C164 232 150 239 136 239C128 238 127 233 127 224Z",
    ) + strokes("M178 206Q174 216 176 226", "#7d3d1f", 2),
  ],
]

const HEART: Organ = [
  "heart",
  "#e5484d",
  `<g class="beat">${
    shape(
      "M197 203C182 197 166 186 168 172C169 161 182 159 188 168C194 160 208 162 208 176C208 187 203 197 197 203Z",
    ) + strokes("M174 176Q174 169 180 168", "#ff9a9c", 2.6)
  }</g>`,
]

/** In front of all else in the middle, with its way out. */
const bladder = (top: number, end: number): Organ => [
  "bladder",
  "#ffe27a",
  apart(shape(`M180 ${top}c12 0 17 5 16 11c-1 7 -8 10 -16 10c-8 0 -15 -3 -16 -10c-1 -6 4 -11 16 -11Z`)) +
    strokes(`M180 ${top + 19}V${end}`, "#ffe27a", 4.5),
]

const GIRL: Organ[] = [
  ...COMMON,
  [
    "ovaries",
    "#f0b4e2",
    pair(strokes("M170 310Q150 302 147 318", "#c66bb0", 4) + apart(oval(149, 325, 9, 7))),
  ],
  ["vagina", "#ff8fb8", apart(shape("M173 340H187V368Q187 373 180 373Q173 373 173 368Z"))],
  [
    "uterus",
    "#c66bb0",
    apart(
      shape(
        "M180 303C168 303 161 309 163 318C165 327 173 332 174 344H186C187 332 195 327 197 318C199 309 192 303 180 303Z",
      ),
    ),
  ],
  bladder(333, 365),
  HEART,
  ["breast", "#ffd9c4", pair(`<g opacity="0.45">${oval(144, 180, 14)}</g>${oval(144, 181, 2.4)}`)],
]

const BOY: Organ[] = [
  ...COMMON,
  bladder(328, 374),
  ["testes", "#e8a46a", pair(oval(171, 389, 9, 10))],
  [
    "penis",
    "#f7c08d",
    shape("M173 377Q173 370 180 370Q187 370 187 377V391Q187 399 180 399Q173 399 173 391Z"),
  ],
  HEART,
]

export const ldBodyShapes = (sex: Sex): string =>
  (sex === "girl" ? GIRL : BOY)
    .map(([key, colour, shapes]) => `<g class="organ" data-k="${key}" fill="${colour}">${shapes}</g>`)
    .join("")

type Side = "l" | "r"
type Label = [k: string, L: string, side: Side, y: number, tx: number, ty: number, n: string, only?: Sex]

const LABELS: Label[] = [
  ["brain", "body_brain", "l", 0, 144, 36, "Hjärnan¦The brain¦Мозг"],
  ["windpipe", "body_breath", "r", 1, 186, 126, "Luftröret¦The windpipe¦Трахея"],
  ["lungs", "body_breath", "l", 1, 146, 150, "Lungorna¦The lungs¦Лёгкие"],
  ["breast", "body_breasts", "l", 2, 132, 177, "Brösten¦The breasts¦Грудь", "girl"],
  ["heart", "body_heart", "r", 2, 204, 170, "Hjärtat¦The heart¦Сердце"],
  ["liver", "body_liver", "l", 3, 132, 218, "Levern¦The liver¦Печень"],
  ["stomach", "body_stomach", "r", 3, 228, 214, "Magsäcken¦The stomach¦Желудок"],
  ["kidneys", "body_kidney", "l", 4, 136, 259, "Njurarna¦The kidneys¦Почки"],
  ["gut", "body_gut", "r", 4, 231, 290, "Tarmarna¦The intestines¦Кишечник"],
  ["ovaries", "body_girl", "l", 5, 141, 322, "Äggstockarna¦The ovaries¦Яичники", "girl"],
  ["uterus", "body_girl", "r", 5, 194, 318, "Livmodern¦The womb¦Матка", "girl"],
  ["bladder", "body_kidney", "l", 6, 166, 349, "Urinblåsan¦The bladder¦Мочевой пузырь", "girl"],
  ["bladder", "body_kidney", "l", 5, 165, 335, "Urinblåsan¦The bladder¦Мочевой пузырь", "boy"],
  ["vagina", "body_girl", "r", 6, 187, 367, "Slidan¦The vagina¦Влагалище", "girl"],
  ["penis", "body_boy", "r", 6, 187, 380, "Snoppen¦The penis¦Пенис", "boy"],
  ["testes", "body_boy", "l", 6, 163, 386, "Testiklarna¦The testicles¦Яички", "boy"],
]

/** Each organ's lesson, the side and the line of its name, where its arrow points, and who has it. */
export const LD_ORGANS = LABELS.map(([k, L, side, y, tx, ty, names, only]) => {
  const n = names.split("¦") as [sv: string, en: string, ru: string]
  return { k, L, side, y, tx, ty, only, n }
})

export const organsOf = (sex: Sex) => LD_ORGANS.filter(({ only }) => !only || only === sex)

/** How much of the body is shown at least, from 14 above its head, and how far it reaches to the left of each name. */
export const LD_TRUNK = { width: 360, height: 416 }
const ENDS = [112, 88, 104, 88, 88, 112, 112]

function label({ L, side, y, tx, ty, n }: (typeof LD_ORGANS)[number], size: number, width: number): string {
  const name = ldT(...n)
  const line = LD_TRUNK.height / ENDS.length
  const [top, room] = [line * y - 14, ENDS[y] - 180 + width / 2]
  // a letter is about 0.6 of its size wide
  const words = 0.6 * size * name.length > room - 5 ? name.split(" ") : [name]
  const [edge, x, anchor] =
    side === "l" ? [180 - width / 2, ENDS[y], "end"] : [360 - ENDS[y], 360 - ENDS[y], "start"]
  const first = top + line / 2 + size * (0.35 - 0.5 * (words.length - 1))
  return `<g class="ldlab" data-l="${L}" role="button" aria-label="${name}" text-anchor="${anchor}" font-size="${size}">
    <rect x="${edge}" y="${top}" width="${room}" height="${line}" fill="transparent"/>
    ${words.map((word, i) => `<text x="${x}" y="${first + i * size}">${word}</text>`).join(" ")}
    ${ldArrow(side === "l" ? x + 5 : x - 5, top + line / 2, tx, ty, "#ffd45e", 1.6, 7)}
  </g>`
}

/** The child with all names in the menu language, in letters of that size, for a picture of that width. */
export const bodyPicture = (sex: Sex, size: number, width: number): string =>
  child(sex) +
  ldBodyShapes(sex) +
  organsOf(sex)
    .map(organ => label(organ, size, width))
    .join("")
