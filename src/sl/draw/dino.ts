import { type Dino, SL_TYPES } from "../kinds.ts"
import { SL_ART } from "../pictures.ts"
import { SL_SINK, type SlEntity } from "../run.ts"
import { type Deferred, disc, GOLD, oval, radial, slStar, TURN } from "./shapes.ts"
import { type Pen, slBlit, slSprite } from "./sprites.ts"

const { sin, cos, max, min, PI } = Math

/** A dinosaur with its foot point and its size in pixels. */
interface Figure extends SlEntity {
  pen: Pen
  cell: number
  fx: number
  fy: number
  sz: number
}

/** The middle of its feet is what it turns and shrinks about. */
function place({ pen, t, d, sz }: Figure, x: number, y: number, turn: number, scale = 1, opacity = 1): void {
  pen.save()
  pen.translate(x, y)
  pen.rotate(turn)
  pen.scale(scale, scale)
  pen.globalAlpha = opacity
  slBlit(pen, slSprite(`d_${t}`, SL_ART.dino[t], sz, sz, d < 0), -sz / 2, -0.95 * sz)
  pen.restore()
}

interface Rings {
  colour: string
  width: number
  count: number
  pace: number
  /** In sizes of the dinosaur: at first, and what is added while a ring fades. */
  rx: [number, number]
  ry: [number, number]
}

const RINGS: Record<string, Rings> = {
  swimming: {
    colour: "rgba(255,255,255,0.8)",
    width: 0.05,
    count: 2,
    pace: 0.6,
    rx: [0.3, 0.2],
    ry: [0.07, 0.05],
  },
  water: {
    colour: "rgba(255,255,255,0.85)",
    width: 0.06,
    count: 3,
    pace: 0.9,
    rx: [0.15, 0.4],
    ry: [0.05, 0.13],
  },
  sand: {
    colour: "rgba(150,110,40,0.8)",
    width: 0.07,
    count: 2,
    pace: 0.5,
    rx: [0.18, 0.32],
    ry: [0.06, 0.11],
  },
}

function rings({ pen, cell, fx, sz }: Figure, y: number, time: number, look: Rings): void {
  pen.strokeStyle = look.colour
  pen.lineWidth = max(1.5, look.width * cell)
  for (let j = 0; j < look.count; j++) {
    const q = (look.pace * time + j / look.count) % 1
    pen.globalAlpha = 1 - q
    oval(pen, fx, y, (look.rx[0] + look.rx[1] * q) * sz, (look.ry[0] + look.ry[1] * q) * sz)
    pen.stroke()
  }
  pen.globalAlpha = 1
}

function bubbles({ pen, cell, fx, fy, sz, tm }: Figure): void {
  pen.fillStyle = "rgba(255,255,255,0.9)"
  for (let j = 0; j < 4; j++) {
    const q = (0.7 * tm + 0.27 * j) % 1
    disc(pen, fx + sin(2.3 * j + 4 * q) * 0.25 * sz, fy - 0.6 * q * sz, (0.06 + 0.05 * (j % 2)) * cell)
  }
}

function sizzle({ pen, cell, fx, fy, sz, tm }: Figure): void {
  pen.fillStyle = radial(pen, fx, fy, 2, 0.5 * sz, "rgba(255,200,60,0.75)", "rgba(255,90,10,0)")
  oval(pen, fx, fy, 0.5 * sz, 0.2 * sz)
  pen.fill()
  pen.fillStyle = "rgba(70,60,60,0.55)"
  for (let j = 0; j < 3; j++) {
    const q = (0.5 * tm + j / 3) % 1
    pen.globalAlpha = 0.6 * (1 - q)
    disc(pen, fx + sin(3 * j + 3 * q) * 0.15 * sz, fy - 0.25 * sz - 0.7 * q * sz, (0.18 + 0.3 * q) * cell)
  }
  pen.globalAlpha = 1
}

function sinking(dino: Figure): void {
  const { pen, cell, fx, fy, sz, tm, hz } = dino
  const depth = min(1, tm / SL_SINK[hz]) * 0.98 * 0.9 * sz
  pen.save()
  pen.beginPath()
  pen.rect(fx - sz, fy - 1.6 * sz, 2 * sz, 1.6 * sz + 2)
  pen.clip()
  if (hz === "q") place(dino, fx + sin(14 * tm) * 0.03 * cell, fy + depth, sin(9 * tm) * 0.06)
  else place(dino, fx, fy + depth, 0)
  pen.restore()
  if (hz === "l") sizzle(dino)
  else rings(dino, fy, tm, hz === "w" ? RINGS.water : RINGS.sand)
  if (hz === "w") bubbles(dino)
}

function flying(dino: Figure, t: number): void {
  const { pen, cell, fx, fy, sz, i, d } = dino
  pen.fillStyle = "rgba(0,0,0,0.22)"
  oval(pen, fx, fy + 0.2 * cell, 0.32 * sz, 0.09 * sz)
  pen.fill()
  const beat = sin(5 * t + i)
  place(dino, fx, fy - 0.9 * cell + beat * 0.08 * cell, beat * 0.05 * d)
}

const DIZZY_TIME = 2.2

function dizzy({ pen, cell, fx, fy, sz, tm }: Figure): void {
  pen.globalAlpha = min(1, (DIZZY_TIME - tm) / 0.5)
  for (let j = 0; j < 3; j++) {
    const a = 5 * tm + (j * TURN) / 3
    slStar(pen, fx + cos(a) * 0.22 * sz, fy - 0.9 * sz + sin(a) * 0.05 * sz, max(4, 0.2 * cell), GOLD)
  }
  pen.globalAlpha = 1
}

export function slDrawDino(pen: Pen, item: SlEntity, cell: number, t: number, top: Deferred): void {
  const { kind, size, speed } = SL_TYPES[item.t as Dino]
  const dino = { ...item, pen, cell, fx: item.x * cell, fy: item.y * cell, sz: size * cell }
  const { st, tm, d, i, fx, fy } = dino
  if (st === "poof") return
  if (st === "up") top.push(() => place(dino, fx, fy, d * tm * 11, 0.9))
  else if (kind === "fly") top.push(() => flying(dino, t))
  else if (st === "sink") sinking(dino)
  else if (st === "fall") {
    const p = min(1, tm / SL_SINK.c)
    place(dino, fx, fy + p * p * 1.6 * cell, d * 6 * p, 1 - 0.85 * p, 1 - 0.5 * p)
  } else {
    const stride = st === "walk" ? sin(PI * (t * speed * 3.2 + 0.37 * i)) : 0
    const lift = kind === "swim" ? sin(2 * t + i) * 0.04 : Math.abs(stride) * 0.07
    if (kind === "swim") rings(dino, fy + 0.04 * cell, t, RINGS.swimming)
    place(dino, fx, fy - lift * cell, stride * 0.04 * d)
    if (st === "stop" && tm < DIZZY_TIME) top.push(() => dizzy(dino))
  }
}
