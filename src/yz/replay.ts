import { draw, html } from "../kit/markup.ts"
import type { ReplayPlayer } from "../shell/activity.ts"
import { framePlayer } from "../table/replay.ts"
import { yzRenderCard, yzRenderDice, yzRenderStrip } from "./draw.ts"
import { yzGameAt, yzIsReplay, yzReplayCaption } from "./steps.ts"
import { yzt } from "./texts.ts"

export function yzReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!yzIsReplay(data)) return null
  return framePlayer(yzt("yz_title"), "yzboard", [null, ...data.events], (box, event, n) => {
    if (!box.firstChild)
      draw(box, html`<div class="yzstrip"></div><div class="yzdice"></div><div class="yzcard"></div>`)
    const [strip, dice, card] = box.children
    const [game, before] = yzGameAt(data, n)
    const mover = event?.p ?? 0
    const fresh = event?.t === "score" ? event.cat : undefined
    yzRenderStrip(strip, game, mover)
    // a write has cleared the dice that it was made with
    yzRenderDice(dice, { dice: fresh ? before.dice : game.dice, held: game.held })
    yzRenderCard(card, game, mover, { fresh })
    return yzReplayCaption(data, n, game, before)
  })
}
