import { describe, expect, test } from "vitest"
import { emojiDrawings } from "../../tools/emoji.ts"
import { EMOJI, emojiKey } from "../kit/emoji.ts"
import { SC_TOPICS } from "../sc/topics.ts"
import { S } from "../shell/settings.ts"
import { LD_ART, PICTURE } from "./drawn.ts"
import type { Lesson, LessonScene } from "./model.ts"
import { LD_LESSONS } from "./registry.ts"
import { ldL, ldMakeLesson } from "./words.ts"

/** Every list of the first page: its lessons in order, each with its number of steps. */
const LISTS = {
  math: "count:4 fingers:9 plus:4 bridge10:6 minus:5 minus10:5 countup:3 doubles:4 skip:3 times:4 share:4 place:4 nine:4",
  body: `body_heart:6 body_senses:7 body_bones:6 body_breath:6 body_food:7 body_brain:5 body_stomach:5 body_liver:5
    body_kidney:5 body_gut:5 body_fart:7 body_boygirl:5 body_boy:5 body_girl:5 body_private:6 body_baby:6
    body_breasts:5`,
  body2: "body_heart2:6 body_breath2:6 body_brain2:6 body_digest2:6 body_immune:6 body_puberty:6",
  animals: `an_groups:7 an_babies:4 an_butterfly:6 an_food:5 an_records:6 an_survive:5 an_habitat:7 an_ocean:7
    an_sweden:6 an_dino:7 an_extinct:6`,
  animals2:
    "an_super:6 an_evolution:6 an_compare:7 an_mammal2:7 an_bird2:7 an_reptile2:7 an_fish2:7 an_insect2:7",
  space: "sp_sun:5 sp_planets:10 sp_moon:6 sp_daynight:6 sp_stars:6",
  space2: "sp_starlife:6 sp_blackhole:6 sp_rocket:5",
  science: `sc_gravity:6 sc_weight:5 sc_law:6 sc_inertia:6 sc_centrifugal:7 sc_orbit:6 sc_magnet:6 sc_water:6
    sc_light:6 sc_electric:5`,
  science2: "sc_newton:5 sc_atoms:5 sc_gravity2:5",
  tech: "te_engine:6 te_car:5 te_machines:6 te_vehicles:6 te_plane:6 te_power:6 te_plants:6 te_grid:5 te_battery:5",
  tech2: "te_engine4:7 te_emotor2:6 te_energy:6 te_ev:5 te_buoy:6",
}

test.each(Object.entries(LISTS))("the list %s has its lessons in order, whole", (list, lessons) => {
  const found = LD_LESSONS.filter(({ sec = "math", lvl = "" }) => sec + lvl === list)
  expect(found.map(({ id, make }) => `${id}:${make(true).steps.length}`)).toEqual(lessons.split(/\s+/))
})

const DRAWINGS = emojiDrawings()
const undrawn = (text: string): string[] =>
  (text.match(PICTURE) ?? []).filter(one => !DRAWINGS[emojiKey(one)] && !LD_ART.has(one.slice(1, -1)))

const CYRILLIC = /[а-яё]/i

/** What no text may have, with the reason. */
const SLIPS: [RegExp, string][] = [
  [/[{}¦]|undefined|NaN/, "something is left unfilled"],
  [/\d \d{3}(?!\d)/, "digits are grouped with a no-break space"],
  [/\d[-−]\d/, "a range has an en dash"],
  [/😮💨|👩🏫|🧑⚕|🐻❄|🧑🚀/u, "an emoji has lost its joiner"],
]

/** What is wrong with a picture's markup, if anything. */
function markupFault(svg: string): string | undefined {
  const open: string[] = []
  const rest = svg.replace(
    /<(\/?)(\w+)((?:\s+[\w:-]+="[^"<]*")*)\s*(\/?)>/g,
    (tag, closing, name, attributes, empty) => {
      const names = attributes.match(/[\w:-]+(?==")/g) ?? []
      if (new Set(names).size < names.length || (closing && open.pop() !== name)) return tag
      if (!closing && !empty) open.push(name)
      return ""
    },
  )
  if (open.length || rest.includes("<")) return `doesn't parse: ${open} ${rest.match(/<.{0,60}/) ?? ""}`
  if (/undefined|NaN|>,</.test(svg)) return "has a value missing or a list unjoined"
  if (labels(svg).some(text => text.match(EMOJI)?.some(emoji => emoji !== text.trim())))
    return "has an emoji among other signs in one text"
}

const labels = (svg: string) =>
  [...svg.matchAll(/<text[^>]*>(.*?)<\/text>/gs)].map(([, text]) => text.replace(/<.*?>/g, ""))

const wordsOf = (scene: LessonScene): string[] =>
  scene.k === "tiles"
    ? scene.items.map(tile => tile.t)
    : scene.k === "svg"
      ? labels(scene.svg).filter(text => !text.match(PICTURE))
      : []

function faultsOf(lesson: Lesson): string[] {
  const faults: string[] = []
  const raw = lesson.make(true).steps
  for (const text of [lesson.name, ...raw.flatMap(({ say, eq }) => (eq?.includes("¦") ? [say, eq] : [say]))])
    if (!/^[^¦]+¦[^¦]+¦[^¦]+$/.test(text)) faults.push(`not three parts: ${text}`)
  for (const language of ["sv", "en", "ru"] as const) {
    S.ui = language
    const russian = language === "ru"
    if (CYRILLIC.test(ldL(lesson.name)) !== russian) faults.push(`${language}: the name's alphabet`)
    ldMakeLesson(lesson, true).steps.forEach(({ say, scene, eq = "" }, i) => {
      const fault = (what: string) => faults.push(`${language} ${i + 1}: ${what}`)
      const words = wordsOf(scene)
      if (CYRILLIC.test(say) !== russian) fault("the caption's alphabet")
      if (russian && /\d\s(k?m|kg|min|k?Wh?|N|h)\b/.test(eq)) fault(`a Latin unit: ${eq}`)
      if (!/[.!?…]["”»]?$/.test(say)) fault("the caption ends without a stop")
      for (const word of words)
        if (russian ? /[a-zåäö]{3}/.test(word) && !CYRILLIC.test(word) : CYRILLIC.test(word))
          fault(`the alphabet of "${word}"`)
      for (const text of [say, eq, ...words])
        for (const [slip, reason] of SLIPS) if (slip.test(text)) fault(`${reason}: ${text}`)
      const broken = scene.k === "svg" && markupFault(scene.svg)
      if (broken) fault(`the picture ${broken}`)
      if (scene.k === "tiles" && (!scene.items.length || (scene.cols ?? 1) > 5)) fault("the tiles' number")
      for (const picture of undrawn(JSON.stringify([lesson.icon, say, eq, scene])))
        fault(`${picture} has no drawing`)
    })
  }
  return faults
}

test.each([...LD_ART])("the drawing %s is whole", (_name, file) => {
  expect([...undrawn(file), markupFault(file.replaceAll(/<!--.*?-->/g, ""))].filter(Boolean)).toEqual([])
})

test("seen from the north, all in space circles anticlockwise", () => {
  for (const { id, make } of LD_LESSONS)
    if (/^(sp_sun|sp_moon|sp_daynight|sc_law|sc_orbit)$/.test(id))
      for (const { scene } of make(true).steps)
        for (const circling of (scene.k === "svg" && scene.svg.match(/<g class="spin"[^>]*>/g)) || [])
          expect(circling).toContain("reverse")
})

describe("in three languages", () => {
  for (const lesson of LD_LESSONS)
    test(lesson.id, () => {
      expect(faultsOf(lesson)).toEqual([])
      expect(lesson.age).toMatch(/^\d+-\d+$/)
      if (lesson.parent) expect(LD_LESSONS.find(({ id }) => id === lesson.parent)?.sec).toBe(lesson.sec)
      if (lesson.id !== "body_private") expect(SC_TOPICS.map(({ id }) => id)).toContain(lesson.practice?.[0])
    })
})
