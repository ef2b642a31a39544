/** How a decision compares with the best one that the computer's own measure knows. */
export interface Grade<Act> {
  kind: "good" | "better" | "between"
  best: Act
  /** How much more the best decision was worth. */
  more: number
}

/**
 * Grades a decision among its candidates. There is nothing to say when there was no choice, or when the
 * decision isn't one of the candidates.
 */
export function grade<Act>(
  candidates: readonly Act[],
  chosen: (candidate: Act) => boolean,
  measure: (candidate: Act) => number,
  limits: { good: number; better: number },
): Grade<Act> | null {
  const at = candidates.findIndex(chosen)
  if (candidates.length < 2 || at < 0) return null
  const values = candidates.map(measure)
  const top = values.indexOf(Math.max(...values))
  const more = values[top] - values[at]
  // differences of decimals miss the limits by a hair
  const hair = 1e-9
  const kind = more <= limits.good + hair ? "good" : more >= limits.better - hair ? "better" : "between"
  return { kind, best: candidates[top], more }
}
