import { draw, html, type Markup } from "../kit/markup.ts"
import { isRecord } from "../kit/records.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { cardRow, nameHtml, potHtml, seatCards } from "./draw.ts"
import { wordOf } from "./engine/answers.ts"
import { asksRaiserAgain } from "./engine/betting.ts"
import { Game } from "./engine/game.ts"
import type { GameEvent, Request, Snapshot } from "./engine/records.ts"
import { restored } from "./engine/restoring.ts"
import { pkResultLines } from "./result.ts"
import { money, pkEventText, pkt } from "./texts.ts"
import { prospects, verdict } from "./tips.ts"

const RESULT_LINES = 6

export interface HandState {
  g: Game
  /** What the last answer set off. */
  events: GameEvent[]
  /** The situation in which it was given. */
  before: { req: Request; pot: number; sim: Game } | null
}

export function pkStateAfter(snap: Snapshot, n: number): HandState {
  const g = Game.restore({ ...snap, journal: snap.journal.slice(0, Math.max(0, n - 1)) })
  if (n === 0) return { g, events: g.events, before: null }
  const before = g.req && { req: g.req, pot: g.pot(), sim: g.cloneSim(1) }
  g.popEvents()
  g.respond(snap.journal[n - 1])
  return { g, events: g.events, before }
}

function tipFor({ before }: HandState, answer: unknown, n: number): Caption | null {
  if (before?.req.kind !== "bet" || before.sim.ais[before.req.p]) return null
  return verdict(wordOf(answer), prospects(before.sim, before.req, 7 + n))
}

/** The strokes around a heading of the log mean nothing in running text. */
const unruled = (line: string) => line.replace(/^[=—]+ | [=—]+$/g, "")

function captionOf(snap: Snapshot, state: HandState, n: number): Caption {
  const { g, events, before } = state
  // the check that closes a round after one's own raise was no decision
  const closes = events[0]?.[0] === "e_check" && before && asksRaiserAgain(before.sim)
  const told = closes ? events.slice(1) : events
  const tip = tipFor(state, snap.journal[n - 1], n)
  const happened = told.map(([key, values]) => unruled(pkEventText(g, key, values))).join("  ·  ")
  // what others don't see is told by no event
  const secret = before && pkt("pk_rp_chose", { p: g.names[before.req.p] })
  const next = closes && g.req && pkt("lbl_turn", { p: g.names[g.req.p] })
  const text = [n === 0 && pkt("pk_rp_start"), happened || next || secret, tip?.text]
    .filter(Boolean)
    .join("  ")
  const lines = g.result && pkResultLines(g).filter(Boolean).slice(0, RESULT_LINES)
  // a heading stands before its first line
  const result = lines?.join(" | ").replaceAll(": | ", ": ")
  return { text: result ? `${text}\n${result}` : text, kind: tip?.kind ?? "" }
}

function boardHtml({ g, before }: HandState): Markup {
  const seats = g.players.map(
    player =>
      html`<div class="pkseat${player.folded && " folded"}${player.idx === before?.req.p && " acting"}">
        <div class="pkhead">${nameHtml(g, player)}<span>${money(player.chips)}</span></div>${seatCards(player, true)}
      </div>`,
  )
  return html`<div class="pktable">${potHtml(g)}${g.board.length > 0 && cardRow(g.board, "md")}</div>
    <div class="pkseats${g.players.some(player => player.ownCards().length > 7) && " long"}">${seats}</div>`
}

export function pkReplayPlayer(data: unknown): ReplayPlayer | null {
  const snap = isRecord(data) && restored(data.snap)?.snapshot()
  if (!snap) return null
  const steps = snap.journal.length
  let board: HTMLElement
  return {
    steps,
    title: n => `${pkt("poker")} ${n}/${steps}`,
    build(box) {
      board = box
      board.className = "board pkboard"
    },
    show(n) {
      const state = pkStateAfter(snap, n)
      draw(board, boardHtml(state))
      board.querySelector(".acting")?.scrollIntoView({ block: "nearest" })
      return captionOf(snap, state, n)
    },
  }
}
