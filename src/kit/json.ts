/* JSON from strangers. No honest file nests this deep, and browsers store what goes deeper but never read it back. */
const DEEPEST = 32

/** Looks at the brackets before it parses: a text of nothing else would hold up the page for a minute. */
export function parseForeign(text: string): unknown {
  let depth = 0
  let quoted = false
  for (let at = 0; at < text.length; at++) {
    const sign = text[at]
    if (quoted && sign === "\\") at++
    else if (sign === '"') quoted = !quoted
    else if (quoted) continue
    else if (sign === "[" || sign === "{") depth++
    else if (sign === "]" || sign === "}") depth--
    if (depth > DEEPEST) throw new SyntaxError("nested too deep")
  }
  return JSON.parse(text)
}
