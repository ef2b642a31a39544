import { type Markup, svg } from "../kit/markup.ts"
import { clamp, tenth } from "../kit/numbers.ts"
import { INK, TOKEN_ART, wormHead, wuRr } from "./art.ts"
import { WU_FILL, WU_HEAD_CM, WU_KEYS, WU_RIM, WU_STEP, WU_TOKENS, WU_WORMS, type WuToken } from "./pieces.ts"
import type { WuGame } from "./rules.ts"
import { wut, wuWormName } from "./texts.ts"

const YELLOW = "#ffd45e"
const DARK_GREEN = "#2f5d2a"
const RULER = 20
const MOUTH = 64
/** Pixels to the centimetre below which the landmarks' names take two lines. */
const NARROW = 9.2

export interface WuMarks {
  /** Every lane is marked as something to tap. */
  pick?: boolean
  /** The centimetres of a lane's newest part that are still outside. */
  anim?: { lane: number; left: number } | null
}

/** The garden's measures. A large board is a small one enlarged, so that its lettering grows with it. */
function gardenOf(game: WuGame, width: number, height: number) {
  const zoom = Math.min(Math.max(1, Math.min(width / 440, height / 400)), height / (96 + 46 * game.n))
  const [w, h] = [width / zoom, height / zoom]
  const scale = (w - MOUTH - 10) / (WU_HEAD_CM + game.goalCm())
  const top = Math.round(clamp(h * 0.17, scale < NARROW ? 80 : 64, 80))
  const lane = (h - top - RULER) / game.n
  const tunnel = clamp(Math.min(lane * 0.5, scale * 5.4), 24, 38)
  /** Where the nose of a worm that has dug that far is. */
  const at = (cm: number) => tenth(MOUTH + (WU_HEAD_CM + cm) * scale)
  const type = tenth(clamp(14 / zoom, 11, 14))
  return { w, h, type, scale, top, lane, tunnel, at }
}

type Garden = ReturnType<typeof gardenOf>

const words = (x: number, y: number, text: string | number, size: number, fill: string) =>
  svg`<text x="${tenth(x)}" y="${tenth(y)}" font-size="${size}" fill="${fill}">${text}</text>`

const centimetres = (cm: number) => `${cm} ${wut("cm")}`

/** The landmarks' names. Each stands over its place, unless the one to its right needs the room. */
function signs(game: WuGame, { w, scale, type, at }: Garden): Markup[] {
  const places = { compost: game.tunnel_cm, straw_patch: game.straw_cm, flower_bed: game.daisy_cm }
  let free = (game.variant ? at(game.goalCm()) : w) - 7
  return Object.entries(places).flatMap(([key, cm]) => {
    const lines = [...(scale < NARROW ? wut(key).split(" ") : [wut(key)]), centimetres(cm)]
    const half = 0.29 * type * Math.max(...lines.map(line => line.length))
    const x = Math.min(at(cm), free - half)
    free = x - half - 8
    return lines.map((line, i) => words(x, 2 + type * (i + 1), line, type, INK))
  })
}

function surface(game: WuGame, garden: Garden): Markup {
  const { w, top, at } = garden
  const bed = (token: WuToken) => {
    const x = at(game[`${token}_cm`])
    return svg`<path d="M${x} ${top}v-20m-16 4q2 10 16 16q14-6 16-16" fill="none" stroke="#3f8f2e" stroke-width="2"/>${[
      -16, 0, 16,
    ].map(dx => TOKEN_ART[token](x + dx, top - (dx ? 18 : 24), 8))}`
  }
  return svg`${wuRr(0, 0, w, top, 0, "#cfeaff")}<circle cx="30" cy="27" r="14" fill="${YELLOW}" stroke="#fff0c2" stroke-width="5"/>
    ${wuRr(0, top - 14, w, 14, 0, "#7ccb5b")}${WU_TOKENS.map(bed)}
    <g transform="translate(${at(game.tunnel_cm)} ${top})"><path d="M-28 0C-24-22-12-31 0-31S24-22 28 0Z" fill="#6b4428"/>
    <path d="M-16-10l5-3M-4-21l5 1M6-9l5 2" stroke="#f2b01e" stroke-width="3.5" stroke-linecap="round"/>
    <path d="M-6-7l3-3M9-18l3 2" stroke="#7ccb5b" stroke-width="3.5" stroke-linecap="round"/></g>
    ${game.variant && svg`<path d="M${at(game.goalCm())} 0V${top}" stroke="#a5dd8a" stroke-width="3"/>`}
    ${signs(game, garden)}`
}

function wormSvg(
  game: WuGame,
  { w, scale, tunnel, at }: Garden,
  worm: number,
  mid: number,
  outside: number,
): Markup {
  const [, , fill, rim] = WU_WORMS[worm]
  const height = 0.78 * tunnel
  // a winner's last part may take its face beyond the picture
  const nose = Math.min(at(game.dug[worm] - outside), w - 1)
  let x = nose - WU_HEAD_CM * scale
  const parts = game.parts[worm].map(kind => {
    const cm = game.partCm(kind)
    const length = cm * scale
    x -= length
    const body = (inner: string, outer: string) =>
      wuRr(x + 0.7, mid - height / 2, length - 1.4, height, 0.35 * height, inner, outer, 1)
    if (kind === WU_STEP) return body(rim, fill)
    if (WU_KEYS.includes(kind))
      return [body(WU_FILL[kind], WU_RIM[kind]), length >= 15 && words(x + length / 2, mid + 5, cm, 14, INK)]
    return [body(fill, rim), TOKEN_ART[kind as WuToken](x + length / 2, mid, 0.42 * Math.min(height, length))]
  })
  return svg`${wormHead(worm, nose, mid, 0.92 * tunnel)}${parts}`
}

/** A slot begins where the nose gets to; above it lie the tokens that were laid on this worm. */
function slotSvg(game: WuGame, garden: Garden, token: WuToken, worm: number, mid: number): Markup {
  const { lane, tunnel, at } = garden
  const x = at(game[`${token}_cm`])
  const r = clamp(lane * 0.12, 7, 10)
  const y = mid - tunnel / 2 - r - 3
  const seats = [...game.dug.keys()].filter(seat => game[`${token}_bet`][seat] === worm)
  const discs = seats.map((seat, i) => {
    const [, , fill, rim] = WU_WORMS[seat]
    const result = game[`${token}_result`][seat]
    const ring = result === "won" ? "#58e03a" : result === "lost" ? "#c4150b" : rim
    return svg`<circle cx="${tenth(x + 13 + r + 14 * i)}" cy="${tenth(y)}" r="5.5" fill="${fill}" stroke="${ring}" stroke-width="2.2"/>`
  })
  return svg`${wuRr(x, mid - tunnel / 2 - 2, 10, tunnel + 4, 4, "#1f120b", "#fff0c2", 1.2)}${TOKEN_ART[token](x + 5, y, r)}${discs}`
}

function laneSvg(game: WuGame, garden: Garden, worm: number, { pick, anim }: WuMarks): Markup {
  const { w, lane, tunnel, at } = garden
  const top = garden.top + worm * lane
  const mid = top + lane / 2 + 9
  const onTurn = game.turn === worm && !game.finished
  const head = Math.min(lane * 0.46, 30)
  const plate = top + lane / 2
  return svg`<g data-lane="${worm}"${pick && svg` role="button" tabindex="0" aria-label="${wuWormName(worm)}"`}>${wuRr(0, top, w, lane + 0.5, 0, worm % 2 ? "#86583a" : "#966644")}
    ${pick && svg`<g class="wupick" stroke-dasharray="6 4">${wuRr(53, top + 4, w - 58, lane - 8, 9, "#ffd45e30", YELLOW, 2)}</g>`}
    ${wuRr(MOUTH - 30, mid - tunnel / 2, at(game.goalCm()) - MOUTH + 30, tunnel, tunnel / 2, "#452a1a")}
    ${WU_TOKENS.map(token => slotSvg(game, garden, token, worm, mid))}
    ${wormSvg(game, garden, worm, mid, anim?.lane === worm ? anim.left : 0)}
    ${wuRr(0, top, 48, lane + 0.5, 0, onTurn ? "#478a39" : DARK_GREEN)}${wormHead(worm, 25 + 0.575 * head, plate - 8, head)}
    ${words(24, plate + head / 2 + 7, centimetres(game.dug[worm]), 14, YELLOW)}
    ${onTurn && wuRr(1.5, top + 1.5, w - 3, lane - 3, 6, "none", YELLOW, 2.5)}</g>`
}

function ruler(goal: number, { w, h, scale, type, at }: Garden): Markup {
  const all = Array.from({ length: goal + 1 }, (_, cm) => cm)
  const fifths = all.filter(cm => cm % 5 === 0)
  const ticks = (marks: number[], length: number, colour: string) =>
    svg`<path d="${marks.map(cm => `M${at(cm)} ${tenth(h - RULER + 1)}v${length}`).join("")}" stroke="${colour}"/>`
  return svg`${wuRr(0, h - RULER, w, RULER, 0, DARK_GREEN)}${ticks(all, 3, "#9cc78f")}${ticks(fifths, 5, "#fff")}${
    scale > 4.5 && fifths.map(cm => words(at(cm), h - 3, cm, type, "#e1f5d9"))
  }`
}

/** The garden, with one scale for parts, heads, slots and ruler. */
export function wuBoardSvg(game: WuGame, width: number, height: number, marks: WuMarks = {}): Markup {
  const garden = gardenOf(game, width, height)
  return svg`<svg viewBox="0 0 ${tenth(garden.w)} ${tenth(garden.h)}" width="${width}" height="${height}" text-anchor="middle"
    font-weight="900">${surface(game, garden)}${game.dug.map((_, worm) => laneSvg(game, garden, worm, marks))}${ruler(game.goalCm(), garden)}</svg>`
}
