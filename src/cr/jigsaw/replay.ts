import { isRecord, isText, listOf, own } from "../../kit/records.ts"
import type { ReplayPlayer } from "../../shell/activity.ts"
import { isNear, isNumber, isSeed, isWhole } from "../checks.ts"
import { fitStage, sizeOf, stageOf } from "../page.ts"
import { good, MOST_STEPS, plain, type Stored, stepper } from "../player.ts"
import { CR } from "../store.ts"
import { crt } from "../texts.ts"
import { cutPicture, DROP_TEXTS, frameAndTray, LOOSE_LEVEL, showPiece } from "./draw.ts"
import { crJigLayout, type JigEvent, type Logged, putPieces } from "./rules.ts"

const isSide = (side: unknown): side is number => isNumber(side) && side >= 40 && side <= 5000

export function crReplayJigsaw(data: Stored): ReplayPlayer | null {
  const { cols, rows, seed } = data
  const pic = CR.picByKey.get(data.pic as string)
  if (!pic || !isWhole(cols, 1, 12) || !isWhole(rows, 1, 12) || !isSeed(seed)) return null
  const all = cols * rows
  const isLogged = (one: unknown): one is Logged =>
    Array.isArray(one) &&
    isWhole(one[0], 0, rows - 1) &&
    isWhole(one[1], 0, cols - 1) &&
    isNear(one[2]) &&
    isNear(one[3])
  const isEvent = (e: unknown): e is JigEvent =>
    isRecord(e) &&
    isText(e.r) &&
    !!own(DROP_TEXTS, e.r) &&
    isWhole(e.n, 0, all) &&
    !!listOf(e.moved, isLogged, all)
  const init = listOf(data.init, isLogged, all)
  const events = listOf(data.events, isEvent, MOST_STEPS)
  const size = listOf(data.stage, isSide)
  if (init?.length !== all || !events || (data.stage && size?.length !== 2)) return null

  const build = (box: HTMLElement) => {
    const [W, H] = size ?? sizeOf(box)
    // older games had the largest board
    const L = crJigLayout(W, H, pic, isNumber(data.scale) ? Math.max(0.01, data.scale) : undefined)
    const pieces = cutPicture(pic, L, cols, rows, seed)
    const stage = stageOf(W, H, [...frameAndTray(L), ...pieces.map(piece => piece.el)])
    box.classList.add("crjig")
    box.replaceChildren(stage)
    return { L, pieces, stage }
  }
  let built: ReturnType<typeof build> | undefined

  return stepper(events, (box, done) => {
    if (built?.stage.parentElement !== box) built = build(box)
    const { L, pieces, stage } = built
    const last = done.at(-1)
    putPieces(pieces, cols, L, [...init, ...done.flatMap(event => event.moved)])
    for (const piece of pieces) {
      const marked = !piece.placed && !!last?.moved.some(([r, c]) => r === piece.r && c === piece.c)
      showPiece(piece, LOOSE_LEVEL + Number(marked)).classList.toggle("rpmark", marked)
    }
    fitStage(stage, Infinity)
    if (!last) return undefined
    const [count] = crt("status.jigsaw.count", last.n, all, "").split("   ")
    return (last.r === "drop" ? plain : good)(`${crt(DROP_TEXTS[last.r])}  ${count}`)
  })
}
