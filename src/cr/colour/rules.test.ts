import { expect, test } from "vitest"
import { crRng } from "../chance.ts"
import { samplePack } from "../fixture.testing.ts"
import { crMerge } from "../packs.ts"
import { CR } from "../store.ts"
import { applyAct, type ColourAct, type CrayonStroke, crPartAt, crStrokeNear, emptySheet } from "./rules.ts"

const dot = (x: number): CrayonStroke => ({ colour: "#000000", w: 8, pts: [[x, 0]], seed: 1 })

test("undo walks back through every page that there was; an act that changes nothing leaves no step", () => {
  const rnd = crRng(5)
  const sheet = emptySheet()
  const look = () => JSON.stringify([[...sheet.fills].sort(), sheet.strokes])
  const pages = [look()]
  for (let i = 0; i < 2000; i++) {
    const id = rnd.choice(["a", "b"])
    const act = rnd.choice<ColourAct>([
      { t: "fill", id, c: rnd.choice(["#000000", "#ffffff"]) },
      { t: "unfill", id },
      { t: "stroke", s: dot(i) },
      { t: "unstroke", idx: rnd.int(3) },
      { t: "clear" },
      { t: "undo" },
      { t: "undo" },
    ])
    const before = look()
    const changed = applyAct(sheet, act)
    expect(changed).toBe(look() !== before)
    if (changed && act.t === "undo") pages.pop()
    else if (changed) pages.push(look())
    expect(look()).toBe(pages.at(-1))
  }
})

test("a part that can't be filled lets a tap through; the rubber takes the newest line in reach", () => {
  crMerge("sample", samplePack())
  expect([crPartAt(CR.pics[0], 60, 110), crPartAt(CR.pics[0], 5, 5)]).toEqual(["b0", null])
  expect([0, -14, -15].map(x => crStrokeNear([dot(0), dot(5)], x, 0))).toEqual([1, 0, -1])
})
