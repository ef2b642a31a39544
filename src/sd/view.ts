import { filledWith } from "../kit/colour.ts"
import { draw, html } from "../kit/markup.ts"
import { $, light } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { isWideScreen } from "../shell/device.ts"
import { S } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { SD_COLORS } from "./art.ts"
import { SD_BOX, sdColoursOf, sdConflicts, sdUnits } from "./rules.ts"
import type { SdGame } from "./saved.ts"
import { SD, sdElapsed } from "./state.ts"
import { sdColorName, sdFmtTime, sdt } from "./texts.ts"

export { brightness as sdLum } from "../kit/colour.ts"

const paint = (colour: number) => filledWith(SD_COLORS[colour - 1][0])

/** The grid's gaps are the thin lines; a narrow track between two gaps makes a thick one. */
export function sdBuildBoard(): void {
  const n = SD.g!.size
  const [high, wide] = SD_BOX[n]
  const tracks = (box: number) =>
    Array(n / box)
      .fill(`repeat(${box},minmax(0,1fr))`)
      .join(" 2px ")
  const track = (line: number, box: number) => line + Math.floor(line / box) + 1
  const board = $("sdBoard")
  board.style.gridTemplate = `${tracks(high)} / ${tracks(wide)}`
  board.style.setProperty("--dots", n === 4 ? "2" : "3")
  $("sdPalette").dataset.size = String(n)
  const place = (i: number) => `${track(Math.floor(i / n), high)}/${track(i % n, wide)}`
  const boxes = sdUnits(n)
    .units.slice(2 * n)
    .map(([first]) => html`<i style="grid-area:${place(first)}/span ${high}/span ${wide}"></i>`)
  const squares = SD.g!.grid.map(
    (_, i) => html`<button type="button" class="sdc" data-i="${i}" style="grid-area:${place(i)}"></button>`,
  )
  draw(board, [...boxes, ...squares])
}

export function sdLayout(): void {
  if (!SD.g) return
  $("sdgame").classList.toggle("sdside", isWideScreen())
  const { clientWidth, clientHeight } = $("sdWrap")
  const side = Math.max(120, Math.min(clientWidth, clientHeight) - 8)
  const fontSize = `${Math.floor((side / SD.g.size) * 0.46)}px`
  Object.assign($("sdBoard").style, { width: `${side}px`, height: `${side}px`, fontSize })
}

export function sdTopText(): void {
  if (!SD.g) return
  const { level, size, diff, mistakes, hints } = SD.g
  writeText($("sdTurn"), `${sdt("sd_level")} ${level} · ${size}×${size} · ${sdt(`diff_${diff}`)}`)
  const figures = [
    `⏱ ${sdFmtTime(sdElapsed())}`,
    `${sdt("sd_mistakes")}: ${mistakes}`,
    `${sdt("sd_hints")}: ${hints}`,
  ]
  writeText($("sdStatus"), figures.join("   ·   "))
}

/** The squares that show as mistakes. */
export function sdBadSet(): Set<number> {
  const { grid, puzzle, solution, size } = SD.g!
  if (S.sd.check === "off") return new Set()
  const squares =
    S.sd.check === "dupes"
      ? [...sdConflicts(grid, size)]
      : [...grid.keys()].filter(i => grid[i] && grid[i] !== solution[i])
  return new Set(squares.filter(i => !puzzle[i]))
}

function squareName({ size, grid, puzzle, notes }: SdGame, i: number, bad: boolean): string {
  const noted = sdColoursOf(notes[i]).map(colour => sdColorName(colour - 1))
  return [
    sdt("sd_square", { r: Math.floor(i / size) + 1, c: (i % size) + 1 }),
    grid[i] ? sdColorName(grid[i] - 1) : sdt("sd_empty"),
    puzzle[i] && sdt("sd_given"),
    bad && sdt("sd_wrong"),
    noted.length && `${sdt("sd_notes")}: ${noted.join(", ")}`,
  ]
    .filter(Boolean)
    .join(", ")
}

function notesHtml(notes: number, size: number) {
  const across = size === 4 ? 2 : 3
  return html`<span class="sdnotes">${sdColoursOf(notes).map(
    colour =>
      html`<i style="${paint(colour)};grid-area:${Math.ceil(colour / across)}/${((colour - 1) % across) + 1}"></i>`,
  )}</span>`
}

export function sdPaint(): void {
  const g = SD.g!
  const { marks } = S.sd
  const bad = sdBadSet()
  const peers = SD.sel < 0 ? [] : sdUnits(g.size).peers[SD.sel]
  const lit = SD.sel < 0 ? SD.brush : g.grid[SD.sel]
  for (const [i, square] of $("sdBoard").querySelectorAll("button").entries()) {
    const colour = g.grid[i]
    const looks = {
      given: g.puzzle[i],
      marks,
      peer: peers.includes(i),
      same: colour && colour === lit,
      bad: bad.has(i),
    }
    for (const [look, on] of Object.entries(looks)) square.classList.toggle(look, !!on)
    light(square, i === SD.sel)
    // the name tells all that a square holds
    const name = squareName(g, i, bad.has(i))
    if (square.getAttribute("aria-label") === name) continue
    square.setAttribute("aria-label", name)
    draw(
      square,
      colour ? html`<b style="${paint(colour)}">${marks && colour}</b>` : notesHtml(g.notes[i], g.size),
    )
  }
}

export function sdDrawPalette(): void {
  const { size, grid } = SD.g!
  const buttons = SD_COLORS.slice(0, size).map((_, i) => {
    const colour = i + 1
    const missing = Math.max(0, size - grid.filter(one => one === colour).length)
    const name = [S.sd.marks && colour, missing, sdColorName(i)].filter(part => part !== false).join(" ")
    return html`<button type="button" class="sdcolour${colour === SD.brush && " brush"}${!missing && " done"}" data-colour="${colour}"
      style="${paint(colour)}" aria-label="${name}"${SD.over && " disabled"}>${S.sd.marks && html`<b>${colour}</b>`} <small>${missing}</small></button>`
  })
  redraw($("sdPalette"), buttons)
}
