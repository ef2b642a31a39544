import { html, type Markup } from "../kit/markup.ts"
import { $, show } from "../kit/page.ts"
import { redraw } from "../kit/redraw.ts"
import { isRoomy } from "../shell/device.ts"
import { onTop } from "../shell/screens.ts"
import { S } from "../shell/settings.ts"
import { writeText } from "../shell/signs.ts"
import { offerResult } from "../table/result.ts"
import { azCanUndo, azHumanIndex, azHumanReq, azTileWaits } from "./asked.ts"
import { azBoardHtml, azDisplaysHtml, azLogLine } from "./draw.ts"
import { azApplySizes, azSizes } from "./layout.ts"
import { type AzGame, azSum } from "./rules.ts"
import { AZ } from "./state.ts"
import { azColourWord, azSeatName, azTouchText, azt } from "./texts.ts"

const LOG_LINES = 5

export function azStatusText(game: AzGame): string {
  const request = game.pending()
  if (!request) return azt("game_over")
  if (AZ.msg) return azt(...AZ.msg)
  if (request.kind === "tile") return azTileWaits() ? azt("tile_hint") : ""
  const name = azSeatName(game.names, request.player)
  if (game.types[request.player] === "computer") return azt("thinking", name)
  if (request.kind === "wall") return azt("wall_hint", name, request.row + 1, azColourWord(request.colour))
  if (request.kind === "split") {
    const { groups, display } = request
    const [colour, count] =
      groups.find(([one]) => AZ.splitPick[one] === undefined) ?? groups[groups.length - 1]
    return azt("sf_hint", name, count, azColourWord(colour), display + 1)
  }
  if (!AZ.sel) return azt("take_hint", name)
  return azTouchText(azt("line_hint", game.sourceCount(...AZ.sel), azColourWord(AZ.sel[1])))
}

function turnText(game: AzGame): string {
  const request = game.pending()
  if (!request) return azt("game_over")
  return request.player === null ? azt("round_no", game.round) : azSeatName(game.names, request.player)
}

function statusLine(game: AzGame): Markup[] {
  const parts = [azt("round_no", game.round), azt("bag_info", azSum(game.bag), azSum(game.lid))]
  if (game.lastWarned && game.pending()) parts.push(azt("last_round_flag"))
  // a narrow bar breaks the line after a sign between the pieces, never between a word and its figure
  const pieces = parts.join("   ·   ").split(/(?<= {3}\S) {3}/)
  return pieces.map((piece, i) => html`${i > 0 && "   "}<span>${piece}</span>`)
}

let laidOut = ""

/** Gives the table its sizes; they change with the window, not with the moves. */
function layOut(game: AzGame, tablet: boolean): void {
  const screen = $("azgame")
  const log = S.az.show_log
  const room = [innerWidth, innerHeight, tablet, game.n, log].join()
  if (room === laidOut) return
  laidOut = room
  const beside = innerWidth > innerHeight
  for (const [name, on] of Object.entries({ beside, phone: !tablet, logged: log }))
    screen.classList.toggle(name, on)
  // without the sizes that a tablet had
  screen.style.cssText = `--seats:${game.n}`
  if (!tablet) return
  const height = (id: string) => $(id).offsetHeight
  const bars = height("azMsg") + height("azBtns")
  const sizes = azSizes({
    width: screen.clientWidth - 40,
    height: screen.clientHeight - height("azBar") - (beside ? 12 : bars + 2),
    seats: game.n,
    displays: game.displays.length,
    tablet,
    beside,
    bars,
    log,
  })
  azApplySizes(screen, sizes)
}

const write = (id: string, text: string) => writeText($(id), text)

export function azRefresh(): void {
  const game = AZ.g
  if (!game || !onTop("azgame")) return
  // measures come first: between changes of the page each of them would cost a layout
  const tablet = isRoomy()
  layOut(game, tablet)
  const request = game.pending()
  const asked = request?.player ?? -1
  const human = asked >= 0 && game.types[asked] === "human"
  if (human) AZ.front = asked
  write("azTurn", turnText(game))
  redraw($("azStatus"), statusLine(game))
  write("azMsg", azStatusText(game))
  write("azContinue", azTouchText(azt("continue_btn")))
  write("azPutBack", azt("put_back").replace(/\s*\([^)]*\)$/, ""))
  write("azUndo", azt("undo"))
  show("azContinue", azTileWaits())
  show("azPutBack", !!AZ.sel)
  offerResult("azResult", !request)
  $<HTMLButtonElement>("azUndo").disabled = !azCanUndo()

  const take = azHumanReq("take")
  const wall = azHumanReq("wall")
  const displays = $("azDisplays")
  displays.classList.toggle("live", human)
  redraw(displays, azDisplaysHtml(game, { sel: take && AZ.sel, split: azHumanReq("split") }))

  // the person's own board keeps its place while the computers move
  const front = human || azHumanIndex() >= 0 ? AZ.front : Math.max(0, asked)
  const seats = [...game.names.keys()]
  const board = (seat: number) =>
    azBoardHtml(game, seat, {
      sel: seat === asked && take ? AZ.sel : null,
      active: seat === asked,
      waitingWall: wall?.player === seat ? wall : null,
      small: !tablet && seat !== front,
      alone: !tablet && seat !== front && game.n === 2,
    })
  const others = seats.filter(seat => seat !== front)
  // the newest comes first, at the foot of the log, and the others are scrolled to where room is short
  const lines = game.log
    .slice(-LOG_LINES)
    .reverse()
    .map(entry => azLogLine(entry, game.names))
  const log = S.az.show_log && html`<div id="azLog" class="lvlog" tabindex="0">${lines}</div>`
  redraw(
    $("azBoards"),
    tablet ? html`${seats.map(board)}${log}` : html`${board(front)}${log}<hr>${others.map(board)}`,
  )
  if (log) $("azLog").scrollTop = 0
}
