import { html } from "../kit/markup.ts"
import { redraw } from "../kit/redraw.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { isRoomy } from "../shell/device.ts"
import { S } from "../shell/settings.ts"
import { oneDecimal } from "../shell/texts.ts"
import { captionOf, framePlayer } from "../table/replay.ts"
import { azGradeTake } from "./ai.ts"
import { azBoardHtml, azDisplaysHtml } from "./draw.ts"
import { type AzJournal, azCheckedJournal } from "./journal.ts"
import { azApplySizes, azSizes } from "./layout.ts"
import { AZ_FLOOR_LINE, type AzAct, type AzGame, type AzLogEntry, type AzTake } from "./rules.ts"
import { azColourWord, azLogText, azSeatName, azt } from "./texts.ts"
import { azPaintTiles } from "./tiles.ts"

export function azMoveName(game: AzGame, [source, colour, line]: AzTake): string {
  return azt(
    "az_move_desc",
    game.sourceCount(source, colour),
    azColourWord(colour),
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
  return {
    text: azt("az_tip_better", azMoveName(game, grade.best), oneDecimal(grade.more)),
    kind: "tip",
  }
}

/** The game after a decision, and what there is to say of it. */
export interface AzFrame {
  game: AzGame
  /** The log's new lines. */
  readonly lines: string[]
  readonly tip: Caption | null
}

/**
 * The start and one frame for each decision; none when the data can't have come from a game. Words and tips are
 * worked out when asked for, so that a long game opens at once.
 */
export function azFrames(data: unknown): AzFrame[] {
  const games: AzGame[] = []
  const journal = azCheckedJournal(data, game => games.push(game.clone()))
  if (!journal) return []
  return games.map((game, at) => {
    const before: AzGame | undefined = games[at - 1]
    return {
      game,
      get lines() {
        return game.log.slice(before?.log.length).map(entry => azLogText(entry, game.names))
      },
      get tip() {
        return before?.types[before.current] === "human" ? azTip(before, journal.acts[at - 1]) : null
      },
    }
  })
}

/** What the tiling of the walls logs of a seat. */
const isTiling = ([key]: AzLogEntry) => ["log_wall", "log_wall_x2", "log_no_space", "log_floor"].includes(key)

/** A seat that has several lines is named once. */
const linesOf = (entries: AzLogEntry[], names: readonly string[]) =>
  entries.map((entry, at) => {
    const line = azLogText(entry, names)
    const [, seat] = entry
    const name = at && seat !== null && seat === entries[at - 1][1] ? `${azSeatName(names, seat)}: ` : ""
    return line.startsWith(name) ? line.slice(name.length) : line
  })

/** The end of a round tells too much for one step: the seats tile their walls one after the other. */
function seatBySeat(frame: AzFrame, before?: AzGame): AzFrame[] {
  const entries = frame.game.log.slice(before?.log.length)
  const seats = new Set(entries.filter(isTiling).map(([, seat]) => seat!))
  if (!before || !seats.size) return [frame]
  const told = (game: AzGame, entries: AzLogEntry[]): AzFrame => ({
    game,
    get lines() {
      return linesOf(entries, game.names)
    },
    tip: null,
  })
  const { game } = frame
  const still = before.clone()
  still.lastWall = still.lastWall.map(() => [])
  if (before.phase === "tile") still.roundGain.fill(0)
  const frames = [...seats].map(seat => {
    still.score[seat] += game.roundGain[seat] - still.roundGain[seat]
    for (const part of ["wall", "lines", "floor", "roundGain", "lastWall"] as const)
      still[part][seat] = game[part][seat] as never
    return told(
      still.clone(),
      entries.filter(entry => isTiling(entry) && entry[1] === seat),
    )
  })
  const rest = entries.filter(entry => !isTiling(entry))
  const bonuses = rest.findIndex(([key]) => key === "log_bonus")
  if (bonuses > 0) frames.push(told(still, rest.splice(0, bonuses)))
  if (rest.length) frames.push(told(game, rest))
  else frames.at(-1)!.game = game
  return frames
}

function drawFrame(box: HTMLElement, game: AzGame): void {
  const tablet = isRoomy()
  const table = { width: box.clientWidth - 8, height: box.clientHeight - 8, tablet }
  const [above, aside] = [false, true].map(beside =>
    azSizes({ ...table, seats: game.n, displays: game.displays.length, beside }),
  )
  const beside = table.width > table.height && aside.cell > above.cell
  azApplySizes(box, beside ? aside : above)
  box.classList.toggle("beside", beside)
  const boards = game.names.map((_, seat) => azBoardHtml(game, seat, { small: !tablet }))
  redraw(box, [
    html`<div class="azdisplays">${azDisplaysHtml(game, { still: true })}</div>`,
    html`<div class="azboards">${boards}</div>`,
  ])
}

/** What the stepper shows. */
export const azSteps = (data: unknown): AzFrame[] =>
  azFrames(data).flatMap((frame, at, all) => seatBySeat(frame, all[at - 1]?.game))

/** Steps through a finished game in the look that it was played in. */
export const azReplayPlayer = (data: unknown): ReplayPlayer | null =>
  framePlayer(azt("az_title"), "azboard2 azstatic", azSteps(data), (box, frame, step) => {
    azPaintTiles()
    const look = S.az.look
    S.az.look = (data as AzJournal).settings.look
    try {
      drawFrame(box, frame.game)
      const { lines, tip } = frame
      // where the tiles choose their columns, the tiling begins with a question, and nothing is logged yet
      const said = step ? lines.length === 0 && azt("az_replay_tile") : azt("az_replay_start", 1)
      return captionOf([said || "", ...lines], tip)
    } finally {
      S.az.look = look
    }
  })
