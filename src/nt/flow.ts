import { namedFigure } from "../kit/figures.ts"
import { change } from "../kit/records.ts"
import { openReplay, replaySave } from "../shell/replay.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin, showWin } from "../shell/win.ts"
import { replayEntry } from "../table/replay.ts"
import { ComputerTurn } from "../table/turn.ts"
import { ntDecideTake } from "./ai.ts"
import { ntClearSave, ntGameFromJournal, ntStoreSave } from "./journal.ts"
import { ntRng, ntTotal } from "./rules.ts"
import { ntDlgClose, ntShowRoundResult } from "./sheets.ts"
import { NT, type NtJournal, ntLater } from "./state.ts"
import { ntt } from "./texts.ts"
import { ntRefresh } from "./view.ts"

const THINK_MS = 650
const RESULT_MS = 500
const MOST_RECORDS = 300

const computer = new ComputerTurn("ntgame", () => NT.g)

export function ntMaybeAi(): void {
  const { g } = NT
  if (g && !g.roundOver && g.current().isAi)
    computer.after(THINK_MS, () => ntMove(ntDecideTake(g, g.current())))
}

function goOn(): void {
  ntStoreSave()
  if (NT.g!.roundOver) ntRoundOver()
  else ntMaybeAi()
  ntRefresh()
}

export function ntMove(take: boolean): void {
  const { g, journal } = NT
  if (!g || !journal) return
  const { name, isAi } = g.current()
  const { activeCard: card, activeTokens: tokens } = g
  if (!(take ? g.take() : g.pass())) return
  journal.rd.at(-1)!.moves += take ? "t" : "p"
  if (take && !isAi) journal.bestPile = Math.max(journal.bestPile ?? 0, tokens)
  NT.log.push(ntt(take ? "log_took" : "log_passed", { name, card, tokens }))
  if (take) SFX.match()
  else SFX.flip()
  goOn()
}

export function ntStartRound(): void {
  const g = NT.g!
  g.startRound()
  NT.journal!.rd.push({ order: [...g.order], moves: "" })
  NT.log.push(`— ${ntt("round_of", { r: g.roundNo, n: g.rounds })} —`)
}

export function ntRoundOver(): void {
  const g = NT.g!
  NT.log.push(ntt("log_round_end", { r: g.roundNo }))
  SFX.win()
  ntLater(() => ntShowRoundResult(g, ntContinueAfterRound), RESULT_MS)
}

export function ntContinueAfterRound(): void {
  if (!NT.g?.roundOver) return
  if (NT.g.gameOver) ntFinish()
  else {
    ntStartRound()
    goOn()
  }
}

export function ntFinish(): void {
  const { g, journal } = NT
  if (!g || !journal || NT.ended) return
  NT.ended = true
  ntClearSave()
  const results = g
    .standings()
    .map(player => ({ name: player.name, human: !player.isAi, total: ntTotal(player) }))
  const winners = results.filter(({ total }) => total === results[0].total)
  const winner = winners.map(({ name }) => name).join(", ")
  S.nt.games.push({
    ts: new Date().toISOString().slice(0, 16).replace("T", " "),
    players: results.length,
    humans: results.filter(({ human }) => human).length,
    diff: g.players.find(({ isAi }) => isAi)?.difficulty ?? "-",
    scoring: g.scoringMode,
    rounds: g.rounds,
    results,
    winner,
    humanWon: winners.some(({ human }) => human),
    bestPile: journal.bestPile ?? 0,
  })
  S.nt.games = S.nt.games.slice(-MOST_RECORDS)
  saveSettings()
  const summary = {
    rounds: journal.rd.length,
    moves: journal.rd.reduce((sum, { moves }) => sum + moves.length, 0),
    winner,
    names: results.map(({ name }) => name),
    totals: results.map(({ total }) => total),
  }
  NT.last = replayEntry("nt", `${ntt("nt_title")} · ${results.length}`, summary, journal)
  replaySave(NT.last)
  SFX.win()
  showWin({
    stars: "🏆",
    text: [
      ntt(winners.length > 1 ? "winner_shared" : "winner", { name: winner }),
      ...results.map(({ name, total }) => {
        const place = 1 + results.findIndex(other => other.total === total)
        return `${place}. ${namedFigure(name, total)}`
      }),
    ].join("\n"),
    ranking: true,
    again: () => ntNewGame(null),
    replay: () => openReplay(NT.last),
  })
}

function newJournal(): NtJournal {
  const { players, humans, diff, rounds, scoring } = S.nt
  const seats = Array.from({ length: players }, (_, i) =>
    i < humans
      ? { name: ntt("nt_player", { n: i + 1 }), ai: false, diff: "normal" as const }
      : { name: `AI ${i + 1 - humans}`, ai: true, diff },
  )
  return { players: ntRng.shuffle(seats), rounds, scoring, rd: [], bestPile: 0 }
}

export function ntNewGame(saved: NtJournal | null): void {
  NT.timers.stop()
  computer.cancel()
  hideWin()
  ntDlgClose()
  const journal = saved ? structuredClone(saved) : newJournal()
  change(NT, { g: ntGameFromJournal(journal), journal, log: [], last: null, ended: false })
  if (!saved) ntStartRound()
  goOn()
}

export function ntStop(): void {
  NT.timers.stop()
  computer.cancel()
  if (NT.g) ntStoreSave()
  NT.g = null
}
