import { isRecord, isText, listOf } from "../../kit/records.ts"
import type { ReplayPlayer } from "../../shell/activity.ts"
import { isWhole } from "../checks.ts"
import { good, MOST_STEPS, type Stored, stepper, tip } from "../player.ts"
import type { Pair } from "../store.ts"
import { artName, crCap, crt } from "../texts.ts"
import { crMatchDraw, type Item, type MatchEvent, pairText } from "./draw.ts"

const isPair = (pair: unknown): pair is Pair => listOf(pair, isText)?.length === 2

export function crReplayMatch(data: Stored): ReplayPlayer | null {
  const items = listOf(data.items, isPair, 50)
  if (!items?.length) return null
  const isPid = (pid: unknown): pid is number => isWhole(pid, 0, items.length - 1)
  const isItem = (item: unknown) => Array.isArray(item) && isWhole(item[0], 0, 1) && isPid(item[1])
  const isEvent = (e: unknown): e is MatchEvent =>
    isRecord(e) &&
    (e.r === "right" || e.r === "wrong"
      ? isItem(e.a) && isItem(e.b)
      : e.r === "hint"
        ? isPid(e.pid)
        : e.r === "answer")
  const [left, right] = [data.left, data.right].map(column => listOf(column, isPid, items.length) ?? [])
  const events = listOf(data.events, isEvent, MOST_STEPS)
  if (!events || [left, right].some(column => new Set(column).size !== items.length)) return null
  const kind = data.setKind === "shadows" ? "shadows" : "pairs"
  const nameOf = (key: string) => artName(key) || key
  const name = ([side, pid]: Item) => crCap(nameOf(items[pid][side]))

  return stepper(events, (box, done) => {
    const last = done.at(-1)
    const st = {
      matched: new Set(done.flatMap(e => (e.r === "right" ? [e.a[1]] : []))),
      sel: null,
      wrong: last?.r === "wrong" ? [last.a, last.b] : null,
      hint: last?.r === "hint" ? last.pid : -1,
      answer: done.some(e => e.r === "answer"),
    }
    crMatchDraw(box, items, left, right, kind, st, false)
    if (last?.r === "wrong") return tip(`${crt("status.match.wrong")} (${name(last.a)} ≠ ${name(last.b)})`)
    if (last?.r !== "right") return last && tip(crt(`status.match.${last.r}`))
    return good(pairText(kind, items[last.a[1]].map(nameOf)))
  })
}
