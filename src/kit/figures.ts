/** The blank between a name and its figure: no line breaks there, and it marks the figure as one. */
export const FIGURE_SPACE = "\u2007"

const unbroken = (text: unknown): string => String(text).trim().replace(/\s+/g, "\u00a0")

/** A name with its figure, as text. "AI 1 0" can be read only when they stay together and the figure stands out. */
export const namedFigure = (name: string, figure: string | number): string =>
  unbroken(name) + FIGURE_SPACE + unbroken(figure)

/** No line begins with the number of "Player 1", or ends with the sign of "Rows × 2". */
export const bound = (text: string): string => text.replace(/ (?=\d)/g, "\u00a0")
