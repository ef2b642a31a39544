import { isRecord, own, whole } from "../kit/records.ts"

/** Games won, by the name that the seat had. */
export type Wins = Record<string, number>

export function countWin(wins: Wins, name: string): void {
  // a name may be any text, also one that a record knows otherwise
  Object.defineProperty(wins, name, {
    value: (own(wins, name) ?? 0) + 1,
    enumerable: true,
    writable: true,
    configurable: true,
  })
}

/** A copy of stored wins, without what is no count. For a door's `complete`. */
export const storedWins = (stored: unknown): Wins =>
  Object.fromEntries(
    Object.entries(isRecord(stored) ? stored : {}).filter(([, won]) => whole(won, 1, 1e9)),
  ) as Wins
