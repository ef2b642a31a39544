import { beforeEach, expect, test, vi } from "vitest"
import { ComputerTurn } from "./turn.ts"

const page = { screen: "", sheet: false, game: {} }
vi.mock("../shell/screens.ts", () => ({ onTop: (id: string) => id === page.screen }))
vi.mock("../shell/layers.ts", () => ({ covered: () => page.sheet }))
vi.useFakeTimers()
vi.stubGlobal("requestAnimationFrame", (work: () => void) => setTimeout(work, 16))

const turn = new ComputerTurn("table", () => page.game)
const move = vi.fn()

beforeEach(() => {
  Object.assign(page, { screen: "table", sheet: false })
  move.mockClear()
})

test("only the latest move is made, once", () => {
  turn.after(100, () => move("first"))
  turn.after(500, () => move("second"))
  vi.runAllTimers()
  expect(move.mock.calls).toEqual([["second"]])
  expect(turn.pending).toBe(false)
})

test("no move is made behind a sheet, nor in the moment it closes", () => {
  turn.after(500, move)
  page.sheet = true
  vi.advanceTimersByTime(5000)
  page.sheet = false
  vi.advanceTimersByTime(450)
  expect(move).not.toHaveBeenCalled()
  vi.runAllTimers()
  expect(move).toHaveBeenCalledOnce()
})

test.each([
  ["it is cancelled", () => turn.cancel()],
  ["the screen is left", () => (page.screen = "hub")],
  ["another game begins", () => (page.game = {})],
])("a move that waits for the paint dies when %s", (_, happen) => {
  turn.after(500, move)
  vi.advanceTimersByTime(505)
  happen()
  vi.runAllTimers()
  expect(move).not.toHaveBeenCalled()
  expect(turn.pending).toBe(false)
})
