import { readFileSync } from "node:fs"
import { dirname, join } from "node:path"
import { expect, test } from "vitest"
import { files, inScope, languageTables, textFiles } from "./content.ts"

const LANGUAGES = ["sv", "en", "ru"] as const

const isChecked = (path: string): boolean => inScope(process.env.PLAYNOOK_ONLY, path)

/** The keys of a JSON object in its text; the parser would silently keep the last of two. */
const keysInText = (text: string) => [...text.matchAll(/^ {2}"((?:[^"\\]|\\.)+)":/gm)].map(match => match[1])

/** All but the words that only Russian has to inflect. */
const placeholders = (text: string) => (text.match(/\{(?!(?:times|countries)\})\w+\}|%\+?[sd]/g) ?? []).sort()

/** Between words Swedish has " – " and Russian " — ", and both have "…". */
const WRONG_SIGN: Record<string, RegExp | undefined> = { sv: /\s[-—]\s|\.{3}/, ru: /\s[-–]\s|\.{3}/ }

const inOrder = (text = "") => (text.match(/\{\w+(?::[^}]*)?\}|%\+?[sd]/g) ?? []).join()

/** A `.one` text holds only the languages that have another form, with the placeholders where they were. */
function faultsOfSingular(many: Record<string, string> | undefined, one: Record<string, string>): string[] {
  if (!many) return ["is the singular of nothing"]
  return Object.keys(one).flatMap(language => {
    if (one[language] === many[language]) return [`says nothing new in ${language}`]
    if (WRONG_SIGN[language]?.test(one[language]))
      return [`has another language's dash or dots in ${language}`]
    return inOrder(one[language]) === inOrder(many[language]) ? [] : [`has other placeholders in ${language}`]
  })
}

test("every text stands in three languages, with the same placeholders and its own dash, and once only", () => {
  const faults: string[] = []
  const seen = new Map<string, string>()
  for (const { path, table, text } of textFiles()) {
    if (!isChecked(path)) continue
    const entries = JSON.parse(text) as Record<string, Record<string, string>>
    const keys = keysInText(text)
    if (new Set(keys).size !== Object.keys(entries).length) faults.push(`${path}: its keys can't be read`)
    for (const key of keys) {
      const place = `${table}/${key}`
      if (seen.has(place)) faults.push(`${key} stands in ${seen.get(place)} and ${path}`)
      seen.set(place, path)
      const entry = entries[key]
      if (key.endsWith(".one")) {
        faults.push(
          ...faultsOfSingular(entries[key.slice(0, -4)], entry).map(fault => `${path}: ${key} ${fault}`),
        )
        continue
      }
      if (Object.keys(entry).sort().join() !== "en,ru,sv") faults.push(`${path}: ${key} needs sv, en and ru`)
      for (const language of LANGUAGES) {
        if (!entry[language]?.trim()) faults.push(`${path}: ${key} is empty in ${language}`)
        else if (placeholders(entry[language]).join() !== placeholders(entry.en ?? "").join())
          faults.push(`${path}: ${key} has other placeholders in ${language}`)
        if (WRONG_SIGN[language]?.test(entry[language]))
          faults.push(`${path}: ${key} has another language's dash or dots in ${language}`)
      }
    }
  }
  expect(faults).toEqual([])
})

/** A name stands in `{name}`, `{who}`, `{p}` and `%s`, a figure in all others. */
const AFTER_FIGURES = /(?:(?<!\{(?:name|who|p))\}|%\+?d)((?: [a-z]+){1,3})/g

/** No counted thing comes after these. */
const NO_NOUN = /^(?:does|has|is|of|this|was)$/

test("every English text in which a figure stands before a noun has its singular, or {} if it needs none", () => {
  const missing: string[] = []
  for (const { path, text } of textFiles().filter(({ path }) => isChecked(path))) {
    const entries = JSON.parse(text) as Record<string, Record<string, string>>
    for (const key of Object.keys(entries)) {
      const one = entries[`${key}.one`]
      // the stories have whole sentences for 1
      if (/^story\.|\.one$/.test(key) || (one && (one.en || !Object.keys(one).length))) continue
      for (const [, words] of entries[key].en.matchAll(AFTER_FIGURES)) {
        const word = words.split(" ").find(word => NO_NOUN.test(word) || /[^s]s$|^dice$/.test(word))
        if (word && !NO_NOUN.test(word)) missing.push(`${path}: ${key}.one (${word})`)
      }
    }
  }
  expect(missing).toEqual([])
})

const tables = languageTables(isChecked)

/** The book maker's texts join those of the books when the page reads them. */
const isKnown = (table: string, key: string): boolean =>
  [table, ...(table === "xv" ? ["xvm"] : [])].some(name => tables.get(name)?.en[key])

/** Some texts stand in their texts.ts, so that they show before the table has come. */
const isSpare = (table: string, key: string): boolean =>
  files(`src/${table}`).includes(`src/${table}/texts.ts`) &&
  readFileSync(`src/${table}/texts.ts`, "utf8").includes(`\n    ${key}: `)

/** A module's functions that take a key, with the table it is in. */
function lookups(path: string): Map<string, string> {
  const source = readFileSync(path, "utf8")
  const found = new Map<string, string>()
  for (const [, name, table] of source.matchAll(/const (\w+)\b[^\n]* =\s+lookup\("(\w+)"\)/g)) {
    found.set(name, table)
    const takers = source.matchAll(/export const (\w+) = \(key: string.*\n?.*/g)
    for (const [taker, other] of takers) if (taker.includes(`${name}(key)`)) found.set(other, table)
  }
  return found
}

/** The texts in quotes that a call's first argument may give: `t(one ? "a" : "b")` has two. */
function keysGiven(source: string, name: string): string[] {
  const calls = source.matchAll(new RegExp(`(?<![\\w.])${name}\\(((?:"[^"]*"|[^",()]|\\([^()]*\\))*)`, "g"))
  return [...calls].flatMap(([, argument]) =>
    [...argument.replace(/`[^`]*`|[!=]== "[^"]*"|\([^()]*\)/g, "").matchAll(/"([^"]*)"/g)].map(
      match => match[1],
    ),
  )
}

test("every key that the code names is a text", () => {
  const unknown: string[] = []
  const scripts = files("src").filter(path => /(?<!\.(?:test|testing|bench))\.ts$/.test(path))
  const offered = new Map(scripts.map(path => [path, lookups(path)]))
  for (const path of scripts.filter(isChecked)) {
    const source = readFileSync(path, "utf8")
    const known = new Map(offered.get(path))
    for (const [, names, from] of source.matchAll(/import \{([^}]*)\} from "(\.[^"]*\.ts)"/g)) {
      const there = offered.get(join(dirname(path), from))
      for (const name of names.split(",").map(name => name.trim()))
        if (there?.has(name)) known.set(name, there.get(name)!)
    }
    for (const [name, table] of known)
      for (const key of keysGiven(source, name))
        if (!isKnown(table, key) && !isSpare(table, key)) unknown.push(`${path}: ${key}`)
  }
  expect(unknown).toEqual([])
})

test("the spoken name of every picture button is a text", () => {
  const markup = files("src").filter(path => /(?<!\.test)\.(?:html|ts)$/.test(path) && isChecked(path))
  const unknown = markup.flatMap(path =>
    [...readFileSync(path, "utf8").matchAll(/data-label="([^"$]+)"/g)]
      .map(([, label]) => label)
      .filter(label => {
        const [key, table = "ui"] = label.split(":").reverse()
        return !isKnown(table, key)
      }),
  )
  expect(unknown).toEqual([])
})
