import { S } from "../shell/settings.ts"
import { lookup } from "../shell/texts.ts"
import type { SuLang } from "./lang/language.ts"
import { suLang } from "./lang/languages.ts"

export const sut = lookup("su")

export const suHasText = (key: string): boolean => sut(key) !== key

/** The chosen number language. */
export const suNl = (): SuLang => suLang(S.su.nlang)

/** Whose basket it is. */
export const suWho = (): string => S.su.name.trim() || sut("story.the_basket")

/** The title of a replay of that place. */
export const placeTitle = (kind: string): string => `${sut("app.title")} · ${sut(`tab.${kind}`)}`
