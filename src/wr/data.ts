/** The wardrobe, as "wardrobix.json" holds it: animals, things to wear, and the slots where those go. */
import { own } from "../kit/records.ts"
import type { Language } from "../kit/texts.ts"
import { DATA } from "../shell/content.ts"
import type { Shape } from "../shell/prims.ts"
import type { Side } from "./defaults.ts"

/** Without a `line` a shape has no outline, and `w` is in stage pixels wherever the shape goes. */
export type WrPrim = Exclude<Shape, { kind: "arc" }>
export type WrPrims = WrPrim[]

export type Name = Partial<Record<Language, string>>

/** Where an item's origin goes, the stage pixels of one item unit, and a clockwise turn in degrees. */
export type Anchor = [x: number, y: number, s: number, rot?: number]

export interface Animal {
  name: Name
  /** Drawn behind everything it wears. */
  behind: WrPrims
  body: WrPrims
  anchors?: Record<string, Anchor>
}

export interface Item {
  name: Name
  category: string
  prims: WrPrims
  /** The slots that it takes up besides its own. */
  covers?: string[]
}

export interface Category {
  key: string
  name: Name
  slot: string
  sided: boolean
}

export interface Wardrobe {
  animals: Record<string, Animal>
  items: Record<string, Item>
  categories: Category[]
  slots: Record<string, [z: number, sided: boolean]>
  bodyAnchors: Record<string, Anchor>
  /** The bear's anchors, which give the thumbnails their size. */
  bearRef: Record<string, Anchor>
}

const EMPTY: Wardrobe = { animals: {}, items: {}, categories: [], slots: {}, bodyAnchors: {}, bearRef: {} }

const content = DATA as { wrdoll?: Wardrobe }

export const wrD = (): Wardrobe => content.wrdoll ?? EMPTY

/** A file that is missing leaves the wardrobe as it was. */
export function setWardrobe(found: object | undefined): void {
  if (found) content.wrdoll = { ...EMPTY, ...found }
}

export const animalOf = (key: string): Animal | undefined => own(wrD().animals, key)

export const itemOf = (key: string): Item | undefined => own(wrD().items, key)

export const wrCatOf = (key: string | undefined): Category | undefined =>
  wrD().categories.find(category => category.key === key)

export const categoryOfItem = (key: string): Category | undefined => wrCatOf(itemOf(key)?.category)

export const wrItemsIn = (category: string): string[] =>
  Object.keys(wrD().items).filter(key => wrD().items[key].category === category)

export function wrSlotsOf({ slot, sided }: Category, side: Side = "both"): string[] {
  if (!sided) return [slot]
  return side === "both" ? [`${slot}_l`, `${slot}_r`] : [`${slot}_${side}`]
}

export const wrSlotBase = (slot: string): string => slot.replace(/_[lr]$/, "")

export const sideOf = (slot: string) => slot.match(/_([lr])$/)?.[1] as "l" | "r" | undefined

export const wrSlotZ = (slot: string): number => own(wrD().slots, wrSlotBase(slot))?.[0] ?? 0

export const WR_ZONES = {
  head: ["head", "glasses", "nose", "face", "ear"],
  neck: ["neckwear", "necklace"],
  body: ["top", "bottom", "belly", "waist", "back"],
  hands: ["hand", "wrist", "ring", "hold"],
  feet: ["sock", "shoe"],
}

export type Zone = keyof typeof WR_ZONES

export const WR_ZONE_ORDER = Object.keys(WR_ZONES) as Zone[]

export const wrZoneOf = (slot: string): Zone | undefined =>
  WR_ZONE_ORDER.find(zone => WR_ZONES[zone].includes(wrSlotBase(slot)))
