import { S } from "../shell/settings.ts"
import { lookup, t } from "../shell/texts.ts"
import { itemOf, type Name, type Zone } from "./data.ts"
import type { Worn } from "./outfit.ts"

export { tf as wrf } from "../shell/texts.ts"

const text = lookup("wr")

export const wrt = (key: string, ...values: unknown[]): string =>
  text(key).replace(/%s/g, () => String(values.shift() ?? ""))

export const wrName = (record?: { name?: Name; key?: string }): string =>
  (record?.name && (record.name[S.ui] || record.name.en || record.key)) || "?"

export const itemName = (key: string): string => wrName(itemOf(key))

/** A pair is named once. */
export const namesOf = (worn: Worn[]): string => [...new Set(worn.map(([, key]) => itemName(key)))].join(", ")

export const wrZoneWord = (zone: Zone): string => t(`wr_zone_${zone}`)
