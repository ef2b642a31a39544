import { clamp } from "../../kit/numbers.ts"
import { SL_THINGS } from "../kinds.ts"
import { SL_ROCKET_SMOKE, type SlEntity, slRocketY } from "../run.ts"
import { disc, GOLD, oval, polygon, radial } from "./shapes.ts"
import type { Pen } from "./sprites.ts"

const SMOKE = "#f1f3f8"

const TONGUES = [
  [1.0, "#ff8a1f"],
  [0.65, GOLD],
  [0.35, "#fffbe0"],
] as const

const burning = ({ tm, go }: SlEntity) => tm - (go - SL_ROCKET_SMOKE)

/** From 0 when the engine lights to 1 at lift-off. */
export const thrust = (rocket: SlEntity): number => clamp(burning(rocket) / SL_ROCKET_SMOKE, 0, 1)

function groundCloud(pen: Pen, rocket: SlEntity, c: number): void {
  const age = burning(rocket)
  if (age <= 0 || age >= 4.2) return
  const grow = Math.min(1, age / 1.6)
  const swell = 0.4 + 0.6 * grow
  pen.globalAlpha = 0.92 * Math.min(1, (4.2 - age) / 1.4)
  pen.fillStyle = SMOKE
  pen.strokeStyle = "#b9bfd0"
  pen.lineWidth = Math.max(1.2, 0.05 * c)
  for (let i = 0; i < 10; i++) {
    const r = c * (0.24 + 0.09 * (i % 3)) * swell
    const across = (i % 2 ? -1 : 1) * (0.12 + 0.2 * Math.floor(i / 2)) * (0.3 + 0.7 * grow)
    const up = (0.05 + 0.09 * ((7 * i) % 4)) * swell + 0.07 * Math.min(age, 2.0) * (1 + (i % 3))
    oval(pen, (rocket.x + across) * c, (rocket.y0 - up) * c, r, 0.8 * r)
    pen.fill()
    pen.stroke()
  }
}

function trail(pen: Pen, { x, y0, tm, go, i }: SlEntity, c: number): void {
  pen.fillStyle = SMOKE
  for (let j = 0; j < 7; j++) {
    const then = tm - go - 0.09 * (j + 1)
    if (then <= 0) return
    pen.globalAlpha = 0.85 * (1 - j / 7)
    const y = slRocketY(y0, go + then, go) + 0.1
    disc(pen, (x + Math.sin(2.1 * j + i) * 0.08) * c, y * c, (0.2 + 0.07 * j) * c)
  }
}

function flame(pen: Pen, rocket: SlEntity, c: number): void {
  const { tm, go, i } = rocket
  const lifting = rocket.st === "lift"
  const power = lifting ? 1 : thrust(rocket)
  if (!power) return
  const [x, y] = [rocket.x * c, (rocket.y - 0.02 * SL_THINGS.rocket.hh) * c]
  const flicker = 1 + 0.12 * Math.sin(55 * tm + 1.7 * i)
  const length = c * (0.35 + 0.9 * power + (lifting ? Math.min(1.6, 1.2 * (tm - go)) : 0)) * flicker
  const width = 0.3 * c * (0.6 + 0.4 * power)
  const heart = y + 0.25 * length
  pen.fillStyle = radial(pen, x, heart, 0, 0.9 * c, `rgba(255,240,170,${0.55 * power})`, "rgba(255,120,30,0)")
  pen.fillRect(x - c, heart - c, 2 * c, 2 * c)
  for (const [scale, colour] of TONGUES) {
    const [w, tip, waist] = [width * scale, y + length * scale, y + 0.45 * length * scale]
    polygon(pen, colour, [x - w, y], [x - 0.7 * w, waist], [x, tip], [x + 0.7 * w, waist], [x + w, y])
  }
}

export function slRocketFx(pen: Pen, rocket: SlEntity, cell: number): void {
  groundCloud(pen, rocket, cell)
  if (rocket.st === "lift") trail(pen, rocket, cell)
  pen.globalAlpha = 1
  flame(pen, rocket, cell)
}
