import type { Prims } from "../shell/prims.ts"
import type { CraftoryPack } from "./packs.ts"

export const square = (x: number, y: number, side: number): Prims => [
  {
    kind: "poly",
    fill: "#808080",
    pts: [
      [x, y],
      [x + side, y],
      [x + side, y + side],
      [x, y + side],
    ],
  },
]

const names = (name: string) => [name, `${name} sv`, `${name} ru`]

const drawing = (key: string) => [key, { name: names(`the ${key}`), prims: square(0.1, 0.1, 0.8) }]

/** A small pack. Its picture has ten boxes b0 to b9 in two rows, and a pupil on the first. */
export const samplePack = (): Required<Omit<CraftoryPack, "format" | "pack">> => ({
  drawings: Object.fromEntries(["dog", "bone", "wall", "cat", "milk"].map(drawing)),
  stories: { walk: { name: names("The walk"), hero: "dog", goal: "bone", decoys: ["cat", "wall"] } },
  pictures: [
    {
      key: "boxes",
      name: names("Boxes"),
      parts: [
        ...Array.from({ length: 10 }, (_, i) => ({
          id: `b${i}`,
          label: names(`box ${i}`),
          hint: "#43a047",
          prims: square(50 + 200 * (i % 5), i < 5 ? 100 : 450, 100),
        })),
        { id: "pupil", fillable: false, prims: square(50, 100, 30) },
      ],
    },
  ],
  spots: {
    boxes: {
      name: names("Lost boxes"),
      picture: "boxes",
      differences: Array.from({ length: 10 }, (_, i) => ({ change: "hide", part: `b${i}` })),
    },
  },
  matches: {
    food: {
      name: names("Food"),
      pairs: [
        ["dog", "bone"],
        ["cat", "milk"],
        ["wall", "wall"],
        ["bone", "dog"],
        ["milk", "cat"],
      ],
    },
  },
})
