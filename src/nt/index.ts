import { namedFigure } from "../kit/figures.ts"
import { draw } from "../kit/markup.ts"
import { between, eachOf, isRecord, isText } from "../kit/records.ts"
import type { Activity } from "../shell/activity.ts"
import { readTable } from "../shell/content.ts"
import { LEVELS } from "../table/seats.ts"
import { ntHubSvg } from "./art.ts"
import { NT_DEFAULTS, NT_SCORINGS } from "./defaults.ts"

const isResult = (result: unknown) => isRecord(result) && isText(result.name) && Number.isFinite(result.total)

const isGame = (game: unknown) =>
  isRecord(game) &&
  [game.ts, game.diff].every(isText) &&
  [game.players, game.humans, game.rounds, game.bestPile].every(Number.isFinite) &&
  eachOf(isResult)(game.results)

/** No Thanks!, for three to seven at one device, people and computers mixed. */
export const door: Activity = {
  code: "nt",
  side: "table",
  defaults: NT_DEFAULTS,
  allowed: {
    players: between(3, 7),
    humans: between(0, 7),
    diff: LEVELS,
    rounds: between(1, 8),
    scoring: NT_SCORINGS,
  },
  gathers: ["games"],
  complete(sub) {
    sub.humans = Math.min(sub.humans as number, sub.players as number)
    sub.games = (sub.games as unknown[]).filter(isGame)
  },
  read: readTable("nt"),
  tile: {
    id: "tileNt",
    screen: "nthome",
    tint: "orange",
    name: { sv: "Nej tack!", en: "No Thanks!", ru: "Нет, спасибо!" },
    draw: box => draw(box, ntHubSvg()),
  },
  lines: {
    nt: ({ moves, winner, totals }) =>
      `${Number(moves) || 0} • 🏆 ${namedFigure(isText(winner) ? winner : "", (Array.isArray(totals) && Number(totals[0])) || 0)}`,
  },
  open: () => import("./room.ts"),
}
