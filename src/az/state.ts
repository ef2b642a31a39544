import { LoggedRng, PlainSource } from "../journal/source.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { onTop } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { type AzJournal, RULES, SAVED } from "./journal.ts"
import { type AzAct, type AzGame, type AzSettings, apply, type LogEntry, type Table } from "./rules.ts"

/** The game before a decision. */
interface Earlier {
  human: boolean
  table: Table
  firing: number
  log: LogEntry[]
  acts: number
  rng: number
}

/** The running game. */
export const AZ = {
  g: null as AzGame | null,
  journal: null as AzJournal | null,
  rng: null as LoggedRng | null,
  undo: [] as Earlier[],
  /** The space of the kiln whose patch is picked. */
  sel: null as number | null,
  /** The stove that stands big on a phone: that of the person who moves or moved last. */
  front: 0,
  thinking: false,
  /** The end was handled. */
  ended: false,
  last: null as ReplayEntry | null,
  timers: new Timers(),
  /** The computers' own chance; it never enters the journal. */
  source: new PlainSource(),
}

export const humanTurn = (game: AzGame): boolean =>
  !game.table.over && game.types[game.table.seat] === "human"
export const playing = (): boolean => AZ.g !== null && onTop("azgame")

/** A new game by the settings of the first page. */
function freshSettings(): AzSettings {
  const { n, names, types, skills, starter, mode, special, look } = S.az
  return structuredClone({
    names: names.slice(0, n),
    types: types.slice(0, n),
    skills: skills.slice(0, n),
    starter: starter === "random" ? AZ.source.randrange(n) : Math.min(Number(starter), n - 1),
    mode,
    special,
    look,
  }) as AzSettings
}

/** Begins the journal's game anew and plays its decisions, so that they can be undone too. */
export function openGame(saved: AzJournal | null): void {
  const journal: AzJournal = saved ? structuredClone(saved) : { settings: freshSettings(), rng: [], acts: [] }
  const acts = journal.acts
  AZ.rng = new LoggedRng(journal.rng)
  AZ.journal = { ...journal, acts: [] }
  AZ.g = RULES.begin(structuredClone(journal.settings), AZ.rng)
  AZ.undo = []
  AZ.sel = null
  AZ.ended = false
  AZ.last = null
  AZ.thinking = false
  AZ.front = Math.max(0, journal.settings.types.indexOf("human"))
  for (const act of acts) if (!perform(act)) throw new Error("journal action refused")
}

/** Carries out a decision and remembers it; a refused one leaves no trace. */
export function perform(act: AzAct): boolean {
  const { g, journal, rng } = AZ
  if (!g || !journal || !rng) return false
  const before: Earlier = {
    human: humanTurn(g),
    table: g.table,
    firing: g.firing,
    log: [...g.log],
    acts: journal.acts.length,
    rng: rng.log.length,
  }
  if (!apply(g, act)) return false
  AZ.undo.push(before)
  journal.acts.push(act)
  return true
}

export const canUndo = (): boolean => AZ.undo.some(({ human }) => human)

/** Takes back the last decision of a person and all that followed it. */
export function takeBack(): boolean {
  const at = AZ.undo.findLastIndex(({ human }) => human)
  if (at < 0 || !AZ.g || !AZ.journal || !AZ.rng) return false
  const { table, firing, log, acts, rng } = AZ.undo[at]
  AZ.g.table = table
  AZ.g.firing = firing
  AZ.g.log = [...log, { kind: "undone" }]
  AZ.undo.length = at
  AZ.journal.acts.length = acts
  AZ.rng.cut(rng)
  AZ.sel = null
  AZ.ended = false
  return true
}

/** Stores the running game. An ended one is not offered again. */
export function keep(): void {
  if (AZ.journal && AZ.rng && !AZ.g?.table.over) SAVED.store(AZ.journal, AZ.rng)
}

export function change(choice: Partial<typeof S.az>): void {
  Object.assign(S.az, choice)
  saveSettings()
}
