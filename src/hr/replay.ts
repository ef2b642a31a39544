import { grade } from "../journal/grade.ts"
import { RangedRng } from "../journal/source.ts"
import { walkJournal } from "../journal/walk.ts"
import { html } from "../kit/markup.ts"
import { redraw } from "../kit/redraw.ts"
import { fillMarks } from "../kit/texts.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { captionOf, framePlayer } from "../table/replay.ts"
import { HrView, hrHeuristicScores } from "./ai.ts"
import { hrCardHtml, hrChip, hrTrackSvg, tableOf } from "./draw.ts"
import { HR_RULES } from "./journal.ts"
import type { HrCard, HrGame } from "./rules.ts"
import type { HrAct, HrFlow } from "./steps.ts"
import { aboutSeat, hrAn, hrEventText, hrName, hrt, playText, raceLines } from "./texts.ts"

/** What to say of the person's play, before it is carried out. */
export function hrTip(g: HrGame, cards: readonly HrCard[]): Caption | null {
  const played = [cards[0][0], cards.length, Number(cards.some(card => card[1]))].join()
  const scores = hrHeuristicScores(new HrView(g, 0), { uniform: () => 0 })
  const found = grade(
    scores,
    ([, option]) => option.join() === played,
    ([score]) => score,
    { good: 0.02, better: 0.4 },
  )
  if (!found || found.kind === "between") return null
  if (found.kind === "good") return { text: hrt("hr_tip_good"), kind: "memory" }
  const [a, k, howl] = found.best[1]
  return { text: fillMarks(hrt("hr_tip_better"), [k, hrAn(a), howl ? hrt("hr_howl") : ""]), kind: "tip" }
}

const frameOf = (g: HrGame, lines: string[], tip: Caption | null = null) => ({
  ground: { stream: g.stream, turbo: g.turbo },
  pos: [...g.pos],
  podium: [...g.podium],
  table: tableOf(g),
  seats: g.players.map(({ hand, bets }) => ({ hand: [...hand], bets })),
  turn: g.turn,
  scores: g.over ? g.scores() : null,
  caption: captionOf(lines, tip),
})

type HrFrame = ReturnType<typeof frameOf>

/** Carries out the act, and tells it. */
function narrate(flow: HrFlow, act: HrAct): string[] {
  const { g } = flow
  const lines: string[] = []
  if (act[0] === "bet") {
    const a = hrAn(act[2][0])
    flow.doBet(act[1], act[2])
    return [act[1] ? `${hrName(g, act[1])}: ${a}` : hrt("msg_your_second_bet", { a })]
  }
  if (act[0] === "pick") {
    lines.push(
      aboutSeat("msg_pick", (g.first + flow.pickK) % g.n, { a: hrAn(act[1]) }),
      ...flow.doPick(act[1]).map(hrEventText),
    )
  } else {
    let reshuffled = false
    lines.push(act[0] === "play" ? playText(act[1], act[2]) : aboutSeat("msg_skip", g.turn))
    if (act[0] === "play") reshuffled = flow.doPlay(act[1], act[2]).reshuffled
    else flow.doSkip()
    if (flow.race) lines.push(...raceLines(flow.race))
    if (reshuffled) lines.push(hrt("msg_reshuffle"))
    // a Howl stops four animals with the same words
    lines.push(...new Set(flow.race?.events.map(hrEventText)))
  }
  if (flow.movers?.length === 1) lines.push(...flow.doPick(flow.movers[0]).map(hrEventText))
  return lines
}

/** The start, a frame for each act, and one for each cleared table; none when the data is no game's. */
export function hrFrames(data: unknown): HrFrame[] {
  const frames: HrFrame[] = []
  const apply = (flow: HrFlow, act: HrAct) => {
    if (!flow.allows(act)) return false
    const { g } = flow
    const tip = act[0] === "play" && act[1] === 0 ? hrTip(g, act[2]) : null
    frames.push(frameOf(g, narrate(flow, act), tip))
    if (flow.race && !flow.movers) {
      flow.finishRace()
      if (!g.over) frames.push(frameOf(g, [aboutSeat("msg_discard", g.first)]))
    }
    return true
  }
  const journal = walkJournal({ ...HR_RULES, apply }, data, {
    seen: ({ g }, act) => act ?? frames.push(frameOf(g, [hrt("hr_replay_start")])),
    source: records => new RangedRng(records),
  })
  return journal ? frames : []
}

export const hrReplayPlayer = (data: unknown): ReplayPlayer | null =>
  framePlayer(
    hrt("hr_title"),
    "hrstatic",
    hrFrames(data),
    (box, { ground, pos, podium, table, seats, turn, scores, caption }) => {
      const rows = seats.map(
        (
          { hand, bets },
          seat,
        ) => html`<div class="hrrow${!scores && seat === turn && " turn"}"><b>${hrName(null, seat)}</b><span
        class="hrchips">${bets.map(a => hrChip(a))}${scores && html`<span class="hrscore">${scores[seat]}</span>`}</span><span class="hrhand" inert>${hand.map((card, i) => hrCardHtml(card, "dim", i))}</span></div>`,
      )
      // the track gets the room that the rows leave
      if (!box.querySelector(".hrfield"))
        redraw(box, html`<div class="hrfield"></div><div class="hrseats"></div>`)
      const [field, list] = box.children
      redraw(list, rows)
      redraw(field, hrTrackSvg(ground, pos, podium, table, field.getBoundingClientRect()))
      return caption
    },
  )
