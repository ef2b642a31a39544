import { svgPrims } from "../../tools/drawings.ts"
import { tenth } from "../kit/numbers.ts"
import type { Point } from "../shell/prims.ts"
import { type HrShape, hrHubSvg, storeShapes } from "./art.ts"

function points(path: string, paint: string): Point[] {
  const [shape] = svgPrims(`<path d="${path}" ${paint}/>`, { field: 100, tolerance: 0.15 })
  if (!("pts" in shape)) throw new Error(`No outline: ${path}`)
  return shape.pts.map(([x, y]) => [tenth(x * 100), tenth(y * 100)])
}

const light = (path: string): HrShape => ["p", points(path, 'fill="#fff"')]
const dark = (path: string): HrShape => ["dp", points(path, 'fill="#000"')]
const line = (path: string, width = 2.4): HrShape => ["dl", points(path, 'fill="none" stroke="#000"'), width]
const eye = (x: number, y: number): HrShape => ["do", x - 2.6, y - 2.8, x + 2.6, y + 2.8]

const HARE: HrShape[] = [
  light("M70 38C58 32 43 20 42 8C55 7 71 20 77 34Z"),
  light("M73 36C66 25 63 11 68 2C78 8 83 22 82 36Z"),
  ["o", 4, 52, 21, 69],
  ["o", 15, 42, 75, 83],
  light("M26 74L48 77C58 78 62 82 61 87L30 87C24 87 22 80 26 74Z"),
  light("M56 50L79 48C80 60 76 68 75 79C83 80 85 84 84 87L68 87C66 78 62 72 56 68Z"),
  ["o", 62, 30, 96, 57],
  line("M33 58C44 54 53 64 48 76"),
  line("M50 14C57 18 63 24 68 30"),
  ["do", 91.5, 41, 96.5, 46],
  eye(81, 40),
]

const SHELL = Array.from({ length: 20 }, (_, i): Point => {
  const turn = (Math.PI * i) / 19
  return [tenth(43 - 35 * Math.cos(turn)), tenth(63 - 39 * Math.sin(turn))]
})

const TORTOISE: HrShape[] = [
  light("M14 56L1 68L18 66Z"),
  light("M18 60L35 60L33 76C33 81 14 81 14 77Z"),
  light("M51 60L68 60L72 77C72 81 53 81 53 76Z"),
  light("M66 66L72 54C78 52 76 37 87 36C95 36 99 42 99 48C98 55 91 56 87 57C83 63 76 67 66 66Z"),
  ["p", SHELL],
  line("M11 61L75 61"),
  line("M23 60L30 47L43 52L56 47L63 60"),
  line("M30 47L31 36L43 31L55 36L56 47"),
  line("M43 52L43 60"),
  line("M90 51Q94 52 97 49", 1.6),
  eye(89, 43.5),
]

const WOLF: HrShape[] = [
  light("M24 47C10 47 3 60 3 77C12 74 17 66 23 58Z"),
  light("M28 58L40 60L36 73L39 83L43 87L33 87L28 73Z"),
  light("M52 58L61 58L58 83L62 87L52 87Z"),
  light("M18 52C22 42 36 44 50 42L70 42C74 54 69 64 60 66C50 66 42 62 34 62Z"),
  light("M18 51L35 56C33 66 27 70 23 74L23 83L27 87L16 87L15 71C19 66 17 58 18 51Z"),
  light("M61 56L71 54L70 83L75 87L64 87Z"),
  light("M47 45L53 37L50 35L58 29L57 26L66 22L82 38L77 47L79 49L73 55L74 59L62 62Z"),
  light("M61 27L60 8L72 20Z"),
  light("M64 24L69 20L72 6L79 19C83 21 85 24 87 25L97 26L96 32L84 36L94 38C91 43 82 43 76 42Z"),
  dark("M93 24.5L98.5 25L97.5 30.5L93.5 29Z"),
  eye(78, 27),
]

const FOX: HrShape[] = [
  light("M34 60C14 66 2 52 4 37C5 27 10 21 17 16C17 28 28 31 28 42C28 48 32 50 38 51Z"),
  dark("M4 37C5 27 10 21 17 16C17 24 21 27 24 32L18 31L15 37L10 33Z"),
  light("M38 62L47 64L42 73L46 80L50 83L41 83L36 73Z"),
  light("M57 62L65 62L61 80L64 83L56 83Z"),
  light("M28 56C32 46 48 49 60 46L66 36L80 48C78 60 72 68 62 68C52 68 44 66 34 66Z"),
  light("M28 55L42 60C40 68 34 70 30 73L28 80L32 83L22 83L24 70C28 66 27 60 28 55Z"),
  light("M65 62L73 59L75 80L80 83L70 83Z"),
  light("M63 38C59 30 59 22 61 15C68 19 72 25 74 31Z"),
  light("M72 31C73 24 76 18 81 14C84 21 84 28 83 36Z"),
  light("M58 45L63 35C68 28 80 28 85 37C88 42 93 43 99 44C97 50 86 54 76 54C68 54 63 50 58 45Z"),
  eye(80, 40),
]

const LAMB: HrShape[] = [
  light("M22 64L30 64L29 87L22 87Z"),
  light("M34 66L41 66L42 85L35 85Z"),
  light("M52 66L59 66L58 85L51 85Z"),
  light("M62 62L70 62L71 87L64 87Z"),
  ["o", 12, 36, 76, 70],
  light(
    "M13 45C7 35 20 28 27 34C30 24 44 25 46 32C52 25 62 28 63 34L76 48C83 54 78 65 70 65C69 75 57 77 52 71C47 79 35 78 33 71C26 77 15 72 16 65C6 65 4 56 8 53C0 53 2 42 13 45Z",
  ),
  ["o", 66, 25, 97, 50],
  light("M66 34C58 30 62 20 69 21C70 13 81 13 83 19C90 18 93 26 87 30Z"),
  dark("M74 31C66 30 58 37 57 45C66 46 73 40 74 31Z"),
  line("M72 47C77 52 84 52 88 51", 1.8),
  ["do", 92, 36, 97.5, 41],
  eye(83, 34),
]

const SHAPES = { ...[HARE, TORTOISE, WOLF, FOX, LAMB] }

export const made: Record<string, () => unknown> = { "hr_shapes.json": () => SHAPES }

export function tile(): string {
  storeShapes(SHAPES)
  return `${hrHubSvg()}`
}
