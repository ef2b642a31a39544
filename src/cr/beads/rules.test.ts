import { expect, test } from "vitest"
import { beadTable } from "../art/beads.ts"
import type { Pen } from "../canvas.ts"
import { crHex } from "../geometry.ts"
import { crDrawBead } from "./bead.ts"
import { crBeadCellsBetween, crBeadLayout, pegCentre } from "./layout.ts"
import { BeadModel, beadDiff, crBeadAreas, crBoardSpec } from "./rules.ts"
import { setBeadTable } from "./table.ts"

setBeadTable({
  boards: {
    flag: { w: 5, h: 2, pattern: true, rows: ["RRB.Y", "RBB.."] },
    big: { w: 29, h: 29, square: true },
    broken: { w: 3, h: "tall" },
  },
})
const model = (key: string) => new BeadModel(crBoardSpec(key)!)

test("a board has its pegs, twins and areas", () => {
  const flag = model("flag")
  expect(
    crBeadAreas(flag.spec).regions.map(({ letter, cells, tone }) => [letter, cells.join(" "), tone]),
  ).toEqual([
    ["R", "0,0 0,1 1,0", 1],
    ["B", "2,0 2,1 1,1", 0],
    ["Y", "4,0", 0],
  ])
  expect([0, 1, 2].map(c => flag.twin(c, 0))).toEqual([[4, 0], null, null])
  expect(["broken", "constructor"].map(crBoardSpec)).toEqual([null, null])
})

test("only the whole pattern in its own colours is complete", () => {
  const flag = model("flag")
  flag.beads = new Map(flag.spec.guide)
  expect([flag.complete(), flag.put(4, 0, "Y"), flag.put(3, 0, "Y")]).toEqual([true, false, false])
  flag.put(4, 0, "R")
  expect([flag, model("flag"), model("big")].filter(board => board.complete())).toEqual([])
  flag.take(0, 0)
  expect(beadDiff(flag.spec.guide!, flag.beads)).toEqual([
    ["0,0", null],
    ["4,0", "R"],
  ])
})

test.each([
  [1, 0.5, [1, 0]],
  [0.5, 1, [0, 1]],
  [-0.39, 0.5, [0, 0]],
  [-0.41, 0.5, null],
])("a bead dropped at %d, %d", (x, y, peg) => expect(model("big").nearestPeg(x, y, 0.9)).toEqual(peg))

test("three hundred gestures can be undone; one that changed nothing is none of them", () => {
  const big = model("big")
  for (const peg of big.spec.pegs.slice(0, 301)) {
    big.begin()
    big.put(...peg, "R")
    big.settle()
  }
  while (big.undo());
  expect([big.count(), big.redo(), big.count()]).toEqual([1, true, 2])
  big.begin()
  big.put(0, 0, big.take(0, 0)!)
  big.settle()
  expect([big.redo(), big.undo(), big.undo()]).toEqual([false, true, false])
})

test("a fast finger leaves no gap", () => {
  const { spec } = model("big")
  const L = crBeadLayout(360, 430, spec, true)
  const crossed = crBeadCellsBetween({ spec, L }, pegCentre(L, [0, 3]), pegCentre(L, [40, 3]))
  expect(crossed).toEqual(spec.pegs.filter(([, r]) => r === 3))
})

test("a pale bead can't be taken for one of another colour, pale or not", () => {
  const { colours } = beadTable()
  setBeadTable({ colours })
  /** The colours in the middle of a bead of radius 10, and near its edge. */
  const look = (letter: string, ghost: boolean) => {
    const seen = ["", ""]
    let radius = 0
    const pen = {
      beginPath() {},
      stroke() {},
      arc() {},
      ellipse: (_x: number, _y: number, rx: number) => (radius = rx),
      fill() {
        seen[0] = pen.fillStyle
        if (radius > 8) seen[1] = pen.fillStyle
      },
      fillStyle: "",
    }
    crDrawBead(pen as unknown as Pen, 0, 0, 10, letter, ghost)
    return seen.map(colour => (colour.startsWith("#") ? crHex(colour) : colour.match(/\d+/g)!.map(Number)))
  }
  const gap = (a: number[], b: number[]) => Math.hypot(...a.map((channel, i) => channel - b[i]))
  const beads = colours.flatMap(([letter]) =>
    [true, false].map(ghost => ({ letter, look: look(letter, ghost) })),
  )
  for (const [pale] of colours) {
    const [middle, edge] = look(pale, true)
    const alike = beads.filter(one => gap(one.look[0], middle) < 40 && gap(one.look[1], edge) < 40)
    expect(new Set(alike.map(one => one.letter))).toEqual(new Set([pale]))
  }
})
