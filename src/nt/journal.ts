import { between, eachOf, isRecord, isText } from "../kit/records.ts"
import { gameKey, readStored, removeStored, writeStored } from "../kit/stored.ts"
import { isName, LEVELS, oneOf } from "../table/seats.ts"
import { NT_SCORINGS } from "./defaults.ts"
import {
  NT_CARD_MAX,
  NT_CARD_MIN,
  NT_CARDS,
  NT_MAX_PLAYERS,
  NT_MIN_PLAYERS,
  NtGame,
  ntPlayer,
} from "./rules.ts"
import { NT, type NtJournal } from "./state.ts"

export const NT_SAVE_KEY = gameKey("nt")
export const NT_MAX_ROUNDS = 8

const isSeat = (seat: unknown) =>
  isRecord(seat) && isName(seat.name) && typeof seat.ai === "boolean" && oneOf(LEVELS)(seat.diff)

const isRound = (round: unknown) =>
  isRecord(round) &&
  eachOf(between(NT_CARD_MIN, NT_CARD_MAX), NT_CARDS)(round.order) &&
  isText(round.moves) &&
  /^[tp]*$/.test(round.moves)

/** Shape and range of a journal from storage or a stranger's file. */
export function isNtJournal(data: unknown): data is NtJournal {
  if (!isRecord(data) || !eachOf(isSeat)(data.players) || !eachOf(isRound)(data.rd)) return false
  const { players, rounds, scoring, rd, bestPile } = data as unknown as NtJournal
  return (
    between(NT_MIN_PLAYERS, NT_MAX_PLAYERS)(players.length) &&
    between(1, NT_MAX_ROUNDS)(rounds) &&
    between(1, rounds)(rd.length) &&
    NT_SCORINGS.includes(scoring) &&
    between(0, 99)(bestPile ?? 0)
  )
}

export const ntBegin = ({ players, rounds, scoring }: NtJournal): NtGame =>
  new NtGame(
    players.map(({ name, ai, diff }) => ntPlayer(name, ai, diff)),
    rounds,
    scoring,
  )

/** The game at the journal's end; throws at a move or a deal that the rules refuse. */
export function ntGameFromJournal(journal: NtJournal): NtGame {
  const g = ntBegin(journal)
  for (const { order, moves } of journal.rd) {
    if (g.roundNo && !g.roundOver) throw new Error("a round was left unfinished")
    g.startRound(order)
    for (const move of moves) if (!(move === "t" ? g.take() : g.pass())) throw new Error("a move was refused")
  }
  return g
}

export function ntLoadSave(): NtJournal | null {
  const stored = readStored(NT_SAVE_KEY)
  if (!isNtJournal(stored)) return null
  try {
    ntGameFromJournal(stored)
    return stored
  } catch {
    return null
  }
}

export function ntStoreSave(): void {
  if (NT.journal && !NT.ended) writeStored(NT_SAVE_KEY, NT.journal)
}

export const ntClearSave = (): void => removeStored(NT_SAVE_KEY)
