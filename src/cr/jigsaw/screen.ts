import { onDrag } from "../../kit/drag.ts"
import { draw, html } from "../../kit/markup.ts"
import { $ } from "../../kit/page.ts"
import { askFirst } from "../../shell/dialog.ts"
import type { Point } from "../../shell/prims.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import { pointOn } from "../canvas.ts"
import { crRng, crSeed } from "../chance.ts"
import { crBoardSize, crBtn, crStatus, fitStage, freshPage, place, stageOf } from "../page.ts"
import { crThumb } from "../pictures.ts"
import {
  begin,
  CRS,
  type CraftorySession,
  celebrate,
  crAgain,
  crEntry,
  running,
  secondsSince,
} from "../session.ts"
import { CR, type ScenePicture } from "../store.ts"
import { crFmt, crLabel, crt } from "../texts.ts"
import { cutPicture, DROP_TEXTS, frameAndTray, type JigPiece, LOOSE_LEVEL, showPiece } from "./draw.ts"
import { type JigRecord, leaveJigsaw, leftJigsaw } from "./left.ts"
import {
  crJigLayout,
  crJigScatter,
  dropPiece,
  groupOf,
  JIG_SIZES,
  type JigEvent,
  type Jigsaw,
  type Logged,
  linksOf,
  logged,
  pieceAt,
  pieceKey,
  placedCount,
  putPieces,
  relaid,
  roomyLayout,
} from "./rules.ts"

interface JigDrag {
  piece: JigPiece
  group: JigPiece[]
  /** Where the pointer and each member were at the press. */
  from: Point
  starts: Point[]
}

interface JigSession extends CraftorySession, Jigsaw<JigPiece> {
  kind: "jigsaw"
  pic: ScenePicture
  cols: number
  rows: number
  seed: number
  events: JigEvent[]
  t0: number
  done: boolean
  /** The last stacking level handed out. */
  z: number
  ghost: boolean
  stage: HTMLElement
  pieces: JigPiece[]
  init: Logged[]
  drag: JigDrag | null
}

const current = () => running<JigSession>("jigsaw")

export function crJigStart(picKey: string): void {
  const pic = CR.picByKey.get(picKey) ?? CR.pics[0]
  if (!pic) return
  const [cols, rows] = JIG_SIZES[S.cr.jig]
  const board = freshPage("jigsaw", crLabel(pic.name), crt("status.jigsaw.ready"))
  board.classList.add("crjig")
  crBtn(crt("btn.newjigsaw"), "", cutAgain, "scissors")
  const flipGhost = () => {
    ghostButton.classList.toggle("go", (s.ghost = !s.ghost))
    crJigRender()
  }
  const ghostButton = crBtn(crt("lbl.ghost"), "", flipGhost, "picture")
  const left = leftJigsaw(pic.key, cols, rows)
  const [W, H] = left?.stage ?? crBoardSize()
  const stage = board.appendChild(stageOf(W, H, []))
  const s = begin<JigSession>({
    kind: "jigsaw",
    pic,
    cols,
    rows,
    seed: left?.seed ?? crSeed(),
    links: linksOf(left?.events ?? []),
    events: left?.events ?? [],
    t0: performance.now() - 1000 * (left?.secs ?? 0),
    done: false,
    z: LOOSE_LEVEL,
    ghost: false,
    W,
    H,
    L: left ? crJigLayout(W, H, pic, left.scale) : roomyLayout(W, H, pic, cols, rows),
    stage,
    pieces: [],
    byRC: new Map(),
    init: [],
    drag: null,
    again() {
      leaveJigsaw(recordOf(s), false)
      crJigStart(picKey)
    },
    refit: crJigRefit,
    keep() {
      if (!s.done && hasBegun(s)) leaveJigsaw(recordOf(s), true)
    },
  })
  crJigBuild()
  crJigRefit()
  crJigBind(stage)
  crJigTick()
}

const hasBegun = (s: JigSession): boolean => placedCount(s) + s.links.size > 0

const recordOf = ({ pic, cols, rows, seed, init, events, t0, W, H, L }: JigSession): JigRecord => ({
  pic: pic.key,
  cols,
  rows,
  seed,
  init,
  events,
  secs: secondsSince(t0),
  stage: [W, H],
  scale: L.scale,
})

function cutAgain(): void {
  const s = current()
  if (!s || s.done) return
  const again = () => crAgain("jigsaw")
  if (hasBegun(s)) askFirst(crt("ask.newjigsaw"), [crt("btn.newjigsaw"), again], [crt("btn.goonjigsaw")])
  else again()
}

export function crJigBuild(): void {
  const s = current()!
  s.pieces = cutPicture(s.pic, s.L, s.cols, s.rows, s.seed)
  s.byRC = new Map(s.pieces.map(piece => [pieceKey(piece), piece]))
  crJigScatter(s.pieces, s.L.tray, crRng(s.seed))
  s.init = s.pieces.map(piece => logged(piece, s.L))
  putPieces(
    s.pieces,
    s.cols,
    s.L,
    s.events.flatMap(event => event.moved),
  )
  for (const piece of s.pieces) showPiece(piece, LOOSE_LEVEL)
  crJigRender()
}

/** On a turned device the jigsaw is laid out anew, and its log with it. */
function crJigRefit(): void {
  const s = current()
  const [W, H] = crBoardSize()
  if (!s || !W || !H) return
  if (s.done) fitStage(s.stage)
  if (s.done || (s.W === W && s.H === H)) return
  if (s.drag) crJigDrop(s.drag)
  const from = s.L
  const { cols, rows } = s
  const L = roomyLayout(W, H, s.pic, cols, rows)
  const events = s.events.map(event => ({
    ...event,
    moved: relaid(event.moved, from, L, [from.bw / cols, from.bh / rows]),
  }))
  Object.assign(s, { W, H, L, events })
  place(s.stage, 0, 0, W, H)
  crJigBuild()
}

export function crJigRender(): void {
  const s = current()
  if (!s) return
  const { bx, by, bw, bh } = s.L
  if (s.drag) crJigDrop(s.drag)
  s.stage.replaceChildren(...frameAndTray(s.L), ...s.pieces.map(piece => piece.el))
  if (s.ghost) s.stage.appendChild(place(crThumb(s.pic, bw), bx, by, bw, bh)).className = "crjigghost"
  crJigCount()
}

export const crJigGroup = (p: JigPiece): JigPiece[] => groupOf(current()!, p)

/** A piece's box has empty corners, so the stage itself finds the piece under the finger. */
export function crJigBind(stage: HTMLElement): void {
  onDrag(stage, {
    start(event) {
      const s = current()
      if (!s || s.done) return false
      const from = pointOn(stage, event)
      const stack = s.pieces.toSorted((a, b) => Number(a.el.style.zIndex) - Number(b.el.style.zIndex))
      const piece = pieceAt(stack, from)
      if (!piece) return false
      const group = crJigGroup(piece)
      s.drag = { piece, group, from, starts: group.map(member => member.pos) }
      for (const member of group) showPiece(member, ++s.z)
      return true
    },
    move(event) {
      const drag = current()?.drag
      if (!drag) return
      const [x, y] = pointOn(stage, event)
      for (const [i, member] of drag.group.entries()) {
        member.pos = [drag.starts[i][0] + x - drag.from[0], drag.starts[i][1] + y - drag.from[1]]
        showPiece(member)
      }
    },
    end() {
      const drag = current()?.drag
      if (drag) crJigDrop(drag)
    },
  })
}

export function crJigDrop({ piece }: JigDrag): void {
  const s = current()!
  s.drag = null
  const event = dropPiece(s, piece)
  s.events.push(event)
  for (const member of crJigGroup(piece)) showPiece(member, ++s.z)
  if (event.r === "placed") SFX.match()
  if (event.r === "joined") SFX.flip()
  crStatus(crt(DROP_TEXTS[event.r]))
  crJigCount()
  if (event.n === s.pieces.length) crJigDone()
}

export function crJigCount(): void {
  const s = current()
  if (!s || s.done) return
  const count = crt("status.jigsaw.count", placedCount(s), s.pieces.length, crFmt(secondsSince(s.t0)))
  draw($("crTitle2"), html`${crLabel(s.pic.name)}<small><i> · </i>${count}</small>`)
}

export function crJigTick(): void {
  CRS.timers.every(1000, crJigCount)
}

export function crJigDone(): void {
  const s = current()
  if (!s || s.done) return
  s.done = true
  const record = recordOf(s)
  leaveJigsaw(record, false)
  const name = crLabel(s.pic.name)
  const pieces = s.pieces.length
  const summary = { stars: 0, steps: s.events.length, pieces }
  const entry = crEntry("jigsaw", `${name} · ${pieces}`, summary, record)
  const told = crt("status.jigsaw.done", pieces, crFmt(record.secs))
  crStatus(told)
  $("crTitle2").textContent = name
  celebrate("jigsaw", "🏆", `${crt("win.bravo")} ${told}`, entry, 800)
}
