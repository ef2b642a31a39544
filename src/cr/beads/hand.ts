import type { Point } from "../../shell/prims.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import { pointOn } from "../canvas.ts"
import { choose, crStatus } from "../page.ts"
import { crt } from "../texts.ts"
import { crBeadBowlAt, crBeadCellAt, crBeadCellsBetween, crBeadOverTray } from "./layout.ts"
import type { Peg } from "./rules.ts"
import {
  type BeadSession,
  type Carried,
  crBeadBegin,
  crBeadEnd,
  crBeadPegNear,
  crBeadRender,
  currentBeads,
} from "./state.ts"

/* What a finger does on the bead board: it carries, pours and rubs out. */

export const crBeadXY = (event: PointerEvent): Point => pointOn(currentBeads()!.cv, event)

function mirrored({ model }: BeadSession, peg: Peg): Peg[] {
  const twin = S.cr.bmirror && model.twin(...peg)
  return twin ? [peg, twin] : [peg]
}

export function crBeadPlace(c: number, r: number, letter: string, replace: boolean): void {
  const s = currentBeads()!
  for (const peg of mirrored(s, [c, r])) if (replace || !s.model.at(...peg)) s.model.put(...peg, letter)
}

export function crBeadRemove(c: number, r: number): void {
  const s = currentBeads()!
  for (const peg of mirrored(s, [c, r])) s.model.take(...peg)
}

/** Is the board ironed? Then the status line says how to go on. */
export function crBeadLocked(): boolean {
  const locked = !!currentBeads()?.model.ironed
  if (locked) crStatus(crt("status.bead.lock"))
  return locked
}

/** A stroke may begin beside the board: it counts from its first peg on. */
function sweep(s: BeadSession, pegs: Peg[]): void {
  if (pegs.length && !s.gesture) crBeadBegin(s.mode!)
  for (const peg of pegs)
    if (s.mode === "erase") crBeadRemove(...peg)
    else crBeadPlace(...peg, s.cur, false)
}

/** A press may begin anew, and then pours on from its own bead. */
const pourers = new WeakSet<PointerEvent>()

/** Tells whether the press began a gesture. */
export function crBeadDown(event: PointerEvent): boolean {
  const s = currentBeads()
  if (!s || s.busy || crBeadLocked()) return false
  const [x, y] = (s.last = crBeadXY(event))
  const bowl = !s.erase && crBeadBowlAt(s.L, s.last)
  const peg = crBeadCellAt(s, s.last)
  if (bowl) {
    choose("bcolour", (s.cur = bowl))
    crBeadBegin("bowl")
    s.carry = { letter: bowl, src: null, x, y }
  } else if (!s.erase && peg && s.model.at(...peg) && !pourers.has(event)) {
    crBeadBegin("move")
    s.carry = { letter: s.model.take(...peg)!, src: peg, x, y }
  } else if (s.erase || !crBeadOverTray(s.L, s.last)) {
    s.mode = s.erase ? "erase" : "pour"
    pourers.add(event)
    if (peg) sweep(s, [peg])
  } else return false
  crBeadRender()
  return true
}

export function crBeadMove(event: PointerEvent): void {
  const s = currentBeads()
  if (!s?.mode && !s?.carry) return
  const point = crBeadXY(event)
  if (s.carry) [s.carry.x, s.carry.y] = point
  else sweep(s, crBeadCellsBetween(s, s.last, point))
  s.last = point
  crBeadRender()
}

/** Ends the gesture under way; without an event, where the finger was last seen. */
export function crBeadUp(event?: PointerEvent): void {
  const s = currentBeads()
  if (!s?.mode && !s?.carry) return
  if (s.carry) crBeadDrop(s.carry, ...(event ? crBeadXY(event) : s.last))
  s.carry = s.mode = null
  crBeadEnd()
  crBeadRender()
}

/** No drop is refused: the bead finds the nearest peg, its bowl or its old place. */
export function crBeadDrop({ letter, src }: Carried, x: number, y: number): void {
  const s = currentBeads()!
  const target = crBeadPegNear(s, [x, y])
  if (target && src) {
    const there = s.model.at(...target)
    s.model.put(...target, letter)
    if (there) s.model.put(...src, there)
    else SFX.flip()
  } else if (target) {
    crBeadPlace(...target, letter, true)
    SFX.flip()
  } else if (src && crBeadOverTray(s.L, [x, y])) {
    crBeadRemove(...src)
    crBeadEnd()
    crStatus(crt("status.bead.back"))
  } else if (src) s.model.put(...src, letter)
}
