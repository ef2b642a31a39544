import { replaySave } from "../shell/replay.ts"
import type { CgSettings, Difficulty } from "./defaults.ts"
import type { DecisionRecord } from "./flow.ts"
import type { CardTable } from "./table.ts"

/** A match as it is stored: what made it and every decision since, so that it can be played again. */
export interface CardReplayData {
  gid: string
  seed: number
  players: number
  names: string[]
  settings: CgSettings
  journal: DecisionRecord[]
  difficulty: Difficulty
}

export const replayData = (win: CardTable): CardReplayData => ({
  gid: win.statics.GID,
  seed: win.seed,
  players: win.num_players,
  names: [...win.names],
  settings: win.matchSettings,
  journal: win.journal,
  difficulty: win.difficulty,
})

/** Stores the match, once. */
export function saveReplay(win: CardTable): void {
  const { match } = win
  if (win.recorded || win.journal.length < 4 || !match) return
  win.recorded = true
  const names = win.entityNames()
  win.last = {
    game: "cg",
    when: new Date().toISOString(),
    title: `${win.title()} · ${names.join(", ")}`,
    summary: {
      gid: win.statics.GID,
      steps: win.journal.length,
      scores: [...match.scores],
      names,
      over: match.isOver(),
    },
    data: replayData(win),
  }
  replaySave(win.last)
}
