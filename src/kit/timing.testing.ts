import { times } from "./lists.ts"

/** What was measured, with its figure: the lines of `npm run bench`. */
export type Figures = Record<string, string>

export const inMs = (time: number): string => `${time.toFixed(1)} ms`

export const median = (list: readonly number[]): number => [...list].sort((a, b) => a - b)[list.length >> 1]

export function timeOf(work: () => void): number {
  const start = performance.now()
  work()
  return performance.now() - start
}

/** The median time of fifteen rounds of the work. */
export const timed = (work: (round: number) => void): string =>
  inMs(median(times(15, round => timeOf(() => work(round)))))

/** Makes a canvas do now the painting that it would otherwise put off. */
export function paintNow(canvas: HTMLCanvasElement): void {
  canvas.getContext("2d")!.getImageData(0, 0, 1, 1)
}
