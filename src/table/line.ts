import { namedFigure } from "../kit/figures.ts"
import { isText, listOf } from "../kit/records.ts"

type Write = (figure: number) => string

/** "Åsa 41, AI 1 38", each name bound to its figure. Says nothing of lists that aren't names and numbers. */
function namesAndFigures(names: unknown, figures: unknown, write: Write = String): string {
  const all = listOf(figures, (figure): figure is number => Number.isFinite(figure)) ?? []
  return (listOf(names, isText) ?? [])
    .slice(0, all.length)
    .map((name, i) => namedFigure(name, write(all[i])))
    .join(", ")
}

/** A door's history line: the steps, then the names with the summary's totals, or with another of its lists. */
export const totalsLine = (summary: Record<string, unknown>, field = "totals", write?: Write): string =>
  `${Number(summary.steps) || 0} • ${namesAndFigures(summary.names, summary[field], write)}`
