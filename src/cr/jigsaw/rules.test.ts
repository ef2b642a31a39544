import { expect, test } from "vitest"
import { crRng } from "../chance.ts"
import { crInPoly } from "../geometry.ts"
import {
  crJigLayout,
  crJigScatter,
  cutShapes,
  dropPiece,
  type JigEvent,
  type Jigsaw,
  linksOf,
  type Piece,
  pieceAt,
  pieceKey,
  putPieces,
  relaid,
  roomyLayout,
} from "./rules.ts"

function tippedOut(cols: number, rows: number) {
  const L = crJigLayout(360, 600, { w: 1000, h: 700 })
  const pieces = cutShapes(L.bw, L.bh, cols, rows, 1)
  crJigScatter(pieces, L.tray, crRng(1))
  const jig: Jigsaw = {
    W: 360,
    H: 600,
    L,
    links: new Set(),
    byRC: new Map(pieces.map(p => [pieceKey(p), p])),
  }
  const drop = (p: Piece, x: number, y: number) => dropPiece(jig, Object.assign(p, { pos: [x, y] }))
  return { L, pieces, drop }
}

test("every point of the picture is on exactly one piece, and every piece begins in the tray", () => {
  const { L, pieces } = tippedOut(8, 6)
  const rnd = crRng(9)
  for (let i = 0; i < 1500; i++) {
    const [x, y] = [rnd() * L.bw, rnd() * L.bh]
    expect(pieces.filter(p => crInPoly(p.outline, x, y))).toHaveLength(1)
  }
  const [x, y, w, h] = L.tray
  const inside = ({ pos, size }: Piece) =>
    pos[0] >= x && pos[1] >= y && pos[0] + size[0] <= x + w + 1e-6 && pos[1] + size[1] <= y + h + 1e-6
  expect(pieces.every(inside)).toBe(true)
})

test("the tabs follow the seed: first the edges across, then those down", () => {
  const [a, b] = cutShapes(300, 200, 3, 2, 1)
  // the draws are 0.63, 0.003, 0.53 and 0.98
  expect([crInPoly(a.outline, 50, 108), crInPoly(b.outline, 150, 92), crInPoly(b.outline, 92, 50)]).toEqual([
    true,
    false,
    true,
  ])
})

test("neighbours join, and go into place together", () => {
  const { L, pieces, drop } = tippedOut(3, 2)
  const [a, b] = pieces
  for (const p of pieces) p.pos = [-900, 900]
  expect(drop(a, 20, 400).r).toBe("drop")
  const joined = drop(b, 28 + b.home[0], 395)
  expect(joined).toMatchObject({ r: "joined", n: 0, who: [0, 1] })
  expect(linksOf([joined])).toEqual(new Set(["0,0|0,1"]))
  expect(b.pos).toEqual([20 + b.home[0], 400])
  expect(drop(a, L.bx + 9, L.by - 9)).toMatchObject({
    r: "placed",
    n: 2,
    moved: [
      [0, 0, 0, 0, true],
      [0, 1, b.home[0] / L.bw, 0, true],
    ],
  })
})

test("a piece dropped outside comes back within reach, and is logged there in board widths", () => {
  const { L, pieces, drop } = tippedOut(3, 2)
  const [p] = pieces
  const { moved } = drop(p, -500, 2000)
  expect(p.pos).toEqual([-p.size[0] / 2, 600 - p.size[1] / 2])
  expect(moved[0][3]).toBe((p.pos[1] - L.by) / L.bw)
})

test.each([
  [1160, 620, 3, 2],
  [1160, 620, 4, 3],
  [624, 230, 4, 3],
])("on a wide board of %i × %i every one of %i × %i pieces lies free", (W, H, cols, rows) => {
  const L = roomyLayout(W, H, { w: 1000, h: 700 }, cols, rows)
  const pieces = cutShapes(L.bw, L.bh, cols, rows, 1)
  crJigScatter(pieces, L.tray, crRng(1))
  const apart = (a: Piece, b: Piece) =>
    [0, 1].some(i => a.pos[i] + a.size[i] <= b.pos[i] || b.pos[i] + b.size[i] <= a.pos[i])
  for (const a of pieces) expect(pieces.every(b => a === b || apart(a, b))).toBe(true)
})

test("on a turned device a group stays together and comes from one tray into the other", () => {
  const pic = { w: 1000, h: 700 }
  const [upright, wide] = [roomyLayout(360, 450, pic, 3, 2), roomyLayout(624, 230, pic, 3, 2)]
  const cell: [number, number] = [upright.bw / 3, upright.bh / 2]
  const v = (upright.tray[1] + upright.tray[3] - cell[1] - upright.by) / upright.bw
  const [a, b] = relaid(
    [
      [1, 0, 0, v, false],
      [1, 1, 1 / 3, v, false],
    ],
    upright,
    wide,
    cell,
  )
  const x = wide.bx + a[2] * wide.bw
  expect([b[2] - a[2], b[3]]).toEqual([expect.closeTo(1 / 3), a[3]])
  expect([x >= wide.tray[0], x + (2 * wide.bw) / 3 <= wide.tray[0] + wide.tray[2]]).toEqual([true, true])
  const onBoard: JigEvent["moved"] = [[0, 0, 0.1, 0.1, false]]
  expect(relaid(onBoard, upright, wide, cell)).toEqual(onBoard)
})

test("on a folded device what lay beside the board stays within reach", () => {
  const pic = { w: 1000, h: 700 }
  const [open, folded] = [roomyLayout(690, 583, pic, 4, 3), roomyLayout(357, 455, pic, 4, 3)]
  const cell: [number, number] = [open.bw / 4, open.bh / 3]
  for (const u of [-0.4, 1.15]) {
    const [[, , now]] = relaid([[0, 0, u, 0.1, false]], open, folded, cell)
    const centre = folded.bx + now * folded.bw + folded.bw / 8
    expect(centre).toBeGreaterThan(-1)
    expect(centre).toBeLessThan(357)
  }
})

test("what lies in its place lies there exactly on every board", () => {
  const L = crJigLayout(640, 360, { w: 1000, h: 700 })
  const pieces = cutShapes(L.bw, L.bh, 3, 2, 1)
  putPieces(pieces, 3, L, [[1, 2, 0.66, 0.34, true]])
  const { pos, home } = pieces[5]
  expect(pos).toEqual([L.bx + home[0], L.by + home[1]])
})

test("a finger takes the piece that it sees, or one just beside it", () => {
  const piece = (c: number, outline: Piece["outline"], placed = false): Piece => ({
    ...{ r: 0, c, outline, placed },
    ...{ home: [0, 0], size: [100, 100], pos: [10 * c, 0] },
  })
  const square: Piece["outline"] = [
    [0, 0],
    [100, 0],
    [100, 100],
    [0, 100],
  ]
  const stack = [piece(0, square), piece(1, [square[0], square[1], square[3]]), piece(2, square, true)]
  const taps: [number, number][] = [
    [30, 30],
    [90, 90],
    [108, 50],
    [5, 50],
    [118, 3],
    [113, 50],
  ]
  expect(taps.map(point => pieceAt(stack, point)?.c)).toEqual([1, 0, 0, 0, 1, undefined])
})
