import { sizeCanvas } from "../../kit/canvas.ts"
import { onDrag } from "../../kit/drag.ts"
import { $ } from "../../kit/page.ts"
import { change } from "../../kit/records.ts"
import { S } from "../../shell/settings.ts"
import { SFX } from "../../shell/sound.ts"
import { t } from "../../shell/texts.ts"
import { crCanvas } from "../canvas.ts"
import type { Icon } from "../icons.ts"
import { boxWith, choose, crBoardSize, crStatus, freshPage, place, stageOf, toolChip } from "../page.ts"
import { begin, CRS, saveWork } from "../session.ts"
import { crt } from "../texts.ts"
import { crBeadDown, crBeadMove, crBeadUp } from "./hand.ts"
import { crBeadLayout } from "./layout.ts"
import { BeadModel, crBoardSpec } from "./rules.ts"
import {
  type BeadSession,
  boardName,
  crBeadAreasOn,
  crBeadBegin,
  crBeadEnd,
  crBeadEntry,
  crBeadGuideOn,
  crBeadLog,
  crBeadRender,
  crBeadTell,
  currentBeads,
  whatToDo,
} from "./state.ts"
import { BEADS } from "./table.ts"

export const IRON_STEPS = 16
export const IRON_MS = 42

export function crBeadStart(boardKey: string): void {
  const spec = crBoardSpec(boardKey) ?? crBoardSpec("bear")
  if (!spec) return
  choose("bboard", spec.key)
  const board = freshPage("beads", boardName(spec.key), whatToDo(spec))
  const first = { model: new BeadModel(spec), erase: false }
  crBeadTools(first)
  const [W, H] = crBoardSize()
  const { cv, ctx } = crCanvas(W, H)
  const stage = stageOf(W, H, [cv])
  board.append(stage)
  const s: BeadSession = begin<BeadSession>({
    kind: "beads",
    spec,
    ...first,
    cur: BEADS.colours.has(S.cr.bcolour) ? S.cr.bcolour : "R",
    carry: null,
    mode: null,
    busy: false,
    ironFront: null,
    events: [],
    gesture: null,
    said: false,
    cv,
    ctx,
    W,
    H,
    L: crBeadLayout(W, H, spec, true),
    last: [0, 0],
    savedAt: 0,
    draft: null,
    refit: crBeadRefit,
    keep() {
      const steps = s.events.length
      if (steps >= 5 && steps !== s.savedAt) saveWork(s, steps, crBeadEntry(s))
    },
  })
  onDrag(cv, { start: crBeadDown, move: crBeadMove, end: crBeadUp })
  crBeadRender()
}

/** On a turned device the board and its bowls take the new room. */
function crBeadRefit(): void {
  const s = currentBeads()
  const [W, H] = crBoardSize()
  if (!s || !W || !H) return
  crBeadUp()
  place(s.cv.parentElement!, 0, 0, W, H)
  sizeCanvas(s.cv, W, H)
  change(s, { W, H, L: crBeadLayout(W, H, s.spec, true) })
  crBeadRender()
}

export function crBeadTools({ model, erase }: Pick<BeadSession, "model" | "erase"> = currentBeads()!): void {
  const chip = (icon: Icon, label: string, action: (s: BeadSession) => void, on?: boolean) => {
    const press = () => {
      const s = currentBeads()
      if (!s) return
      // the other hand may still be on the board: its gesture comes first in the log
      crBeadUp()
      action(s)
      crBeadTools()
      crBeadRender()
    }
    return toolChip(icon, label, press, on)
  }
  const flipPattern = (s: BeadSession) => {
    choose("bguide", !crBeadGuideOn())
    if (!s.model.ironed && !s.said) crBeadTell(s)
  }
  const flipAreas = () => {
    const on = !crBeadAreasOn()
    S.cr.bguide = true
    choose("bareas", on)
  }
  const ofPattern = [
    chip("pattern", crt("lbl.bead.pattern"), flipPattern, crBeadGuideOn()),
    chip("areas", t("bead_areas"), flipAreas, crBeadAreasOn()),
  ]
  $("crTools").replaceChildren(
    boxWith("crrow", [
      chip("undo", crt("btn.bead.undo"), crBeadUndo),
      chip("redo", crt("btn.bead.redo"), crBeadRedo),
      chip("eraser", crt("btn.eraser"), s => (s.erase = !s.erase), erase),
      chip("mirror", crt("lbl.bead.mirror"), () => choose("bmirror", !S.cr.bmirror), !!S.cr.bmirror),
      ...(model.spec.guide ? ofPattern : []),
      chip("iron", crt(model.ironed ? "btn.bead.uniron" : "btn.bead.iron"), crBeadIron, model.ironed),
      chip("clear", crt("btn.clearpage"), crBeadClear),
      chip("save", crt("btn.bead.save"), crBeadSave),
    ]),
  )
}

/** The session, unless the iron is on its way. */
function atRest(): BeadSession | null {
  const s = currentBeads()
  return s && !s.busy ? s : null
}

function setIroned(s: BeadSession, ironed: boolean): void {
  s.model.ironed = ironed
  s.events.push({ r: ironed ? "iron" : "uniron", diff: [] })
  crStatus(crt(ironed ? "status.bead.ironed" : "status.bead.ready"))
}

export function crBeadClear(): void {
  const s = atRest()
  if (!s) return
  if (s.model.ironed) setIroned(s, false)
  if (!s.model.count()) return
  crBeadBegin("clear")
  s.model.beads.clear()
  crBeadEnd()
}

export function crBeadIron(): void {
  const s = atRest()
  if (!s) return
  if (s.model.ironed) setIroned(s, false)
  else if (s.model.count()) sweepIron(s)
  else crStatus(crt("status.bead.empty"))
}

function sweepIron(s: BeadSession): void {
  const frontAt = (step: number) => s.L.ox + s.L.cell * (((s.spec.w + 4) * step) / IRON_STEPS - 2)
  let step = 0
  s.busy = true
  s.ironFront = frontAt(0)
  const stop = CRS.timers.every(IRON_MS, () => {
    s.busy = ++step < IRON_STEPS
    s.ironFront = s.busy ? frontAt(step) : null
    if (!s.busy) {
      stop()
      setIroned(s, true)
      SFX.match()
      crBeadTools()
    }
    crBeadRender()
  })
}

function step(s: BeadSession, way: "undo" | "redo"): void {
  const before = s.model.beads
  if (!s.model[way]()) return
  // a finished pattern that comes back has had its fanfare
  s.said = true
  crBeadLog(way, before)
}

export function crBeadUndo(): void {
  const s = atRest()
  if (s?.model.ironed) setIroned(s, false)
  else if (s) step(s, "undo")
}

export function crBeadRedo(): void {
  const s = atRest()
  if (s && !s.model.ironed) step(s, "redo")
}

export function crBeadSave(): void {
  const s = currentBeads()
  if (!s) return
  if (!s.model.count()) crStatus(crt("status.bead.empty"))
  else if ((!s.draft && s.savedAt === s.events.length) || saveWork(s, s.events.length, crBeadEntry(s), 2)) {
    // a picture that the child chose to keep is never replaced
    s.draft = null
    crStatus(crt("status.bead.saved", boardName(s.spec.key)))
    SFX.match()
  } else crStatus(crt("status.bead.unsaved"))
}
