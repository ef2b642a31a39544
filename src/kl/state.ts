import { LoggedRng, PlainSource } from "../journal/source.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import { onTop } from "../shell/screens.ts"
import { S, saveSettings } from "../shell/settings.ts"
import { type KlJournal, RULES, SAVED } from "./journal.ts"
import { apply, type KlAct, type KlGame, type KlSettings, type LogEntry, type Table } from "./rules.ts"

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
export const KL = {
  g: null as KlGame | null,
  journal: null as KlJournal | null,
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

export const humanTurn = (game: KlGame): boolean =>
  !game.table.over && game.types[game.table.seat] === "human"
export const playing = (): boolean => KL.g !== null && onTop("klgame")

/** A new game by the settings of the first page. */
function freshSettings(): KlSettings {
  const { n, names, types, skills, starter, mode, special, look } = S.kl
  return structuredClone({
    names: names.slice(0, n),
    types: types.slice(0, n),
    skills: skills.slice(0, n),
    starter: starter === "random" ? KL.source.randrange(n) : Math.min(Number(starter), n - 1),
    mode,
    special,
    look,
  }) as KlSettings
}

/** Begins the journal's game anew and plays its decisions, so that they can be undone too. */
export function openGame(saved: KlJournal | null): void {
  const journal: KlJournal = saved ? structuredClone(saved) : { settings: freshSettings(), rng: [], acts: [] }
  const acts = journal.acts
  KL.rng = new LoggedRng(journal.rng)
  KL.journal = { ...journal, acts: [] }
  KL.g = RULES.begin(structuredClone(journal.settings), KL.rng)
  KL.undo = []
  KL.sel = null
  KL.ended = false
  KL.last = null
  KL.thinking = false
  KL.front = Math.max(0, journal.settings.types.indexOf("human"))
  for (const act of acts) if (!perform(act)) throw new Error("journal action refused")
}

/** Carries out a decision and remembers it; a refused one leaves no trace. */
export function perform(act: KlAct): boolean {
  const { g, journal, rng } = KL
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
  KL.undo.push(before)
  journal.acts.push(act)
  return true
}

export const canUndo = (): boolean => KL.undo.some(({ human }) => human)

/** Takes back the last decision of a person and all that followed it. */
export function takeBack(): boolean {
  const at = KL.undo.findLastIndex(({ human }) => human)
  if (at < 0 || !KL.g || !KL.journal || !KL.rng) return false
  const { table, firing, log, acts, rng } = KL.undo[at]
  KL.g.table = table
  KL.g.firing = firing
  KL.g.log = [...log, { kind: "undone" }]
  KL.undo.length = at
  KL.journal.acts.length = acts
  KL.rng.cut(rng)
  KL.sel = null
  KL.ended = false
  return true
}

/** Stores the running game. An ended one is not offered again. */
export function keep(): void {
  if (KL.journal && KL.rng && !KL.g?.table.over) SAVED.store(KL.journal, KL.rng)
}

export function change(choice: Partial<typeof S.kl>): void {
  Object.assign(S.kl, choice)
  saveSettings()
}
