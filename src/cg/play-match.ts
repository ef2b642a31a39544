import { expect } from "vitest"
import { clone } from "../pk/tuples.ts"
import { type Card, CardSet, ckey, newRng } from "./cards.ts"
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
  /** Each deal's last step and its log by then. */
  const deals: [step: number, log: string][] = []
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
    deals.push([win.journal.length, JSON.stringify(round.log_events)])
    match.finishRound(round)
    if (match.isOver()) break
  }
  // the last step also has what the match logged when it took the deal
  deals[deals.length - 1][1] = JSON.stringify(win.rnd!.log_events)
  const player = cgReplayPlayer(clone(replayData(win)))!
  for (const [step, log] of deals) expect(JSON.stringify(player.state(step).win.rnd!.log_events)).toBe(log)
  const last = player.state(player.steps).win
  expect([last.match!.scores, last.match!.winners(), last.roundNo]).toEqual([
    match.scores,
    match.winners(),
    win.roundNo,
  ])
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
