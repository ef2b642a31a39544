import { isRecord, isText, listOf } from "../../kit/records.ts"
import type { ReplayPlayer } from "../../shell/activity.ts"
import { crCanvas } from "../canvas.ts"
import { isColour, isPoint, isSeed, isWhole } from "../checks.ts"
import { sizeOf } from "../page.ts"
import { good, MOST_STEPS, plain, type Stored, stepper } from "../player.ts"
import { CR } from "../store.ts"
import { actText, crColDraw, crColLayout } from "./draw.ts"
import { applyAct, type ColourAct, emptySheet } from "./rules.ts"

const isStroke = (s: unknown) =>
  isRecord(s) &&
  isColour(s.colour) &&
  isWhole(s.w, 1, 100) &&
  isSeed(s.seed) &&
  !!listOf(s.pts, isPoint, MOST_STEPS)?.length

function isAct(act: unknown): act is ColourAct {
  if (!isRecord(act)) return false
  if (act.t === "fill") return isText(act.id) && isColour(act.c)
  if (act.t === "unfill") return isText(act.id)
  if (act.t === "stroke") return isStroke(act.s)
  if (act.t === "unstroke") return isWhole(act.idx, 0, MOST_STEPS)
  return act.t === "clear" || act.t === "undo"
}

export function crReplayColour(data: Stored): ReplayPlayer | null {
  const pic = CR.picByKey.get(data.pic as string)
  const acts = listOf(data.acts, isAct, MOST_STEPS)
  if (!pic || !acts) return null
  return stepper(acts, (box, done) => {
    const sheet = emptySheet()
    for (const act of done) applyAct(sheet, act)
    const [W, H] = sizeOf(box)
    const { cv, ctx } = crCanvas(W, H)
    crColDraw(ctx, W, H, pic, sheet.fills, sheet.strokes, false, crColLayout(pic, W, H))
    box.replaceChildren(cv)
    const act = done.at(-1)
    return act && (act.t === "fill" || act.t === "stroke" ? good : plain)(actText(pic, act))
  })
}
