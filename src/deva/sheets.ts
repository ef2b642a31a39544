import { namedFigure } from "../kit/figures.ts"
import { html } from "../kit/markup.ts"
import { gameDialog } from "../table/dialog.ts"
import { helpTopics } from "../table/help.ts"
import { showResult, standingsHtml } from "../table/result.ts"
import { MPLAYER } from "./pieces.ts"
import type { MPlayer } from "./player.ts"
import type { DevaGame } from "./rules.ts"
import { keyLabel, mt } from "./texts.ts"

const TOPICS = ["what", "turn", "score", "umbrella", "end", "crab", "prog"]

export const dialog = gameDialog("mDlg")
export const mDialog = dialog.open

export function mRules(closed?: () => void): void {
  mDialog(mt("help_title"), helpTopics(mt, TOPICS), [[keyLabel("close"), "", closed]], true)
}

const standing = ({ name, colour, score }: MPlayer) => ({ name, colour: MPLAYER[colour][0], figure: score })

export function mHalfTime(game: DevaGame, goOn: () => void): void {
  const scores = [...game.players].sort((a, b) => b.score - a.score).map(standing)
  const body = html`<p class="tktext">${mt("half_body")}</p>${standingsHtml(scores)}
    <p class="ntsh">${mt("half_starts", game.current.name)}</p>`
  mDialog(mt("half_title"), body, [[mt("continue"), "start", goOn, true]], true)
}

export function mResult(game: DevaGame, again: () => void): void {
  const seats = game.standings().map((player, i) => {
    const figure = (key: string, value: number | string) => namedFigure(mt(key), value)
    const parts = [
      figure("tracks", player.trackTotal),
      figure("pearls", player.pearlTotal),
      figure("dollars", player.dollars),
      figure("penalties", -player.penalties),
      game.mode !== "base" && figure("crabs", player.crabPoints),
      game.mode === "both" && figure("first_half", player.firstHalf ?? "-"),
    ]
    return {
      ...standing(player),
      place: i + 1,
      won: i === 0,
      details: [parts.filter(Boolean).join("\u00a0· ")],
    }
  })
  showResult(mDialog, {
    title: mt("result_title"),
    winner: mt("winner_is", seats[0].name),
    body: html`${standingsHtml(seats)}<p class="tknote">${mt("tie_note")}</p>`,
    again: [mt("play_again"), again],
    close: keyLabel("close"),
  })
}
