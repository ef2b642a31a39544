import { minutesAndSeconds } from "../kit/numbers.ts"
import { capitalised, fillPlaces } from "../kit/texts.ts"
import { S } from "../shell/settings.ts"
import { LANG_IDX, lookup } from "../shell/texts.ts"
import { CR } from "./store.ts"

const text = lookup("cr")

export const crt = (key: string, ...values: unknown[]): string => text(key, values, fillPlaces)

export const crLi = (): number => LANG_IDX[S.ui] ?? 0

/** A three-language name in the menu language, else in English. */
export const crLabel = (name: unknown): string =>
  String((Array.isArray(name) ? name[crLi()] || name[0] : name) ?? "")

export const crCap = capitalised

/** A drawing's name; empty when there is none. */
export const artName = (key: string): string => crLabel(CR.artName.get(key))

export const crFmt = minutesAndSeconds
