import { bench, describe } from "vitest"
import { nowMs } from "./cards.ts"
import { CG_DEFAULTS, type CgSettings } from "./defaults.ts"
import { openWindow, playDeals } from "./play-match.testing.ts"
import { replayData } from "./record.ts"
import { cgReplayPlayer } from "./replay.ts"
import type { CardGame, TrickWindow } from "./window.ts"

export interface GameBench<W> {
  /** Settings of its longest match. */
  longest?: Partial<CgSettings>
  /** Plays one sampled world out, from the deal's first card on. */
  world?(win: W): void
  /** Hard matches in which the longest decision is sought; they are played with the default settings. */
  matches?: number
}

/** The figures of a game: one world, the longest hard decision, the last step of a long replay. */
export function benchGame<W = TrickWindow>(
  game: CardGame,
  { longest, world, matches = 20 }: GameBench<W> = {},
): void {
  const players = CG_DEFAULTS[game.cls.PLAYERS_KEY] as number

  describe(game.name, () => {
    if (world) {
      const win = openWindow(game, players, 1, { difficulty: "normal" })
      let round = win.deal()
      while (round.need?.[0] !== "play")
        if (round.need) win.aiDecide(...round.need)
        else {
          win.match!.finishRound(round)
          round = win.deal()
        }
      bench("a world from the first card", () => world(win as W))
    }

    const long = openWindow(game, players, 1, { ...longest, difficulty: "normal" })
    playDeals(long, (kind, seat) => long.aiDecide(kind, seat))
    const replay = cgReplayPlayer(replayData(long))!
    bench(`the last of ${replay.steps} replay steps`, () => void replay.state(replay.steps))

    let slowest = 0
    let seed = 0
    const hardMatch = () => {
      const win = openWindow(game, players, ++seed)
      playDeals(win, (kind, seat) => {
        const start = nowMs()
        win.aiDecide(kind, seat)
        slowest = Math.max(slowest, nowMs() - start)
      })
      if (seed === matches)
        console.log(
          `${game.name}: the longest hard decision in ${matches} matches took ${slowest.toFixed(0)} ms`,
        )
    }
    bench("a hard match", hardMatch, { iterations: matches, time: 0, warmupIterations: 0, warmupTime: 0 })
  })
}
