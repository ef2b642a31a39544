import { scPick, scRand, scRi, scShuffle } from "../chance.ts"
import { SC_SHAPES, scAngleSvg, scRectSvg, scTriSvg } from "../pictures.ts"
import { type Question, scChoices } from "../question.ts"
import { scL } from "../texts.ts"
import { scUnit } from "../units.ts"
import { chosen, type Generator, prompt, typed } from "./tools.ts"

const CORNERS =
  "Formen heter {0}. Hur många hörn har den?¦How many corners does the {0} have?¦Сколько углов у фигуры «{0}»?"
/** A star has five points but ten corners. */
const POINTS = "Hur många spetsar har stjärnan?¦How many points does the star have?¦Сколько лучей у звезды?"

const shapes: Generator = year => {
  const pool = SC_SHAPES.filter(({ g }) => g <= year)
  const shape = scPick(pool)
  const name = scL(shape.name)
  const svg = shape.svg()
  if (scRand() < 0.4)
    return typed(shape.c, `sc${shape.id}`, {
      text: prompt(shape.id === "star" ? POINTS : CORNERS, name),
      svg,
    })
  const others = pool
    .filter(other => other !== shape && !shape.also?.includes(other.id))
    .map(other => scL(other.name))
  return chosen(name, scChoices(name, scShuffle(others)), `sn${shape.id}`, {
    text: prompt("Vad heter formen?¦What is the shape called?¦Как называется фигура?"),
    svg,
  })
}

/** Name, corners, edges, faces. */
const SOLIDS: [string, number, number, number][] = [
  ["kub¦cube¦куб", 8, 12, 6],
  ["rätblock¦cuboid¦параллелепипед", 8, 12, 6],
  ["fyrsidig pyramid¦square pyramid¦четырёхугольная пирамида", 5, 8, 5],
  ["tresidigt prisma¦triangular prism¦треугольная призма", 6, 9, 5],
  ["tresidig pyramid¦triangular pyramid¦треугольная пирамида", 4, 6, 4],
]

const SOLID_PARTS = [
  "Figuren heter {0}. Hur många hörn har den?¦How many corners does a {0} have?¦Сколько вершин у фигуры «{0}»?",
  "Figuren heter {0}. Hur många kanter har den?¦How many edges does a {0} have?¦Сколько рёбер у фигуры «{0}»?",
  "Figuren heter {0}. Hur många ytor har den? Räkna botten också.¦How many faces does a {0} have, counting its base?¦" +
    "Сколько всего граней у фигуры «{0}», считая основание?",
]

const solids: Generator = () => {
  const solid = scPick(SOLIDS)
  const part = scRi(1, 3)
  return typed(solid[part] as number, `so${solid[0]}${part}`, {
    text: prompt(SOLID_PARTS[part - 1], scL(solid[0])),
  })
}

type Figure = (w: number, h: number, most: number) => Question

const perimeter: Figure = (w, h) =>
  typed(2 * (w + h), `pr${w}_${h}`, {
    text: prompt("Hur lång är omkretsen?¦What is the perimeter?¦Чему равен периметр?"),
    svg: scRectSvg(w, h, scUnit("cm")),
    unit: "cm",
  })

const area: Figure = (w, h) =>
  typed(w * h, `pa${w}_${h}`, {
    text: prompt("Hur stor är arean?¦What is the area?¦Чему равна площадь?"),
    svg: scRectSvg(w, h, scUnit("cm")),
    unit: "cm²",
  })

const triangle: Figure = (_w, _h, most) => {
  const base = 2 * scRi(2, Math.floor(most / 2))
  const height = scRi(2, most)
  return typed((base * height) / 2, `pt${base}_${height}`, {
    text: prompt(
      "Hur stor är triangelns area?¦What is the area of the triangle?¦Чему равна площадь треугольника?",
    ),
    svg: scTriSvg(base, height, scUnit("cm")),
    unit: "cm²",
  })
}

const sideOfSquare: Figure = () => {
  const side = scRi(2, 20)
  return typed(side, `ps${side}`, {
    text: prompt(
      "En kvadrat har omkretsen {0} cm. Hur lång är en sida?¦" +
        "A square has a perimeter of {0} cm. How long is one side?¦" +
        "Периметр квадрата — {0} см. Чему равна одна сторона?",
      4 * side,
    ),
    unit: "cm",
  })
}

const FIGURES: Record<number, Figure[]> = {
  4: [perimeter, area],
  5: [area, area, triangle, perimeter],
  6: [area, triangle, triangle, sideOfSquare],
}

const perim: Generator = year => {
  const most = [9, 15, 25, 40][year - 3]
  const w = scRi(2, most)
  const h = scRi(2, most)
  return (year === 3 ? perimeter : scPick(FIGURES[year]))(w, h, most)
}

const ANGLES = [
  "spetsig¦acute¦острый",
  "rät¦right¦прямой",
  "trubbig¦obtuse¦тупой",
  "rak¦straight¦развёрнутый",
]

function missingAngle(): Question {
  if (scRand() < 0.5) {
    const a = scRi(30, 80)
    const b = scRi(30, 80)
    return typed(180 - a - b, `at${a}_${b}`, {
      text: prompt(
        "Två av vinklarna i en triangel är {0}° och {1}°. Hur stor är den tredje?¦" +
          "Two angles of a triangle are {0}° and {1}°. How big is the third?¦" +
          "Два угла треугольника равны {0}° и {1}°. Чему равен третий?",
        a,
        b,
      ),
      unit: "°",
    })
  }
  const a = scRi(10, 80)
  return typed(90 - a, `ar${a}`, {
    text: prompt(
      "Två vinklar är tillsammans en rät vinkel. Den ena är {0}°. Hur stor är den andra?¦" +
        "Two angles together make a right angle. One of them is {0}°. How big is the other?¦" +
        "Два угла вместе составляют прямой угол. Один из них равен {0}°. Чему равен другой?",
      a,
    ),
    unit: "°",
  })
}

const angles: Generator = year => {
  if (year === 6 && scRand() < 0.5) return missingAngle()
  const [a, b, c, d] = [scRi(20, 80), scRi(100, 170), scRi(15, 85), scRi(95, 175)]
  const deg = scPick([a, 90, b, 180, c, d])
  const kinds = ANGLES.map(scL)
  const answer = kinds[deg < 90 ? 0 : deg === 90 ? 1 : deg < 180 ? 2 : 3]
  return chosen(answer, scShuffle(kinds), `ac${deg}`, {
    text: prompt("Vilken sorts vinkel är det?¦What kind of angle is it?¦Какой это угол?"),
    svg: scAngleSvg(deg),
  })
}

export const GEOMETRY: Record<string, Generator> = { shapes, solids, perim, angles }
