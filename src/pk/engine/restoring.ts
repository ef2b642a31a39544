import { isRecord, isText, own, whole } from "../../kit/records.ts"
import { Game } from "./game.ts"
import { DEFAULT_CFG, NO_STATS, type Snapshot } from "./records.ts"
import { VARIANT_BY_ID } from "./variants.ts"

const MOST = 1e12
const MOST_ANSWERS = 20000

const isCount = (value: unknown, least = 0) => whole(value, least, MOST) !== undefined
const isFlag = (value: unknown) => typeof value === "boolean"

function isConfig(value: unknown): boolean {
  if (!isRecord(value)) return false
  const cfg: Record<string, unknown> = { ...DEFAULT_CFG, ...value }
  return (
    isText(cfg.structure) &&
    [cfg.unit, cfg.ante, cfg.chips, cfg.raise_cap].every(figure => isCount(figure, 1)) &&
    [cfg.hilo, cfg.rebuy, cfg.low_straights].every(isFlag)
  )
}

function isSnapshot(snap: unknown): snap is Snapshot {
  if (!isRecord(snap) || !isText(snap.vid)) return false
  const n = whole(snap.n, 2, own(VARIANT_BY_ID, snap.vid)?.max_p ?? 0)
  if (!n) return false
  const bySeat = (list: unknown, test: (item: unknown) => boolean) =>
    Array.isArray(list) && list.length === n && list.every(item => test(item))
  return (
    bySeat(snap.names, name => isText(name) && name.length <= 100) &&
    bySeat(snap.ais, isFlag) &&
    bySeat(snap.levels, isText) &&
    bySeat(snap.chips, isCount) &&
    bySeat(snap.buyin, isCount) &&
    bySeat(snap.stats, stats => isRecord(stats) && Object.keys(NO_STATS).every(key => isCount(stats[key]))) &&
    (snap.chips as number[]).filter(chips => chips > 0).length >= 2 &&
    whole(snap.button, 0, n - 1) !== undefined &&
    [snap.seed, snap.hand_seed, snap.carry ?? 0].every(figure => isCount(figure)) &&
    isCount(snap.hand_no, 1) &&
    isConfig(snap.cfg) &&
    Array.isArray(snap.journal) &&
    snap.journal.length <= MOST_ANSWERS
  )
}

/** The game of a snapshot from the store or from a stranger's file; null when it isn't a sound one. */
export function restored(snap: unknown): Game | null {
  try {
    return isSnapshot(snap) ? Game.restore(snap) : null
  } catch {
    return null
  }
}
