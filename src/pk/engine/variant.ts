import type { PkCard } from "../card.ts"
import type { Family } from "../defaults.ts"
import type { Rule } from "../hands/value.ts"

export type First = "blinds" | "bringin" | "left" | "high_up"

/** One step of a hand: the name of an operation and its arguments. */
export type Step =
  | readonly ["deal", down: number, up: number]
  | readonly ["board", n: number]
  | readonly ["bet", first: First, big: boolean]
  | readonly ["discard", k: number]
  | readonly ["show", k: number]
  | readonly ["accept", mode: "push" | "buy"]
  | readonly ["pick", hidden: boolean]
  | readonly ["take", n: number, last: boolean]
  | readonly ["draw", k: number]
  | readonly ["arrange", kind: "decoy" | "fast10"]
  | readonly ["flip", kind: "decoy" | "decoy_rest" | "fast10"]
  | readonly ["dropdecoy", k: number]
  | readonly ["pass", n: number, dir: "L" | "R" | "X"]
  | readonly ["trash", position?: number]
  | readonly ["buyhole"]
  | readonly ["split"]
  | readonly ["twist"]
  | readonly ["seventh"]

export type Showdown =
  | "hi"
  | "hilo"
  | "hilo_nq"
  | "cowpie"
  | "fast10"
  | "lowbadugi"
  | "dramaha"
  | "dramadugi"
  | "chicago"
  | "lowchicago"
  | "hlchicago"
  | "motown"
  | "twothirds"

export type Trigger =
  "" | "ftq" | "sexme" | "baseball" | "baseballnl" | "luckirish" | "fouruprespect" | "djaxe"

export interface WildSpec {
  kind: "ranks" | "upranks" | "holeranks" | "lowhole" | "lastup" | "ftq" | "sexme"
  ranks?: readonly number[]
  cards?: readonly PkCard[]
}

export interface VariantOptions {
  start?: "ante" | "blinds"
  showdown?: Showdown
  hilo?: "allowed" | "always"
  max_p?: number
  wild?: WildSpec
  short?: boolean
  trig?: Trigger
}

/** A variant is data: the engine runs its script from first to last, then its showdown. */
export class Variant {
  readonly start: "ante" | "blinds"
  readonly showdown: Showdown
  readonly hilo_ok: boolean
  readonly hilo_forced: boolean
  readonly max_p: number
  readonly wild: WildSpec | null
  /** Played with the 36 cards from six to ace. */
  readonly short: boolean
  /** What a card dealt face up sets off. */
  readonly trig: Trigger
  readonly low: boolean
  readonly has_board: boolean

  constructor(
    readonly id: string,
    readonly family: Family,
    readonly rule: Rule,
    readonly script: readonly Step[],
    options: VariantOptions = {},
  ) {
    this.start = options.start ?? "ante"
    this.showdown = options.showdown ?? "hi"
    this.hilo_ok = options.hilo !== undefined
    this.hilo_forced = options.hilo === "always"
    this.max_p = options.max_p ?? 8
    this.wild = options.wild ?? null
    this.short = options.short ?? false
    this.trig = options.trig ?? ""
    this.low = rule.startsWith("low_") || rule === "badugi"
    this.has_board = script.some(([name]) => name === "board" || name === "trash")
  }
}

/** A text key and what fills it. */
export type ScriptLine = [string, Record<string, number>]

function stepLine(step: Step, round: number): ScriptLine {
  switch (step[0]) {
    case "deal":
      return [`st_deal_${step[1] && step[2] ? "both" : step[1] ? "down" : "up"}`, { d: step[1], u: step[2] }]
    case "board":
      return ["st_board", { n: step[1] }]
    case "bet":
      return [`st_bet_${step[1]}`, { n: round }]
    case "discard":
    case "show":
    case "draw":
    case "dropdecoy":
      return [`st_${step[0]}`, { k: step[1] }]
    case "accept":
    case "arrange":
    case "flip":
      return [`st_${step[0]}_${step[1]}`, {}]
    case "pick":
      return [step[1] ? "st_pick_hidden" : "st_pick", {}]
    case "take":
      return [step[2] ? "st_take_last" : "st_take", { n: step[1] }]
    case "pass":
      return [`st_pass_${step[2]}`, { n: step[1] }]
    default:
      return [`st_${step[0]}`, {}]
  }
}

/** The course of a hand, line by line. */
export function describeScript(variant: Variant, hilo: boolean): ScriptLine[] {
  let round = 0
  return [
    [`st_${variant.start}`, {}],
    ...variant.script.map(step => stepLine(step, step[0] === "bet" ? ++round : round)),
    [`st_show_${hilo && variant.hilo_ok ? "hilo" : variant.showdown}`, {}],
  ]
}
