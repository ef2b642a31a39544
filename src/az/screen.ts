import { draw, html } from "../kit/markup.ts"
import { $, onClick, show } from "../kit/page.ts"
import { afterPaint } from "../kit/timers.ts"
import { isTablet } from "../shell/device.ts"
import { closeDialog, dialogOpen, openDialog } from "../shell/dialog.ts"
import { replaySave } from "../shell/replay.ts"
import { covered, onKeys, onResize } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { SFX } from "../shell/sound.ts"
import { hideWin } from "../shell/win.ts"
import { decide } from "./ai.ts"
import { kilnMarkup, sizeStyle, stoveMarkup, tileSizes } from "./draw.ts"
import { flight } from "./flight.ts"
import { type AzJournal, SAVED } from "./journal.ts"
import { type AzAct, patch, preview, ranking, winners } from "./rules.ts"
import { DIALOG, showResult } from "./sheets.ts"
import { AZ, canUndo, humanTurn, keep, openGame, perform, playing, takeBack } from "./state.ts"
import { azt, logText, seatName } from "./texts.ts"

/** Starts a new game, or goes on with a saved one; one that can't be rebuilt gives way to a new game. */
export function startGame(journal: AzJournal | null): void {
  AZ.timers.stop()
  hideWin()
  closeDialog(DIALOG)
  try {
    openGame(journal)
  } catch {
    SAVED.clear()
    openGame(null)
  }
  keep()
  next()
}

export function stop(): void {
  AZ.timers.stop()
  if (AZ.g) keep()
  AZ.g = null
  AZ.thinking = false
}

/** Draws the table, and lets a computer answer when it is its turn. */
function next(): void {
  const game = AZ.g
  if (!game) return
  AZ.timers.stop()
  AZ.thinking = !game.table.over && !humanTurn(game) && !dialogOpen(DIALOG)
  refresh()
  if (AZ.thinking)
    AZ.timers.later(Math.max(30, S.az.delay), () =>
      afterPaint(() => {
        // the game may have been left or undone while the page was painted
        if (AZ.g !== game || !AZ.thinking || !playing()) return
        const act = decide(game, S.az.think, AZ.source)
        if (act) play(act)
      }),
    )
}

function play(act: AzAct): void {
  const game = AZ.g
  if (!game) return
  const fly = flight($("azBody"), patch(game.table.kiln, game.table.height, act[1]))
  if (!perform(act)) return
  AZ.sel = null
  keep()
  next()
  fly(game.table)
  const { last, over, lit } = game.table
  if (last!.courses || last!.parts) SFX.match()
  else SFX.flip()
  if (over) finish()
  else if (lit >= 0 && last!.fire && S.az.warn_last && game.types.includes("human")) warnLast()
}

function warnLast(): void {
  const { table, names } = AZ.g!
  const seats = table.walls.length
  const left = (table.starter - table.seat + seats) % seats
  const others = Array.from({ length: left }, (_, i) => seatName(names, (table.seat + i) % seats)).join(", ")
  // the computer waits until the dialog is closed
  AZ.timers.stop()
  AZ.thinking = false
  AZ.timers.later(450, () => {
    openDialog(DIALOG, {
      title: azt("last_title"),
      body: azt("last_text", { name: seatName(names, table.lit), others }),
      buttons: [{ label: azt("ok"), kind: "start", action: next }],
    })
  })
}

function finish(): void {
  const game = AZ.g!
  if (AZ.ended) return
  AZ.ended = true
  SAVED.clear()
  const { table, names } = game
  const { stats } = S.az
  const shown = names.map((_, seat) => seatName(names, seat))
  stats.games++
  for (const seat of winners(table)) {
    const before = Object.hasOwn(stats.wins, shown[seat]) ? stats.wins[shown[seat]] : 0
    // a name may be any text, so it becomes a key of its own
    Object.defineProperty(stats.wins, shown[seat], {
      value: before + 1,
      enumerable: true,
      writable: true,
      configurable: true,
    })
  }
  for (const [seat, points] of table.score.entries())
    if (stats.best_score === null || points > stats.best_score) {
      stats.best_score = points
      stats.best_name = shown[seat]
    }
  saveSettings()
  const order = ranking(table)
  AZ.last = {
    game: "az",
    when: new Date().toISOString(),
    title: `${azt("az_title")} · ${names.length}`,
    summary: {
      steps: AZ.journal!.acts.length,
      names: order.map(seat => shown[seat]),
      totals: order.map(seat => table.score[seat]),
      over: true,
    },
    data: structuredClone({ ...AZ.journal!, rng: AZ.rng!.log }),
  }
  replaySave(AZ.last)
  SFX.win()
  AZ.timers.later(900, () => showResult(() => startGame(null)))
}

function undo(): void {
  if (!takeBack()) return
  closeDialog(DIALOG)
  keep()
  next()
}

function pickTile(cell: number): void {
  const game = AZ.g
  if (!game || !humanTurn(game)) return
  const { kiln, height } = game.table
  AZ.sel = AZ.sel !== null && patch(kiln, height, AZ.sel).includes(cell) ? null : cell
  SFX.tick()
  refresh()
}

function chooseColumn(column: number): void {
  const game = AZ.g
  if (!game || !humanTurn(game) || AZ.sel === null) return
  if (preview(game.table, AZ.sel, column)) play(["take", AZ.sel, column])
  else {
    SFX.miss()
    $("azTurn").textContent = azt("full_hint")
  }
}

function putBack(): boolean {
  if (AZ.sel === null) return false
  AZ.sel = null
  refresh()
  return true
}

function message(): string {
  const { table, names } = AZ.g!
  if (table.over) return azt("game_over")
  const name = seatName(names, table.seat)
  if (!humanTurn(AZ.g!)) return azt("thinking", { name })
  return AZ.sel === null ? azt("take_hint", { name }) : azt("lay_hint")
}

export function refresh(): void {
  const game = AZ.g
  if (!game || !playing()) return
  const { table, names } = game
  const { look, show_legal, show_preview, show_log } = S.az
  const human = humanTurn(game)
  if (human) AZ.front = table.seat
  $("azTurn").textContent = message()
  $("azStatus").textContent = table.lit >= 0 && !table.over ? azt("last_flag") : ""
  const undoButton = $<HTMLButtonElement>("azUndo")
  undoButton.disabled = !canUndo()
  undoButton.setAttribute("aria-label", azt("undo"))
  show("azLog", show_log)
  $("azLog").textContent = show_log
    ? game.log
        .slice(-3)
        .map(entry => logText(entry, names))
        .join("\n")
    : ""

  const body = $("azBody")
  const tablet = isTablet()
  const sizes = tileSizes(body.clientWidth - 16, body.clientHeight - 8, table, tablet)
  for (const [name, value] of Object.entries(sizeStyle(sizes))) body.style.setProperty(name, value)
  body.classList.toggle("beside", sizes.beside)
  const { sel } = AZ
  const picked = human && sel !== null ? patch(table.kiln, table.height, sel) : []
  const offers = picked.length ? table.stove.columns.map((_, x) => preview(table, sel!, x)) : undefined
  const stove = (seat: number) => {
    const active = seat === table.seat && !table.over
    return stoveMarkup(table, seat, {
      look,
      names,
      active,
      small: !tablet && seat !== AZ.front,
      offers: active ? offers : undefined,
      preview: show_preview,
    })
  }
  const seats = names.map((_, seat) => seat)
  const stoves = tablet
    ? seats.map(stove)
    : [
        stove(AZ.front),
        html`<div class="azothers">${seats.filter(seat => seat !== AZ.front).map(stove)}</div>`,
      ]
  body.classList.toggle("nolegal", !show_legal)
  draw(body, html`${kilnMarkup(table, { look, picked, live: human })}<div class="azstoves">${stoves}</div>`)
}

export function wire(): void {
  onClick("azBody", event => {
    const target = event.target as Element
    const cell = target.closest<HTMLElement>("[data-cell]")
    const column = target.closest<HTMLElement>("[data-column]")
    if (cell) pickTile(Number(cell.dataset.cell))
    else if (column) chooseColumn(Number(column.dataset.column))
    else putBack()
  })
  onClick("azUndo", () => {
    SFX.click()
    undo()
  })
  onResize("azgame", refresh)
  onKeys("azgame", event => {
    if (event.key === "Escape") return putBack()
    if (!/^[1-6]$/.test(event.key) || AZ.sel === null) return false
    chooseColumn(Number(event.key) - 1)
    return true
  })
  document.addEventListener("keydown", event => {
    if (!(event.ctrlKey || event.metaKey) || event.key.toLowerCase() !== "z" || !playing() || covered())
      return
    event.preventDefault()
    undo()
  })
}
