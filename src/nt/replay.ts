import { redraw } from "../kit/redraw.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { framePlayer } from "../table/replay.ts"
import { NT_RANDOM_SLIP, type NtEvaluation, ntEvaluate, ntGet } from "./ai.ts"
import { type NtState, ntBoardHtml, ntStateOf, scrollToSeat } from "./draw.ts"
import { isNtJournal, ntBegin } from "./journal.ts"
import type { NtGame } from "./rules.ts"
import { ntt } from "./texts.ts"

interface NtFrame {
  kind: "deal" | "take" | "pass"
  /** The table after the step. */
  state: NtState
  round: number
  steady: boolean
  move?: { seat: number; card: number; pile: number; evaluation: NtEvaluation | null }
  /** By seat, on the move that ends a round. */
  scores?: number[]
}

/** Is it likely that no computer takes the next card on a whim? */
function isSteady({ players }: NtGame): boolean {
  const slips = players.map(({ isAi, difficulty }) => (isAi ? ntGet(NT_RANDOM_SLIP, difficulty) : 0))
  return slips.reduce((odds, slip) => odds * (1 - slip), 1) > 0.5
}

/** Every deal and every move, up to the first one that the rules refuse. */
export function ntFrames(data: unknown): NtFrame[] {
  if (!isNtJournal(data)) return []
  const g = ntBegin(data)
  const frames: NtFrame[] = []
  const steady = isSteady(g)
  for (const { order, moves } of data.rd) {
    g.startRound(order)
    frames.push({ kind: "deal", state: ntStateOf(g), round: g.roundNo, steady })
    for (const letter of moves) {
      const mover = g.current()
      const { difficulty } = mover
      mover.difficulty = "hard"
      const evaluation = !mover.isAi && mover.tokens ? ntEvaluate(g, mover) : null
      mover.difficulty = difficulty
      const move = { seat: g.turnIndex, card: g.activeCard!, pile: g.activeTokens, evaluation }
      const lapAgo = frames.at(-g.players.length)
      const passed = lapAgo?.round === g.roundNo ? lapAgo.move : null
      // whatever was expected, the card went round the table
      if (passed?.card === g.activeCard && passed.evaluation) passed.evaluation.comesBack = true
      const kind = letter === "t" ? "take" : "pass"
      if (!g[kind]()) return frames
      const scores = g.roundOver ? g.players.map(({ roundScores }) => roundScores.at(-1)!) : undefined
      frames.push({ kind, state: ntStateOf(g), round: g.roundNo, steady, move, scores })
    }
    if (!g.roundOver) break
  }
  return frames
}

function verdict(
  took: boolean,
  steady: boolean,
  { rawMarginal, marginal, threshold, comesBack }: NtEvaluation,
): [key: string, kind: string] | null {
  if (!took) {
    // a free card that goes round comes back with more tokens
    if (rawMarginal <= 0 && marginal <= threshold && !comesBack) return ["missed", "tip"]
    return marginal > threshold + 6 && rawMarginal > 6 ? ["wise", "memory"] : null
  }
  if (rawMarginal <= 0) return ["cheap", "memory"]
  if (marginal > threshold + 2)
    return comesBack ? (steady ? ["costly_back", "tip"] : null) : ["costly", "tip"]
  return marginal <= threshold ? ["fair", "memory"] : null
}

export function ntFrameCaption({ kind, state, round, steady, move, scores }: NtFrame): Caption {
  if (!move) return { text: ntt("nt_rp_deal", { r: round }), kind: "" }
  const { seat, card, pile, evaluation } = move
  const said = evaluation && verdict(kind === "take", steady, evaluation)
  let text = ntt(`nt_rp_${kind}`, {
    name: state.players[seat].name,
    card,
    pile: kind === "take" ? pile : pile + 1,
  })
  if (said) text += ` ${ntt(`nt_rp_${said[0]}`, { n: evaluation.rawMarginal })}`
  if (scores)
    text += `  ·  ${ntt("nt_rp_round_end")} ${state.players.map(({ name, total }, i) => `${name} ${scores[i]} (${total})`).join(", ")}`
  return { text, kind: said?.[1] ?? "" }
}

export const ntReplayPlayer = (data: unknown): ReplayPlayer | null =>
  framePlayer(ntt("nt_title"), "ntboard ntstatic", ntFrames(data), (box, frame) => {
    redraw(box, ntBoardHtml(frame.state, { all: true, marked: frame.move?.seat }))
    scrollToSeat(box, frame.move?.seat ?? frame.state.turn)
    return ntFrameCaption(frame)
  })
