/**
 * A scene is one SVG in `scenes/`, named by its <title>. Each child of it is a part, with
 *
 *     data-name         English | Swedish | Russian, in the singular, for "… is coloured in"
 *     fill              its own colour, one for all its areas; eyes, spots and stalks are lines, which keep theirs
 *     class="fixed"     where it is too thin to be coloured
 *     class="added"     where it is no part but a thing that only the spot puzzle adds
 *     data-difference   "hide", "colour #1e88e5", "move 0 -70" or "scale 0.55"
 *
 * Saved colourings name the parts by id, and saved spot rounds count on the order of the differences.
 */
import { readFileSync } from "node:fs"
import { join } from "node:path"
import { svgGroups } from "../../../tools/drawings.ts"
import type { ScenePart, SpotDifference } from "../store.ts"
import { readName } from "./name.ts"

const OUTLINE = 5

export function scene(key: string) {
  const markup = readFileSync(join(import.meta.dirname, "scenes", `${key}.svg`), "utf8")
  const name = readName(markup.match(/<title>(.*)<\/title>/)![1])
  const parts: ScenePart[] = []
  const differences: SpotDifference[] = []
  for (const { id, attributes, prims: drawn } of svgGroups(markup, { field: 1, wref: 1, outlined: true })) {
    const label = readName(attributes["data-name"])
    // A shape used at another size is still drawn with the same pen.
    const prims = drawn.map(shape => (shape.kind === "poly" ? { ...shape, w: OUTLINE } : shape))
    if (attributes.class === "added") differences.push({ change: "add", name: label, prims })
    else parts.push({ id, label, hint: attributes.fill, fillable: attributes.class !== "fixed", prims })
    if (attributes["data-difference"]) differences.push(difference(id, attributes["data-difference"]))
  }
  return { picture: { key, name, w: 1000, h: 700, parts }, spot: { name, picture: key, differences } }
}

function difference(part: string, text: string): SpotDifference {
  const [change, first, second] = text.split(" ")
  if (change === "hide") return { change, part }
  if (change === "colour") return { change, part, to: first }
  if (change === "move") return { change, part, dx: Number(first), dy: Number(second) }
  if (change === "scale") return { change, part, factor: Number(first) }
  throw new Error(`Unknown difference "${text}"`)
}
