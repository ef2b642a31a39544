import { fillPlaces } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import { LANG_IDX, lookup } from "../shell/texts.ts"
import { CR } from "./store.ts"

const text = lookup("cr")

export const crt = (key: string, ...values: unknown[]): string => fillPlaces(text(key), values)

export const crLi = (): number => LANG_IDX[S.ui] ?? 0

/** A three-language name in the menu language, else in English. */
export const crLabel = (name: unknown): string =>
  String((Array.isArray(name) ? name[crLi()] || name[0] : name) ?? "")

export const crCap = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)

/** A drawing's name; empty when there is none. */
export const artName = (key: string): string => crLabel(CR.artName.get(key))

export const crFmt = (seconds: number): string =>
  `${Math.floor(seconds / 60)}:${String(Math.floor(seconds % 60)).padStart(2, "0")}`
