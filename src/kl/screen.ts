/*
 * Turns taps, keys and the computers' decisions into takes and redraws the table after them. A tap
 * on the kiln sets `KL.sel`, a second one on a column hands the act to `play`, and a computer's
 * act arrives there from a timer that `next` starts. `play` performs and stores the act, then
 * calls `next`, which redraws and schedules the next answer if a computer is to move. Delayed
 * steps share `KL.timers`, which `next` empties first, so anything to be scheduled after a take
 * has to come after that call.
 */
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
import { flight, LANDED_MS } from "./flight.ts"
import { type KlJournal, SAVED } from "./journal.ts"
import { type KlAct, type KlGame, patch, preview, ranking, winners } from "./rules.ts"
import { DIALOG, showResult } from "./sheets.ts"
import { canUndo, humanTurn, KL, keep, openGame, perform, playing, takeBack } from "./state.ts"
import { klt, logText, seatName } from "./texts.ts"

/** Starts a new game, or goes on with a saved one; one that can't be rebuilt gives way to a new game. */
export function startGame(journal: KlJournal | null): void {
  // A computer's answer or a result sheet still pending from the former game would otherwise go
  // off in the new one.
  KL.timers.stop()
  hideWin()
  closeDialog(DIALOG)
  try {
    openGame(journal)
  } catch {
    // A refused act makes `openGame` throw halfway through the replay. The second call rebuilds
    // all the state it had begun to fill.
    SAVED.clear()
    openGame(null)
  }
  keep()
  next()
}

/**
 * `keep` has to run before `KL.g` is cleared: without a game its test for an ended one passes, and
 * a finished game would be stored again.
 */
export function stop(): void {
  KL.timers.stop()
  if (KL.g) keep()
  KL.g = null
  KL.thinking = false
}

/** Draws the table, and lets a computer answer when it is its turn. */
function next(): void {
  const game = KL.g
  if (!game) return
  KL.timers.stop()
  // With the dialog open no answer is scheduled, so `next` has to be called again once it is
  // closed.
  KL.thinking = !game.table.over && !humanTurn(game) && !dialogOpen(DIALOG)
  refresh()
  // the page stands still while a hard computer thinks, so no tile may be on its way then
  const least = game.skills[game.table.seat] === "hard" && game.table.last ? LANDED_MS : 30
  // The longer wait wins: a delay of 10 still gives 30, and a hard computer waits at least
  // `LANDED_MS` once a tile has been taken.
  if (KL.thinking)
    KL.timers.later(Math.max(least, S.kl.delay), () =>
      afterPaint(() => {
        // the game may have been left or undone while the page was painted
        if (KL.g !== game || !KL.thinking || !playing()) return
        const act = decide(game, S.kl.think, KL.source)
        if (act) play(act)
      }),
    )
}

/**
 * Carries out a take of a person or a computer. The patch for the flight is worked out first,
 * because `perform` replaces the kiln and the same cell then holds another tile or none. The
 * flight starts after `next`, when the new table has been drawn.
 */
function play(act: KlAct): void {
  const game = KL.g
  if (!game) return
  const fly = flight($("klBody"), patch(game.table.kiln, game.table.height, act[1]))
  if (!perform(act)) return
  KL.sel = null
  keep()
  next()
  fly(game.table)
  // `perform` changes this same game object, so `last` is now the take just made.
  const { last, over, lit } = game.table
  if (last!.courses || last!.parts) SFX.match()
  else SFX.flip()
  if (over) finish()
  else if (lit >= 0 && last!.fire && S.kl.warn_last && game.types.includes("human")) warnLast()
}

/**
 * Announces who still has a turn after the fire was lit. With three seats, starter 0 and seat 1
 * lighting it, seat 2 is to move: (0 - 2 + 3) % 3 = 1, so only seat 2 is named. `left` can't be 0
 * here, since the game is over when the starter would be next.
 */
function warnLast(): void {
  const { table, names } = KL.g!
  const seats = table.walls.length
  const left = (table.starter - table.seat + seats) % seats
  const others = Array.from({ length: left }, (_, i) => seatName(names, (table.seat + i) % seats)).join(", ")
  // the computer waits until the dialog is closed
  KL.timers.stop()
  // The button's `next` sets this again if a computer is to move.
  KL.thinking = false
  KL.timers.later(450, () => {
    openDialog(DIALOG, {
      title: klt("last_title"),
      body: klt("last_text", { name: seatName(names, table.lit), others }),
      buttons: [{ label: klt("ok"), kind: "start", action: next }],
    })
  })
}

/**
 * Handles the end once; `KL.ended` stays set until a take is undone or a game is opened.
 */
function finish(): void {
  const game = KL.g!
  if (KL.ended) return
  KL.ended = true
  // `keep` skips an ended game, so the save from the take before is still there and has to go.
  SAVED.clear()
  const { table, names } = game
  const { stats } = S.kl
  const shown = names.map((_, seat) => seatName(names, seat))
  stats.games++
  for (const seat of winners(table)) {
    // An inherited member, as for a player called "constructor", must not be read as a count.
    const before = Object.hasOwn(stats.wins, shown[seat]) ? stats.wins[shown[seat]] : 0
    // a name may be any text, so it becomes a key of its own
    Object.defineProperty(stats.wins, shown[seat], {
      value: before + 1,
      enumerable: true,
      writable: true,
      configurable: true,
    })
  }
  // Only a higher score replaces the record, so on a tie the earlier holder stays.
  for (const [seat, points] of table.score.entries())
    if (stats.best_score === null || points > stats.best_score) {
      stats.best_score = points
      stats.best_name = shown[seat]
    }
  saveSettings()
  // a game that was reopened by an undo is already among the replays
  if (!KL.last) saveReplay(game)
  SFX.win()
  // An undo during this wait runs `next`, which stops the timer, so no result appears over the
  // reopened game.
  KL.timers.later(900, () => showResult(() => startGame(null)))
}

/**
 * Names and totals follow the same ranking and belong together by index. The data is cloned
 * because `takeBack` shortens the journal's list of acts in place, which would cut the stored
 * replay too.
 */
function saveReplay({ table, names }: KlGame): void {
  const order = ranking(table)
  KL.last = {
    game: "kl",
    when: new Date().toISOString(),
    title: `${klt("kl_title")} · ${names.length}`,
    summary: {
      steps: KL.journal!.acts.length,
      names: order.map(seat => seatName(names, seat)),
      totals: order.map(seat => table.score[seat]),
      over: true,
    },
    data: structuredClone({ ...KL.journal!, rng: KL.rng!.log }),
  }
  replaySave(KL.last)
}

/**
 * After an undone end the table is no longer over, so `keep` stores the game again that `finish`
 * had cleared.
 */
function undo(): void {
  if (!takeBack()) return
  closeDialog(DIALOG)
  keep()
  next()
}

/**
 * Compares whole patches, not cells: tapping any tile of the picked patch drops it, while a tile
 * outside it becomes the new pick.
 */
function pickTile(cell: number): void {
  const game = KL.g
  if (!game || !humanTurn(game)) return
  const { kiln, height } = game.table
  KL.sel = KL.sel !== null && patch(kiln, height, KL.sel).includes(cell) ? null : cell
  SFX.tick()
  refresh()
}

/**
 * A full or missing column gives no preview. The pick then stays, and the hint stands until the
 * next `refresh` writes the usual message.
 */
function chooseColumn(column: number): void {
  const game = KL.g
  if (!game || !humanTurn(game) || KL.sel === null) return
  if (preview(game.table, KL.sel, column)) play(["take", KL.sel, column])
  else {
    SFX.miss()
    $("klTurn").textContent = klt("full_hint")
  }
}

/**
 * Tells whether there was a pick to drop; the Escape key passes that answer on.
 */
function putBack(): boolean {
  if (KL.sel === null) return false
  KL.sel = null
  refresh()
  return true
}

function message(): string {
  const { table, names } = KL.g!
  if (table.over) return klt("game_over")
  const name = seatName(names, table.seat)
  if (!humanTurn(KL.g!)) return klt("thinking", { name })
  return KL.sel === null ? klt("take_hint", { name }) : klt("lay_hint")
}

/**
 * Redraws everything from the current state and may be called at any time; it does nothing while
 * the game isn't on top.
 */
export function refresh(): void {
  const game = KL.g
  if (!game || !playing()) return
  const { table, names } = game
  const { look, show_legal, show_preview, show_log } = S.kl
  const human = humanTurn(game)
  // Not changed on a computer's turn, so the big stove on a phone stays with the person who moved
  // last.
  if (human) KL.front = table.seat
  $("klTurn").textContent = message()
  $("klStatus").textContent = table.lit >= 0 && !table.over ? klt("last_flag") : ""
  const undoButton = $<HTMLButtonElement>("klUndo")
  undoButton.disabled = !canUndo()
  undoButton.setAttribute("aria-label", klt("undo"))
  show("klLog", show_log)
  $("klLog").textContent = show_log
    ? game.log
        .slice(-3)
        .map(entry => logText(entry, names))
        .join("\n")
    : ""

  const body = $("klBody")
  const tablet = isTablet()
  const sizes = tileSizes(body.clientWidth - 16, body.clientHeight - 8, table, tablet)
  for (const [name, value] of Object.entries(sizeStyle(sizes))) body.style.setProperty(name, value)
  body.classList.toggle("beside", sizes.beside)
  const { sel } = KL
  const picked = human && sel !== null ? patch(table.kiln, table.height, sel) : []
  // One entry for each column, null where the patch can't go. `preview` works on a copy of the
  // wall, so trying every column leaves the table as it is.
  const offers = picked.length ? table.stove.columns.map((_, x) => preview(table, sel!, x)) : undefined
  const stove = (seat: number) => {
    const active = seat === table.seat && !table.over
    return stoveMarkup(table, seat, {
      look,
      names,
      active,
      small: !tablet && seat !== KL.front,
      offers: active ? offers : undefined,
      preview: show_preview,
    })
  }
  const seats = names.map((_, seat) => seat)
  const stoves = tablet
    ? seats.map(stove)
    : [
        stove(KL.front),
        html`<div class="klothers">${seats.filter(seat => seat !== KL.front).map(stove)}</div>`,
      ]
  body.classList.toggle("nolegal", !show_legal)
  draw(body, html`${kilnMarkup(table, { look, picked, live: human })}<div class="klstoves">${stoves}</div>`)
}

export function wire(): void {
  // The handler sits on the container and looks upwards from the tapped element, so newly drawn
  // tiles need no handlers of their own.
  onClick("klBody", event => {
    const target = event.target as Element
    const cell = target.closest<HTMLElement>("[data-cell]")
    const column = target.closest<HTMLElement>("[data-column]")
    if (cell) pickTile(Number(cell.dataset.cell))
    else if (column) chooseColumn(Number(column.dataset.column))
    else putBack()
  })
  onClick("klUndo", () => {
    SFX.click()
    undo()
  })
  onResize("klgame", refresh)
  onKeys("klgame", event => {
    if (event.key === "Escape") return putBack()
    // Digits count columns from 1. One beyond the last column, such as 6 on the mirror stove with
    // its four, ends in the same hint as a full column.
    if (!/^[1-6]$/.test(event.key) || KL.sel === null) return false
    chooseColumn(Number(event.key) - 1)
    return true
  })
  document.addEventListener("keydown", event => {
    if (!(event.ctrlKey || event.metaKey) || event.key.toLowerCase() !== "z" || !playing() || covered())
      return
    // Only reached when the game takes the key; otherwise the browser keeps its own undo.
    event.preventDefault()
    undo()
  })
}
