import type { Op } from "../lang/language.ts"
import type { Seg } from "../lang/segs.ts"
import { unsaved } from "../record.ts"
import type { Frame } from "./frame.ts"
import type { SuStage } from "./stage.ts"
import type { Sum, Whole } from "./sums.ts"

export const noSum = () => ({
  phase: "entry" as "entry" | "result",
  /** What has been typed: the finished terms, the operator after each, and the digits of the next. */
  terms: [] as Whole[],
  ops: [] as Op[],
  cur: "",
  /** The sum last worked out, its answer and its words. */
  nums: [] as Whole[],
  opsDone: [] as Op[],
  r: null as Whole | null,
  rem: null as Whole | null,
  segs: [] as Seg[],
  frames: [] as Frame[],
  fi: 0,
})

export const SUK = {
  ...noSum(),
  /** The sums of this visit. */
  sums: [] as Sum[],
  ...unsaved(),
  playing: false,
  timer: undefined as ReturnType<typeof setTimeout> | undefined,
  stage: null as SuStage | null,
  /** The keypad is on show. */
  keys: true,
}
