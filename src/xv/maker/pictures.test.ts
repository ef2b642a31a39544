import { expect, test } from "vitest"
import { S } from "../../shell/settings.ts"
import { XV_DEFAULTS } from "../defaults.ts"
import type { Page } from "../model/description.ts"
import { frameSize } from "./book-film.ts"
import { boxPixels, dragged, squareAround, WHOLE, xvmCropHit } from "./crop-box.ts"
import { xvmSplitMarks, xvmTurnMarks } from "./marks.ts"
import { xvmAiPrompt } from "./prompt.ts"

const marked = (): Page => ({
  id: "p01",
  hotspots: [{ box: [0.1, 0.2, 0.3, 0.4], effect: "purr" }],
  megaphones: [{ id: "m", x: 0.2, y: 0.1, size: 0.1 }],
})

test("marks turn with their picture, and are back after four quarters", () => {
  const page = marked()
  xvmTurnMarks(page, 1, 4 / 3)
  expect(page).toMatchObject({
    hotspots: [{ box: [0.6, 0.1, 0.8, 0.3] }],
    megaphones: [{ x: 0.9, y: 0.2, size: 0.133 }],
  })
  xvmTurnMarks(page, 3, 3 / 4)
  expect(page).toEqual(marked())
})

test("a mark goes whole to the half that holds its middle", () => {
  const page = marked()
  expect([false, true].map(second => xvmSplitMarks(page, false, 0.25, second))).toEqual([
    { hotspots: [], megaphones: [{ id: "m", x: 0.2, y: 0.4, size: 0.1 }] },
    { hotspots: [{ box: [0.1, 0, 0.3, 0.2], effect: "purr" }], megaphones: [] },
  ])
  expect(xvmSplitMarks(page, true, 0.5, false).megaphones).toMatchObject([{ x: 0.4, size: 0.2 }])
  expect(page).toEqual(marked())
})

test.each([
  ["a corner", [90, 210], [0.1, -0.1], [35, 25, 40, 40]],
  ["an edge past the other", [110, 150], [0.9, 0.3], [67, 25, 8, 50]],
  ["an edge out of the picture", [220, 150], [0.9, 0], [25, 25, 75, 50]],
  ["the middle", [150, 150], [-0.9, 0.1], [0, 35, 50, 50]],
  ["nothing", [60, 150], [0.1, 0.1], null],
])("dragging %s of the crop box", (_, [x, y], [dx, dy], result) => {
  const grab = xvmCropHit({ x: 100, y: 100, w: 100, h: 100 }, x, y)
  const box = grab && dragged({ x0: 0.25, y0: 0.25, x1: 0.75, y1: 0.75 }, grab, dx, dy)
  expect(box && Object.values(boxPixels(box, 100, 100))).toEqual(result)
})

test("the square stays inside the picture", () => {
  expect(boxPixels(squareAround({ ...WHOLE, x0: 0.9 }, 400, 300), 400, 300)).toEqual({
    x: 100,
    y: 0,
    w: 300,
    h: 300,
  })
})

test.each([
  [[0.5, 1.5], 1280],
  [[1.25], 800],
  [[0.85], 800],
  [[2, 0.84, 0.5], 720],
])("a film of pages shaped %j is %i wide", (ratios, width) => {
  expect(frameSize(ratios.map(ar => ({ id: "", ar })))[0]).toBe(width)
})

test("the picture prompt follows the settings, and survives odd ones", () => {
  S.xv = { ...XV_DEFAULTS, ai_format: "square", ai_style: "gone", ai_about: "  " }
  expect(xvmAiPrompt()).toMatch(/exactly 1024 x 1024 pixels \(square, 1:1\).*\nStyle: classic storybook/)
  expect(xvmAiPrompt()).not.toContain("About the story")
  S.xv.ai_about = " a fox "
  expect(xvmAiPrompt()).toContain("\n\nAbout the story and the characters: a fox\n\n")
})
