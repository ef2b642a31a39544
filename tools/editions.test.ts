import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from "node:fs"
import { tmpdir } from "node:os"
import { dirname, join } from "node:path"
import { expect, onTestFinished, test } from "vitest"
import { leaveOutBooks, ships } from "./editions.ts"

const POOL = ["xv/pool.json", "xv/words/sv/ägg.ogg"]
const BOOKS = ["xv/index.json", "xv/egg/p01.webp", "xv/words/sv/ägget.ogg"]

test.each([
  ["all", [...POOL, ...BOOKS]],
  ["kids", [...POOL, ...BOOKS]],
  ["xavel", POOL],
  ["games", []],
  ["kidsweb", []],
])("the edition %s ships only what it shows", (edition, shipped) => {
  const out = mkdtempSync(join(tmpdir(), "edition-"))
  onTestFinished(() => rmSync(out, { recursive: true }))
  for (const path of ["index.html", ...POOL, ...BOOKS]) {
    mkdirSync(dirname(join(out, path)), { recursive: true })
    writeFileSync(join(out, path), JSON.stringify({ sv: { plain: { ägg: { f: POOL[1] } } } }))
  }
  leaveOutBooks(out, edition)
  const left = readdirSync(out, { recursive: true, encoding: "utf8" }).filter(name => name.includes("."))
  expect(left.sort()).toEqual(["index.html", ...shipped].map(path => join(path)).sort())
})

test.each([
  ["c4", "lang/c4 licences"],
  ["ld", "emoji lang/ld lang/sc licences"],
  ["cg/skat", "lang/cg licences rules"],
])("%s, built alone, takes only what it needs", (only, shipped) => {
  const content = "emoji lang/c4 lang/cg lang/ld lang/sc licences numsounds packs rules sounds".split(" ")
  expect(content.filter(path => ships("all", path, only)).join(" ")).toBe(shipped)
})
