import type { PkCard } from "../card.ts"
import type { Table } from "../engine/table.ts"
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

export function computeOuts(g: Table, v: number): Outs | null {
  const target = nextDealTarget(g, v)
  const unseen = unseenCards(g, v)
  if (!target || g.phase !== "play" || g.v.low || !unseen.length) return null
  const player = g.players[v]
  const { hole, up } = player
  const classOf = (value: HandValue) => handClass(value, g.v.rule === "canadian")
  const valueWith = (card: PkCard) => {
    if (target[0] === "board") return g.value(player, hole, up, [...g.board, card])
    return target[2] ? g.value(player, hole, [...up, card]) : g.value(player, [...hole, card])
  }
  const now = classOf(g.value(player))
  const by_class: Outs["by_class"] = {}
  for (const card of unseen) {
    const reached = classOf(valueWith(card))
    if (classOrder(reached) > classOrder(now)) (by_class[reached] ??= []).push(card)
  }
  return { now, unseen: unseen.length, by_class, target: target[0] }
}
