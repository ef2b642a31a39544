/*
 * Replays a recorded game step by step. The journal is checked and played through once into
 * frames, one for the start and one for each accepted act; show then draws a frame and returns its
 * caption. For a person's take it also asks gradeTake for advice. The latest redraw is shared with
 * a ResizeObserver, so the tiles are fitted again when the box changes size.
 */
import { LoggedRng } from "../journal/source.ts"
import { draw, html } from "../kit/markup.ts"
import type { Caption, ReplayPlayer } from "../shell/activity.ts"
import { isTablet } from "../shell/device.ts"
import { gradeTake } from "./ai.ts"
import { kilnMarkup, sizeStyle, stoveMarkup, tileSizes } from "./draw.ts"
import { isKlJournal, type KlJournal, RULES } from "./journal.ts"
import type { KlAct, LogEntry, Table } from "./rules.ts"
import { klt, logText, motifName } from "./texts.ts"

interface Frame {
  table: Table
  /** What happened since the frame before. */
  log: LogEntry[]
}

export function frames(journal: KlJournal): Frame[] {
  // The settings are cloned so that playing can't change the journal, and the logged draws make
  // the kilns come out as they did in the game.
  const game = RULES.begin(structuredClone(journal.settings), new LoggedRng(journal.rng))
  const found: Frame[] = [{ table: game.table, log: [...game.log] }]
  for (const act of journal.acts) {
    const before = game.log.length
    // A refused act ends the replay there; the frames up to it remain and set the number of steps.
    if (!RULES.apply(game, act)) break
    // Keeps the table itself, not a copy, so apply must put a new table in its place and never
    // alter the old one. The log grows in one list, hence the slice.
    found.push({ table: game.table, log: game.log.slice(before) })
  }
  return found
}

interface Tip extends Caption {
  /** The better move, ringed on the table as it was. */
  cells?: number[]
  column?: number
}

/** What to say of a person's take, and the better one if there was one. */
function tip(table: Table, act: KlAct): Tip | null {
  // Nothing is said when there is no verdict or the take lies between good and clearly worse.
  const verdict = gradeTake(table, act)
  if (!verdict || verdict.kind === "between") return null
  if (verdict.kind === "good") return { text: klt("tip_good"), kind: "memory" }
  const { cells, column } = verdict.best
  const values = {
    motif: motifName(table.kiln[cells[0]]),
    n: cells.length,
    column: column + 1,
    more: Math.round(verdict.more),
  }
  return { text: klt("tip_better", values), kind: "tip", cells, column }
}

export function klReplayPlayer(data: unknown): ReplayPlayer | null {
  if (!isKlJournal(data)) return null
  const { names, types, look } = data.settings
  const all = frames(data)
  const steps = all.length - 1
  let board: HTMLElement
  let redraw = () => {}
  let drawn: Element | null = null

  // a longer caption leaves less room for the table
  const resized = new ResizeObserver(() => {
    // Once something else stands in the board, this player has lost it and must not draw over it.
    if (drawn && board.firstElementChild !== drawn) resized.disconnect()
    else redraw()
  })

  return {
    steps,
    build(box) {
      board = box
      box.classList.add("kltable")
      resized.observe(box)
    },
    show(n) {
      const { table, log } = all[Math.min(n, steps)]
      // Frame n shows the result of acts[n - 1], taken by the seat whose turn it was in frame n -
      // 1.
      const before = n > 0 ? all[n - 1].table : null
      // tips are worked out only when they are read, so a long game opens at once
      const advice = before && types[before.seat] === "human" ? tip(before, data.acts[n - 1]) : null
      // a better move is ringed where it lay, so the table is shown as it was before the take
      const shown = advice?.cells ? before! : table
      const tablet = isTablet()
      // Without a person indexOf gives -1, and seat 0 comes to the front.
      const front = Math.max(0, types.indexOf("human"))
      // On a phone the large stove is that of the person who just played, otherwise that of the
      // first person.
      const big = before && types[before.seat] === "human" ? before.seat : front
      const stove = (seat: number) =>
        stoveMarkup(shown, seat, {
          look,
          names,
          active: before?.seat === seat,
          small: !tablet && seat !== big,
          ringed: advice && before?.seat === seat ? advice.column : undefined,
        })
      const seats = names.map((_, seat) => seat)
      const stoves = tablet
        ? seats.map(stove)
        : [stove(big), html`<div class="klothers">${seats.filter(seat => seat !== big).map(stove)}</div>`]
      // Replaced at each step, so a resize draws the step shown last and not an older one.
      redraw = () => {
        const sizes = tileSizes(board.clientWidth - 16, board.clientHeight - 8, table, tablet)
        for (const [name, value] of Object.entries(sizeStyle(sizes))) board.style.setProperty(name, value)
        board.classList.toggle("beside", sizes.beside)
        draw(
          board,
          html`${kilnMarkup(shown, { look, ringed: advice?.cells })}<div class="klstoves">${stoves}</div>`,
        )
        // Remembered for the observer, which compares it with what the board holds.
        drawn = board.firstElementChild
      }
      redraw()
      const lines = log.map(entry => logText(entry, names))
      if (n === 0) lines.unshift(klt("replay_start"))
      if (advice) lines.push(advice.text)
      return { text: lines.join("\n"), kind: advice?.kind }
    },
    title: n => `${n} / ${steps}`,
  }
}
