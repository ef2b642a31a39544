/**
 * Makes the wardrobe from its drawings. Each child of a drawing's <svg> is one animal or one thing, named by its
 * `data-` attributes. What stands within <both> is drawn a second time, mirrored about the stage's middle.
 * A long name may be broken at its "|".
 *
 * Things are drawn on the stage, over the bear, the left one of a pair. Those whose anchor has a turn are drawn
 * upright around 0 0 instead.
 */
import { readFileSync } from "node:fs"
import { join } from "node:path"
import { svgGroups } from "../../../tools/drawings.ts"
import type { Point } from "../../shell/prims.ts"
import type { Anchor, Animal, Item, Name, Wardrobe, WrPrims } from "../data.ts"

/** In the order of the strip: key, slot, z, sided, and the names in English, Swedish and Russian. */
const CATEGORIES = [
  ["hats", "head", 110, false, "Hats", "Hattar", "Шляпы"],
  ["tops", "top", 50, false, "Tops", "Tröjor", "Одежда"],
  ["trousers", "bottom", 40, false, "Bottoms", "Byxor, kjolar", "Штаны, юбки"],
  ["shoes", "shoe", 30, true, "Shoes", "Skor", "Обувь"],
  ["socks", "sock", 20, true, "Socks", "Strumpor", "Носки"],
  ["glasses", "glasses", 100, false, "Glasses", "Glasögon", "Очки"],
  ["masks", "face", 115, false, "Masks", "Masker", "Маски"],
  ["scarves", "neckwear", 90, false, "Scarves", "Halsdukar", "Шарфы"],
  ["necklaces", "necklace", 85, false, "Necklaces", "Halsband", "Украшения"],
  ["belts", "waist", 60, false, "Belts", "Bälten", "Пояса"],
  ["wings", "back", 10, false, "Wings", "Vingar", "Крылья"],
  ["gloves", "hand", 70, true, "Gloves", "Handskar", "Перчатки"],
  ["watches", "wrist", 80, true, "Watches", "Klockor", "Часы"],
  ["things", "hold", 120, false, "To hold", "Att hålla", "В руку"],
] as const

/** All animals share one body. */
const BODY: Record<string, Anchor> = {
  neckwear: [300, 430, 80],
  necklace: [300, 480, 80],
  top: [300, 510, 200],
  waist: [300, 590, 80],
  bottom: [300, 650, 200],
  back: [300, 460, 200],
  hand_l: [141, 564, 70, 28],
  wrist_l: [158, 532, 60, 28],
  hold: [459, 564, 80, 16],
  sock_l: [249, 740, 80],
  shoe_l: [236, 788, 80],
}

function groupsOf(file: string) {
  const markup = readFileSync(join(import.meta.dirname, `${file}.svg`), "utf8").replace(
    /<both>(.*?)<\/both>/gs,
    '$1<g transform="matrix(-1 0 0 1 600 0)">$1</g>',
  )
  return svgGroups(markup, { field: 1, wref: 1, tolerance: 0.4, outlined: true }).map(group => {
    const data = (key: string) => group.attributes[`data-${key}`]
    const named = (language: string) => data(language)?.replace("|", "\u00ad")
    const name: Name = { en: named("en"), sv: named("sv"), ru: named("ru") }
    return { id: group.id, name, data, prims: group.prims as WrPrims }
  })
}

function animals(): Record<string, Animal> {
  const groups = groupsOf("animals")
  const all: Record<string, Animal> = {}
  for (const { id, name, data, prims } of groups) {
    if (id.endsWith("-behind")) continue
    const [head, eyes] = ["crown", "eyes"].map(key => data(key).split(" ").map(Number) as Anchor)
    const behind = groups.find(other => other.id === `${id}-behind`)?.prims ?? []
    all[id] = { name, behind, body: prims, anchors: { head, glasses: eyes, face: eyes } }
  }
  return all
}

function inItemUnits(prims: WrPrims, [x, y, s, rot]: Anchor): WrPrims {
  const [ox, oy] = rot ? [0, 0] : [x, y]
  const unit = (length: number) => Math.round((length / s) * 1000) / 1000
  return prims.map(prim =>
    prim.kind === "oval"
      ? prim
      : { ...prim, pts: prim.pts.map(([px, py]): Point => [unit(px - ox), unit(py - oy)]) },
  )
}

export function wardrobe(): Wardrobe {
  const all = animals()
  const bearRef = { ...BODY, ...all.bear.anchors }
  const items: Record<string, Item> = {}
  for (const [category, slot, , sided] of CATEGORIES)
    for (const { id, name, data, prims } of groupsOf(`items/${category}`))
      items[id] = {
        name,
        category,
        prims: inItemUnits(prims, bearRef[sided ? `${slot}_l` : slot]),
        covers: data("covers")?.split(" "),
      }
  return {
    animals: all,
    items,
    categories: CATEGORIES.map(([key, slot, , sided, en, sv, ru]) => ({
      key,
      name: { en, sv, ru },
      slot,
      sided,
    })),
    slots: Object.fromEntries(CATEGORIES.map(([, slot, z, sided]) => [slot, [z, sided]])),
    bodyAnchors: BODY,
    bearRef,
  }
}
