import { SL_FW_BURST, SL_FW_SHOOT, type SlEntity } from "../run.ts"
import { disc, GOLD, radial, slStar, TURN } from "./shapes.ts"
import type { Pen } from "./sprites.ts"

/** Light and strong. */
export const SL_FW_COLORS = [
  ["#fff3b0", "#ffb300"],
  ["#ffd6d6", "#ff3b3b"],
  ["#d6ebff", "#3b8bff"],
  ["#d9ffd6", "#2fc45f"],
  ["#ffd9f3", "#ff4fb8"],
  ["#eadcff", "#9b5cff"],
]

/** Each spark as the way it flies, across and down. */
const sparks = (count: number, spark: (j: number) => [angle: number, speed: number]) =>
  Array.from({ length: count }, (_, j) => {
    const [angle, speed] = spark(j)
    return [Math.cos(angle) * speed, Math.sin(angle) * speed]
  })

/** A ring, a double ring and a weeping willow. */
const STYLES = [
  { fall: 0.9, fadeFrom: 0.55, sparks: sparks(24, j => [(TURN * j) / 24, 1]) },
  {
    fall: 0.9,
    fadeFrom: 0.55,
    sparks: [...sparks(20, j => [(TURN * j) / 20, 1]), ...sparks(10, j => [(TURN * (j + 0.5)) / 10, 0.55])],
  },
  {
    fall: 2.3,
    fadeFrom: 0.7,
    sparks: sparks(26, j => [(TURN * j) / 26 + 0.1 * Math.sin(7 * j), 0.75 + 0.25 * (((5 * j) % 4) / 3)]),
  },
]

const coloursOf = ({ k, rd }: SlEntity) => SL_FW_COLORS[(2 * k + rd) % 6]

function shell(pen: Pen, launcher: SlEntity, c: number): void {
  const { x, bx, by, tm } = launcher
  const y = launcher.y - 0.95
  const eased = 1 - (1 - tm / SL_FW_SHOOT) ** 2
  pen.fillStyle = coloursOf(launcher)[0]
  for (let m = 0; m < 6; m++) {
    const way = Math.max(0, eased - 0.05 * m)
    pen.globalAlpha = 1 - m / 6
    disc(pen, (x + (bx - x) * way) * c, (y + (by - y) * way) * c, c * (0.075 - 0.009 * m))
  }
}

function burst(pen: Pen, launcher: SlEntity, c: number): void {
  const { k, rd, tm } = launcher
  const [light, strong] = coloursOf(launcher)
  const [cx, cy, p] = [launcher.bx * c, launcher.by * c, tm / SL_FW_BURST]
  const { fall, fadeFrom, sparks } = STYLES[(k + rd) % 3]
  const radius = c * (1.9 + 0.35 * ((k + 2 * rd) % 3))
  if (p < 0.14) {
    pen.fillStyle = radial(
      pen,
      cx,
      cy,
      0,
      1.3 * c,
      `rgba(255,255,255,${0.8 * (1 - p / 0.14)})`,
      `${strong}00`,
    )
    pen.fillRect(cx - 1.4 * c, cy - 1.4 * c, 2.8 * c, 2.8 * c)
  }
  const fade = Math.min(1, (1 - p) / (1 - fadeFrom))
  if (fade <= 0) return
  // the m-th dot of all sparks in one go, since they share colour and opacity
  const dots = (m: number, colour: string, scale = 1) => {
    const pm = Math.max(0, p - 0.035 * m)
    const reach = radius * (1 - (1 - pm) ** 2.2)
    const r = c * 0.075 * (1 - 0.5 * pm) * (1 - 0.18 * m) * scale
    pen.globalAlpha = fade * (1 - 0.28 * m)
    pen.fillStyle = colour
    for (const [dx, dy] of sparks) disc(pen, cx + dx * reach, cy + dy * reach + fall * c * pm * pm, r)
  }
  for (const m of [3, 2, 1, 0]) dots(m, strong)
  dots(0, light, 0.5)
}

export function slFwFx(pen: Pen, launcher: SlEntity, c: number): void {
  const { st, tm, go, x, y } = launcher
  if (st === "ready" && tm > go - 0.5)
    slStar(pen, (x + 0.08) * c, (y - 0.9) * c, c * (0.1 + 0.05 * Math.sin(40 * tm)), GOLD)
  else if (st === "shoot") shell(pen, launcher, c)
  else if (st === "burst") burst(pen, launcher, c)
  pen.globalAlpha = 1
}

function night({ t, st, tm }: SlEntity): number {
  if (t !== "fireworks" || st === "idle") return 0
  return st === "ready" ? Math.min(1, tm / 0.5) : st === "stop" ? 1 - tm / 0.8 : 1
}

/** How dark the world is, from 0 to 1. */
export const slNightLevel = (items: readonly SlEntity[]): number => Math.max(0, ...items.map(night))
