import { gameKey, removeStored, writeIfRoom, writeStored } from "../kit/stored.ts"
import { replayReplace } from "../shell/replay.ts"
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

/** Where a game keeps its one match for Continue. */
export const savedKey = (gid: string): string => gameKey("cg", `save_${gid}`)

/** Stores the match for Continue. One that hasn't begun or is over takes the stored one away. */
export function storeMatch(win: CardTable, write = writeIfRoom): void {
  const key = savedKey(win.statics.GID)
  const { roundNo, savedAs, savedAt, looked, plans } = win
  if (win.journal.length === 0 || win.match!.isOver()) removeStored(key)
  else write(key, { ...replayData(win), roundNo, savedAs, savedAt, looked, plans })
}

/** Puts the match into the history, once, in place of the part of it that was put there before. */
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
  const isKept = replayReplace({ game: "cg", when: win.savedAs }, win.last)
  if (isKept) win.savedAs = win.last.when
  win.savedAt = win.journal.length
  // in a full store the match's own place in the history makes way, so that no picture has to
  storeMatch(win, isKept ? writeStored : writeIfRoom)
}
