import { between, eachOf, isRecord, isText, listOf } from "../kit/records.ts"
import { gameKey, readStored, removeStored, writeStored } from "../kit/stored.ts"
import { seatCount } from "../table/seats.ts"
import { RK_KINDS, type RkKind } from "./defaults.ts"
import { RkGame } from "./game.ts"
import { type RkRng, rkMakeRng } from "./shuffles.ts"
import type { RkMove, RkOptions } from "./table.ts"

export const RK_SAVE_KEY = gameKey("rk")

/**
 * A game as it is stored. Its codes: "D" or "S" and a slot keep a card from the draw or the discard pile, "DX"
 * throws a drawn one away, "N" passes, "R" goes out, "E" ends the turn instead, "+" deals the next round.
 */
export interface RkJournal {
  names: string[]
  kinds: RkKind[]
  opt: RkOptions
  acts: string[]
  shuffles: number[][]
}

/** What a code did. */
export interface RkStep {
  code: string
  who: number
  kind: "out" | "next" | "end" | "none" | "draw_discard" | "draw_place" | "discard_place"
  card: number | null
  slot: number | null
  /** The card that a swap put on the discard pile. */
  old: number | null
}

export function rkCodeOfResult({ action, source, slot }: RkMove): string {
  if (action === "none") return "N"
  return action === "discard" ? "DX" : `${source === "draw" ? "D" : "S"}${slot}`
}

/** May that code come now? The card that it speaks of may be in the hand already. */
export function rkAllowed(g: RkGame, code: string): boolean {
  if (g.roundScores) return code === "+" && !g.gameOver
  if (code === "R") return g.drawnCard === null && g.canGoRacko(g.current)
  if (g.actedThisTurn) return code === "E"
  const draw = g.drawnFrom ? g.drawnFrom === "draw" : g.canDrawFromDraw()
  const discard = g.drawnFrom ? g.drawnFrom === "discard" : g.discardPile.length > 0
  if (code === "N") return !draw && !discard
  if (code === "DX") return draw
  const fits = /^[DS]\d$/.test(code) && g.legalSlots(g.current).includes(Number(code[1]))
  return fits && (code[0] === "D" ? draw : discard)
}

function endTurn(g: RkGame): void {
  if (!g.isAi(g.current)) g.aiLog = []
  g.endTurn()
}

/** After an action the turn stays open only for a seat that may go out. */
function settle(g: RkGame, move: RkMove): void {
  if (g.isAi(g.current)) g.aiLog.push({ ...move, name: g.names[g.current] })
  if (!g.canGoRacko(g.current)) endTurn(g)
}

/** Carries out one code: in the live game, in one that is rebuilt, and in the replay. */
export function rkApply(g: RkGame, code: string): RkStep {
  const who = g.current
  const step = { code, who, card: null, slot: null, old: null }
  if (code === "R") {
    g.goRacko(who)
    return { ...step, kind: "out" }
  }
  if (code === "+") {
    g.nextRound()
    return { ...step, kind: "next" }
  }
  if (code === "E") {
    endTurn(g)
    return { ...step, kind: "end" }
  }
  if (code === "N") {
    g.actedThisTurn = true
    settle(g, { source: "draw", card: null, action: "none" })
    return { ...step, kind: "none" }
  }
  const source = code[0] === "D" ? "draw" : "discard"
  const card = g.drawnCard ?? (source === "draw" ? g.drawFromDrawPile() : g.drawFromDiscardPile())
  // a computer that is continued must be as patient as it was
  if (g.isAi(who)) g.stuck[who] = code === "DX" ? g.stuck[who] + 1 : 0
  if (code === "DX") {
    g.discardDrawn()
    settle(g, { source, card, action: "discard" })
    return { ...step, kind: "draw_discard", card }
  }
  const slot = Number(code[1])
  const old = g.swapIntoSlot(slot)
  settle(g, { source, card, action: old === null ? "place" : "swap", slot })
  return { ...step, kind: `${source}_place`, card, slot, old }
}

/** Plays a computer's whole turn, going out as soon as it can, and gives its codes. */
export function rkComputerTurn(g: RkGame): string[] {
  const codes: string[] = []
  if (!g.actedThisTurn) {
    const move = g.aiTakeTurn()
    codes.push(rkCodeOfResult(move))
    settle(g, move)
  }
  if (g.actedThisTurn) codes.push(rkApply(g, "R").code)
  return codes
}

/** Throws at a code that doesn't fit the game. `seen` is shown the start and the game after each code. */
export function rkGameFromJournal(
  { names, kinds, opt, acts }: RkJournal,
  rng: RkRng,
  seen?: (g: RkGame, step?: RkStep) => void,
): RkGame {
  const g = new RkGame(names, kinds, opt, rng)
  seen?.(g)
  for (const code of acts) {
    if (!rkAllowed(g, code)) throw new Error("journal action refused")
    const step = rkApply(g, code)
    seen?.(g, step)
  }
  return g
}

const SWITCHES = ["bonus", "twoPlayerRule", "blitz", "partners", "markers"]
const MOST_ACTS = 20000

const areOptions = (opt: unknown) =>
  isRecord(opt) && SWITCHES.every(key => typeof opt[key] === "boolean") && between(1, 12)(opt.markerRounds)

/** Can that, which may come from a stranger's file, have been a game? */
export function rkIsJournal(data: unknown): data is RkJournal {
  const shaped =
    isRecord(data) &&
    seatCount(data.names, [2, 4], [data.kinds, RK_KINDS]) > 0 &&
    areOptions(data.opt) &&
    listOf(data.acts, isText, MOST_ACTS) &&
    eachOf(eachOf(between(1, 60)))(data.shuffles)
  if (!shaped) return false
  const journal = data as unknown as RkJournal
  const rng = rkMakeRng(journal.shuffles)
  try {
    rkGameFromJournal(journal, rng)
  } catch {
    return false
  }
  return journal.kinds[0] === "human" && rng.log.every((order, i) => `${order}` === `${journal.shuffles[i]}`)
}

export function rkLoadSave(): RkJournal | null {
  const stored = readStored(RK_SAVE_KEY)
  return rkIsJournal(stored) ? stored : null
}

/** A reshuffle that no code has used yet is kept too: the same card must come when the turn begins again. */
export const rkStoreSave = (journal: RkJournal, rng: RkRng): boolean =>
  writeStored(RK_SAVE_KEY, { ...journal, shuffles: [...rng.log, ...rng.queue] })

export const rkClearSave = (): void => removeStored(RK_SAVE_KEY)
