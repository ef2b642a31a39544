import { draw } from "../kit/markup.ts"
import { between, eachOf, isText, listOf } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { isName } from "../table/seats.ts"
import { C4_P1, C4_P2, type C4Cell, c4NewBoard } from "./board.ts"
import { C4_DEFAULTS, C4_LEVELS, C4_MODES } from "./defaults.ts"
import { c4BoardSvg } from "./draw.ts"

function drawTile(box: HTMLElement): void {
  const board = c4NewBoard()
  const win = [5, 4, 3, 2].map((row): C4Cell => [row, 3])
  for (const [row, column] of win) board[row][column] = C4_P1
  board[5][2] = board[5][4] = board[4][2] = C4_P2
  draw(box, c4BoardSvg(board, 130, 102, { win }))
  // the strip above the grid is empty here
  box.querySelector("svg")!.style.marginTop = "-14px"
}

/** Connect Four, against the computer or between two people. */
export const door: Activity = {
  code: "c4",
  side: "table",
  defaults: C4_DEFAULTS,
  allowed: {
    mode: C4_MODES,
    diff: C4_LEVELS,
    names: eachOf(isName, 2),
    sc: eachOf(between(0, 1e9), 3),
  },
  gathers: ["sc"],
  read: readTable("c4"),
  tile: {
    id: "tileC4",
    screen: "c4home",
    tint: "sun",
    name: { sv: "Fyra i rad", en: "Connect Four", ru: "Четыре в ряд" },
    draw: drawTile,
  },
  lines: {
    c4({ moves, winner, names }) {
      const name = listOf(names, isText)?.[Number(winner) - 1]
      return `${Number(moves) || 0} •${name === undefined ? "" : ` · 🏆 ${name}`}`
    },
  },
  open: () => import("./room.ts"),
}
