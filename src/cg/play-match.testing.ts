import { expect } from "vitest"
import { clone } from "../kit/tuples.ts"
import { S } from "../shell/settings.ts"
import { ckey } from "./cards.ts"
import { CG_DEFAULTS, type CgSettings, type Difficulty } from "./defaults.ts"
import { replayData } from "./record.ts"
import { cgReplayPlayer } from "./replay.ts"
import type { CardRound } from "./round.ts"
import { type CardGame, CGW, cgRegister, type TrickWindow } from "./window.ts"

/** No match takes longer. */
const MOST_DECISIONS = 20000

export interface MatchOptions {
  settings?: Partial<CgSettings>
  /** Runs before every decision, and after each deal has been booked. */
  watch?(win: TrickWindow): void
}

/** A window without a page, with its match made and nothing dealt. */
export function openWindow(
  game: CardGame,
  players: number,
  seed: number,
  settings: Partial<CgSettings> = {},
): TrickWindow {
  if (!CGW.games.some(({ cls }) => cls === game.cls)) cgRegister(game)
  S.cg = { ...CG_DEFAULTS, ...settings }
  const win = new game.cls()
  win.num_players = players
  win.openMatch(seed)
  return win
}

const keysOf = (round: CardRound): string[] => round.allCards().map(ckey)

/** Plays the window's match with a computer player in every seat; `decide` may stand around each decision. */
export function playDeals(
  win: TrickWindow,
  decide: (kind: string, seat: number) => void,
  dealOver?: () => void,
): void {
  do {
    const round = win.deal()
    win.roundStarted(round)
    if (!round.need) throw new Error("a new deal waits for nobody")
    while (round.need) {
      decide(...round.need)
      if (win.journal.length > MOST_DECISIONS) throw new Error("the match doesn't end")
    }
    win.match!.finishRound(round)
    dealOver?.()
  } while (!win.match!.isOver())
}

/**
 * Plays a match with a computer player in every seat, then plays it again from its seed and journal. Fails on
 * a lost or doubled card, a match without an end, and a replay with another course or result.
 */
export function playMatch(
  game: CardGame,
  players: number,
  seed: number,
  difficulty: Difficulty,
  { settings, watch }: MatchOptions = {},
): TrickWindow {
  const win = openWindow(game, players, seed, { ...settings, difficulty })
  /** Each deal's last step and its log by then. */
  const deals: [step: number, log: string][] = []
  let dealt: Set<string> | null = null
  const decide = (kind: string, seat: number) => {
    const round = win.rnd!
    dealt ??= new Set(keysOf(round))
    watch?.(win)
    const before = win.journal.length
    win.aiDecide(kind, seat)
    if (win.journal.length === before) throw new Error(`"${kind}" left nothing in the journal`)
    const keys = keysOf(round)
    const now = new Set(keys)
    if (now.size < keys.length) throw new Error(`"${kind}" doubled a card`)
    if (now.size !== dealt.size || keys.some(key => !dealt!.has(key)))
      throw new Error(`"${kind}" lost a card, or took one from a place that allCards doesn't tell`)
    if (!round.need) deals.push([win.journal.length, JSON.stringify(round.log_events)])
  }
  playDeals(win, decide, () => {
    dealt = null
    watch?.(win)
  })
  // the last step also has what the match logged when it took the deal
  deals[deals.length - 1][1] = JSON.stringify(win.rnd!.log_events)
  const player = cgReplayPlayer(clone(replayData(win)))!
  for (const [step, log] of new Set([deals[0], deals[deals.length >> 1], deals[deals.length - 1]]))
    expect(JSON.stringify(player.state(step).win.rnd!.log_events)).toBe(log)
  const last = player.state(player.steps).win
  expect([last.match!.scores, last.match!.winners(), last.roundNo]).toEqual([
    win.match!.scores,
    win.match!.winners(),
    win.roundNo,
  ])
  return win
}
