import { beforeAll, describe, it } from "vitest"
import { S } from "../shell/settings.ts"
import { CG_DEFAULTS } from "./defaults.ts"
import { CG } from "./games.ts"
import { playMatch, playSimply } from "./play-match.ts"
import { CG_DIFFICULTIES, CGW } from "./registry.ts"

beforeAll(() => {
  S.cg = { ...CG_DEFAULTS }
  CG.ROLLOUT_BUDGET_SCALE = 0
})

/** Matches for each number of players and level; long games play fewer. */
const MATCHES: Record<string, number> = { gurka: 20 }

describe.each(CGW.games.map(game => [game.gid, game] as const))("%s", (gid, game) => {
  it.each(CG_DIFFICULTIES)("plays and replays whole matches at level %s", level => {
    for (const players of game.cls.PLAYER_CHOICES)
      for (let seed = 1; seed <= (MATCHES[gid] ?? 3); seed++) playMatch(game, players, seed * 7919, level)
  })

  it("has a simplest legal answer to everything", () => {
    for (const players of game.cls.PLAYER_CHOICES) playSimply(game, players)
  })
})
