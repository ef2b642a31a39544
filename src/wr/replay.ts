import { change, isRecord, isText, listOf } from "../kit/records.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { t } from "../shell/texts.ts"
import {
  animalOf,
  type Category,
  categoryOfItem,
  sideOf,
  WR_ZONE_ORDER,
  wrD,
  wrSlotsOf,
  wrZoneOf,
  type Zone,
} from "./data.ts"
import { type Surface, surfaceIn, wrPaintStage } from "./draw.ts"
import { fits, type Outfit, type Step, type Worn, wrClean } from "./outfit.ts"
import { itemName, namesOf, wrf, wrName, wrt, wrZoneWord } from "./texts.ts"

/** A replay's data. */
export interface Dressing {
  animal: string
  start: Outfit
  steps: Step[]
}

const MOST_STEPS = 100_000

const isWorn = (pair: unknown): pair is Worn => listOf(pair, isText)?.length === 2

/** Null when it is no step; "skip" when the wardrobe no longer has its item for those slots. */
function readStep(stored: Record<string, unknown>): Step | "skip" | null {
  if (!isRecord(stored.outfit)) return null
  const { t, item } = stored
  const outfit = wrClean(stored.outfit)
  if (t === "undo" || t === "clear") return { t, outfit }
  const slots = listOf(stored.slots, isText, 2)
  if ((t !== "on" && t !== "off") || !isText(item) || !slots?.length) return null
  if (!slots.every(slot => fits(slot, item))) return "skip"
  if (t === "off") return { t, item, slots, outfit }
  const gone = listOf(stored.gone, isWorn, 100)?.filter(pair => pair[1] !== item && fits(...pair))
  return gone ? { t, item, slots, gone, ring: slots, outfit } : null
}

export function readDressing(data: unknown): Dressing | null {
  if (!isRecord(data) || !isText(data.animal) || !animalOf(data.animal) || !isRecord(data.start)) return null
  const steps = listOf(data.steps, isRecord, MOST_STEPS)?.map(readStep)
  if (!steps?.every(step => step !== null)) return null
  return { animal: data.animal, start: wrClean(data.start), steps: steps.filter(step => step !== "skip") }
}

const outfitAfter = ({ start, steps }: Dressing, n: number): Outfit => (n ? steps[n - 1].outfit : start)

const dressed = (outfit: Outfit, zone: Zone): boolean =>
  Object.keys(outfit).some(slot => wrZoneOf(slot) === zone)

const halfWorn = (outfit: Outfit, category: Category): boolean =>
  category.sided && wrSlotsOf(category).filter(slot => outfit[slot]).length === 1

function captionOf(step: Step, before: Outfit): Required<Caption> {
  if (step.t === "off") return { text: wrf("wr_rp_off", { item: itemName(step.item) }), kind: "" }
  if (step.t !== "on") return { text: t(`wr_rp_${step.t}`), kind: "" }
  const category = categoryOfItem(step.item)!
  const side = t(`wr_side_${step.slots.length === 2 ? "both" : sideOf(step.slots[0])}`)
  const names = { item: itemName(step.item), cat: wrName(category), side }
  const caption = { text: wrf(category.sided ? "wr_rp_on_side" : "wr_rp_on", names), kind: "" }
  const add = (text: string, kind: string) => change(caption, { text: `${caption.text} ${text}`, kind })
  const zone = wrZoneOf(step.slots[0])
  if (step.gone.length) add(wrf("wr_rp_swap", { old: namesOf(step.gone) }), "tip")
  else if (zone && !dressed(before, zone)) add(wrf("wr_rp_new", { zone: wrZoneWord(zone) }), "memory")
  if (halfWorn(step.outfit, category)) add(t("wr_rp_oneside"), "tip")
  return caption
}

function verdictOn(outfit: Outfit): Required<Caption> {
  const missing = WR_ZONE_ORDER.filter(zone => !dressed(outfit, zone))
  const n = WR_ZONE_ORDER.length - missing.length
  const halves = wrD().categories.filter(category => halfWorn(outfit, category))
  const texts = !n
    ? [t("wr_rp_bare")]
    : missing.length
      ? [wrf("wr_rp_some", { n }), wrf("wr_rp_try", { list: missing.map(wrZoneWord).join(", ") })]
      : [t("wr_rp_all")]
  if (halves.length) texts.push(wrf("wr_rp_pair", { cat: halves.map(wrName).join(", ") }))
  return { text: texts.join(" "), kind: missing.length || halves.length ? "tip" : "memory" }
}

export function wrStepCaption(data: Dressing, n: number): Caption {
  if (!n) return { text: t("wr_rp_start"), kind: "" }
  const caption = captionOf(data.steps[n - 1], outfitAfter(data, n - 1))
  if (n < data.steps.length) return caption
  const { text, kind } = verdictOn(outfitAfter(data, n))
  return { text: `${caption.text}  ·  ${text}`, kind }
}

export function wrReplayPlayer(stored: unknown): ReplayPlayer | null {
  const data = readDressing(stored)
  if (!data) return null
  let box: HTMLElement
  let surface: Surface | null = null
  return {
    steps: data.steps.length,
    title: n => `${wrt("app.title")} ${n}/${data.steps.length}`,
    build(board) {
      box = board
      box.classList.add("board", "wrboard")
    },
    show(n) {
      surface = surfaceIn(box, surface)
      const step = data.steps[n - 1]
      const ring = step?.t === "on" ? step.slots : []
      wrPaintStage(surface.ctx, surface.w, surface.h, data.animal, outfitAfter(data, n), { ring })
      return wrStepCaption(data, n)
    },
  }
}
