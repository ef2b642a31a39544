import type { ReplayEntry } from "../../shell/activity.ts"
import type { Point } from "../../shell/prims.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import type { Pen } from "../canvas.ts"
import { crStatus } from "../page.ts"
import { type CraftorySession, crEntry, running, type Work } from "../session.ts"
import { crt } from "../texts.ts"
import { type BeadDrawState, crBeadDraw } from "./draw.ts"
import { type BeadLayout, crBeadOverTray } from "./layout.ts"
import {
  BEAD_REACH,
  type BeadBoardSpec,
  type BeadDiff,
  type BeadModel,
  type Beads,
  beadDiff,
  type Peg,
} from "./rules.ts"

export interface BeadEvent {
  r: "bowl" | "pour" | "move" | "erase" | "undo" | "redo" | "clear" | "iron" | "uniron"
  diff: BeadDiff
}

/** A bead in the hand; one from a bowl has no `src`. */
export interface Carried {
  letter: string
  src: Peg | null
  x: number
  y: number
}

export interface BeadSession extends CraftorySession, Work {
  kind: "beads"
  spec: BeadBoardSpec
  model: BeadModel
  cur: string
  carry: Carried | null
  mode: "pour" | "erase" | null
  /** The rubber is on. */
  erase: boolean
  /** The iron is on its way. */
  busy: boolean
  ironFront: number | null
  events: BeadEvent[]
  gesture: { kind: BeadEvent["r"]; before: Beads } | null
  /** The finished pattern has been told. */
  said: boolean
  cv: HTMLCanvasElement
  ctx: Pen
  W: number
  H: number
  L: BeadLayout
  last: Point
}

export const currentBeads = () => running<BeadSession>("beads")

export const boardName = (key: string): string => crt(`bead.board.${key}`)

export const crBeadGuideOn = (): boolean => S.cr.bguide !== false

/** The areas show only with the pattern. */
export const crBeadAreasOn = (): boolean => S.cr.bareas && crBeadGuideOn()

export const whatToDo = ({ guide }: BeadBoardSpec): string =>
  crt(guide && crBeadGuideOn() ? "status.bead.copy" : "status.bead.ready")

/** Where a bead let go at that point would land. */
export function crBeadPegNear({ model, L }: BeadSession, [x, y]: Point): Peg | null {
  return crBeadOverTray(L, [x, y])
    ? null
    : model.nearestPeg((x - L.ox) / L.cell, (y - L.oy) / L.cell, BEAD_REACH)
}

export function crBeadState(s: BeadSession): BeadDrawState {
  const { spec, model, cur, carry, ironFront } = s
  return {
    spec,
    beads: model.beads,
    ironed: model.ironed,
    guide: crBeadGuideOn(),
    areas: crBeadAreasOn(),
    mirror: S.cr.bmirror,
    cur,
    carry,
    carryTarget: carry && crBeadPegNear(s, [carry.x, carry.y]),
    ironFront,
    tray: true,
  }
}

export function crBeadRender(): void {
  const s = currentBeads()
  if (s) crBeadDraw(s.ctx, s.W, s.H, crBeadState(s), s.L)
}

export function crBeadLog(kind: BeadEvent["r"], before: Beads): void {
  const s = currentBeads()!
  const diff = beadDiff(before, s.model.beads)
  if (!diff.length) return
  s.events.push({ r: kind, diff })
  crBeadTell(s)
}

/** Says how far the beads are: once they have changed, what the line said may be untrue. */
export function crBeadTell(s: BeadSession): void {
  const complete = crBeadGuideOn() && s.model.complete()
  crStatus(complete ? crt("status.bead.done") : whatToDo(s.spec))
  if (complete && !s.said) SFX.win()
  s.said = complete
}

export function crBeadBegin(kind: BeadEvent["r"]): void {
  const s = currentBeads()!
  s.model.begin()
  s.gesture = { kind, before: new Map(s.model.beads) }
}

export function crBeadEnd(): void {
  const s = currentBeads()
  if (!s?.gesture) return
  s.model.settle()
  crBeadLog(s.gesture.kind, s.gesture.before)
  s.gesture = null
}

export function crBeadEntry({ spec, model, events }: BeadSession): ReplayEntry {
  const summary = { stars: 0, steps: events.length, beads: model.count() }
  return crEntry("beads", boardName(spec.key), summary, { board: spec.key, events, ironed: model.ironed })
}
