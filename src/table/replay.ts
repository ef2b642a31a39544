import type { Caption, ReplayEntry, ReplayPlayer } from "../shell/activity.ts"

/** The entry of a game that ends now. It holds a copy of the data, so the game may go on. */
export const replayEntry = (
  game: string,
  title: string,
  summary: ReplayEntry["summary"],
  data: unknown,
): ReplayEntry => ({ game, when: new Date().toISOString(), title, summary, data: structuredClone(data) })

/** What happened, line by line, and last the tip, which gives the caption its colour. */
export const captionOf = (lines: readonly string[], tip?: Caption | null): Caption => ({
  text: [...lines, tip?.text].filter(Boolean).join("\n"),
  kind: tip?.kind ?? "",
})

/**
 * A replay that is a list of frames, the start first; null without any. `style` is added to the board's classes,
 * and `draw` is also called when the device was turned.
 */
export function framePlayer<Frame>(
  title: string,
  style: string,
  frames: readonly Frame[],
  draw: (board: HTMLElement, frame: Frame, step: number) => Caption,
): ReplayPlayer | null {
  if (!frames.length) return null
  const steps = frames.length - 1
  let box: HTMLElement
  return {
    steps,
    title: n => `${title} ${n}/${steps}`,
    build(board) {
      box = board
      box.className = `board ${style}`
    },
    show: n => draw(box, frames[Math.min(n, steps)], n),
  }
}
