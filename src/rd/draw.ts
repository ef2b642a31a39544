import coral from "drawing:coral"
import shell from "drawing:spiral-shell"
import { type Markup, ownMarkup, svg } from "../kit/markup.ts"
import { t } from "../shell/texts.ts"
import { RD_COLOURS, RD_GOLD, rdFishSvg } from "./fish.ts"
import { type Box, type RdLayout, rdLayout, rdSlots } from "./layout.ts"
import { largestFirst, RD_WAVE, type RdGame, type RdGuppy } from "./rules.ts"
import { rdLabel } from "./texts.ts"

export const RD_SIZE_SCALE: Record<number, number> = { 1: 0.62, 2: 0.76, 3: 0.88, 4: 1 }

const NIGHT = "#123f63"
const BLUES = ["#4aa3e0", "#2d7cb5", "#35b3cf", "#3d6fc9", "#1f6496"]

export interface RdMarks {
  /** Where a hopping guppy is drawn. */
  view?: ReadonlyMap<number, number> | null
  movable?: ReadonlySet<number> | null
}

const inset = ({ x, y, w, h }: Box, side: number, top = side, bottom = side): Box => ({
  x: x + side,
  y: y + top,
  w: Math.max(0, w - 2 * side),
  h: Math.max(0, h - top - bottom),
})

const panel = ({ x, y, w, h }: Box, corner: number, fill: string, rim: string, width: number, dashes = "") =>
  svg`<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${corner}" fill="${fill}" stroke="${rim}"
    stroke-width="${width}" stroke-dasharray="${dashes || "none"}"/>`

const words = ({ x, y }: Box, text: string | number, size: number, fill: string) =>
  svg`<text x="${x + 11}" y="${y + 4 + size}" font-size="${size}" font-weight="900" fill="${fill}">${text}</text>`

const ornament = (drawing: string, x: number, y: number, size: number) =>
  svg`<svg x="${x}" y="${y}" width="${size}" height="${size}">${ownMarkup(drawing)}</svg>`

export const rdArrowUp = (x: number, y: number, r: number): Markup =>
  svg`<path transform="translate(${x} ${y}) scale(${r})" d="M0-1L1.05.1H.42V1H-.42V.1H-1.05Z" fill="${RD_GOLD}"
    stroke="${NIGHT}" stroke-width="2" stroke-linejoin="round" vector-effect="non-scaling-stroke"/>`

/** The line on which the crest lies, as its start and its way. */
function crestLine(game: RdGame, { beach, spaces, cell }: RdLayout): number[] {
  const space = spaces[game.wavePos - 1]
  if (!space) return [beach.x, beach.y + beach.h, beach.w, 0]
  if (spaces[game.wavePos - 2]?.row !== space.row) return [space.x, space.y + cell, cell, 0]
  return [space.dir > 0 ? space.x : space.x + cell, space.y, 0, cell]
}

export function rdWaveSvg(game: RdGame, layout: RdLayout): Markup {
  const [x, y, dx, dy] = crestLine(game, layout)
  const length = Math.hypot(dx, dy) || 1
  const n = Math.max(3, Math.round(length / 22))
  let path = `M${x} ${y}`
  for (let i = 0; i < n; i++) {
    const off = (i % 2 ? -9 : 9) / length
    path += `q${dx / n / 2 - dy * off} ${dy / n / 2 + dx * off} ${dx / n} ${dy / n}`
  }
  return svg`<g class="rdcrest" fill="none" stroke-linecap="round" pointer-events="none">
    <path d="${path}" stroke="#fff" stroke-width="7" opacity=".92"/><path d="${path}" stroke="#8fdcff" stroke-width="3"/></g>`
}

/** Where the guppies of that place swim or lie. */
function areaOf({ spaces, beach, pool }: RdLayout, pos: number): Box {
  const space = spaces[pos - 1]
  if (space) return inset(space, 5, 24, 6)
  return pos ? inset(beach, 6, 20, 4) : inset(pool, 6, 22, 4)
}

/** On a crowded space guppies overlap rather than shrink all others. */
const CROWDED = 1.4

/** A large guppy's length, the same in all water: who gobbles whom must show across the board. */
function waterLength(game: RdGame, layout: RdLayout, free: RdGuppy[]): number {
  const swimming = free.map(({ pos }) => pos).filter(pos => pos < game.finish)
  const lengths = swimming.map(pos => {
    const { w, h } = areaOf(layout, pos)
    return (pos ? CROWDED : 1) * rdSlots(swimming.filter(other => other === pos).length, w, h).length
  })
  return Math.min(0.56 * layout.cell, ...lengths)
}

function school(
  game: RdGame,
  layout: RdLayout,
  pos: number,
  guppies: RdGuppy[],
  marks: RdMarks,
  most: number,
): Markup[] {
  const space = layout.spaces[pos - 1]
  const area = areaOf(layout, pos)
  const { points, length } = rdSlots(guppies.length, area.w, area.h)
  const large = pos === game.finish ? Math.min(length, most) : most
  const facing = space?.dir ?? 1
  return (space ? largestFirst(guppies) : guppies).map((g, i) => {
    const size = large * RD_SIZE_SCALE[g.size]
    const x = area.x + area.w / 2 + points[i][0] + 0.25 * size * facing
    const y = area.y + area.h / 2 + points[i][1]
    const cargo = g.cargo.map(gid => RD_COLOURS[game.guppy(gid).owner])
    const choice = marks.movable?.has(g.gid) ? { gid: g.gid, name: rdLabel(g) } : null
    return rdFishSvg(x, y, Math.max(8, size), g.owner, facing, cargo, choice)
  })
}

/** The whole board. A large one is a small one enlarged, so that its lines grow with it. */
export function rdSvg(game: RdGame, across: number, down: number, marks: RdMarks = {}): Markup {
  const zoom = Math.max(1, Math.min(across, down) / 420)
  const [width, height] = [across / zoom, down / zoom]
  const layout = rdLayout(width, height, game.track)
  const { cell, beach, pool, spaces } = layout
  const next = game.cfg.waves ? game.waveNext() : 0
  const free = game.all().filter(g => g.capturedBy === null)
  const large = waterLength(game, layout, free)
  const drawnAt = (g: RdGuppy) => marks.view?.get(g.gid) ?? g.pos
  const turns = spaces.filter((space, i) => spaces[i + 1]?.row !== space.row)
  const reef = Math.min(pool.x - 4, cell)
  const arrow = 0.16 * cell
  return svg`<svg viewBox="0 0 ${width} ${height}" width="${across}" height="${down}">
    <rect width="${width}" height="${height}" rx="22" fill="#2a86bf"/>
    ${reef > 24 && [3, width - reef - 3].map(x => ornament(coral, x, height - reef - 8, reef))}
    ${panel(inset(beach, 2), 16, "#ffe9b3", "#e8c47c", 3)}${words(beach, t("rd_zone_beach"), 14, "#9a6420")}
    ${ornament(shell, beach.x + beach.w - 28, beach.y + 4, 18)}
    ${panel(inset(pool, 2), 16, "#17547f", "#6dbbe8", 3)}
    ${words({ ...pool, x: pool.x + 0.6 * cell }, t("rd_zone_start"), 14, "#cdeaff")}
    ${spaces.map((space, i) => [
      i + 1 === next
        ? panel(inset(space, 3), 12, "#1f6ba1", RD_GOLD, 3, "6 5")
        : panel(inset(space, 3), 12, "#1f6ba1", "#8fd0f5", 2),
      words(space, i + 1, Math.max(14, 0.18 * cell), "#e6f5ff"),
    ])}
    ${rdArrowUp(spaces[0].x + cell / 2, pool.y, arrow)}${turns.map(({ x, y }) => rdArrowUp(x + cell / 2, y, arrow))}
    ${[...new Set(free.map(drawnAt))].map(pos =>
      school(
        game,
        layout,
        pos,
        free.filter(g => drawnAt(g) === pos),
        marks,
        large,
      ),
    )}
    ${game.cfg.waves > 0 && rdWaveSvg(game, layout)}</svg>`
}

export const wheelTurn = (degrees: number, size: number): string =>
  `rotate(${degrees} ${size / 2} ${size / 2 + 6})`

export function rdSpinnerSvg(game: RdGame, size: number, rot = 0): Markup {
  const [cx, cy, r] = [size / 2, size / 2 + 6, size / 2 - 4]
  const sectors = game.sectors()
  const half = Math.PI / sectors.length
  const [dx, rim] = [r * Math.sin(half), cy - r * Math.cos(half)]
  const middle = cy - 0.62 * r
  const wedges = sectors.map((face, i) => {
    const wave = face === RD_WAVE
    return svg`<g data-face="${face}" transform="${wheelTurn(((i + 0.5) * 360) / sectors.length, size)}">
      <path d="M${cx} ${cy}L${cx - dx} ${rim}A${r} ${r} 0 0 1 ${cx + dx} ${rim}Z" fill="${wave ? "#fff" : BLUES[i % 5]}"
        stroke="${NIGHT}" stroke-width="2" stroke-linejoin="round"/>${
          wave
            ? [-9, 0, 9].map(
                dy => svg`<path d="M${cx - 15} ${middle + dy}q5-8 10 0t10 0t10 0" fill="none" stroke="#2a86bf"
                  stroke-width="3.2" stroke-linecap="round"/>`,
              )
            : svg`<text x="${cx}" y="${middle + 8}" text-anchor="middle" font-size="24" font-weight="900" fill="#fff">${face}</text>`
        }</g> `
  })
  return svg`<svg viewBox="0 0 ${size} ${size + 8}" aria-hidden="true">
    <circle cx="${cx}" cy="${cy + 2}" r="${r + 3}" fill="${NIGHT}"/>
    <g class="wheel" transform="${wheelTurn(rot, size)}">${wedges}<circle cx="${cx}" cy="${cy}" r="9" fill="${NIGHT}"/></g>
    <path d="M${cx - 9} 1h18l-9 16z" fill="${RD_GOLD}" stroke="${NIGHT}" stroke-width="2" stroke-linejoin="round"/></svg>`
}
