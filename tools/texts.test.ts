import { readFileSync } from "node:fs"
import { expect, test } from "vitest"
import { files, inScope, languageTables, textFiles } from "./content.ts"

const LANGUAGES = ["sv", "en", "ru"] as const

/** The keys of a JSON object in its text; the parser would silently keep the last of two. */
const keysInText = (text: string) => [...text.matchAll(/^ {2}"((?:[^"\\]|\\.)+)":/gm)].map(match => match[1])

/** All but the words that only Russian has to inflect. */
const placeholders = (text: string) => (text.match(/\{(?!(?:times|countries)\})\w+\}|%\+?[sd]/g) ?? []).sort()

test("every text stands in three languages, with the same placeholders, and once only", () => {
  const faults: string[] = []
  const seen = new Map<string, string>()
  for (const { path, table, text } of textFiles()) {
    if (!inScope(process.env.PLAYNOOK_ONLY, path)) continue
    const entries = JSON.parse(text) as Record<string, Record<string, string>>
    const keys = keysInText(text)
    if (new Set(keys).size !== Object.keys(entries).length) faults.push(`${path}: its keys can't be read`)
    for (const key of keys) {
      const place = `${table}/${key}`
      if (seen.has(place)) faults.push(`${key} stands in ${seen.get(place)} and ${path}`)
      seen.set(place, path)
      const entry = entries[key]
      if (Object.keys(entry).sort().join() !== "en,ru,sv") faults.push(`${path}: ${key} needs sv, en and ru`)
      for (const language of LANGUAGES) {
        if (!entry[language]?.trim()) faults.push(`${path}: ${key} is empty in ${language}`)
        else if (placeholders(entry[language]).join() !== placeholders(entry.en ?? "").join())
          faults.push(`${path}: ${key} has other placeholders in ${language}`)
      }
    }
  }
  expect(faults).toEqual([])
})

test("the spoken name of every picture button is a text", () => {
  const tables = languageTables(() => true)
  const markup = files("src").filter(
    path => path.endsWith(".html") && inScope(process.env.PLAYNOOK_ONLY, path),
  )
  const unknown = markup.flatMap(path =>
    [...readFileSync(path, "utf8").matchAll(/data-label="([^"]*)"/g)]
      .map(([, label]) => label)
      .filter(label => {
        const [key, table = "ui"] = label.split(":").reverse()
        return !tables.get(table)?.en[key]
      }),
  )
  expect(unknown).toEqual([])
})
