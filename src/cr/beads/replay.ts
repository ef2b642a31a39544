import { isRecord, isText, listOf, own } from "../../kit/records.ts"
import type { ReplayPlayer } from "../../shell/activity.ts"
import { tf } from "../../shell/texts.ts"
import { crCanvas } from "../canvas.ts"
import { sizeOf } from "../page.ts"
import { good, MOST_STEPS, type Stored, stepper, tip } from "../player.ts"
import { crt } from "../texts.ts"
import { crBeadDraw } from "./draw.ts"
import { crBeadLayout } from "./layout.ts"
import { type BeadDiff, type Beads, crBoardSpec } from "./rules.ts"
import type { BeadEvent } from "./state.ts"

const CAPTIONS: Record<BeadEvent["r"], [key: string, kind: typeof good]> = {
  bowl: ["rp_bd_put", good],
  pour: ["rp_bd_pour", good],
  move: ["rp_bd_move", good],
  erase: ["rp_bd_erase", tip],
  undo: ["rp_bd_undo", tip],
  redo: ["rp_bd_redo", good],
  clear: ["rp_bd_clear", tip],
  iron: ["rp_bd_iron", good],
  uniron: ["rp_bd_uniron", good],
}

const isChange = (one: unknown): one is BeadDiff[0] =>
  Array.isArray(one) && isText(one[0]) && (one[1] === null || (isText(one[1]) && one[1].length === 1))

const isEvent = (e: unknown): e is BeadEvent => isRecord(e) && isText(e.r) && !!listOf(e.diff, isChange)

export function crReplayBeads(data: Stored): ReplayPlayer | null {
  const spec = crBoardSpec(data.board as string)
  const events = listOf(data.events, isEvent, MOST_STEPS)
  if (!spec || !events) return null
  return stepper(events, (box, done) => {
    const beads: Beads = new Map()
    let ironed = false
    for (const { r, diff } of done) {
      for (const [peg, letter] of diff)
        if (letter && spec.pegSet.has(peg)) beads.set(peg, letter)
        else beads.delete(peg)
      if (r === "iron" || r === "uniron") ironed = r === "iron"
    }
    const [W, H] = sizeOf(box)
    const { cv, ctx } = crCanvas(W, H)
    crBeadDraw(ctx, W, H, { spec, beads, ironed }, crBeadLayout(W, H, spec, false))
    box.replaceChildren(cv)

    const last = done.at(-1)
    if (!last) return undefined
    const [key, kind] = own(CAPTIONS, last.r) ?? CAPTIONS.move
    const n = last.diff.filter(([, letter]) => (last.r === "erase" ? !letter : letter)).length
    return kind(`${tf(key, { n })}  ${crt("status.bead.count", beads.size)}`)
  })
}
