/*
 * Merges the built packs into the shared store CR once, on load, and then checks what lies there.
 * The first tests cover keys, references and names; a block repeated for each spot scene measures
 * its picture and its differences, and plays rounds from many seeds. The last test stands apart
 * from the store and describes the bead boards in one line each.
 */
import { describe, expect, test } from "vitest"
import { range } from "../../kit/lists.ts"
import {
  crColourGap,
  crCovered,
  crPrimsBBox,
  crShapeHit,
  crShapes,
  crShift,
  type Occluder,
} from "../geometry.ts"
import { made } from "../made.ts"
import { type CraftoryPack, crMerge } from "../packs.ts"
import { crSpotParts, crSpotRegions, SPOT_MIN_COLOUR_GAP, SpotRound, standsFree } from "../spot/rules.ts"
import { CR, type Name, type ScenePart } from "../store.ts"
import { beadTable } from "./beads.ts"

/**
 * The trip through JSON gives the tests what a reader of a JSON file would get: a copy, without
 * undefined properties or functions.
 */
const packs = Object.entries(made)
  .filter(([path]) => path.startsWith("packs/"))
  .map(([path, make]): [string, CraftoryPack] => [path, JSON.parse(JSON.stringify(make()))])
// This can't wait for a beforeAll: describe.each below reads CR.spots while the tests are still
// being collected.
for (const [path, pack] of packs) crMerge(path, pack)

test("everything is merged under its own key, and every drawing named is there", () => {
  // Drawing keys of all packs in merge order. A key used by two packs would stand here twice but
  // once in the store, so the comparison would fail.
  const drawings = packs.flatMap(([, pack]) => Object.keys(pack.drawings!))
  expect([...CR.art.keys()]).toEqual(drawings)
  expect([CR.pics.length, CR.spots.length, CR.themes.size, CR.matches.length]).toEqual([10, 10, 12, 8])
  expect(CR.matches.filter(set => set.kind === "shadows")).toHaveLength(2)
  expect(Object.keys(packs[0][1].drawings!)).toEqual(
    expect.arrayContaining(["mouse", "cheese", "dog", "kennel", "wall", "puddle", "cat"]),
  )
  for (const { hero, goal, decoys } of CR.themes.values()) {
    expect(drawings).toEqual(expect.arrayContaining([hero, goal, ...decoys]))
    expect([3, 4, 5]).toContain(decoys.length)
  }
  for (const { pairs } of CR.matches) {
    expect(drawings).toEqual(expect.arrayContaining(pairs.flat()))
    expect(pairs.length).toBeGreaterThanOrEqual(8)
    // No drawing may occur twice on the same side, or a card would have two right partners.
    for (const side of [0, 1]) expect(new Set(pairs.map(pair => pair[side])).size).toBe(pairs.length)
  }
})

test("everything has an English, a Swedish and a Russian name", () => {
  const names: Name[] = [
    ...CR.artName.values(),
    ...CR.themeName.values(),
    ...[...CR.pics, ...CR.spots, ...CR.matches].map(({ name }) => name),
    ...CR.pics.flatMap(({ parts }) => parts.map(part => part.label)),
    ...CR.spots.flatMap(({ diffs }) => diffs.flatMap(diff => (diff.change === "add" ? [diff.name] : []))),
  ]
  // The parts are English, Swedish and Russian, so "the cat|katten|кошка" passes. A missing or
  // empty part fails, as does a name in the wrong alphabet.
  const sound = /^[a-z '?!-]+\|[a-zåäö ?!]+\|[а-яё ?!]+$/i
  expect(names.filter(name => !sound.test([...name].join("|")))).toEqual([])
  expect([...CR.artName.values()].filter(([english]) => !english.startsWith("the "))).toEqual([])
})

/**
 * Lines are left out: they neither give a finger room nor count as cover.
 */
const areas = (parts: ScenePart[]) =>
  crShapes(parts.flatMap(part => part.prims)).filter(shape => shape.kind !== "line")

/** Does a fingertip, 56 units across, fit somewhere on what is seen of the part? */
function tappable(part: ScenePart, above: ScenePart[]): boolean {
  // Parts later in the list are painted on top, so the caller passes those as covers.
  const own = areas([part])
  const covers = areas(above).map((shape): Occluder => [shape.box, shape])
  // The tip is its centre and points on a rim of radius 28. Steps of 0.524 radians are about 30
  // degrees, so twelve go round once.
  const tip = [[0, 0], ...range(0, 12).map(i => [28 * Math.cos(i * 0.524), 28 * Math.sin(i * 0.524)])]
  const seen = (x: number, y: number) =>
    own.some(shape => crShapeHit(shape, x, y, 2.5)) && !crCovered(covers, x, y)
  const [x0, y0, x1, y1] = crPrimsBBox(part.prims)
  // Tries centres on a grid of 3 units. They start 26 inside the box, since a tip of radius 28 has
  // no room much nearer the edge; those too near the far edges fail by themselves.
  for (let y = y0 + 26; y < y1; y += 3)
    for (let x = x0 + 26; x < x1; x += 3) if (tip.every(([dx, dy]) => seen(x + dx, y + dy))) return true
  return false
}

/** What a thing may come to stand on, or fly in front of. */
const GROUNDS = ["sky", "hill", "road", "path", "fence", "volcano"]

describe.each(CR.spots)("$key", spot => {
  const picture = CR.picByKey.get(spot.picture)!
  const { parts } = picture

  test("can be coloured with a finger", () => {
    expect(new Set(parts.map(part => part.id)).size).toBe(parts.length)
    expect(parts.length).toBeGreaterThanOrEqual(20)
    expect(parts.length).toBeLessThanOrEqual(35)
    expect(parts.filter(part => part.fillable).length).toBeGreaterThanOrEqual(12)
    // Collects the faulty parts instead of stopping at the first, so a failure names them all.
    const faulty = parts.filter((part, i) => {
      const [x0, y0, x1, y1] = crPrimsBBox(part.prims)
      if (x0 < 0 || y0 < 0 || x1 > picture.w || y1 > picture.h) return true
      // An area without a fill would catch the taps meant for what shows through it.
      const fills = part.prims.flatMap(shape =>
        shape.kind === "line" ? [] : ["fill" in shape && shape.fill],
      )
      // A part that can't be coloured passes if its areas are all filled; one made of lines alone
      // has no areas and passes too.
      if (!part.fillable) return !fills.every(Boolean)
      // In a fillable part all areas must already have the hint's colour, and a fingertip must fit
      // on what later parts leave visible.
      return fills.some(fill => fill !== part.hint) || !tappable(part, parts.slice(i + 1))
    })
    expect(faulty.map(part => part.id)).toEqual([])
  })

  test("has ten differences that can be seen", () => {
    expect(spot.diffs).toHaveLength(10)
    for (const diff of spot.diffs) {
      // One difference is passed at a time, so the region that comes back belongs to it.
      const [{ seen }] = crSpotRegions(crSpotParts(picture), [diff])
      // The shorter side of the seen box must exceed 45: one of 200 by 40 fails. The message is
      // the start of the difference, to tell which one it was.
      expect(
        Math.min(seen[2] - seen[0], seen[3] - seen[1]),
        JSON.stringify(diff).slice(0, 60),
      ).toBeGreaterThan(45)
      if (diff.change !== "colour") continue
      const part = parts.find(({ id }) => id === diff.part)!
      // A colour change needs a fillable part and a new colour far enough from its hint.
      expect(part.fillable, part.id).toBe(true)
      expect(crColourGap(part.hint, diff.to), part.id).toBeGreaterThanOrEqual(SPOT_MIN_COLOUR_GAP)
    }
  })

  test("finds room for five rings from every seed, and what moves lands on no other figure", () => {
    const rounds = range(1, 201).map(seed => new SpotRound(spot, seed))
    expect(rounds.filter(round => round.outOfTries)).toEqual([])
    // Grounds are taken out, since a thing may overlap them when it moves; figures may not be met.
    const figures = parts.filter(({ id }) => !GROUNDS.includes(id))
    for (const { diffs } of rounds)
      for (const diff of diffs) {
        if (diff.change !== "move") continue
        const part = parts.find(({ id }) => id === diff.part)!
        // The shift is applied to the part's shapes as they stand in the picture, and the part
        // itself is skipped, as it would often meet its own old place.
        const moved = crShift(part.prims, diff.dx, diff.dy)
        const met = figures.filter(one => one !== part && !standsFree([one.prims], part, moved))
        expect(met.map(({ id }) => id)).toEqual([])
      }
  })
})

test("the bead boards have their sizes, pegs and colours", () => {
  const { order, colours, boards } = beadTable()
  expect(colours.map(([letter]) => letter).join("")).toBe("WKGRPOYTNLDCBV")
  // Sums up a board in one line: "heart 15x12 110 PR" is its key, size, number of pegs and sorted
  // letters.
  const told = order.map(key => {
    const { w, h, square, pattern, rows = [] } = boards[key]
    expect(rows.filter(row => row.length !== w)).toEqual([])
    const pegs = [...rows.join("").replaceAll(".", "")]
    // True if all rows read the same backwards. The squares have no rows, so they pass and don't
    // get the word lopsided.
    const mirrored = rows.every(row => row === [...row].reverse().join(""))
    const letters = pattern ? [...new Set(pegs)].sort().join("") : "plain"
    return `${key} ${w}x${h} ${square ? w * h : pegs.length} ${letters}${mirrored ? "" : " lopsided"}`
  })
  expect(told).toEqual([
    "sq10 10x10 100 plain",
    "sq15 15x15 225 plain",
    "sq20 20x20 400 plain",
    "sq29 29x29 841 plain",
    "bear 15x15 195 KNT",
    "dog 15x13 163 KNPTW",
    "cat 15x12 135 KOPW",
    "rabbit 15x15 157 KPW",
    "fish 19x11 147 BCKO lopsided",
    "duck 17x15 135 KOY lopsided",
    "butterfly 15x12 124 KPVY",
    "flower 17x19 139 DLPY lopsided",
    "ladybird 15x16 137 KR",
    "heart 15x12 110 PR",
    "star 15x12 92 Y",
    "circle 15x15 149 plain",
  ])
})
