import { expect } from "vitest"
import { sumOf } from "../cards.ts"
import { wholeMatches } from "../matches.testing.ts"
import { games } from "./game.ts"
import type { TrioWindow } from "./window.ts"

function watch({ rnd, match, variant }: TrioWindow): void {
  if (rnd!.need) return
  const { buy } = rnd!.result!
  const points = [0, 1, 2].map(seat => rnd!.gain(seat))
  if (variant !== "trebello" && rnd!.spec.scoring !== "diff_abs") expect(sumOf(points)).toBe(sumOf(buy))
  if (variant === "tremans751" && match!.isOver())
    expect([0, 1, 2].flatMap(seat => match!.unusedGamesFor(seat))).toEqual([])
}

for (const game of games) wholeMatches(game, { watch, target: game.cls.GID === "trebello" ? 12 : undefined })
