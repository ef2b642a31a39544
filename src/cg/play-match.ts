import { expect } from "vitest"
import type { Card } from "./cards.ts"
import { CardSet, ckey, newRng } from "./cards.ts"
import type { Difficulty } from "./defaults.ts"
import type { CardGameInfo } from "./registry.ts"
import { cgReplayPlayer, replayData } from "./replay.ts"
import type { CardRound } from "./round.ts"
import type { TrickWindow } from "./window.ts"

/** No match takes longer. */
const MOST_DECISIONS = 10000

/** The cards in hands and tricks; every card play must leave their number as it is. */
function onTable(round: CardRound): Card[] {
  const played = (round as { played?: CardSet }).played ?? new CardSet()
  return [...round.hands.flat(), ...played]
}

/**
 * Plays a match with a computer player in every seat, then plays it again from its seed and journal. Fails on
 * a lost or doubled card, a match without an end, and a replay with another course or result.
 */
export function playMatch(game: CardGameInfo, players: number, seed: number, level: Difficulty): TrickWindow {
  const win = new game.cls()
  win.num_players = players
  win.openMatch(seed)
  win.difficulty = level
  win.aiRng = newRng(seed + 1)
  const match = win.match!
  const log: string[] = []
  while (true) {
    const round = win.deal()
    win.roundStarted(round)
    while (round.need) {
      const [kind, seat] = round.need
      const before = onTable(round).length
      win.aiDecide(kind, seat)
      const cards = onTable(round)
      if (new Set(cards.map(ckey)).size < cards.length) throw new Error("a card was doubled")
      if (kind === "play" && cards.length !== before) throw new Error("a card was lost")
      if (win.journal.length > MOST_DECISIONS) throw new Error("the match doesn't end")
    }
    log.push(JSON.stringify(round.log_events))
    match.finishRound(round)
    if (match.isOver()) break
  }
  const { scores, winners } = { scores: match.scores, winners: match.winners() }
  const stored = JSON.parse(JSON.stringify(replayData(win)))
  const last = cgReplayPlayer(stored)!.state(win.journal.length).win
  expect(last.match!.scores).toEqual(scores)
  expect(last.match!.winners()).toEqual(winners)
  expect(JSON.stringify(last.rnd!.log_events)).toBe(log.at(-1))
  expect(last.roundNo).toBe(win.roundNo)
  return win
}

/** Plays a deal with the simplest answers only, which save a match whose computer player was refused. */
export function playSimply(game: CardGameInfo, players: number): void {
  const win = new game.cls()
  win.num_players = players
  win.openMatch(players)
  const round = win.deal()
  while (round.need) {
    win.simplestDecide(...round.need)
    if (win.journal.length > MOST_DECISIONS) throw new Error("the deal doesn't end")
  }
}
