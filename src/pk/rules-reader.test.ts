import { expect, it, vi } from "vitest"
import { mdLoad, mdMarkup } from "./rules-reader.ts"

const md = (text: string) => mdMarkup(text).join("")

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
