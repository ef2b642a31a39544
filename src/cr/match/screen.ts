import type { Drag } from "../../kit/drag.ts"
import { append, svg } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { pick } from "../../kit/random.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import { crAnswered } from "../answer.ts"
import { pointOn } from "../canvas.ts"
import { crSeed } from "../chance.ts"
import { crBoard, crBtn, crStatus, freshPage } from "../page.ts"
import { begin, type CraftorySession, crEntry, crFinish, crLater, running, secondsSince } from "../session.ts"
import { CR } from "../store.ts"
import { artName, crFmt, crLabel, crt } from "../texts.ts"
import { crMatchDraw, type Item, type MatchEvent, pairText } from "./draw.ts"
import { MatchRound } from "./rules.ts"

interface MatchSession extends CraftorySession {
  kind: "match"
  setKey: string
  round: MatchRound
  sel: Item | null
  wrong: Item[] | null
  hint: number
  misses: number
  hints: number
  answer: boolean
  events: MatchEvent[]
  t0: number
  /** The item from which a finger is drawing a line. */
  from: Item | null
}

const current = () => running<MatchSession>("match")

/** The session, while its round still takes taps. */
function open(): MatchSession | null {
  const s = current()
  return s && !s.round.done && !s.answer ? s : null
}

export function crMatchStart(setKey: string): void {
  const set = CR.matchByKey.get(setKey)
  if (!set?.pairs.length) return
  begin<MatchSession>({
    kind: "match",
    setKey,
    round: new MatchRound(set, S.cr.pairs, crSeed()),
    sel: null,
    wrong: null,
    hint: -1,
    misses: 0,
    hints: 0,
    answer: false,
    events: [],
    t0: performance.now(),
    from: null,
    again: () => crMatchStart(setKey),
    refit: crMatchRender,
  })
  freshPage("match", crLabel(set.name), crt(`status.match.ready.${set.kind}`))
  crMatchTools()
  crMatchRender()
}

export function crMatchRender(): void {
  const s = current()
  if (!s) return
  const { items, left, right, kind, matched } = s.round
  crMatchDraw(crBoard(), items, left, right, kind, { ...s, matched }, true)
}

export function crMatchTools(): void {
  $("crTools").replaceChildren()
  crBtn(crt("btn.hint"), "", showHint, "hint")
  crBtn(crt("btn.hint.show"), "", showAnswer, "answer")
}

function showHint(): void {
  const s = open()
  if (!s) return
  s.hint = pick(s.round.left.filter(pid => !s.round.matched.has(pid)))
  // whoever taps the blinking pair would else be judged by an item chosen before
  if (s.sel?.[1] !== s.hint) s.sel = null
  const nth = ++s.hints
  s.events.push({ r: "hint", pid: s.hint })
  crStatus(crt("status.match.hint"))
  crMatchRender()
  crLater(() => {
    if (s.hints !== nth) return
    s.hint = -1
    crMatchRender()
  }, 2200)
}

function showAnswer(): void {
  const s = open()
  if (!s) return
  s.answer = true
  s.events.push({ r: "answer" })
  crMatchRender()
  crMatchEnd()
}

export function crMatchTap(side: number, pid: number): void {
  const s = open()
  if (!s) return
  const a = s.sel
  s.sel = !a || (a[0] === side && a[1] !== pid) ? [side, pid] : null
  crStatus(crt(s.sel ? "status.match.pick" : `status.match.ready.${s.round.kind}`))
  if (a && a[0] !== side) judge(s, a, [side, pid])
  crMatchRender()
  if (s.round.done) crMatchEnd()
}

function judge(s: MatchSession, a: Item, b: Item): void {
  const r = s.round.tryPair(...a, ...b)
  if (r === "ignore") return
  s.events.push({ a, b, r })
  if (r === "right") {
    SFX.match()
    crStatus(pairText(s.round.kind, s.round.items[a[1]].map(artName)))
    return
  }
  const nth = ++s.misses
  s.wrong = [a, b]
  SFX.miss()
  crStatus(crt("status.match.wrong"))
  crLater(() => {
    if (s.misses !== nth) return
    s.wrong = null
    crMatchRender()
  }, 700)
}

export function crMatchEnd(): void {
  const s = current()
  if (!s) return
  const { events, misses, hints } = s
  const { n, items, left, right, kind, mset } = s.round
  const stars = MatchRound.stars(n, misses, hints, s.answer)
  const data = { items, left, right, setKind: kind, events, stars, misses, hints }
  const entry = crEntry("match", crLabel(mset.name), { stars, misses }, data)
  const told = s.answer ? crt("status.match.answer") : crt("status.match.done", n, crFmt(secondsSince(s.t0)))
  crStatus(told)
  if (s.answer) crAnswered("match", stars, entry)
  else crFinish("match", stars, `${crt("win.bravo")} ${told}`, entry)
}

/** The item to be paired there. */
function itemUnder(event: PointerEvent): Item | null {
  const item = document
    .elementFromPoint(event.clientX, event.clientY)
    ?.closest<HTMLElement>(".critem:not(.done)")
  return item?.dataset.pid ? [Number(item.dataset.side), Number(item.dataset.pid)] : null
}

const dropThread = () => crBoard().querySelector(".crthread")?.remove()

/**
 * A press chooses; what makes a pair counts when the finger lifts, for it may be drawing a line of its own while a
 * hand rests on another item.
 */
export const matchDrag: Drag = {
  start(press) {
    const s = open()
    const item = itemUnder(press)
    if (!s || !item) return false
    s.from = item
    if (s.sel?.[0] !== 1 - item[0]) crMatchTap(...item)
    return true
  },
  move(event) {
    const from = open()?.from
    if (!from) return
    const board = crBoard()
    const item = board.querySelector<HTMLElement>(`[data-side="${from[0]}"][data-pid="${from[1]}"]`)!
    const [x, y] = pointOn(board, event)
    const half = item.offsetWidth / 2
    dropThread()
    append(
      board.firstElementChild!,
      svg`<line class="crthread" x1="${item.offsetLeft + half}" y1="${item.offsetTop + half}" x2="${x}" y2="${y}"/>`,
    )
  },
  end(lift) {
    const s = open()
    const to = lift && itemUnder(lift)
    dropThread()
    if (!s?.from) return
    const { from } = s
    s.from = null
    if (!to) return
    const drawn = to[0] !== from[0]
    if (drawn) s.sel = from
    if (drawn || (to[1] === from[1] && s.sel?.[0] === 1 - to[0])) crMatchTap(...to)
  },
}
