import { maxOf } from "../../kit/tuples.ts"
import type { PkCard } from "../card.ts"
import { without } from "../engine/answers.ts"
import type { Game } from "../engine/game.ts"
import type { Table } from "../engine/table.ts"
import { afterUp } from "../engine/triggers.ts"
import type { Cards } from "../hands/high.ts"
import { classOrder, type HandValue, handClass } from "../hands/value.ts"
import { unseenCards } from "./reads.ts"

export type DealTarget = ["board", 1] | ["own", 1, faceUp: boolean]

/** The unseen cards that would lift a hand's class if they came next. */
export interface Outs {
  now: number
  unseen: number
  by_class: Record<number, PkCard[]>
  target: "board" | "own"
}

/** Where the next card goes, when it comes alone. It is the same for every seat. */
export function nextDealTarget(g: Pick<Table, "v" | "script" | "pc">, _p?: number): DealTarget | null {
  const step = g.script.slice(g.pc).find(([name]) => name !== "bet")
  if (step?.[0] === "board" && step[1] === 1) return ["board", 1]
  if (step?.[0] === "deal" && step[1] + step[2] === 1) return ["own", 1, step[2] > 0]
  if (step?.[0] === "pick" && g.v.family === "special") return ["own", 1, !step[1]]
  return null
}

/** Whether useful cards will be counted in a betting round of this hand. They never are for low hands. */
export const outsToCome = ({ v, script, pc }: Table): boolean =>
  !v.low && script.some(([name], i) => i >= pc && name === "bet" && nextDealTarget({ v, script, pc: i }))

export function computeOuts(g: Game, v: number): Outs | null {
  const target = nextDealTarget(g, v)
  const unseen = unseenCards(g, v)
  // while cards are picked from the middle, the next one is no unseen card
  if (!target || g.phase !== "play" || g.v.low || !unseen.length || g.offer.length) return null
  const player = g.players[v]
  const { hole, up } = player
  const classOf = (value: HandValue) => handClass(value, g.v.rule === "canadian")
  const held = g.value(player)
  const next = g.script.findIndex(([name], i) => i >= g.pc && name !== "bet")
  const discards = g.script[next + 1]?.[0] === "discard"
  /** Where a hidden card goes before the next bets, the best that stays. */
  const kept = (cards: Cards, board?: Cards) =>
    discards
      ? maxOf(cards.map(gone => g.value(player, without(cards, [gone]), up, board)))
      : g.value(player, cards, up, board)
  const valueWith = (card: PkCard) => {
    if (target[0] === "board") return kept(hole, [...g.board, card])
    if (!target[2]) return kept([...hole, card])
    if (!g.v.trig) return g.value(player, hole, [...up, card])
    // an open card may change what is wild or put its seat out; further cards that it brings are unknown
    const s = g.cloneSim()
    // the first open card dealt is the one that may become wild
    s.wild_pending &&= g.orderFrom(g.button)[0] === v
    afterUp(s, s.players[v], card, Number.POSITIVE_INFINITY)
    return s.players[v].folded ? held : s.value(player, hole, [...up, card])
  }
  const now = classOf(held)
  const by_class: Outs["by_class"] = {}
  for (const card of unseen) {
    const reached = classOf(valueWith(card))
    if (classOrder(reached) > classOrder(now)) (by_class[reached] ??= []).push(card)
  }
  return { now, unseen: unseen.length, by_class, target: target[0] }
}
