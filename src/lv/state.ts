import type { GameJournal } from "../journal/journal.ts"
import type { LoggedRng } from "../journal/source.ts"
import { Timers } from "../kit/timers.ts"
import type { ReplayEntry } from "../shell/activity.ts"
import type { LvAct } from "./acts.ts"
import type { LvCard, LvSettings } from "./box.ts"
import type { LvGame } from "./rules.ts"
import type { LvGroup, LvRequest } from "./turns.ts"

export type LvJournal = GameJournal<LvSettings, LvAct>

/** A replay keeps the names as they were shown. */
export type LvReplayData = LvJournal & { names: string[] }

/** What a button of the action box does: answer, open a further question, go back, or let the casinos pay. */
export type LvAction = LvAct | LvActionBox | "back" | "pay"

export interface LvActionBox {
  title: string
  hint?: string
  note?: string
  /** A card's question. It often asks for a casino or a number, so no dice are placed while it shows. */
  menu?: true
  items: [text: string, action: LvAction, style: string][]
  /** The held cards; one that can't be played now has no action. */
  cards?: { card: LvCard; action: LvAction | null }[]
}

/** The running game. */
export const LV = {
  g: null as LvGame | null,
  journal: null as LvJournal | null,
  rng: null as LoggedRng | null,
  timers: new Timers(),
  /** The turn line. */
  msg: "",
  /** The round whose payout was let go. */
  payoutOk: 0,
  ended: false,
  last: null as ReplayEntry | null,
  sub: null as LvActionBox | null,
  /** What the tray shows while the dice tumble. */
  rolling: null as LvGroup[] | null,
}

export const lvLater = (work: () => void, ms: number): (() => void) => LV.timers.later(ms, work)

export const mayPlace = (): boolean => personAsked()?.what === "place" && !LV.sub?.menu

/** The pending request, if a person is to answer it. */
export function personAsked(): LvRequest | null {
  const request = LV.g?.pending()
  return request && LV.g!.players[request.p].kind === "human" ? request : null
}
