import { own } from "../../kit/records.ts"
import type { Language } from "../../kit/texts.ts"
import { SuLangEn } from "./english.ts"
import type { SuLang } from "./language.ts"
import { SuLangRu } from "./russian.ts"
import { SuLangSv } from "./swedish.ts"

export const SU_LANGS: Record<Language, SuLang> = {
  sv: new SuLangSv(),
  en: new SuLangEn(),
  ru: new SuLangRu(),
}

export const suLang = (code: string): SuLang => own(SU_LANGS, code) ?? SU_LANGS.en
