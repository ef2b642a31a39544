/** The joiner holds the short dash, too. */
const GLUE = "\u2060\u00a0"

/**
 * Sets a text as printed books do: where the speaker changes, a reply begins a line of its own. A Russian reply goes
 * on after who said it ("— Стой! — кричит Лиса. — Вот он!"), unless it asked something: then another one answers.
 * A dash belongs to what is said after it, and never ends a line. But a Russian one inside a reply would then begin
 * a line like a new reply, so it stays with the word before it.
 */
export const typeset = text =>
  text
    .replace(/([.!?…]) (?=[–—] \p{Lu})/gu, (_, end, at) => {
      const said = /(\S) — \p{Ll}[^.!?…]*$/u.exec(text.slice(0, at))
      return end + (said && said[1] !== "?" ? " " : "\n")
    })
    .replace(/(?<=\S) — /g, "\u00a0— ")
    .replace(/(–|(?<!\u00a0)—) /g, `$1${GLUE}`)
