import type { Drag } from "../../kit/drag.ts"
import type { Point } from "../../shell/prims.ts"
import type { Pen } from "../canvas.ts"
import { type CraftorySession, running } from "../session.ts"
import type { MazeState } from "./draw.ts"
import type { MazeLayout, MazeView } from "./layout.ts"
import type { MazePuzzle, Square } from "./rules.ts"

export type MazeGesture = { r: "path"; path: Square[] } | { r: "clear" | "hint" | "answer" }

/** What the board needs before there is a maze: the maze is shaped to it. */
export interface MazeFrame {
  full: boolean
  pad: HTMLElement
  hdr: number
  /** The strip below and the column at the right that the maze keeps free. */
  res: number
  resR: number
}

export interface MazeSession extends CraftorySession, MazeState, MazeFrame {
  kind: "maze"
  themeArg: string
  p: MazePuzzle
  touch: Drag
  cv: HTMLCanvasElement
  ctx: Pen
  W: number
  H: number
  view: MazeView
  L: MazeLayout
  fit: string
  /** A stroke is under way; the line was `gestureStart` long when it began. */
  drawing: boolean
  gestureStart: number
  lastPt: Point | null
  wrong: number
  hint: boolean
  answer: boolean
  solved: boolean
  ended: boolean
  bar: "h" | "v" | null
  panning: { from: Point; cx: number; cy: number } | null
  /** Each cancels its timer. */
  arrowTimer: (() => void) | null
  hintTimer: (() => void) | null
  gestures: MazeGesture[]
  t0: number
}

export const currentMaze = () => running<MazeSession>("maze")
