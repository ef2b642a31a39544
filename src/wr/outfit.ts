import { isRecord, isText } from "../kit/records.ts"
import { categoryOfItem, type Item, itemOf, sideOf, wrSlotBase, wrSlotsOf } from "./data.ts"

/** Slot -> the item worn there. */
export type Outfit = Record<string, string>

export type Worn = [slot: string, item: string]

export type Change =
  | { t: "on"; item: string; slots: string[]; gone: Worn[]; ring: string[] }
  | { t: "off"; item: string; slots: string[] }
  | { t: "undo" | "clear" }

/** A change with the whole outfit after it. */
export type Step = Change & { outfit: Outfit }

export const wrOccupied = (slot: string, item: Item | undefined): string[] => [slot, ...(item?.covers ?? [])]

const arePair = (a: string, b: string): boolean => sideOf(a) !== sideOf(b) && wrSlotBase(a) === wrSlotBase(b)

/** Puts the item on, and gives what came off because it took up some of the same place. */
export function wrPutOn(outfit: Outfit, slot: string, key: string): Worn[] {
  const needed = wrOccupied(slot, itemOf(key))
  const gone = Object.entries(outfit).filter(([wornSlot, wornKey]) => {
    const worn = itemOf(wornKey)
    // the halves of a pair cover the same, and yet belong together
    if (!worn || (wornKey === key && arePair(slot, wornSlot))) return false
    return wrOccupied(wornSlot, worn).some(taken => needed.includes(taken))
  })
  for (const [wornSlot] of gone) delete outfit[wornSlot]
  outfit[slot] = key
  return gone
}

/** Takes the item off if it is in all of the slots, else puts it on in all of them. */
export function toggle(outfit: Outfit, item: string, slots: string[]): Change {
  if (slots.every(slot => outfit[slot] === item)) {
    for (const slot of slots) delete outfit[slot]
    return { t: "off", item, slots }
  }
  const gone = slots.flatMap(slot => wrPutOn(outfit, slot, item)).filter(([, key]) => key !== item)
  return { t: "on", item, slots, gone, ring: slots }
}

export function fits(slot: string, key: string): boolean {
  const category = categoryOfItem(key)
  return !!category && wrSlotsOf(category).includes(slot)
}

/** What the wardrobe still has of a stored outfit. */
export const wrClean = (stored: unknown): Outfit =>
  Object.fromEntries(
    Object.entries(isRecord(stored) ? stored : {}).filter(
      (entry): entry is Worn => isText(entry[1]) && fits(entry[0], entry[1]),
    ),
  )
