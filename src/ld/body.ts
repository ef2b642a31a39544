/** The picture of the body map. The body has coordinates of its own, 20 to the left of the picture's. */
import { ldArrow, strokes } from "./kit.ts"
import type { Sex } from "./state.ts"
import { ldT } from "./words.ts"

const oval = (x: number, y: number, rx: number, ry = rx) =>
  `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}"/>`

/** An oval and its mirror image on the body's other side. */
const pair = (x: number, y: number, rx: number, ry = rx) => oval(x, y, rx, ry) + oval(360 - x, y, rx, ry)

const bar = (x: number, y: number, w: number, h: number, r: number) =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}"/>`

const shape = (d: string) => `<path d="${d}"/>`

export const LD_SIL = [
  oval(180, 46, 34),
  bar(168, 76, 24, 24, 6),
  shape("M128 92Q180 80 232 92Q240 98 238 170Q236 215 228 256H132Q124 215 122 170Q120 98 128 92Z"),
  bar(92, 92, 28, 160, 14),
  bar(240, 92, 28, 160, 14),
  bar(138, 240, 38, 120, 16),
  bar(184, 240, 38, 120, 16),
].join("")

type Organ = [key: string, colour: string, shapes: string]

const commonOrgans = (floor: number): Organ[] => [
  [
    "brain",
    "#f4a6b8",
    oval(180, 40, 22, 18) + strokes("M164 40Q172 30 180 40Q188 50 196 38", "#e07a96", 2.5),
  ],
  ["windpipe", "#cfd8ff", bar(176, 76, 8, 40, 4) + strokes("M162 126L180 112L198 126", "#cfd8ff", 5)],
  ["lungs", "#f19cb0", pair(154, 134, 21, 34)],
  ["kidneys", "#b5495b", pair(137, 207, 9, 13)],
  ["liver", "#a0522d", shape("M138 172Q150 164 184 170Q186 184 170 190Q146 192 138 172Z")],
  ["stomach", "#f2a65a", shape("M194 168Q224 164 222 186Q218 202 204 197Q192 190 194 180Z")],
  [
    "gut",
    "none",
    strokes(`M152 194V${floor}H208V194Q180 188 152 194`, "#d98a5f", 9) +
      strokes(`M163 204Q180 198 197 204Q164 213 197 218Q164 223 188 ${floor - 6}`, "#f6c177", 7),
  ],
  ["heart", "#e5484d", `<path class="beat" d="M193 166C174 152 178 133 193 141C208 133 212 152 193 166Z"/>`],
]

const GIRL: Organ[] = [
  ...commonOrgans(226),
  [
    "ovaries",
    "#e8a2d8",
    pair(158, 233, 8, 6) + strokes("M166 234Q172 228 178 232M194 232Q188 228 182 232", "#c66bb0", 2),
  ],
  ["uterus", "#c66bb0", shape("M180 226Q166 228 168 241Q172 252 180 252Q188 252 192 241Q194 228 180 226Z")],
  ["bladder", "#ffe27a", oval(180, 258, 8, 5)],
  ["vagina", "#e98fb2", bar(177, 262, 6, 14, 3) + oval(180, 280, 9, 5)],
  [
    "breast",
    "#f5c6b0",
    `<g stroke="#e9a58b" stroke-width="2">${pair(127, 130, 12)}</g><g fill="#d98c72">${pair(127, 130, 2.5)}</g>`,
  ],
]

const BOY: Organ[] = [
  ...commonOrgans(234),
  ["bladder", "#ffe27a", oval(180, 246, 10, 8)],
  ["penis", "#f0b27a", bar(177, 258, 6, 24, 3)],
  ["testes", "#e8a46a", pair(173, 291, 7)],
]

export const ldBodyShapes = (sex: Sex): string =>
  (sex === "girl" ? GIRL : BOY)
    .map(([key, colour, shapes]) => `<g class="organ" data-k="${key}" fill="${colour}">${shapes}</g>`)
    .join("")

/** Each organ's lesson, the side and the line of its name, where its arrow points, and who has it. */
export const LD_ORGANS = `
  brain    body_brain   l  42 180  40 both Hjärnan¦The brain¦Мозг
  windpipe body_breath  r  84 181  98 both Luftröret¦The windpipe¦Трахея
  lungs    body_breath  l  92 150 128 both Lungorna¦The lungs¦Лёгкие
  breast   body_breasts l 124 126 130 girl Brösten¦The breasts¦Грудь
  heart    body_heart   r 130 194 150 both Hjärtat¦The heart¦Сердце
  liver    body_liver   l 166 152 180 both Levern¦The liver¦Печень
  stomach  body_stomach r 172 214 184 both Magsäcken¦The stomach¦Желудок
  kidneys  body_kidney  l 200 137 207 both Njurarna¦The kidneys¦Почки
  gut      body_gut     r 212 209 226 both Tarmarna¦The intestines¦Кишечник
  ovaries  body_girl    l 232 158 233 girl Äggstockarna¦The ovaries¦Яичники
  uterus   body_girl    r 242 192 238 girl Livmodern¦The womb¦Матка
  bladder  body_kidney  l 264 176 259 girl Urinblåsan¦The bladder¦Мочевой пузырь
  bladder  body_kidney  l 264 175 248 boy  Urinblåsan¦The bladder¦Мочевой пузырь
  vagina   body_girl    r 274 181 266 girl Slidan¦The vagina¦Влагалище
  penis    body_boy     r 268 181 268 boy  Snoppen¦The penis¦Пенис
  testes   body_boy     l 296 170 288 boy  Testiklarna¦The testicles¦Яички`
  .trim()
  .split("\n")
  .map(row => {
    const [k, L, side, y, tx, ty, who, ...name] = row.trim().split(/ +/)
    const n = name.join(" ").split("¦") as [sv: string, en: string, ru: string]
    return {
      k,
      L,
      side,
      y: Number(y),
      tx: Number(tx),
      ty: Number(ty),
      only: who === "both" ? undefined : who,
      n,
    }
  })

export const organsOf = (sex: Sex) => LD_ORGANS.filter(({ only }) => !only || only === sex)

function label({ L, side, y, tx, ty, n }: (typeof LD_ORGANS)[number]): string {
  const name = ldT(...n)
  const words = name.split(" ")
  const two = name.length > 11 && words.length > 1
  const half = Math.ceil(words.length / 2)
  const lines = two ? [words.slice(0, half).join(" "), words.slice(half).join(" ")] : [name]
  const left = side === "l"
  return `<g class="ldlab" data-l="${L}" role="button" aria-label="${name}" text-anchor="${left ? "start" : "end"}">
    <rect x="${left ? 0 : 288}" y="${y - 20}" width="112" height="30" fill="transparent"/>
    ${lines.map((text, i) => `<text x="${left ? 4 : 396}" y="${two ? y - 7 + 15 * i : y}">${text}</text>`).join(" ")}
    ${ldArrow(left ? 110 : 294, y - 5, tx + (left ? 17 : 23), ty, "#ffd45e", 1.6, 7)}
  </g>`
}

/** The whole picture, 400 by 320, with its names in the menu language. */
export const bodyPicture = (sex: Sex): string => `
  <g transform="translate(20 0)">
    <g fill="#6b7bb8" stroke="#6b7bb8" stroke-width="6" stroke-linejoin="round">${LD_SIL}</g>
    <g fill="#2e3a70">${LD_SIL}</g>${ldBodyShapes(sex)}
  </g>${organsOf(sex).map(label).join("")}`
