import { html } from "../kit/markup.ts"
import { between, eachOf, isRecord, listOf } from "../kit/records.ts"
import { redraw } from "../kit/redraw.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { framePlayer } from "../table/replay.ts"
import { tkBoardHtml } from "./draw.ts"
import {
  TK_FACES,
  TK_HIGHEST,
  TK_HOLES,
  TK_SIDES,
  type TkBoard,
  type TkMove,
  tkApply,
  tkBest,
  tkCheckSide,
  tkNewHoles,
  tkScore,
  tkSideText,
  tkSum,
} from "./rules.ts"
import { tkHoleName, tkSideName, tkt } from "./texts.ts"

export interface TkReplay {
  pool0: number[]
  events: TkMove[]
}

const isDie = between(1, TK_HIGHEST)

function isMove(move: unknown): move is TkMove {
  if (!isRecord(move)) return false
  const side = TK_SIDES.find(one => one === move.s)
  return (
    !!side && (move.t === "p" || move.t === "r") && between(0, TK_HOLES[side] - 1)(move.i) && isDie(move.v)
  )
}

/** Can it have come from a game? */
function isReplay(data: unknown): data is TkReplay {
  if (!isRecord(data) || !eachOf(isDie, TK_FACES.length)(data.pool0)) return false
  const board = { holes: tkNewHoles(), pool: [...(data.pool0 as number[])] }
  const moves = listOf(data.events, isMove)
  return !!moves?.length && moves.every(move => tkApply(board, move))
}

export function tkStateAfter(d: TkReplay, n: number): TkBoard {
  const board = { holes: tkNewHoles(), pool: [...d.pool0] }
  for (const move of d.events.slice(0, n)) tkApply(board, move)
  return board
}

/** How the game ended, beside what its dice would have allowed. */
function verdict(d: TkReplay, { holes, pool }: TkBoard): Caption[] {
  const score = tkScore(holes, pool)
  const open = TK_SIDES.filter(side => !tkCheckSide(side, holes[side]).ok).map(side => holes[side])
  const lost = tkSum([...pool, ...open.flat()])
  const empty = open.flat().filter(die => die === null).length
  const best = tkBest(d.pool0)
  const eqs = best.sides.map(side => `${tkSideName(side)} ${tkSideText(side, best.holes[side])}`).join(" · ")
  return [
    {
      text: ` ·  ${tkt("tk_rp_end", { score, ok: TK_SIDES.length - open.length, pool: pool.length, lost })}`,
    },
    score >= best.score
      ? { text: tkt("tk_great"), kind: "memory" }
      : { text: tkt("tk_tip_best", { n: best.score, eqs }), kind: "tip" },
    ...(empty ? [{ text: tkt("tk_tip_empty", { n: empty }), kind: "tip" }] : []),
  ]
}

export function tkReplayCaption(d: TkReplay, n: number): Caption {
  if (!n) return { text: tkt("tk_rp_start"), kind: "" }
  const move = d.events[n - 1]
  const after = tkStateAfter(d, n)
  const row = after.holes[move.s]
  const was = tkCheckSide(move.s, tkStateAfter(d, n - 1).holes[move.s]).ok
  const now = tkCheckSide(move.s, row)
  const vars = {
    ...move,
    side: tkSideName(move.s),
    hole: tkHoleName(move.i),
    eq: tkSideText(move.s, row),
    n: tkSum(row),
  }
  const clauses: Caption[] = []
  const say = (key: string, kind?: string) => clauses.push({ text: tkt(key, vars), kind })
  say(move.t === "p" ? "tk_rp_place" : "tk_rp_remove")
  if (move.t === "p" && move.old) say("tk_rp_swap")
  if (now.ok && !was) say("tk_rp_good", "memory")
  else if (now.complete && !now.ok) say("tk_rp_full_bad", "tip")
  else if (was && !now.ok) say("tk_rp_broke", "tip")
  if (n === d.events.length) clauses.push(...verdict(d, after))
  return {
    text: clauses.map(clause => clause.text).join(" "),
    kind: clauses.reduce((kind, clause) => clause.kind ?? kind, ""),
  }
}

export function tkReplayPlayer(d: unknown): ReplayPlayer | null {
  if (!isReplay(d)) return null
  return framePlayer(tkt("tk_title"), "tkboard tkstatic", [null, ...d.events], (box, move, n) => {
    const { holes, pool } = tkStateAfter(d, n)
    const fresh = move && { side: move.s, idx: move.i }
    redraw(box, html`<div inert>${tkBoardHtml(holes, pool, { fresh })}</div>`)
    return tkReplayCaption(d, n)
  })
}
