import { namedFigure } from "../kit/figures.ts"
import type { Caption } from "../shell/activity.ts"
import { type RkJournal, type RkStep, rkGameFromJournal } from "./journal.ts"
import { rkHelpers, rkStaying } from "./keep.ts"
import { type Rack, type RackKey, rkKey, rkKeyCmp } from "./rack.ts"
import { rkMakeRng } from "./shuffles.ts"
import { rkRunPays } from "./table.ts"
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

/** A rack as a person sees it (its key), and how near it is to being in order. */
interface Worth {
  rack: Rack
  staying: number
  key: RackKey
}

/** A row only grows for good when its cards can stay. */
const longer = (a: Worth, b: Worth): boolean => b.key[0] > a.key[0] && b.staying > a.staying

const gain = (a: Worth, b: Worth): number => b.staying - a.staying || rkKeyCmp(b.key, a.key)

/** Judges a card that was kept or thrown. Where there is nothing true to say, it says nothing. */
function coaching({ kind, pre, racks, who, card, deckMax }: RkFrame): [kind: string, ...remarks: string[]] {
  const worth = (rack: Rack): Worth => ({ rack, staying: rkStaying(rack, deckMax), key: rkKey(rack) })
  /** Would one of those racks leave room for more cards? */
  const opens = (...racks: Worth[]) => {
    const now = rkHelpers(pre, deckMax)
    return racks.some(({ rack, staying }) => staying === before.staying && rkHelpers(rack, deckMax) > now)
  }
  const [before, after] = [worth(pre), worth(racks[who])]
  const options = pre.map((_, slot) => worth(pre.with(slot, card)))
  const best = options.reduce((a, b) => (gain(a, b) > 0 ? b : a))
  const done = { card, a: before.key[0], b: after.key[0], s: options.indexOf(best) + 1 }
  const possible = { ...done, b: best.key[0] }
  if (kind === "draw_discard") {
    if (longer(before, best)) return ["tip", rkt("rk_rp_missed", possible)]
    const helps = gain(before, best) > 0 || opens(...options)
    return helps ? [""] : ["memory", rkt("rk_rp_fine_disc", done)]
  }
  if (longer(before, after)) return ["memory", rkt("rk_rp_good", done)]
  if (gain(before, after) > 0) return longer(after, best) ? ["tip", rkt("rk_rp_best", possible)] : ["memory"]
  if (longer(after, before)) return longer(after, best) ? ["tip", rkt("rk_rp_worse", done)] : [""]
  if (done.a !== done.b || opens(after)) return [""]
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
  if (kind === "end") {
    const wise = human && rkRunPays(data.opt, frame.racks[who])
    return { text: rkt("rk_rp_end", { name }), kind: wise ? "memory" : "" }
  }
  if (kind === "none") return { text: rkt("rk_rp_none", { name }), kind: "" }
  const move = rkt(MOVES[kind], { name, card, s: (slot ?? 0) + 1, old: old ? rkt("rk_rp_old", { old }) : "" })
  const [verdict, ...remarks] = human && !frame.pre.includes(null) ? coaching(frame) : [""]
  return { text: [move, ...remarks].join(" "), kind: verdict }
}
