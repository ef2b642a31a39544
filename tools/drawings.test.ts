import { expect, test } from "vitest"
import { picturePrims, svgGroups, svgPrims } from "./drawings.ts"

const UNITS = { field: 1, wref: 1 }
const points = (markup: string) =>
  svgPrims(markup, UNITS).map(shape => ("pts" in shape ? shape.pts.join(" ") : ""))
const CORNER = `points="0,0 10,0 0,10"`

test.each([
  [`<polygon ${CORNER}/>`, ["0,0 10,0 0,10"]],
  [`<polygon ${CORNER} transform="translate(5) scale(2 -1)"/>`, ["5,0 25,0 5,-10"]],
  [`<g transform="translate(1 2)"><g transform="rotate(90)"><polygon ${CORNER}/></g></g>`, ["1,2 1,12 -9,2"]],
  [
    `<defs><g id="a"><polygon ${CORNER}/></g></defs><use href="#a" x="1" transform="scale(2)"/>`,
    ["2,0 22,0 2,20"],
  ],
  [`<path fill="none" stroke="#000" d="M0 0H1e1V10Z l-5 0"/>`, ["0,0 10,0 10,10 0,0", "0,0 -5,0"]],
  [`<!-- <rect/> --><line stroke='white' x2="4" y2="3"/>`, ["0,0 4,3"]],
  [`<path fill="none" stroke="#000" d="M5 5h.01"/>`, ["5,5 5.1,5"]],
])("%s keeps its place", (markup, expected) => expect(points(markup)).toEqual(expected))

test("widths grow with the shape, and paint is handed down", () => {
  const markup = `<g stroke="#123" stroke-width="2" opacity=".5" color="#f00"><polygon ${CORNER} fill="currentColor" transform="scale(3)"/></g>`
  expect(svgPrims(markup, { field: 100, wref: 50 })).toMatchObject([
    { kind: "poly", fill: "#ff000080", line: "" },
    { kind: "line", line: "#11223380", w: 3 },
  ])
  expect(svgPrims(markup, { ...UNITS, outlined: true })).toMatchObject([
    { kind: "poly", line: "#11223380", w: 6 },
  ])
})

test("an enlarged circle stays round", () => {
  expect(points(`<circle r="1" transform="scale(100)"/>`)).toEqual(points(`<circle r="100"/>`))
})

test("groups come one by one, and may hold a drawing of the package", () => {
  const groups = svgGroups(
    `<svg fill="#abcdef"><defs/><rect id="a" width="1" height="1"/><use id="b" href="drawing:banana"/></svg>`,
    { field: 32, tolerance: 0.03 },
  )
  expect(groups).toMatchObject([
    { id: "a", prims: [{ fill: "#abcdef" }] },
    { id: "b", prims: picturePrims("banana") },
  ])
})

test.each([
  "<text>A</text>",
  `<circle r="1" style="fill:red"/>`,
  `<g clip-path="url(#a)"><circle r="1"/></g>`,
  `<circle r="1" fill="url(#a)"/>`,
  `<circle r="1" fill="tomato"/>`,
  `<circle r="1" transform="spin(3)"/>`,
  `<circle r="1" transform="matrix(1 0 0 1)"/>`,
  `<circle r="50%"/>`,
  `<circle cx="1"/>`,
  `<circle r=1/>`,
  `<circle r="1" <circle r="1"/>`,
  `<path d="M0 0C1 1 2 2"/>`,
  `<path d="M0 0L1 NaN"/>`,
  `<use href="#nobody"/>`,
  `<g><circle r="1"/>`,
])("%s throws", markup => expect(() => svgPrims(markup, UNITS)).toThrow())
