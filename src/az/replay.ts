import { draw, html } from "../kit/markup.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { isTablet } from "../shell/device.ts"
import { S } from "../shell/settings.ts"
import { azGradeTake } from "./ai.ts"
import { azBoardHtml, azDisplaysHtml } from "./draw.ts"
import { type AzJournal, azAction, azBegin, azCheckedJournal, azMakeRng } from "./journal.ts"
import { azApplySizes, azSizes } from "./layout.ts"
import {
  AZ_FLOOR_LINE,
  type AzAct,
  type AzGame,
  type AzLogEntry,
  type AzTake,
  azApplyAction,
} from "./rules.ts"
import { azColourName, azLogText, azt } from "./texts.ts"

interface Frame {
  game: AzGame
  /** What was logged since the frame before. */
  log: AzLogEntry[]
  /** The person's take that led here, to be graded when it is read. */
  take: AzTake | null
}

export function azMoveName(game: AzGame, [source, colour, line]: AzTake): string {
  return azt(
    "az_move_desc",
    game.sourceCount(source, colour),
    azColourName(colour),
    source < 0 ? azt("az_from_centre") : azt("az_from_display", source + 1),
    line === AZ_FLOOR_LINE ? azt("az_to_floor") : azt("az_to_line", line + 1),
  )
}

/** What to say of a take, before it is carried out. */
export function azTip(game: AzGame, act: AzAct): Caption | null {
  if (act[0] !== "take") return null
  const grade = azGradeTake(game, [act[1], act[2], act[3]])
  if (!grade || grade.kind === "between") return null
  if (grade.kind === "good") return { text: azt("az_tip_good"), kind: "memory" }
  const more = grade.more.toLocaleString(S.ui, { minimumFractionDigits: 1, maximumFractionDigits: 1 })
  return { text: azt("az_tip_better", azMoveName(game, grade.best), more), kind: "tip" }
}

export function azFrames({ settings, rng, acts }: AzJournal): Frame[] {
  const game = azBegin(settings, azMakeRng(rng))
  const frames: Frame[] = [{ game: game.clone(), log: [...game.log], take: null }]
  for (const act of acts) {
    const before = game.log.length
    const asked = game.pending()?.player
    const person = typeof asked === "number" && settings.types[asked] === "human"
    if (!azApplyAction(game, azAction(act))) break
    frames.push({
      game: game.clone(),
      log: game.log.slice(before),
      take: person && act[0] === "take" ? [act[1], act[2], act[3]] : null,
    })
  }
  return frames
}

/** Steps through a finished game, one decision a step. */
export function azReplayPlayer(data: unknown): ReplayPlayer | null {
  const journal = azCheckedJournal(data)
  if (!journal) return null
  const frames = azFrames(journal)
  const steps = frames.length - 1
  let box: HTMLElement

  function drawFrame({ game }: Frame): void {
    const tablet = isTablet()
    const beside = box.clientWidth > 1.4 * box.clientHeight
    azApplySizes(
      box,
      azSizes({
        width: box.clientWidth - 20,
        height: box.clientHeight - 12,
        seats: game.n,
        displays: game.displays.length,
        tablet,
        beside,
        even: true,
      }),
    )
    box.classList.toggle("beside", beside)
    const boards = game.names.map((_, seat) => azBoardHtml(game, seat, { small: !tablet }))
    draw(
      box,
      html`<div class="azdisplays">${azDisplaysHtml(game)}</div><div class="azboards">${boards}</div>`,
    )
  }

  return {
    steps,
    title: n => `${azt("az_title")} ${n}/${steps}`,
    build(board) {
      box = board
      box.className = "board azboard2 azstatic tall"
    },
    show(n) {
      const frame = frames[Math.min(n, steps)]
      const look = S.az.look
      S.az.look = journal.settings.look
      try {
        drawFrame(frame)
        const lines = frame.log.map(entry => azLogText(entry, journal.settings.names))
        if (n === 0) lines.unshift(azt("az_replay_start", 1))
        const tip = frame.take && azTip(frames[n - 1].game, ["take", ...frame.take])
        if (tip) lines.push(tip.text)
        return { text: lines.join("\n"), kind: tip?.kind ?? "" }
      } finally {
        S.az.look = look
      }
    },
  }
}
