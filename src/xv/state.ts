import type { XvBook } from "./model/book.ts"
import type { WordPool } from "./model/description.ts"
import type { XvConductor } from "./reader/conductor.ts"
import type { Slot } from "./reader/layout.ts"
import type { XvEngine } from "./sound/engine.ts"

type Timer = ReturnType<typeof setTimeout> | 0

/** The shelf's books and the book that is open. */
export const XV = {
  books: [] as XvBook[],
  pool: {} as WordPool,
  book: null as XvBook | null,
  /** Made when the first book is opened, then kept. */
  engine: null as XvEngine | null,
  cond: null as XvConductor | null,
  level: "child",
  track: "plain",
  units: [] as number[][],
  mode: "spread" as "spread" | "single",
  /** The reader's clock. */
  timer: 0 as Timer,
  /** Full screen. */
  fs: false,
  layout: [] as Slot[],
  statusT: 0 as Timer,
  wake: null as WakeLockSentinel | null,
  active: false,
  /** The stored book whose replacement file is being chosen. */
  replaceId: "",
  /** The book that was just made or received, until the shelf has shown it. */
  newest: "",
}
