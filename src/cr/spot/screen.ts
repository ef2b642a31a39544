import { range } from "../../kit/lists.ts"
import { pick } from "../../kit/random.ts"
import { SFX } from "../../shell/sound.ts"
import { crAnswered } from "../answer.ts"
import { pointOn } from "../canvas.ts"
import { crSeed } from "../chance.ts"
import { crBoard, crBtn, crStatus, freshPage } from "../page.ts"
import { begin, type CraftorySession, crEntry, crFinish, crLater, running, secondsSince } from "../session.ts"
import { CR } from "../store.ts"
import { crFmt, crLabel, crt } from "../texts.ts"
import { crSpotDraw, differenceText, type SpotDrawing, type SpotEvent } from "./draw.ts"
import { crSpotOk, SpotRound } from "./rules.ts"

interface SpotSession extends CraftorySession {
  kind: "spot"
  spotKey: string
  round: SpotRound
  found: Set<number>
  misses: number
  hints: number
  hint: number
  answer: boolean
  events: SpotEvent[]
  t0: number
  draw?: SpotDrawing
}

const current = () => running<SpotSession>("spot")

/** The session, while something is left to find. */
function open(): SpotSession | null {
  const s = current()
  return s && !s.answer && s.found.size < s.round.count ? s : null
}

export function crSpotStart(spotKey: string): void {
  const spot = CR.spotByKey.get(spotKey)
  if (!spot || !crSpotOk(spot)) return
  let round = new SpotRound(spot, crSeed())
  // a pool with broken entries can deal nothing but those
  while (!round.count) round = new SpotRound(spot, crSeed())
  begin<SpotSession>({
    kind: "spot",
    spotKey,
    round,
    found: new Set(),
    misses: 0,
    hints: 0,
    hint: -1,
    answer: false,
    events: [],
    t0: performance.now(),
    again: () => crSpotStart(spotKey),
    refit: crSpotRender,
  })
  freshPage("spot", crLabel(spot.name), crt("status.spot.ready"))
  crBtn(crt("btn.hint"), "", showHint, "hint")
  crBtn(crt("btn.hint.show"), "", showAnswer, "answer")
  crSpotRender()
}

export function crSpotRender(): void {
  const s = current()
  if (s) s.draw = crSpotDraw(crBoard(), s.round, s, true)
}

function showHint(): void {
  const s = open()
  if (!s) return
  s.hint = pick(range(0, s.round.count).filter(k => !s.found.has(k)))
  const nth = ++s.hints
  s.events.push({ r: "hint", k: s.hint })
  crStatus(crt("status.spot.hint"))
  crSpotRender()
  crLater(() => {
    if (s.hints !== nth) return
    s.hint = -1
    crSpotRender()
  }, 2500)
}

function showAnswer(): void {
  const s = open()
  if (!s) return
  s.answer = true
  s.events.push({ r: "answer" })
  crSpotRender()
  crSpotEnd()
}

export function crSpotTap(side: number, event: PointerEvent): void {
  const s = open()
  if (!s?.draw) return
  const { L, cans } = s.draw
  const [x, y] = pointOn(cans[side], event).map(pixels => pixels / L.scale)
  const k = s.round.hit(x, y)
  if (k === null) {
    s.misses++
    s.events.push({ r: "miss", side, x, y })
    SFX.miss()
    crStatus(crt("status.spot.miss"))
  } else if (!s.found.has(k)) {
    s.found.add(k)
    s.events.push({ r: "found", k, side })
    SFX.match()
    const count = crt("status.spot.count", s.found.size, s.round.count, s.misses, crFmt(secondsSince(s.t0)))
    crStatus(`${differenceText(s.round, k)}   ${count}`)
    crSpotRender()
    if (!open()) crSpotEnd()
  }
}

export function crSpotEnd(): void {
  const s = current()
  if (!s) return
  const { round, events, misses, hints } = s
  const stars = SpotRound.stars(misses, hints, s.answer)
  const data = { spot: s.spotKey, seed: round.seed, events, stars, misses, hints }
  const entry = crEntry("spot", crLabel(round.spot.name), { stars, misses }, data)
  const told = s.answer
    ? crt("status.spot.answer")
    : crt("status.spot.done", round.count, crFmt(secondsSince(s.t0)))
  crStatus(told)
  if (s.answer) crAnswered("spot", stars, entry)
  else crFinish("spot", stars, `${crt("win.bravo")} ${told}`, entry)
}
