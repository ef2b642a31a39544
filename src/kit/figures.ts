/** The blank between a name and its figure: no line breaks there, and it marks the figure as one. */
export const FIGURE_SPACE = "\u2007"

const unbroken = (text: unknown): string => String(text).trim().replace(/\s+/g, "\u00a0")

/** A name with its figure, as text. "AI 1 0" can be read only when they stay together and the figure stands out. */
export const namedFigure = (name: string, figure: string | number): string =>
  unbroken(name) + FIGURE_SPACE + unbroken(figure)

/** No line begins with the number of "Player 1", or ends with the sign of "Rows × 2". */
export const bound = (text: string): string => text.replace(/ (?=\d)/g, "\u00a0")

/** A blank before a dash, a number that ends its words or follows a short name, or a unit, and around a slash. */
const HOLDS =
  /(?<=(?<!\p{L})\p{L}{1,8}) (?=\d+(?:\p{P}|\n|$))|(?<=(?<!\p{L})\p{Lu}\p{L}{0,7}) (?=\d)| (?=[-–—] )|(?<=\d) (?=[sс](?:\p{P}|\n|$)|MB|МБ|%|\/ \d)|(?<=\d \/) (?=\d)/gu

/**
 * No line breaks within "Player 1", "row 2)", "60 s", "3 / 10" and "1–50", or begins with a dash. Longer names might not
 * fit their button.
 */
export const held = (text: string): string =>
  text.replace(HOLDS, "\u00a0").replace(/(?<=\d–)(?=\d)/g, "\u2060")
