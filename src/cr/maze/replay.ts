import { isRecord, listOf } from "../../kit/records.ts"
import type { ReplayPlayer } from "../../shell/activity.ts"
import { crCanvas } from "../canvas.ts"
import { isSeed, isWhole } from "../checks.ts"
import { sizeOf } from "../page.ts"
import { good, MOST_STEPS, plain, type Stored, stepper, tip } from "../player.ts"
import { CR } from "../store.ts"
import { artName, crt } from "../texts.ts"
import { crMazeDraw, sizeWord, taskLine } from "./draw.ts"
import { crMazeLayout } from "./layout.ts"
import { type Dims, MazePuzzle, type Square } from "./rules.ts"
import type { MazeGesture } from "./state.ts"

const isDims = (dims: unknown): dims is Dims =>
  Array.isArray(dims) && isWhole(dims[0], 2, 34) && isWhole(dims[1], 2, 100)

export function crReplayMaze(data: Stored): ReplayPlayer | null {
  const { theme, seed, stars, dims = null } = data
  if (!CR.themes.has(theme as string) || !isSeed(seed) || !isWhole(stars, 1, 3)) return null
  if (dims !== null && !isDims(dims)) return null
  const p = new MazePuzzle(data.diff, theme as string, seed, dims)
  const isSquare = (c: unknown): c is Square =>
    Array.isArray(c) && isWhole(c[0], 0, p.w - 1) && isWhole(c[1], 0, p.h - 1)
  const isGesture = (g: unknown): g is MazeGesture =>
    isRecord(g) &&
    (g.r === "path"
      ? !!listOf(g.path, isSquare, p.w * p.h)?.length
      : g.r === "clear" || g.r === "hint" || g.r === "answer")
  const gestures = listOf(data.gestures, isGesture, MOST_STEPS)
  if (!gestures) return null

  return stepper(gestures, (box, done) => {
    const path = done.reduce<Square[]>(
      (line, g) => (g.r === "path" ? g.path : g.r === "clear" ? [] : line),
      [],
    )
    const last = done.at(-1)
    const st = {
      path,
      showRoute: done.some(g => g.r === "answer"),
      hintCells: last?.r === "hint" ? p.hintFor(path) : [],
    }
    const [W, H] = sizeOf(box)
    const { cv, ctx } = crCanvas(W, H)
    crMazeDraw(ctx, W, H, p, st, crMazeLayout(W, H, p))
    box.replaceChildren(cv)

    if (!last) return plain(taskLine(p))
    if (last.r === "clear") return plain(crt("feed.clear"))
    if (last.r !== "path") return tip(crt("feed.hint"))
    if (p.isSolved(path)) return good(crt("feed.solved", path.length, sizeWord(p), stars))
    const decoy = p.decoys.get(p.maze.key(path.at(-1)!))
    return decoy
      ? tip(crt("feed.decoy", artName(decoy) || decoy))
      : plain(crt("feed.step", path.length - 1, sizeWord(p)))
  })
}
