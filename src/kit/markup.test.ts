import { expect, test } from "vitest"
import { html } from "./markup.ts"

test("values are escaped, nested markup is not escaped twice", () => {
  const name = `<img src=x onerror="alert('1')">&`
  const row = html`<b title="${name}">${name}</b>`
  expect(row.text).toBe(
    '<b title="&lt;img src=x onerror=&quot;alert(&#39;1&#39;)&quot;&gt;&amp;">&lt;img src=x onerror=&quot;alert(&#39;1&#39;)&quot;&gt;&amp;</b>',
  )
  expect(html`<p>${[row, "<"]}${null}${false}${0}</p>`.text).toBe(`<p>${row}&lt;0</p>`)
})
