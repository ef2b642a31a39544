/** A dash never ends a line: it belongs to what is said after it. The joiner holds the short one, too. */
const GLUE = "\u2060\u00a0"

/**
 * Sets a text as printed books do: where the speaker changes, a reply begins a line of its own. A Russian reply goes
 * on after who said it ("— Стой! — кричит Лиса. — Вот он!"), unless it asked something: then another one answers.
 */
export const typeset = text =>
  text
    .replace(/([.!?…]) (?=[–—] \p{Lu})/gu, (_, end, at) => {
      const said = /(\S) — \p{Ll}[^.!?…]*$/u.exec(text.slice(0, at))
      return end + (said && said[1] !== "?" ? " " : "\n")
    })
    .replace(/([–—]) /g, `$1${GLUE}`)
