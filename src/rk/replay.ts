import { html, type Markup } from "../kit/markup.ts"
import { redraw } from "../kit/redraw.ts"
import type { ReplayPlayer } from "../shell/activity.ts"
import { withSigns } from "../shell/signs.ts"
import { framePlayer } from "../table/replay.ts"
import { rkEsc, rkMiniRack } from "./draw.ts"
import { type RkFrame, rkFrameCaption, rkFrames } from "./frames.ts"
import { rkIsJournal } from "./journal.ts"
import { rkt } from "./texts.ts"

function frameHtml(frame: RkFrame, names: readonly string[]): Markup {
  const { round, draw, top, who, slot, current, kind, totals, racks, deckMax } = frame
  const status = [
    rkt("rk_round", { r: round }),
    `${rkt("rk_draw")}: ${draw}`,
    `${rkt("rk_discard")}: ${top ?? "–"}`,
  ]
  const panels = names.map(
    (name, seat) =>
      html`<div class="rkpanel${seat === who && " moved"}"><div class="nthead"><b>${
        seat === current && kind !== "out" && withSigns("▶ ")
      }${rkEsc(name)}</b><span>${rkt("rk_total")} ${totals[seat]}</span></div>${rkMiniRack(racks[seat], deckMax, seat === who ? slot : null)}</div>`,
  )
  return html`<div class="rkstatus">${status.join("   ·   ")}</div>${panels}`
}

/** Steps through a finished game with every rack open. */
export function rkReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!rkIsJournal(data)) return null
  return framePlayer(rkt("rk_title"), "rkboard rkstatic", rkFrames(data), (box, frame) => {
    redraw(box, frameHtml(frame, data.names))
    return rkFrameCaption(frame, data)
  })
}
