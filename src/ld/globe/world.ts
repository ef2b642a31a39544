import table from "./world.txt?raw"

export interface WorldCountry {
  /** The name on the map, by which its facts are found. */
  n: string
  /** Its colour group. */
  c: number
  /** Its area in square kilometres, its people and its continent. */
  a: number
  p: number
  k: string
  /** West, south, east, north. */
  b: number[]
  /** Rings of longitudes and latitudes by turns, in tenths of a degree. A ring inside another is a hole. */
  r: number[][]
}

/** In the order of drawing. `tools/world.mjs` makes the table. */
export const LD_WORLD: WorldCountry[] = table
  .trim()
  .split("\n")
  .map(line => {
    const [n, c, a, p, k, ...rings] = line.split("|")
    const r = rings.map(ring => ring.split(" ").map(Number))
    const [lons, lats] = [0, 1].map(axis => r.flatMap(ring => ring.filter((_, i) => i % 2 === axis)))
    const b = [Math.min(...lons), Math.min(...lats), Math.max(...lons), Math.max(...lats)]
    return { n, c: Number(c), a: Number(a), p: Number(p), k, b, r }
  })

export const inOpenOcean = ({ k }: WorldCountry): boolean => k.startsWith("Seven seas")

/** The countries' indexes from the biggest down, without Antarctica, which is none. */
export const BY_SIZE = [...LD_WORLD.keys()]
  .filter(i => LD_WORLD[i].n !== "Antarctica")
  .sort((i, j) => LD_WORLD[j].a - LD_WORLD[i].a)
