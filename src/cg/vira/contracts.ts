import { SUITS, type Suit } from "../cards.ts"

export type ViraKind =
  | "free"
  | "turne"
  | "vingel"
  | "tringel"
  | "kopmisar"
  | "gask"
  | "gok"
  | "vira"
  | "solo"
  | "solovira"
  | "solomis"

export interface ViraContract {
  /** Its rank in the auction. */
  nr: number
  /** The same Swedish words in every language. */
  name: string
  kind: ViraKind
  /** Tricks to take with trump. */
  need: number
  /** Cards bought in a Köpmisär, cards kept in a Gask. */
  level: number
  /** The declarer's cards when it is played as misery; 0 when it can't be. */
  mis: number
  /** A misery's hand lies face up in the play, or as "royale" already before the defenders buy. */
  open: "closed" | "open" | "royale"
  /** Sticks by trump class. */
  pin: readonly [off: number, colour: number | null, highest: number | null]
}

/** The suit mode is 0 for any trump, 1 in colour, 2 in the highest suit. Bids compare as tuples. */
export type ViraBid = readonly [nr: number, mode: number, forehand: number]

type Row = [string, ViraKind, need: number, level: number, mis: number, ViraContract["open"], pin: number[]]

const ROWS: Row[] = [
  ["Begär", "free", 6, 0, 0, "closed", [0, 0, 1]],
  ["Turné 6", "turne", 6, 0, 0, "closed", [0, 0, 1]],
  ["7-spel", "free", 7, 0, 0, "closed", [0, 0, 1]],
  ["Vingel 6", "vingel", 6, 0, 0, "closed", [0, 1, 1]],
  ["Gask på 0", "gask", 7, 0, 11, "closed", [0, 0, 1]],
  ["Gök", "gok", 0, 0, 13, "open", [0]],
  ["Turné 7", "turne", 7, 0, 0, "closed", [0, 1, 1]],
  ["Köpmisär på 1", "kopmisar", 0, 1, 11, "closed", [0]],
  ["Gask på 1", "gask", 8, 1, 12, "closed", [0, 0, 1]],
  ["8-spel", "free", 8, 0, 0, "closed", [0, 1, 1]],
  ["Vingel 7", "vingel", 7, 0, 0, "closed", [1, 1, 3]],
  ["Turné 8", "turne", 8, 0, 0, "closed", [1, 1, 3]],
  ["Köpmisär på 2", "kopmisar", 0, 2, 12, "closed", [0]],
  ["Gask på 2", "gask", 9, 2, 13, "closed", [0, 1, 1]],
  ["Solo 6", "solo", 6, 0, 0, "closed", [0, 1, 1]],
  ["Vingel 8", "vingel", 8, 0, 0, "closed", [1, 3, 5]],
  ["Köpmisär på 3", "kopmisar", 0, 3, 12, "closed", [0]],
  ["Gask på 3", "gask", 10, 3, 12, "open", [0, 1, 2]],
  ["9-spel", "free", 9, 0, 0, "closed", [1, 1, 3]],
  ["Köpmisär på 4", "kopmisar", 0, 4, 12, "closed", [1]],
  ["Gask på 4", "gask", 11, 4, 13, "open", [1, 1, 3]],
  ["Tringel 9", "tringel", 9, 0, 0, "closed", [3, 5, 11]],
  ["Köpmisär på 5", "kopmisar", 0, 5, 12, "closed", [1]],
  ["Gask på 6", "gask", 12, 6, 0, "closed", [1, 2, 4]],
  ["Solo 7", "solo", 7, 0, 0, "closed", [0, 1, 2]],
  ["Köpmisär på 6", "kopmisar", 0, 6, 12, "closed", [1]],
  ["Gask på 5", "gask", 12, 5, 0, "closed", [1, 3, 5]],
  ["Solo 8", "solo", 8, 0, 0, "closed", [1, 2, 4]],
  ["Vira", "vira", 13, 0, 0, "closed", [2, 4, 8]],
  ["Solo petite misär", "solomis", 0, 0, 12, "closed", [2]],
  ["Solo 9", "solo", 9, 0, 0, "closed", [2, 4, 8]],
  ["Solo grande misär", "solomis", 0, 0, 13, "closed", [4]],
  ["Solo 10", "solo", 10, 0, 0, "closed", [4, 8, 16]],
  ["Solo petite misär ouverte", "solomis", 0, 0, 12, "open", [8]],
  ["Solo petite misär ouverte royale", "solomis", 0, 0, 12, "royale", [16]],
  ["Solo 11", "solo", 11, 0, 0, "closed", [8, 16, 32]],
  ["Solo grande misär ouverte", "solomis", 0, 0, 13, "open", [24]],
  ["Solo grande misär ouverte royale", "solomis", 0, 0, 13, "royale", [32]],
  ["Solo 12", "solo", 12, 0, 0, "closed", [16, 32, 64]],
  ["Solo Vira", "solovira", 13, 0, 0, "closed", [32, 64, 128]],
]

export const VIRA_ROWS: readonly ViraContract[] = ROWS.map(
  ([name, kind, need, level, mis, open, pin], i) => ({
    nr: i + 1,
    name,
    kind,
    need,
    level,
    mis,
    open,
    pin: [pin[0], pin[1] ?? null, pin[2] ?? null],
  }),
)

export const VIRA_BY_NR: Record<number, ViraContract> = Object.fromEntries(
  VIRA_ROWS.map(row => [row.nr, row]),
)

/** The kinds that may be bid in a suit mode. */
export const VIRA_FREE: readonly ViraKind[] = ["free", "gask", "vira", "solo", "solovira"]

/** The kinds that are never played with trump. */
export const VIRA_MISERY: readonly ViraKind[] = ["kopmisar", "gok", "solomis"]

/** The talon cards that a kind turns face up. */
export const VIRA_TURNED: Partial<Record<ViraKind, number>> = { turne: 1, vingel: 2, tringel: 3 }

export const VIRA_SUIT_PARTNER: Record<string, Suit> = { S: "C", C: "S", H: "D", D: "H" }

/** 2 for the high suit, 1 for the other suit of its colour, else 0. */
export const viraClass = (suit: Suit | null, high: Suit): number =>
  suit === high ? 2 : suit === VIRA_SUIT_PARTNER[high] ? 1 : 0

export const viraSticks = (row: ViraContract, trumpClass: number): number => row.pin[trumpClass] ?? row.pin[0]

export const trumpsOfMode = (mode: number, high: Suit): Suit[] =>
  mode === 2 ? [high] : mode === 1 ? [high, VIRA_SUIT_PARTNER[high]] : [...SUITS]

export function viraBidLabel([nr, mode, forehand]: ViraBid): string {
  const claim = !forehand ? "" : mode ? " och i förhand" : " i förhand"
  return VIRA_BY_NR[nr].name + ["", " i färg", " i högsta färg"][mode] + claim
}

export const bidHas = (bids: readonly ViraBid[], bid: ViraBid): boolean =>
  bids.some(other => other.every((item, i) => item === bid[i]))

/** A head and the contracts, each as cells that are padded into columns. */
export function viraTableCells(): string[][] {
  const line = (...cells: (string | number)[]) =>
    cells.map((cell, i) => String(cell).padEnd([3, 34, 9, 14, 0][i]))
  const rows = VIRA_ROWS.map(({ nr, name, kind, need, mis, open, pin }) =>
    line(
      nr,
      name,
      need === 0 ? "-" : kind === "gask" && mis > 0 ? `${need} (or 0)` : need,
      mis === 0 ? "" : `${open === "royale" ? "open royale" : open}, ${mis}`,
      pin.filter(sticks => sticks !== null).join(" / "),
    ),
  )
  return [line("Nr", "Game", "Tricks", "Misery", "Sticks: off / colour / highest"), ...rows]
}

export const viraTableText = (): string =>
  viraTableCells()
    .map(cells => cells.join(" "))
    .join("\n")
