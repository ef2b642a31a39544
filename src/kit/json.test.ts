import { expect, test } from "vitest"
import { parseForeign } from "./json.ts"

const nested = (levels: number) => `${"[".repeat(levels)}${"]".repeat(levels)}`

test.each([
  nested(32),
  `[${`${nested(31)},`.repeat(99)}1]`,
  JSON.stringify({ a: '"[\\'.repeat(99), "{": "[" }),
])("an honest text is read: %.40s", text => expect(parseForeign(text)).toEqual(JSON.parse(text)))

test.each([nested(33), "[".repeat(8 << 20), `{"a":"\\"",${'"b":{'.repeat(3000)}`])(
  "a text that nests for ever is refused before it is parsed: %.40s",
  text => expect(() => parseForeign(text)).toThrow("nested too deep"),
)
