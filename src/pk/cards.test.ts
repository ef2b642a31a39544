import { execFileSync } from "node:child_process"
import { mkdtempSync, readFileSync, rmSync } from "node:fs"
import { tmpdir } from "node:os"
import { join } from "node:path"
import { expect, it, vi } from "vitest"
import { cdHtml, mdLoad, mdMarkup } from "./cards.ts"

const card = (...args: Parameters<typeof cdHtml>) => cdHtml(...args).text
const md = (text: string) => mdMarkup(text).join("")

it("draws cards with their classes in a fixed order", () => {
  expect(card(14, "S")).toBe('<div class="cd md"><b>A</b><i>♠</i><span class="mid">♠</span></div>')
  expect(card(12, "H", { size: "lg", sel: true, tag: 2 })).toBe(
    '<div class="cd lg red sel"><b>Q</b><i>♥</i><span class="mid">♥</span><u class="tag">2</u></div>',
  )
  expect(card(12, "H", { tag: 0 })).not.toContain("tag")
  expect(card(15, "X")).toContain("<b>JK</b><i>★</i>")
  expect(card(7, "H", { back: true, size: "sm", data: { c: 17, zone: "hand" } })).toBe(
    '<div class="cd sm back" data-c="17" data-zone="hand"></div>',
  )
  expect(card(7, "Q", { data: { name: '"><img>' } })).not.toContain("<img")
})

it("reads the blocks of a rules text", () => {
  for (const [text, markup] of [
    ["# Word", "<h2>Word</h2>"],
    ["#### Word", "<h5>Word</h5>"],
    ["#Word", "<p>#Word</p>"],
    ["##### Word", "<p>##### Word</p>"],
    ["- a\n\n* b", "<ul><li>a</li></ul><ul><li>b</li></ul>"],
    ["one\ntwo\n- a\n- b", "<p>one two</p><ul><li>a</li><li>b</li></ul>"],
    ["a < b & **c**\r\n", "<p>a &lt; b &amp; <b>c</b></p>"],
    ["*i* and `code`", "<p><i>i</i> and <code>code</code></p>"],
    ["{{scoring}}", '<div class="mdvisual" data-visual="scoring"></div>'],
    ["{{scoring}} here", "<p>{{scoring}} here</p>"],
    [
      "| A | B |\n|---|:-:|\n| 1 | *2* |",
      '<div class="mdtable"><table><tr><th>A</th><th>B</th></tr><tr><td>1</td><td><i>2</i></td></tr></table></div>',
    ],
    ["|---|\n| 1 |", '<div class="mdtable"><table><tr><td>1</td></tr></table></div>'],
  ])
    expect(md(text), text).toBe(markup)
})

it("names the file that is missing", async () => {
  vi.stubGlobal("fetch", async () => ({ ok: false, status: 404 }))
  await expect(mdLoad("rules/x.md")).rejects.toThrow("rules/x.md -> 404")
  vi.unstubAllGlobals()
})

it("ships the font that its outlines make", () => {
  const folder = mkdtempSync(join(tmpdir(), "suits-"))
  execFileSync(process.execPath, [join(import.meta.dirname, "suits-font.mjs"), join(folder, "made.otf")])
  const made = readFileSync(join(folder, "made.otf"))
  rmSync(folder, { recursive: true })
  expect(made).toEqual(readFileSync(join(import.meta.dirname, "suits.otf")))
})
