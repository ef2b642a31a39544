import { S } from "../../shell/settings.ts"
import type { TriLangText } from "../model.ts"
import names from "./names.txt?raw"
import stories from "./stories.txt?raw"
import { LD_WORLD } from "./world.ts"

/** map name|English, if another|Swedish|Russian|capital in English|in Swedish, if another|in Russian */
export const LD_C = names

/** map name|languages|religion|age|beginning */
export const LD_ADV = stories

export const LD_CONT: Record<string, TriLangText> = {
  Africa: "Afrika¦Africa¦Африка",
  Asia: "Asien¦Asia¦Азия",
  Europe: "Europa¦Europe¦Европа",
  "North America": "Nordamerika¦North America¦Северная Америка",
  "South America": "Sydamerika¦South America¦Южная Америка",
  Oceania: "Oceanien¦Oceania¦Океания",
  Antarctica: "Antarktis¦Antarctica¦Антарктида",
  "Seven seas (open ocean)": "Haven¦The ocean¦Океан",
}

/** The continents as they stand after the Russian "в". */
export const LD_CONT_RU_IN: Record<string, string> = {
  Europe: "Европе",
  Asia: "Азии",
  Africa: "Африке",
  "North America": "Северной Америке",
  "South America": "Южной Америке",
  Oceania: "Океании",
  Antarctica: "Антарктиде",
}

export interface CountryFacts {
  key: string
  en: string
  sv: string
  ru: string
  /** Empty for a place without a capital. */
  capEn: string
  capSv: string
  capRu: string
  adv?: TriLangText[]
}

export const LD_FACT: Record<string, CountryFacts | undefined> = {}

const rows = (table: string) =>
  table
    .split("\n")
    .filter(line => line.trim())
    .map(line => line.trim().split("|"))

export function ldBuildFacts(): void {
  for (const [key, en, sv, ru, capEn, capSv, capRu] of rows(LD_C))
    LD_FACT[key] = { key, en: en || key, sv, ru, capEn, capSv: capSv || capEn, capRu }
  for (const [key, ...texts] of rows(LD_ADV)) {
    const facts = LD_FACT[key]
    if (facts) facts.adv = texts
  }
}

ldBuildFacts()

export const ldFactName = (facts: CountryFacts): string => facts[S.ui]

export const ldFactCapital = ({ capSv, capEn, capRu }: CountryFacts): string =>
  ({ sv: capSv, en: capEn, ru: capRu || capEn })[S.ui]

export const factsOf = (i: number) => LD_FACT[LD_WORLD[i].n]

export function nameOf(i: number): string {
  const facts = factsOf(i)
  return facts ? ldFactName(facts) : LD_WORLD[i].n
}
