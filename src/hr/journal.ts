import { oncePerJournal, rebuild, SavedJournal } from "../journal/journal.ts"
import { type DrawRecord, LoggedRng, RangedRng } from "../journal/source.ts"
import { type JournalRules, walkJournal } from "../journal/walk.ts"
import { between, eachOf, isRecord } from "../kit/records.ts"
import { gameKey } from "../kit/stored.ts"
import { LEVELS } from "../table/seats.ts"
import { HR_MAX_SAME, HR_NA, HR_WOLF } from "./race.ts"
import { HrGame, hrRng } from "./rules.ts"
import { HR, type HrJournal, type HrSettings } from "./state.ts"
import { type HrAct, HrFlow, hrApplyAct } from "./steps.ts"

export const HR_SAVE_KEY = gameKey("hr")

export const hrMakeRng = (queue: readonly DrawRecord[] = []): LoggedRng => new LoggedRng(queue, hrRng)

const isAnimal = between(0, HR_NA - 1)
const isSeat = between(0, 4)
const isCard = (card: unknown) =>
  Array.isArray(card) &&
  card.length === 2 &&
  isAnimal(card[0]) &&
  between(0, card[0] === HR_WOLF ? 1 : 0)(card[1])

export const HR_RULES: JournalRules<HrFlow, HrSettings, HrAct> = {
  begin: ({ n, apprentice, difficulties, first }, rng) =>
    new HrFlow(new HrGame(n, rng, apprentice, difficulties, first)),
  apply(flow, act) {
    const allowed = flow.allows(act)
    if (allowed) hrApplyAct(flow, act)
    return allowed
  },
  areSettings: ({ n, apprentice, difficulties, first }) =>
    between(2, 5)(n) &&
    typeof apprentice === "boolean" &&
    eachOf(LEVELS, n as number)(difficulties) &&
    between(0, (n as number) - 1)(first ?? 0),
  isAct(act) {
    if (!Array.isArray(act)) return false
    const [kind, first, cards] = act
    if (kind === "bet") return isSeat(first) && isCard(cards)
    if (kind === "play")
      return isSeat(first) && eachOf(isCard)(cards) && between(1, HR_MAX_SAME)(cards.length)
    return kind === "skip" || (kind === "pick" && isAnimal(first))
  },
}

/** The flow of a journal's game; throws when one of its acts is refused. */
export const hrBuild = (journal: HrJournal, source = hrMakeRng(journal.rng)): HrFlow =>
  rebuild(HR_RULES, journal, source)

const isSeries = (series: unknown, seats: number) =>
  isRecord(series) &&
  (series.len === 1 || series.len === 3) &&
  between(1, 999)(series.game) &&
  eachOf(between(0, 99999), seats)(series.totals)

const SAVED = new SavedJournal<HrSettings, HrAct>(HR_SAVE_KEY, found => {
  const journal = found as HrJournal
  if (walkJournal(HR_RULES, journal, { source: records => new RangedRng(records, hrRng) }) !== journal)
    return false
  return (journal.series ?? null) === null || isSeries(journal.series, journal.settings.n)
})

/** The stored game, or null; one that can't be rebuilt is removed. */
export const hrLoadSave = (): HrJournal | null => SAVED.load()

export function hrStoreSave(): void {
  if (!HR.journal || !HR.rng || HR.ended) return
  HR.journal.series = HR.series
  SAVED.store(HR.journal, HR.rng)
}

export const hrClearSave = (): void => SAVED.clear()

export const hrSavePhase = oncePerJournal((journal: HrJournal): number => {
  try {
    return hrBuild(journal).g.phaseNo + 1
  } catch {
    return 1
  }
})

/** Records acts once they are carried out, so that the draws they caused are stored with them. */
export function hrAct(...acts: HrAct[]): void {
  HR.journal?.acts.push(...structuredClone(acts))
  hrStoreSave()
}
