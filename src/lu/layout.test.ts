import { expect, test } from "vitest"
import { FRAME, GAP, planBoard } from "./layout.ts"

const BOARDS = {
  "a small phone": [360, 516, 1, 100],
  "a small phone sideways": [640, 300, 1, 100],
  "a phone": [412, 780, 1, 100],
  "a tablet": [800, 1204, 1.7, 300],
  "a tablet sideways": [1280, 724, 1.7, 300],
} as const

test.each(Object.entries(BOARDS))("every word fits on %s, with tiles for small fingers", (_, board) => {
  const [width, height, most, least] = board
  for (let letters = 2; letters <= 12; letters++)
    for (const decoys of [0, 3, 6])
      for (const copied of [false, true]) {
        const tiles = letters + decoys
        const plan = planBoard({ width, height, most, letters, tiles, copied })
        const what = `${letters} letters, ${decoys} decoys, ${copied ? "copied" : "by heart"}`
        const across = plan.beside ? width - plan.picture - FRAME - 3 * GAP : width
        expect(plan.tile, what).toBeGreaterThanOrEqual(48)
        expect(plan.picture, what).toBeGreaterThanOrEqual(least)
        expect(plan.height + (plan.beside ? 0 : plan.picture + FRAME), what).toBeLessThanOrEqual(height)
        expect(letters * plan.square + (letters - 1) * plan.gap, what).toBeLessThanOrEqual(across)
        expect(plan.tray, what).toBeLessThanOrEqual(across)
      }
})

test("where nobody taps the letters, the picture keeps more of its size", () => {
  const board = { width: 402, height: 346, most: 1, letters: 6, tiles: 12, copied: true }
  expect(planBoard({ ...board, replay: true }).picture).toBeGreaterThan(planBoard(board).picture)
})

test("on the low board of a replay everything shrinks together", () => {
  const plan = planBoard({ width: 640, height: 168, most: 1, letters: 12, tiles: 18, copied: true })
  expect(plan.height).toBeLessThanOrEqual(168)
  expect(plan.tile).toBeGreaterThan(20)
})
