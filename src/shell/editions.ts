export type Edition = "all" | "kids" | "games" | "kidsweb" | "xavel"

const CHILDREN = "Sc Ld Memory Fish Lu Cr Wr Su Xv Wu Sl".split(" ").map(name => `tile${name}`)
const GAMES = "C4 Nt Rk Lv Az Hr Yz Tk Mm Pk Cg Deva Comp".split(" ").map(name => `tile${name}`)

/** Does the edition show that tile? A tile of neither group is on every hub; the book edition has no hub. */
export function inEdition(edition: string, tile: string): boolean {
  if (edition === "xavel") return tile === "tileXv"
  if (edition === "games") return !CHILDREN.includes(tile)
  if (edition === "kids") return !GAMES.includes(tile)
  if (edition === "kidsweb") return !GAMES.includes(tile) && tile !== "tileXv"
  return true
}
