import { element, html } from "../kit/markup.ts"
import { clamp } from "../kit/numbers.ts"
import { isRecord, isText, listOf, own, whole } from "../kit/records.ts"
import { redraw } from "../kit/redraw.ts"
import { PkRng } from "../kit/rng.ts"
import type { ReplayPlayer } from "../shell/activity.ts"
import { isName } from "../table/seats.ts"
import { boardMarkup } from "./board.ts"
import { CG_CHOICES, CG_DEFAULTS, CG_DIFFICULTIES, type CgSettings, cgComplete } from "./defaults.ts"
import type { DecisionRecord } from "./flow.ts"
import type { CardReplayData } from "./record.ts"
import { type LogEvent, longHands } from "./round.ts"
import { cgt } from "./texts.ts"
import { type CardGameInfo, CGW, type TrickWindow } from "./window.ts"

const isDecision = (value: unknown): value is DecisionRecord =>
  isRecord(value) && isText(value.m) && Array.isArray(value.a) && Number.isInteger(value.ri)

/** The settings of a stored match. Its numbers set the length of a match, so only those on offer count. */
function settingsOf(stored: unknown): CgSettings {
  const settings: Record<string, unknown> = { ...CG_DEFAULTS }
  for (const [field, standard] of Object.entries(CG_DEFAULTS))
    if (isRecord(stored) && (field in CG_CHOICES || typeof standard !== "number"))
      settings[field] = own(stored, field)
  cgComplete(settings)
  return settings as CgSettings
}

export interface Checked {
  game: CardGameInfo
  data: CardReplayData
}

/** Replays may come from a stranger's file. */
export function checked(data: unknown): Checked | null {
  if (!isRecord(data)) return null
  const game = CGW.games.find(({ gid }) => gid === data.gid)
  const journal = listOf(data.journal, isDecision)
  const players = whole(data.players, 1, 9)
  if (!game || !journal || !players || !game.cls.PLAYER_CHOICES.includes(players)) return null
  const names = listOf(data.names, isName, 9) ?? []
  return {
    game,
    data: {
      gid: game.gid,
      seed: typeof data.seed === "number" ? data.seed : 0,
      players,
      names: Array.from({ length: players }, (_, seat) => names[seat] ?? ""),
      settings: settingsOf(data.settings),
      journal,
      difficulty: CG_DIFFICULTIES.find(level => level === data.difficulty) ?? "hard",
    },
  }
}

/** The state after some decisions, and what the last of them gave to tell. */
export interface ReplayState {
  win: TrickWindow
  events: LogEvent[]
}

/** Settles a finished deal and opens the next one; false after the last. */
export function dealOn(win: TrickWindow): boolean {
  win.closeDeal()
  if (win.match!.isOver()) return false
  win.openDeal()
  return true
}

type Decide = (...args: unknown[]) => void

/**
 * Plays the stored decisions again, one state after another from the first deal on. Only the game's own
 * decisions are called, and a new deal follows only a finished one; the first record that is wrong ends it.
 */
export function* statesOf({ game, data }: Checked): Generator<ReplayState> {
  const win = new game.cls()
  win.replaying = true
  win.settings = { ...data.settings }
  win.num_players = data.players
  win.names = [...data.names]
  win.difficulty = data.difficulty
  win.match = win.buildMatch(new PkRng(data.seed))
  win.openDeal()
  yield { win, events: [] }
  for (const { m, a, ri } of data.journal) {
    if (!game.cls.DECISIONS.includes(m)) return
    let events: LogEvent[]
    try {
      if (ri === win.roundNo + 1 && win.rnd!.need === null && !dealOn(win)) return
      const round = win.rnd!
      if (ri !== win.roundNo) return
      const player = round.need?.[1]
      const before = round.log_events.length
      win.redo(() => (round as unknown as Record<string, Decide>)[m](...a))
      events = round.log_events.slice(before)
      // the log passes over some decisions, but a step of the replay tells each
      if (events.length === 0) events = [[`cg_rp_${m}`, { player }]]
    } catch {
      return
    }
    yield { win, events }
  }
}

/**
 * Gives the state after n decisions. A deal's scores come with the first decision of the next one, or with the very
 * last step. A step forwards goes on from the state before it, any other starts from the seed.
 */
function stepperOf(stored: Checked): (n: number) => ReplayState {
  const steps = stored.data.journal.length
  let states: Generator<ReplayState>
  let state: ReplayState
  let at = Number.POSITIVE_INFINITY
  return wanted => {
    const n = clamp(wanted, 0, steps)
    if (n <= at) {
      states = statesOf(stored)
      at = -1
    }
    for (; at < n; at++) state = states.next().value ?? state
    const { rnd, match } = state.win
    if (n === steps && rnd!.need === null && !match!.isOver()) match!.finishRound(rnd!)
    return state
  }
}

/** Steps through a stored match with every hand face up; null when the data can't be played. */
export function cgReplayPlayer(data: unknown): (ReplayPlayer & { state(n: number): ReplayState }) | null {
  const stored = checked(data)
  if (!stored) return null
  const steps = stored.data.journal.length
  let board: HTMLElement
  const state = stepperOf(stored)
  state(0)
  return {
    steps,
    state,
    title: n => `${stored.game.name} ${n}/${steps}`,
    build(box) {
      board = box
      board.classList.add("board", "cgboard")
      board.classList.toggle("many", stored.data.players > 5)
      board.dataset.game = stored.game.gid
      board.style.setProperty("--felt", stored.game.felt)
    },
    show(n) {
      const { win, events } = state(n)
      const round = win.rnd!
      const center = element(html`<div class="cgcenter"></div>`)
      win.renderCenter(center)
      board.classList.toggle("long", longHands(round))
      board.classList.remove("tight")
      const seats = element(html`<div class="cgopps"></div>`)
      seats.append(...win.names.map((_, seat) => win.oppEl(round, seat, { reveal: true })))
      const head = element(html`<div class="cghead">${win.headMarkup(round)}</div>`)
      const scores = element(
        html`<div class="cgscore scrolls" tabindex="0">${boardMarkup({ ...win.boardSpec(), foot: null })}</div>`,
      )
      redraw(board, [head, seats, center, scores])
      board.classList.toggle("tight", board.scrollHeight > board.clientHeight + 1)
      const text = events
        .filter(([key]) => win.replayTells(key))
        .map(([key, values]) => win.eventText(key, values))
        .join("  ·  ")
      return { text: text || cgt("cg_rp_start") }
    },
  }
}
