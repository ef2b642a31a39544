import { namedFigure } from "../kit/figures.ts"
import type { Caption } from "../shell/activity.ts"
import { type RkJournal, type RkStep, rkGameFromJournal } from "./journal.ts"
import { type Rack, rkBestSlotForCard, rkKey, rkKeyCmp } from "./rack.ts"
import { rkMakeRng } from "./shuffles.ts"
import { rkt } from "./texts.ts"

/** The table after a step of the replay. */
export interface RkFrame extends Omit<RkStep, "kind" | "code"> {
  kind: RkStep["kind"] | "deal"
  racks: Rack[]
  draw: number
  top: number | null
  current: number
  round: number
  totals: number[]
  deckMax: number
  /** The mover's rack before the step. */
  pre: Rack
  human: boolean
}

const DEAL = { kind: "deal", who: -1, card: null, slot: null, old: null } as const

export function rkFrames(data: RkJournal): RkFrame[] {
  const frames: RkFrame[] = []
  rkGameFromJournal(data, rkMakeRng(data.shuffles), (g, done) => {
    const step = done ?? DEAL
    frames.push({
      ...step,
      racks: g.racks.map(rack => [...rack]),
      draw: g.drawPile.length,
      top: g.discardPile.at(-1) ?? null,
      current: g.current,
      round: g.roundNo,
      totals: [...g.totals],
      deckMax: g.deckMax,
      pre: frames.at(-1)?.racks[step.who] ?? [],
      human: g.kinds[step.who] === "human",
    })
  })
  return frames
}

/** Judges a card that was kept or thrown by the computer's own measure. */
function coaching({ kind, pre, racks, who, card }: RkFrame): [kind: string, ...remarks: string[]] {
  const [before, after] = [rkKey(pre), rkKey(racks[who])]
  const [slot, best] = rkBestSlotForCard(pre, card!)
  const done = { card, a: before[0], b: after[0], s: slot + 1 }
  const possible = { ...done, b: best[0] }
  if (kind === "draw_discard")
    return rkKeyCmp(best, before) > 0
      ? ["tip", rkt("rk_rp_missed", possible)]
      : ["memory", rkt("rk_rp_fine_disc", done)]
  if (rkKeyCmp(after, before) > 0) {
    const praise = done.b > done.a ? [rkt("rk_rp_good", done)] : []
    return rkKeyCmp(best, after) > 0 ? ["tip", ...praise, rkt("rk_rp_best", possible)] : ["memory", ...praise]
  }
  if (done.b < done.a) return ["tip", rkt("rk_rp_worse", done)]
  return [kind === "discard_place" ? "tip" : "", rkt("rk_rp_same", done)]
}

const MOVES = {
  draw_place: "rk_rp_draw_place",
  discard_place: "rk_rp_disc_place",
  draw_discard: "rk_rp_draw_disc",
}

export function rkFrameCaption(frame: RkFrame, data: RkJournal): Caption {
  const { kind, who, card, slot, old, human } = frame
  const name = data.names[who]
  if (kind === "deal" || kind === "next")
    return { text: rkt(data.opt.blitz ? "rk_replay_start_blitz" : "rk_replay_start"), kind: "" }
  if (kind === "out") {
    const totals = data.names.map((one, seat) => namedFigure(one, frame.totals[seat])).join(", ")
    return { text: `${rkt("rk_rp_out", { name })} ${rkt("rk_rp_total")} ${totals}`, kind: "memory" }
  }
  if (kind === "end") return { text: rkt("rk_rp_end", { name }), kind: human ? "memory" : "" }
  if (kind === "none") return { text: rkt("rk_rp_none", { name }), kind: "" }
  const move = rkt(MOVES[kind], { name, card, s: (slot ?? 0) + 1, old: old ? rkt("rk_rp_old", { old }) : "" })
  const [verdict, ...remarks] = human && !frame.pre.includes(null) ? coaching(frame) : [""]
  return { text: [move, ...remarks].join(" "), kind: verdict }
}
