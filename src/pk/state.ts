import { PkRng } from "../kit/rng.ts"
import { S } from "../shell/settings.ts"
import type { Equity, EquityJob } from "./ai/chances.ts"
import type { Outs } from "./ai/outs.ts"
import type { PkCard } from "./card.ts"
import type { Game } from "./engine/game.ts"
import type { BetRequest, Request, SelectRequest } from "./engine/records.ts"

export const PKUI = {
  g: null as Game | null,
  /** Sown anew with each game, for the computers and the sampling; the cards come from the game's own seed. */
  rng: new PkRng(0),
  /** The selected cards, in the order tapped. */
  sel: [] as PkCard[],
  /** The turn whose cards its person asked to see. */
  rev: null as string | null,
  /** A computer has bet, and the table waits for Continue. */
  waiting: false,
  waitCb: null as (() => void) | null,
  /** Grows with every start and stop, so that late work can tell that its game is gone. */
  gen: 0,
  job: null as EquityJob | null,
  jobRand: null as EquityJob | null,
  /** The situation that the jobs and the useful cards were made for. */
  jobKey: null as string | null,
  chances: null as { main: Equity; rand: Equity | null; done: boolean } | null,
  outs: null as Outs | null,
  feed: [] as string[],
  /** The seat last drawn at the bottom. */
  lastRef: 0,
  /** The number of the hand whose end was last handled; negative for the end of the match. */
  shownFinal: 0,
  /** The hand whose replay was last saved. */
  recorded: 0,
  /** The slider's size, and the request that it was set for. */
  raiseTo: 0,
  rid: "",
  /** A short message in place of the status. */
  flash: "",
}

const request = (): Request | null => (PKUI.g?.phase === "play" ? PKUI.g.req : null)

/** The people who are dealt in. */
export const pkHumans = (): number[] =>
  PKUI.g?.players.filter(({ ai, out }) => !ai && !out).map(({ idx }) => idx) ?? []

export const pkMulti = (): boolean => pkHumans().length > 1

export const pkActor = (): number | null => request()?.p ?? null

const moment = (g: Game) => `${g.hand_no}:${g.pc}:${g.journal.length}`

export const pkRevKey = (): string | null => (request() ? `${pkActor()}:${moment(PKUI.g!)}` : null)

export const pkIsRevealed = (): boolean => PKUI.rev !== null && PKUI.rev === pkRevKey()

/** The seat whose hidden cards may be on the screen. People who share the device see theirs only on request. */
export function pkViewer(): number | null {
  const humans = pkHumans()
  if (humans.length <= 1) return humans[0] ?? null
  const actor = pkActor()
  return actor !== null && humans.includes(actor) && pkIsRevealed() ? actor : null
}

/** The seat at the bottom of the table. */
export const pkRefSeat = (): number => (PKUI.lastRef = pkViewer() ?? pkActor() ?? PKUI.lastRef)

/** The request that the person at the screen may answer now. */
export const openRequest = (): Request | null =>
  !PKUI.waiting && pkViewer() === pkActor() ? request() : null

export function pkSelectable(): SelectRequest | null {
  const req = openRequest()
  return req?.kind === "select" ? req : null
}

export function pkSelOk(): boolean {
  const req = pkSelectable()
  return !!req && PKUI.sel.length >= req.min && PKUI.sel.length <= req.max
}

/** What the raise button raises to. In limit the range is one number. */
export const raiseSize = ({ min_to, max_to }: BetRequest): number =>
  Math.max(min_to, Math.min(max_to, Math.trunc(PKUI.raiseTo)))

/** Names the situation whose chances are shown; none when there are none to show. */
export function pkChancesKey(): string | null {
  const { g } = PKUI
  const viewer = pkViewer()
  if (g?.phase !== "play" || viewer === null || g.players[viewer].folded) return null
  return [moment(g), viewer, S.pk.show_win, S.pk.show_outs, S.pk.accuracy].join(":")
}
